/*
 * Walks a list of record numbers with one working record, m_ficha, which holds the one read last
 * and answers for its fields. The largest task is changing one field throughout the list:
 * ModificaTodas frames the transaction and the final message, while ModificaCada goes record by
 * record and gathers in Saltadas those left out and why. Other methods collect plural records or
 * masters into new lists. The walks over the whole list read ahead in blocks through
 * OptimizaLecturas.
 */
#include "core/process/ZCProcesadorDatosLista.h"

#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ProgresoDeLista.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/records/ZCKeyArray.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QScopeGuard>
#include <QScopedValueRollback>
#include <QSet>

ZCProcesadorDatosLista::ZCProcesadorDatosLista(ZCDatosProceso& datos, ZCFichaEnlaces* ficha)
    : ZCProcesadorDatos(datos), m_ficha(ficha)
{
    m_pCalculador = ficha->NuevoCalculador();
}

ZCProcesadorDatosLista::~ZCProcesadorDatosLista() = default;

ZCProcesadorLista* ZCProcesadorDatosLista::DeHistorico(ZCDatosProceso& datos, ZCFicha& ficha,
                                                       const ZCIdentificadorPrimario& plural, bool progreso)
{
    ZCTabladir dirs;
    // Gives back the record on which the new list will work and fills dirs with the numbers found.
    // EnLista takes that record over, so it is not freed here.
    auto* suya = static_cast<ZCFichaEnlaces*>(ficha.CargarHistorico(plural, dirs, progreso));
    if (!suya)
        return nullptr;
    ZCProcesadorLista* lista = datos.EnLista(suya);
    lista->SetTabladir(dirs);
    return lista;
}

ZCFicha* ZCProcesadorDatosLista::GetFicha() const { return m_ficha.get(); }

ZCDato ZCProcesadorDatosLista::CalcularFormula(const ZCFormula& formula)
{
    enum { sysListSize = 0, sysListPos = 1 };
    // Set anew before each calculation, since list and position may have changed since the last.
    // The position counts from 1 for formulas: on the first of 12 records the two variables hold
    // 12 and 1.
    m_pCalculador->SetVariableSistema(sysListSize, GetTabladir().count());
    m_pCalculador->SetVariableSistema(sysListPos, unsigned(GetPosicion() + 1));
    return m_pCalculador->Calcular(formula);
}

ZCProcesador* ZCProcesadorDatosLista::DuplicarProcesador()
{
    ZCProcesadorLista* otro = CrearProcesadorLista(GetTabla()->GetFullID());
    if (!otro)
        return nullptr;
    if (m_pMOMain)
        otro->InitObjetoMain(m_pMOMain);
    // The duplicate is given no father, so the flag is copied from the principal of this one.
    otro->m_bEnEvento = GetProcesadorPrincipal()->m_bEnEvento;
    otro->SetTabladir(GetTabladir());
    // After SetTabladir, because the position refers to the list just set.
    otro->SetPosicion(GetPosicion());
    return otro;
}

// The record read last

bool ZCProcesadorDatosLista::LeerFicha(zdir n) { return m_ficha->Leer(n); }
bool ZCProcesadorDatosLista::IsEmptyCampo(int i) { return m_ficha->IsEmpty(i); }
void ZCProcesadorDatosLista::GetCampo(int i, ZCDato& valor) { m_ficha->GetCampo(i, valor); }
void ZCProcesadorDatosLista::GetCampo(int i, QVariant& valor) { m_ficha->GetCampo(i, valor); }
void ZCProcesadorDatosLista::GetCampo(const QString& ruta, ZCDato& valor) { m_ficha->GetCampo(ruta, valor); }
void ZCProcesadorDatosLista::GetCampoBuffer(int i, QByteArray& bytes) { m_ficha->GetCampoBuffer(i, bytes); }
void ZCProcesadorDatosLista::GetCampoBuffer(const QString& ruta, QByteArray& bytes)
{
    m_ficha->GetCampoBuffer(ruta, bytes);
}

