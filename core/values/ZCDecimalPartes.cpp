/*
 * Brings a computed coefficient and exponent into the 34 digits and exponent range of a decimal.
 * Redondeado lets Recorta drop surplus digits and classify what was cut, rounds once with ties to
 * even, then packs the parts. QuitaCeros and Entera shift digits against the exponent, Entera by
 * plain truncation.
 */
#include "core/values/ZCDecimalPartes.h"

#include <algorithm>

u128 ZCDecimalPartes::Recorta(u128 c, qint64 cifras, Resto& resto)
{
    if (cifras <= 0)
        return c;
    if (cifras > 38) {
        resto = c || resto ? MenosDeMedio : Nada;
        return 0;
    }
    const u128 potencia = Potencia(int(cifras));
    const u128 quitado = c % potencia;
    const u128 medio = potencia / 2;
    // An older rest lies below these digits, so it only breaks ties: 1250 less two digits gives 12
    // and Medio, but MasDeMedio if something was cut before.
    if (quitado == medio)
        resto = resto ? MasDeMedio : Medio;
    else if (quitado > medio)
        resto = MasDeMedio;
    else
        resto = quitado || resto ? MenosDeMedio : Nada;
    return c / potencia;
}

ZCDecimal ZCDecimalPartes::Redondeado(bool negativo, u128 c, qint64 e, Resto resto)
{
    const qint64 sobran = std::max<qint64>(Cifras(c) - kCifras, kMinExponente - e);
    if (sobran > 0) {
        c = Recorta(c, sobran, resto);
        e += sobran;
    }
    c = Redondea(c, resto);
    // Rounding up 34 nines gives 10^34, which divides exactly.
    if (c == kLimite) {
        c /= 10;
        ++e;
    }
    if (e > kMaxExponente) {
        const qint64 ceros = e - kMaxExponente;
        if (c && Cifras(c) + ceros > kCifras)
            return Infinito(negativo);
        if (c)
            c *= Potencia(int(ceros));
        e = kMaxExponente;
    }
    return Exacto(negativo, c, int(e));
}

void ZCDecimalPartes::QuitaCeros(u128& c, int& exponente, int hasta)
{
    // Seven zeros go as 4, 2 and 1. A zero coefficient always divides, so its exponent climbs to
    // hasta.
    for (int n = 16; n; n /= 2) {
        while (exponente + n <= hasta) {
            const quint64 p = quint64(Potencia(n));
            if (c >> 64 ? c % p != 0 : quint64(c) % p != 0)
                break;
            c = c >> 64 ? c / p : quint64(c) / p;
            exponente += n;
        }
    }
}

bool ZCDecimalPartes::Entera(const ZCDecimal& x, int decimales, u128& c)
{
    if (!EsFinito(x))
        return false;
    c = Coeficiente(x);
    const int e = Exponente(x) + decimales;
    if (e > 0 && c) {
        if (Cifras(c) + e > 38)
            return false;
        c *= Potencia(e);
    } else if (e < 0) {
        if (EsCorto(x))
            c = -e > kPotenciaCorta ? 0 : quint64(c) / quint64(Potencia(-e));
        else
            c = -e > 38 ? 0 : c / Potencia(-e);
    }
    return true;
}
