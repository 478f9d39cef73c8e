/*
 * Answers a script's questions about a path from a QFileInfo, which is left empty when PuedeTocar
 * refuses the path, so that the getters then describe no file.
 */
#include "core/script/files/ZFileInfo.h"

#include "core/script/RegistraClaseScript.h"
#include "core/script/files/FicherosScript.h"

void ZFileInfo::registra(QScriptEngine* motor) { RegistraObjetoConDuenoScript<ZFileInfo>(motor); }

QDateTime ZFileInfo::created() const
{
    const QDateTime nacido = m_info.birthTime();
    return nacido.isValid() ? nacido : m_info.metadataChangeTime();
}

void ZFileInfo::setFile(const QString& szFilePath)
{
    m_info = PuedeTocar(szFilePath) ? QFileInfo(szFilePath) : QFileInfo();
}

#include "moc_ZFileInfo.cpp"
