// Showing a process of 5,000 lines, against a bare tree with the same texts; and a step with the arrow key, panel
// included, in it against one of 50 lines.

#include "bench/Banco.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionesEditView.h"

#include <QApplication>
#include <QKeyEvent>
#include <QStandardItemModel>
#include <QTreeView>

#include <map>

namespace {

// en may be the process itself or another line, which then holds this one as a child. The
// parameters go into consecutive properties: parameter 0 into Instruccion_Parametro1, the next
// into the one after it.
ZCMapObjeto* LineaDelBanco(ZCContenedorMapObjetos* en, EMIComandoInstruccion comando, const QStringList& parametros)
{
    ZCMapObjeto* linea = en->NewObjeto(moInstruccion);
    linea->SetDataPropiedad(Instruccion_Comando, qint16(comando));
    for (int i = 0; i < parametros.size(); ++i)
        linea->SetDataPropiedad(Instruccion_Parametro1 + i, parametros.at(i));
    return linea;
}

/// Blocks of ten lines, as people write them.
ZCMapObjeto* ProcesoDelBanco(int lineas)
{
    // A new key starts with a null pointer, which is how a process not yet built is told. The
    // reference into the map stays good while others are added.
    static std::map<int, ZCMapObjeto*> procesos;
    ZCMapObjeto*& proceso = procesos[lineas];
    if (proceso)
        return proceso;
    proceso = GetEstibador()->NewCajaAplicacion()->NewObjeto(moProceso);
    // Each block is one condition with nine messages inside, so 5000 gives 500 blocks. What is
    // left over from a division by ten is dropped: 55 would give 50 lines.
    for (int i = 0; i < lineas / 10; ++i) {
        ZCMapObjeto* bloque = LineaDelBanco(proceso, ciIf, {QStringLiteral("%1>3").arg(i)});
        for (int j = 1; j < 10; ++j)
            LineaDelBanco(bloque, ciMensaje, {QStringLiteral("\"Paso %1 de %2\"").arg(j).arg(i)});
    }
    return proceso;
}

// Copies icon and text of the first column, row by row and down through the children. An invalid
// padre stands for the top level, which goes with the invisible root of the new model.
void TextosDelBanco(const QAbstractItemModel& modelo, const QModelIndex& padre, QStandardItem* en)
{
    for (int i = 0; i < modelo.rowCount(padre); ++i) {
        const QModelIndex fila = modelo.index(i, 0, padre);
        auto* item = new QStandardItem(fila.data(Qt::DecorationRole).value<QIcon>(), fila.data().toString());
        en->appendRow(item);
        TextosDelBanco(modelo, fila, item);
    }
}

void MuestraProceso(benchmark::State& estado)
{
    ZCMapObjeto* proceso = ProcesoDelBanco(5000);
    for (auto _ : estado) {
        // Building and destroying the view are measured with the showing; the process itself was
        // built before the loop.
        ZCMapInstruccionesEditView vista(proceso);
        vista.resize(700, 700);
        vista.show();
        vista.grab();
    }
}

void MuestraTextos(benchmark::State& estado)
{
    // Serves only as the source of the texts and is not shown. It must outlive the loop, because
    // its model is read in each iteration, within the measured time.
    const ZCMapInstruccionesEditView vista(ProcesoDelBanco(5000));
    const QAbstractItemModel* textos = vista.findChild<ZCInstruccionesTreeView*>()->model();
    for (auto _ : estado) {
        QStandardItemModel modelo;
        TextosDelBanco(*textos, {}, modelo.invisibleRootItem());
        // Declared after its model, so that it is destroyed first.
        QTreeView arbol;
        arbol.setModel(&modelo);
        // A QTreeView starts closed; without this it would lay out the 500 blocks and none of
        // their messages.
        arbol.expandAll();
        arbol.resize(700, 700);
        arbol.show();
        arbol.grab();
    }
}

void PasoConFlecha(benchmark::State& estado)
{
    ZCMapInstruccionesEditView vista(ProcesoDelBanco(int(estado.range(0))));
    vista.resize(700, 700);
    vista.show();
    auto* arbol = vista.findChild<ZCInstruccionesTreeView*>();
    // The arrow needs a current row to start from.
    arbol->setCurrentIndex(arbol->model()->index(0, 0));
    int pasos = 0;
    for (auto _ : estado) {
        // Twenty steps down, then twenty up: 0 to 19 go down, 20 to 39 up, 40 down again. So the
        // walk stays near the top and doesn't run into the end of the shorter process.
        QKeyEvent pulsa(QEvent::KeyPress, pasos++ / 20 % 2 ? Qt::Key_Up : Qt::Key_Down, Qt::NoModifier);
        QApplication::sendEvent(arbol, &pulsa);
        // What the key has left in the queue is done here, so that it counts for this step and not
        // for the next.
        QApplication::processEvents();
    }
}

BENCHMARK(MuestraTextos)->Unit(benchmark::kMillisecond);
BENCHMARK(MuestraProceso)->Unit(benchmark::kMillisecond);
BENCHMARK(PasoConFlecha)->Arg(50)->Arg(5000)->Unit(benchmark::kMicrosecond);
} // namespace

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }
