/*
 * Does the arithmetic, comparison and whole-number conversion of ZCDecimal. Numbers whose
 * coefficients are small enough are computed directly as 128-bit integers with a power of ten;
 * whatever does not fit, and the special values, goes to the decimal library's __bid128 functions.
 * Both ways must give the same number, digits and sign, so zeros lose their sign on either.
 * ZCDecimalPartes takes numbers apart and puts them together, and the library's flags are
 * collected but not looked at, since errors show only as NaN or infinity.
 */
#include "core/values/ZCDecimal.h"

#include "core/values/ZCDecimalPartes.h"

#include <QCoreApplication>

#include <algorithm>
#include <limits>

using Partes = ZCDecimalPartes;

namespace {

/// Brings the coefficients of two finite numbers to the smaller exponent, which is returned; false when that needs more
/// digits than computing in 128 bits allows.
inline bool Iguala(const ZCDecimal& a, const ZCDecimal& b, u128& ca, u128& cb, int& exponente)
{
    if (!Partes::EsFinito(a) || !Partes::EsFinito(b))
        return false;
    ca = Partes::Coeficiente(a);
    cb = Partes::Coeficiente(b);
    const int ea = Partes::Exponente(a);
    const int eb = Partes::Exponente(b);
    exponente = std::min(ea, eb);
    if (ea == eb)
        return true;
    // The number with the larger exponent is scaled up. For 1.5 + 2 the coefficients 15 and 2
    // become 15 and 20 with exponent -1. After false the outputs may be half filled and must not
    // be used.
    if (ea > eb) {
        if (ea - eb > Partes::kPotenciaCorta || !Partes::EsCorto(a))
            return false;
        ca = Partes::Producto(Partes::Corto(a), ea - eb);
    } else {
        if (eb - ea > Partes::kPotenciaCorta || !Partes::EsCorto(b))
            return false;
        cb = Partes::Producto(Partes::Corto(b), eb - ea);
    }
    return true;
}

ZCDecimal Suma(const ZCDecimal& a, const ZCDecimal& b)
{
    u128 ca, cb;
    int exponente;
    if (Iguala(a, b, ca, cb, exponente)) {
        const bool negativo = Partes::Negativo(a);
        const bool resta = negativo != Partes::Negativo(b);
        // If b is larger in a subtraction, the difference is taken the other way round and the
        // sign flips: 2 + -5 gives c = 3 and a negative result.
        const bool cambia = resta && cb > ca;
        const u128 c = !resta ? ca + cb : cambia ? cb - ca : ca - cb;
        // A larger sum needs rounding, which is left to the library. A zero c gets no sign.
        if (c < Partes::kLimite)
            return Partes::Exacto(c && negativo != cambia, c, exponente);
    }
    _IDEC_flags avisos = 0;
    return Partes::De(__bid128_add(Partes::Bid(a), Partes::Bid(b), Partes::kRedondeo, &avisos));
}

/// A result that is zero reads 0, never -0.
ZCDecimal SinCeroNegativo(const ZCDecimal& x) { return x.IsZero() ? Partes::ConSigno(x, false) : x; }

/// An exact quotient of plain numbers is written out: 200, not 2.0E+2.
ZCDecimal Cociente(bool negativo, u128 c, int exponente, bool llano)
{
    // Writes the exponent out as zeros if 34 digits allow it. 100 / 0.5 arrives as 20 with
    // exponent 1 and becomes 200; a dividend that itself had a positive exponent keeps that form.
    if (exponente > 0 && llano) {
        if (!c)
            return 0;
        if (Partes::Cifras(c) + exponente <= Partes::kCifras)
            return Partes::Exacto(negativo, c * Partes::Potencia(exponente), 0);
    }
    return SinCeroNegativo(Partes::Redondeado(negativo, c, exponente));
}

/// a / b with short coefficients, b not zero: long division by pieces of 19 digits.
ZCDecimal DivideCorto(const ZCDecimal& a, const ZCDecimal& b)
{
    const quint64 divisor = Partes::Corto(b);
    const bool negativo = Partes::Negativo(a) != Partes::Negativo(b);
    const bool llano = Partes::Exponente(a) <= 0;
    const int preferido = Partes::Exponente(a) - Partes::Exponente(b);
    int exponente = preferido;
    u128 c = Partes::Corto(a) / divisor;
    quint64 resto = Partes::Corto(a) % divisor;
    int cifras = Partes::Cifras(c);
    // Each turn brings down up to 19 more digits until nothing remains or there are 34. For 1 / 8
    // the first piece is 1250000000000000000 with exponent -19 and no remainder, which QuitaCeros
    // shortens to 125 with exponent -3.
    while (resto && cifras < Partes::kCifras) {
        const int n = std::min(Partes::kPotenciaCorta, Partes::kCifras - cifras);
        const u128 dividendo = Partes::Producto(resto, n);
        // The remainder is below the divisor, so a piece is below 10^19 and fits in 64 bits. The
        // next remainder fits as well, which is why the low halves are enough to compute it.
        const quint64 trozo = quint64(dividendo / divisor);
        resto = quint64(dividendo) - trozo * divisor;
        c = cifras ? c * quint64(Partes::Potencia(n)) + trozo : trozo;
        cifras = cifras ? cifras + n : Partes::Cifras(c);
        exponente -= n;
    }
    if (!resto) {
        Partes::QuitaCeros(c, exponente, preferido);
        return Cociente(negativo, c, exponente, llano);
    }
    // Comparing the remainder with what is missing to the divisor tells the half without doubling
    // it, which could overflow. In 2 / 3 the remainder 2 is above the missing 1, so the last digit
    // rounds up to 7.
    const quint64 falta = divisor - resto;
    return SinCeroNegativo(Partes::Redondeado(negativo, c, exponente,
                                              resto < falta    ? Partes::MenosDeMedio
                                              : resto == falta ? Partes::Medio
                                                               : Partes::MasDeMedio));
}

int ComparaMagnitud(const Partes& a, const Partes& b)
{
    // From here on a has the larger or the same exponent, so only its coefficient needs scaling.
    if (a.exponente < b.exponente)
        return -ComparaMagnitud(b, a);
    u128 c = a.coeficiente;
    if (const int sobra = a.exponente - b.exponente; sobra && c) {
        // Such a number has more digits than any coefficient of b, so it is larger, and the
        // product below stays within 128 bits. A zero is kept out of this because its exponent
        // says nothing about its size.
        if (Partes::Cifras(c) + sobra > 38)
            return 1;
        c *= Partes::Potencia(sobra);
    }
    return c < b.coeficiente ? -1 : c > b.coeficiente;
}

/// With infinities; 0 with NaN.
int ComparaEspecial(const ZCDecimal& a, const ZCDecimal& b)
{
    _IDEC_flags avisos = 0;
    return __bid128_quiet_greater(Partes::Bid(a), Partes::Bid(b), &avisos) -
           __bid128_quiet_less(Partes::Bid(a), Partes::Bid(b), &avisos);
}

template<class T>
T Entero(const ZCDecimal& x)
{
    u128 c;
    if (!Partes::Entera(x, 0, c))
        return 0;
    const bool negativo = Partes::Negativo(x);
    // Negative numbers reach one further: 2147483648 is too large for qint32, but -2147483648
    // fits. An unsigned type gives 0 for a negative number.
    if (c > u128(std::numeric_limits<T>::max()) + (negativo && std::is_signed_v<T>) ||
        (negativo && !std::is_signed_v<T>))
        return 0;
    // Negated as unsigned, where the lowest value of T does not overflow.
    return negativo ? T(0 - quint64(c)) : T(quint64(c));
}

} // namespace

