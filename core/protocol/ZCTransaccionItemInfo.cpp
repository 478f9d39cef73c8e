/*
 * Streams one operation as kind, code and value, without a format byte.
 */
#include "core/protocol/ZCTransaccionItemInfo.h"

#include <QDataStream>

bool ZCTransaccionItemInfo::LoadBinary(QDataStream& s)
{
    s >> m_tipo >> m_codigo >> m_valor;
    return s.status() == QDataStream::Ok;
}

void ZCTransaccionItemInfo::SaveBinary(QDataStream& s) const { s << m_tipo << m_codigo << m_valor; }

QDataStream& operator<<(QDataStream& s, const ZCTransaccionItemInfo& operacion)
{
    operacion.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCTransaccionItemInfo& operacion)
{
    // The result is dropped here, so a short read shows in the stream's status, which the caller
    // must look at.
    operacion.LoadBinary(s);
    return s;
}
