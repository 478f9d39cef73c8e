#include "clientgui/forms/LetrasDeCampo.h"

#include "core/kinds/Campo.h"
#include "core/values/Empaqueta.h"

/// Capitals and accents that an alphabet folds are no loss.
template<void Ajusta(QString&)>
static bool CabePlegada(QChar c)
{
    QString letra(c);
    Ajusta(letra);
    return !letra.isEmpty() || c == QLatin1Char(' ');
}

ZCLetras LetrasDeCampo(const ZCMapObjeto* campo)
{
    if (!campo || !EsCampoAlfabetico(GetTipoCampo(campo)))
        return {};
    ZCLetras letras{GetLongitudCampoEnMemoria(campo), nullptr};
    switch (GetTipoCampo(campo)) {
    case tcAlfa40: letras.admite = CabePlegada<AjustaStringToAlfa40>; break;
    case tcAlfa64: letras.admite = CabePlegada<AjustaStringToAlfa64>; break;
    case tcAlfa128: letras.admite = [](QChar c) { return GetCodeCharAlfa128(c) >= 0; }; break;
    case tcAlfa256: letras.admite = [](QChar c) { return GetCodeCharAlfa256(c) >= 0; }; break;
    case tcAlfaLatin1: letras.admite = [](QChar c) { return c.unicode() < 256; }; break;
    default: break;
    }
    return letras;
}