ZCDecimal ZCDecimal::operator+(const ZCDecimal& otro) const { return Suma(*this, otro); }

ZCDecimal ZCDecimal::operator-(const ZCDecimal& otro) const
{
    return Suma(*this, Partes::ConSigno(otro, !Partes::Negativo(otro)));
}

ZCDecimal ZCDecimal::operator*(const ZCDecimal& otro) const
{
    if (Partes::EsFinito(*this) && Partes::EsFinito(otro) && Partes::EsCorto(*this) && Partes::EsCorto(otro)) {
        // A short coefficient lies entirely in m_bajo, and two of 64 bits cannot overflow 128.
        // Exponents just add up: 1.50 * 2 is 300 with exponent -2, which reads 3.00.
        const u128 c = u128(m_bajo) * otro.m_bajo;
        const bool negativo = c && Partes::Negativo(*this) != Partes::Negativo(otro);
        const int exponente = Partes::Exponente(*this) + Partes::Exponente(otro);
        if (c < Partes::kLimite && exponente >= Partes::kMinExponente && exponente <= Partes::kMaxExponente)
            return Partes::Exacto(negativo, c, exponente);
        return SinCeroNegativo(Partes::Redondeado(negativo, c, exponente));
    }
    _IDEC_flags avisos = 0;
    return SinCeroNegativo(Partes::De(__bid128_mul(Partes::Bid(*this), Partes::Bid(otro), Partes::kRedondeo, &avisos)));
}

ZCDecimal ZCDecimal::operator/(const ZCDecimal& otro) const
{
    // A zero divisor is left to the library, which answers with an infinity or NaN.
    if (Partes::EsFinito(*this) && Partes::EsFinito(otro) && Partes::EsCorto(*this) && Partes::EsCorto(otro) &&
        otro.m_bajo)
        return DivideCorto(*this, otro);
    _IDEC_flags avisos = 0;
    const ZCDecimal x = Partes::De(__bid128_div(Partes::Bid(*this), Partes::Bid(otro), Partes::kRedondeo, &avisos));
    if (!Partes::EsFinito(x) || Partes::Exponente(x) <= 0)
        return SinCeroNegativo(x);
    return Cociente(Partes::Negativo(x), Partes::Coeficiente(x), Partes::Exponente(x), Partes::Exponente(*this) <= 0);
}

