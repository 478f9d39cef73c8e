/*
 * Reads boxes from a solution's folder, its server, a copy taken at opening or bytes handed in,
 * and files them in the store. A load by identifier goes through LeeCaja, which parses and files
 * the box, and then through CompletaCarga, which fetches the inherited boxes by the same road and
 * so recurses. m_cargando counts the nested loads. When the outermost one ends, TerminaCarga
 * derives the pending links and reports the names gathered in m_ausentes in one message. Boxes
 * that arrive whole are filed and fill gaps in their heirs, but what they inherit is not fetched.
 */
#include "core/kinds/ResolucionTubo.h"
#include "core/model/CajaLeida.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/store/AperturaSolucion.h"
#include "core/store/CacheCajas.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/SesionSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/RutaSegura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDataStream>
#include <QDir>
#include <QFile>

#include <algorithm>
#include <memory>

// A box is read whole before anybody sees it: into an object of its own, without a lock, which the store files when all
// went well.

namespace {

// Only the verdict of RutaSegura counts; the path is thrown away. With no folder given, an
// identifier can be checked even where no local folder exists.
bool EsIdentificadorSeguro(const QString& id)
{
    QString ruta;
    return RutaSegura(QString(), id, ruta);
}

// Compares what the solutions say, so two objects for the same server and name match. Two nulls
// match, a null and a solution do not.
bool MismoSitio(const ZCSitio* a, const ZCSitio* b)
{
    return a == b || (a && b && a->EsLocal() == b->EsLocal() && a->servidor == b->servidor && a->nombre == b->nombre);
}

/// The solution does not have the box, or not for this user.
bool FaltaCaja(unsigned short error)
{
    // These errors let LoadCajaConRastreo try the next solution. Any other, such as a disk read
    // error, ends its search.
    return error == ErrorZatp::errorSitioDesconocido || error == ErrorZatp::errorCajaDesconocida ||
           error == ErrorZatp::errorNoAutorizado;
}

void AvisaNoCargada(const QString& nombre, const QString& motivo)
{
    SendMensajeError(ZCMapEstibador::tr("No se ha podido cargar el proyecto: %1\n\n%2").arg(nombre, motivo));
}

} // namespace

unsigned short LeeCajaDeSitio(const ZCSitio& sitio, const QString& id, ZCProgressModalDialog* progreso,
                              QByteArray& datos)
{
    QString carpeta, ruta;
    // This first check also guards the server branch, where the identifier goes into the request
    // and the cache. The local branch checks again with the real folder to get the path.
    if (!RutaSegura(QString(), id, ruta))
        return ErrorZatp::errorCajaDesconocida;
    if (!sitio.EsLocal()) {
        const unsigned short error = ConSesion(sitio.servidor, [&](const QString& enganche) {
            return RemotoDevCajaAbrir(sitio.servidor, enganche, sitio.nombre, id, datos, progreso);
        });
        // Only a complete answer goes into the cache, so a failed read does not replace what is
        // there.
        if (error == ErrorZatp::OK)
            GuardaProyectoEnCache(sitio.servidor, id, datos);
        return error;
    }
    if (!sitio.GetPathLocal(carpeta) || !RutaSegura(carpeta, id, ruta) || !QFile::exists(ruta))
        return ErrorZatp::errorCajaDesconocida;
    QFile fichero(ruta);
    if (!fichero.open(QIODevice::ReadOnly))
        return ErrorZatp::errorDiscoLectura;
    datos = fichero.readAll();
    // readAll reports no failure, it just returns fewer bytes. The error state has to be asked for
    // afterwards.
    return fichero.error() == QFile::NoError ? ErrorZatp::OK : ErrorZatp::errorDiscoLectura;
}

