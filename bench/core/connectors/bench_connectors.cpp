// What lies outside: an external database walked by a process, functions of a library called from formulas, and
// archives; each beside the same thing without the platform.

#include "bench/MayorMemoria.h"
#include "tests/core/process/BancoProcesos.h"

#include "core/connectors/ZCGestorDllRun.h"
#include "core/connectors/ZCMultiFileRun.h"
#include "core/kinds/DllFuncion.h"
#include "core/kinds/DllFuncionParam.h"
#include "core/process/ZCCalculadorRun.h"

#include <QDir>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QTemporaryDir>

#include <benchmark/benchmark.h>

#include <random>

namespace {

// Created at the first call and removed with its contents when the program ends. The database, the
// small files and the archives all lie in it.
const QTemporaryDir& Carpeta()
{
    static const QTemporaryDir carpeta;
    return carpeta;
}

// 300,000 rows, ten columns into variables

constexpr int filasExternas = 300000;
constexpr int columnasExternas = 10;

// Fills the database at the first call; later calls return the same path.
const QString& BaseConFilas()
{
    static const QString fichero = [] {
        const QString f = Carpeta().filePath(QStringLiteral("filas.db"));
        QSqlDatabase base = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), QStringLiteral("llena"));
        base.setDatabaseName(f);
        base.open();
        base.exec(QStringLiteral("CREATE TABLE F (C0, C1, C2, C3, C4, C5, C6, C7, C8, C9)"));
        // A single arg() replaces the lowest marker, %1, and leaves i%7, i%100 and i%13 as they
        // are; a second arg() would damage them. Row 7 becomes 7, 14, 0, 2.33, 'Cliente 7', 'Calle
        // 7', 12, 'x', 21, 7.
        base.exec(QStringLiteral(
                      "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i+1 FROM n WHERE i<%1) INSERT INTO F SELECT "
                      "i, i*2, i%7, i/3.0, 'Cliente '||i, 'Calle '||(i%100), i+5, 'x', i*3, i%13 FROM n")
                      .arg(filasExternas));
        return f;
    }();
    return fichero;
}

void ConsultaSola(benchmark::State& estado)
{
    QSqlDatabase base = QSqlDatabase::addDatabase(QStringLiteral("QSQLITE"), QStringLiteral("sola"));
    base.setDatabaseName(BaseConFilas());
    base.open();
    for (auto _ : estado) {
        QSqlQuery consulta(base);
        // Qt then need not keep the rows already passed, which suits a single walk from start to
        // end.
        consulta.setForwardOnly(true);
        consulta.exec(QStringLiteral("SELECT * FROM F"));
        // Fetches every column as a value, since the process on the other side also takes all ten.
        while (consulta.next())
            for (int i = 0; i < columnasExternas; ++i)
                benchmark::DoNotOptimize(consulta.value(i));
    }
}

void RecorreListaExterna(benchmark::State& estado)
{
    ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
    ZCMapObjeto* proceso = NuevoObjeto(caja, moProceso, "LEE");
    std::vector<Paso> columnas;
    for (int i = 0; i < columnasExternas; ++i) {
        const QString variable = QStringLiteral("C%1").arg(i);
        // Columns 4, 5 and 7 hold text in BaseConFilas, the others numbers; the types here must
        // follow that statement.
        PonVariable(proceso, qPrintable(variable), i == 4 || i == 5 || i == 7 ? tvAlfabetico : tvNumerico);
        // One step for each column, which puts it into the variable of the same name. The column
        // name is a text constant and so has quotes inside the string; the variable goes without.
        columnas.push_back(
            {ciBDGetColumnaPorNombre, {QStringLiteral("B"), QStringLiteral("\"%1\"").arg(variable), variable}, {}});
    }
    const QString b = QStringLiteral("B");
    // The steps are nested: the query runs within the connection, and the walk within the query,
    // with the column steps as its body.
    PonInstrucciones(
        proceso,
        {{ciBDCrearManejador, {b, QStringLiteral("QSQLITE"), QStringLiteral("\"%1\"").arg(BaseConFilas())}, {}},
         {ciBDConectar,
          {b},
          {{ciBDSql,
            {b, QStringLiteral("\"SELECT * FROM F\""), QString(), QStringLiteral("1")},
            {{ciBDRecorrerLista, {b}, columnas}}}}}});
    MundoProcesos mundo;
    ProcesadorSinOrigenMundo procesador(mundo, proceso);
    for (auto _ : estado)
        procesador.EjecutarProceso(proceso, nullptr, nullptr);
    // C0 counts the rows from 1, so after the walk it must hold the number of the last one,
    // 300,000.
    if (procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("C0"))->GetValor() != filasExternas)
        estado.SkipWithError("not all rows were read");
}

// A million calls in formulas

constexpr int llamadasExternas = 1000000;

// Measures the same million evaluations for both functions, so the difference between the two
// benchmarks is the cost of the call. The text must give 7, which is checked once after the loop.
void LlamaMuchasVeces(benchmark::State& estado, const QString& texto)
{
    ZCMapObjeto* principal = NuevoObjeto(GetEstibador()->NewCajaDatos(), moProceso, "F");
    ZCCalculadorRun calculador(principal);
    // Built once and used for all calls.
    const ZCFormula formula(texto);
    for (auto _ : estado)
        for (int i = 0; i < llamadasExternas; ++i)
            benchmark::DoNotOptimize(calculador.Calcular(formula));
    if (calculador.Calcular(formula).GetValor() != 7)
        estado.SkipWithError("wrong value");
}

void FuncionPropia(benchmark::State& estado) { LlamaMuchasVeces(estado, QStringLiteral("abs(-7)")); }

