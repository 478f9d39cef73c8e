/*
 * Resizes and streams byte buffers. QByteArray leaves added bytes undefined, hence the zeros; a
 * negative size counts as 0. Both stream operators must keep the same layout.
 */
#include "core/values/ZCBuffer.h"

#include "core/values/Flujo.h"

#include <cstring>

void ZCBuffer::resize(int n)
{
    const int antes = size();
    m_bytes.resize(qMax(n, 0));
    if (n > antes)
        std::memset(m_bytes.data() + antes, 0, size_t(n - antes));
}

QDataStream& operator<<(QDataStream& s, const ZCBuffer& b)
{
    s << qint32(b.size());
    s.writeRawData(b.data(), b.size());
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCBuffer& b)
{
    qint32 n = 0;
    s >> n;
    b = ZCBuffer(LeeBytes(s, n));
    return s;
}
