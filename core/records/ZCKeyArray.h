#pragma once

#include <QByteArray>
#include <QHash>
#include <QVector>

class QDataStream;

/// Keys to search many records with. Each keeps its own length; that of the array is what its index asks for.
class ZCKeyArray
{
public:
    explicit ZCKeyArray(int longitud = 0) : m_longitud(longitud) {}

    int Keylen() const { return m_longitud; }
    unsigned int count() const { return unsigned(m_claves.size()); }
    /// Empty outside the array.
    QByteArray at(unsigned int i) const { return i < count() ? m_claves.at(int(i)) : QByteArray(); }
    void Add(const QByteArray& clave);
    /// `pos` receives the first position.
    bool Contiene(const QByteArray& clave, int* pos = nullptr) const;
    void RemoveKeys(const ZCKeyArray& claves);
    void RemoveAll();

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

private:
    int m_longitud;
    QVector<QByteArray> m_claves;
    QHash<QByteArray, int> m_primeras; ///< where each key stands first
};
