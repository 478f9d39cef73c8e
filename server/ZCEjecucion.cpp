/*
 * Gives a running process its reads, writes, locks and transactions, each as a separate request
 * under a session of its own. A write returns the number of its step, which is noted for its
 * transaction so that Deshace can take back just those steps. Refusals arrive as Rechazo and leave
 * as false or as ZCTransaccionException, after Ocupada has decided whether the transaction must be
 * aborted. Variables are read without a lock at first; the moment of the read is compared when
 * they are written, and one that has changed meanwhile is locked on later reads.
 */
#include "server/ZCEjecucion.h"

#include "core/process/RunEnEspera.h"
#include "core/process/ZCProcesador.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/ComandosRunFichas.h"
#include "server/Rechazo.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServidor.h"

#include <QCoreApplication>

#include <cstring>

/// Its session is its own, so that its end finds what it has left open. Transactions of those above it are open to it.
static Sesion AbreSesion(ZCServidor& servidor, quint32 usuario, const QString& ip, const Sesion& padre)
{
    const Sesion sesion = servidor.sesiones.Abre(ZCSesion::Run, usuario, ip, padre, true);
    // Whoever disables the account or takes the right away from now on finds the session, and closes it.
    if (const quint16 error = servidor.GetImpedimento(*sesion)) {
        // The throw leaves the constructor before there is an object, so the destructor would not
        // close this session.
        servidor.sesiones.Cierra(sesion);
        throw Rechazo{error};
    }
    return sesion;
}

ZCEjecucion::ZCEjecucion(ZCServidor& servidor, const Sesion& padre, ZCZatpBlockingSocket* espera)
    : ZCEjecucion(servidor, padre->usuario, padre->ip, espera, padre)
{
}

// The base class comes first: it opens the session that m_enUso and m_marcha take. If that is
// refused, neither the boxes nor a reserve number have been taken.
ZCEjecucion::ZCEjecucion(ZCServidor& servidor, quint32 usuario, const QString& ip, ZCZatpBlockingSocket* espera,
                         const Sesion& padre)
    : ZCDatosServidor(servidor, AbreSesion(servidor, usuario, ip, padre)),
      m_cajas(servidor.LeeCajas(ZCServidor::Proceso)), m_enUso(GetSesion()),
      m_marcha(servidor.marchas, ZCMarchas::GetCliente(), GetSesion().get()), m_espera(espera),
      m_reserva(servidor.transacciones.NuevoNumero())
{
}

// The members go after this body, so the boxes are still held while the session is closed.
ZCEjecucion::~ZCEjecucion()
{
    GetServidor().transacciones.Suelta(m_reserva);
    GetServidor().sesiones.Cierra(GetSesion());
    GetServidor().AcabaProceso();
}

void ZCEjecucion::Lee(const Trabajo& f)
{
    ZCBaseDatos::ConexionLectora lectura(GetServidor().base);
    ZCAccesoDatos acceso(GetServidor(), lectura, GetSesion());
    f(acceso);
}

// Replaces whatever was prepared before. The table must be one that the server stores, since its
// queries are used directly.
void ZCEjecucion::Prepara(const ZCMapObjeto* tabla, const QVector<quint32>& numeros)
{
    const TablaGuardada* guardada = GetServidor().instancias.GetTabla(tabla);
    // The second counts from before the read, so a slow read leaves less time to use the rows.
    m_preparadas = {tabla, {}, std::chrono::steady_clock::now() + std::chrono::seconds(1)};
    // Within one state of the data a row costs a fraction of what it does alone.
    ZCBaseDatos::ConexionLectora lectura(GetServidor().base, true);
    LeeFichas(lectura, guardada->lee, guardada->leeEntre, numeros.constData(), numeros.constData() + numeros.size(),
              [this](quint32 n, const QByteArray& bytes) { m_preparadas.fichas.insert(n, bytes); });
}

// Each row is handed out once. A second request for the same number gets null, and so reads it
// from the database.
QByteArray ZCEjecucion::TomaPreparada(const ZCMapObjeto* tabla, quint32 n)
{
    if (m_preparadas.fichas.isEmpty() || m_preparadas.tabla != tabla ||
        std::chrono::steady_clock::now() > m_preparadas.hasta)
        return {};
    return m_preparadas.fichas.take(n);
}