// One field of all records

void ZCProcesadorDatosLista::AllFichasModificarCampo(const ZCIdentificadorPrimario& campo, const ZCDato& valor)
{
    ModificaTodas(nullptr, campo, valor);
}

void ZCProcesadorDatosLista::AllFichasModificarCampoSi(const ZCFormula& condicion, const ZCIdentificadorPrimario& campo,
                                                       const ZCDato& valor)
{
    ModificaTodas(&condicion, campo, valor);
}

/// The records that could not be changed, and why.
struct ZCProcesadorDatosLista::Saltadas
{
    // Counts also those whose reason is not listed, so it can exceed the number of reasons.
    unsigned int cuantas = 0;
    unsigned int ocupadas = 0;
    QStringList motivos;
    bool deshecha = false; ///< with one of them the server has undone the others
};

void ZCProcesadorDatosLista::ModificaTodas(const ZCFormula* condicion, const ZCIdentificadorPrimario& campo,
                                           const ZCDato& valor)
{
    // Negative when the table has no such field; then, as with an empty list, no record is made
    // and the method ends before any transaction begins.
    const int i = m_ficha->GetRegistro()->GetDiseno().PosicionCampo(campo);
    // A copy, so the walk keeps to the same numbers even if the list of this processor changes
    // meanwhile.
    const ZCTabladir dirs = GetTabladir();
    const std::unique_ptr<ZCFicha> ficha(i < 0 || !dirs.count() ? nullptr
                                                                : GetDatos().NuevaFicha(GetTabla()->GetFullID()));
    // True if no transaction was open on entry. Only then does this method finish, abort or
    // replace it.
    const bool propia = !GetProcesadorPrincipal()->m_nTransaccion;
    const QString titulo = QCoreApplication::translate("ZCProcesadorListaClient", "Modificar campo en %1 %2")
                               .arg(dirs.count())
                               .arg(GetTabla()->GetNombre());
    if (!ficha || !IniciarTransaccion(titulo))
        return;
    // All of it, or nothing; of a transaction that others have begun they decide.
    const auto deshace = qScopeGuard([&] {
        // Runs on every way out from here, exceptions included. After a successful finish the
        // number is already zero and the abort does nothing.
        if (propia)
            AbortarTransaccion();
    });
    Saltadas saltadas;
    std::function<bool()> otraTransaccion;
    // Stays empty inside a transaction begun by others; ModificaCada then passes the exception on
    // rather than carry on in a new one.
    if (propia)
        otraTransaccion = [&] {
            // The server has already undone the old transaction. Unless the number is cleared,
            // IniciarTransaccion would take it for open and join it.
            GetProcesadorPrincipal()->m_nTransaccion = 0;
            return IniciarTransaccion(titulo);
        };
    try {
        if (!ModificaCada(*ficha, dirs, condicion, i, valor, saltadas, otraTransaccion))
            return;
    } catch (const ZCTransaccionException& excepcion) {
        // Already undone on the server, so the number is cleared to keep the guard above from
        // aborting it again.
        if (propia && excepcion.EstaDeshecha())
            GetProcesadorPrincipal()->m_nTransaccion = 0;
        throw;
    }
    // After an undone transaction the one begun in its place has changed nothing; it is not
    // finished but left for the guard to abort.
    if (propia && !saltadas.deshecha && !FinalizarTransaccion())
        return; // the session has told it
    if (!saltadas.cuantas || m_bServidor)
        return;
    // If the transaction was undone, none of the records is changed, however few failed.
    // Otherwise, with 3 left out of 40, the message speaks of 3 of 40.
    const QString cuantas =
        saltadas.deshecha
            ? QCoreApplication::translate("ZCProcesadorListaClient",
                                          "No se ha modificado ninguna de las %1 fichas de %2")
                  .arg(QString::number(dirs.count()), GetTabla()->GetNombre())
            : QCoreApplication::translate("ZCProcesadorListaClient", "No se han podido modificar %1 de %2 fichas de %3")
                  .arg(QString::number(saltadas.cuantas), QString::number(dirs.count()), GetTabla()->GetNombre());
    SendMensajeError(cuantas + QLatin1Char('\n') + saltadas.motivos.join(QLatin1Char('\n')));
}

