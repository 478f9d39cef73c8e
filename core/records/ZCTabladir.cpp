/*
 * Keeps record numbers in a plain vector, beside a sorted mark and an index that is built when a
 * long unsorted list is first asked about a number. Sorted lists are searched by halves instead.
 * Cruzar, Anadir and Quitar all go through Filtra, which walks two ascending lists in step and
 * otherwise asks a set made from the second one. The index knows numbers and their repeats but no
 * positions: SetAt, Add and RemoveAt keep it up to date, reordering leaves it valid, and the other
 * changes drop it.
 */
#include "core/records/ZCTabladir.h"

#include "core/records/ZCConjuntoDirs.h"
#include "core/values/Flujo.h"

#include <QHash>
#include <QtEndian>

#include <algorithm>

namespace {

/// Shorter lists are searched in place.
constexpr int kConIndice = 1000;

// Equal neighbours count as ordered, and so does a list of one number or none.
bool EnOrden(const QVector<quint32>& dirs)
{
    // In blocks without a way out in their middle, so that the compiler compares several numbers at a time.
    constexpr int kBloque = 1024;
    const quint32* const dir = dirs.constData();
    // The index runs on from block to block, so the pair at a border is compared too: the first
    // block ends with 1023 against 1024, the next starts with 1024 against 1025.
    for (int i = 1; i < dirs.size();) {
        quint32 fuera = 0;
        for (const int fin = std::min(i + kBloque, dirs.size()); i < fin; ++i)
            fuera += dir[i - 1] > dir[i];
        if (fuera)
            return false;
    }
    return true;
}

/// Answers for ascending questions whether an ascending list holds a number.
class Cursor
{
public:
    explicit Cursor(const QVector<quint32>& dirs) : m_dir(dirs.cbegin()), m_fin(dirs.cend()) {}

    // The position only moves forward, so both lists together are walked once. It stays on a
    // match, so the same question may come twice, but a smaller one after a larger one could miss
    // its number.
    bool Contiene(quint32 n)
    {
        while (m_dir != m_fin && *m_dir < n)
            ++m_dir;
        return m_dir != m_fin && *m_dir == n;
    }

private:
    // These point into the caller's list, which must stay unchanged and alive as long as the
    // cursor.
    QVector<quint32>::const_iterator m_dir;
    QVector<quint32>::const_iterator m_fin;
};

// Order and repeats of the first list survive.
template<class Otra>
QVector<quint32> FiltraCon(const QVector<quint32>& dirs, Otra otra, bool comunes)
{
    QVector<quint32> resultado(dirs.size());
    quint32* fin = resultado.data();
    // Each number is written first and kept only if the end then moves past it, which spares a
    // branch. With 2, 5, 7 against 5, 7 and comunes true, the 2 is overwritten by the 5, the 7
    // follows, and two numbers remain. The end moves at most once per number, so the writes stay
    // inside the result.
    for (quint32 n : dirs) {
        *fin = n;
        fin += otra.Contiene(n) == comunes;
    }
    resultado.resize(int(fin - resultado.constData()));
    return resultado;
}

/// The numbers of a list that another holds, or those that it does not.
QVector<quint32> Filtra(const QVector<quint32>& dirs, const QVector<quint32>& otra, bool comunes)
{
    // The cursor needs both lists ascending, and the actual order is tested rather than the mark,
    // so unmarked lists that happen to ascend gain from it too.
    return EnOrden(dirs) && EnOrden(otra) ? FiltraCon(dirs, Cursor(otra), comunes)
                                          : FiltraCon(dirs, ZCConjuntoDirs::De(otra), comunes);
}

void Ordena(QVector<quint32>& dirs)
{
    if (!EnOrden(dirs))
        std::sort(dirs.begin(), dirs.end());
}

} // namespace

/// Which numbers a list holds, and how often those that it holds more than once.
class ZCTabladir::Indice
{
public:
    explicit Indice(const QVector<quint32>& dirs) : m_dirs(dirs.size())
    {
        for (quint32 n : dirs)
            Pon(n);
    }

    bool Contiene(quint32 n) const { return m_dirs.Contiene(n); }
    // The first occurrence goes into the set, later ones into the counter: a 7 added three times
    // is in the set once and has 2 in m_repetidos.
    void Pon(quint32 n)
    {
        if (!m_dirs.Pon(n))
            ++m_repetidos[n];
    }
    // Takes away one occurrence. The number leaves the set only when no repeats are left, so
    // callers must pass a number that the list really holds.
    void Quita(quint32 n)
    {
        const auto repetido = m_repetidos.find(n);
        if (repetido == m_repetidos.end())
            m_dirs.Quita(n);
        else if (!--*repetido)
            m_repetidos.erase(repetido);
    }

private:
    ZCConjuntoDirs m_dirs;
    QHash<quint32, int> m_repetidos; ///< the occurrences after the first
};

