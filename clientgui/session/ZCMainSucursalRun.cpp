/*
 * The part that data and application sessions share: a place in the graph of inherited instances,
 * the session identifier, the user, and the reporting of failed requests. Searches by number or
 * box walk the graph from this node, while references are resolved through maps, the root's being
 * the last resort. Codes from requests go through Informa, which weighs the code, the thread and
 * whether anybody asked, and then sends a message, emits a signal of the root or stays silent. The
 * identifier has its own mutex, since other threads read it while a new login replaces it.
 */
#include "clientgui/session/ZCMainSucursalRun.h"

#include "clientgui/runner/DatosCliente.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ServidorAusente.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Hilos.h"
#include "core/values/SinPedir.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QCoreApplication>
#include <QSet>
#include <QUrl>

#include <iterator>

namespace {

// Indexed by the function numbers of the class, so the order must follow that enumeration. The
// macro only marks the texts for translation; GetNombreFuncion translates them under the same
// context.
const char* const nombresFunciones[] = {
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "IniciarTransaccion"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "FinalizarTransaccion"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "AbortarTransaccion"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "IsEngancheActivo"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "LoadInfoTabla"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "LeerRegistro"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "MultiLeerRegistros"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "AgregarRegistro"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "LockLeerRegistro"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ModificarRegistro"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BorrarRegistro"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BorrarRegistroSinDesactualizar"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ModificarRegistroNoAsegurado"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ExisteEnIndicesClaveUnica"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "LoadCampoObjeto"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "LoadCampoObjeto (a caché)"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "LoadMultiCampoObjeto"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusKey"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusLee"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusLockLee"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusKeyCual"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusLeeCual"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusTdLimites"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusTdPalabras"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusTdTrozosPalabras"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusTkLimites"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusKeyMulti"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusKeyMultiLeerRegistros"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusAll"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusCampoIgual"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusCampoLimites"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "RunControlRefrescoDat"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "RunControlRefrescoApp"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ServerRunProcesoSinOrigen"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ServerRunProcesoFicha"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ServerRunProcesoLista"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusKeyIC"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusLeeIC"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "BusLockLeeIC"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "efcnBusKeyCualIC"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "efcnBusLeeCualIC"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "efcnBusTdLimitesIC"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "efcnBusTdPalabrasIC"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "efcnBusTdTrozosPalabrasIC"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ServerRunProcesoSinOrigenAsincrono"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ServerRunProcesoFichaAsincrono"),
    QT_TRANSLATE_NOOP("ZCMainSucursalRun", "ServerRunProcesoListaAsincrono"),
};
// Ties the length to the last function number. It does not see the order: two names swapped would
// still compile.
static_assert(std::size(nombresFunciones) == ZCMainSucursalRun::fnServerRunProcesoListaAsincrono + 1);

/// Calls `f` for a session and all below it, each once, depth first, until one answers true; that one is returned.
/// Instances may inherit each other.
template<class F>
ZCMainSucursalRun* RecorreSucursales(ZCMainSucursalRun* sucursal, QSet<ZCMainSucursalRun*>& vistas, const F& f)
{
    // When A inherits B and C, and both inherit D, the second way to D ends here. A cycle ends the
    // same way.
    if (vistas.contains(sucursal))
        return nullptr;
    vistas.insert(sucursal);
    if (f(sucursal))
        return sucursal;
    for (auto i = sucursal->GetIteratorSucursalesHijas(); i.hasNext();)
        if (ZCMainSucursalRun* hallada = RecorreSucursales(i.next().value(), vistas, f))
            return hallada;
    return nullptr;
}

template<class F>
ZCMainSucursalRun* RecorreSucursales(ZCMainSucursalRun* sucursal, const F& f)
{
    // Each search starts with nothing visited, and the recursion shares this one set. Null when no
    // session answers true.
    QSet<ZCMainSucursalRun*> vistas;
    return RecorreSucursales(sucursal, vistas, f);
}

} // namespace

ZCMainSucursalRun::ZCMainSucursalRun(ZCMainSucursalRun* raiz, bool esDatos)
    : m_esDatos(esDatos), m_raiz(raiz), m_datosProceso(new DatosCliente(*this))
{
}

ZCMainSucursalRun::~ZCMainSucursalRun()
{
    // A session that never got a server or an identifier has nobody to say goodbye to.
    const QString enganche = GetEnganche();
    if (!m_servidor.isEmpty() && !enganche.isEmpty())
        GetGestorSucursalesRun()->Despide(m_servidor, enganche);
}

QString ZCMainSucursalRun::GetEnganche() const
{
    const std::lock_guard<std::mutex> guarda(m_mutexEnganche);
    // The copy is made before the guard lets go, so the caller's string is its own whatever
    // SetEnganche does next.
    return m_enganche;
}