/// Why a link would lead nowhere with what has been written: its own, or one to what lies below its master.
static QString PorQueNoEnlaza(ZCFicha& ficha, int campo)
{
    const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
    for (int i = 0; const ZCDisenoTabla::Campo* enlace = diseno.BuscaCampo(i); ++i) {
        // Looks at links to a master that are the changed field itself or have it among their
        // ascendants. An empty link is fine, as it points to nothing.
        if (enlace->enlace != cpMaestro || (i != campo && !enlace->ascendientes.contains(campo)) || ficha.IsEmpty(i))
            continue;
        // A master that is not found counts as absent only if the reading was complete; after a
        // broken one nothing is known and the link is let pass.
        const Lectura lectura;
        if (ficha.TicarMaestro(enlace->id) || !lectura.Completa())
            continue;
        const ZCFicha* maestro = ficha.GetFichaMaestro(enlace->id);
        return QCoreApplication::translate("ZCProcesadorListaClient", "«%1» no está en «%2».")
            .arg(ficha.GetValorCampo(i).GetTexto(), maestro ? maestro->GetTabla()->GetNombre() : QString());
    }
    return {};
}

/// False when the user has stopped it. Throws the error of the condition.
bool ZCProcesadorDatosLista::ModificaCada(ZCFicha& ficha, const ZCTabladir& dirs, const ZCFormula* condicion, int campo,
                                          const ZCDato& valor, Saltadas& saltadas,
                                          const std::function<bool()>& otraTransaccion)
{
    constexpr unsigned int maximoOcupadas = 5;
    constexpr int maximoMotivos = 10;
    QSet<QPair<quint16, QString>> vistos; // rules have reasons of their own
    const auto salta = [&] {
        // Counted before the limits below are looked at, so the total stays right when the reason
        // is left out.
        ++saltadas.cuantas;
        const quint16 codigo = ficha.GetRegistro()->GetError();
        // Of the busy ones each has its own reason: which it is, and who has it.
        const bool ocupada =
            codigo == ErrorZatp::errorFichaOcupada || codigo == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada;
        if (ocupada)
            ++saltadas.ocupadas;
        const QPair<quint16, QString> visto(codigo, FalloDe(codigo));
        // Busy records are listed one by one up to five. Other reasons are listed once per code
        // and text, and no more are added once the list holds ten, busy ones included. On the
        // server none is kept, since ModificaTodas shows no message there.
        if (m_bServidor || (ocupada ? saltadas.ocupadas > maximoOcupadas
                                    : vistos.contains(visto) || saltadas.motivos.size() >= maximoMotivos))
            return;
        vistos.insert(visto);
        saltadas.motivos.append(GetDatos().GetMotivo(ficha, codigo));
    };
    ZCCalculador& calculador = *ficha.GetCalculador();
    // Silences the calculator during the walk and restores its setting on leaving. An error in the
    // condition is not lost: cumple looks for it after each calculation and throws it.
    const QScopedValueRollback<bool> calla(calculador.m_callaErrores, true);
    const auto cumple = [&] {
        const bool si = !calculador.Calcular(*condicion).GetValor().IsZero();
        if (!calculador.GetUltimoError().isEmpty())
            throw calculador.GetErrorDe(*condicion, GetTabla());
        return si;
    };
    ProgresoDeLista progreso(*this, tr("Modificando %1 %2..."));
    unsigned int preparadas = 0;
    if (condicion || ficha.GetRegistro()->GetDiseno().GetCampo(campo).enlace == cpMaestro)
        GetDatos().Refresca();
    for (unsigned int pos = 0; pos < dirs.count(); ++pos) {
        // A stop by the user returns false, and the caller gives up its own transaction. Once that
        // has been undone nothing is left to save, so the walk just ends and the reasons found so
        // far are still told.
        if (HayQueFinalizar() || !progreso.Sigue(pos)) {
            if (!saltadas.deshecha)
                return false;
            break;
        }
        // One that is not meant may well be busy.
        if (condicion) {
            if (pos >= preparadas)
                preparadas = OptimizaLecturas(pos);
            // A first look without a lock, to spare the records that do not meet the condition. If
            // the reading fails, the locked one below decides and gives the reason.
            if (ficha.Leer(dirs.at(pos)) && !cumple())
                continue;
        }
        // Read anew on each turn, because otraTransaccion may have put another number in its
        // place.
        const unsigned int trn = GetProcesadorPrincipal()->m_nTransaccion;
        try {
            if (!LeeSiEstaLibre([&] { return ficha.LockLeer(dirs.at(pos), trn); })) {
                // One that is gone is no new one without a master.
                if (ficha.GetRegistro()->GetError() == ErrorZatp::errorFichaInexistente)
                    ficha.GetRegistro()->SetDir(dirs.at(pos));
                salta();
                continue;
            }
            // The lock was tried only to learn whether this record is busy too; nothing is written
            // any more.
            if (saltadas.deshecha)
                continue;
            if (condicion && !cumple()) // somebody has changed it meanwhile
                continue;
            ficha.SetCampo(campo, ConLaOtraMitad(valor, ficha.GetValorCampo(campo)));
            // Checked with the new value set but before Modificar, so a record whose link would
            // lead nowhere is not written. There is no error code for this, hence the counting
            // apart from salta.
            const QString suelta = PorQueNoEnlaza(ficha, campo);
            if (!suelta.isEmpty()) {
                ++saltadas.cuantas;
                if (!saltadas.motivos.contains(suelta) && saltadas.motivos.size() < maximoMotivos)
                    saltadas.motivos.append(suelta);
            } else if (!ficha.Modificar(trn)) {
                salta();
            }
        } catch (const ZCTransaccionException& excepcion) {
            // The rest is only looked at: who waits for one busy record is to know of all.
            if (excepcion.GetError() != ErrorZatp::errorTransaccionDeshechaPorFichaOcupada || !otraTransaccion)
                throw;
            salta();
            saltadas.deshecha = true;
            // If no new transaction can begin, the remaining records cannot be tried; the walk
            // ends with what is known.
            if (!otraTransaccion())
                break;
        }
    }
    // With 8 busy records, five have their own reason and this line speaks of the other 3.
    if (saltadas.ocupadas > maximoOcupadas)
        saltadas.motivos.append(tr("Ocupadas hay %1 más.").arg(saltadas.ocupadas - maximoOcupadas));
    return true;
}

