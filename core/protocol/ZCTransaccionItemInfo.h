#pragma once

#include <QtGlobal>

class QDataStream;

/// One operation of a transaction. What kind, code and value mean is the server's matter.
class ZCTransaccionItemInfo
{
public:
    ZCTransaccionItemInfo() = default;
    ZCTransaccionItemInfo(quint8 tipo, quint32 codigo, quint32 valor) : m_tipo(tipo), m_codigo(codigo), m_valor(valor)
    {
    }

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    quint8 m_tipo = 0;
    quint32 m_codigo = 0;
    quint32 m_valor = 0;
};

QDataStream& operator<<(QDataStream&, const ZCTransaccionItemInfo&);
QDataStream& operator>>(QDataStream&, ZCTransaccionItemInfo&);
