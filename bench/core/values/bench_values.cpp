// The core values beside what they are measured against, in one run.

#include "core/values/Empaqueta.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCDecimalPartes.h"

#include <QRandomGenerator>
#include <QVariant>
#include <QVector>

#include <benchmark/benchmark.h>

namespace {

using Partes = ZCDecimalPartes;

// The number of values in each input. ConNumeros and Recorre wrap their index at it and read
// through constData without a check, so a vector handed to them must have at least this many.
constexpr int kCuantos = 1024;

/// Amounts of `cifras` digits, up to 4 of them decimals.
QVector<ZCDecimal> Numeros(int cifras, uint semilla)
{
    // A fixed seed gives the same amounts in every run and for every operation.
    QRandomGenerator azar(semilla);
    QVector<ZCDecimal> numeros;
    for (int i = 0; i < kCuantos; ++i) {
        // Two draws of 64 bits make one of 128, large enough for 34 digits; the remainder brings
        // it below the power.
        const u128 c = (u128(azar.generate64()) << 64 | azar.generate64()) % Partes::Potencia(cifras);
        // The added 1 keeps every amount from being zero, which Divide needs, since the second
        // operand comes from here as well. The sign is drawn, and the exponent goes from 0 down to
        // -4.
        numeros << Partes::Exacto(azar.bounded(2), c + 1, -azar.bounded(5));
    }
    return numeros;
}

// Makes two inputs from different seeds, so that an operation does not meet the same number on
// both sides. Suma and the library's addition, for instance, get the same pairs in the same order.
template<class F>
void ConNumeros(benchmark::State& estado, F operacion)
{
    const QVector<ZCDecimal> a = Numeros(int(estado.range(0)), 1);
    const QVector<ZCDecimal> b = Numeros(int(estado.range(0)), 2);
    int i = 0;
    for (auto _ : estado) {
        benchmark::DoNotOptimize(operacion(a.constData()[i], b.constData()[i]));
        i = (i + 1) % kCuantos;
    }
}

void Suma(benchmark::State& e)
{
    ConNumeros(e, [](const ZCDecimal& a, const ZCDecimal& b) { return a + b; });
}
void Multiplica(benchmark::State& e)
{
    ConNumeros(e, [](const ZCDecimal& a, const ZCDecimal& b) { return a * b; });
}
void Divide(benchmark::State& e)
{
    ConNumeros(e, [](const ZCDecimal& a, const ZCDecimal& b) { return a / b; });
}
void Compara(benchmark::State& e)
{
    ConNumeros(e, [](const ZCDecimal& a, const ZCDecimal& b) { return a < b; });
}

// The function is a template argument, so each instance calls it directly and not through a
// pointer held in a variable.
template<BID_UINT128 (*kOperacion)(BID_UINT128, BID_UINT128, _IDEC_round, _IDEC_flags*)>
void Biblioteca(benchmark::State& e)
{
    ConNumeros(e, [](const ZCDecimal& a, const ZCDecimal& b) {
        _IDEC_flags avisos = 0;
        // Rounding mode 0 is to the nearest, with ties to even. The flags start at zero in each
        // call and nobody reads them.
        return kOperacion(Partes::Bid(a), Partes::Bid(b), 0, &avisos);
    });
}

// Cannot go through Biblioteca, because a comparison takes no rounding mode and gives an int.
void ComparaBiblioteca(benchmark::State& e)
{
    ConNumeros(e, [](const ZCDecimal& a, const ZCDecimal& b) {
        _IDEC_flags avisos = 0;
        return __bid128_quiet_less(Partes::Bid(a), Partes::Bid(b), &avisos);
    });
}

// 34 is the most digits that a decimal of 128 bits can hold. The macro begins with an arrow, so it
// only works right behind a BENCHMARK.
#define TAMANOS ->ArgName("cifras")->Arg(9)->Arg(18)->Arg(34)
BENCHMARK(Suma) TAMANOS;
BENCHMARK_TEMPLATE(Biblioteca, __bid128_add) TAMANOS;
BENCHMARK(Multiplica) TAMANOS;
BENCHMARK_TEMPLATE(Biblioteca, __bid128_mul) TAMANOS;
BENCHMARK(Divide) TAMANOS;
BENCHMARK_TEMPLATE(Biblioteca, __bid128_div) TAMANOS;
BENCHMARK(Compara) TAMANOS;
BENCHMARK(ComparaBiblioteca) TAMANOS;

// Texts of amounts with 2 decimals.

QVector<double> Importes()
{
    // The seed is fixed, so Textos, Decimales and Variantes start from the same amounts, between
    // 0.00 and 9999999.99.
    QRandomGenerator azar(3);
    QVector<double> importes;
    for (int i = 0; i < kCuantos; ++i)
        importes << azar.bounded(1000000000) / 100.0;
    return importes;
}

// Calls the operation with one value after the other and starts again after the last. The values
// are made by the caller before the loop, so preparing them is not timed.
template<class T, class F>
void Recorre(benchmark::State& estado, const QVector<T>& valores, F operacion)
{
    int i = 0;
    for (auto _ : estado) {
        benchmark::DoNotOptimize(operacion(valores.constData()[i]));
        i = (i + 1) % kCuantos;
    }
}

QVector<QString> Textos()
{
    QVector<QString> textos;
    // Always two decimals, so 1234.5 becomes 1234.50.
    for (double importe : Importes())
        textos << QString::number(importe, 'f', 2);
    return textos;
}

QVector<ZCDecimal> Decimales()
{
    QVector<ZCDecimal> numeros;
    // Goes through the text and not from the double, which cannot hold most amounts with two
    // decimals exactly.
    for (const QString& texto : Textos())
        numeros << ZCDecimal(texto.toLatin1().constData());
    return numeros;
}

void TextoADecimal(benchmark::State& e)
{
    Recorre(e, Textos(), [](const QString& texto) {
        ZCDecimal n;
        n.setFromString(texto);
        return n;
    });
}
void TextoADouble(benchmark::State& e)
{
    Recorre(e, Textos(), [](const QString& texto) { return texto.toDouble(); });
}
void DecimalATexto(benchmark::State& e)
{
    Recorre(e, Decimales(), [](const ZCDecimal& n) { return n.toString(2, false); });
}
void DoubleATexto(benchmark::State& e)
{
    Recorre(e, Importes(), [](double n) { return QString::number(n, 'f', 2); });
}
BENCHMARK(TextoADecimal);
BENCHMARK(TextoADouble);
BENCHMARK(DecimalATexto);
BENCHMARK(DoubleATexto);

// Copies

QVector<QVariant> Variantes(int tipo)
{
    QVector<QVariant> valores;
    for (double importe : Importes()) {
        // Takes the amount as seconds and drops its decimals, so the times lie within the first
        // 116 days of 1970.
        const QDateTime tiempo = QDateTime::fromSecsSinceEpoch(qint64(importe));
        switch (tipo) {
        case ZCDato::Numero: valores << QVariant(importe); break;
        case ZCDato::Texto: valores << QVariant(QString::number(importe)); break;
        case ZCDato::Fecha: valores << QVariant(tiempo.date()); break;
        default: valores << QVariant(tiempo); break;
        }
    }
    return valores;
}

void CopiaDato(benchmark::State& e)
{
    QVector<ZCDato> datos;
    // The conversion from QVariant happens here, outside the loop, so only copying and destroying
    // are timed.
    for (const QVariant& valor : Variantes(int(e.range(0))))
        datos << ZCDato(valor);
    Recorre(e, datos, [](const ZCDato& dato) { return ZCDato(dato); });
}
void CopiaVariant(benchmark::State& e)
{
    Recorre(e, Variantes(int(e.range(0))), [](const QVariant& valor) { return QVariant(valor); });
}
#define TIPOS ->ArgName("tipo")->Arg(ZCDato::Numero)->Arg(ZCDato::Texto)->Arg(ZCDato::Fecha)->Arg(ZCDato::Tiempo)
BENCHMARK(CopiaDato) TIPOS;
BENCHMARK(CopiaVariant) TIPOS;

// A key of five parts: code, name, amount, date, number of the record.

constexpr int kClave = 6 + 14 + 5 + 3 + 4;

void EmpaquetaClave(benchmark::State& e)
{
    const QString codigo = QStringLiteral("ab1234"), nombre = QStringLiteral("Señor de Ávila");
    const QVector<ZCDecimal> importes = Decimales();
    const QDate fecha(2024, 3, 15);
    char clave[kClave];
    Recorre(e, importes, [&](const ZCDecimal& importe) {
        // Each part starts where the one before ends, at 0, 6, 20, 25 and 28, and the last ends at
        // 32, which is kClave. DesempaquetaClave uses the same places, so both have to change
        // together.
        Empaqueta40(codigo, clave, 6);
        Empaqueta128(nombre, clave + 6, 14);
        EmpaquetaNumero(importe, clave + 20, 5, 2, true);
        EmpaquetaFecha(fecha, clave + 25);
        EmpaquetaNumero(7u, clave + 28, 4);
        // The lambda gives back only the address of the buffer. This makes the compiler treat the
        // bytes themselves as read, so the packing cannot be dropped.
        benchmark::ClobberMemory();
        return clave;
    });
}

void DesempaquetaClave(benchmark::State& e)
{
    // The last four bytes are not packed in this function and keep the zeros from here, so reading
    // ficha below finds defined bytes.
    char clave[kClave] = {};
    Empaqueta40(QStringLiteral("ab1234"), clave, 6);
    Empaqueta128(QStringLiteral("Señor de Ávila"), clave + 6, 14);
    EmpaquetaNumero(ZCDecimal("1234.56"), clave + 20, 5, 2, true);
    EmpaquetaFecha(QDate(2024, 3, 15), clave + 25);
    // The results live outside the loop and are overwritten in every round.
    QString codigo, nombre;
    ZCDecimal importe;
    QDate fecha;
    unsigned int ficha;
    for (auto _ : e) {
        Desempaqueta40(codigo, clave, 6);
        Desempaqueta128(nombre, clave + 6, 14);
        DesempaquetaNumero(importe, clave + 20, 5, 2, true);
        DesempaquetaFecha(fecha, clave + 25);
        DesempaquetaNumero(ficha, clave + 28, 4);
        benchmark::ClobberMemory();
    }
}
BENCHMARK(EmpaquetaClave);
BENCHMARK(DesempaquetaClave);

// From characters to codes: the table by character against a search through the alphabet.

const QString kTexto = QStringLiteral("Señor de Ávila, número 27 (2º piso)");

void CodigosPorTabla(benchmark::State& e)
{
    char campo[40];
    for (auto _ : e) {
        // The text has 35 characters and so fits into the field of 40.
        Empaqueta256(kTexto, campo, sizeof campo);
        benchmark::DoNotOptimize(campo);
    }
}
void CodigosBuscando(benchmark::State& e)
{
    QString alfabeto;
    // Puts the character of code i at position i, so that the position found by indexOf is the
    // code. It is done before the loop and not timed.
    for (int i = 0; i < 256; ++i)
        alfabeto += GetCharAlfa256(i);
    char campo[40] = {};
    for (auto _ : e) {
        // Each character is searched from the beginning, so those with high codes cost more. One
        // that is not in the alphabet would give -1.
        for (int i = 0; i < kTexto.size(); ++i)
            campo[i] = char(alfabeto.indexOf(kTexto[i]));
        benchmark::DoNotOptimize(campo);
    }
}
BENCHMARK(CodigosPorTabla);
BENCHMARK(CodigosBuscando);

} // namespace

BENCHMARK_MAIN();