// Prepares up to 200 records from the given position and returns the first position not covered,
// at which the caller has to call again. For 450 records the calls at 0, 200 and 400 return 200,
// 400 and 450.
unsigned int ZCProcesadorDatosLista::OptimizaLecturas(unsigned int desde)
{
    constexpr unsigned int deUnaVez = 200;
    const ZCTabladir& dirs = GetTabladir();
    const unsigned int hasta = std::min(dirs.count(), desde + deUnaVez);
    QVector<quint32> numeros;
    for (unsigned int pos = desde; pos < hasta; ++pos)
        numeros.append(dirs.at(pos));
    GetDatos().Prepara(GetTabla(), numeros);
    return hasta;
}

// Other processors

ZCProcesadorFicha* ZCProcesadorDatosLista::CrearProcesadorFichaMismaTabla()
{
    return CrearProcesadorFicha(m_ficha.get());
}

ZCProcesadorFicha* ZCProcesadorDatosLista::CrearSubProcesadorFichaMismaTabla()
{
    return Hijo(CrearProcesadorFichaMismaTabla());
}

ZCProcesadorLista* ZCProcesadorDatosLista::CrearSubProcesadorListaMismaTabla()
{
    return CrearSubProcesadorLista(GetTabla()->GetFullID());
}

// Masters and plural records

