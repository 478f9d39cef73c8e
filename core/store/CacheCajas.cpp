/*
 * Keeps compressed copies of boxes on disk, in one folder per server for the client and another
 * for developers' projects. Writing goes from the box through FlujoProtegido to EscribeCopia;
 * reading goes back through LeeCopia, which hands out a stream only if its header names the box
 * asked for. Saving a client's box also exports the files of its bank, and does so before the copy
 * is written.
 */
#include "core/store/CacheCajas.h"

#include "core/model/FlujoConPassword.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/values/Flujo.h"
#include "core/values/NombrePath.h"
#include "core/values/Reemplaza.h"
#include "core/values/RutaSegura.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>

namespace {

/// What a stream tells about its box; false for another one.
bool LeeCabeceraDe(const QByteArray& datos, const QString& caja, ZCMapCaja& cabecera)
{
    QDataStream s(datos);
    return cabecera.LoadBinaryInfoDir(s) && cabecera.GetIdentificador() == caja;
}

/// The file of a box among the copies in a folder
bool PathDeCopia(const QString& carpeta, const QString& caja, QString& path)
{
    // "a.b.zca" becomes "a.b.zha" and "x.zcd" becomes "x.zhd". Without a dot, punto is -1 and
    // left(-1) gives the whole name. Another suffix is dropped, so "x.foo" and "x" share a path;
    // the identifier in the header tells them apart.
    const int punto = caja.lastIndexOf(QLatin1Char('.'));
    const QString sufijo = punto < 0 ? QString() : caja.mid(punto + 1);
    const QString extension = sufijo == QLatin1String("zca")   ? QStringLiteral(".zha")
                              : sufijo == QLatin1String("zcd") ? QStringLiteral(".zhd")
                                                               : QString();
    return RutaSegura(carpeta, caja.left(punto) + extension, path);
}

QByteArray LeeCopia(const QString& path, const QString& caja)
{
    QFile fichero(path);
    QByteArray datos;
    ZCMapCaja cabecera;
    // The order matters: each step needs what the one before it produced, and the first that fails
    // makes the copy count as missing.
    if (!fichero.open(QIODevice::ReadOnly) || !Descomprime(fichero.readAll(), datos) ||
        !LeeCabeceraDe(datos, caja, cabecera))
        return {};
    return datos;
}

bool EscribeCopia(const QString& path, const QByteArray& datos)
{
    // zlib's fastest level, which trades size for speed.
    constexpr int rapida = 1;
    const QByteArray comprimidos = qCompress(datos, rapida);
    // Writes to a temporary file, so an earlier copy stays whole if opening or writing fails.
    QSaveFile fichero(path);
    return fichero.open(QIODevice::WriteOnly) && fichero.write(comprimidos) == comprimidos.size() && Reemplaza(fichero);
}

template<class Caja>
bool CargaDeCache(const QString& servidor, const QString& id, Caja* caja)
{
    const QByteArray datos = LeeCajaDeCache(servidor, id);
    QDataStream s(datos);
    return !datos.isEmpty() && caja->LoadBinary(s);
}

/// A box without a password of its own is stored under that of all copies.
QByteArray FlujoProtegido(const ZCMapCaja* caja, const QByteArray& recibida)
{
    // Remembered before the change, because the box has to leave here as it came. Do not return
    // between AutoProteger and QuitarAutoProteger.
    const bool sinPassword = !caja->TienePassword();
    if (sinPassword)
        caja->AutoProteger();
    QByteArray datos = FlujoConPassword(recibida, *caja);
    // Empty means that the received stream could not be used, or that none was given; then the box
    // is written out itself.
    if (datos.isEmpty()) {
        QDataStream s(&datos, QIODevice::WriteOnly);
        caja->SaveBinary(s);
        // Half a stream must not become a copy; the empty answer makes GuardaEnCache fail.
        if (s.status() != QDataStream::Ok)
            datos.clear();
    }
    if (sinPassword)
        caja->QuitarAutoProteger();
    return datos;
}

void ExportaBanco(const QString& servidor, const ZCMapCaja* caja, bool siFalta = false)
{
    QString scripts, deCaja;
    // With siFalta, whatever already stands at the box's path is left alone, even if its contents
    // differ.
    if (!GetPathDirQML(servidor, scripts) || !RutaSegura(scripts, caja->GetIdentificador(), deCaja) ||
        (siFalta && QFileInfo::exists(deCaja)))
        return;
    AseguraDirQML(servidor);
    // Comes before the test for a folder, since isDir follows links: emptying a linked folder
    // would delete files elsewhere.
    if (QFileInfo(deCaja).isSymLink()) {
        QFile::remove(deCaja);
    } else if (QFileInfo(deCaja).isDir()) {
        QDir anterior(deCaja);
        DeleteAllContenidoDir(anterior);
    }
    caja->GetBank().ExportToDisco(QDir(scripts), true);
}

bool GuardaEnCache(const QString& servidor, const ZCMapCaja* caja, const QByteArray& recibida)
{
    // Who is interrupted in between gets the box once more, as no copy tells that he has it.
    ExportaBanco(servidor, caja);
    AseguraDirCacheCajas(servidor);
    QString path;
    const QByteArray datos = FlujoProtegido(caja, recibida);
    return !datos.isEmpty() && GetPathFileCajaEnCache(servidor, caja->GetIdentificador(), path) &&
           EscribeCopia(path, datos);
}

} // namespace

