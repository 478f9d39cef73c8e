/*
 * Adds a name and an owning listing to the plain file data, and builds paths from both. The
 * listing has to outlive its entries, since their destructor and GetAbsolutePath use it.
 */
#include "core/protocol/ZCDosFileInfo.h"

#include "core/protocol/ZCDosDir.h"

#include <QDataStream>
#include <QFileInfo>

ZCDosFileInfo::~ZCDosFileInfo() { m_pDir->QuitarSinBorrarFileInfo(this); }

void ZCDosFileInfo::SetFileInfo(const QFileInfo& info)
{
    m_sNombre = info.fileName();
    ZCDosFileInfoMini::SetFileInfo(info);
}

QString ZCDosFileInfo::GetAbsolutePath() const
{
    const QString& carpeta = m_pDir->m_sPath;
    const QLatin1Char barra('/');
    // «/datos» and «a.txt» give «/datos/a.txt»; «/» gives «/a.txt» without a second slash, and an
    // empty path gives the bare name.
    return carpeta.isEmpty() || carpeta.endsWith(barra) ? carpeta + m_sNombre : carpeta + barra + m_sNombre;
}

// For «a.tar.gz» these four give a, a.tar, gz and tar.gz.
QString ZCDosFileInfo::GetBaseName() const { return QFileInfo(GetAbsolutePath()).baseName(); }
QString ZCDosFileInfo::GetCompleteBaseName() const { return QFileInfo(GetAbsolutePath()).completeBaseName(); }
QString ZCDosFileInfo::GetSuffix() const { return QFileInfo(GetAbsolutePath()).suffix(); }
QString ZCDosFileInfo::GetCompleteSuffix() const { return QFileInfo(GetAbsolutePath()).completeSuffix(); }

void ZCDosFileInfo::GetMimeSourceIcos(QString& icono) const
{
    // Directorio is tested first because directories often carry Ejecutable as well.
    icono = QStringLiteral(":/Resources/%1.png")
                .arg(QLatin1String(m_nAtributos & Directorio   ? "tg_carpeta"
                                   : m_nAtributos & Ejecutable ? "mo_proceso"
                                                               : "mto_texto"));
}

bool ZCDosFileInfo::LoadBinary(QDataStream& s)
{
    s >> m_sNombre;
    return ZCDosFileInfoMini::LoadBinary(s);
}

void ZCDosFileInfo::SaveBinary(QDataStream& s) const
{
    s << m_sNombre;
    ZCDosFileInfoMini::SaveBinary(s);
}
