/*
 * Carries out one request on the records and keeps what is needed to commit, repeat or undo it.
 * The static Escribe builds an object for each attempt, lets the caller's function work through
 * it, commits, and then publishes the changes; when somebody else holds a record it drops the
 * attempt, waits and starts again with a new object. Tables, changes and locks in the members
 * belong to one attempt, while the locks waited for are handed on to the next. An object made for
 * reading has transaction 0, with which the member Escribe, EscribeVariable and EscribeAparte
 * write nothing.
 */
#include "server/ZCAccesoDatos.h"

#include "core/kinds/Variable.h"
#include "core/process/ZCProcesador.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Espera.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/Rechazo.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <QCoreApplication>

#include <algorithm>

namespace {

/// Nobody else writes while a trigger waits for something.
constexpr int msEnEscritura = 2000;

/// Thrown by a process that undoes the transaction in which it has been set off.
struct TransaccionPorDeshacer
{
};

} // namespace

ZCAccesoDatos::ZCAccesoDatos(ZCServidor& servidor, ZCConexion& conexion, const Sesion& sesion)
    : ZCDatosServidor(servidor, sesion), m_conexion(conexion)
{
}

ZCAccesoDatos::ZCAccesoDatos(ZCServidor& servidor, ZCConexion& conexion, const Sesion& sesion, quint32 trn,
                             bool definitivo)
    : ZCDatosServidor(servidor, sesion), m_conexion(conexion), m_trn(trn), m_definitivo(definitivo)
{
}

ZCAccesoDatos::~ZCAccesoDatos() = default;

quint32 ZCAccesoDatos::Escribe(ZCServidor& servidor, const Sesion& sesion, quint32 trn,
                               const std::function<void(ZCAccesoDatos&)>& f, EHilo hilo)
{
    ZCTransacciones& transacciones = servidor.transacciones;
    const bool definitivo = trn == 0;
    if (!definitivo)
        transacciones.Comprueba(trn, sesion);
    // A request without a transaction borrows a number, so that its locks have an owner and its
    // m_trn is not 0. Fin gives it back on each way out, by return or by throw.
    const quint32 numero = definitivo ? transacciones.NuevoNumero() : trn;
    struct Fin
    {
        ~Fin() { definitivo ? transacciones.Suelta(numero) : transacciones.SueltaSiCerrada(numero); }
        ZCTransacciones& transacciones;
        const quint32 numero;
        const bool definitivo;
    } const fin{transacciones, numero, definitivo};

    const auto llegada = ZCTransacciones::Reloj::now();
    enum { Hecho, Ocupado, PorDeshacer } resultado = Hecho;
    FichaOcupada ocupada;
    QString porque; // it is to be undone
    QSet<Cerradura> esperadas;
    quint32 paso = 0;
    bool haSalido = false;                           // something that no rollback takes back
    const qintptr cliente = ZCMarchas::GetCliente(); // on whatever thread it runs
    // One attempt. A busy record and an ordered undo are turned into resultado, on which the loop
    // below acts once escritura and acceso are gone; other exceptions go through to the caller.
    const std::function<void()> intenta = [&] {
        using Escritura = ZCBaseDatos::Escritura;
        Escritura escritura(servidor.base, definitivo ? Escritura::Asegurada : Escritura::SinEsperar);
        ZCAccesoDatos acceso(servidor, escritura, sesion, numero, definitivo);
        acceso.m_esperadas = esperadas;
        const PlazoDeEspera plazo(msEnEscritura);
        const unsigned int hechos = ZCProcesador::GetHechos();
        try {
            const ZCMarchas::Marcha marcha(servidor.marchas, cliente, sesion.get());
            f(acceso);
            if (marcha.EstaParada()) // something may have been computed by half
                throw Rechazo{ErrorZatp::errorProceso};
            // This and Anota need the open write, so they come before Confirma. What variables,
            // tables and other clients are told comes after it, so that they do not hear of
            // changes that a failed commit has dropped.
            acceso.AnotaCambiadas();
            if (!definitivo && !acceso.m_cambios.isEmpty())
                paso = transacciones.Anota(escritura, trn, acceso.m_cambios);
            escritura.Confirma();
            transacciones.AnotaVariables(numero, acceso.m_cambios);
            for (const auto& tabla : acceso.m_tablas)
                tabla.second->Confirma();
            for (const CambioDeshacible& cambio : qAsConst(acceso.m_cambios))
                if (cambio.que == CambioDeshacible::Ficha)
                    servidor.cambios.Anota(cambio.id, cambio.n,
                                           acceso.m_propia == qMakePair(cambio.id, cambio.n) ? sesion.get() : nullptr);
            transacciones.Cuenta(trn);
            resultado = Hecho;
        } catch (const FichaOcupada& o) {
            ocupada = o;
            // The lock of the record's code goes along if AnotaMaestro has noted one, so that
            // HaEsperado knows both in the next attempt.
            esperadas << o.cerradura << acceso.m_maestros.value(o.cerradura);
            resultado = Ocupado;
            // A changed count means that a process has acted outside during this attempt. The loop
            // then refuses instead of running f again, which would repeat that act.
            haSalido = ZCProcesador::GetHechos() != hechos;
            transacciones.Suelta(numero, acceso.m_cerradas);
        } catch (const TransaccionPorDeshacer&) {
            resultado = PorDeshacer;
            porque = FalloDe(ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa);
            transacciones.Suelta(numero, acceso.m_cerradas);
        } catch (...) {
            transacciones.Suelta(numero, acceso.m_cerradas); // what is not done needs no lock
            throw;
        }
    };
    for (;;) {
        if (hilo == CualquierHilo)
            servidor.base.EnTanda(intenta);
        else
            intenta();
        switch (resultado) {
        case Hecho:
            if (definitivo)
                servidor.base.Asegura();
            return paso;
        case PorDeshacer:
            if (!definitivo)
                transacciones.Aborta(trn, sesion);
            throw Rechazo{ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa, porque};
        case Ocupado:
            if (haSalido) {
                SendMensajeError(QCoreApplication::translate(
                    "zserver", "Una escritura ha encontrado una ficha ocupada cuando ya había cambiado algo fuera de "
                               "la aplicación, y no se repite. Ponga ese trabajo en un proceso en cola"));
                throw Rechazo{transacciones.Ocupada(numero, ocupada.cerradura)};
            }
            if (ocupada.enVano || !transacciones.Espera(numero, ocupada.cerradura, llegada))
                throw Rechazo{transacciones.Ocupada(numero, ocupada.cerradura)};
        }
    }
}

