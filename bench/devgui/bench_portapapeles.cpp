// What the clipboard costs: copying objects of the sample solution against writing their streams, and pasting them into
// another box over the same data against reading them.

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "examples/ribera/Solucion.h"

#include <QApplication>
#include <QClipboard>

#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

namespace {

// Filled by main once there is a QApplication, and before any benchmark asks for Objetos().
Solucion solucion;

/// So many objects in a box over the sample's data: those of its application, again and again.
const QList<ZCMapObjeto*>& Objetos(int cuantos)
{
    // Kept by their number, so that the benchmarks with the same argument work on the very same
    // objects, which are built once.
    static QMap<int, QList<ZCMapObjeto*>> hechos;
    QList<ZCMapObjeto*>& objetos = hechos[cuantos];
    if (!objetos.isEmpty())
        return objetos;
    QList<ZCMapObjeto*> modelos;
    for (const EMITipoMapObjeto kind : solucion.aplicacion->GetTiposSubcajas())
        modelos += solucion.aplicacion->GetSubcaja(kind)->values();
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    // Inherits both boxes of the sample, as does the box into which Pega pastes.
    caja->AddCajaHeredada(solucion.datos);
    caja->AddCajaHeredada(solucion.aplicacion);
    for (int i = 0; i < cuantos; ++i) {
        // Starts over when the models run out: with 30 of them, object 30 is made from model 0
        // again. The sample needs at least one object in its application, since their number is
        // the divisor.
        const ZCMapObjeto* modelo = modelos.at(i % modelos.size());
        ZCMapObjeto* nuevo = caja->NewObjeto(modelo->GetTipo());
        nuevo->SetIgualA_Especial(*modelo);
        objetos.append(nuevo);
    }
    return objetos;
}

// Writes the objects one behind the other, with neither a count nor types between them. Whoever
// reads the bytes must know both, and must set the same stream version.
QByteArray EscribeFlujos(const QList<ZCMapObjeto*>& objetos)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    for (const ZCMapObjeto* objeto : objetos)
        objeto->SaveBinary(s);
    return bytes;
}

void Escribe(benchmark::State& estado)
{
    const QList<ZCMapObjeto*>& objetos = Objetos(int(estado.range(0)));
    for (auto _ : estado)
        benchmark::DoNotOptimize(EscribeFlujos(objetos));
}

void Copia(benchmark::State& estado)
{
    const QList<ZCMapObjeto*>& objetos = Objetos(int(estado.range(0)));
    // Each copy replaces what the clipboard held, so the iterations do not pile up.
    for (auto _ : estado)
        ZCPortaPapelesMap().CopiarFrom(objetos);
}

void Lee(benchmark::State& estado)
{
    const QList<ZCMapObjeto*>& objetos = Objetos(int(estado.range(0)));
    const QByteArray bytes = EscribeFlujos(objetos);
    for (auto _ : estado) {
        std::vector<std::unique_ptr<ZCMapObjeto>> leidos;
        QDataStream s(bytes);
        s.setVersion(VersionFlujo);
        // The bytes don't say what comes next, so the originals are walked in the order of
        // writing, and each gives the type of the object that is to read itself.
        for (const ZCMapObjeto* objeto : objetos) {
            leidos.emplace_back(ZCMapObjeto::NuevoSuelto(objeto->GetTipo()));
            leidos.back()->LoadBinary(s);
        }
        // Freeing thousands of objects is no part of reading them, so the clock stands still
        // meanwhile.
        estado.PauseTiming();
        leidos.clear();
        estado.ResumeTiming();
    }
}

void Pega(benchmark::State& estado)
{
    // Copied once, before the clock starts; all iterations paste the same content.
    ZCPortaPapelesMap().CopiarFrom(Objetos(int(estado.range(0))));
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->AddCajaHeredada(solucion.datos);
    caja->AddCajaHeredada(solucion.aplicacion);
    for (auto _ : estado) {
        QList<ZCMapObjeto*> pegados;
        // The number is compared too, because a paste that brought fewer objects would pass for a
        // fast one.
        if (!ZCPortaPapelesMap().PegarTo(caja, -1, &pegados, nullptr, nullptr, false) ||
            pegados.size() != estado.range(0))
            estado.SkipWithError("nothing was pasted");
        estado.PauseTiming();
        // The box and its project are emptied off the clock, so that the next paste doesn't find
        // what this one left.
        caja->DeleteAllObjetos();
        caja->GetProyecto().DeleteAllItems();
        estado.ResumeTiming();
    }
}

BENCHMARK(Escribe)->Arg(2000)->Arg(4000)->Unit(benchmark::kMillisecond);
BENCHMARK(Copia)->Arg(2000)->Arg(4000)->Unit(benchmark::kMillisecond);
BENCHMARK(Lee)->Arg(2000)->Arg(4000)->Unit(benchmark::kMillisecond);
BENCHMARK(Pega)->Arg(2000)->Arg(4000)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char** argv)
{
    const QApplication app(argc, argv);
    // Only now, with the application in place, and not as the initial value of the global.
    solucion = CreaSolucion();
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    // The benchmarks leave thousands of objects on the clipboard. They are taken off while the
    // application still exists.
    QGuiApplication::clipboard()->clear();
    return 0;
}
