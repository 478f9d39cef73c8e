/*
 * Keeps the list of solutions and servers, and creates, changes, imports and deletes solutions,
 * their boxes and their attached files. Most operations split in two: a local solution is handled
 * as a folder, a remote one by a request inside ConSesion, and Hecho turns the resulting code into
 * a message and a bool. The list is shared under a recursive mutex, but callers get plain pointers
 * into it, so its objects are updated in place and deleted only when not loaded.
 */
#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/GuardaAparte.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/SesionSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Flujo.h"
#include "core/values/NombrePath.h"
#include "core/values/Reemplaza.h"
#include "core/values/RutaSegura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDataStream>
#include <QDir>
#include <QFileInfo>
#include <QSaveFile>
#include <QTemporaryDir>

#include <algorithm>
#include <memory>

// Solutions: folders of this disk, and those that servers tell of. "sitios.zsi" lists both.

namespace {

constexpr qint32 magicSitios = 0x11A08413;
constexpr qint8 formatoSitios = 0;

const QStringList& FiltroCajas()
{
    static const QStringList filtro{QStringLiteral("*.zcd"), QStringLiteral("*.zca")};
    return filtro;
}

// When it returns false the lists may hold part of the file; the caller has to free and empty
// them.
bool LeeSitios(QStringList& servidores, QList<ZCSitio*>& sitios)
{
    QString ruta;
    GetPathFileSitios(ruta);
    QFile fichero(ruta);
    if (!fichero.open(QIODevice::ReadOnly))
        return false;
    QDataStream s(&fichero);
    qint32 magic = 0, version = 0;
    qint8 formato = 0;
    // These integers have the same layout in every stream version, so they can be read before the
    // file's own version is set.
    s >> magic >> version >> formato;
    // A version above this stream's own was written by a newer Qt, whose encoding cannot be
    // followed.
    if (magic != magicSitios || version < QDataStream::Qt_4_0 || version > s.version() || formato != formatoSitios)
        return false;
    s.setVersion(version);
    LeeLista(s, servidores);
    for (qint32 n = LeeCuenta<qint32>(s); n > 0; --n) {
        // Held by a unique_ptr until it is complete, so a solution that breaks off halfway is
        // freed.
        auto sitio = std::make_unique<ZCSitio>();
        if (!sitio->LoadBinary(s))
            return false;
        sitios.append(sitio.release());
    }
    // Catches a file that ends too early without any item having complained.
    return s.status() == QDataStream::Ok;
}

/// What lies in the folder: the list may be lost, or a solution have come from another computer or out of a copy.
void BuscaSitiosLocales(QList<ZCSitio*>& sitios)
{
    QString ruta;
    GetPathDirSitios(ruta);
    const QDir dir(ruta);
    for (const QString& nombre : dir.entryList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name)) {
        // A folder counts as a solution only when it holds a box. One just created and still empty
        // is therefore known through the list alone.
        if (QDir(dir.filePath(nombre)).entryList(FiltroCajas(), QDir::Files).isEmpty())
            continue;
        auto* sitio = new ZCSitio;
        sitio->nombre = nombre;
        sitios.append(sitio);
    }
}

// QSaveFile writes beside the target, and without the final step the new data is thrown away; a
// failed write leaves the old file as it was.
bool EscribeEntero(const QString& ruta, const QByteArray& datos)
{
    QSaveFile fichero(ruta);
    return fichero.open(QIODevice::WriteOnly) && fichero.write(datos) == datos.size() && Reemplaza(fichero);
}

bool CopiaFichero(const QString& origen, const QString& destino)
{
    QFile viejo(origen);
    QSaveFile nuevo(destino);
    if (!viejo.open(QIODevice::ReadOnly) || !nuevo.open(QIODevice::WriteOnly))
        return false;
    while (!viejo.atEnd()) {
        // Pieces of 1 MiB keep large files out of memory: one of 2.5 MiB takes three reads. An
        // empty piece before the end means a read error, and would otherwise loop for ever.
        const QByteArray trozo = viejo.read(1 << 20);
        if (trozo.isEmpty() || nuevo.write(trozo) != trozo.size())
            return false;
    }
    return Reemplaza(nuevo);
}

