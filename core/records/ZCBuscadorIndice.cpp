#include "core/records/ZCBuscadorIndice.h"

#include "core/kinds/Indice.h"
#include "core/records/Claves.h"
#include "core/records/ZCConjuntoDirs.h"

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
    if (Completa(desde, m_diseno->longitud) && Completa(hasta, m_diseno->longitud))
        RecorreValores(desde, hasta, m_diseno->alternativas, m_diseno->lugar, f);
    return true;
}

bool ZCBuscadorIndice::RecorreValores(const QByteArray& desde, const QByteArray& hasta, int p, int pos,
                                      const std::function<bool(const char* clave, zdir n)>& f) const
{
    const auto iguales = [&](int n) { return std::equal(desde.begin(), desde.begin() + n, hasta.begin()); };
    const int partes = m_diseno->EsDePalabras() ? 0 : m_diseno->partes.size();
    int n = 0;
    for (; p < partes && iguales(pos); ++p, pos += n) {
        n = m_diseno->partes.at(p).longitud;
        if (!m_diseno->partes.at(p).sinLlenarEsCero)
            continue;
        const QByteArray nada(n, '\0'), cero = QByteArray(1, '\x80').leftJustified(n, '\0');
        const QByteArray minimo = desde.mid(pos, n), maximo = hasta.mid(pos, n);
        const bool hayCero = minimo <= cero && cero <= maximo;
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

bool ZCBuscadorIndice::BusTdPalabras(const QString& texto, bool todas, ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    if (!IsValid() || !m_diseno->EsDePalabras())
        return false;
    if (!m_entradas->Busca(clPrimera, {}))
        return true;
    bool primera = true;
    for (const QByteArray& palabra : PalabrasParaIndexar(*m_diseno, texto)) {
        ZCTabladir suyos;
        BusTdParte(palabra, suyos);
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
