/*
 * Keeps the sessions on disk from one run to the next. LoadFile checks a header of magic number,
 * stream version, format and count, then merges the records into m_enganches under the mutex;
 * SaveFile writes the same layout. The password and m_bConectado are not written, so a loaded
 * session has no password and is not connected.
 */
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/values/Flujo.h"
#include "core/values/Reemplaza.h"

#include <QDataStream>
#include <QDir>
#include <QFile>
#include <QSaveFile>

namespace {

constexpr qint32 magicEnganches = 0x11A08412;
constexpr qint32 versionMinimaEnganches = 7;
constexpr qint8 formatoEnganches = 0;

} // namespace

bool ZCEngancheClient::LoadBinary(QDataStream& s)
{
    s >> m_sServidor >> m_sUsuario >> m_sEnganche;
    return s.status() == QDataStream::Ok;
}

void ZCEngancheClient::SaveBinary(QDataStream& s) const { s << m_sServidor << m_sUsuario << m_sEnganche; }

void GetPathFileEnganchesClient(QString& path)
{
    GetPathDirSitios(path);
    path += QStringLiteral("enganches.zsi");
}

bool ZCGestorEnganchesClient::LoadFile()
{
    QString path;
    GetPathFileEnganchesClient(path);
    QFile fichero(path);
    if (!fichero.open(QIODevice::ReadOnly))
        return false;
    QDataStream s(&fichero);
    qint32 magic = 0, version = 0;
    qint8 formato = -1;
    s >> magic >> version;
    // A file with a stream version above the newest this Qt knows is refused, not misread.
    if (magic != magicEnganches || version < versionMinimaEnganches || version > s.version())
        return false;
    s.setVersion(version);
    quint16 n = 0;
    s >> formato >> n;
    if (formato != formatoEnganches || s.status() != QDataStream::Ok)
        return false;

    const std::lock_guard cerrojo(m_mutex);
    // A record replaces the entry in memory for the same server. With a count of 3 and a file cut
    // inside the third, two are inserted and the answer is still true.
    for (ZCEngancheClient e; n > 0 && e.LoadBinary(s); --n)
        m_enganches.insert(e.m_sServidor, e);
    return true;
}

bool ZCGestorEnganchesClient::SaveFile() const
{
    QString path;
    GetPathDirSitios(path);
    if (!QDir().mkpath(path))
        return false;
    GetPathFileEnganchesClient(path);
    QSaveFile fichero(path);
    if (!fichero.open(QIODevice::WriteOnly))
        return false;
    fichero.setPermissions(QFile::ReadOwner | QFile::WriteOwner); // a session's identifier opens the session
    QDataStream s(&fichero);
    s.setVersion(VersionFlujo);
    const std::lock_guard cerrojo(m_mutex);
    s << magicEnganches << qint32(s.version()) << formatoEnganches << quint16(m_enganches.size());
    for (const ZCEngancheClient& e : m_enganches)
        e.SaveBinary(s);
    // Until it is committed, QSaveFile leaves the former file in place, so a failed write does not
    // cost the old sessions.
    return s.status() == QDataStream::Ok && Reemplaza(fichero);
}
