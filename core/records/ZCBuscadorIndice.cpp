/*
 * Searches one index by filling up the limits to whole keys and walking the ordered entries
 * between them. The searches for lists go through Recorre, which hands the limits to
 * RecorreValores; that one splits the range where signed numbers that nobody has filled in have to
 * count as 0. Searches by beginning are ranges whose end is filled with the highest byte.
 * BusTdPalabras cuts a text into words or pieces, looks up each one and joins or crosses the
 * lists.
 */
#include "core/records/ZCBuscadorIndice.h"

#include "core/kinds/Indice.h"
#include "core/records/Claves.h"
#include "core/records/ZCConjuntoDirs.h"

#include <QtEndian>

#include <algorithm>

namespace {

/// False for a key that is longer than those of its index.
bool Completa(QByteArray& clave, int longitud)
{
    if (clave.size() > longitud)
        return false;
    clave = clave.leftJustified(longitud, '\0');
    return true;
}

} // namespace

zdir ZCBuscadorIndice::BusKeyCual(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada) const
{
    QByteArray entera = clave;
    return IsValid() && posicion >= clIgual && posicion <= clUltima && Completa(entera, m_diseno->longitud)
               ? m_entradas->Busca(posicion, entera, hallada)
               : 0;
}

bool ZCBuscadorIndice::Recorre(QByteArray desde, QByteArray hasta,
                               const std::function<bool(const char* clave, zdir n)>& f) const
{
    if (!IsValid())
        return false;
    // A limit that is too long skips the walk, but the answer stays true, as the index is known.
    // The split starts behind the alternative parts, which share the first bytes of the key.
    if (Completa(desde, m_diseno->longitud) && Completa(hasta, m_diseno->longitud))
        RecorreValores(desde, hasta, m_diseno->alternativas, m_diseno->lugar, f);
    return true;
}

// Unfilled numbers have keys of zeros, far from 0 itself, which is 80 00. So a range around 0 is
// walked in three pieces. For a part of two bytes from 7F FE to 80 05 these are 7F FE to 7F FF,
// then 00 00, then 80 00 to 80 05. The last two call this method again for the parts behind, which
// may need a split of their own. Records thus come in the order of values, not of keys.
bool ZCBuscadorIndice::RecorreValores(const QByteArray& desde, const QByteArray& hasta, int p, int pos,
                                      const std::function<bool(const char* clave, zdir n)>& f) const
{
    const auto iguales = [&](int n) { return std::equal(desde.begin(), desde.begin() + n, hasta.begin()); };
    const int partes = m_diseno->EsDePalabras() ? 0 : m_diseno->partes.size();
    int n = 0;
    // A part can be split only while both limits have the same bytes before it; once they differ,
    // its own bytes no longer bound it for all keys between.
    for (; p < partes && iguales(pos); ++p, pos += n) {
        n = m_diseno->partes.at(p).longitud;
        if (!m_diseno->partes.at(p).sinLlenarEsCero)
            continue;
        const QByteArray nada(n, '\0'), cero = QByteArray(1, '\x80').leftJustified(n, '\0');
        const QByteArray minimo = desde.mid(pos, n), maximo = hasta.mid(pos, n);
        const bool hayCero = minimo <= cero && cero <= maximo;
        // A range without 0 needs no split, except when an empty lower limit would let the
        // unfilled keys in below a negative upper one. Two empty limits ask for just those keys.
        if (!hayCero && (minimo != nada || maximo == nada))
            continue;
        const auto clave = [&, antes = desde.left(pos)](const QByteArray& valor, const QByteArray& detras, char fin) {
            return QByteArray(antes + valor + detras).leftJustified(desde.size(), fin);
        };
        // The negative ones, those that nobody has filled in, and the rest.
        if (minimo < cero && !RecorreValores(minimo == nada ? clave(nada.left(n - 1), "\1", '\0') : desde,
                                             qMin(hasta, clave("\x7F", {}, '\xFF')), partes, 0, f))
            return false;
        if (!hayCero)
            return true;
        const int resto = pos + n;
        // The parts behind are bounded only on the side where the limit is exactly 0; on the other
        // side every continuation lies within the range.
        return RecorreValores(clave(nada, minimo == cero ? desde.mid(resto) : QByteArray(), '\0'),
                              clave(nada, maximo == cero ? hasta.mid(resto) : QByteArray(), '\xFF'), p + 1, resto, f) &&
               RecorreValores(qMax(desde, clave(cero, {}, '\0')), hasta, p + 1, resto, f);
    }
    bool sigue = true;
    m_entradas->Recorre(desde, hasta, [&](const char* clave, zdir dir) { return sigue = f(clave, dir); });
    return sigue;
}

QByteArray ZCBuscadorIndice::FinDeParte(const QByteArray& parte) const
{
    return m_diseno ? parte.leftJustified(m_diseno->longitud, '\xFF') : parte;
}

bool ZCBuscadorIndice::BusTdLimites(const QByteArray& desde, const QByteArray& hasta, ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    ZCConjuntoDirs vistos;
    // In these indexes of the table's own records a record has one key at most, so it cannot come
    // twice and the set is not asked.
    const bool unaClave =
        m_diseno && !m_diseno->otraTabla && (m_diseno->tipo == tiClaveUnica || m_diseno->tipo == tiAceptaRepetidas);
    return Recorre(desde, hasta, [&](const char*, zdir n) {
        if (unaClave || vistos.Pon(n))
            lista.Add(n);
        return true;
    });
}