ZCServerTabla& ZCAccesoDatos::Tabla(const ZCMapObjeto* tabla)
{
    // One ZCServerTabla for each table and attempt: the loops over m_tablas confirm them or make
    // them forget what they have read, and would miss a second object for the same table.
    std::unique_ptr<ZCServerTabla>& t = m_tablas[tabla];
    if (!t) {
        TablaGuardada* guardada = GetServidor().instancias.GetTabla(tabla);
        if (!guardada)
            throw Rechazo{ErrorZatp::errorTablaDesconocida};
        t = std::make_unique<ZCServerTabla>(*this, *guardada);
    }
    return *t;
}

void ZCAccesoDatos::Bloquea(const Cerradura& cerradura)
{
    // Listed are the locks for which Cierra answers true, because a failed attempt gives back the
    // listed ones and must leave alone what the transaction held before.
    if (m_trn && GetServidor().transacciones.Cierra(m_trn, cerradura))
        m_cerradas.append(cerradura);
}

bool ZCAccesoDatos::HaEscrito(quint32 tabla, quint32 n) const
{
    return std::any_of(m_cambios.cbegin(), m_cambios.cend(), [&](const CambioDeshacible& cambio) {
        return cambio.que == CambioDeshacible::Ficha && cambio.id == tabla && cambio.n == n;
    });
}

void ZCAccesoDatos::AnotaCambiadas()
{
    // m_anotadas keeps the place between calls. With 5 changes and m_anotadas at 3, changes 3 and
    // 4 are looked at and it ends at 5, so none is passed on twice.
    for (; m_anotadas < m_cambios.size(); ++m_anotadas)
        if (m_cambios.at(m_anotadas).que == CambioDeshacible::Ficha)
            GetServidor().complejos.Cambiada(m_conexion, m_cambios.at(m_anotadas).id, m_cambios.at(m_anotadas).n);
}

void ZCAccesoDatos::PonComplejosAlDia()
{
    if (!m_trn) // nothing can be written here
        return;
    AnotaCambiadas();
    GetServidor().complejos.PonAlDia(*this);
}

// Processes that a change sets off

/// A change that writes others before it may yet be refused: through triggers and masters, because those that point to
/// the record follow its new code, or because those that extend it are deleted first.
static bool CambiaOtras(const ZCRegistro& registro)
{
    const ZCMapObjeto* tabla = registro.GetTabla();
    if (tabla->GetNumeroObjetos(moTrigger) || tabla->GetNumeroObjetos(moActualizacion))
        return true;
    const int codigo = registro.GetDiseno().GetCampoCodigo();
    if (!registro.GetDir() || codigo < 0)
        return false;
    if (registro.GetDiseno().TieneExtensiones())
        return true;
    return tabla->GetNumeroObjetos(moHistorico) && registro.HaCambiadoConPadres(codigo);
}

