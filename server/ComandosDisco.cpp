/*
 * Lists, reads, writes, renames, deletes and describes what lies in the shared folders. Ruta turns
 * a client's path into a place on disk and refuses a user who may not enter that folder;
 * RutaDentro also refuses the bare folder. Commands that take a path go through one of them before
 * they touch the disk, and report failures as a Rechazo. An upload takes two steps: LeeValor
 * receives it into a temporary file, and WriteFile brings it to its place.
 */
#include "server/ComandosDisco.h"

#include "core/protocol/BloquesFichero.h"
#include "core/protocol/ZCDosDir.h"
#include "core/protocol/ZCDosFileInfoMini.h"
#include "server/ZCServidor.h"

#include <QDir>

namespace {

/// The place of a path that the user may reach.
QString Ruta(const ZCPeticion& peticion, const QString& path)
{
    QString carpeta;
    const QString ruta = peticion.servidor.carpetas.GetRuta(path, carpeta);
    if (!peticion.servidor.usuarios.PuedeCarpeta(peticion.sesion->usuario, carpeta))
        throw Rechazo{ErrorZatp::errorNoAutorizado};
    return ruta;
}

/// The same for what is below a shared folder, and not such a folder itself.
QString RutaDentro(const ZCPeticion& peticion, const QString& path)
{
    // "datos" and "/datos/" have one part and are refused; "datos/a.txt" has two and passes. This
    // keeps DelDir and Rename away from the shared folder itself.
    if (path.split(QLatin1Char('/'), Qt::SkipEmptyParts).size() < 2)
        throw Rechazo{ErrorZatp::errorNoAutorizado};
    return Ruta(peticion, path);
}

QString FicheroExistente(const ZCPeticion& peticion, const QString& path)
{
    const QString ruta = RutaDentro(peticion, path);
    if (!QFileInfo(ruta).isFile())
        throw Rechazo{ErrorZatp::errorNoExiste};
    return ruta;
}

void Escrito(bool bien)
{
    if (!bien)
        throw Rechazo{ErrorZatp::errorDiscoEscritura};
}

// Takes each folder by value, because its path is overwritten for the client.
QList<ZCCarpetaCompartida> Carpetas(const ZCPeticion& peticion, uchar mascara)
{
    QList<ZCCarpetaCompartida> carpetas;
    for (ZCCarpetaCompartida carpeta : peticion.servidor.carpetas.GetTodas())
        if (carpeta.EsCarpetaConAlgunoDeLosFiltros(mascara) &&
            peticion.servidor.usuarios.PuedeCarpeta(peticion.sesion->usuario, carpeta.m_sNombre)) {
            carpeta.m_sPath = carpeta.m_sNombre; // where it lies is nobody's business
            carpetas.append(carpeta);
        }
    return carpetas;
}

} // namespace

void GetCarpetas(ZCPeticion& peticion) { peticion.Responde(Carpetas(peticion, uchar(peticion.Numero(0)))); }

void GetNombresCarpetas(ZCPeticion& peticion)
{
    // 0 picks the first mask, 1 the second, 2 and above the last, which has all filter bits set.
    static const uchar mascaras[] = {ZCCarpetaCompartida::Normal, ZCCarpetaCompartida::ConDatos, 0xff};
    const quint32 cuales = peticion.Numero(0);
    QStringList nombres;
    for (const ZCCarpetaCompartida& carpeta : Carpetas(peticion, mascaras[std::min(cuales, 2u)]))
        nombres.append(carpeta.m_sNombre);
    peticion.Responde(nombres);
}

void GetDir(ZCPeticion& peticion, const QString& path)
{
    QDir dir(Ruta(peticion, path));
    if (!dir.exists())
        throw Rechazo{ErrorZatp::errorNoExiste};
    // Filter and sorting come as hex text, read wide and then cut to an int: "ffffffff" becomes
    // -1, which is QDir::NoFilter, while toInt would fail on it and give 0.
    dir.setFilter(QDir::Filters(int(peticion.Parametro(0).toULongLong(nullptr, 16))));
    dir.setSorting(QDir::SortFlags(int(peticion.Parametro(1).toULongLong(nullptr, 16))));
    const auto lista = std::make_shared<ZCDosDir>(dir);
    lista->m_sPath = path;
    peticion.RespondeCon([lista](ZCZatpBlockingSocket& s) { s.AddToEnvio(*lista); });
}

void ReadFile(ZCPeticion& peticion, const QString& path)
{
    const auto fichero = std::make_shared<QFile>(FicheroExistente(peticion, path));
    if (!fichero->open(QIODevice::ReadOnly))
        throw Rechazo{ErrorZatp::errorDiscoLectura};
    peticion.RespondeCon([fichero](ZCZatpBlockingSocket& s) {
        if (!EnviaBloques(s, *fichero))
            throw ZCSocketException(&s);
    });
}

