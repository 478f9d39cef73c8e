#pragma once

#include "core/values/ZCDecimal.h"

#include <QString>

// Numbers as built-in functions round and write them. All 34 digits take part, and a zero has no sign.

enum ERedondeo {
    Comercial, ///< half away from zero: 2.5 gives 3, -2.5 gives -3
    AlPar,     ///< half to the even digit
    HaciaCero,
    HaciaAbajo,
    HaciaArriba
};

/// `decimales` below 0 rounds to tens, hundreds ... What has no more decimals, or is no number, stays as it is.
ZCDecimal Redondea(const ZCDecimal&, int decimales, ERedondeo = Comercial);
inline ZCDecimal EnCentimos(const ZCDecimal& x) { return Redondea(x, 2); }

bool EsEntero(const ZCDecimal&);
/// 10^n
ZCDecimal PotenciaDeDiez(int n);
/// 0.5 for 0.5000: what the decimal library computes fills all digits.
ZCDecimal SinCerosFinales(const ZCDecimal&);
/// As the number tells itself, but written out: 0.00000012, not 1.2E-7.
QString TextoSinExponente(const ZCDecimal&);
/// With exactly that many decimals, rounded, with a point and no exponent.
QString TextoFijo(const ZCDecimal&, int decimales);

/// Of a currency's code: EUR 2, JPY 0, KWD 3.
int DecimalesDeMoneda(const QString& moneda);
