/*
 * Works out prices, margins, taxes, stock quantities and shares of amounts for formulas. The
 * bodies read their Argumentos by position and return a value or throw, as with ErrorParametro and
 * the index of the argument at fault. They do not call one another; what some have in common is in
 * Diferencia, Unidades and Desviaciones. SplitAmount and Allocate count in whole units of the last
 * decimal, so that their parts add up to the rounded amount again. The table at the end ties the
 * bodies to their formula names, and FuncionesComercio hands it out.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/NumerosFormula.h"
#include "core/values/ZCDecimalPartes.h"

#include <algorithm>
#include <limits>
#include <numeric>
#include <vector>

namespace {

ZCDato RoundMoney(const Argumentos& a) { return Redondea(a.Numero(0), DecimalesDeMoneda(a.Texto(1, "EUR"))); }
// The total already holds the tax, so the rate is taken over rate + 100: 121 at 21 gives 121 * 21
// / 121 = 21.
ZCDato IncludedTax(const Argumentos& a) { return EnCentimos(a.Numero(0) * a.Numero(1) / (a.Numero(1) + 100)); }

// Each discount applies to what the one before has left, so they do not add up: 100 with 10 and 10
// gives 90, then 81, not 80. The result is not rounded.
ZCDato NetPrice(const Argumentos& a)
{
    ZCDecimal precio = a.Numero(0);
    for (int i = 1; i < a.size(); ++i)
        precio = precio * (ZCDecimal(100) - a.Numero(i)) / 100;
    return precio;
}

/// How much more the second is than the first, in % of a third; 0 when that is 0.
ZCDecimal Diferencia(const ZCDecimal& uno, const ZCDecimal& otro, const ZCDecimal& base)
{
    return base.IsZero() ? ZCDecimal() : (otro - uno) * 100 / base;
}

// The base is the sale and not the cost: 60 sold at 100 is a margin of 40.
ZCDato Margin(const Argumentos& a) { return Diferencia(a.Numero(0), a.Numero(1), a.Numero(1)); }
// Of a loss that becomes smaller the change is an increase.
ZCDato PercentChange(const Argumentos& a) { return Diferencia(a.Numero(0), a.Numero(1), abs(a.Numero(0))); }

// Inverse of Margin: a cost of 60 with 40 % gives 6000 / 60 = 100. At 100 % the divisor would be
// zero and above it the price negative, hence the limit.
ZCDato PriceFromMargin(const Argumentos& a)
{
    if (a.Numero(1) >= 100)
        throw ErrorParametro{1};
    return a.Numero(0) * 100 / (ZCDecimal(100) - a.Numero(1));
}

/// An amount as whole units of its last decimal, which can be shared out without a rest. Parts of a negative amount are
/// those of the positive one with the sign changed.
struct Unidades
{
    ZCDecimal total;
    ZCDecimal unidad;

    // The sign goes into unidad and total is never negative: -10 with two decimals becomes total
    // 1000 and unidad -0.01. Callers share out total and multiply by unidad at the end.
    Unidades(const Argumentos& a, int posicionDecimales)
    {
        const int decimales = a.Entero(posicionDecimales, 0, ZCDecimalPartes::kCifras, 2);
        unidad = PotenciaDeDiez(-decimales);
        total = abs(Redondea(a.Numero(0), decimales)) * PotenciaDeDiez(decimales);
        // The count of units has to stay below this power of ten, or there is no result.
        if (total >= PotenciaDeDiez(ZCDecimalPartes::kCifras))
            throw SinResultado();
        if (a.Numero(0) < 0)
            unidad = -unidad;
    }
};

ZCDato SplitAmount(const Argumentos& a)
{
    // Read before numero, whose upper limit it is.
    const int partes = a.Entero(1, 1, std::numeric_limits<int>::max());
    const int numero = a.Entero(2, 1, partes);
    const Unidades importe(a, 3);
    const ZCDecimal sobran = importe.total % partes;
    // The units left over go one by one to the first parts. 100 in 3 is 10000 units with 1 over:
    // part 1 gets 3334 units, 33.34, and the other two 33.33. Taking sobran off first makes the
    // division come out whole.
    return ((importe.total - sobran) / partes + (sobran >= numero ? 1 : 0)) * importe.unidad;
}

// Shares by largest remainder. 1.00 by weights 1, 2, 3 is 100 units over a sum of 6: whole parts
// 16, 33, 50 and rests 4, 2, 0. One unit is over and goes to the first, which gives 0.17, 0.33 and
// 0.50.
ZCDato Allocate(const Argumentos& a)
{
    const QVector<ZCDecimal> pesos = a.NumerosEnOrden(1);
    const ZCDecimal suma = std::accumulate(pesos.begin(), pesos.end(), ZCDecimal());
    // The sum is the divisor below, and with a negative weight the rests could no longer be ranked
    // as shares.
    if (suma.IsZero() || std::any_of(pesos.begin(), pesos.end(), [](const ZCDecimal& peso) { return peso < 0; }))
        throw ErrorParametro{1};
    // Counted from 1 in the formula, from 0 here.
    const int numero = a.Entero(2, 1, pesos.size()) - 1;
    const Unidades importe(a, 3);

    std::vector<ZCDecimal> restos;
    ZCDecimal parte, sobran = importe.total;
    // All weights are gone through though one part is asked for, because sobran and the order of
    // the rests depend on every one.
    for (int i = 0; i < pesos.size(); ++i) {
        const ZCDecimal producto = importe.total * pesos.at(i);
        restos.push_back(producto % suma);
        const ZCDecimal enteras = (producto - restos.back()) / suma;
        sobran -= enteras;
        if (i == numero)
            parte = enteras;
    }
    // Those that are over go to the largest rests, among equals to the first.
    const ZCDecimal& resto = restos[std::size_t(numero)];
    int delante = 0;
    // Counts the parts served before this one. The tie rule gives each part a place of its own, so
    // separate calls for each number hand out exactly sobran units.
    for (int i = 0; i < pesos.size(); ++i)
        delante += restos[std::size_t(i)] > resto || (i < numero && restos[std::size_t(i)] == resto);
    return (parte + (sobran > delante ? 1 : 0)) * importe.unidad;
}

// Each limit is where a band begins, and its rate holds up to the next limit or, for the last,
// without end. Limits 0 and 1000 with rates 10 and 20 and a base of 1500 give (1000 * 10 + 500 *
// 20) / 100 = 200. A base not above the first limit gives 0.
ZCDato Progressive(const Argumentos& a)
{
    const ZCDecimal& base = a.Numero(0);
    const QVector<ZCDecimal> limites = a.Numeros(1), tipos = a.Numeros(2);
    // The loop stops at the first limit that the base does not pass, so it relies on rising order.
    // Equal limits are let through and make a band of no width.
    if (!std::is_sorted(limites.begin(), limites.end()))
        throw ErrorParametro{1};
    if (tipos.size() != limites.size())
        throw ErrorParametro{2};
    ZCDecimal cuota;
    for (int i = 0; i < limites.size() && base > limites.at(i); ++i) {
        const ZCDecimal hasta = i + 1 < limites.size() ? std::min(base, limites.at(i + 1)) : base;
        cuota += (hasta - limites.at(i)) * tipos.at(i);
    }
    return EnCentimos(cuota / 100);
}

ZCDato ProRata(const Argumentos& a)
{
    if (a.HayVacios())
        return 0;
    const QDate inicio = a.Fecha(3), fin = a.Fecha(4);
    if (fin < inicio)
        throw ErrorParametro{4};
    // Days common to both spans, with first and last day counted. For a period from 1 to 30 June
    // and a span from 16 June to 20 July that is 15 days, so 300 gives 300 * 15 / 30 = 150. Spans
    // that do not meet give zero or less.
    const qint64 dias = std::max(a.Fecha(1), inicio).daysTo(std::min(a.Fecha(2), fin)) + 1;
    return dias <= 0 ? ZCDecimal() : EnCentimos(a.Numero(0) * dias / (inicio.daysTo(fin) + 1));
}

// The point stands for the missing zeros: 430.1 with 8 digits lacks 8 - 4 = 4 and becomes
// 43000001. An account without a point comes back as it is, whatever its length.
ZCDato ExpandAccount(const Argumentos& a)
{
    constexpr int MaximasCifras = 100;
    const QString cuenta = a.Texto(0).trimmed();
    const int cifras = a.Entero(1, 0, MaximasCifras);
    const int punto = cuenta.indexOf(QLatin1Char('.'));
    if (punto < 0)
        return cuenta;
    const int faltan = cifras - (cuenta.size() - 1);
    if (faltan < 0 || cuenta.indexOf(QLatin1Char('.'), punto + 1) >= 0)
        throw ErrorParametro{0};
    return cuenta.left(punto) + QString(faltan, QLatin1Char('0')) + cuenta.midRef(punto + 1);
}

ZCDato AverageCost(const Argumentos& a)
{
    const ZCDecimal& existencias = a.Numero(0);
    // With no stock there is no old cost to mix in, so the cost of the entry counts alone.
    // Otherwise 10 at 2 plus 10 at 4 gives 60 / 20 = 3.
    if (existencias <= 0)
        return a.Numero(3);
    const ZCDecimal total = existencias + a.Numero(2);
    // All of it went back: what comes next will have its own cost.
    return total <= 0 ? a.Numero(1) : (existencias * a.Numero(1) + a.Numero(2) * a.Numero(3)) / total;
}

ZCDato OrderQuantity(const Argumentos& a)
{
    const ZCDecimal multiplo = a.Numero(2, 0);
    if (multiplo < 0)
        throw ErrorParametro{2};
    // No need means no order, even when there is a minimum.
    if (a.Numero(0) <= 0)
        return 0;
    const ZCDecimal cantidad = std::max(a.Numero(0), a.Numero(1, 0));
    if (multiplo.IsZero())
        return cantidad;
    const ZCDecimal sobra = cantidad % multiplo;
    // Rounds up to the next multiple after the minimum has been applied: need 7, minimum 10,
    // multiple 6 gives 10 - 4 + 6 = 12.
    return sobra.IsZero() ? cantidad : cantidad - sobra + multiplo;
}

/// How many standard deviations above the mean leave that share of the cases over them, for shares up to a half.
ZCDecimal Desviaciones(const ZCDecimal& fuera)
{
    static const ZCDecimal raizDeDos = sqrt(ZCDecimal(2));
    static const ZCDecimal raizDeDosPi = sqrt(ZCDecimal("6.283185307179586476925286766559006"));
    // Newton's method from the mean comes nearer at each step and never passes the place.
    constexpr int MaximosPasos = 500;
    const ZCDecimal precision("1E-28");
    ZCDecimal z;
    for (int i = 0; i < MaximosPasos; ++i) {
        _IDEC_flags avisos = 0;
        const ZCDecimal cola =
            ZCDecimalPartes::De(__bid128_erfc(ZCDecimalPartes::Bid(z / raizDeDos), BID_ROUNDING_TO_NEAREST, &avisos));
        // The gap in the share divided by the height of the normal curve at z. For 0.05 the first
        // step from the mean is 0.45 * 2.5066, about 1.128, on the way to 1.645.
        const ZCDecimal paso = (cola / 2 - fuera) * raizDeDosPi * exp(z * z / 2);
        z += paso;
        if (paso < precision)
            break;
    }
    return z;
}

ZCDato SafetyStock(const Argumentos& a)
{
    for (int i = 0; i < 2; ++i) {
        if (a.Numero(i) < 0)
            throw ErrorParametro{i};
    }
    const ZCDecimal& servicio = a.Numero(2);
    if (servicio < 0 || servicio >= 100)
        throw ErrorParametro{2};
    // Half of the cases need no stock at all.
    if (servicio <= 50)
        return 0;
    // Deviations of independent periods add up by their squares, hence the root of the lead time.
    // A deviation of 10, a time of 4 and 95 % give about 1.645 * 10 * 2 = 32.9.
    return EnCentimos(Desviaciones((ZCDecimal(100) - servicio) / 100) * a.Numero(0) * sqrt(a.Numero(1)));
}

} // namespace

// The signature has one letter per argument, in the order in which the body reads them, and the
// result after the colon. The number before it is lower where the body copes without the last
// arguments. QT_TRANSLATE_NOOP just marks a text, so it has to be translated where it is shown.
static const FuncionFormula filasComercio[] = {
    {"roundMoney", 1, "nt:n", Pura, Cuerpo<RoundMoney>, QT_TRANSLATE_NOOP("ZCCalculador", "importe, moneda"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Redondea a los decimales de la moneda")},
    {"includedTax", 2, "nn:n", Pura, Cuerpo<IncludedTax>, QT_TRANSLATE_NOOP("ZCCalculador", "total, tipo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Impuesto que contiene un total")},
    {"netPrice", 2, "nnnnnn:n", Pura, Cuerpo<NetPrice>,
     QT_TRANSLATE_NOOP("ZCCalculador", "precio, descuento1, descuento2, descuento3, descuento4, descuento5"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Precio tras varios descuentos seguidos")},
    {"margin", 2, "nn:n", Pura, Cuerpo<Margin>, QT_TRANSLATE_NOOP("ZCCalculador", "coste, venta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Margen sobre la venta (%)")},
    {"priceFromMargin", 2, "nn:n", Pura, Cuerpo<PriceFromMargin>, QT_TRANSLATE_NOOP("ZCCalculador", "coste, margen"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Precio para un margen sobre la venta")},
    {"percentChange", 2, "nn:n", Pura, Cuerpo<PercentChange>, QT_TRANSLATE_NOOP("ZCCalculador", "antes, después"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Variación en %")},
    {"splitAmount", 3, "nnnn:n", Pura, Cuerpo<SplitAmount>,
     QT_TRANSLATE_NOOP("ZCCalculador", "importe, partes, número, decimales"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Un plazo de un importe en partes iguales")},
    {"allocate", 3, "nlnn:n", Pura, Cuerpo<Allocate>,
     QT_TRANSLATE_NOOP("ZCCalculador", "importe, pesos, número, decimales"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Una parte de un reparto proporcional")},
    {"progressive", 3, "nll:n", Pura, Cuerpo<Progressive>, QT_TRANSLATE_NOOP("ZCCalculador", "base, límites, tipos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cuota por tramos: impuestos, comisiones")},
    {"proRata", 5, "ndddd:n", Pura, Cuerpo<ProRata>,
     QT_TRANSLATE_NOOP("ZCCalculador", "importe, desde, hasta, inicio, fin"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Parte de un importe por días")},
    {"expandAccount", 2, "tn:t", Pura, Cuerpo<ExpandAccount>, QT_TRANSLATE_NOOP("ZCCalculador", "cuenta, cifras"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Completa una cuenta contable abreviada")},
    {"averageCost", 4, "nnnn:n", Pura, Cuerpo<AverageCost>,
     QT_TRANSLATE_NOOP("ZCCalculador", "existencias, coste, entrada, costeEntrada"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Precio medio ponderado")},
    {"orderQuantity", 1, "nnn:n", Pura, Cuerpo<OrderQuantity>,
     QT_TRANSLATE_NOOP("ZCCalculador", "necesidad, mínimo, múltiplo"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cantidad a pedir por mínimo y envase")},
    {"safetyStock", 3, "nnn:n", Pura, Cuerpo<SafetyStock>,
     QT_TRANSLATE_NOOP("ZCCalculador", "desviación, plazo, servicio"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Existencias de seguridad")},
};

// A const at this level is private to its source file unless it is declared extern.
extern const CarpetaFunciones FuncionesComercio = {QT_TRANSLATE_NOOP("ZCCalculador", "Comercio y almacén"),
                                                   filasComercio};