bool ZCBuscadorIndice::BusTkLimites(const QByteArray& desde, const QByteArray& hasta, ZCKeydirArray& claves) const
{
    claves = m_diseno ? ZCKeydirArray(m_diseno->tipo, m_diseno->longitud) : ZCKeydirArray();
    return Recorre(desde, hasta, [&claves](const char* clave, zdir n) {
        claves.Add(clave, n);
        return true;
    });
}

bool ZCBuscadorIndice::BusTdParte(const QByteArray& parte, ZCTabladir& lista) const
{
    return BusTdLimites(parte, FinDeParte(parte), lista);
}

bool ZCBuscadorIndice::BusTkParte(const QByteArray& parte, ZCKeydirArray& claves) const
{
    return BusTkLimites(parte, FinDeParte(parte), claves);
}

bool ZCBuscadorIndice::HayParte(const QByteArray& parte) const
{
    bool hay = false;
    Recorre(parte, FinDeParte(parte), [&hay](const char*, zdir) {
        hay = true;
        return false;
    });
    return hay;
}

/// A piece is a number of three letters, the first of which counts most. Those that a shorter one lacks are 0.
static constexpr int letrasDeTrozo = 40;

// Needs a key of at least two bytes. The highest piece, 39 * 1600 + 39 * 40 + 39 = 63999, still
// fits into 16 bits.
static quint16 NumeroDeTrozo(const QByteArray& clave) { return qFromBigEndian<quint16>(clave.constData()); }

/// As pieces overlap, most places of a letter are the first one of some piece. The last letters of a word are not.
void ZCBuscadorIndice::BusTdLetras(quint16 trozo, ZCTabladir& lista) const
{
    // Letters 3 and 5 make the piece 3 * 1600 + 5 * 40 = 5000, so letras is 125. The first round
    // walks 5000 to 5039, the pieces that begin with them; the second walks 125, 1725, 3325 and so
    // on, the 40 that end with them. A single letter takes three rounds with 1 + 40 + 1600 walks.
    const bool dos = trozo % (letrasDeTrozo * letrasDeTrozo);
    const int letras = trozo / (dos ? letrasDeTrozo : letrasDeTrozo * letrasDeTrozo);
    const int cuantas = dos ? letrasDeTrozo * letrasDeTrozo : letrasDeTrozo;
    const auto clave = [](int n) {
        QByteArray bytes(2, '\0');
        qToBigEndian(quint16(n), bytes.data());
        return bytes;
    };
    ZCConjuntoDirs vistos;
    QVector<quint32> dirs;
    // What may stand before the letters, and behind them.
    int antes = 1;
    for (int detras = letrasDeTrozo * letrasDeTrozo * letrasDeTrozo / cuantas; detras; detras /= letrasDeTrozo) {
        for (int n = 0; n < antes; ++n) {
            const int primero = (n * cuantas + letras) * detras;
            Recorre(clave(primero), FinDeParte(clave(primero + detras - 1)), [&](const char*, zdir dir) {
                if (vistos.Pon(dir))
                    dirs.append(dir);
                return true;
            });
        }
        antes *= letrasDeTrozo;
    }
    // The walks deliver the records by piece; the list gets them by ascending number.
    std::sort(dirs.begin(), dirs.end());
    lista.SetDirs(dirs);
}

bool ZCBuscadorIndice::BusTdPalabras(const QString& texto, bool todas, ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    if (!IsValid() || !m_diseno->EsDePalabras())
        return false;
    // An index without entries answers true with an empty list, unlike one that has entries but
    // none for the text.
    if (!m_entradas->Busca(clPrimera, {}))
        return true;
    const bool trozos = m_diseno->tipo == tiTrozosDePalabras;
    QVector<QByteArray> palabras = PalabrasParaIndexar(*m_diseno, texto);
    const auto faltan = [](const QByteArray& trozo) {
        // Counts the letters that a piece lacks: 5000 gives 1, 4800 gives 2 and 5001 gives 0.
        const int numero = NumeroDeTrozo(trozo);
        return !(numero % letrasDeTrozo) + !(numero % (letrasDeTrozo * letrasDeTrozo));
    };
    if (trozos) // the short ones take long, and seldom leave out what the others have found
        std::stable_sort(palabras.begin(), palabras.end(),
                         [&](const QByteArray& a, const QByteArray& b) { return faltan(a) < faltan(b); });
    bool primera = true;
    for (const QByteArray& palabra : qAsConst(palabras)) {
        ZCTabladir suyos;
        if (trozos && faltan(palabra))
            BusTdLetras(NumeroDeTrozo(palabra), suyos);
        else
            BusTdParte(palabra, suyos);
        // The first list has to be added even when all words are wanted, since crossing it with
        // the empty list would leave nothing.
        if (todas && !primera)
            lista.Cruzar(suyos);
        else
            lista.Anadir(suyos, false);
        primera = false;
        if (todas && !lista.count())
            break;
    }
    return lista.count();
}
