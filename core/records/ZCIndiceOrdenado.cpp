#include "core/records/ZCIndiceOrdenado.h"

zdir ZCIndiceMemoria::Busca(EPosicionClave posicion, const QByteArray& bytes, QByteArray* hallada) const
{
    if (m_claves.empty())
        return 0;
    const ZCKey clave(bytes);
    auto i = posicion == clPrimera  ? m_claves.cbegin()
             : posicion == clUltima ? m_claves.cend()
             : posicion == clMayor  ? m_claves.upper_bound(clave)
                                    : m_claves.lower_bound(clave);
    const bool igual = i != m_claves.cend() && i->first == clave;
    if (posicion == clUltima || posicion == clMenor || (posicion == clIgualOMenor && !igual)) {
        if (i == m_claves.cbegin())
            return 0;
        --i;
    }
    if (i == m_claves.cend() || (posicion == clIgual && !igual))
        return 0;
    if (hallada)
        *hallada = i->first.GetBytes();
    return i->second;
}

void ZCIndiceMemoria::Recorre(const QByteArray& desde, const QByteArray& hasta,
                              const std::function<bool(const char* clave, zdir n)>& f) const
{
    const ZCKey fin(hasta);
    for (auto i = m_claves.lower_bound(ZCKey(desde)); i != m_claves.cend() && i->first <= fin; ++i)
        if (!f(i->first.data(), i->second))
            return;
}

bool ZCIndiceMemoria::Inserta(const QByteArray& clave, zdir n) { return m_claves.insert({ZCKey(clave), n}).second; }

bool ZCIndiceMemoria::Quita(const QByteArray& clave, zdir n)
{
    const auto i = m_claves.find(ZCKey(clave));
    if (i == m_claves.end() || i->second != n)
        return false;
    m_claves.erase(i);
    return true;
}