// There are three outcomes. A box with OK is newly filed and still needs CompletaCarga; a box with
// errorYaExiste was filed by another load, which completes it; null comes with the reason in
// error.
ZCMapCaja* ZCMapEstibador::LeeCaja(const ZCSitio* sitio, const QString& id, const QString& nombre,
                                   ZCProgressModalDialog* progreso, unsigned short& error)
{
    if (progreso)
        progreso->setDescripcion(nombre);
    error = sitio ? ErrorZatp::OK : ErrorZatp::errorSitioDesconocido;
    if (!sitio)
        return nullptr;
    // The copy from the opening saves a read. If it is empty or cannot be parsed, the box is read
    // from the solution itself and parsed again.
    QByteArray datos = AperturaSolucion::LeeCopia(*sitio, id);
    std::unique_ptr<ZCMapCaja> caja = datos.isEmpty() ? nullptr : CajaLeida(datos, id);
    if (!caja) {
        error = LeeCajaDeSitio(*sitio, id, progreso, datos);
        if (error != ErrorZatp::OK)
            return nullptr;
        caja = CajaLeida(datos, id);
    }
    if (!caja) {
        error = ErrorZatp::errorDiscoLectura;
        return nullptr;
    }
    // Solution and unmodified state are set before filing, so nobody finds the box in the store
    // without them.
    caja->SetSitio(sitio);
    caja->SetUnModified();
    ZCMapCaja* leida = caja.release();
    if (Archiva(leida))
        return leida;
    // A progress dialog lets events run: somebody has loaded the box meanwhile, and told of it.
    error = ErrorZatp::errorYaExiste;
    return GetCaja(id);
}

ZCMapCaja* ZCMapEstibador::CargaCaja(ZCMapCaja::ECajaTipo tipo, const ZCSitio* sitio, const QString& id,
                                     const QString& nombre, ZCProgressModalDialog* progreso, bool conHerencia)
{
    if (ZCMapCaja* caja = GetCaja(id)) {
        // The store finds boxes by identifier alone, so a namesake of another kind or solution
        // cannot be loaded beside this one.
        if (caja->GetTipo() == tipo && MismoSitio(caja->GetSitio(), sitio))
            return caja;
        AvisaNoCargada(nombre,
                       tr("Ya está cargado otro proyecto con el mismo identificador: %1").arg(caja->GetNombre()));
        return nullptr;
    }
    // The identifier itself tells the kind, so a mismatch is refused before anything is read.
    if (ZCMapCaja::GetTipoCajaFromID(id) != tipo) {
        AvisaNoCargada(nombre, MotivoDelEstibador(ErrorZatp::errorCajaDesconocida));
        return nullptr;
    }
    unsigned short error = ErrorZatp::OK;
    ZCMapCaja* caja = LeeCaja(sitio, id, nombre, progreso, error);
    if (!caja)
        AvisaNoCargada(nombre, MotivoDelEstibador(error));
    else if (conHerencia && error == ErrorZatp::OK)
        CompletaCarga(caja, progreso);
    return caja;
}

void ZCMapEstibador::CompletaCarga(ZCMapCaja* caja, ZCProgressModalDialog* progreso)
{
    // LoadCajasHeredadas counts up and down as well. Without this step its TerminaCarga would
    // reach zero before LlenaHuecos has run. For A inheriting B the counter goes 1, 2 for A, then
    // 3, 4 for B, and back to 0 when A is done.
    ++m_cargando;
    LoadCajasHeredadas(caja, progreso);
    LlenaHuecos(caja);
    if (caja->GetTipo() == ZCMapCaja::cajaDatos)
        OnHistoricoAfectado();
    TerminaCarga();
    emit signalCajaAdded(caja);
}

void ZCMapEstibador::TerminaCarga()
{
    // Each increment of m_cargando needs exactly one call of this method, or the derivation and
    // the message never come or come too early.
    if (--m_cargando)
        return;
    // ReinitHistoricos clears the flag, so the call that OnHistoricoAfectado has queued then does
    // nothing. During a rename the flag stays up for that queued call.
    if (m_derivaPendiente && !m_renombrando)
        ReinitHistoricos();
    if (m_ausentes.isEmpty())
        return;
    // The names are taken out and the list emptied, so they are told once and the next load looks
    // for those boxes again.
    const QStringList ausentes = m_ausentes.values();
    m_ausentes.clear();
    const QString cuales =
        tr("No se han podido cargar los proyectos heredados:\n\n%1").arg(ausentes.join(QLatin1Char('\n')));
    SendMensajeError(m_modoEdicion ? cuales + QStringLiteral("\n\n") +
                                         tr("Abra también la solución en la que están, o márquela como compartida en "
                                            "sus propiedades: entonces se cargan siempre.")
                                   : cuales);
}

