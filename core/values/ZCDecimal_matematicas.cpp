#include "core/values/ZCDecimal.h"

#include "core/values/ZCDecimalPartes.h"

#include <algorithm>

using Partes = ZCDecimalPartes;

namespace {

/// One operation of the decimal library, rounded to 34 digits.
struct Cifras34
{
    BID_UINT128 n;
    Cifras34(BID_UINT128 x) : n(x) {}
    Cifras34(const ZCDecimal& x) : n(Partes::Bid(x)) {}
    friend Cifras34 operator+(Cifras34 a, Cifras34 b)
    {
        _IDEC_flags f = 0;
        return __bid128_add(a.n, b.n, Partes::kRedondeo, &f);
    }
    friend Cifras34 operator-(Cifras34 a, Cifras34 b)
    {
        _IDEC_flags f = 0;
        return __bid128_sub(a.n, b.n, Partes::kRedondeo, &f);
    }
    friend Cifras34 operator*(Cifras34 a, Cifras34 b)
    {
        _IDEC_flags f = 0;
        return __bid128_mul(a.n, b.n, Partes::kRedondeo, &f);
    }
    friend Cifras34 operator/(Cifras34 a, Cifras34 b)
    {
        _IDEC_flags f = 0;
        return __bid128_div(a.n, b.n, Partes::kRedondeo, &f);
    }
    /// a * b + c, rounded once: gives what a product lost.
    static Cifras34 ProductoMas(Cifras34 a, Cifras34 b, Cifras34 c)
    {
        _IDEC_flags f = 0;
        return __bid128_fma(a.n, b.n, c.n, Partes::kRedondeo, &f);
    }
};

/// A number of some 67 digits: the sum of one of 34 and of what its rounding lost. The digits beyond the 34th are the
/// guard digits of the functions below, whose results are rounded once.
struct Cifras67
{
    Cifras34 alta;
    Cifras34 baja;

    Cifras67(Cifras34 a, Cifras34 b) : alta(a), baja(b) {}
    Cifras67(const ZCDecimal& x) : alta(x), baja(ZCDecimal()) {}
    Cifras67(int n) : Cifras67(ZCDecimal(n)) {}

