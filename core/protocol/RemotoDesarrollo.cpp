/*
 * Turns each development request into one LlamadaZatp call and hands the code that Pide returns
 * back to the caller. ComandoDesarrollo binds server, session, command and text parameters; Pide
 * then takes an optional sender for the request body and an optional reader for the answer.
 * Reading, locking and refreshing go out with the policy Repite, while changes to solutions and
 * boxes and the release of a lock use UnaVez. A reader under Repite can run twice, so lists that
 * are built item by item are emptied at its start. Senders and readers must keep to the order of
 * the values in the stream.
 */
#include "core/protocol/RemotoDesarrollo.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/BloquesFichero.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/values/Reemplaza.h"
#include "core/values/RutaSegura.h"

#include <QSaveFile>

namespace {

LlamadaZatp ComandoDesarrollo(LlamadaZatp::EPolitica politica, int comando, const QString& servidor,
                              const QString& enganche, const QList<QByteArray>& parametros = {})
{
    return {politica, GrupoDev, comando, servidor, enganche, parametros};
}

// Only an identifier of type cajaDatos selects the first command; any other type gets the second.
// Callers must therefore pass the data command before the application one, since both are plain
// ints and a swap would compile.
int ComandoSegunCaja(const QString& caja, int datos, int app)
{
    return ZCMapCaja::GetTipoCajaFromID(caja) == ZCMapCaja::cajaDatos ? datos : app;
}

// Runs inside a sender, when the request is already being written. False therefore has to end the
// whole call, which the senders do by returning it.
bool EnviaFichero(ZCZatpBlockingSocket& socket, const QString& path)
{
    QFile fichero(path);
    return fichero.open(QIODevice::ReadOnly) && EnviaBloques(socket, fichero);
}

bool RecibeFichero(ZCZatpBlockingSocket& socket, const QString& path)
{
    // QSaveFile writes to a temporary file, so a transfer that stops halfway leaves an existing
    // file at `path` as it was. Reemplaza must come last, after RecibeBloques has succeeded.
    QSaveFile fichero(path);
    return fichero.open(QIODevice::WriteOnly) && RecibeBloques(socket, &fichero) && Reemplaza(fichero);
}

} // namespace

// Solutions

unsigned short RemotoDevSitiosCrear(const QString& servidor, const QString& enganche, const ZCSitio& sitio,
                                    ZCSitio& guardado)
{
    // The name travels twice, as a parameter and within the body. The answer is read after the
    // request has gone, which is why `guardado` may be the same object as `sitio`.
    return ComandoDesarrollo(LlamadaZatp::UnaVez, ComDev::SitiosCrear, servidor, enganche, {sitio.nombre.toLatin1()})
        .Pide(EnviaValores(sitio), RecibeValores(guardado));
}

unsigned short RemotoDevSitiosCargar(const QString& servidor, const QString& enganche, QList<ZCSitio*>& sitios)
{
    // The answer is collected as values first. The caller's list is touched only after success, so
    // a failed or repeated attempt leaves it neither half a list nor duplicates, and no pointers
    // to free.
    QList<ZCSitio> llegados;
    const unsigned short error = ComandoDesarrollo(LlamadaZatp::Repite, ComDev::SitiosCargar, servidor, enganche)
                                     .Pide({}, [&](ZCZatpBlockingSocket& socket) {
                                         llegados.clear();
                                         socket.ReadResponse(llegados);
                                         return true;
                                     });
    if (error == ErrorZatp::OK)
        for (const ZCSitio& sitio : llegados)
            sitios << new ZCSitio(sitio);
    return error;
}

unsigned short RemotoDevSitioMod(const QString& servidor, const QString& enganche, const ZCSitio& sitio,
                                 ZCSitio& guardado)
{
    // Unlike the creation, this sends no name as a parameter: the server gets the solution only
    // from the body.
    return ComandoDesarrollo(LlamadaZatp::UnaVez, ComDev::SitioMod, servidor, enganche)
        .Pide(EnviaValores(sitio), RecibeValores(guardado));
}

unsigned short RemotoDevSitioDel(const QString& servidor, const QString& enganche, const QString& sitio)
{
    return ComandoDesarrollo(LlamadaZatp::UnaVez, ComDev::SitioDel, servidor, enganche, {sitio.toLatin1()}).Pide();
}

