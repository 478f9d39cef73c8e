// What the inspector costs: showing an object, against the same texts in a bare tree; an edit in a process of 5,000
// lines with its undo step, against writing the process; and a step with the arrow key, in solutions of 20 and of 2,000
// forms.

#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"

#include <QApplication>
#include <QKeyEvent>
#include <QStandardItemModel>
#include <QUndoStack>

#include <benchmark/benchmark.h>

#include <malloc.h>

namespace {

// The view reads from the proxy and the proxy from the model. The benchmarks therefore set objects
// on modelo, but take rows and indexes for the view from visibles.
struct Inspector
{
    Inspector()
    {
        visibles.setSourceModel(&modelo);
        vista.setModel(&visibles);
        vista.resize(400, 800);
        vista.show();
    }
    ZCMapObjetoPropertyTreeView vista;
    ZCMapObjetoPropertyModel modelo;
    ZCMapObjetoPropertyProxyModel visibles;
};

ZCMapObjeto* UnFormulario(ZCMapCaja* caja)
{
    ZCMapObjeto* formulario = caja->NewObjeto(moFormulario);
    for (int i = 0; i < 20; ++i)
        formulario->NewObjeto(moControl);
    return formulario;
}

void Muestra(benchmark::State& estado)
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    // Two forms alike, shown in turn, so the model is always given another object than the one it
    // has.
    ZCMapObjeto* objetos[] = {UnFormulario(caja), UnFormulario(caja)};
    Inspector inspector;
    int n = 0;
    for (auto _ : estado) {
        inspector.modelo.setMapObjeto(objetos[n++ % 2]);
        inspector.vista.grab();
    }
}

// Copies the first two columns, and goes down only from the top level, where the parent is not
// valid. The result has two levels: groups and their properties.
void CopiaTextos(const QAbstractItemModel& de, const QModelIndex& padre, QStandardItem* a)
{
    for (int i = 0; i < de.rowCount(padre); ++i) {
        QList<QStandardItem*> fila;
        for (int c = 0; c < 2; ++c)
            fila.append(new QStandardItem(de.index(i, c, padre).data().toString()));
        a->appendRow(fila);
        if (!padre.isValid())
            CopiaTextos(de, de.index(i, 0, padre), fila.first());
    }
}

// The inspector here is just the source of the texts. Reading them and making the items are timed
// with the painting, as the inspector also has to get its texts before it can show them.
void MuestraTextosSolos(benchmark::State& estado)
{
    Inspector inspector;
    inspector.modelo.setMapObjeto(UnFormulario(GetEstibador()->NewCajaAplicacion()));
    QTreeView vista;
    vista.resize(400, 800);
    vista.show();
    for (auto _ : estado) {
        QStandardItemModel textos;
        CopiaTextos(inspector.visibles, QModelIndex(), textos.invisibleRootItem());
        vista.setModel(&textos);
        vista.expand(textos.index(0, 0));
        vista.grab();
        // The model dies at the end of the round, so the view lets go of it first.
        vista.setModel(nullptr);
    }
}

// Made once and shared by EscribeProceso and EditaProceso, so that the edit is set against the
// writing of the same 5,000 lines.
ZCMapObjeto* ProcesoLargo()
{
    static ZCMapObjeto* proceso = [] {
        ZCMapObjeto* nuevo = GetEstibador()->NewCajaAplicacion()->NewObjeto(moProceso);
        for (int i = 0; i < 5000; ++i) {
            ZCMapObjeto* linea = nuevo->NewObjeto(moInstruccion);
            SetComandoInstruccion(linea, ciSetVariableLocal);
            SetParamInstruccion(linea, 1, QStringLiteral("TOTAL_%1").arg(i % 40));
            SetParamInstruccion(linea, 2, QStringLiteral("TOTAL_%1 + %2").arg((i + 1) % 40).arg(i));
        }
        return nuevo;
    }();
    return proceso;
}

// Its time is the yardstick for an edit, and its size the one for the memory that the undo steps
// keep.
QByteArray Escribe(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    objeto->SaveBinary(s);
    return bytes;
}

void EscribeProceso(benchmark::State& estado)
{
    const ZCMapObjeto* proceso = ProcesoLargo();
    for (auto _ : estado)
        benchmark::DoNotOptimize(Escribe(proceso));
}

void EditaProceso(benchmark::State& estado)
{
    ZCMapObjeto* proceso = ProcesoLargo();
    Inspector inspector;
    inspector.modelo.setMapObjeto(proceso);
    // Persistent, so that Qt keeps it pointing at the same row if an edit inserts or removes rows.
    // Column 1 holds the value.
    const QPersistentModelIndex comentarios = inspector.modelo.GetIndex(pcComentarios, 1);
    // Starts from an empty history, so that steps from earlier runs are not counted in the first
    // reading of the memory.
    GetMainWindow()->GetUndoStack()->clear();
    malloc_trim(0);
    // Large blocks are mapped apart from the heap, so both figures are needed: uordblks counts
    // what is in use in the heap, hblkhd what is mapped.
    const size_t antes = mallinfo2().uordblks + mallinfo2().hblkhd;
    int n = 0;
    for (auto _ : estado)
        inspector.modelo.setData(comentarios, QStringLiteral("%1").arg(++n));
    const size_t despues = mallinfo2().uordblks + mallinfo2().hblkhd;
    // Memory kept by all the steps, in units of one written process. If each of the 1,000 steps
    // held a full copy of that size, this would be near 1,000; steps that hold only the change
    // stay far below.
    estado.counters["kept_over_stream"] = double(despues - antes) / Escribe(proceso).size();
    GetMainWindow()->GetUndoStack()->clear();
}

void Flecha(benchmark::State& estado)
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    ZCMapObjeto* rejilla = caja->NewObjeto(moRejilla); // names forms
    for (int i = 0; i < estado.range(0); ++i)
        caja->NewObjeto(moFormulario);
    Inspector inspector;
    inspector.modelo.setMapObjeto(rejilla);
    // The first group, whose rows are walked below.
    const QModelIndex propiedades = inspector.visibles.index(0, 0);
    inspector.vista.setFocus();
    int fila = 0;
    const int filas = inspector.visibles.rowCount(propiedades);
    // Moves the current row directly, without a key event, starting at row 1 and wrapping to 0
    // after the last. The group must have rows, or the remainder would divide by zero.
    for (auto _ : estado)
        inspector.vista.setCurrentIndex(inspector.visibles.index(++fila % filas, 1, propiedades));
}

BENCHMARK(Muestra)->Unit(benchmark::kMillisecond);
BENCHMARK(MuestraTextosSolos)->Unit(benchmark::kMillisecond);
BENCHMARK(EscribeProceso)->Unit(benchmark::kMillisecond);
// The count is fixed because kept_over_stream grows with the number of steps, and would otherwise
// not compare between runs.
BENCHMARK(EditaProceso)->Iterations(1000)->Unit(benchmark::kMillisecond);
// Both runs show the same grid; only the number of forms in the box differs, so a gap between them
// is the cost of having many forms.
BENCHMARK(Flecha)->Arg(20)->Arg(2000)->Unit(benchmark::kMicrosecond);

} // namespace

int main(int argc, char** argv)
{
    const QApplication app(argc, argv);
    // Has to exist before the benchmarks run, as EditaProceso gets the undo stack through
    // GetMainWindow().
    ZCMainWindow ventana(QStringLiteral("bench_inspector"));
    ventana.show();
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