// The record is copied first, because f may change it before it is refused. Each pass of the
// lambda starts from that copy, and a refusal puts it back before setting the code.
bool ZCEjecucion::Escribe(unsigned int trn, ZCRegistro& registro, const std::function<bool(ZCAccesoDatos&)>& f)
{
    m_preparadas.fichas.clear();
    const ZCRegistro pedido(registro);
    quint16 error = ErrorZatp::OK;
    try {
        const quint32 paso = ZCAccesoDatos::Escribe(GetServidor(), GetSesion(), trn, [&](ZCAccesoDatos& acceso) {
            registro = pedido;
            // When f says no without a code, errorOperacion stands in, so that a refusal does not
            // carry OK.
            if (!f(acceso))
                throw Rechazo{registro.GetError() ? registro.GetError() : quint16(ErrorZatp::errorOperacion)};
        });
        AnotaPaso(trn, paso);
        return true;
    } catch (const Rechazo& rechazo) {
        error = rechazo.error;
    }
    registro = pedido;
    registro.SetError(error);
    // The record keeps the code of the refusal itself, while the exception carries what Ocupada
    // makes of it, which may be that the transaction has been undone.
    const ZCTransaccionException excepcion(Ocupada(trn, error));
    if (excepcion.EstaDeshecha())
        throw excepcion;
    return false;
}

void ZCEjecucion::Bloquea(unsigned int trn, const Cerradura& cerradura)
{
    m_preparadas.fichas.clear();
    try {
        GetServidor().transacciones.CierraConEspera(trn, GetSesion(), cerradura);
    } catch (const Rechazo& rechazo) {
        throw ZCTransaccionException(Ocupada(trn, rechazo.error));
    }
}

static thread_local QString fraseOcupada;

QString ZCEjecucion::GetFraseOcupada() { return fraseOcupada; }

// A lock of exactly eight bytes is read as two numbers, table and record, and the record is read
// to name it. For any other length, or a record that cannot be read, the general phrase stays.
QString ZCEjecucion::NombraOcupada()
{
    const ZCTransacciones::Hallada hallada = ZCTransacciones::TomaHallada();
    QString que = QCoreApplication::translate("zserver", "Una ficha que hace falta");
    quint32 numeros[2]; // of a record's lock
    if (hallada.cerradura.size() == sizeof numeros) {
        std::memcpy(numeros, hallada.cerradura.constData(), sizeof numeros);
        const ZCMapObjeto* tabla = GetServidor().instancias.GetTablaGuardada(numeros[0]);
        const std::unique_ptr<ZCFicha> ficha(tabla ? NuevaFicha(tabla->GetFullID()) : nullptr);
        if (ficha && ficha->Leer(numeros[1]))
            que = NombraFicha(*ficha->GetRegistro());
    }
    if (RunEnEspera::Tiene(hallada.trn))
        return RunEnEspera::Nombra(que);
    ZUser usuario;
    return GetServidor().usuarios.Busca(hallada.usuario, usuario)
               ? QCoreApplication::translate("zserver", "%1 está ocupada: la tiene %2.").arg(que, usuario.m_nombre)
               : QCoreApplication::translate("zserver", "%1 está ocupada.").arg(que);
}

// Returns the code that the caller should report. With trn 0 there is nothing to abort and the
// code comes back as it was; with trn 7 and errorFichaOcupada, transaction 7 is aborted and the
// code becomes errorTransaccionDeshechaPorFichaOcupada.
quint16 ZCEjecucion::Ocupada(unsigned int trn, quint16 error)
{
    if (ZCTransaccionException(error).EsPorOcupada())
        fraseOcupada = NombraOcupada();
    if (ZCTransaccionException(error).EstaDeshecha())
        OlvidaTransaccion(trn);
    if (!trn || error != ErrorZatp::errorFichaOcupada)
        return error;
    AbortaTransaccion(trn);
    return ErrorZatp::errorTransaccionDeshechaPorFichaOcupada;
}

bool ZCEjecucion::LeeVariable(const ZCIdentificadorRef& variable, int indice, ZCDato& valor)
{
    const Cerradura cerradura = CerraduraVariable(variable.GetTexto(), indice);
    // A variable that has been disputed is locked before it is read, so that the value cannot
    // become old before it is written.
    if (m_disputadas.contains(cerradura))
        CierraVariable(cerradura);
    // Noted before the read: a change that falls between the two then counts as later. The other
    // way round it would be missed. Later reads keep the first moment.
    if (!m_leidas.contains(cerradura))
        m_leidas.insert(cerradura, GetServidor().transacciones.GetMomento());
    return ZCDatosServidor::LeeVariable(variable, indice, valor);
}

// The lock goes to the innermost open transaction, or to the reserve when there is none. If Espera
// gives up, this returns without the lock and without an exception; the comparison in
// EscribeVariable still applies.
void ZCEjecucion::CierraVariable(const Cerradura& cerradura)
{
    ZCTransacciones& transacciones = GetServidor().transacciones;
    const quint32 trn = m_abiertas.isEmpty() ? m_reserva : m_abiertas.constLast();
    const auto llegada = ZCTransacciones::Reloj::now();
    do {
        try {
            transacciones.Cierra(trn, cerradura);
            return;
        } catch (const FichaOcupada&) {
        }
    } while (transacciones.Espera(trn, cerradura, llegada));
}

