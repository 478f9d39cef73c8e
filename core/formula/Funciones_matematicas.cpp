/*
 * Numeric formula functions work on decimals here, and the trigonometric ones go through thin
 * wrappers around the 128-bit decimal library instead of binary floating point. Each body reads
 * its numbers from the arguments and returns one value. A wrong argument throws ErrorParametro
 * with its index, while a calculation without an answer, such as a zero width, throws
 * SinResultado. The great-circle distance is built from the same sine, cosine and angle helpers as
 * the simple functions, all in radians.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/NumerosFormula.h"
#include "core/values/ZCDecimalPartes.h"

namespace {

constexpr int Redondeo = BID_ROUNDING_TO_NEAREST;

// Built on the first call and shared by later ones. Its 34 digits are as many as a 128-bit decimal
// holds.
const ZCDecimal& NumeroPi()
{
    static const ZCDecimal pi("3.141592653589793238462643383279503");
    return pi;
}

ZCDecimal Seno(const ZCDecimal& x)
{
    // The library demands a place for its status flags. Each call starts with its own zero, so
    // nothing carries over from an earlier one.
    _IDEC_flags avisos = 0;
    return SinCerosFinales(ZCDecimalPartes::De(__bid128_sin(ZCDecimalPartes::Bid(x), Redondeo, &avisos)));
}

ZCDecimal Coseno(const ZCDecimal& x)
{
    _IDEC_flags avisos = 0;
    return SinCerosFinales(ZCDecimalPartes::De(__bid128_cos(ZCDecimalPartes::Bid(x), Redondeo, &avisos)));
}

// Takes y before x, and uses both signs to find the quadrant: (1, -1) gives three quarters of pi,
// where the quotient -1 alone would give minus a quarter.
ZCDecimal Angulo(const ZCDecimal& y, const ZCDecimal& x)
{
    _IDEC_flags avisos = 0;
    return SinCerosFinales(
        ZCDecimalPartes::De(__bid128_atan2(ZCDecimalPartes::Bid(y), ZCDecimalPartes::Bid(x), Redondeo, &avisos)));
}

ZCDato Power(const Argumentos& a) { return pow(a.Numero(0), a.Numero(1)); }
ZCDato Sqrt(const Argumentos& a) { return SinCerosFinales(sqrt(a.Numero(0))); }
ZCDato Exp(const Argumentos& a) { return exp(a.Numero(0)); }
ZCDato Ln(const Argumentos& a) { return log(a.Numero(0)); }

ZCDato Log(const Argumentos& a)
{
    if (!a.Hay(1))
        return log10(a.Numero(0));
    // A base of 1 has logarithm 0 and would be a division by zero below; a base of 0 or less has
    // no real logarithm.
    if (a.Numero(1) <= 0 || a.Numero(1) == 1)
        throw ErrorParametro{1};
    const ZCDecimal logaritmo = log(a.Numero(0)) / log(a.Numero(1));
    // The quotient of two rounded numbers may miss a whole one by its last digit.
    if (ZCDecimalPartes::EsFinito(logaritmo)) {
        // The whole number is taken only when raising the base to it gives back x exactly. For x =
        // 8 and base 2, a quotient of 2.99...9 rounds to 3, and 2 to the 3rd is 8, so 3 is
        // returned. For x = 9 the 3 fails, as 8 is not 9, and the quotient stands.
        const ZCDecimal entero = Redondea(logaritmo, 0);
        if (entero != logaritmo && pow(a.Numero(1), entero) == a.Numero(0))
            return entero;
    }
    return logaritmo;
}

ZCDato Pi(const Argumentos&) { return NumeroPi(); }
ZCDato Sin(const Argumentos& a) { return Seno(a.Numero(0)); }
ZCDato Cos(const Argumentos& a) { return Coseno(a.Numero(0)); }

ZCDato Tan(const Argumentos& a)
{
    _IDEC_flags avisos = 0;
    return SinCerosFinales(ZCDecimalPartes::De(__bid128_tan(ZCDecimalPartes::Bid(a.Numero(0)), Redondeo, &avisos)));
}

ZCDato ArcTan(const Argumentos& a)
{
    // With x left out it is 1, which makes this the plain arctangent of y. The point (0, 0) has no
    // direction, so it is refused here before atan2 would answer for it.
    const ZCDecimal x = a.Numero(1, 1);
    if (x.IsZero() && a.Numero(0).IsZero())
        throw SinResultado();
    return Angulo(a.Numero(0), x);
}

ZCDato Interpolate(const Argumentos& a)
{
    const ZCDecimal ancho = a.Numero(3) - a.Numero(1);
    if (ancho.IsZero())
        throw SinResultado();
    // Multiplying before dividing leaves the rounding of the quotient to the end: a third of the
    // way from 0 to 3 is 1 * 3 / 3 = 1, where 1 / 3 * 3 would give 0.99...9. An x outside the two
    // points is not held back and continues the line.
    return a.Numero(2) + (a.Numero(0) - a.Numero(1)) * (a.Numero(4) - a.Numero(2)) / ancho;
}

ZCDato GeoDistance(const Argumentos& a)
{
    // Even indexes are latitudes, up to 90 either way, and odd ones longitudes, up to 180. The
    // limits themselves are allowed.
    for (int i = 0; i < 4; ++i) {
        if (abs(a.Numero(i)) > (i % 2 ? 180 : 90))
            throw ErrorParametro{i};
    }
    static const ZCDecimal diametro = ZCDecimal("6371.0088") * 2;
    const auto radianes = [](const ZCDecimal& grados) { return grados * NumeroPi() / 180; };
    // This and the next hold the sine of half a difference, not an angle. Both get squared in h,
    // so the sign does not matter, nor does crossing the 180 meridian: from 179 to -179 half the
    // difference is -179 degrees, with the same squared sine as 1 degree.
    const ZCDecimal latitud = Seno(radianes(a.Numero(2) - a.Numero(0)) / 2);
    const ZCDecimal longitud = Seno(radianes(a.Numero(3) - a.Numero(1)) / 2);
    // The haversine formula: h runs from 0 for one place to 1 for opposite ones. From (0, 0) to
    // (0, 90) h is 0.5, the angle is pi / 4, and 12742.0176 km times that rounds to 10007.6.
    const ZCDecimal h =
        latitud * latitud + Coseno(radianes(a.Numero(0))) * Coseno(radianes(a.Numero(2))) * longitud * longitud;
    // Of two places that are opposite each other h may come out as a little more than 1.
    return Redondea(diametro * Angulo(sqrt(h), sqrt(h < 1 ? ZCDecimal(1) - h : ZCDecimal())), 1);
}

} // namespace

// Where the number is below the count of letters, the body supplies the rest itself: log asks
// Hay(1), and arcTan reads its second number with a default of 1.
static const FuncionFormula filasMatematicas[] = {
    {"power", 2, "nn:n", Pura, Cuerpo<Power>, QT_TRANSLATE_NOOP("ZCCalculador", "base, exponente"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Potencia: base elevada a exponente")},
    {"sqrt", 1, "n:n", Pura, Cuerpo<Sqrt>, QT_TRANSLATE_NOOP("ZCCalculador", "x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Raíz cuadrada")},
    {"exp", 1, "n:n", Pura, Cuerpo<Exp>, QT_TRANSLATE_NOOP("ZCCalculador", "x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Número e elevado a x")},
    {"ln", 1, "n:n", Pura, Cuerpo<Ln>, QT_TRANSLATE_NOOP("ZCCalculador", "x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Logaritmo natural")},
    {"log", 1, "nn:n", Pura, Cuerpo<Log>, QT_TRANSLATE_NOOP("ZCCalculador", "x, base"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Logaritmo decimal o de otra base")},
    {"pi", 0, ":n", Pura, Cuerpo<Pi>, "", QT_TRANSLATE_NOOP("ZCCalculador", "Número pi")},
    {"sin", 1, "n:n", Pura, Cuerpo<Sin>, QT_TRANSLATE_NOOP("ZCCalculador", "ángulo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Seno (radianes)")},
    {"cos", 1, "n:n", Pura, Cuerpo<Cos>, QT_TRANSLATE_NOOP("ZCCalculador", "ángulo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Coseno (radianes)")},
    {"tan", 1, "n:n", Pura, Cuerpo<Tan>, QT_TRANSLATE_NOOP("ZCCalculador", "ángulo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tangente (radianes)")},
    {"arcTan", 1, "nn:n", Pura, Cuerpo<ArcTan>, QT_TRANSLATE_NOOP("ZCCalculador", "y, x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Ángulo de una tangente (radianes)")},
    {"interpolate", 5, "nnnnn:n", Pura, Cuerpo<Interpolate>, QT_TRANSLATE_NOOP("ZCCalculador", "x, x1, y1, x2, y2"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor intermedio entre dos puntos")},
    {"geoDistance", 4, "nnnn:n", Pura, Cuerpo<GeoDistance>,
     QT_TRANSLATE_NOOP("ZCCalculador", "latitud1, longitud1, latitud2, longitud2"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Distancia en km entre dos lugares")},
};

extern const CarpetaFunciones FuncionesMatematicas = {QT_TRANSLATE_NOOP("ZCCalculador", "Matemáticas"),
                                                      filasMatematicas};