void FuncionExterna(benchmark::State& estado)
{
    // Defined once, even if the library calls this benchmark several times.
    static const ZCMapObjeto* const libreria = [] {
        ZCMapObjeto* l = NuevoObjeto(GetEstibador()->NewCajaAplicacion(), moDll, "LIBC");
        l->SetNombres(ZCStringsMapIdiomas(QStringLiteral("libc.so.6")));
        ZCMapObjeto* f = NuevoObjeto(l, moDllFuncion, "ABS");
        // The symbol in the C library. The formula below uses the identifier ABS of the object
        // instead.
        f->SetNombres(ZCStringsMapIdiomas(QStringLiteral("abs")));
        // The result and the one parameter are declared as int to match the C function, int
        // abs(int).
        PonDato(f, DllFuncion_Retorno, qint8(dllInt));
        PonDato(NuevoObjeto(f, moDllFuncionParam, "N"), DllFuncionParam_Tipo, qint8(dllInt));
        // Comes last, when the library, its function and the parameter are all defined.
        GetGestorRunDll()->InitFromEstibador(QString());
        return l;
    }();
    LlamaMuchasVeces(estado, QStringLiteral("dll:%1.ABS(-7)").arg(libreria->GetFullID().GetTexto()));
}

// Archives

constexpr int ficherosPequenos = 20000;

const QStringList& Pequenos()
{
    static const QStringList ficheros = [] {
        QStringList lista;
        // A fixed seed gives the same contents in every run, so sizes and times can be compared.
        std::mt19937 azar(7);
        QDir(Carpeta().path()).mkpath(QStringLiteral("p"));
        for (int i = 0; i < ficherosPequenos; ++i) {
            lista += Carpeta().filePath(QStringLiteral("p/%1").arg(i));
            QByteArray datos;
            // Each piece adds at most 14 bytes, so a file ends up with 4000 to 4013. Random
            // numbers between repeated words compress, but not to nothing.
            while (datos.size() < 4000)
                datos += QByteArray::number(uint(azar() % 5000)) + " unidades ";
            QFile fichero(lista.last());
            if (fichero.open(QIODevice::WriteOnly))
                fichero.write(datos);
        }
        return lista;
    }();
    return ficheros;
}

void LeeYComprime(benchmark::State& estado)
{
    // The bare counterpart of EmpaquetaFicheros: reads and compresses each file by itself and
    // writes nothing.
    for (auto _ : estado)
        for (const QString& nombre : Pequenos()) {
            QFile fichero(nombre);
            fichero.open(QIODevice::ReadOnly);
            benchmark::DoNotOptimize(qCompress(fichero.readAll()));
        }
}

void EmpaquetaFicheros(benchmark::State& estado)
{
    for (auto _ : estado) {
        ZCMultiFileRun archivo(Carpeta().filePath(QStringLiteral("pequenos")));
        // Every round uses the same path, so what the previous one left is cleared first.
        archivo.LimpiarFileDisco();
        for (const QString& nombre : Pequenos())
            if (!archivo.AgregarFile(nombre, nombre.mid(Carpeta().path().size() + 1), -1))
                estado.SkipWithError("not packed");
    }
}

/// A file of 1 GB, of which the first part does not compress.
void EmpaquetaUnGiga(benchmark::State& estado)
{
    constexpr qint64 giga = 1 << 30;
    const QString ruta = Carpeta().filePath(QStringLiteral("giga"));
    {
        std::mt19937_64 azar(7);
        // 64 MB of random numbers, written eight bytes at a time. The block ends before anything
        // is measured, which frees this buffer and closes the file.
        QByteArray datos(64 << 20, 0);
        for (int i = 0; i < datos.size(); i += 8)
            *reinterpret_cast<quint64*>(datos.data() + i) = azar();
        QFile fichero(ruta);
        fichero.open(QIODevice::WriteOnly);
        fichero.write(datos);
        // Extends the file with zeros up to the full size, so the remainder compresses very well.
        fichero.resize(giga);
    }
    for (auto _ : estado) {
        ZCMultiFileRun archivo(ruta + QStringLiteral(".zcs"));
        // Each direction has its own measurement, started right before it, so that packing and
        // unpacking are reported apart.
        const MayorMemoria empaqueta;
        bool bien = archivo.AgregarFile(ruta, QStringLiteral("giga"), 1);
        estado.counters["pack_mb"] = empaqueta.Crecida();
        const MayorMemoria desempaqueta;
        // Runs only if the packing succeeded, and writes to the path that the original came from.
        bien = bien && archivo.ExtractFile(QStringLiteral("giga"), ruta);
        estado.counters["unpack_mb"] = desempaqueta.Crecida();
        if (!bien || QFile(ruta).size() != giga)
            estado.SkipWithError("not packed");
    }
}

BENCHMARK(ConsultaSola)->Unit(benchmark::kMillisecond);
BENCHMARK(RecorreListaExterna)->Unit(benchmark::kMillisecond);
BENCHMARK(FuncionPropia)->Unit(benchmark::kMillisecond);
BENCHMARK(FuncionExterna)->Unit(benchmark::kMillisecond);
BENCHMARK(LeeYComprime)->Unit(benchmark::kMillisecond);
BENCHMARK(EmpaquetaFicheros)->Unit(benchmark::kMillisecond);
// One round is enough for the two memory figures, and each round handles a whole gigabyte twice.
BENCHMARK(EmpaquetaUnGiga)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace

int main(int argc, char** argv)
{
    // Set before the application object is created, so that no display is needed.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QCoreApplication aplicacion(argc, argv);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    // Closes the cajas that the benchmarks created, while the application object still exists.
    GetEstibador()->CerrarAllCajas();
    return 0;
}