void LeeValor(ZCPeticion& peticion, FicheroConPath& recibido)
{
    peticion.enlace.ReadResponse(recibido.path);
    // A Rechazo must not leave here, for the file's blocks still lie on the link. Niega notes it,
    // and the LeeValor below then reads them without keeping them.
    try {
        if (!peticion.GetNegado())
            RutaDentro(peticion, recibido.path);
    } catch (const Rechazo& rechazo) {
        peticion.Niega(rechazo.error);
    }
    LeeValor(peticion, recibido.fichero);
}

void WriteFile(ZCPeticion& peticion, const FicheroConPath& recibido)
{
    const QString ruta = RutaDentro(peticion, recibido.path);
    // Parameter 0 allows replacing, but only a plain file: a directory in that place is refused
    // either way.
    if (QFileInfo::exists(ruta) && (!peticion.SiNo(0) || !QFileInfo(ruta).isFile()))
        throw Rechazo{ErrorZatp::errorYaExiste};
    // The folder may lie on another disk: first beside its place, then in one step.
    QFile origen(recibido.fichero.GetPath());
    QTemporaryFile nuevo(QFileInfo(ruta).path() + QStringLiteral("/.recibido.XXXXXX"));
    Escrito(origen.open(QIODevice::ReadOnly) && nuevo.open());
    // Copies 1 << 20 = 1048576 bytes at a time. An empty read before the end counts as a failure,
    // or the loop would not finish. An empty upload skips the loop and gives an empty file.
    while (!origen.atEnd()) {
        const QByteArray bloque = origen.read(1 << 20);
        Escrito(!bloque.isEmpty() && nuevo.write(bloque) == bloque.size());
    }
    // QTemporaryFile creates its file for the owner alone, so others are let in to read before it
    // takes its place. std::rename replaces an existing file on POSIX, which QFile::rename refuses
    // to do. Until setAutoRemove(false), any throw removes the unfinished copy.
    nuevo.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ReadGroup | QFile::ReadOther);
    Escrito(nuevo.flush() &&
            std::rename(QFile::encodeName(nuevo.fileName()).constData(), QFile::encodeName(ruta).constData()) == 0);
    nuevo.setAutoRemove(false);
}

void DelFile(ZCPeticion& peticion, const QString& path) { Escrito(QFile::remove(FicheroExistente(peticion, path))); }

// The reply has one byte for each path, in the order asked for: 1 if deleted, 0 if not. A refused
// path does not stop the rest.
void DelFileList(ZCPeticion& peticion, const QStringList& paths)
{
    QByteArray borrados;
    for (const QString& path : paths) {
        try {
            borrados += char(QFile::remove(FicheroExistente(peticion, path)));
        } catch (const Rechazo&) {
            borrados += '\0';
        }
    }
    peticion.RespondeCon([borrados](ZCZatpBlockingSocket& s) { s.AddToEnvio(borrados.constData(), borrados.size()); });
}

void Rename(ZCPeticion& peticion, const QString& path, const QString& nuevo)
{
    // With path "datos/a/b.txt", the new name "c.txt" means "datos/a/c.txt". The target passes
    // RutaDentro too, so a full path cannot lead into a folder closed to the user.
    const QString ruta = RutaDentro(peticion, path);
    // A bare name stays in its directory.
    const QString destino = RutaDentro(
        peticion, nuevo.contains(QLatin1Char('/')) ? nuevo : path.section(QLatin1Char('/'), 0, -2) + '/' + nuevo);
    if (!QFileInfo::exists(ruta))
        throw Rechazo{ErrorZatp::errorNoExiste};
    if (QFileInfo::exists(destino))
        throw Rechazo{ErrorZatp::errorYaExiste};
    Escrito(QFile::rename(ruta, destino) || QDir().rename(ruta, destino));
}

void CreaDir(ZCPeticion& peticion, const QString& path)
{
    const QString ruta = RutaDentro(peticion, path);
    if (QFileInfo::exists(ruta))
        throw Rechazo{ErrorZatp::errorYaExiste};
    // Gathered before anything is made, as afterwards nothing tells new directories from old. If
    // only /x/datos exists and /x/datos/a/b is wanted, the list is /x/datos/a, /x/datos/a/b.
    QStringList nuevas;
    for (QString nueva = ruta; !QFileInfo::exists(nueva); nueva = QFileInfo(nueva).path())
        nuevas.prepend(nueva);
    Escrito(peticion.SiNo(0) ? QDir().mkpath(ruta) : QDir().mkdir(ruta));
    // Others than the server work in a shared folder.
    for (const QString& nueva : qAsConst(nuevas))
        QFile::setPermissions(nueva, QFile::Permissions(0x7755));
    peticion.Responde(path);
}

void DelDir(ZCPeticion& peticion, const QString& path)
{
    QDir dir(RutaDentro(peticion, path));
    if (!dir.exists())
        throw Rechazo{ErrorZatp::errorNoExiste};
    // removeRecursively goes on past what it cannot remove, so part of the tree may be gone
    // although the request is refused.
    Escrito(dir.removeRecursively());
}

void GetAtributosFile(ZCPeticion& peticion, const QString& path)
{
    const QFileInfo info(Ruta(peticion, path));
    if (!info.exists())
        throw Rechazo{ErrorZatp::errorNoExiste};
    peticion.Responde(ZCDosFileInfoMini(info));
}
