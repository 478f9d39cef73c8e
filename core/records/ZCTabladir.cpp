#include "core/records/ZCTabladir.h"

#include "core/records/ZCConjuntoDirs.h"
#include "core/values/Flujo.h"

#include <QHash>
#include <QtEndian>

#include <algorithm>

namespace {

/// Shorter lists are searched in place.
constexpr int kConIndice = 1000;

/// Keeps the numbers for which `f` is true.
template<class F>
void Filtra(QVector<quint32>& dirs, F f)
{
    dirs.erase(std::remove_if(dirs.begin(), dirs.end(), [&](quint32 n) { return !f(n); }), dirs.end());
}

void Ordena(QVector<quint32>& dirs)
{
    if (!std::is_sorted(dirs.cbegin(), dirs.cend()))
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
    void Pon(quint32 n)
    {
        if (!m_dirs.Pon(n))
            ++m_repetidos[n];
    }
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
        OlvidaIndice();
    }
    return *this;
}

const ZCTabladir::Indice& ZCTabladir::GetIndice() const
{
    Indice* indice = m_indice.load(std::memory_order_acquire);
    if (!indice) {
        auto nuevo = new Indice(m_dirs);
        if (m_indice.compare_exchange_strong(indice, nuevo, std::memory_order_acq_rel))
            indice = nuevo;
        else
            delete nuevo;
    }
    return *indice;
}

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
    if (Indice* indice = m_indice.load(std::memory_order_relaxed)) {
        indice->Quita(m_dirs.at(i));
        indice->Pon(n);
    }
    m_dirs[i] = n;
    if ((i && m_dirs.at(i - 1) > n) || (i + 1 < m_dirs.size() && m_dirs.at(i + 1) < n))
        m_ordenado = false;
}

int ZCTabladir::Add(zdir n)
{
    if (Indice* indice = m_indice.load(std::memory_order_relaxed))
        indice->Pon(n);
    int pos = m_dirs.size();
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
    if (m_ordenado || m_dirs.size() >= otra.m_dirs.size()) {
        const ZCConjuntoDirs suyos = ZCConjuntoDirs::De(otra.m_dirs);
        Filtra(m_dirs, [&](quint32 n) { return suyos.Contiene(n); });
    } else {
        const ZCConjuntoDirs mios = ZCConjuntoDirs::De(m_dirs);
        m_dirs = otra.m_dirs;
        Filtra(m_dirs, [&](quint32 n) { return mios.Contiene(n); });
    }
    OlvidaIndice();
    return count();
}

unsigned int ZCTabladir::Anadir(const ZCTabladir& otra, bool comunesDelante)
{
    const QVector<quint32> suyos = otra.m_dirs;
    ZCConjuntoDirs mios = ZCConjuntoDirs::De(m_dirs);
    if (comunesDelante && !m_ordenado) {
        const ZCConjuntoDirs otros = ZCConjuntoDirs::De(suyos);
        std::stable_partition(m_dirs.begin(), m_dirs.end(), [&](quint32 n) { return otros.Contiene(n); });
    }
    const int antes = m_dirs.size();
    m_dirs.reserve(antes + suyos.size());
    for (quint32 n : suyos)
        if (mios.Pon(n))
            m_dirs.append(n);
    const auto nuevos = m_dirs.begin() + antes;
    if ((antes || m_ordenado) && !std::is_sorted(nuevos, m_dirs.end()))
        std::sort(nuevos, m_dirs.end());
    if (m_ordenado)
        std::inplace_merge(m_dirs.begin(), nuevos, m_dirs.end());
    OlvidaIndice();
    return count();
}

unsigned int ZCTabladir::Quitar(const ZCTabladir& otra)
{
    const ZCConjuntoDirs suyos = ZCConjuntoDirs::De(otra.m_dirs);
    Filtra(m_dirs, [&](quint32 n) { return !suyos.Contiene(n); });
    OlvidaIndice();
    return count();
}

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
    const QByteArray bytes = LeeBytes(entrada, qint64(n) * 4);
    const bool bien = entrada.status() == QDataStream::Ok;
    QVector<quint32> dirs(bien ? int(n) : 0);
    qFromBigEndian<quint32>(bytes.constData(), dirs.size(), dirs.data());
    m_ordenado = bien && ordenado;
    SetDirs(dirs);
    return bien;
}

void ZCTabladir::SaveBinary(QDataStream& salida) const
{
    QByteArray bytes(m_dirs.size() * 4, Qt::Uninitialized);
    qToBigEndian<quint32>(m_dirs.constData(), m_dirs.size(), bytes.data());
    salida << quint32(m_dirs.size()) << quint8(m_ordenado);
    salida.writeRawData(bytes.constData(), bytes.size());
}
