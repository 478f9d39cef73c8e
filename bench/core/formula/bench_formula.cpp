/*
 * Times one price formula over the same generated rows by three routes, plus a short JavaScript
 * formula on a single record. Lineas() holds the rows as integers; Fichas() turns them into
 * records of the table from Tabla(), while the SQLite and script routes take doubles straight from
 * the integers. These three are function-local statics, built on first use and then shared, so the
 * benchmarks can run in any order. Each benchmark finishes its preparation before its timed loop
 * starts.
 */
#include "bench/Banco.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCFormula.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCMapEstibador.h"

#include <QCoreApplication>
#include <QScriptEngine>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QVariant>

#include <random>
#include <vector>

// #PRICE*#QUANTITY*(1-#DISCOUNT/100) over a million records: with our exact decimals from the bytes of the records, in
// SQLite with floating point, and in a QtScript function that is given the three values.

namespace {

constexpr int Registros = 1000000;

struct Linea
{
    // The price is kept in hundredths, 0 to 99999, so 12345 stands for 123.45; the quantity is 0
    // to 99 and the discount a whole percentage from 0 to 39.
    int centimos, cantidad, descuento;
};

const std::vector<Linea>& Lineas()
{
    static const std::vector<Linea> lineas = [] {
        // The fixed seed gives the same rows on each run, so timings can be compared.
        std::mt19937 azar(7);
        std::vector<Linea> v(Registros);
        // Braces evaluate from left to right, which fixes the draw that goes to each member.
        for (Linea& linea : v)
            linea = {int(azar() % 100000), int(azar() % 100), int(azar() % 40)};
        return v;
    }();
    return lineas;
}

const ZCMapObjeto* Tabla()
{
    // The order of creation matters: Fichas() fills the fields by position, 0 for PRICE, 1 for
    // QUANTITY and 2 for DISCOUNT.
    static ZCMapObjeto* const tabla = [] {
        ZCMapObjeto* t = GetEstibador()->NewCajaDatos()->NewObjeto(moTabla);
        SetDecimalesCampo(CrearCampo(t, tcNumerico, QStringLiteral("PRICE")), 2);
        CrearCampo(t, tcNumerico, QStringLiteral("QUANTITY"));
        CrearCampo(t, tcNumerico, QStringLiteral("DISCOUNT"));
        return t;
    }();
    return tabla;
}

const std::vector<ZCRegistro>& Fichas()
{
    static const std::vector<ZCRegistro> fichas = [] {
        std::vector<ZCRegistro> v(Registros, ZCRegistro(Tabla()));
        for (int i = 0; i < Registros; ++i) {
            const Linea& linea = Lineas()[i];
            // Converting before dividing keeps the cents: 12345 becomes 123.45, where an integer
            // division would give 123.
            v[i].SetCampo(0, ZCDecimal(linea.centimos) / 100);
            v[i].SetCampo(1, ZCDecimal(linea.cantidad));
            v[i].SetCampo(2, ZCDecimal(linea.descuento));
        }
        return v;
    }();
    return fichas;
}

/// Goes from record to record, as a list does.
class CalculadorDeLista : public ZCCalculador
{
public:
    CalculadorDeLista() : ZCCalculador(Tabla(), Tabla()) {}
    const ZCRegistro* GetRegistro() const override { return m_registro; }
    // Not owned; it must point to a live record before Calcular is called.
    const ZCRegistro* m_registro = nullptr;
};

void Formula(benchmark::State& estado)
{
    const ZCFormula formula(QStringLiteral("#PRICE*#QUANTITY*(1-#DISCOUNT/100)"));
    const std::vector<ZCRegistro>& fichas = Fichas();
    CalculadorDeLista calculador;
    for (auto _ : estado) {
        for (const ZCRegistro& ficha : fichas) {
            calculador.m_registro = &ficha;
            benchmark::DoNotOptimize(calculador.Calcular(formula));
        }
    }
    estado.SetItemsProcessed(estado.iterations() * Registros);
}

void SQLite(benchmark::State& estado)
{
    // Static because the library may call this function several times, and adding the default
    // connection again would replace the one in use.
    static QSqlDatabase base = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"));
    base.setDatabaseName(QStringLiteral(":memory:"));
    // Opening again starts a new empty in-memory database, so the create below does not meet an
    // old table.
    base.open();
    QSqlQuery consulta(base);
    consulta.exec(QStringLiteral("create table t (price real, quantity real, discount real)"));
    // One transaction for the whole load; otherwise each insert would be committed on its own.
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
        // The columns are real, so discount/100 keeps its fraction: 25 gives 0.25, not 0. The sum
        // makes SQLite compute every row yet return just one.
        consulta.exec(QStringLiteral("select sum(price*quantity*(1-discount/100)) from t"));
        consulta.next();
        benchmark::DoNotOptimize(consulta.value(0).toDouble());
    }
    estado.SetItemsProcessed(estado.iterations() * Registros);
}

void Script(benchmark::State& estado)
{
    QScriptEngine motor;
    // The outer parentheses make this a function expression, so evaluate returns the function
    // itself.
    QScriptValue funcion = motor.evaluate(
        QStringLiteral("(function(price, quantity, discount) { return price*quantity*(1-discount/100); })"));
    for (auto _ : estado) {
        for (const Linea& linea : Lineas()) {
            // Building the argument list is part of the time measured, as any caller would have to
            // do it.
            const QScriptValueList valores{linea.centimos / 100.0, linea.cantidad, linea.descuento};
            benchmark::DoNotOptimize(funcion.call(QScriptValue(), valores).toNumber());
        }
    }
    estado.SetItemsProcessed(estado.iterations() * Registros);
}

/// One formula written in JavaScript, over one record.
void EnJavaScript(benchmark::State& estado)
{
    const ZCFormula formula(
        QStringLiteral("/*JAVASCRIPT*/theRegister.fieldToDouble('PRICE')*theRegister.fieldToDouble('QUANTITY')"));
    CalculadorDeLista calculador;
    // The first call to Fichas() may build the million records, so it stays outside the loop.
    calculador.m_registro = &Fichas().front();
    for (auto _ : estado)
        benchmark::DoNotOptimize(calculador.Calcular(formula));
}

BENCHMARK(Formula)->Unit(benchmark::kMillisecond);
BENCHMARK(SQLite)->Unit(benchmark::kMillisecond);
BENCHMARK(Script)->Unit(benchmark::kMillisecond);
BENCHMARK(EnJavaScript)->Unit(benchmark::kMicrosecond);

} // namespace

int main(int argc, char** argv) { return EjecutaBancos<QCoreApplication>(argc, argv); }