void ZCMapEstibador::LlenaHuecos(ZCMapCaja* caja)
{
    // Heirs are collected under the lock and their tubes completed after this method has released
    // it.
    QList<ZCMapCaja*> completadas;
    {
        const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
        for (ZCMapCaja* otra : GetCajas()) {
            QList<ZCMapCaja*> heredadas = otra->GetCajasHeredadas();
            const int i = otra->GetIndexCajaHeredada(caja->GetIdentificador());
            // An heir of X and Y loaded without Y holds X and null. When Y is filed, i is 1 and
            // the null is replaced. A slot already filled is left alone, and so is a list too
            // short to have that slot.
            if (i < 0 || i >= heredadas.size() || heredadas.at(i))
                continue;
            heredadas[i] = caja;
            otra->SetCajasHeredadas(heredadas);
            completadas.append(otra);
        }
    }
    for (ZCMapCaja* otra : qAsConst(completadas))
        CompletaTubosCaja(otra);
}

// The cast rests on CargaCaja having compared the kind with the stored box or the identifier.
ZCMapCajaDatos* ZCMapEstibador::LoadCajaDatos(const ZCSitio* sitio, const QString& id, const QString& nombre,
                                              ZCProgressModalDialog* progreso)
{
    return static_cast<ZCMapCajaDatos*>(CargaCaja(ZCMapCaja::cajaDatos, sitio, id, nombre, progreso, true));
}

ZCMapCajaAplicacion* ZCMapEstibador::LoadCajaAplicacion(const ZCSitio* sitio, const QString& id, const QString& nombre,
                                                        ZCProgressModalDialog* progreso)
{
    return static_cast<ZCMapCajaAplicacion*>(CargaCaja(ZCMapCaja::cajaAplicacion, sitio, id, nombre, progreso, true));
}

// Without inheritance CompletaCarga is skipped altogether: no gaps are filled in heirs, no links
// are marked for derivation and no signalCajaAdded is sent from here.
ZCMapCajaDatos* ZCMapEstibador::LoadCajaDatosSinHerencia(const ZCSitio* sitio, const QString& id, const QString& nombre,
                                                         ZCProgressModalDialog* progreso)
{
    return static_cast<ZCMapCajaDatos*>(CargaCaja(ZCMapCaja::cajaDatos, sitio, id, nombre, progreso, false));
}

ZCMapCajaAplicacion* ZCMapEstibador::LoadCajaAplicacionSinHerencia(const ZCSitio* sitio, const QString& id,
                                                                   const QString& nombre,
                                                                   ZCProgressModalDialog* progreso)
{
    return static_cast<ZCMapCajaAplicacion*>(CargaCaja(ZCMapCaja::cajaAplicacion, sitio, id, nombre, progreso, false));
}

ZCMapCaja* ZCMapEstibador::LoadCajaConRastreo(const ZCSitio* sitio, const QString& id, const QString& nombre,
                                              ZCProgressModalDialog* progreso)
{
    // Unlike CargaCaja, this accepts a loaded box from whatever solution it came.
    if (ZCMapCaja* caja = GetCaja(id))
        return caja;
    QList<const ZCSitio*> sitios;
    if (sitio)
        sitios.append(sitio);
    // The heir's own solution comes first, then shared ones, those on its server ahead. With A on
    // server 1, shared B on 2 and shared C on 1, the order becomes A, C, B.
    for (const ZCSitio* otro : GetSitios())
        if (otro != sitio && otro->estilo & ZCSitio::esCompartido)
            sitios.append(otro);
    // Each server may have one of its own.
    std::stable_partition(sitios.begin(), sitios.end(),
                          [sitio](const ZCSitio* otro) { return sitio && otro->servidor == sitio->servidor; });
    for (const ZCSitio* donde : qAsConst(sitios)) {
        if (!SeAlcanza(*donde))
            continue;
        unsigned short error = ErrorZatp::OK;
        if (ZCMapCaja* caja = LeeCaja(donde, id, nombre, progreso, error)) {
            if (error == ErrorZatp::OK)
                CompletaCarga(caja, progreso);
            return caja;
        }
        // After a real failure the search stops, since going on could pick up a namesake from a
        // solution further down.
        if (!FaltaCaja(error)) {
            AvisaNoCargada(nombre, MotivoDelEstibador(error));
            return nullptr;
        }
    }
    return nullptr;
}