ZCTabladir::~ZCTabladir() { OlvidaIndice(); }

ZCTabladir& ZCTabladir::operator=(const ZCTabladir& otra)
{
    if (this != &otra) {
        m_dirs = otra.m_dirs;
        m_ordenado = otra.m_ordenado;
        // The index still describes the old numbers. The other list's index is not taken over, as
        // each list owns and deletes its own.
        OlvidaIndice();
    }
    return *this;
}

// Readers in several threads may get here at once, as the asking methods are const. Each may build
// an index, but only one is stored.
const ZCTabladir::Indice& ZCTabladir::GetIndice() const
{
    Indice* indice = m_indice.load(std::memory_order_acquire);
    if (!indice) {
        auto nuevo = new Indice(m_dirs);
        // On failure the exchange writes the winner's pointer into indice, so the loser deletes
        // its own and uses that one.
        if (m_indice.compare_exchange_strong(indice, nuevo, std::memory_order_acq_rel))
            indice = nuevo;
        else
            delete nuevo;
    }
    return *indice;
}

// References from GetIndice end here, so nobody else may be reading the list while it changes.
void ZCTabladir::OlvidaIndice()
{
    if (m_indice.load(std::memory_order_relaxed))
        delete m_indice.exchange(nullptr, std::memory_order_acq_rel);
}

void ZCTabladir::SetDirs(const QVector<quint32>& dirs)
{
    m_dirs = dirs;
    if (m_ordenado)
        Ordena(m_dirs);
    OlvidaIndice();
}

void ZCTabladir::SetAt(unsigned int pos, zdir n)
{
    if (pos >= count())
        return;
    const int i = int(pos);
    // Must come before the write below, because the number to take out is read from the list.
    if (Indice* indice = m_indice.load(std::memory_order_relaxed)) {
        indice->Quita(m_dirs.at(i));
        indice->Pon(n);
    }
    m_dirs[i] = n;
    // Only the two neighbours can be out of order now. In 3, 5, 9 the middle may become 9, but 10
    // takes the mark away.
    if ((i && m_dirs.at(i - 1) > n) || (i + 1 < m_dirs.size() && m_dirs.at(i + 1) < n))
        m_ordenado = false;
}

int ZCTabladir::Add(zdir n)
{
    if (Indice* indice = m_indice.load(std::memory_order_relaxed))
        indice->Pon(n);
    int pos = m_dirs.size();
    // A number not below the last is simply appended. Others go behind their equals: a 5 added to
    // 3, 5, 5, 9 lands at position 3.
    if (m_ordenado && pos && m_dirs.constLast() > n)
        pos = int(std::upper_bound(m_dirs.cbegin(), m_dirs.cend(), n) - m_dirs.cbegin());
    m_dirs.insert(pos, n);
    return pos;
}

int ZCTabladir::LocalizarDir(zdir n) const
{
    const auto desde = m_dirs.cbegin();
    const auto hasta = m_dirs.cend();
    if (m_ordenado) {
        const auto i = std::lower_bound(desde, hasta, n);
        return i != hasta && *i == n ? int(i - desde) : -1;
    }
    // The index has no positions, so it only saves the full search for numbers that are absent.
    if (m_dirs.size() >= kConIndice && !GetIndice().Contiene(n))
        return -1;
    const auto i = std::find(desde, hasta, n);
    return i != hasta ? int(i - desde) : -1;
}

bool ZCTabladir::Contiene(zdir n) const
{
    return !m_ordenado && m_dirs.size() >= kConIndice ? GetIndice().Contiene(n) : LocalizarDir(n) >= 0;
}

void ZCTabladir::RemoveAt(unsigned int pos, unsigned int cuantos)
{
    if (pos >= count())
        return;
    // Subtracting cannot wrap, since pos is below count(), whereas pos + cuantos could: 4294967295
    // numbers from position 2 of five become 3.
    const int n = int(std::min(cuantos, count() - pos));
    if (Indice* indice = m_indice.load(std::memory_order_relaxed))
        for (int i = 0; i < n; ++i)
            indice->Quita(m_dirs.at(int(pos) + i));
    m_dirs.remove(int(pos), n);
}

