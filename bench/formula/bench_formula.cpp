/*
 * Times one sum of products over the same million random lines in three ways: with ZCFormula, with
 * an SQL query and with a script function. Lineas() makes the lines on first use and hands the
 * same ones to all three, so that their figures can be compared. The formula gets its values
 * through CalculadorDeLineas, which is pointed at one line after another, while SQLite and the
 * script get numbers made from the integers of the line. SQLite has its rows inserted before the
 * clock starts; the script is handed its values call by call, within the measure.
 */
#include "core/formula/ZCCalculador.h"
#include "core/formula/ZCFormula.h"

#include <benchmark/benchmark.h>

#include <QCoreApplication>
#include <QScriptEngine>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QVariant>

#include <random>
#include <vector>

// #PRICE*#QUANTITY*(1-#DISCOUNT/100) over a million records: with our exact decimals, in SQLite with floating point,
// and in a QtScript function that is given the three values.

namespace {

constexpr int Registros = 1000000;

// Holds the values twice, as integers and as ZCDecimal, so that turning them into decimals is not
// measured with the formula.
struct Linea
{
    int centimos, cantidad, descuento;
    ZCDecimal valores[3];
};

const std::vector<Linea>& Lineas()
{
    static const std::vector<Linea> lineas = [] {
        // The standard fixes the sequence of this generator, so seed 7 gives the same lines in
        // every run.
        std::mt19937 azar(7);
        std::vector<Linea> v(Registros);
        for (Linea& linea : v) {
            // A list in braces is evaluated from left to right, so the three draws have a fixed
            // order. Prices go from 0 to 99,999 cents, quantities to 99 and discounts to 39.
            linea = {int(azar() % 100000), int(azar() % 100), int(azar() % 40), {}};
            // The factor is given as text, so that no binary approximation of 0.01 comes in: 12345
            // cents become 123.45.
            linea.valores[0] = ZCDecimal(linea.centimos) * ZCDecimal("0.01");
            linea.valores[1] = linea.cantidad;
            linea.valores[2] = linea.descuento;
        }
        return v;
    }();
    return lineas;
}

class CalculadorDeLineas : public ZCCalculador
{
public:
    CalculadorDeLineas() : ZCCalculador(static_cast<const ZCMapObjeto*>(nullptr)) {}
    using ZCCalculador::GetCampo;
    // The first letter is enough to tell PRICE, QUANTITY and DISCOUNT apart; anything that begins
    // with neither P nor Q gets the discount. ruta must not be empty. The using line above keeps
    // the base's other GetCampo overloads from being hidden by this one.
    ZCDato GetCampo(const QString& ruta) override
    {
        switch (ruta.at(0).unicode()) {
        case 'P': return linea->valores[0];
        case 'Q': return linea->valores[1];
        default: return linea->valores[2];
        }
    }
    // Borrowed, and to be set before Calcular(), since GetCampo() doesn't check it.
    const Linea* linea = nullptr;
};

void Formula(benchmark::State& estado)
{
    // Made once, outside the loop: what is measured is calculating, not reading the text of the
    // formula.
    const ZCFormula formula(QStringLiteral("#PRICE*#QUANTITY*(1-#DISCOUNT/100)"));
    CalculadorDeLineas calculador;
    for (auto _ : estado) {
        ZCDecimal total;
        for (const Linea& linea : Lineas()) {
            calculador.linea = &linea;
            total += calculador.Calcular(formula).GetValor();
        }
        benchmark::DoNotOptimize(total);
    }
    estado.SetItemsProcessed(estado.iterations() * Registros);
}

void SQLite(benchmark::State& estado)
{
    // The library may call this function more than once, and the connection must be added a single
    // time. Opening it again closes the one before, so each call starts with an empty database in
    // memory and can create its table anew.
    static QSqlDatabase base = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"));
    base.setDatabaseName(QStringLiteral(":memory:"));
    base.open();
    QSqlQuery consulta(base);
    consulta.exec(QStringLiteral("create table t (price real, quantity real, discount real)"));
    // One transaction around the million inserts; otherwise each would be a transaction of its
    // own.
    base.transaction();
    consulta.prepare(QStringLiteral("insert into t values (?, ?, ?)"));
    for (const Linea& linea : Lineas()) {
        consulta.addBindValue(linea.centimos / 100.0);
        consulta.addBindValue(double(linea.cantidad));
        consulta.addBindValue(double(linea.descuento));
        consulta.exec();
    }
    base.commit();
    for (auto _ : estado) {
        // The columns are real, so discount/100 is a floating division: 25 gives 0.25, where
        // integers would give 0.
        consulta.exec(QStringLiteral("select sum(price*quantity*(1-discount/100)) from t"));
        consulta.next();
        benchmark::DoNotOptimize(consulta.value(0).toDouble());
    }
    estado.SetItemsProcessed(estado.iterations() * Registros);
}

void Script(benchmark::State& estado)
{
    // The parentheses make the text an expression, whose value is the function itself, ready to be
    // called.
    QScriptEngine motor;
    QScriptValue funcion = motor.evaluate(
        QStringLiteral("(function(price, quantity, discount) { return price*quantity*(1-discount/100); })"));
    for (auto _ : estado) {
        double total = 0;
        for (const Linea& linea : Lineas()) {
            total += funcion
                         .call(QScriptValue(), {QScriptValue(linea.centimos / 100.0), QScriptValue(linea.cantidad),
                                                QScriptValue(linea.descuento)})
                         .toNumber();
        }
        benchmark::DoNotOptimize(total);
    }
    estado.SetItemsProcessed(estado.iterations() * Registros);
}

BENCHMARK(Formula)->Unit(benchmark::kMillisecond);
BENCHMARK(SQLite)->Unit(benchmark::kMillisecond);
BENCHMARK(Script)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char** argv)
{
    QCoreApplication aplicacion(argc, argv);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
