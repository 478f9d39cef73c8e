#pragma once

#include <QVector>

#include <atomic>

class QDataStream;

/// A record number as signals spell it. Numbers begin at 1; 0 is no record.
using zdir = unsigned int;

/// A list of record numbers: what a search finds, a view shows, a basket holds. It may hold a number more than once. A
/// list marked as sorted keeps itself in ascending order. Copies share their numbers until one of them changes.
///
/// Asking whether a number is there costs the same for lists of any length. No operation changes the list it is given.
class ZCTabladir
{
public:
    ZCTabladir() = default;
    ZCTabladir(const ZCTabladir& otra) : m_dirs(otra.m_dirs), m_ordenado(otra.m_ordenado) {}
    ZCTabladir& operator=(const ZCTabladir&);
    ~ZCTabladir();
    bool operator==(const ZCTabladir& otra) const { return m_dirs == otra.m_dirs; }
    bool operator!=(const ZCTabladir& otra) const { return !(*this == otra); }

    unsigned int count() const { return unsigned(m_dirs.size()); }
    /// 0 outside the list.
    zdir at(unsigned int pos) const { return pos < count() ? m_dirs.at(int(pos)) : 0; }
    /// Nothing outside the list. A number that breaks the order takes the sorted mark away.
    void SetAt(unsigned int pos, zdir n);
    const QVector<quint32>& GetDirs() const { return m_dirs; }
    /// Replaces the numbers; a list marked as sorted sorts them.
    void SetDirs(const QVector<quint32>& dirs);

    /// Appends, or puts the number in its place in a sorted list; the position.
    int Add(zdir n);
    /// The first position; -1 when the number is not there.
    int LocalizarDir(zdir n) const;
    int DondeLaTienes(zdir n) const { return LocalizarDir(n); }
    bool Contiene(zdir n) const;
    /// Removes, or keeps only, that many from a position on. Both end with the list; a position outside changes
    /// nothing.
    void RemoveAt(unsigned int pos, unsigned int cuantos);
    void Recortar(unsigned int pos, unsigned int cuantos);
    /// A reversed list is no longer marked as sorted.
    void Invertir();
    /// Empties the list; the sorted mark stays.
    void LiberarAllBloques();

    // All answer the new count.
    /// Keeps the numbers that both lists hold, in the order of this list, or in that of the other when this one is
    /// shorter and not marked as sorted.
    unsigned int Cruzar(const ZCTabladir& otra);
    /// Adds what is missing, in ascending order; an empty list takes the other's order. `comunesDelante` first moves to
    /// the front what both hold.
    unsigned int Anadir(const ZCTabladir& otra, bool comunesDelante);
    /// Removes every number that the other holds.
    unsigned int Quitar(const ZCTabladir& otra);

    /// Setting the mark sorts.
    void SetOrdenado(bool ordenado);
    bool EstaOrdenado() const { return m_ordenado; }

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

private:
    class Indice;

    const Indice& GetIndice() const;
    void OlvidaIndice();

    QVector<quint32> m_dirs;
    bool m_ordenado = false;
    mutable std::atomic<Indice*> m_indice{nullptr}; ///< made by the first question that is worth it
};