void ZCTabladir::Recortar(unsigned int pos, unsigned int cuantos)
{
    if (pos >= count())
        return;
    // A slice of an ascending list ascends, so the mark may stay.
    m_dirs = m_dirs.mid(int(pos), int(std::min(cuantos, count() - pos)));
    OlvidaIndice();
}

void ZCTabladir::Invertir()
{
    std::reverse(m_dirs.begin(), m_dirs.end());
    m_ordenado = false;
}

void ZCTabladir::LiberarAllBloques()
{
    m_dirs.clear();
    OlvidaIndice();
}

unsigned int ZCTabladir::Cruzar(const ZCTabladir& otra)
{
    // An unmarked list may give up its order, so the longer one is run through and the shorter one
    // is looked up. 9, 4 crossed with 4, 7, 9, 9 gives 4, 9, 9: the repeats come from the list
    // that is run through.
    const bool enMiOrden = m_ordenado || m_dirs.size() >= otra.m_dirs.size();
    m_dirs = enMiOrden ? Filtra(m_dirs, otra.m_dirs, true) : Filtra(otra.m_dirs, m_dirs, true);
    OlvidaIndice();
    return count();
}

unsigned int ZCTabladir::Anadir(const ZCTabladir& otra, bool comunesDelante)
{
    QVector<quint32> nuevos = Filtra(otra.m_dirs, m_dirs, false);
    // Only an empty, unmarked list takes the new numbers in the other's order.
    const bool ordena = !m_dirs.isEmpty() || m_ordenado;
    if (ordena)
        Ordena(nuevos);
    // In ascending order repeats are neighbours and unique finds them. Otherwise a set remembers
    // what has been seen and the first occurrence stays: 8, 3, 8 becomes 8, 3.
    if (ordena || EnOrden(nuevos)) {
        nuevos.erase(std::unique(nuevos.begin(), nuevos.end()), nuevos.end());
    } else {
        ZCConjuntoDirs vistos(nuevos.size());
        nuevos.erase(std::remove_if(nuevos.begin(), nuevos.end(), [&](quint32 n) { return !vistos.Pon(n); }),
                     nuevos.end());
    }
    // A marked list must keep its order, so the wish is ignored there. Otherwise both parts keep
    // their inner order: 1, 2, 3, 4 with 4, 2, 6 becomes 2, 4, 1, 3, and the 6 is appended below.
    if (comunesDelante && !m_ordenado)
        m_dirs = Filtra(m_dirs, otra.m_dirs, true) + Filtra(m_dirs, otra.m_dirs, false);
    const int antes = m_dirs.size();
    m_dirs += nuevos;
    // Both halves ascend, as a marked list always had its new numbers sorted above, so merging is
    // enough.
    if (m_ordenado)
        std::inplace_merge(m_dirs.begin(), m_dirs.begin() + antes, m_dirs.end());
    OlvidaIndice();
    return count();
}

unsigned int ZCTabladir::Quitar(const ZCTabladir& otra)
{
    m_dirs = Filtra(m_dirs, otra.m_dirs, false);
    OlvidaIndice();
    return count();
}

// Taking the mark away leaves the numbers where they are.
void ZCTabladir::SetOrdenado(bool ordenado)
{
    m_ordenado = ordenado;
    if (ordenado)
        Ordena(m_dirs);
}

bool ZCTabladir::LoadBinary(QDataStream& entrada)
{
    const quint32 n = LeeCuenta<quint32>(entrada, 4);
    quint8 ordenado = 0;
    entrada >> ordenado;
    // The product is made in 64 bits, as four times a large count does not fit in 32.
    const QByteArray bytes = LeeBytes(entrada, qint64(n) * 4);
    const bool bien = entrada.status() == QDataStream::Ok;
    QVector<quint32> dirs(bien ? int(n) : 0);
    qFromBigEndian<quint32>(bytes.constData(), dirs.size(), dirs.data());
    // Set before SetDirs, which reads it and sorts if needed, so a stored mark cannot end up on
    // unordered numbers. A failed read leaves an empty, unmarked list.
    m_ordenado = bien && ordenado;
    SetDirs(dirs);
    return bien;
}

void ZCTabladir::SaveBinary(QDataStream& salida) const
{
    // The layout that LoadBinary reads: the count, one byte for the mark, then four bytes per
    // number, highest first, converted in one go.
    QByteArray bytes(m_dirs.size() * 4, Qt::Uninitialized);
    qToBigEndian<quint32>(m_dirs.constData(), m_dirs.size(), bytes.data());
    salida << quint32(m_dirs.size()) << quint8(m_ordenado);
    salida.writeRawData(bytes.constData(), bytes.size());
}