void ZCMainSucursalRun::SetEnganche(const QString& enganche)
{
    const std::lock_guard<std::mutex> guarda(m_mutexEnganche);
    m_enganche = enganche;
    // Belongs to the session before; a new identifier starts again from zero.
    m_preparada = 0;
}

void ZCMainSucursalRun::SetUsuario(const QString& nombre, const ZUser& usuario)
{
    // The function answers false throughout, so the walk does not stop early and reaches every
    // session below this one.
    RecorreSucursales(this, [&](ZCMainSucursalRun* s) {
        if (s->m_nombreUsuario != nombre) // other threads read it
            s->m_nombreUsuario = nombre;
        s->m_usuario = usuario;
        s->m_administrador = usuario.isAdministrator();
        return false;
    });
}

// The graph

ZCMainSucursalRun* ZCMainSucursalRun::GetSucursalHija(unsigned int instancia)
{
    // The walk begins with this session, so its own number gives itself.
    return RecorreSucursales(this, [&](ZCMainSucursalRun* s) { return s->GetInstancia()->m_numero == instancia; });
}

ZCMainSucursalRun* ZCMainSucursalRun::GetSucursalHija(const QString& idCaja)
{
    // With a box installed more than once, this gives the first one met, depth first.
    return RecorreSucursales(this, [&](ZCMainSucursalRun* s) { return s->GetInstancia()->m_idCaja == idCaja; });
}

ZCMainSucursalRunData* ZCMainSucursalRun::GetSucursalDatos(const ZCIdentificadorRef& ref, ZCIdentificadorPrimario& id)
{
    QString caja;
    // Splits first, so `id` is filled even when no session is found and the answer is null.
    ref.Partir(caja, id);
    // A box may be installed more than once: this instance means itself, and what it inherits.
    ZCMainSucursalRun* sucursal = caja == GetInstancia()->m_idCaja ? this : m_hijasPorCaja.value(caja);
    // Neither this box nor one it inherits: the root knows the boxes of the whole program by their
    // identifier.
    if (!sucursal)
        sucursal = GetRaiz()->m_porCaja.value(caja);
    // The cast holds only for data sessions; a reference that leads to an application gives null.
    return sucursal && sucursal->EsDatos() ? static_cast<ZCMainSucursalRunData*>(sucursal) : nullptr;
}

ZCMainSucursalRunApp* ZCMainSucursalRun::GetSucursalCesta(const ZCIdentificadorRef& ref, ZCIdentificadorPrimario& id)
{
    QString caja;
    ref.Partir(caja, id);
    // Unlike the search for data, this looks only at the root's map, and an instance of data gives
    // null.
    ZCMainSucursalRun* sucursal = GetRaiz()->m_porCaja.value(caja);
    return sucursal && !sucursal->EsDatos() ? static_cast<ZCMainSucursalRunApp*>(sucursal) : nullptr;
}

ZCMainSucursalRunData* ZCMainSucursalRun::CreaSucursalDatosHija(unsigned int instancia)
{
    // The child gets the root of the graph and not this session as its root, because the signals
    // and the flag of an ended session are kept there for all.
    auto* hija = new ZCMainSucursalRunData(GetRaiz());
    // Entered by instance number only; the maps by box, which references go through, are not
    // filled here.
    m_hijas.insert(instancia, hija);
    return hija;
}

ZCMainSucursalRunApp* ZCMainSucursalRun::CreaSucursalAppHija(unsigned int instancia)
{
    // As with data, it hangs below this session but answers to the common root.
    auto* hija = new ZCMainSucursalRunApp(GetRaiz());
    m_hijas.insert(instancia, hija);
    return hija;
}

// Reports

QString ZCMainSucursalRun::GetNombreFuncion(int funcion)
{
    // There is no range check: `funcion` must be one of the numbers that the table covers.
    return QCoreApplication::translate("ZCMainSucursalRun", nombresFunciones[funcion]);
}

bool ZCMainSucursalRun::Informa(unsigned short codigo, int funcion, const ZCIdentificadorPrimario& objeto)
{
    // Success ends here, before a name is looked up and translated.
    return !codigo || Informa(codigo, GetNombreFuncion(funcion), objeto);
}

void ZCMainSucursalRun::AvisaAusencia(unsigned short codigo)
{
    // Either no connection could be made or an existing one broke. When the user himself gave up
    // the wait, the server is not reported as absent.
    const bool falta = codigo == ErrorZatp::errorConexionConServer || codigo == ErrorZatp::errorSocket;
    const bool dejada = LlamadaZatp::SeHaAbandonado();
    if (dejada && SinPedir::EnEsteHilo()) // for people who want to go on: another thread waits for its next answer
        emit GetRaiz()->hayQuePreguntar();
    if (falta && !dejada)
        emit GetRaiz()->servidorAusente();
}

