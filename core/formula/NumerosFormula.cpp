/*
 * Rounds decimals and writes them as text by working on sign, coefficient and exponent apart.
 * Redondea cuts the surplus digits and lets what was cut decide about the last one kept; TextoFijo
 * rounds through it, and TextoSinExponente goes through TextoFijo. Escrito puts a number together
 * again, so that a zero loses its sign and a positive exponent is written into the digits while
 * there is room.
 */
#include "core/formula/NumerosFormula.h"

#include "core/formula/ArgumentosFormula.h"
#include "core/formula/Funciones.h"
#include "core/formula/TextosFormula.h"
#include "core/values/ZCDecimalPartes.h"

#include <algorithm>
#include <cstdlib>

using Partes = ZCDecimalPartes;

/// As a plain number while that fits.
static ZCDecimal Escrito(bool negativo, u128 c, int exponente)
{
    if (!c)
        return 0;
    if (exponente > 0 && Partes::Cifras(c) + exponente <= Partes::kCifras) {
        c *= Partes::Potencia(exponente);
        exponente = 0;
    }
    return Partes::Redondeado(negativo, c, exponente);
}

ZCDecimal Redondea(const ZCDecimal& x, int decimales, ERedondeo modo)
{
    if (!Partes::EsFinito(x))
        return x;
    const Partes p(x);
    // How many digits have to go: 2.345 has exponent -3, so with 2 decimals one goes; 234 stays
    // with exactly half as the rest, which Comercial makes 2.35 and AlPar 2.34.
    const qint64 sobran = -qint64(decimales) - p.exponente;
    if (sobran <= 0 || !p.coeficiente)
        return x;
    Partes::Resto resto = Partes::Nada;
    u128 c = Partes::Recorta(p.coeficiente, sobran, resto);
    switch (modo) {
    case Comercial: c += resto >= Partes::Medio; break;
    case AlPar: c = Partes::Redondea(c, resto); break;
    case HaciaCero: break;
    case HaciaAbajo: c += resto != Partes::Nada && p.negativo; break;
    case HaciaArriba: c += resto != Partes::Nada && !p.negativo; break;
    }
    // Rounding far to the left of the point can ask for an exponent that no number holds; a
    // coefficient of 0 becomes a plain zero and passes.
    if (c && -decimales > Partes::kMaxExponente)
        throw SinResultado();
    return Escrito(p.negativo, c, -decimales);
}

bool EsEntero(const ZCDecimal& x) { return Redondea(x, 0, HaciaCero) == x; }

ZCDecimal PotenciaDeDiez(int n)
{
    return n >= 0 && n < Partes::kCifras ? Partes::Exacto(false, Partes::Potencia(n), 0)
                                         : Partes::Redondeado(false, 1, n);
}

ZCDecimal SinCerosFinales(const ZCDecimal& x)
{
    if (!Partes::EsFinito(x))
        return x;
    Partes p(x);
    if (p.coeficiente)
        Partes::QuitaCeros(p.coeficiente, p.exponente, Partes::kMaxExponente);
    return Escrito(p.negativo, p.coeficiente, p.exponente);
}

QString TextoSinExponente(const ZCDecimal& x)
{
    constexpr int masCeros = 40; // beyond them nobody reads them
    const QString texto = x.toString();
    if (!texto.contains(QLatin1Char('E')) || std::abs(Partes::Exponente(x)) > masCeros)
        return texto;
    // 1.2E-7 is 12 with exponent -8, so eight decimals write it out in full.
    return TextoFijo(x, std::max(0, -Partes::Exponente(x)));
}

QString TextoFijo(const ZCDecimal& x, int decimales)
{
    if (decimales > MaximoTextoFormula)
        throw SinResultado();
    QString texto = TextoPlano(Redondea(x, decimales));
    if (decimales <= 0)
        return texto;
    int punto = texto.indexOf(QLatin1Char('.'));
    if (punto < 0) {
        punto = texto.size();
        texto += QLatin1Char('.');
    }
    // 2.5 with 3 decimals has its point at 1 and is filled up to 5 characters: 2.500.
    return texto.leftJustified(punto + 1 + decimales, QLatin1Char('0'));
}

int DecimalesDeMoneda(const QString& moneda)
{
    static const char* const sin[] = {"BIF", "CLP", "DJF", "GNF", "ISK", "JPY", "KMF", "KRW",
                                      "PYG", "RWF", "UGX", "VND", "VUV", "XAF", "XOF", "XPF"};
    static const char* const tres[] = {"BHD", "IQD", "JOD", "KWD", "LYD", "OMR", "TND"};
    const auto es = [codigo = moneda.trimmed().toUpper()](const char* c) { return codigo == QLatin1String(c); };
    if (std::any_of(std::begin(sin), std::end(sin), es))
        return 0;
    // A code in neither list, also an empty one, gets 2.
    return std::any_of(std::begin(tres), std::end(tres), es) ? 3 : 2;
}
