#pragma once

#include <QByteArray>

class QDataStream;

/// Bytes as a value: what an object field of a record holds, or a raw reply of a server. Buffers are ordered byte by
/// byte as unsigned values, a proper prefix first. Copies share their bytes until one of them is changed.
/// On a stream: the size as a signed 32-bit number, then the bytes.
class ZCBuffer
{
public:
    ZCBuffer() = default;
    ZCBuffer(int n, char c) { fill(c, qMax(n, 0)); }
    explicit ZCBuffer(const QByteArray& bytes) : m_bytes(bytes) {}

    int size() const { return m_bytes.size(); }
    const char* data() const { return m_bytes.constData(); }
    char* data() { return m_bytes.data(); }
    const QByteArray& GetBytes() const { return m_bytes; }

    void clear() { m_bytes.clear(); }
    char at(int i) const { return m_bytes.at(i); }
    void setAt(int i, char c) { m_bytes.data()[i] = c; }
    /// -1 keeps the size.
    void fill(char c, int n = -1) { m_bytes.fill(c, n == -1 ? -1 : qMax(n, 0)); }
    /// Keeps the first bytes; new ones are 0.
    void resize(int n);
    /// Negative, 0 or positive.
    int memcmp(const ZCBuffer& otro) const { return qstrcmp(m_bytes, otro.m_bytes); }

private:
    QByteArray m_bytes;
};
Q_DECLARE_TYPEINFO(ZCBuffer, Q_MOVABLE_TYPE);

inline bool operator==(const ZCBuffer& a, const ZCBuffer& b) { return a.GetBytes() == b.GetBytes(); }
inline bool operator!=(const ZCBuffer& a, const ZCBuffer& b) { return !(a == b); }
inline bool operator<(const ZCBuffer& a, const ZCBuffer& b) { return a.memcmp(b) < 0; }
inline bool operator<=(const ZCBuffer& a, const ZCBuffer& b) { return a.memcmp(b) <= 0; }
inline bool operator>(const ZCBuffer& a, const ZCBuffer& b) { return a.memcmp(b) > 0; }
inline bool operator>=(const ZCBuffer& a, const ZCBuffer& b) { return a.memcmp(b) >= 0; }

QDataStream& operator<<(QDataStream&, const ZCBuffer&);
QDataStream& operator>>(QDataStream&, ZCBuffer&);
