// What it costs to build the tree of a table with 500 fields anew, up to its picture, against a bare tree with the same
// texts and icons.

#include "basegui/models/ZCTreeView.h"
#include "bench/Banco.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/ZCMapTablaModel.h"

#include <QApplication>
#include <QStandardItemModel>

// Built on the first call and kept until the program ends; both benchmarks show the same table.
static ZCMapObjeto* TablaDe500()
{
    static ZCMapObjeto* tabla = nullptr;
    if (!tabla) {
        tabla = GetEstibador()->NewCajaDatos()->NewObjeto(moTabla);
        // The types take turns from 0 to the one before tcObjeto, which itself is left out. So the
        // fields are a mixture of kinds and not 500 alike.
        for (int i = 0; i < 500; ++i)
            CrearCampo(tabla, EMITipoCampo(i % tcObjeto), QStringLiteral("Campo %1").arg(i));
    }
    return tabla;
}

// Shared by both benchmarks, so that the two trees have the same class, size and state when the
// loop begins.
static void Prepara(ZCTreeView& arbol, QAbstractItemModel* modelo)
{
    arbol.setModel(modelo);
    arbol.resize(800, 600);
    arbol.show();
}

static void TablaDeNuevo(benchmark::State& estado)
{
    // Declared before the tree, so that it is still there when the tree is destroyed.
    ZCMapTablaModel modelo;
    ZCTreeView arbol;
    Prepara(arbol, &modelo);
    for (auto _ : estado) {
        modelo.SetMapObjeto(TablaDe500());
        arbol.expandAll();
        benchmark::DoNotOptimize(arbol.grab());
    }
}
BENCHMARK(TablaDeNuevo)->Unit(benchmark::kMillisecond);

static void ArbolDesnudo(benchmark::State& estado)
{
    // What is kept of one field: the text of each column, and the icon of the first.
    struct Fila
    {
        QStringList textos;
        QIcon icono;
    };
    // Our own model is read here, ahead of the loop, so that the bare tree doesn't pay for
    // producing texts and icons. Two levels are read, the folders and the fields in them; of a
    // folder only its first text is taken.
    ZCMapTablaModel fuente;
    fuente.SetMapObjeto(TablaDe500());
    QVector<QPair<QString, QVector<Fila>>> carpetas;
    for (int i = 0; i < fuente.rowCount(); ++i) {
        const QModelIndex carpeta = fuente.index(i, 0);
        QVector<Fila> filas;
        for (int j = 0; j < fuente.rowCount(carpeta); ++j) {
            Fila fila{{}, fuente.index(j, 0, carpeta).data(Qt::DecorationRole).value<QIcon>()};
            for (int c = 0; c < fuente.columnCount(); ++c)
                fila.textos.append(fuente.index(j, c, carpeta).data().toString());
            filas.append(fila);
        }
        carpetas.append({carpeta.data().toString(), filas});
    }
    QStandardItemModel modelo;
    ZCTreeView arbol;
    Prepara(arbol, &modelo);
    for (auto _ : estado) {
        // Deletes the items of the round before, which is thus measured too.
        modelo.clear();
        for (const auto& carpeta : qAsConst(carpetas)) {
            auto* padre = new QStandardItem(carpeta.first);
            for (const Fila& fila : carpeta.second) {
                // One item for each column, with the icon on the first. appendRow() hands the
                // items over to their parent, and through it to the model.
                QList<QStandardItem*> celdas;
                for (const QString& texto : fila.textos)
                    celdas.append(new QStandardItem(texto));
                celdas.first()->setIcon(fila.icono);
                padre->appendRow(celdas);
            }
            modelo.appendRow(padre);
        }
        // The folders are new and therefore closed, so they have to be opened again each time, as
        // in TablaDeNuevo.
        arbol.expandAll();
        benchmark::DoNotOptimize(arbol.grab());
    }
}
BENCHMARK(ArbolDesnudo)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }
