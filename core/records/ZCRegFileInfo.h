#pragma once

#include <QString>

class QDataStream;

/// What a server tells about the data file of a table.
class ZCRegFileInfo
{
public:
    quint8 m_version = 1;
    quint8 m_tipo = 0;
    qint16 m_reservado = -1;
    QString m_fichero;
    qint16 m_estado = 0;
    qint16 m_bloqueado = 0;
    qint32 m_siguiente = 0; ///< the number of the next new record
    qint32 m_libre = 0;     ///< a free number, 0 for none
    qint32 m_numero = 0;    ///< records, those deleted included
    qint32 m_creacion = 0;  ///< seconds since 1970
    qint32 m_modificacion = 0;

    /// The identifier with the extension of the file's type.
    static void CalculaFilename(unsigned char tipo, const QString& id, QString& fichero);

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;
};
