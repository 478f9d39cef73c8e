/*
 * Interest, savings, loans, rates of return and depreciation for formulas. Amounts are worked out
 * in ZCDecimal and rounded to cents at the points where money is stated. The unknown rates of
 * ReturnRate and LoanRate have no direct formula, so both feed their flows to Tasa, which searches
 * in floating point, and PorCiento brings the result back to decimals. The loan functions share
 * Cuota, and Cuadro replays the schedule month by month from it, so payment, interest and balance
 * agree to the cent. ErrorParametro points at a wrong argument by index, SinResultado says there
 * is no answer.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/NumerosFormula.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

namespace {

// Bounds the month loops of Cuadro and LoanRate, which run once per payment.
constexpr int MaximosMeses = 1200;
constexpr int MesesDelAno = 12;

/// A rate in % as a factor of one period; -100 % and less is none.
ZCDecimal Factor(const Argumentos& a, int i)
{
    // 5 % becomes 1.05. A factor above 0 is what later powers and divisions need.
    const ZCDecimal factor = a.Numero(i) / 100 + 1;
    if (factor <= 0)
        throw ErrorParametro{i};
    return factor;
}

ZCDato SimpleInterest(const Argumentos& a)
{
    const ZCDecimal base = a.Numero(3, 365);
    if (base <= 0)
        throw ErrorParametro{3};
    // All products come before the single division, so nothing is rounded on the way: 1000 at 5 %
    // for 73 days is 365000 / 36500 = 10.00. The base of the year is 365 days unless given.
    return EnCentimos(a.Numero(0) * a.Numero(1) * a.Numero(2) / (base * 100));
}

ZCDato AnnualRate(const Argumentos& a)
{
    const int pagos = a.Entero(1, 1, std::numeric_limits<int>::max());
    const ZCDecimal factor = a.Numero(0) / 100 / pagos + 1;
    if (factor <= 0)
        throw ErrorParametro{0};
    // Compounds the nominal rate over its payments: 12 % in 12 payments has the factor 1.01, and
    // 1.01 to the 12th gives 12.6825 %.
    return Redondea((pow(factor, pagos) - 1) * 100, 4);
}

ZCDato FutureValue(const Argumentos& a)
{
    const ZCDecimal factor = Factor(a, 0);
    const int periodos = a.Entero(1, 0, std::numeric_limits<int>::max());
    const ZCDecimal total = pow(factor, periodos);
    // The sum of a geometric series: what 1 paid at the end of each period grows to. At 10 % over
    // 2 periods it is 0.21 / 0.1 = 2.1, so payments of 100 give 210.00. At a rate of 0 the
    // fraction would be 0 / 0, hence the plain number of periods.
    const ZCDecimal pagos = factor == 1 ? ZCDecimal(periodos) : (total - 1) / (factor - 1);
    return EnCentimos(a.Numero(2) * pagos + a.Numero(3, 0) * total);
}

ZCDato PresentValue(const Argumentos& a)
{
    const ZCDecimal factor = Factor(a, 0);
    const int periodos = a.Entero(1, 0, std::numeric_limits<int>::max());
    // The negative exponent discounts instead of compounding. At 10 % over 2 periods, two payments
    // of 121 are worth 210.00 today, and a final 121 is worth 100.
    const ZCDecimal total = pow(factor, -periodos);
    const ZCDecimal pagos = factor == 1 ? ZCDecimal(periodos) : (ZCDecimal(1) - total) / (factor - 1);
    return EnCentimos(a.Numero(2) * pagos + a.Numero(3, 0) * total);
}

/// Days from the first date; empty when the list is left out.
std::vector<qint64> Dias(const Argumentos& a, int i, int total)
{
    std::vector<qint64> dias;
    QDate primera;
    for (const ZCDato& fecha : a.Lista(i)) {
        if (fecha.GetTipo() != ZCDato::Fecha)
            throw ErrorParametro{i};
        // The first date always adds a 0, so an empty vector marks the first turn. Later dates may
        // lie before it and then give negative days.
        if (dias.empty())
            primera = fecha.GetFecha();
        dias.push_back(primera.daysTo(fecha.GetFecha()));
    }
    // Callers index this by the position of a flow, so a list that was given must have one date
    // per flow.
    if (!dias.empty() && dias.size() != std::size_t(total))
        throw ErrorParametro{i};
    return dias;
}

ZCDato NetPresentValue(const Argumentos& a)
{
    const ZCDecimal factor = Factor(a, 0);
    const QVector<ZCDecimal> flujos = a.NumerosEnOrden(1);
    const std::vector<qint64> dias = Dias(a, 2, flujos.size());
    ZCDecimal valor;
    // Without dates the flows are folded from the last to the first, each step discounting all
    // later ones by one period; the first is not discounted. At 10 %, -100 and 110 give 110 / 1.1
    // - 100 = 0. With dates each flow is discounted on its own, by its days as a part of 365.
    for (int i = flujos.size() - 1; i >= 0; --i) {
        if (dias.empty())
            valor = valor / factor + flujos.at(i);
        else
            valor += flujos.at(i) / pow(factor, ZCDecimal(dias[std::size_t(i)]) / 365);
    }
    return EnCentimos(valor);
}

/// The rate per period, nearest to 0, at which flows are worth nothing. Four decimals are shown of it, so the search is
/// done in floating point.
class Tasa
{
public:
    void Anade(const ZCDecimal& importe, double periodo)
    {
        m_flujos.push_back({importe.toDouble(), periodo});
        // A decimal too large for a double becomes infinite and would spoil every sum of the
        // search.
        if (!std::isfinite(m_flujos.back().importe))
            throw SinResultado();
        // Both ends start at 0, so the range always includes period 0, even if dated flows lie
        // before it.
        m_primero = std::min(m_primero, periodo);
        m_ultimo = std::max(m_ultimo, periodo);
    }

    double Busca() const
    {
        // The flows already add up to 0, and no other rate can be nearer to 0.
        if (Valor(0) == 0)
            return 0;
        const double positiva = Busca(1), negativa = Busca(-1);
        if (std::isnan(positiva) && std::isnan(negativa))
            throw SinResultado();
        // Of two solutions the smaller in size wins, and the negative one in a tie. If only the
        // negative one exists, positiva is NaN and the comparison is false, which also chooses
        // negativa.
        return std::isnan(negativa) || positiva < -negativa ? positiva : negativa;
    }

private:
    struct Flujo
    {
        double importe, periodo;
    };

    /// By the logarithm of the factor. Seen from the end that keeps all discounts below 1: the sign is the same.
    double Valor(double x) const
    {
        // x is the logarithm of the factor, so a discount is exp(-x * periods). For negative x the
        // last period is the reference: with x = -1 and periods 0 and 2 the weights are exp(-2)
        // and 1, and none can overflow.
        const double desde = x < 0 ? m_ultimo : m_primero;
        double valor = 0;
        for (const Flujo& flujo : m_flujos)
            valor += flujo.importe * std::exp(-x * (flujo.periodo - desde));
        return valor;
    }

    /// From 0 in one direction, in steps that grow, to the first change of sign; NaN without one.
    double Busca(int signo) const
    {
        constexpr double Limite = 14; // a factor of a million
        double cerca = 0, valorCerca = Valor(0);
        // Steps start at 0.005 and grow by 5 %, so the search is fine near 0 and still ends after
        // about a hundred steps.
        for (double paso = 0.005; std::abs(cerca) < Limite; paso *= 1.05) {
            const double lejos = cerca + signo * paso;
            const double valorLejos = Valor(lejos);
            // A positive value followed by exactly 0 is no change of sign, so the 0 is tested
            // apart. expm1 turns the logarithm back into a rate without losing digits when it is
            // small.
            if ((valorCerca < 0) != (valorLejos < 0) || valorLejos == 0)
                return std::expm1(Parte(cerca, lejos, valorCerca < 0));
            cerca = lejos;
            valorCerca = valorLejos;
        }
        return std::nan("");
    }

    // Halves the interval and keeps at cerca the sign it began with, so the root stays between
    // both ends. Sixty halvings bring the ends together as far as a double can tell.
    double Parte(double cerca, double lejos, bool negativoCerca) const
    {
        for (int i = 0; i < 60; ++i) {
            const double medio = (cerca + lejos) / 2;
            ((Valor(medio) < 0) == negativoCerca ? cerca : lejos) = medio;
        }
        return cerca;
    }

    std::vector<Flujo> m_flujos;
    double m_primero = 0, m_ultimo = 0;
};

/// A rate as a percentage of 4 decimals.
ZCDato PorCiento(double tasa)
{
    // Goes through text with 12 decimals to get from double to ZCDecimal; the rounding to 4 is
    // then done in decimals.
    const QByteArray texto = QByteArray::number(tasa * 100, 'f', 12);
    return Redondea(ZCDecimal(texto.constData()), 4);
}

ZCDato ReturnRate(const Argumentos& a)
{
    const QVector<ZCDecimal> flujos = a.NumerosEnOrden(0);
    const std::vector<qint64> dias = Dias(a, 1, flujos.size());
    Tasa tasa;
    // Without dates the position of a flow is its period; with dates periods are years of 365
    // days, so the rate is annual.
    for (int i = 0; i < flujos.size(); ++i)
        tasa.Anade(flujos.at(i), dias.empty() ? double(i) : double(dias[std::size_t(i)]) / 365);
    // Flows of 0 are worth nothing at any rate, and Busca would answer 0. An empty list is caught
    // here as well.
    if (std::all_of(flujos.begin(), flujos.end(), [](const ZCDecimal& flujo) { return flujo.IsZero(); }))
        throw SinResultado();
    return PorCiento(tasa.Busca());
}

ZCDecimal Cuota(const Argumentos& a)
{
    const int meses = a.Entero(2, 1, MaximosMeses);
    const ZCDecimal interes = a.Numero(1) / 100 / MesesDelAno;
    // At a monthly rate of -100 % or less the factor in the power below would not be positive.
    if (interes <= -1)
        throw ErrorParametro{1};
    // Without interest the annuity formula would divide by 0, so the capital is split evenly.
    if (interes.IsZero())
        return EnCentimos(a.Numero(0) / meses);
    // For 1000 at 12 % over 12 months the monthly rate is 0.01, and 10 / (1 - 1.01^-12) gives
    // 88.85.
    return EnCentimos(a.Numero(0) * interes / (ZCDecimal(1) - pow(interes + 1, -meses)));
}

/// The schedule of a loan up to one payment, as it is printed: every month's interest in cents, and a last payment that
/// settles what is left.
struct Cuadro
{
    // After the constructor: what is owed after the chosen payment, and the interest contained in
    // that payment.
    ZCDecimal pendiente, intereses;

    // primero is the lowest payment number allowed. With 0 the loop does not run, the balance is
    // the whole capital and the interest has no month to come from, so LoanInterest passes 1.
    Cuadro(const Argumentos& a, int primero)
    {
        const ZCDecimal cuota = Cuota(a);
        const int meses = a.Entero(2, 1, MaximosMeses);
        const int numero = a.Entero(3, primero, meses);
        pendiente = a.Numero(0);
        for (int mes = 1; mes <= numero; ++mes) {
            // Rounded every month, as the next balance builds on it. For 1000 at 12 % over 12
            // months the first interest is 10.00, and 1000 + 10 - 88.85 leaves 921.15.
            intereses = EnCentimos(pendiente * a.Numero(1) / 100 / MesesDelAno);
            const ZCDecimal queda = pendiente + intereses - cuota;
            // Of a small loan the rounded payments may settle it before its time.
            const bool saldado = mes == meses || pendiente.IsZero() || (queda < 0) != (pendiente < 0);
            // Once settled, the balance stays 0 and later months bear no interest. The comparison
            // of signs above also serves a negative capital.
            pendiente = saldado ? ZCDecimal() : queda;
        }
    }
};

ZCDato LoanPayment(const Argumentos& a) { return Cuota(a); }
ZCDato LoanInterest(const Argumentos& a) { return Cuadro(a, 1).intereses; }
ZCDato LoanBalance(const Argumentos& a) { return Cuadro(a, 0).pendiente; }

ZCDato LoanRate(const Argumentos& a)
{
    for (int i = 0; i < 2; ++i) {
        if (a.Numero(i) <= 0)
            throw ErrorParametro{i};
    }
    Tasa tasa;
    // The loan is paid out at period 0 and comes back in equal monthly payments, with opposite
    // sign. The rate at which both balance is the monthly one.
    tasa.Anade(-a.Numero(0), 0);
    for (int mes = a.Entero(2, 1, MaximosMeses); mes > 0; --mes)
        tasa.Anade(a.Numero(1), mes);
    // Multiplied by 12 and not compounded, which matches how Cuota divides the annual rate.
    return PorCiento(tasa.Busca() * MesesDelAno);
}

ZCDato Depreciation(const Argumentos& a)
{
    constexpr int MaximosAnos = 1000;
    const int anos = a.Entero(2, 1, MaximosAnos), numero = a.Entero(3, 1, anos);
    // Method 1, the default, writes off equal parts; method 2 weights them by the years still to
    // go.
    const bool porDigitos = a.Entero(4, 1, 2, 1) == 2;
    const ZCDecimal total = a.Numero(0) - a.Numero(1);
    // A total of 900 over 3 years by method 2 gives 900 * 6 / 12 = 450, then 300 and 150. By
    // method 1 it is 300 a year.
    const auto dotacion = [&](int ano) {
        return EnCentimos(porDigitos ? total * (2 * (anos - ano + 1)) / (anos * (anos + 1)) : total / anos);
    };
    if (numero < anos)
        return dotacion(numero);
    // The last year takes what the rounded earlier ones leave, so that the years add up to the
    // total: 100 over 3 years is 33.33, 33.33 and 33.34.
    ZCDecimal resto = total;
    for (int ano = 1; ano < anos; ++ano)
        resto -= dotacion(ano);
    return EnCentimos(resto);
}

} // namespace

// In the signatures n is a number and l a list. Arguments beyond the required count have their
// defaults in the bodies, such as the base of 365 days, so both places must be changed together.
static const FuncionFormula filasFinanzas[] = {
    {"simpleInterest", 3, "nnnn:n", Pura, Cuerpo<SimpleInterest>,
     QT_TRANSLATE_NOOP("ZCCalculador", "capital, tipo, días, base"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Interés simple")},
    {"annualRate", 2, "nn:n", Pura, Cuerpo<AnnualRate>, QT_TRANSLATE_NOOP("ZCCalculador", "nominal, pagos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tipo anual equivalente (TAE)")},
    {"futureValue", 3, "nnnn:n", Pura, Cuerpo<FutureValue>,
     QT_TRANSLATE_NOOP("ZCCalculador", "tipo, periodos, aporte, inicial"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor final de un ahorro")},
    {"presentValue", 3, "nnnn:n", Pura, Cuerpo<PresentValue>,
     QT_TRANSLATE_NOOP("ZCCalculador", "tipo, periodos, cobro, final"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Valor actual de cobros iguales")},
    {"netPresentValue", 2, "nll:n", Pura, Cuerpo<NetPresentValue>,
     QT_TRANSLATE_NOOP("ZCCalculador", "tipo, flujos, fechas"), QT_TRANSLATE_NOOP("ZCCalculador", "Valor actual neto")},
    {"returnRate", 1, "ll:n", Pura, Cuerpo<ReturnRate>, QT_TRANSLATE_NOOP("ZCCalculador", "flujos, fechas"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tasa interna de retorno")},
    {"loanPayment", 3, "nnn:n", Pura, Cuerpo<LoanPayment>, QT_TRANSLATE_NOOP("ZCCalculador", "capital, tipo, meses"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Cuota mensual de un préstamo")},
    {"loanInterest", 4, "nnnn:n", Pura, Cuerpo<LoanInterest>,
     QT_TRANSLATE_NOOP("ZCCalculador", "capital, tipo, meses, número"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Intereses de una cuota")},
    {"loanBalance", 4, "nnnn:n", Pura, Cuerpo<LoanBalance>,
     QT_TRANSLATE_NOOP("ZCCalculador", "capital, tipo, meses, número"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Capital pendiente tras una cuota")},
    {"loanRate", 3, "nnn:n", Pura, Cuerpo<LoanRate>, QT_TRANSLATE_NOOP("ZCCalculador", "capital, cuota, meses"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tipo de interés de un préstamo")},
    {"depreciation", 4, "nnnnn:n", Pura, Cuerpo<Depreciation>,
     QT_TRANSLATE_NOOP("ZCCalculador", "coste, residual, años, número, método"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Amortización de un año")},
};

extern const CarpetaFunciones FuncionesFinanzas = {QT_TRANSLATE_NOOP("ZCCalculador", "Finanzas"), filasFinanzas};
