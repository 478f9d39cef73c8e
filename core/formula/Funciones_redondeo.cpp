/*
 * Formula functions that round, divide, compare and draw numbers. Each body reads its arguments
 * from Argumentos by zero-based index, and filasRedondeo ties it to its name in formulas. Rounding
 * to decimals goes through Redondea with different modes; rounding to multiples starts from the
 * remainder that Sobra gives, which Floor, Ceiling and RoundTo correct by one multiple where
 * needed. A bad argument is reported by throwing ErrorParametro with its index.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/NumerosFormula.h"
#include "core/values/ZCDecimalPartes.h"

#include <QRandomGenerator>

namespace {

ZCDato Abs(const Argumentos& a) { return abs(a.Numero(0)); }
ZCDato Round(const Argumentos& a) { return Redondea(a.Numero(0), a.Cuenta(1)); }
ZCDato RoundEven(const Argumentos& a) { return Redondea(a.Numero(0), a.Cuenta(1), AlPar); }
// Drops digits towards zero for either sign: -2.79 with one decimal gives -2.7, not -2.8.
ZCDato Cut(const Argumentos& a) { return Redondea(a.Numero(0), a.Cuenta(1), HaciaCero); }

/// What a number has over the multiple next to zero, with its sign.
ZCDecimal Sobra(const Argumentos& a, ZCDecimal& multiplo)
{
    // The sign of the multiple is dropped, so callers can add or subtract it as a positive step.
    // They may read it only after this call has filled it.
    multiplo = abs(a.Numero(1));
    if (multiplo.IsZero())
        throw ErrorParametro{1};
    return a.Numero(0) % multiplo;
}

ZCDato Floor(const Argumentos& a)
{
    if (!a.Hay(1))
        return Redondea(a.Numero(0), 0, HaciaAbajo);
    ZCDecimal multiplo;
    const ZCDecimal sobra = Sobra(a, multiplo);
    // Taking the remainder off moves towards zero, which is upwards for a negative number, so one
    // more multiple must go. With 5, 7 gives 7 - 2 = 5 and -7 gives -7 + 2 - 5 = -10.
    return a.Numero(0) - sobra - (sobra < 0 ? multiplo : ZCDecimal());
}

ZCDato Ceiling(const Argumentos& a)
{
    if (!a.Hay(1))
        return Redondea(a.Numero(0), 0, HaciaArriba);
    ZCDecimal multiplo;
    const ZCDecimal sobra = Sobra(a, multiplo);
    // The mirror of Floor: with 5, 7 gives 7 - 2 + 5 = 10 and -7 gives -7 + 2 = -5.
    return a.Numero(0) - sobra + (sobra > 0 ? multiplo : ZCDecimal());
}

ZCDato RoundTo(const Argumentos& a)
{
    ZCDecimal multiplo;
    const ZCDecimal sobra = Sobra(a, multiplo);
    const ZCDecimal haciaCero = a.Numero(0) - sobra;
    // Compares the distances to both neighbours without halving the multiple. A tie goes away from
    // zero: with 5, 7.5 gives 10 and -7.5 gives -10.
    if (abs(sobra) < multiplo - abs(sobra))
        return haciaCero;
    return sobra < 0 ? haciaCero - multiplo : haciaCero + multiplo;
}

ZCDato Divide(const Argumentos& a) { return a.Numero(1).IsZero() ? a.Numero(2) : a.Numero(0) / a.Numero(1); }

ZCDato MayorOMenor(const Argumentos& a, bool mayor)
{
    ZCDato extremo = QString();
    for (int i = 0; i < a.size(); ++i) {
        for (ZCDato& valor : a.Lista(i)) {
            if (EsBlanco(valor))
                continue;
            // The first value that is not blank becomes the extreme, and later ones must convert
            // to match it before they are compared. A failure names the argument, not the place
            // within its list.
            if (EsBlanco(extremo)) {
                extremo = valor;
                continue;
            }
            if (!ConvierteComo(extremo, valor))
                throw ErrorParametro{i};
            if (mayor ? valor > extremo : valor < extremo)
                extremo = valor;
        }
    }
    return extremo;
}

ZCDato Min(const Argumentos& a) { return MayorOMenor(a, false); }
ZCDato Max(const Argumentos& a) { return MayorOMenor(a, true); }

ZCDato Random(const Argumentos&)
{
    constexpr int Cifras = 18;
    // The remainder is below the power, so scaling it by -18 digits can give 0 but never 1.
    const quint64 azar = QRandomGenerator::system()->generate64() % quint64(ZCDecimalPartes::Potencia(Cifras));
    return ZCDecimalPartes::Exacto(false, azar, -Cifras);
}

} // namespace

// In a signature, the letters before the colon stand for the parameters in the order the bodies
// index them, the one after it for the result. The number before it says how many must be given.
static const FuncionFormula filasRedondeo[] = {
    {"abs", 1, "n:n", Pura, Cuerpo<Abs>, QT_TRANSLATE_NOOP("ZCCalculador", "x"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor absoluto, sin signo")},
    {"round", 1, "nn:n", Pura, Cuerpo<Round>, QT_TRANSLATE_NOOP("ZCCalculador", "x, decimales"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondeo comercial: 2,5 da 3")},
    {"roundEven", 1, "nn:n", Pura, Cuerpo<RoundEven>, QT_TRANSLATE_NOOP("ZCCalculador", "x, decimales"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondeo a la cifra par: 2,5 da 2")},
    {"cut", 1, "nn:n", Pura, Cuerpo<Cut>, QT_TRANSLATE_NOOP("ZCCalculador", "x, decimales"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Quita los decimales sobrantes sin redondear")},
    {"floor", 1, "nn:n", Pura, Cuerpo<Floor>, QT_TRANSLATE_NOOP("ZCCalculador", "x, múltiplo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea hacia abajo, a múltiplos si se indican")},
    {"ceiling", 1, "nn:n", Pura, Cuerpo<Ceiling>, QT_TRANSLATE_NOOP("ZCCalculador", "x, múltiplo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea hacia arriba, a múltiplos si se indican")},
    {"roundTo", 2, "nn:n", Pura, Cuerpo<RoundTo>, QT_TRANSLATE_NOOP("ZCCalculador", "x, múltiplo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea al múltiplo más cercano")},
    {"divide", 3, "nnn:n", Pura, Cuerpo<Divide>, QT_TRANSLATE_NOOP("ZCCalculador", "dividendo, divisor, siCero"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Divide, con otro valor si el divisor es cero")},
    {"min", 1, "llllll:v", Pura, Cuerpo<Min>,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "El menor de varios valores o listas")},
    {"max", 1, "llllll:v", Pura, Cuerpo<Max>,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "El mayor de varios valores o listas")},
    {"random", 0, ":n", Impura, Cuerpo<Random>, "", QT_TRANSLATE_NOOP("ZCCalculador", "Número al azar entre 0 y 1")},
};

extern const CarpetaFunciones FuncionesRedondeo = {QT_TRANSLATE_NOOP("ZCCalculador", "Números y redondeo"),
                                                   filasRedondeo};
