#pragma once

#include "core/protocol/ZCTransaccionInfo.h"
#include "core/protocol/ZCTransaccionItemInfo.h"

#include <QList>
#include <QMap>

/// A transaction with its operations, and the names of what they were made on.
class ZCTransaccionInfoCompleta : public ZCTransaccionInfo
{
public:
    /// The first name that a code gets stays.
    void AddOperacion(unsigned char tipo, unsigned int codigo, const QString& nombre, unsigned int valor);

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    QMap<quint32, QString> m_nombres;
    QMap<quint32, QString> m_nombres56; ///< for operations of the kinds 5 and 6
    QList<ZCTransaccionItemInfo> m_operaciones;
};
