#include "core/records/ZCBuscadorIndice.h"

#include "core/records/Claves.h"
#include "core/records/ZCConjuntoDirs.h"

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
        m_entradas->Recorre(desde, hasta, f);
    return true;
}

QByteArray ZCBuscadorIndice::FinDeParte(const QByteArray& parte) const
{
    return m_diseno ? parte.leftJustified(m_diseno->longitud, '\xFF') : parte;
}

bool ZCBuscadorIndice::BusTdLimites(const QByteArray& desde, const QByteArray& hasta, ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    ZCConjuntoDirs vistos;
    return Recorre(desde, hasta, [&](const char*, zdir n) {
        if (!m_diseno->otraTabla || vistos.Pon(n))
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