unsigned short RemotoDevSitioLoadDir(const QString& servidor, const QString& enganche, const QString& sitio,
                                     bool& puedeCrearCajas, std::vector<std::unique_ptr<ZCMapCaja>>& cajas)
{
    return ComandoDesarrollo(LlamadaZatp::Repite, ComDev::SitioLoadDir, servidor, enganche, {sitio.toLatin1()})
        .Pide({}, [&](ZCZatpBlockingSocket& socket) {
            char si = 0;
            unsigned int n = 0;
            // The caller's vector is filled directly, so after a failure it may hold the boxes
            // that had arrived until then.
            cajas.clear();
            socket.ReadResponse(&si, 1, LlamadaZatp::segundosByte);
            // Must be taken before the loop, because `si` is used again there for the lock of each
            // box.
            puedeCrearCajas = si != 0;
            // The count comes first and is counted down; 0 leaves the vector empty. Each box is a
            // header, a lock byte and the name of the holder, in that order.
            for (socket.ReadResponse(n); n > 0; --n) {
                auto caja = std::make_unique<ZCMapCaja>();
                QString quien;
                socket.ReadResponseInfoDir(*caja);
                socket.ReadResponse(&si, 1, LlamadaZatp::segundosByte);
                socket.ReadResponse(quien);
                caja->SetBloqueada(si != 0);
                caja->SetQuienBloquea(quien);
                cajas.push_back(std::move(caja));
            }
            return true;
        });
}

// Boxes

unsigned short RemotoDevCajaAbrir(const QString& servidor, const QString& enganche, const QString& sitio,
                                  const QString& caja, QByteArray& datos, ZCProgressModalDialog* progreso)
{
    // A box that brings no bytes makes the reader return false, so an empty stream does not pass
    // for an opened box.
    return ComandoDesarrollo(LlamadaZatp::Repite, ComandoSegunCaja(caja, ComDev::CajaDatosAbrir, ComDev::CajaAppAbrir),
                             servidor, enganche, {sitio.toLatin1(), caja.toLatin1()})
        .Pide({}, [&](ZCZatpBlockingSocket& socket) { return socket.ReadResponseCaja(datos, progreso) > 0; });
}

unsigned short RemotoDevCajaLockAbrir(const QString& servidor, const QString& enganche, const QString& sitio,
                                      const QString& caja, unsigned int build, QByteArray& datos,
                                      ZCProgressModalDialog* progreso)
{
    return ComandoDesarrollo(LlamadaZatp::Repite,
                             ComandoSegunCaja(caja, ComDev::CajaDatosLockAbrir, ComDev::CajaAppLockAbrir), servidor,
                             enganche, {sitio.toLatin1(), caja.toLatin1(), ParametroHex(build)})
        .Pide({}, [&](ZCZatpBlockingSocket& socket) {
            char sigue = 0;
            // Emptied before the first read: when no stream follows, nothing else would remove
            // what the caller or an interrupted attempt had left, and old bytes would look like a
            // newer box.
            datos.clear();
            socket.ReadResponse(&sigue, 1, LlamadaZatp::segundosByte);
            // The byte says whether a stream follows. After 0 nothing more may be read, as the
            // server sends no box then.
            if (sigue != 0) {
                socket.ReadResponseCaja(datos, progreso);
                if (datos.isEmpty()) // it would say that the box here is current
                    ZCZatpBlockingSocket::LanzaDatosDanados();
            }
            return true;
        });
}

unsigned short RemotoDevCajaUnlock(const QString& servidor, const QString& enganche, const QString& caja)
{
    return ComandoDesarrollo(LlamadaZatp::UnaVez, ComDev::CajaUnlock, servidor, enganche, {caja.toLatin1()}).Pide();
}

unsigned short RemotoDevCajaGuardar(const QString& servidor, const QString& enganche, const QString& sitio,
                                    const QString& caja, bool desbloquear, const QByteArray& datos)
{
    // Callers hand over the plain stream and it is compressed here. The import further down does
    // not do this, because its streams are already compressed.
    const QByteArray comprimidos = qCompress(datos);
    return ComandoDesarrollo(LlamadaZatp::UnaVez,
                             ComandoSegunCaja(caja, ComDev::CajaDatosGuardar, ComDev::CajaAppGuardar), servidor,
                             enganche, {sitio.toLatin1(), caja.toLatin1(), ParametroSiNo(desbloquear)})
        .Pide(EnviaValores(comprimidos));
}

unsigned short RemotoDevCajaDel(const QString& servidor, const QString& enganche, const QString& sitio,
                                const QString& caja)
{
    return ComandoDesarrollo(LlamadaZatp::UnaVez, ComDev::CajaDel, servidor, enganche,
                             {sitio.toLatin1(), caja.toLatin1()})
        .Pide();
}

unsigned short RemotoDevRefresh(const QString& servidor, const QString& enganche)
{
    // The parameter false goes without a body. The overload below uses the same command with true
    // and sends a list of boxes, so flag and body must change together.
    LlamadaZatp llamada =
        ComandoDesarrollo(LlamadaZatp::Repite, ComDev::Refresh, servidor, enganche, {ParametroSiNo(false)});
    llamada.m_avisaSinEnlace = false;
    return llamada.Pide();
}

