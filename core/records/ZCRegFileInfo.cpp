/*
 * Streams the description of a data file field by field; both directions must name the fields in
 * the same order.
 */
#include "core/records/ZCRegFileInfo.h"

#include <QDataStream>

void ZCRegFileInfo::CalculaFilename(unsigned char tipo, const QString& id, QString& fichero)
{
    // Only type 0 gets the extension: "A1" becomes "A1.dat", while with other types it stays "A1".
    fichero = tipo ? id : id + QLatin1String(".dat");
}

bool ZCRegFileInfo::LoadBinary(QDataStream& entrada)
{
    entrada >> m_version >> m_tipo >> m_reservado >> m_fichero >> m_estado >> m_bloqueado >> m_siguiente >> m_libre >>
        m_numero >> m_creacion >> m_modificacion;
    if (entrada.status() == QDataStream::Ok)
        return true;
    *this = ZCRegFileInfo();
    return false;
}

void ZCRegFileInfo::SaveBinary(QDataStream& salida) const
{
    salida << m_version << m_tipo << m_reservado << m_fichero << m_estado << m_bloqueado << m_siguiente << m_libre
           << m_numero << m_creacion << m_modificacion;
}