    static Cifras67 Suma(Cifras34 a, Cifras34 b)
    {
        const Cifras34 s = a + b;
        const Cifras34 parte = s - a;
        return {s, (a - (s - parte)) + (b - parte)};
    }
    friend Cifras67 operator+(const Cifras67& a, const Cifras67& b)
    {
        const Cifras67 s = Suma(a.alta, b.alta);
        const Cifras67 t = Suma(a.baja, b.baja);
        const Cifras67 u = Suma(s.alta, s.baja + t.alta);
        return Suma(u.alta, u.baja + t.baja);
    }
    Cifras67 operator-() const { return {Cifras34(ZCDecimal()) - alta, Cifras34(ZCDecimal()) - baja}; }
    friend Cifras67 operator-(const Cifras67& a, const Cifras67& b) { return a + -b; }
    friend Cifras67 operator*(const Cifras67& a, const Cifras67& b)
    {
        const Cifras34 p = a.alta * b.alta;
        const Cifras34 perdido = Cifras34::ProductoMas(a.alta, b.alta, Cifras34(ZCDecimal()) - p);
        return Suma(p, perdido + (a.alta * b.baja + a.baja * b.alta));
    }
    friend Cifras67 operator/(const Cifras67& a, const Cifras67& b)
    {
        const Cifras34 q = a.alta / b.alta;
        const Cifras67 resto = a - b * Cifras67(q, ZCDecimal());
        return Suma(q, resto.alta / b.alta);
    }
};

ZCDecimal Escala(const ZCDecimal& x, int exponente)
{
    return Partes::Redondeado(Partes::Negativo(x), Partes::Coeficiente(x), qint64(Partes::Exponente(x)) + exponente);
}

const Cifras67& Ln10()
{
    static const Cifras67 valor(ZCDecimal("2.302585092994045684017991454684364"),
                                ZCDecimal("2.076011014886287729760333279009676E-34"));
    return valor;
}

/// The number to 34 digits, times 10^exponente. A result that is exact is written without idle zeros.
ZCDecimal RedondeaCifras(const Cifras67& x, int exponente = 0)
{
    const ZCDecimal alta = Partes::De(x.alta.n);
    const ZCDecimal baja = Partes::De(x.baja.n);
    if (alta.IsZero())
        return 0;
    Partes p(alta);
    const int faltan = Partes::kCifras - Partes::Cifras(p.coeficiente);
    p.coeficiente *= Partes::Potencia(faltan);
    p.exponente -= faltan;

    // What lies below the last digit, in units of that digit. Errors of the computation reach its 25th decimal at most.
    const ZCDecimal resto = Escala(baja, -p.exponente);
    static const ZCDecimal ruido("1E-20");
    if (abs(resto) < ruido) {
        while (p.coeficiente % 10 == 0) {
            p.coeficiente /= 10;
            ++p.exponente;
        }
        p.exponente += exponente;
        if (p.exponente > 0 && Partes::Cifras(p.coeficiente) + p.exponente <= Partes::kCifras) {
            p.coeficiente *= Partes::Potencia(p.exponente);
            p.exponente = 0;
        }
        return Partes::Redondeado(p.negativo, p.coeficiente, p.exponente);
    }
    // Exactly between two numbers: the even one, whatever the noise says.
    static const ZCDecimal medio("0.5");
    if (abs(abs(resto) - medio) < ruido && p.coeficiente & 1)
        p.coeficiente += Partes::Negativo(baja) == p.negativo ? 1 : -1;
    return Partes::Redondeado(p.negativo, p.coeficiente, qint64(p.exponente) + exponente);
}

/// e^x = result * 10^exponente, for x below some 15000.
Cifras67 Exponencial(const Cifras67& x, int& exponente)
{
    exponente = qRound((Partes::De(x.alta.n) / Partes::De(Ln10().alta.n)).toDouble());
    // The series wants a small argument: a 256th of what is left, squared 8 times afterwards. It computes e^r - 1,
    // which keeps the digits of small results.
    const Cifras67 r = (x - Ln10() * Cifras67(exponente)) * Cifras67(ZCDecimal("0.00390625"));
    Cifras67 s(0);
    for (int n = 22; n; --n)
        s = (Cifras67(1) + s) * r / Cifras67(n);
    for (int i = 0; i < 8; ++i)
        s = s * Cifras67(2) + s * s;
    return Cifras67(1) + s;
}

/// ln x = ln m + exponente * ln 10, with m near 1. For finite x above 0.
Cifras67 Logaritmo(const ZCDecimal& x, int& exponente)
{
    exponente = Partes::Exponente(x) + Partes::Cifras(Partes::Coeficiente(x)) - 1;
    ZCDecimal m = Escala(x, -exponente);
    if (m > 3) {
        m = Escala(m, -1);
        ++exponente;
    }
    static const ZCDecimal cerca("0.01");
    if (abs(m - 1) < cerca) {
        // 2 artanh z: the digits of a logarithm near 0 all count, as in powers of 1 plus a small interest.
        const Cifras67 z = (Cifras67(m) - Cifras67(1)) / (Cifras67(m) + Cifras67(1));
        const Cifras67 z2 = z * z;
        Cifras67 s(0);
        for (int n = 29; n > 0; n -= 2)
            s = s * z2 + Cifras67(1) / Cifras67(n);
        return s * z * Cifras67(2);
    }
    // One step of Newton's doubles the digits of the library's result.
    _IDEC_flags avisos = 0;
    const ZCDecimal y = Partes::De(__bid128_log(Partes::Bid(m), Partes::kRedondeo, &avisos));
    int potencia;
    const Cifras67 e = Exponencial(Cifras67(-y), potencia);
    return Cifras67(y) + (Cifras67(m) * e * Cifras67(Escala(1, potencia)) - Cifras67(1));
}

bool EsEnteroImpar(const ZCDecimal& x, bool& impar)
{
    impar = false;
    if (Partes::Exponente(x) >= 0 || x.IsZero()) {
        impar = Partes::Exponente(x) == 0 && (Partes::Coeficiente(x) & 1);
        return true;
    }
    const int n = -Partes::Exponente(x);
    if (n > 38 || Partes::Coeficiente(x) % Partes::Potencia(n))
        return false;
    impar = Partes::Coeficiente(x) / Partes::Potencia(n) & 1;
    return true;
}

/// x^n by multiplication; false as soon as a product does not fit into 34 digits.
bool PotenciaExacta(const ZCDecimal& x, quint64 n, ZCDecimal& resultado)
{
    _IDEC_flags avisos = 0;
    BID_UINT128 base = Partes::Bid(x);
    BID_UINT128 r = Partes::Bid(1);
    for (; !avisos; base = __bid128_mul(base, base, Partes::kRedondeo, &avisos)) {
        if (n & 1)
            r = __bid128_mul(r, base, Partes::kRedondeo, &avisos);
        n >>= 1;
        if (!n)
            break;
    }
    resultado = Partes::De(r);
    return !avisos;
}

} // namespace

