/*
 * Keeps keys of one length with their record numbers in sorted blocks of bytes. Localiza finds a
 * place by a binary search over the first entries of the blocks and another within one block. The
 * place may lie behind the last entry of a block: readers pass it through Normal, while Inserta
 * uses it as it is to append there. Between calls no block may be empty, since the search reads
 * the first entry of each.
 */
#include "core/records/ZCIndiceOrdenado.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr size_t maximoBloque = 8192; ///< bytes; an insertion moves half of them

} // namespace

zdir ZCIndiceMemoria::Numero(const Lugar& lugar) const
{
    zdir n;
    std::memcpy(&n, Entrada(lugar) + m_longitud, sizeof n);
    return n;
}

/// Of two keys that begin alike the shorter comes first.
int ZCIndiceMemoria::Compara(const char* entrada, const QByteArray& clave) const
{
    const int n = std::memcmp(entrada, clave.constData(), size_t(qMin(m_longitud, clave.size())));
    return n ? n : m_longitud - clave.size();
}

ZCIndiceMemoria::Lugar ZCIndiceMemoria::Localiza(const QByteArray& clave, bool mayor) const
{
    // With `mayor` equal entries count as lying before as well, so the place found is behind them;
    // without it, it is on them.
    const auto antes = [&](const char* entrada) { return Compara(entrada, clave) < (mayor ? 1 : 0); };
    const auto bloque =
        std::partition_point(m_bloques.cbegin(), m_bloques.cend(), [&](const Bloque& b) { return antes(b.data()); });
    if (bloque == m_bloques.cbegin())
        return {0, 0};
    const Lugar anterior{size_t(bloque - m_bloques.cbegin()) - 1, 0};
    // Entry 0 has already passed the test, so the search begins at 1. Ending at the number of
    // entries means the place behind the last.
    size_t desde = 1, hasta = m_bloques[anterior.bloque].size() / LongitudEntrada();
    while (desde < hasta) {
        const size_t medio = (desde + hasta) / 2;
        if (antes(Entrada({anterior.bloque, medio})))
            desde = medio + 1;
        else
            hasta = medio;
    }
    return {anterior.bloque, desde};
}

ZCIndiceMemoria::Lugar ZCIndiceMemoria::Normal(Lugar lugar) const
{
    if (Existe(lugar) && lugar.entrada * LongitudEntrada() == m_bloques[lugar.bloque].size())
        return {lugar.bloque + 1, 0};
    return lugar;
}

zdir ZCIndiceMemoria::Busca(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada) const
{
    if (m_bloques.empty())
        return 0;
    Lugar lugar = posicion == clPrimera  ? Lugar{0, 0}
                  : posicion == clUltima ? Lugar{m_bloques.size(), 0}
                                         : Normal(Localiza(clave, posicion == clMayor));
    const bool igual = Existe(lugar) && posicion != clPrimera && !Compara(Entrada(lugar), clave);
    // These positions look one entry back. With keys 10, 20 and 30, clIgualOMenor for 25 lands on
    // 30 and steps back to 20; for 20 it stays, and clMenor for 10 finds nothing.
    if (posicion == clUltima || posicion == clMenor || (posicion == clIgualOMenor && !igual)) {
        if (!lugar.bloque && !lugar.entrada)
            return 0;
        if (!lugar.entrada) {
            --lugar.bloque;
            lugar.entrada = m_bloques[lugar.bloque].size() / LongitudEntrada();
        }
        --lugar.entrada;
    }
    if (!Existe(lugar) || (posicion == clIgual && !igual))
        return 0;
    if (hallada)
        *hallada = QByteArray(Entrada(lugar), m_longitud);
    return Numero(lugar);
}

void ZCIndiceMemoria::Recorre(const QByteArray& desde, const QByteArray& hasta,
                              const std::function<bool(const char* clave, zdir n)>& f) const
{
    if (m_bloques.empty())
        return;
    for (Lugar i = Normal(Localiza(desde, false)); Existe(i) && Compara(Entrada(i), hasta) <= 0;
         i = Normal({i.bloque, i.entrada + 1}))
        if (!f(Entrada(i), Numero(i)))
            return;
}

bool ZCIndiceMemoria::Inserta(const QByteArray& clave, zdir n)
{
    if (m_bloques.empty()) {
        m_longitud = clave.size();
        m_bloques.emplace_back();
    } else if (clave.size() != m_longitud) {
        return false;
    }
    const size_t longitud = LongitudEntrada();
    Lugar lugar = m_bloques.front().empty() ? Lugar{0, 0} : Localiza(clave, false);
    // An equal key may be the first entry of the next block while `lugar` is at the end of this
    // one, so the test needs the normalised place.
    const Lugar hay = Normal(lugar);
    if (Existe(hay) && !m_bloques[hay.bloque].empty() && !Compara(Entrada(hay), clave))
        return false;
    if (m_bloques[lugar.bloque].size() + longitud > maximoBloque && m_bloques[lugar.bloque].size() > longitud) {
        // Ascending keys fill their blocks; any others leave room in both halves.
        Bloque& lleno = m_bloques[lugar.bloque];
        const size_t entradas = lleno.size() / longitud;
        // With entries of 16 bytes a block is full at 512. A key behind the last of all leaves 512
        // and opens a new block; any other splits them 256 and 256.
        const size_t quedan =
            lugar.bloque + 1 == m_bloques.size() && lugar.entrada == entradas ? entradas : entradas / 2;
        Bloque resto(lleno.begin() + std::ptrdiff_t(quedan * longitud), lleno.end());
        lleno.resize(quedan * longitud);
        m_bloques.insert(m_bloques.begin() + std::ptrdiff_t(lugar.bloque) + 1, std::move(resto));
        // Place 300 of such a split becomes 44 in the second half; 256 stays at the end of the
        // first. Behind a full block the rest is empty, and the new entry must go there.
        if (lugar.entrada > quedan || quedan == entradas)
            lugar = {lugar.bloque + 1, lugar.entrada - quedan};
    }
    Bloque& bloque = m_bloques[lugar.bloque];
    const auto entrada = bloque.insert(bloque.begin() + std::ptrdiff_t(lugar.entrada * longitud), longitud, '\0');
    std::memcpy(&*entrada, clave.constData(), size_t(m_longitud));
    std::memcpy(&*entrada + m_longitud, &n, sizeof n);
    return true;
}

bool ZCIndiceMemoria::Quita(const QByteArray& clave, zdir n)
{
    if (m_bloques.empty())
        return false;
    const Lugar lugar = Normal(Localiza(clave, false));
    if (!Existe(lugar) || Compara(Entrada(lugar), clave) || Numero(lugar) != n)
        return false;
    Bloque& bloque = m_bloques[lugar.bloque];
    const auto entrada = bloque.begin() + std::ptrdiff_t(lugar.entrada * LongitudEntrada());
    bloque.erase(entrada, entrada + std::ptrdiff_t(LongitudEntrada()));
    // An empty block would have no first entry for Localiza to read. Once the last block is gone,
    // the next insertion may set another key length.
    if (bloque.empty())
        m_bloques.erase(m_bloques.begin() + std::ptrdiff_t(lugar.bloque));
    return true;
}