ZCProcesadorLista* ZCProcesadorDatosLista::CargarHistoricoTodos(const ZCIdentificadorPrimario& plural, bool,
                                                                bool progreso)
{
    std::unique_ptr<ZCProcesadorLista> todos;
    ZCTabladir dirs;
    const ZCTabladir propias = GetTabladir();
    unsigned int preparadas = 0;
    ProgresoDeLista dialogo(*this, tr("Leyendo %1 %2..."));
    for (unsigned int pos = 0; pos < propias.count() && !HayQueFinalizar(); ++pos) {
        if (!dialogo.Sigue(pos))
            return nullptr;
        // Widened to 64 bits before multiplying, since pos * 100 would overflow 32 bits in a very
        // long list. Position 50 of 200 gives 25.
        if (progreso)
            SetPorcentajeRealizado(int(quint64(pos) * 100 / propias.count()));
        if (pos >= preparadas)
            preparadas = OptimizaLecturas(pos);
        ZCTabladir suyas;
        // Reads into m_ficha, so after the walk the record read last is no longer the one from
        // before. One that cannot be read is passed over.
        if (!LeerFicha(propias.at(pos)))
            continue;
        std::unique_ptr<ZCFicha> ficha(m_ficha->CargarHistorico(plural, suyas, progreso));
        if (!ficha)
            continue;
        dirs.Anadir(suyas, false);
        // The first record obtained becomes the working record of the result; the later ones are
        // freed at the end of their turn, as only their numbers are needed. If none is obtained
        // the result is null.
        if (!todos)
            todos.reset(GetDatos().EnLista(static_cast<ZCFichaEnlaces*>(ficha.release())));
    }
    if (progreso)
        SetPorcentajeRealizado(100);
    if (todos)
        todos->SetTabladir(dirs);
    return todos.release();
}

ZCProcesadorLista* ZCProcesadorDatosLista::CargarMaestrosPrivada(const ZCIdentificadorPrimario& campo,
                                                                 const ZCKeyArray& claves)
{
    auto* maestro = static_cast<ZCFichaEnlaces*>(m_ficha->CrearFichaMaestro(campo));
    if (!maestro)
        return nullptr;
    ZCTabladir dirs;
    ZCKeyArray sinFicha(claves.Keylen());
    // Looks up all keys in one call. Only the numbers received in dirs go into the list; what is
    // put in sinFicha ends with this method.
    maestro->BuscaMultiLeeKeyCodigo(claves, dirs, sinFicha);
    ZCProcesadorLista* lista = GetDatos().EnLista(maestro);
    lista->SetTabladir(dirs);
    return lista;
}

ZCProcesadorLista* ZCProcesadorDatosLista::CargarHistoricoFichaActual(const ZCIdentificadorPrimario& plural,
                                                                      bool progreso)
{
    return DeHistorico(GetDatos(), *m_ficha, plural, progreso);
}

std::unique_ptr<ZCTabladir>
ZCProcesadorDatosLista::CargarHistoricoFichaActualTabladirOnly(const ZCIdentificadorPrimario& plural, bool progreso)
{
    auto dirs = std::make_unique<ZCTabladir>();
    // The record is needed only to tell success from failure and is freed on return. Null means
    // that the loading failed, while an empty list means that it found nothing.
    const std::unique_ptr<ZCFicha> suya(m_ficha->CargarHistorico(plural, *dirs, progreso));
    return suya ? std::move(dirs) : nullptr;
}
