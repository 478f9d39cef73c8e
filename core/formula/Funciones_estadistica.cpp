#include "core/formula/Argumentos.h"
#include "core/formula/NumerosFormula.h"

#include <algorithm>
#include <numeric>

namespace {

using Numeros = QVector<ZCDecimal>;

ZCDecimal SumaNumeros(const Numeros& numeros) { return std::accumulate(numeros.begin(), numeros.end(), ZCDecimal()); }

// Joining the lists makes each number count the same: the average of a list 1, 2, 3 and a value 6
// is 12 / 4 = 3, not the mean of two means.
Numeros Todos(const Argumentos& a)
{
    Numeros todos;
    for (int i = 0; i < a.size(); ++i)
        todos += a.Numeros(i);
    return todos;
}

ZCDato Sum(const Argumentos& a) { return SumaNumeros(Todos(a)); }

ZCDato Average(const Argumentos& a)
{
    const Numeros numeros = Todos(a);
    return numeros.isEmpty() ? ZCDecimal() : SumaNumeros(numeros) / numeros.size();
}

ZCDato WeightedAverage(const Argumentos& a)
{
    const QList<ZCDato> valores = a.Lista(0);
    // These keep one number per element, so that index i means the same in valores, numeros and
    // pesos.
    const Numeros numeros = a.NumerosEnOrden(0), pesos = a.NumerosEnOrden(1);
    if (numeros.size() != pesos.size())
        throw ErrorParametro{1};
    ZCDecimal suma, peso;
    bool hay = false;
    for (int i = 0; i < numeros.size(); ++i) {
        // A blank takes its weight with it and does not count as zero: 8, blank, 5 with weights 1,
        // 2, 2 gives 18 / 3 = 6.
        if (EsBlanco(valores.at(i)))
            continue;
        suma += numeros.at(i) * pesos.at(i);
        peso += pesos.at(i);
        hay = true;
    }
    return hay ? suma / peso : ZCDecimal();
}

ZCDato Deviation(const Argumentos& a)
{
    const Numeros numeros = a.Numeros(0);
    if (numeros.isEmpty())
        return 0;
    // The whole population divides by n, a sample by n - 1, which is the default when the
    // condition does not hold.
    const int n = a.Condicion(1) ? numeros.size() : numeros.size() - 1;
    const ZCDecimal media = SumaNumeros(numeros) / numeros.size();
    ZCDecimal cuadrados;
    for (const ZCDecimal& x : numeros)
        cuadrados += (x - media) * (x - media);
    return SinCerosFinales(sqrt(cuadrados / n));
}

ZCDato Percentile(const Argumentos& a)
{
    const ZCDecimal porcentaje = a.Numero(1, 50);
    if (porcentaje < 0 || porcentaje > 100)
        throw ErrorParametro{1};
    Numeros numeros = a.Numeros(0);
    if (numeros.isEmpty())
        return 0;
    std::sort(numeros.begin(), numeros.end());
    ZCDecimal entera;
    // The place in the sorted list, counted from 0 and split into whole and fraction. For 10, 20,
    // 30, 40 at 50 % it is 1.5, so the result is 20 + 10 * 0.5 = 25.
    const ZCDecimal fraccion = modf(ZCDecimal(numeros.size() - 1) * porcentaje / 100, &entera);
    const int i = entera.toInt32();
    // At 100 % i is the last index, so this return also keeps i + 1 from being read past the end.
    if (fraccion.IsZero())
        return numeros.at(i);
    return numeros.at(i) + (numeros.at(i + 1) - numeros.at(i)) * fraccion;
}

ZCDato Trend(const Argumentos& a)
{
    const Numeros numeros = a.Numeros(0);
    const int n = numeros.size();
    if (n == 0)
        return 0;
    // Twice the distance from the middle keeps whole numbers: -2, 0, 2.
    ZCDecimal productos, cuadrados;
    for (int i = 0; i < n; ++i) {
        const ZCDecimal x = 2 * i - (n - 1);
        productos += x * numeros.at(i);
        cuadrados += x * x;
    }
    // The same doubled scale, counted from the last value. For 10, 20, 30 one step ahead x is 4,
    // productos 40 and cuadrados 8, so the forecast is 20 + 40 * 4 / 8 = 40.
    const ZCDecimal x = a.Numero(1, 1) * 2 + (n - 1);
    return SumaNumeros(numeros) / n + productos * x / cuadrados;
}

ZCDato Rank(const Argumentos& a)
{
    const Numeros numeros = a.Numeros(1);
    const ZCDecimal& valor = a.Numero(0);
    const bool ascendente = a.Condicion(2);
    // One more than the count of better values, so equals share a place and the next is skipped:
    // in 90, 80, 80, 70 both 80s are 2 and 70 is 4. The value need not be in the list.
    return 1 + int(std::count_if(numeros.begin(), numeros.end(),
                                 [&](const ZCDecimal& x) { return ascendente ? x < valor : x > valor; }));
}

} // namespace

static const FuncionFormula filasEstadistica[] = {
    {"sum", 1, "llllll:n", Pura, Cuerpo<Sum>,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Suma de varios valores o listas")},
    {"average", 1, "llllll:n", Pura, Cuerpo<Average>,
     QT_TRANSLATE_NOOP("ZCCalculador", "valor1, valor2, valor3, valor4, valor5, valor6"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Media de varios valores o listas")},
    {"weightedAverage", 2, "ll:n", Pura, Cuerpo<WeightedAverage>, QT_TRANSLATE_NOOP("ZCCalculador", "valores, pesos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Media ponderada: notas, costes")},
    {"deviation", 1, "lc:n", Pura, Cuerpo<Deviation>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, población"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Desviación típica")},
    {"percentile", 1, "ln:n", Pura, Cuerpo<Percentile>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, porcentaje"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Mediana o percentil")},
    {"trend", 1, "ln:n", Pura, Cuerpo<Trend>, QT_TRANSLATE_NOOP("ZCCalculador", "lista, pasos"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Previsión según la tendencia")},
    {"rank", 2, "nlc:n", Pura, Cuerpo<Rank>, QT_TRANSLATE_NOOP("ZCCalculador", "valor, lista, ascendente"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Puesto de un valor: 1, el más alto")},
};

extern const CarpetaFunciones FuncionesEstadistica = {QT_TRANSLATE_NOOP("ZCCalculador", "Estadística"),
                                                      filasEstadistica};