bool GetPathFileCajaEnCache(const QString& servidor, const QString& caja, QString& path)
{
    // Cleared first, so that no path from an earlier call survives when the server's folder cannot
    // be had.
    path.clear();
    QString carpeta;
    return GetPathDirCacheCajasServer(servidor, carpeta) && PathDeCopia(carpeta, caja, path);
}

QByteArray LeeCajaDeCache(const QString& servidor, const QString& caja)
{
    QString path;
    return GetPathFileCajaEnCache(servidor, caja, path) ? LeeCopia(path, caja) : QByteArray();
}

void BorraCajaDeCache(const QString& servidor, const QString& caja)
{
    QString path;
    if (GetPathFileCajaEnCache(servidor, caja, path))
        QFile::remove(path);
}

bool LoadInfoDirCajaFromCache(const QString& servidor, const QString& id, ZCMapCaja* caja)
{
    const QByteArray datos = LeeCajaDeCache(servidor, id);
    // The header is read a second time, now into the caller's box.
    return !datos.isEmpty() && LeeCabeceraDe(datos, id, *caja);
}

bool LoadCajaDatosFromCache(const QString& servidor, const QString& id, ZCMapCajaDatos* caja)
{
    return CargaDeCache(servidor, id, caja);
}

bool LoadCajaAppFromCache(const QString& servidor, const QString& id, ZCMapCajaAplicacion* caja)
{
    return CargaDeCache(servidor, id, caja);
}

bool SaveCajaDatosToCache(const QString& servidor, const ZCMapCajaDatos* caja, const QByteArray& recibida)
{
    return GuardaEnCache(servidor, caja, recibida);
}

bool SaveCajaAppToCache(const QString& servidor, const ZCMapCajaAplicacion* caja, const QByteArray& recibida)
{
    return GuardaEnCache(servidor, caja, recibida);
}

void ReponBancoEnDisco(const QString& servidor, const ZCMapCaja* caja) { ExportaBanco(servidor, caja, true); }

QByteArray LeeProyectoDeCache(const QString& servidor, const QString& caja)
{
    QString carpeta, path;
    // The file names are formed as for the client's copies; only the folder keeps the two kinds
    // apart.
    return GetPathDirCacheProyectos(servidor, carpeta) && PathDeCopia(carpeta, caja, path) ? LeeCopia(path, caja)
                                                                                           : QByteArray();
}

bool GuardaProyectoEnCache(const QString& servidor, const QString& caja, const QByteArray& datos)
{
    QString carpeta, path;
    AseguraDirCacheProyectos(servidor);
    return GetPathDirCacheProyectos(servidor, carpeta) && PathDeCopia(carpeta, caja, path) && EscribeCopia(path, datos);
}

void DeleteAllContenidoDir(QDir& carpeta)
{
    for (const QFileInfo& dentro : carpeta.entryInfoList(QDir::Dirs | QDir::Files | QDir::NoDotAndDotDot)) {
        // A link to a folder also answers true to isDir, so it goes to the other branch, where
        // only the link is removed.
        if (dentro.isDir() && !dentro.isSymLink()) {
            QDir hija(dentro.absoluteFilePath());
            DeleteAllContenidoDir(hija);
            // rmdir takes only an empty folder, hence the recursion before it.
            carpeta.rmdir(dentro.fileName());
        } else {
            carpeta.remove(dentro.fileName());
        }
    }
}