/// Attached files lie beside the boxes and must not take the place of one.
bool RutaAdjunto(const ZCSitio& sitio, const QString& nombre, QString& ruta)
{
    QString carpeta;
    // "Datos.zcd" is refused as an attached file because it would replace or reveal the box of
    // that name.
    return !QDir::match(FiltroCajas(), nombre) && sitio.GetPathLocal(carpeta) && RutaSegura(carpeta, nombre, ruta);
}

/// Answers for an operation, with a message when it failed.
bool Hecho(unsigned short error, const QString& texto, const QString& nombre)
{
    if (error == ErrorZatp::OK)
        return true;
    // Both texts go into one arg call, which does not look for place marks inside them; a solution
    // called "a%2" keeps its name in the message.
    SendMensajeError(QStringLiteral("%1\n\n%2").arg(texto.arg(nombre), MotivoDelEstibador(error)));
    return false;
}

// An existing folder is an error and is not taken over. ImportaEnDisco depends on this, since it
// deletes the folder when it fails later.
unsigned short CreaLocal(const ZCSitio& sitio)
{
    QString carpeta;
    if (!EsNombrePathValido(sitio.nombre) || !sitio.GetPathLocal(carpeta))
        return ErrorZatp::errorOperacion;
    if (QFileInfo::exists(carpeta))
        return ErrorZatp::errorYaExiste;
    return QDir().mkpath(carpeta) ? ErrorZatp::OK : ErrorZatp::errorDiscoEscritura;
}

/// Solutions of one name share the folder: what has been put aside of a server's stays there.
bool BorraDeDisco(const ZCSitio& sitio, bool hayTocaya)
{
    QString carpeta;
    if (!sitio.GetPathLocal(carpeta))
        return false;
    // With no other solution of that name the whole folder goes, files put aside included.
    if (!hayTocaya)
        return QDir(carpeta).removeRecursively();
    // Deleting goes on after a failure, so as much as possible is removed, and the answer tells
    // whether all of it was. Lock files and copies with a moment in their name stay, and so does
    // the folder.
    bool todo = true;
    for (const QString& nombre : QDir(carpeta).entryList(QDir::Files | QDir::Hidden))
        if (!GetMomentoAparte(nombre).isValid() && !nombre.endsWith(QLatin1String(".lock")))
            todo &= QFile::remove(carpeta + nombre);
    return todo;
}

/// The request line carries names in Latin-1.
bool CabeEnLatin1(const QString& nombre) { return QString::fromLatin1(nombre.toLatin1()) == nombre; }

unsigned short ImportaEnDisco(const SitioImportado& importado, const QString& ficheros)
{
    const ZCSitio& sitio = importado.sitio;
    const unsigned short error = CreaLocal(sitio);
    // Returns without cleaning up, because the folder may have been there before and belong to
    // another solution.
    if (error != ErrorZatp::OK)
        return error;
    QString carpeta, ruta, origen;
    sitio.GetPathLocal(carpeta);
    bool entero = true;
    for (const auto& caja : importado.cajas) {
        QByteArray datos;
        // After the first failure `entero` cuts the rest short. The name of a box must look like
        // one, just as RutaAdjunto demands the opposite for attached files.
        entero = entero && QDir::match(FiltroCajas(), caja.first) && RutaSegura(carpeta, caja.first, ruta) &&
                 Descomprime(caja.second, datos) && EscribeEntero(ruta, datos);
    }
    // The same name is joined to two folders: where the file was brought to and where it will
    // stay.
    for (const QString& nombre : importado.ficheros)
        entero = entero && RutaAdjunto(sitio, nombre, ruta) && RutaSegura(ficheros, nombre, origen) &&
                 CopiaFichero(origen, ruta);
    if (entero)
        return ErrorZatp::OK;
    QDir(carpeta).removeRecursively(); // it was made here
    return ErrorZatp::errorDiscoEscritura;
}

} // namespace

QStringList ZCMapEstibador::GetServidores() const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    return m_servidores;
}

QList<ZCSitio*> ZCMapEstibador::GetSitios() const
{
    // The list is a copy and can be walked without the lock, but the solutions are the shared ones
    // and still belong to m_sitios.
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    return m_sitios;
}