bool ZCAccesoDatos::Escribe(unsigned int, ZCRegistro& registro, const std::function<bool(ZCAccesoDatos&)>& f)
{
    if (!m_trn) // a formula that only reads
        return registro.Falla(ErrorZatp::errorOperacion);
    ZCTablaRegistros::GuardaLoEscrito();
    if (!CambiaOtras(registro))
        return f(*this);
    // What has been written for a refused change goes, and the rest of the request goes on.
    const int cambios = m_cambios.size(), anotadas = m_anotadas;
    // Triggers can lead back here, so savepoints of this name may be nested; ROLLBACK TO and
    // RELEASE take the innermost one.
    m_conexion.Haz(QStringLiteral("SAVEPOINT cambio"));
    const bool bien = f(*this);
    if (!bien) {
        m_conexion.Haz(QStringLiteral("ROLLBACK TO SAVEPOINT cambio"));
        // The lists in memory go back with the database. If there were 4 changes and a trigger
        // added 2 before the refusal, 4 remain, and m_anotadas must not point past them.
        m_cambios.resize(cambios);
        m_anotadas = anotadas;
        for (const auto& tabla : m_tablas)
            tabla.second->OlvidaLeido();
        ZCTablaRegistros::TomaLoRepuesto();
    }
    // ROLLBACK TO leaves the savepoint open, so it has to be released after a refusal too.
    m_conexion.Haz(QStringLiteral("RELEASE SAVEPOINT cambio"));
    return bien;
}

bool ZCAccesoDatos::EscribeVariable(unsigned int, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor)
{
    if (!m_trn)
        return false;
    // The lock comes first and the old bytes next: read after SetVariable they would be the new
    // value, and undoing would bring nothing back.
    Bloquea(CerraduraVariable(variable.GetTexto(), indice));
    const QByteArray antes = BytesVariable(variable.GetTexto(), indice);
    if (!SetVariable(variable, indice, valor))
        return false;
    // The index -1 of a plain variable becomes 4294967295 here.
    Deshacible({CambioDeshacible::Variable, 0, quint32(indice), antes, variable.GetTexto()});
    return true;
}

bool ZCAccesoDatos::EscribeAparte(const std::function<void(ZCConexion&)>& f)
{
    if (m_trn)
        f(m_conexion);
    return m_trn != 0;
}

bool ZCAccesoDatos::AbortaTransaccion(unsigned int)
{
    if (!m_trn)
        return false;
    // This passes through f up to the static Escribe, which leaves the write unconfirmed and
    // refuses the request.
    throw TransaccionPorDeshacer{};
}

// Variables

static const ZCMapObjeto* BuscaVariable(const ZCIdentificadorRef& ref, int indice)
{
    const ZCMapObjeto* variable = GetEstibador()->GetObjeto(moVariable, ref);
    // The kind must fit the index: -1 finds a plain variable, 0 or more an array.
    return variable && GetArrayVariable(variable) == (indice >= 0) ? variable : nullptr;
}

QByteArray ZCAccesoDatos::BytesVariable(const QString& variable, int indice) const
{
    return LeeBytes(m_conexion, QStringLiteral("SELECT valor FROM variables WHERE variable=? AND indice=?"), variable,
                    indice);
}

bool ZCAccesoDatos::GetVariable(const ZCIdentificadorRef& ref, int indice, ZCDato& valor) const
{
    const ZCMapObjeto* variable = BuscaVariable(ref, indice);
    if (!variable)
        return false;
    const QByteArray datos = BytesVariable(ref.GetTexto(), indice);
    // A variable that is not stored yet, or whose bytes cannot be decoded, gets a fresh value of
    // its kind and still counts as found.
    if (datos.isEmpty() || !DeBytes(datos, valor))
        valor = *std::unique_ptr<ZCDato>(ZCRunVariables::NewDato(variable));
    return true;
}

// Takes no lock and notes no change, so an abort does not restore the old value; EscribeVariable
// adds both around it.
bool ZCAccesoDatos::SetVariable(const ZCIdentificadorRef& ref, int indice, const ZCDato& valor)
{
    if (!BuscaVariable(ref, indice))
        return false;
    ::EscribeVariable(m_conexion, ref.GetTexto(), indice, EnBytes(valor));
    return true;
}

int ZCAccesoDatos::GetElementos(const ZCIdentificadorRef& ref) const
{
    const ZCMapObjeto* variable = BuscaVariable(ref, 0);
    if (!variable)
        return 0;
    // Without rows MAX is null and the result is -1 + 1 = 0. An array declared with 10 elements
    // whose highest stored index is 14 answers 15.
    const QString sql = QStringLiteral("SELECT COALESCE(MAX(indice), -1) + 1 FROM variables WHERE variable=?");
    return std::max(GetDimensionesVariable(variable), int(LeeNumero(m_conexion, sql, ref.GetTexto())));
}