bool ZCMapEstibador::LoadCajasHeredadas(ZCMapCaja* caja, ZCProgressModalDialog* progreso)
{
    ++m_cargando;
    const QStringList ids = caja->GetIDCajasHeredadas();
    const QStringList nombres = caja->GetNombresCajasHeredadas();
    QList<ZCMapCaja*> heredadas;
    for (int i = 0; i < ids.size(); ++i) {
        const QString& id = ids.at(i);
        // A box is filed before its inheritance is loaded, so a circle from A to B and back to A
        // ends here.
        ZCMapCaja* heredada = GetCaja(id);
        // A box already missed in this load is not searched for again, however many heirs ask for
        // it.
        if (!heredada && !m_ausentes.contains(id)) {
            heredada = LoadCajaConRastreo(caja->GetSitio(), id, nombres.value(i), progreso);
            if (!heredada)
                m_ausentes.insert(id, nombres.value(i, id));
        }
        // Nulls are kept too: positions must match the identifiers, because LlenaHuecos fills a
        // gap by index.
        heredadas.append(heredada);
    }
    caja->SetCajasHeredadas(heredadas);
    CompletaTubosCaja(caja);
    TerminaCarga();
    return !heredadas.contains(nullptr);
}

// Boxes that others have fetched

ZCMapCaja* ZCMapEstibador::AceptaRecibida(ZCMapCaja* caja)
{
    // The box belongs to this method from here on, and callers must go on with the returned
    // pointer. An empty identifier is let through unchecked.
    const QString id = caja->GetIdentificador();
    if (!id.isEmpty() && !EsIdentificadorSeguro(id)) {
        AvisaNoCargada(caja->GetNombre(), MotivoDelEstibador(ErrorZatp::errorCajaDesconocida));
        delete caja;
        return nullptr;
    }
    const ZCMapCaja::ECajaTipo tipo = caja->GetTipo();
    caja->SetUnModified();
    if (!Archiva(caja)) {
        // The box already stored takes the place of the received one, but only if it is of the
        // same kind, because the callers cast the result.
        ZCMapCaja* cargada = GetCaja(id);
        return cargada->GetTipo() == tipo ? cargada : nullptr;
    }
    LlenaHuecos(caja);
    emit signalCajaAdded(caja);
    return caja;
}

template<class T>
static T* RecibeCaja(ZCZatpClientSocket& socket, ZCProgressModalDialog* progreso)
{
    // The smart pointer frees the box if reading throws; after that AceptaRecibida takes it over.
    auto caja = std::make_unique<T>();
    socket.m_pSocket->ReadResponse(*caja, progreso);
    return caja.release();
}

ZCMapCajaDatos* ZCMapEstibador::LoadCajaDatosFromZatp(ZCZatpClientSocket& socket, ZCProgressModalDialog* progreso)
{
    return static_cast<ZCMapCajaDatos*>(AceptaRecibida(RecibeCaja<ZCMapCajaDatos>(socket, progreso)));
}

ZCMapCajaAplicacion* ZCMapEstibador::LoadCajaAplicacionFromZatp(ZCZatpClientSocket& socket,
                                                                ZCProgressModalDialog* progreso)
{
    return static_cast<ZCMapCajaAplicacion*>(AceptaRecibida(RecibeCaja<ZCMapCajaAplicacion>(socket, progreso)));
}