void ZCMapEstibador::GetSitiosDelServidor(const QString& servidor, QList<ZCSitio*>& sitios) const
{
    sitios.clear();
    for (ZCSitio* sitio : GetSitios())
        if (!sitio->EsLocal() && sitio->servidor == servidor)
            sitios.append(sitio);
}

void ZCMapEstibador::GetSitiosCargados(QList<ZCSitio*>& sitios) const
{
    sitios.clear();
    for (ZCSitio* sitio : GetSitios())
        if (sitio->cargado)
            sitios.append(sitio);
}

// Merges what it reads into what is already known, and can be called again. The answer speaks only
// of the list file: local folders are added even when it is false.
bool ZCMapEstibador::LoadSitios()
{
    QStringList servidores;
    QList<ZCSitio*> leidos;
    // The disk is read before the mutex is taken, so others do not wait for it.
    const bool hayLista = LeeSitios(servidores, leidos);
    if (!hayLista) {
        servidores.clear();
        qDeleteAll(leidos);
        leidos.clear();
    }
    BuscaSitiosLocales(leidos);
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    for (const QString& servidor : qAsConst(servidores))
        if (!m_servidores.contains(servidor))
            m_servidores.append(servidor);
    for (ZCSitio* sitio : qAsConst(leidos)) {
        // Name, server and kind together identify a solution. Each one added takes part in the
        // next comparisons, so a local solution that is both in the list and in the folder is
        // added once.
        const bool conocido = std::any_of(m_sitios.cbegin(), m_sitios.cend(), [sitio](const ZCSitio* otro) {
            return otro->nombre == sitio->nombre && otro->servidor == sitio->servidor &&
                   otro->EsLocal() == sitio->EsLocal();
        });
        if (conocido) // others hold it
            delete sitio;
        else
            m_sitios.append(sitio);
    }
    return hayLista;
}

bool ZCMapEstibador::SaveSitios() const
{
    QString ruta;
    GetPathFileSitios(ruta);
    // The folder may not exist yet at the first save.
    if (!QDir().mkpath(QFileInfo(ruta).path()))
        return false;
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    const QList<ZCSitio*> sitios = GetSitios();
    // The header must keep the order in which LeeSitios reads it: magic, version, format, servers,
    // count. It is built in memory so that the file is written in one go.
    s << magicSitios << qint32(s.version()) << formatoSitios << GetServidores() << qint32(sitios.size());
    for (const ZCSitio* sitio : sitios)
        sitio->SaveBinary(s);
    return EscribeEntero(ruta, datos);
}

// Brings the known solutions of a server in line with the list it has sent. The caller keeps
// `llegados`; new ones are stored as copies.
void ZCMapEstibador::SetSitiosDelServidor(const QString& servidor, const QList<ZCSitio*>& llegados)
{
    // GetSitiosDelServidor locks the same mutex again further down, which works only because it is
    // recursive.
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    if (!m_servidores.contains(servidor))
        m_servidores.append(servidor);
    // Starts with all that were known and loses each one that arrives again. With A and B known
    // and B and C arriving, A is left over at the end.
    QList<ZCSitio*> conocidos;
    GetSitiosDelServidor(servidor, conocidos);
    for (const ZCSitio* llegado : llegados) {
        const auto it = std::find_if(conocidos.begin(), conocidos.end(),
                                     [llegado](const ZCSitio* sitio) { return sitio->nombre == llegado->nombre; });
        ZCSitio* sitio = nullptr;
        if (it == conocidos.end()) {
            sitio = new ZCSitio(*llegado);
            m_sitios.append(sitio);
        } else {
            sitio = *it;
            conocidos.erase(it);
            // These three are the state on this side and outlive the assignment. The object is
            // overwritten and not replaced, so pointers held elsewhere stay good.
            const bool cargado = sitio->cargado, visible = sitio->visible, crea = sitio->puedeCrearCajas;
            *sitio = *llegado;
            sitio->cargado = cargado;
            sitio->visible = visible;
            sitio->puedeCrearCajas = crea;
        }
        // Set after the copy: here the solution belongs to the server that was asked, whatever the
        // copied fields say.
        sitio->servidor = servidor;
        sitio->estilo &= ~ZCSitio::esLocal;
    }
    for (ZCSitio* sitio : qAsConst(conocidos)) {
        // A loaded solution stays although the server no longer names it, since others are still
        // working with its pointer.
        if (sitio->cargado)
            continue;
        m_sitios.removeOne(sitio);
        delete sitio;
    }
}