ZCDecimal pow(const ZCDecimal& x, const ZCDecimal& y)
{
    if (Partes::EsNaN(x) || Partes::EsNaN(y))
        return Partes::NaN();
    if (y.IsZero())
        return x.IsZero() ? Partes::NaN() : ZCDecimal(1);
    bool impar = false;
    const bool entero = Partes::EsFinito(y) && EsEnteroImpar(y, impar);
    const bool negativo = Partes::Negativo(x) && impar;
    const bool alReves = Partes::Negativo(y);
    if (x.IsZero())
        return alReves ? Partes::Infinito(negativo) : ZCDecimal();
    if (Partes::Negativo(x) && !entero)
        return Partes::NaN();
    if (!Partes::EsFinito(x))
        return alReves ? ZCDecimal() : Partes::Infinito(negativo);
    const ZCDecimal base = abs(x);
    if (!Partes::EsFinito(y))
        return base == 1 ? ZCDecimal(1) : (base > 1) != alReves ? Partes::Infinito(false) : ZCDecimal();

    ZCDecimal potencia;
    const quint64 veces = entero ? abs(y).toUInt64() : 0;
    if (veces && PotenciaExacta(x, veces, potencia))
        return alReves ? ZCDecimal(1) / potencia : potencia;

    int exponente;
    const Cifras67 ln = Logaritmo(base, exponente);
    const Cifras67 total = (ln + Ln10() * Cifras67(exponente)) * Cifras67(y);
    const ZCDecimal tamano = Partes::De(total.alta.n);
    if (abs(tamano) > 15000)
        return tamano > 0 ? Partes::Infinito(negativo) : ZCDecimal();
    const Cifras67 r = Exponencial(total, exponente);
    return Partes::ConSigno(RedondeaCifras(r, exponente), negativo);
}

ZCDecimal exp(const ZCDecimal& x)
{
    static const ZCDecimal e("2.718281828459045235360287471352663");
    return pow(e, x);
}

ZCDecimal sqrt(const ZCDecimal& x)
{
    _IDEC_flags avisos = 0;
    return Partes::De(__bid128_sqrt(Partes::Bid(x), Partes::kRedondeo, &avisos));
}

ZCDecimal log(const ZCDecimal& x)
{
    if (Partes::EsNaN(x) || x.IsZero() || Partes::Negativo(x))
        return x.IsZero() ? Partes::Infinito(true) : Partes::NaN();
    if (!Partes::EsFinito(x))
        return x;
    int exponente;
    const Cifras67 ln = Logaritmo(x, exponente);
    return RedondeaCifras(ln + Ln10() * Cifras67(exponente));
}

ZCDecimal log10(const ZCDecimal& x)
{
    if (Partes::EsNaN(x) || x.IsZero() || Partes::Negativo(x))
        return x.IsZero() ? Partes::Infinito(true) : Partes::NaN();
    if (!Partes::EsFinito(x))
        return x;
    int exponente;
    const Cifras67 ln = Logaritmo(x, exponente);
    return RedondeaCifras(ln / Ln10() + Cifras67(exponente));
}