ZCDecimal ZCDecimal::operator%(const ZCDecimal& otro) const
{
    u128 ca, cb;
    int exponente;
    // On a common exponent the remainder is that of the coefficients: 7.5 % 2 is 75 % 20 = 15, or
    // 1.5. With ca below the limit the whole quotient cannot exceed 34 digits.
    if (Iguala(*this, otro, ca, cb, exponente) && ca < Partes::kLimite && cb) {
        const u128 c = ca % cb;
        if (c < Partes::kLimite)
            return Partes::Exacto(c && Partes::Negativo(*this), c, exponente);
    }
    _IDEC_flags avisos = 0;
    // Rounded towards zero, so that a quotient just below 10^34 is not lifted to the bound and
    // turned into NaN.
    const BID_UINT128 cociente = __bid128_div(Partes::Bid(*this), Partes::Bid(otro), BID_ROUNDING_TO_ZERO, &avisos);
    if (Partes::EsFinito(*this) && abs(Partes::De(cociente)) >= Partes::Exacto(false, 1, Partes::kCifras))
        return Partes::NaN();
    return SinCeroNegativo(Partes::De(__bid128_fmod(Partes::Bid(*this), Partes::Bid(otro), &avisos)));
}

ZCDecimal ZCDecimal::operator-() const { return Partes::ConSigno(*this, !Partes::Negativo(*this) && !IsZero()); }

bool ZCDecimal::operator==(const ZCDecimal& otro) const
{
    // NaN has to be ruled out first, because Compara gives 0 for it.
    return !Partes::EsNaN(*this) && !Partes::EsNaN(otro) && Compara(otro) == 0;
}

int ZCDecimal::Compara(const ZCDecimal& otro) const
{
    if (!Partes::EsFinito(*this) || !Partes::EsFinito(otro))
        return ComparaEspecial(*this, otro);
    const bool negativo = Partes::Negativo(*this);
    // Zeros are equal whatever their signs.
    if (negativo != Partes::Negativo(otro))
        return IsZero() && otro.IsZero() ? 0 : negativo ? -1 : 1;
    // Sizes order negative numbers backwards: 3 is above 2, so -3 is below -2.
    const int orden = ComparaMagnitud(Partes(*this), Partes(otro));
    return negativo ? -orden : orden;
}

bool ZCDecimal::IsZero() const { return Partes::EsFinito(*this) && !Partes::Coeficiente(*this); }

qint32 ZCDecimal::toInt32() const { return Entero<qint32>(*this); }
quint32 ZCDecimal::toUInt32() const { return Entero<quint32>(*this); }
qint64 ZCDecimal::toInt64() const { return Entero<qint64>(*this); }
quint64 ZCDecimal::toUInt64() const { return Entero<quint64>(*this); }

ZCDecimal abs(const ZCDecimal& x) { return Partes::ConSigno(x, false); }

ZCDecimal modf(const ZCDecimal& x, ZCDecimal* entera)
{
    const ZCDecimal fraccion = x % 1;
    u128 c;
    // -2.75 gives -0.75 and puts -2 in *entera. An infinity goes into *entera itself, while the
    // fraction is NaN.
    if (Partes::EsFinito(fraccion) && Partes::Entera(x, 0, c))
        *entera = Partes::Exacto(c && Partes::Negativo(x), c, 0);
    else
        *entera = Partes::EsInfinito(x) ? x : fraccion;
    return fraccion;
}

ZCDecimal fmod(const ZCDecimal& a, const ZCDecimal& b) { return a % b; }

ZCDecimal logB(const ZCDecimal& x)
{
    if (Partes::EsNaN(x))
        return x;
    // Zero gives minus infinity, an infinity of either sign plus infinity.
    if (!Partes::EsFinito(x) || x.IsZero())
        return Partes::Infinito(x.IsZero());
    // 0.05 is 5 with exponent -2, so the result is -2 + 1 - 1 = -2.
    return Partes::Exponente(x) + Partes::Cifras(Partes::Coeficiente(x)) - 1;
}

void InitDecimalContext()
{
    // The number 1 is enough for the test: its coefficient is in one word and its exponent in the
    // other, so swapped words show.
    const BID_UINT128 uno = __bid128_from_int32(1);
    const BID_UINT128 nuestro = Partes::Bid(1);
    if (uno.w[0] != nuestro.w[0] || uno.w[1] != nuestro.w[1])
        QCoreApplication::exit(-1);
}
