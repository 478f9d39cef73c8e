/*
 * Writes and reads the file by which an installation package describes itself and the solution it
 * brings. A header with a magic number, the stream version and a format number comes first, then
 * the description, then the solution; reading has to follow the same order.
 */
#include "core/store/ZCInstalacionInfo.h"

#include "core/protocol/ZCSitio.h"
#include "core/values/Flujo.h"

#include <QDir>

namespace {

constexpr qint32 magicInstalacion = 0x11A08414;
constexpr qint8 formatoInstalacion = 0;

/// A picture of the package; empty for a path that leads out of it.
QString RutaDeImagen(const QDir& carpeta, const QString& ruta)
{
    // Cleaning comes before the test, so that "img/../../logo.png" turns into "../logo.png" and is
    // refused.
    const QString limpia = QDir::cleanPath(ruta);
    if (ruta.isEmpty() || QDir::isAbsolutePath(limpia) || limpia.startsWith(QLatin1String("..")))
        return {};
    return carpeta.absoluteFilePath(limpia);
}

} // namespace

bool ZCInstalacionInfo::LoadBinary(QDataStream& s)
{
    if (!ZCObjeto::LoadBinary(s))
        return false;
    s >> m_nombre >> m_version >> m_logo >> m_banner;
    return s.status() == QDataStream::Ok;
}

void ZCInstalacionInfo::SaveBinary(QDataStream& s) const
{
    ZCObjeto::SaveBinary(s);
    s << m_nombre << m_version << m_logo << m_banner;
}

QByteArray GrabaInstalacionInfo(const ZCInstalacionInfo& info, const ZCSitio& sitio)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    // The stream version goes into the file so that a reader can decode the rest as it was
    // written.
    s << magicInstalacion << qint32(s.version()) << formatoInstalacion;
    info.SaveBinary(s);
    sitio.SaveBinary(s);
    return datos;
}

bool LeeInstalacionInfo(const QString& carpeta, ZCInstalacionInfo& info, ZCSitio& sitio)
{
    const QDir dir(carpeta);
    QFile fichero(dir.filePath(QStringLiteral("installinfo.zii")));
    if (!fichero.open(QIODevice::ReadOnly))
        return false;
    QDataStream s(&fichero);
    qint32 magic = 0, version = 0;
    qint8 formato = 0;
    s >> magic >> version >> formato;
    // A file too short for the header leaves zeros and fails here, as does one of a newer stream
    // version than this Qt can decode.
    if (magic != magicInstalacion || version < QDataStream::Qt_4_0 || version > s.version() ||
        formato != formatoInstalacion)
        return false;
    s.setVersion(version);
    if (!info.LoadBinary(s) || !sitio.LoadBinary(s))
        return false;
    info.m_logo = RutaDeImagen(dir, info.m_logo);
    info.m_banner = RutaDeImagen(dir, info.m_banner);
    return true;
}
