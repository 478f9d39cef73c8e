// What the client keeps of records: its tables in memory beside SQLite in memory with the same columns and indexes, and
// the record cache beside what it says that it needs.

#include "bench/Banco.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCRunTablaMemClient.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"

#include <QCoreApplication>
#include <QSqlDatabase>
#include <QSqlQuery>

#include <malloc.h>

namespace {

constexpr int kRegistros = 100000;

const ZCMapObjeto* GetAlbaranes()
{
    // The lambda runs at the first call only, so all the benchmarks work on one definition. Its
    // fields are filled by position in Albaran, 0 to 3 in the order of these calls, and its three
    // indexes match those created in AltasEnSQLite.
    static const ZCMapObjeto* tabla = [] {
        Tabla albaranes(GetEstibador()->NewCajaDatos(), "ALBARANES", "Albaranes", "Albarán");
        albaranes.Codigo("Número", gclSiguiente, 8);
        albaranes.Texto("NAME", "Nombre", 30);
        albaranes.Texto("POBLACION", "Población", 20);
        albaranes.Dinero("IMPORTE", "Importe");
        albaranes.Indice("ID", "Número", tiClaveUnica, {"ID"});
        albaranes.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
        albaranes.Indice("POBLACION", "Población", tiAceptaRepetidas, {"POBLACION", "NAME"});
        return albaranes.Objeto();
    }();
    return tabla;
}

// A permutation of the numbers, so names are distinct and reach the index out of order. The
// largest product, 99,999 * 7919 = 791,892,081, still fits in an int.
QString Nombre(int i) { return QStringLiteral("Cliente %1").arg(i * 7919 % kRegistros); }
// Only 300 towns for 100,000 records, so each one repeats 333 or 334 times and the index on it has
// to go on to the name.
QString Poblacion(int i) { return QStringLiteral("Villa %1").arg(i % 300); }

ZCRegistro Albaran(int i)
{
    ZCRegistro registro(GetAlbaranes());
    registro.SetCampo(0, QString::number(i + 1));
    registro.SetCampo(1, Nombre(i));
    registro.SetCampo(2, Poblacion(i));
    registro.SetCampo(3, i);
    return registro;
}

void AltasEnMemoria(benchmark::State& estado)
{
    // Builds the definition before the clock starts, or the first iteration would pay for it.
    GetAlbaranes();
    for (auto _ : estado) {
        // A new table for each iteration, because the codes are the same every time and the index
        // on ID is unique.
        ZCRunTablaMemClient tabla(nullptr, GetAlbaranes());
        for (int i = 0; i < kRegistros; ++i) {
            ZCRegistro registro = Albaran(i);
            if (!tabla.AgregarRegistro(0, &registro))
                estado.SkipWithError("refused");
        }
    }
}

void AltasEnSQLite(benchmark::State& estado)
{
    for (auto _ : estado) {
        // Adding a connection under a name in use replaces the old one, and each connection to
        // ":memory:" has a database of its own, so every iteration starts empty.
        QSqlDatabase base = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), QStringLiteral("banco"));
        base.setDatabaseName(QStringLiteral(":memory:"));
        base.open();
        // BEGIN goes last, so that the inserts share one transaction instead of each being
        // committed by itself.
        for (const char* orden :
             {"CREATE TABLE albaranes(n INTEGER PRIMARY KEY, id TEXT, name TEXT, poblacion TEXT, importe INTEGER)",
              "CREATE UNIQUE INDEX a ON albaranes(id)", "CREATE INDEX b ON albaranes(name)",
              "CREATE INDEX c ON albaranes(poblacion, name)", "BEGIN"})
            QSqlQuery(base).exec(QLatin1String(orden));
        QSqlQuery alta(base);
        alta.prepare(QStringLiteral("INSERT INTO albaranes(id, name, poblacion, importe) VALUES(?, ?, ?, ?)"));
        for (int i = 0; i < kRegistros; ++i) {
            alta.bindValue(0, QString::number(i + 1));
            alta.bindValue(1, Nombre(i));
            alta.bindValue(2, Poblacion(i));
            alta.bindValue(3, i);
            if (!alta.exec())
                estado.SkipWithError("refused");
        }
    }
}

void LlenaCache(benchmark::State& estado)
{
    qint64 dicho = 0, real = 0;
    ZCRegistro registro = Albaran(0);
    for (auto _ : estado) {
        const auto antes = mallinfo2();
        ZCCacheRegistrosTabla cache(GetAlbaranes());
        for (int i = 0; i < kRegistros; ++i) {
            // Only the code and the dir change: the other fields stay as Albaran(0) left them.
            registro.SetCampo(0, QString::number(i + 1));
            registro.SetDir(zdir(i + 1));
            cache.AddRegistro(registro);
        }
        const auto ahora = mallinfo2();
        // Large blocks are mapped apart from the heap and counted in hblkhd, so both figures are
        // needed. They are unsigned, hence the casts before subtracting. The cache is still alive
        // here.
        real = qint64(ahora.uordblks + ahora.hblkhd) - qint64(antes.uordblks + antes.hblkhd);
        dicho = cache.GetSizeMemoriaAreaRegistros();
    }
    // From the last iteration. Above 1, the cache holds more memory than it says: 30 MB taken for
    // 20 MB told gives 1.5.
    estado.counters["real_over_told"] = double(real) / double(dicho);
}

void LeeCache(benchmark::State& estado)
{
    ZCCacheRegistrosTabla cache(GetAlbaranes());
    ZCRegistro registro = Albaran(0);
    for (int i = 0; i < kRegistros; ++i) {
        registro.SetDir(zdir(i + 1));
        cache.AddRegistro(registro);
    }
    zdir n = 0;
    // Dirs start at 1: n = 99,999 asks for dir 100,000, and the next one for dir 1 again, so a
    // request always falls on a dir that was added.
    for (auto _ : estado)
        benchmark::DoNotOptimize(cache.GetRegistro(1 + n++ % kRegistros, registro));
}

BENCHMARK(AltasEnMemoria)->Unit(benchmark::kMillisecond);
BENCHMARK(AltasEnSQLite)->Unit(benchmark::kMillisecond);
BENCHMARK(LlenaCache)->Unit(benchmark::kMillisecond);
BENCHMARK(LeeCache);

} // namespace

int main(int argc, char** argv) { return EjecutaBancos<QCoreApplication>(argc, argv); }