// On success the list takes over `sitio`; on failure it still belongs to the caller.
bool ZCMapEstibador::CrearSitio(ZCSitio* sitio)
{
    // Stands when neither branch sets it: a remote name outside Latin-1 fails here without a
    // request being sent.
    unsigned short error = ErrorZatp::errorOperacion;
    if (sitio->EsLocal()) {
        error = CreaLocal(*sitio);
    } else if (CabeEnLatin1(sitio->nombre)) {
        // The same object is sent and filled with the answer, so the server's name is kept apart
        // and put back.
        const QString servidor = sitio->servidor;
        error = ConSesion(servidor, [&](const QString& enganche) {
            return RemotoDevSitiosCrear(servidor, enganche, *sitio, *sitio);
        });
        sitio->servidor = servidor;
        sitio->estilo &= ~ZCSitio::esLocal;
    }
    if (!Hecho(error, tr("No se ha podido crear la solución: %1"), sitio->nombre))
        return false;
    {
        const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
        m_sitios.append(sitio);
    }
    // The result is not looked at: the solution exists by now, even if the list could not be
    // written.
    SaveSitios();
    return true;
}

bool ZCMapEstibador::ModificarSitio(ZCSitio* sitio)
{
    if (!sitio->EsLocal()) {
        ZCSitio guardado;
        const unsigned short error = ConSesion(sitio->servidor, [&](const QString& enganche) {
            return RemotoDevSitioMod(sitio->servidor, enganche, *sitio, guardado);
        });
        if (!Hecho(error, tr("No se ha podido modificar la solución: %1"), sitio->nombre))
            return false;
        // Only the build and its date are taken from the answer; the rest of `sitio` stays as the
        // caller set it.
        sitio->build = guardado.build;
        sitio->fechaBuild = guardado.fechaBuild;
    }
    return SaveSitios();
}

// A loaded solution is refused without a message. On success `sitio` has been deleted and must not
// be used again; on failure it stays in the list.
bool ZCMapEstibador::EliminarSitio(ZCSitio* sitio)
{
    if (sitio->cargado)
        return false;
    unsigned short error = ErrorZatp::OK;
    // Needed to find another solution of the same name, whose presence makes BorraDeDisco spare
    // the shared folder.
    const QList<ZCSitio*> sitios = GetSitios();
    if (!sitio->EsLocal())
        error = ConSesion(sitio->servidor, [&](const QString& enganche) {
            return RemotoDevSitioDel(sitio->servidor, enganche, sitio->nombre);
        });
    else if (!BorraDeDisco(*sitio, std::any_of(sitios.cbegin(), sitios.cend(), [sitio](const ZCSitio* otro) {
                 return otro != sitio && otro->nombre == sitio->nombre;
             })))
        error = ErrorZatp::errorDiscoEscritura;
    if (!Hecho(error, tr("No se ha podido eliminar la solución: %1"), sitio->nombre))
        return false;
    {
        const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
        // Out of the list before it is deleted, so nobody can fetch the pointer in between.
        m_sitios.removeOne(sitio);
    }
    delete sitio;
    SaveSitios();
    return true;
}

bool ZCMapEstibador::EliminarCaja(const ZCSitio* sitio, const QString& id)
{
    // A box that is loaded is refused without a message.
    if (GetCaja(id))
        return false;
    unsigned short error = ErrorZatp::OK;
    QString carpeta, ruta;
    // The empty folder makes this a check of the name alone, before anything is asked of a server
    // or the disk; a local box gets its real path further down.
    if (!RutaSegura(QString(), id, ruta) || !QDir::match(FiltroCajas(), id))
        error = ErrorZatp::errorCajaDesconocida;
    else if (!sitio->EsLocal())
        error = ConSesion(sitio->servidor, [&](const QString& enganche) {
            return RemotoDevCajaDel(sitio->servidor, enganche, sitio->nombre, id);
        });
    else if (!sitio->GetPathLocal(carpeta) || !RutaSegura(carpeta, id, ruta) || !QFile::remove(ruta))
        error = ErrorZatp::errorDiscoEscritura;
    return Hecho(error, tr("No se ha podido eliminar el proyecto: %1"), id);
}

