// Records beside a hash of variants, lists of record numbers beside vectors with the standard algorithms, in one run.
//
// Both records get ten fields of the same values and give them back, numbers as ZCDecimal. What is no work of a record
// is done before: the hash has its names ready as the record its positions, the texts to be written are there, and both
// read into the same variables again and again, like somebody who goes through a table. The hash shares the texts that
// it is given and hands out; the record makes the stored bytes of each value and the value of the bytes, which is what
// its time goes into.

#include "core/kinds/Campo.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCMapEstibador.h"

#include <QHash>
#include <QRandomGenerator>
#include <QVariant>

#include <algorithm>
#include <numeric>

#include <benchmark/benchmark.h>

// Lets QVariant hold a ZCDecimal. It must stand outside the anonymous namespace and before
// fromValue and value are used with the type.
Q_DECLARE_METATYPE(ZCDecimal)

namespace {

// Fields

struct DatosCampo
{
    const char* id;
    EMITipoCampo tipo;
    int longitud;
    int decimales;
};

// The position in this array is the number of the field for SetCampo and GetCampo as well as for
// the names in CamposHash: 0 and 3 to 6 are numbers, 1 and 2 texts, 7 the date, 8 the time, 9 the
// boolean. Whoever moves a row has to change those numbers too.
constexpr DatosCampo kCampos[] = {{"ID", tcNumerico, 4, 0},      {"REF", tcAlfa40, 8, 0},    {"NAME", tcAlfa256, 30, 0},
                                  {"PRECIO", tcNumerico, 4, 2},  {"CANT", tcNumerico, 3, 2}, {"DTO", tcNumerico, 2, 2},
                                  {"IMPORTE", tcNumerico, 5, 2}, {"FECHA", tcFecha, 3, 0},   {"HORA", tcHora, 3, 0},
                                  {"SERVIDO", tcBooleano, 1, 0}};

// Writes straight into the memory of the property. The cast checks nothing, so T has to be exactly
// the type that the object keeps there; that is why the callers convert to qint8, quint16 or
// quint8 first.
template<class T>
void Pon(ZCMapObjeto* objeto, int propiedad, const T& valor)
{
    *static_cast<T*>(objeto->GetDataPropiedad(propiedad)) = valor;
}

const ZCMapObjeto* Tabla()
{
    // The table is built at the first call and kept in a static, so CamposRegistro and
    // CincoIndices work with the same definition and building it is in no measured time.
    static const ZCMapObjeto* tabla = [] {
        ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
        ZCMapObjeto* t = caja->NewObjeto(moTabla);
        for (const DatosCampo& datos : kCampos) {
            ZCMapObjeto* campo = t->NewObjeto(moCampo);
            campo->SetIdentificadorOnly(ZCIdentificadorPrimario(datos.id), false);
            Pon(campo, Campo_Tipo, qint8(datos.tipo));
            Pon(campo, Campo_Longitud, quint16(datos.longitud));
            Pon(campo, Campo_Decimales, quint8(datos.decimales));
            Pon(campo, Campo_Signo, datos.tipo == tcNumerico);
        }
        // Adds an index to the table with one part for each field named, in the order given.
        const auto indice = [t](EMITipoIndice tipo, std::initializer_list<const char*> campos) {
            ZCMapObjeto* k = t->NewObjeto(moIndice);
            Pon(k, Indice_TipoIndice, qint8(tipo));
            for (const char* campo : campos)
                Pon(k->NewObjeto(moParteIndice), ParteIndice_Campo, ZCIdentificadorPrimario(campo));
        };
        // Five indices are made here, and CincoIndices goes through them as numbers 0 to 4; one
        // more or less needs its loop changed.
        indice(tiClaveUnica, {"ID"});
        indice(tiAceptaRepetidas, {"REF"});
        indice(tiAceptaRepetidas, {"FECHA", "HORA"});
        indice(tiAceptaRepetidas, {"NAME"});
        indice(tiPalabras, {"NAME"});
        t->SetModified();
        return t;
    }();
    return tabla;
}

const QString kNombre = QStringLiteral("Tornillo de rosca fina");
const QString kRef = QStringLiteral("TR-1250");
const QDate kFecha(2024, 3, 15);
const QTime kHora(13, 45, 30);

// Fills all ten fields. The five numeric ones get the same n, as they do in CamposHash.
void EscribeRegistro(ZCRegistro& registro, int n)
{
    registro.SetCampo(0, n);
    registro.SetCampo(1, kRef);
    registro.SetCampo(2, kNombre);
    for (int i = 3; i < 7; ++i)
        registro.SetCampo(i, n);
    registro.SetCampo(7, kFecha);
    registro.SetCampo(8, kHora);
    registro.SetCampo(9, true);
}

void CamposRegistro(benchmark::State& estado)
{
    ZCRegistro registro(Tabla());
    int n = 0;
    QString ref, nombre;
    ZCDecimal numero;
    QDate fecha;
    QTime hora;
    bool servido;
    for (auto _ : estado) {
        // The increment comes first and the mask after it, so the values go from 1 to 255, then 0,
        // and start again. CamposHash masks in the same way, so both write the same numbers.
        EscribeRegistro(registro, ++n & 0xFF);
        registro.GetCampo(1, ref);
        registro.GetCampo(2, nombre);
        // The numeric fields, all read into one variable; each value is handed to DoNotOptimize
        // before the next one overwrites it.
        for (int i : {0, 3, 4, 5, 6}) {
            registro.GetCampo(i, numero);
            benchmark::DoNotOptimize(numero);
        }
        registro.GetCampo(7, fecha);
        registro.GetCampo(8, hora);
        registro.GetCampo(9, servido);
        benchmark::DoNotOptimize(ref);
        benchmark::DoNotOptimize(nombre);
        benchmark::DoNotOptimize(fecha);
        benchmark::DoNotOptimize(hora);
        benchmark::DoNotOptimize(servido);
    }
}

void CamposHash(benchmark::State& estado)
{
    QHash<QString, QVariant> registro;
    int n = 0;
    QVector<QString> ids;
    for (const DatosCampo& campo : kCampos)
        ids.append(QString::fromLatin1(campo.id));
    // Returns a reference, so that looking up a name does not copy its QString.
    const auto id = [&ids](int i) -> const QString& { return ids.at(i); };
    QString ref, nombre;
    for (auto _ : estado) {
        ++n;
        // The first round inserts the ten keys; from then on the entries exist and only their
        // values are replaced.
        registro[id(1)] = kRef;
        registro[id(2)] = kNombre;
        for (int i : {0, 3, 4, 5, 6})
            registro[id(i)] = QVariant::fromValue(ZCDecimal(n & 0xFF));
        registro[id(7)] = kFecha;
        registro[id(8)] = kHora;
        registro[id(9)] = true;
        // The text is assigned to a variable that outlives the round, as GetCampo does on the
        // other side.
        benchmark::DoNotOptimize(ref = registro.value(id(1)).toString());
        benchmark::DoNotOptimize(nombre = registro.value(id(2)).toString());
        for (int i : {0, 3, 4, 5, 6})
            benchmark::DoNotOptimize(registro.value(id(i)).value<ZCDecimal>());
        benchmark::DoNotOptimize(registro.value(id(7)).toDate());
        benchmark::DoNotOptimize(registro.value(id(8)).toTime());
        benchmark::DoNotOptimize(registro.value(id(9)).toBool());
    }
}

void CincoIndices(benchmark::State& estado)
{
    ZCRegistro registro(Tabla());
    // The record is filled once, before the loop, so only the making of the keys is timed.
    EscribeRegistro(registro, 7);
    registro.SetDir(7);
    for (auto _ : estado)
        for (int k = 0; k < 5; ++k)
            benchmark::DoNotOptimize(registro.CalcularClaves(k));
    // One item is one record with the keys of all five indices, not a single key.
    estado.SetItemsProcessed(estado.iterations());
}

// Lists: a million numbers, of which another list holds one half.

constexpr int kCuantos = 1000000;

// Gives the numbers from desde to desde + 999999, in order or shuffled. desde is also the seed, so
// a shuffled list has the same order in every run, and the list and the vector benchmarks get the
// same input.
QVector<quint32> Dirs(quint32 desde, bool ordenados)
{
    QVector<quint32> dirs(kCuantos);
    std::iota(dirs.begin(), dirs.end(), desde);
    QRandomGenerator azar(desde);
    if (!ordenados)
        std::shuffle(dirs.begin(), dirs.end(), azar);
    return dirs;
}

template<class F>
void ConListas(benchmark::State& estado, F operacion)
{
    ZCTabladir a, b;
    // The argument is 0 or 1 and says whether the numbers come in order. The lists hold 1 to
    // 1000000 and 500000 to 1499999, so they have 500001 numbers in common.
    a.SetDirs(Dirs(1, estado.range(0)));
    b.SetDirs(Dirs(kCuantos / 2, estado.range(0)));
    for (auto _ : estado) {
        // The operation changes its list, so each round takes a new copy of it. That copy is in
        // the time, as it is in ConVectores.
        ZCTabladir lista = a;
        operacion(lista, b);
        // Reading the first number needs a result that is not empty, which holds for union,
        // intersection, difference and sorting of these lists.
        benchmark::DoNotOptimize(lista.at(0));
    }
}

using Vector = std::vector<quint32>;

/// The standard algorithms want both sorted.
template<class F>
void ConVectores(benchmark::State& estado, F operacion)
{
    const QVector<quint32> da = Dirs(1, estado.range(0)), db = Dirs(kCuantos / 2, estado.range(0));
    const Vector a(da.cbegin(), da.cend()), b(db.cbegin(), db.cend());
    for (auto _ : estado) {
        Vector x = a, resultado;
        // Room for both inputs together, 2000000 numbers, so back_inserter never has to move the
        // result while it grows.
        resultado.reserve(a.size() + b.size());
        // Sorted input goes directly to the algorithm. Otherwise both are sorted first, and that
        // counts in the time, as the algorithm cannot do without it; b is copied for this because
        // the next round needs it unsorted again.
        if (estado.range(0)) {
            operacion(x, b, resultado);
        } else {
            Vector y = b;
            std::sort(x.begin(), x.end());
            std::sort(y.begin(), y.end());
            operacion(x, y, resultado);
        }
        benchmark::DoNotOptimize(resultado.data());
    }
}

void UneLista(benchmark::State& e)
{
    ConListas(e, [](ZCTabladir& a, const ZCTabladir& b) { a.Anadir(b, false); });
}
void CruzaLista(benchmark::State& e)
{
    ConListas(e, [](ZCTabladir& a, const ZCTabladir& b) { a.Cruzar(b); });
}
void RestaLista(benchmark::State& e)
{
    ConListas(e, [](ZCTabladir& a, const ZCTabladir& b) { a.Quitar(b); });
}
// Goes through ConListas like the others, but leaves the second list alone.
void OrdenaLista(benchmark::State& e)
{
    ConListas(e, [](ZCTabladir& a, const ZCTabladir&) { a.SetOrdenado(true); });
}

void UneVector(benchmark::State& e)
{
    ConVectores(e, [](const Vector& a, const Vector& b, Vector& r) {
        // A number that both have is written once, so the result is 1 to 1499999.
        std::set_union(a.begin(), a.end(), b.begin(), b.end(), std::back_inserter(r));
    });
}
void CruzaVector(benchmark::State& e)
{
    ConVectores(e, [](const Vector& a, const Vector& b, Vector& r) {
        // Leaves 500000 to 1000000, that is 500001 numbers.
        std::set_intersection(a.begin(), a.end(), b.begin(), b.end(), std::back_inserter(r));
    });
}
void RestaVector(benchmark::State& e)
{
    ConVectores(e, [](const Vector& a, const Vector& b, Vector& r) {
        // Leaves 1 to 499999, what only the first one has.
        std::set_difference(a.begin(), a.end(), b.begin(), b.end(), std::back_inserter(r));
    });
}
// Has a loop of its own because ConVectores sorts two vectors, and only when they are unsorted.
// Here one is sorted in both cases, so the argument 1 shows what sorting costs when the order is
// already right.
void OrdenaVector(benchmark::State& e)
{
    const QVector<quint32> dirs = Dirs(1, e.range(0));
    const Vector a(dirs.cbegin(), dirs.cend());
    for (auto _ : e) {
        Vector x = a;
        std::sort(x.begin(), x.end());
        benchmark::DoNotOptimize(x.data());
    }
}

// Asks for numbers from 0 to 1999999 in a shuffled list that holds 1 to 1000000, so about half of
// the searches find nothing. ContieneVector draws the same sequence from the same seed, and
// drawing is in both times.
void ContieneLista(benchmark::State& estado)
{
    ZCTabladir lista;
    lista.SetDirs(Dirs(1, false));
    QRandomGenerator azar(1);
    for (auto _ : estado)
        benchmark::DoNotOptimize(lista.Contiene(azar.bounded(2u * kCuantos)));
}

void ContieneVector(benchmark::State& estado)
{
    // In order, unlike the list in ContieneLista, since binary_search gives right answers only on
    // sorted data.
    const QVector<quint32> dirs = Dirs(1, true);
    QRandomGenerator azar(1);
    for (auto _ : estado)
        benchmark::DoNotOptimize(std::binary_search(dirs.cbegin(), dirs.cend(), azar.bounded(2u * kCuantos)));
}

void QuitaUnoLista(benchmark::State& estado)
{
    ZCTabladir lista;
    lista.SetDirs(Dirs(1, false));
    // One search before the loop, so that the rounds measure a list that has already been
    // searched.
    benchmark::DoNotOptimize(lista.Contiene(7));
    for (auto _ : estado) {
        // The number is read before it is removed and then added again, so the list has a million
        // numbers at the start of every round.
        const zdir n = lista.at(kCuantos / 2);
        lista.RemoveAt(kCuantos / 2, 1);
        lista.Add(n);
    }
}

void QuitaUnoVector(benchmark::State& estado)
{
    const QVector<quint32> dirs = Dirs(1, false);
    Vector vector(dirs.cbegin(), dirs.cend());
    for (auto _ : estado) {
        const quint32 n = vector[kCuantos / 2];
        // Moves the 499999 numbers behind the middle one place forward. The push_back that follows
        // fits into the place this frees, so the vector is never allocated anew.
        vector.erase(vector.begin() + kCuantos / 2);
        vector.push_back(n);
    }
}

} // namespace

BENCHMARK(CamposRegistro);
BENCHMARK(CamposHash);
BENCHMARK(CincoIndices);
// Runs each benchmark twice, with 0 for shuffled and 1 for sorted input. The semicolon is left to
// the line that uses the macro.
#define LISTAS(nombre) BENCHMARK(nombre)->ArgName("sorted")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)
LISTAS(UneLista);
LISTAS(UneVector);
LISTAS(CruzaLista);
LISTAS(CruzaVector);
LISTAS(RestaLista);
LISTAS(RestaVector);
LISTAS(OrdenaLista);
LISTAS(OrdenaVector);
BENCHMARK(ContieneLista);
BENCHMARK(ContieneVector);
BENCHMARK(QuitaUnoLista);
BENCHMARK(QuitaUnoVector);

BENCHMARK_MAIN();
