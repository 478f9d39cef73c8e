#pragma once

#include "core/values/ZCDecimal.h"

#include <bid_conf.h>
#include <bid_functions.h>

#include <array>

__extension__ typedef unsigned __int128 u128;

/// The inside of a ZCDecimal: coefficient * 10^exponent. For code that computes with the digits themselves or that
/// calls the decimal library, which takes the rounding mode and the address of its flags with every call.
struct ZCDecimalPartes
{
    static constexpr int kMinExponente = -6176;
    static constexpr int kMaxExponente = 6111;
    static constexpr int kCifras = 34;
    static constexpr int kRedondeo = BID_ROUNDING_TO_NEAREST;
    /// 10^34, the first coefficient that is too long.
    static constexpr u128 kLimite = u128(Q_UINT64_C(10000000000000000)) * Q_UINT64_C(1000000000000000000);
    /// The powers of ten up to this one fit into 64 bits.
    static constexpr int kPotenciaCorta = 19;

    /// What rounding cut off, as a part of the last digit kept.
    enum Resto { Nada, MenosDeMedio, Medio, MasDeMedio };

    u128 coeficiente = 0;
    int exponente = 0;
    bool negativo = false;

    static BID_UINT128 Bid(const ZCDecimal& x) { return {{x.m_bajo, x.m_alto}}; }
    static ZCDecimal De(BID_UINT128 x) { return Crudo(x.w[1], x.w[0]); }

    static bool EsFinito(const ZCDecimal& x) { return (x.m_alto & kEspecial) != kEspecial; }
    static bool EsInfinito(const ZCDecimal& x) { return (x.m_alto & kNaN) == kInfinito; }
    static bool EsNaN(const ZCDecimal& x) { return (x.m_alto & kNaN) == kNaN; }
    static ZCDecimal NaN() { return Crudo(kNaN, 0); }
    static ZCDecimal Infinito(bool negativo) { return Crudo(kInfinito | Signo(negativo), 0); }

    /// Only of a finite number.
    explicit ZCDecimalPartes(const ZCDecimal& x)
        : coeficiente(Coeficiente(x)), exponente(Exponente(x)), negativo(Negativo(x))
    {
    }
    ZCDecimalPartes(bool esNegativo, u128 c, int e) : coeficiente(c), exponente(e), negativo(esNegativo) {}

    static bool Negativo(const ZCDecimal& x) { return x.m_alto >> 63; }
    static int Exponente(const ZCDecimal& x) { return int(x.m_alto >> 49 & 0x3FFF) + kMinExponente; }
    static u128 Coeficiente(const ZCDecimal& x) { return u128(x.m_alto & kCoeficienteAlto) << 64 | x.m_bajo; }
    /// The coefficient fits into 64 bits.
    static bool EsCorto(const ZCDecimal& x) { return !(x.m_alto & kCoeficienteAlto); }
    static quint64 Corto(const ZCDecimal& x) { return x.m_bajo; }
    static ZCDecimal ConSigno(const ZCDecimal& x, bool negativo)
    {
        return Crudo((x.m_alto & ~ZCDecimal::kSigno) | Signo(negativo), x.m_bajo);
    }

    /// The parts as they are: at most 34 digits and an exponent in range.
    static ZCDecimal Exacto(bool negativo, u128 c, int e)
    {
        return Crudo(Signo(negativo) | quint64(e - kMinExponente) << 49 | quint64(c >> 64), quint64(c));
    }
    /// Any parts, rounded once to what a number holds; `resto` is what lies below the coefficient.
    static ZCDecimal Redondeado(bool negativo, u128 c, qint64 e, Resto resto = Nada);
    /// Drops the last digits of a coefficient and adds them to the rest.
    static u128 Recorta(u128 c, qint64 cifras, Resto& resto);
    /// Moves trailing zeros from a coefficient into its exponent, up to `hasta`.
    static void QuitaCeros(u128& c, int& exponente, int hasta);
    static u128 Redondea(u128 c, Resto resto) { return c + (resto == MasDeMedio || (resto == Medio && (c & 1))); }

    /// x * 10^decimales, cut to its whole part, without sign; false when that has more than 38 digits or is no number.
    static bool Entera(const ZCDecimal& x, int decimales, u128& c);

    /// 10^n for n up to 38.
    static u128 Potencia(int n) { return kPotencias[n]; }
    /// c * 10^n for n up to 19.
    static u128 Producto(quint64 c, int n) { return u128(c) * quint64(Potencia(n)); }
    /// The number of digits; 0 for 0.
    static int Cifras(u128 c);

private:
    static constexpr quint64 kEspecial = Q_UINT64_C(0x6000000000000000);
    static constexpr quint64 kInfinito = Q_UINT64_C(0x7800000000000000);
    static constexpr quint64 kNaN = Q_UINT64_C(0x7C00000000000000);
    static constexpr quint64 kCoeficienteAlto = Q_UINT64_C(0x0001FFFFFFFFFFFF);

    static constexpr std::array<u128, 39> CalculaPotencias()
    {
        std::array<u128, 39> p{};
        p[0] = 1;
        for (int i = 1; i < 39; ++i)
            p[i] = p[i - 1] * 10;
        return p;
    }
    static const std::array<u128, 39> kPotencias;

    static quint64 Signo(bool negativo) { return quint64(negativo) << 63; }
    static ZCDecimal Crudo(quint64 alto, quint64 bajo)
    {
        ZCDecimal x;
        x.m_alto = alto;
        x.m_bajo = bajo;
        return x;
    }
};

inline constexpr std::array<u128, 39> ZCDecimalPartes::kPotencias = ZCDecimalPartes::CalculaPotencias();

inline int ZCDecimalPartes::Cifras(u128 c)
{
    const quint64 alto = quint64(c >> 64);
    const int bits = alto ? 128 - __builtin_clzll(alto) : quint64(c) ? 64 - __builtin_clzll(quint64(c)) : 0;
    const int cifras = bits * 1233 >> 12;
    return cifras + (c >= kPotencias[cifras]);
}
