#pragma once

#include <QByteArray>
#include <QVarLengthArray>

#include <cstring>

/// A key by itself, as maps order it: by its unsigned bytes. Keys of the usual lengths need no memory of their own.
class ZCKey
{
public:
    ZCKey() = default;
    ZCKey(int longitud, const char* bytes) : m_bytes(qMax(longitud, 0))
    {
        if (bytes)
            std::memcpy(m_bytes.data(), bytes, size_t(m_bytes.size()));
        else
            std::memset(m_bytes.data(), 0, size_t(m_bytes.size()));
    }
    explicit ZCKey(const QByteArray& bytes) : ZCKey(bytes.size(), bytes.constData()) {}

    int size() const { return m_bytes.size(); }
    const char* data() const { return m_bytes.constData(); }
    QByteArray GetBytes() const { return QByteArray(data(), size()); }

    /// Negative, 0 or positive; of two keys that begin alike the shorter comes first.
    int Compara(const ZCKey& otra) const
    {
        const int n = std::memcmp(data(), otra.data(), size_t(qMin(size(), otra.size())));
        return n ? n : size() - otra.size();
    }

private:
    QVarLengthArray<char, 24> m_bytes;
};

inline bool operator==(const ZCKey& a, const ZCKey& b) { return a.size() == b.size() && !a.Compara(b); }
inline bool operator!=(const ZCKey& a, const ZCKey& b) { return !(a == b); }
inline bool operator<(const ZCKey& a, const ZCKey& b) { return a.Compara(b) < 0; }
inline bool operator<=(const ZCKey& a, const ZCKey& b) { return a.Compara(b) <= 0; }