bool ZCEjecucion::EscribeVariable(unsigned int trn, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor)
{
    const Cerradura cerradura = CerraduraVariable(variable.GetTexto(), indice);
    bool hay = false;
    try {
        const quint32 paso = ZCAccesoDatos::Escribe(GetServidor(), GetSesion(), trn, [&](ZCAccesoDatos& acceso) {
            hay = acceso.EscribeVariable(trn, variable, indice, valor);
            const auto leida = m_leidas.constFind(cerradura);
            // If two runs read 5 and both mean to write 6, the second finds here that another has
            // changed the variable since its read, and is refused. A variable that was not read
            // before is written without this comparison.
            if (leida != m_leidas.constEnd() &&
                GetServidor().transacciones.HaCambiadoOtro(trn, cerradura, leida.value())) {
                // This outlasts the transaction, whereas m_leidas is cleared with the last one, so
                // a new attempt in this same run takes the lock on reading.
                m_disputadas.insert(cerradura);
                throw Rechazo{ErrorZatp::errorFichaOcupada};
            }
        });
        AnotaPaso(trn, paso);
    } catch (const Rechazo& rechazo) {
        throw ZCTransaccionException(Ocupada(trn, rechazo.error));
    }
    return hay;
}

// Has its own write, confirmed here, so aborting an open transaction does not take it back.
// AnotaHecho is reached only once that has succeeded.
bool ZCEjecucion::EscribeAparte(const std::function<void(ZCConexion&)>& f)
{
    ZCBaseDatos::Escritura escritura(GetServidor().base);
    f(escritura);
    escritura.Confirma();
    ZCProcesador::AnotaHecho();
    return true;
}

void ZCEjecucion::PonComplejosAlDia() { GetServidor().complejos.PonAlDia(); }

unsigned int ZCEjecucion::IniciaTransaccion(const QString&)
{
    try {
        const unsigned int trn = GetServidor().transacciones.Inicia(GetSesion());
        // Locks that the reserve took before there was a transaction pass to the new one, and so
        // end with it.
        GetServidor().transacciones.Cede(m_reserva, trn);
        m_abiertas.append(trn);
        return trn;
    } catch (const Rechazo& rechazo) { // without a transaction it would write at once
        throw ZCTransaccionException(rechazo.error);
    }
}

void ZCEjecucion::OlvidaTransaccion(unsigned int trn)
{
    m_abiertas.removeOne(trn);
    m_pasos.remove(trn);
    // The reads are not kept by transaction, so they stay until the outermost one has ended.
    if (m_abiertas.isEmpty())
        m_leidas.clear();
}

// Steps 4, 5 and 6 are kept as first 4 and count 3. Step 0 is not noted, so HaEscrito stays false
// for a transaction with no other.
void ZCEjecucion::AnotaPaso(unsigned int trn, quint32 paso)
{
    if (!paso)
        return;
    QPair<quint32, quint32>& suyos = m_pasos[trn];
    if (!suyos.second++)
        suyos.first = paso;
}

// Taking the entry out makes a second call do nothing, and HaEscrito false again.
void ZCEjecucion::Deshace(unsigned int trn)
{
    const QPair<quint32, quint32> suyos = m_pasos.take(trn);
    if (!suyos.second)
        return;
    try {
        GetServidor().transacciones.DeshacePasos(trn, suyos.first, suyos.second);
    } catch (const ErrorBase& error) { // it is undone as soon as the database takes it
        SendMensajeError(error.texto, ZCGestorMensajes::Critico);
    }
}

// The transaction is forgotten before the attempt, whatever comes of it. Only a refusal gives
// false; other exceptions go on to the caller.
bool ZCEjecucion::FinalizaTransaccion(unsigned int trn)
{
    OlvidaTransaccion(trn);
    try {
        GetServidor().transacciones.Finaliza(trn, GetSesion(), alConfirmar);
        return true;
    } catch (const Rechazo&) {
        return false;
    }
}

// A database error is told and gives false instead of being thrown: Ocupada calls this while it
// handles a refusal, and its own code has to reach the process.
bool ZCEjecucion::AbortaTransaccion(unsigned int trn)
{
    OlvidaTransaccion(trn);
    try {
        GetServidor().transacciones.Aborta(trn, GetSesion());
        return true;
    } catch (const Rechazo&) {
        return false;
    } catch (const ErrorBase& error) { // as above
        SendMensajeError(error.texto, ZCGestorMensajes::Critico);
        return false;
    }
}