/// Whether it has ended. Not when the answer belongs to the session before, and comes after a new login.
bool ZCMainSucursalRun::HaCaducado() const
{
    // Asks the server about the identifier of now, at the cost of a call. Any other code counts as
    // not ended.
    return RemotoRunIsEngancheActivo(m_servidor, GetEnganche()) == ErrorZatp::errorTestigoEnganche;
}

/// As people know what was to be read: a table, an index or a variable.
static QString NombreDeLoLeido(const ZCMapCaja* caja, const ZCIdentificadorPrimario& objeto)
{
    // The first kind that has an object with this identifier wins. An object without a name, an
    // identifier that is not found and a missing box all fall back to the identifier's text.
    for (const EMITipoMapObjeto tipo : {moTabla, moIndiceComplejo, moVariable})
        if (const ZCMapObjeto* suyo = caja ? caja->GetObjeto(tipo, objeto) : nullptr)
            return suyo->GetNombre().isEmpty() ? objeto.GetTexto() : suyo->GetNombre();
    return objeto.GetTexto();
}

bool ZCMainSucursalRun::Informa(unsigned short codigo, const QString& operacion, const ZCIdentificadorPrimario& objeto)
{
    // Comes before the cases, because several of them return without a word and the signals must
    // go out all the same.
    AvisaAusencia(codigo);
    switch (codigo) {
    case ErrorZatp::OK: return true;
    case ErrorZatp::errorConexionConServer: // told by who could not connect
        // Its certificate has changed: whoever asks for something can accept the new one where he signs in.
        if (isGuiThread() && !SinPedir::EnEsteHilo() &&
            !ZCZatpBlockingSocket::GetAvisoCertificado(QUrl(m_servidor)).isEmpty())
            emit GetRaiz()->engancheCaducado();
        return false;
    case ErrorZatp::errorSocket:
        if (EsNoticiaServidorAusente(m_servidor) && !DiarioTransaccion::AceptaFormulario::LoDice())
            SendMensajeErrorSocket(m_servidor, operacion);
        return false;
    case ErrorZatp::errorCierreComando:
        // Whoever gave up the wait knows why the command was cut off; for anybody else it goes on
        // to the common message below.
        if (LlamadaZatp::SeHaAbandonado())
            return false;
        break;
    case ErrorZatp::errorTestigoEnganche:
        if (SinPedir::EnEsteHilo()) { // by a message the user hears of it when he next asks for something
            // HaCaducado waits for the server, so the test of the thread stands first and spares
            // the GUI thread that call.
            if (!isGuiThread() && HaCaducado())
                emit GetRaiz()->sesionAcabada();
            return false;
        }
        // A run in the background says no more than this, either.
        if (GetRaiz()->m_caducado && (isGuiThread() || SinPedir::Entero::EnEsteHilo()))
            emit GetRaiz()->faltaSesion();
        // The order matters. A flag already raised saves the call to the server; a session that is
        // still good means a late answer, which is dropped. Of two threads that both find it
        // ended, exchange gives false to the first and true to the second, so only one goes on to
        // tell.
        if (GetRaiz()->m_caducado || !HaCaducado() || GetRaiz()->m_caducado.exchange(true))
            return false;
        if (EsNoticiaServidorAusente(m_servidor))
            SendMensajeErrorZatp(objeto, operacion, codigo, ZCGestorMensajes::Aviso);
        else
            SendMensajeErrorZatp(operacion, codigo, ZCGestorMensajes::Aviso); // to the log of errors alone
        // Emitted once for each time the flag is raised, after the message.
        emit GetRaiz()->engancheCaducado();
        return false;
    default: break;
    }
    // A reason here is noted under the name of what was being read, in addition to the message
    // that follows.
    const unsigned short sinLeer = LlamadaZatp::GetMotivoSinLeer();
    if (sinLeer && codigo != ErrorZatp::errorCierreComando) // a lost link is told once
        LecturasRechazadas::Anota(NombreDeLoLeido(GetInstancia()->m_caja, objeto), sinLeer);
    // Without an object the message names the operation alone.
    if (objeto.IsEmpty())
        SendMensajeErrorZatp(operacion, codigo, ZCGestorMensajes::Aviso);
    else
        SendMensajeErrorZatp(objeto, operacion, codigo, ZCGestorMensajes::Aviso);
    return false;
}

bool ZCMainSucursalRun::InformaEnlace(unsigned short codigo, const QString& operacion)
{
    AvisaAusencia(codigo);
    // Only a broken link and an ended session are told here. Other codes give false without a
    // message, which leaves the telling to the caller.
    const bool esNoticia = codigo == ErrorZatp::errorSocket || codigo == ErrorZatp::errorTestigoEnganche;
    // Informa answers false for both of these codes, so true comes only with code zero; it is
    // called for what it tells.
    return !codigo || (esNoticia && Informa(codigo, operacion));
}

#include "moc_ZCMainSucursalRun.cpp"
