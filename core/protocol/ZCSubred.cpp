/*
 * Streams a network as a format byte, code, name, address and mask; a format other than 0 leaves
 * the fields untouched.
 */
#include "core/protocol/ZCSubred.h"

#include <QDataStream>

bool ZCSubred::LoadBinary(QDataStream& s)
{
    quint8 formato = 0;
    s >> formato;
    if (formato != 0)
        return false;
    s >> m_codigo >> m_nombre >> m_direccion >> m_mascara;
    return s.status() == QDataStream::Ok;
}

void ZCSubred::SaveBinary(QDataStream& s) const { s << quint8(0) << m_codigo << m_nombre << m_direccion << m_mascara; }
