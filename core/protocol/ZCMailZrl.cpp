/*
 * Compares mail addresses and streams them as user, then server; reading and writing must keep
 * that same order. Equality and ordering use the same two fields, so they agree.
 */
#include "core/protocol/ZCMailZrl.h"

#include <QDataStream>

#include <tuple>

bool operator==(const ZCMailZrl& a, const ZCMailZrl& b)
{
    return a.m_usuario == b.m_usuario && a.m_servidor == b.m_servidor;
}

bool operator<(const ZCMailZrl& a, const ZCMailZrl& b)
{
    return std::tie(a.m_usuario, a.m_servidor) < std::tie(b.m_usuario, b.m_servidor);
}

bool ZCMailZrl::LoadBinary(QDataStream& s)
{
    s >> m_usuario >> m_servidor;
    return s.status() == QDataStream::Ok;
}

void ZCMailZrl::SaveBinary(QDataStream& s) const { s << m_usuario << m_servidor; }

QDataStream& operator<<(QDataStream& s, const ZCMailZrl& direccion)
{
    direccion.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCMailZrl& direccion)
{
    // The result is dropped here; a caller learns of a failed read from the status of the stream.
    direccion.LoadBinary(s);
    return s;
}