ZCMapCaja* ZCMapEstibador::UnificaCaja(ZCMapCaja* caja)
{
    OlvidaScripts();
    ZCMapCaja* primera = nullptr;
    for (ZCMapCaja* otra : GetCajas())
        if (otra != caja && otra->GetTipo() == caja->GetTipo() &&
            otra->GetIdentificador() == caja->GetIdentificador() && !otra->GetIdentificador().isEmpty())
            primera = otra;
    if (!primera) {
        LlenaHuecos(caja);
        return caja;
    }
    // Listeners are told while the box is still filed and alive, so they can drop their pointers
    // before it is deleted. The caller must use the returned box instead.
    emit signalCajaDeleted(caja);
    Desarchiva(caja);
    delete caja;
    return primera;
}

ZCMapCaja* ZCMapEstibador::LoadCajaFromData(const QByteArray& datos)
{
    // The header is read into a plain box first, only to learn kind and identifier. A second
    // stream then starts again at the first byte for the full read.
    QDataStream cabecera(datos);
    ZCMapCaja quien;
    if (!quien.LoadBinaryInfoDir(cabecera) || !EsIdentificadorSeguro(quien.GetIdentificador()))
        return nullptr;
    std::unique_ptr<ZCMapCaja> caja = CajaDelTipo(quien.GetTipo());
    QDataStream s(datos);
    if (!caja->LoadBinary(s))
        return nullptr;
    caja->SetUnModified();
    ZCMapCaja* leida = caja.release();
    // A box already stored under this identifier gives null here, not the stored box as in
    // AceptaRecibida.
    if (!Archiva(leida))
        return nullptr;
    LlenaHuecos(leida);
    emit signalCajaAdded(leida);
    return leida;
}

// The boxes of a solution

bool ZCMapEstibador::LoadDirSitio(ZCSitio* sitio, QList<ZCMapCaja*>& cajas)
{
    if (!sitio)
        return false;
    // These are separate listing objects, not filed in the store. The caller's list is touched
    // only at the end, so a false result leaves it as it was.
    std::vector<std::unique_ptr<ZCMapCaja>> halladas;
    if (sitio->EsLocal()) {
        QString carpeta;
        if (!sitio->GetPathLocal(carpeta))
            return false;
        const QStringList nombres =
            QDir(carpeta).entryList({QStringLiteral("*.zcd"), QStringLiteral("*.zca")}, QDir::Files);
        for (const QString& nombre : nombres) {
            // The name is appended directly, so carpeta must end in a separator.
            QFile fichero(carpeta + nombre);
            if (!fichero.open(QIODevice::ReadOnly))
                continue;
            QDataStream s(&fichero);
            auto caja = std::make_unique<ZCMapCaja>();
            // A file copied under another name still carries its old identifier and is left out.
            if (caja->LoadBinaryInfoDir(s) && caja->GetIdentificador() == nombre)
                halladas.push_back(std::move(caja));
        }
        sitio->puedeCrearCajas = true;
    } else {
        const AperturaSolucion apertura;
        const AperturaSolucion::Lista* lista = SeAlcanza(*sitio) ? apertura.GetLista(*sitio) : nullptr;
        if (!lista)
            return false;
        sitio->puedeCrearCajas = lista->puedeCrearCajas;
        for (const auto& suya : lista->cajas)
            if (EsIdentificadorSeguro(suya->GetIdentificador())) {
                // The list is read only, so each box is copied; lock and holder are then set
                // explicitly.
                halladas.push_back(std::make_unique<ZCMapCaja>(*suya));
                halladas.back()->SetBloqueada(suya->EstaBloqueada());
                halladas.back()->SetQuienBloquea(suya->GetQuienBloquea());
            }
    }
    std::sort(halladas.begin(), halladas.end(),
              [](const auto& a, const auto& b) { return a->GetIdentificador() < b->GetIdentificador(); });
    // Ownership passes to the caller with each release.
    for (auto& caja : halladas) {
        caja->SetSitio(sitio);
        cajas.append(caja.release());
    }
    return true;
}