// `enganche` belongs to the session with `origen`; a remote target opens a second session of its
// own. On failure `nuevo` may already carry the marks of an import.
bool ZCMapEstibador::ImportarSitio(const QString& origen, const QString& enganche, const ZCSitio& fuente,
                                   ZCSitio& nuevo)
{
    const QTemporaryDir carpeta;
    SitioImportado importado;
    unsigned short error = ErrorZatp::errorOperacion;
    // Checks the target's name before anything is brought over, so a name that cannot be sent does
    // not cost a transfer.
    if (carpeta.isValid() && (nuevo.EsLocal() || CabeEnLatin1(nuevo.nombre)))
        error = RemotoDevSitioImportarPaso1(origen, enganche, fuente.nombre, carpeta.path(), importado);
    if (error == ErrorZatp::OK) {
        // Marked before the copy into importado.sitio, so the marks travel with what is stored.
        nuevo.estilo |= ZCSitio::esImportado;
        nuevo.importadoDe = origen;
        importado.sitio = nuevo;
        error = nuevo.EsLocal()
                    ? ImportaEnDisco(importado, carpeta.path())
                    : ConSesion(nuevo.servidor, [&](const QString& suyo) {
                          return RemotoDevSitioImportarPaso2(nuevo.servidor, suyo, carpeta.path(), importado, nuevo);
                      });
    }
    if (!Hecho(error, tr("No se ha podido importar la solución: %1"), fuente.nombre))
        return false;
    // The second step may have filled `nuevo` with the server's answer; the copy made before it
    // still knows where the solution went.
    nuevo.servidor = importado.sitio.servidor;
    if (!importado.sitio.EsLocal())
        nuevo.estilo &= ~ZCSitio::esLocal;
    {
        const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
        // The list gets a copy of its own, so `nuevo` stays with the caller, unlike the pointer
        // given to CrearSitio.
        m_sitios.append(new ZCSitio(nuevo));
    }
    SaveSitios();
    return true;
}

bool ZCMapEstibador::AdjuntarFichero(ZCSitio* sitio, const QString& fichero)
{
    // Only the last part of the path is kept: "planos/casa.pdf" is attached as "casa.pdf".
    const QString nombre = QFileInfo(fichero).fileName();
    unsigned short error = ErrorZatp::OK;
    QString ruta;
    if (!sitio->EsLocal())
        error = ConSesion(sitio->servidor, [&](const QString& enganche) {
            return RemotoDevSitioAdjuntarFile(sitio->servidor, enganche, sitio->nombre, nombre, fichero);
        });
    else if (!RutaAdjunto(*sitio, nombre, ruta) || !CopiaFichero(fichero, ruta))
        error = ErrorZatp::errorDiscoEscritura;
    return Hecho(error, tr("No se ha podido añadir el fichero: %1"), nombre);
}

// `destino` is the full path of the file to write, not a folder. For a local solution RutaAdjunto
// turns away the names of boxes here as well.
bool ZCMapEstibador::LoadFicheroAdjunto(const ZCSitio* sitio, const QString& nombre, const QString& destino)
{
    unsigned short error = ErrorZatp::OK;
    QString ruta;
    if (!sitio->EsLocal())
        error = ConSesion(sitio->servidor, [&](const QString& enganche) {
            return RemotoDevLoadFicheroAdjunto(sitio->servidor, enganche, sitio->nombre, nombre, destino);
        });
    else if (!RutaAdjunto(*sitio, nombre, ruta) || !CopiaFichero(ruta, destino))
        error = ErrorZatp::errorNoExiste;
    return Hecho(error, tr("No se ha podido cargar el fichero: %1"), nombre);
}