unsigned short RemotoDevRefresh(const QString& servidor, const QString& enganche, const QStringList& cajas,
                                QStringList& bloqueadores, QList<unsigned int>& builds, int segundos)
{
    LlamadaZatp llamada =
        ComandoDesarrollo(LlamadaZatp::Repite, ComDev::Refresh, servidor, enganche, {ParametroSiNo(true)});
    llamada.m_avisaSinEnlace = false;
    llamada.m_segundos = segundos;
    return llamada.Pide(EnviaValores(cajas), [&](ZCZatpBlockingSocket& socket) {
        builds.clear();
        socket.ReadResponse(bloqueadores);
        socket.ReadResponse(builds);
        // Both answers are matched to `cajas` by position. For three boxes, three names and three
        // builds must come; two names with three builds count as damaged data, since a caller that
        // goes by the index of a box would read past the end.
        if (bloqueadores.size() != cajas.size() || builds.size() != cajas.size())
            ZCZatpBlockingSocket::LanzaDatosDanados();
        return true;
    });
}

// Attached files

unsigned short RemotoDevSitioAdjuntarFile(const QString& servidor, const QString& enganche, const QString& sitio,
                                          const QString& nombre, const QString& local)
{
    return ComandoDesarrollo(LlamadaZatp::UnaVez, ComDev::SitioAdjuntarFile, servidor, enganche, {sitio.toLatin1()})
        .Pide([&](ZCZatpBlockingSocket& socket) {
            // The name goes ahead of the blocks, in the body; the download below sends it as a
            // parameter instead.
            socket.AddToEnvio(nombre);
            return EnviaFichero(socket, local);
        });
}

unsigned short RemotoDevLoadFicheroAdjunto(const QString& servidor, const QString& enganche, const QString& sitio,
                                           const QString& nombre, const QString& local)
{
    // RecibeFichero opens a new QSaveFile on each attempt, so a repeated download starts from an
    // empty file and not behind the blocks of the first.
    return ComandoDesarrollo(LlamadaZatp::Repite, ComDev::LoadFicheroAdjunto, servidor, enganche,
                             {sitio.toLatin1(), nombre.toLatin1()})
        .Pide({}, [&](ZCZatpBlockingSocket& socket) { return RecibeFichero(socket, local); });
}

// From one server to another

unsigned short RemotoDevSitioImportarPaso1(const QString& servidor, const QString& enganche, const QString& sitio,
                                           const QString& carpeta, SitioImportado& importado)
{
    return ComandoDesarrollo(LlamadaZatp::Repite, ComDev::SitioImportarPaso1, servidor, enganche, {sitio.toLatin1()})
        .Pide({}, [&](ZCZatpBlockingSocket& socket) {
            unsigned int n = 0;
            // A second attempt reads everything from the beginning, so what the first one listed
            // has to go. Files that it had already saved are replaced under the same names.
            importado.cajas.clear();
            importado.ficheros.clear();
            socket.ReadResponse(importado.sitio);
            for (socket.ReadResponse(n); n > 0; --n) {
                QPair<QString, QByteArray> caja;
                socket.ReadResponse(caja.first);
                socket.ReadResponse(caja.second);
                importado.cajas << caja;
            }
            // `n` is 0 after the boxes and now receives the number of files. Each is a name
            // followed directly by its blocks, so the path must be settled before the blocks are
            // read.
            for (socket.ReadResponse(n); n > 0; --n) {
                QString nombre, path;
                socket.ReadResponse(nombre);
                // The name comes from the server, so RutaSegura has to accept it and give the path
                // before anything is written. One refused name or failed file ends the import;
                // files saved before it stay in the folder.
                if (!RutaSegura(carpeta, nombre, path) || !RecibeFichero(socket, path))
                    return false;
                importado.ficheros << nombre;
            }
            return true;
        });
}

unsigned short RemotoDevSitioImportarPaso2(const QString& servidor, const QString& enganche, const QString& carpeta,
                                           const SitioImportado& importado, ZCSitio& guardado)
{
    return ComandoDesarrollo(LlamadaZatp::UnaVez, ComDev::SitioImportarPaso2, servidor, enganche,
                             {importado.sitio.nombre.toLatin1()})
        .Pide(
            [&](ZCZatpBlockingSocket& socket) {
                // Same order as the answer of the first step. Two boxes and one file go as:
                // solution, 2, identifier, stream, identifier, stream, 1, name, blocks.
                socket.AddToEnvio(importado.sitio);
                // The cast fixes the width on the wire at 32 bits, whatever type size() has.
                socket.AddToEnvio(quint32(importado.cajas.size()));
                for (const auto& caja : importado.cajas) {
                    socket.AddToEnvio(caja.first);
                    socket.AddToEnvio(caja.second);
                }
                socket.AddToEnvio(quint32(importado.ficheros.size()));
                for (const QString& nombre : importado.ficheros) {
                    QString path;
                    socket.AddToEnvio(nombre);
                    // A file that fails cannot be skipped: its name and the total have already
                    // been written, and the server would wait for blocks that do not come.
                    if (!RutaSegura(carpeta, nombre, path) || !EnviaFichero(socket, path))
                        return false;
                }
                return true;
            },
            RecibeValores(guardado));
}
