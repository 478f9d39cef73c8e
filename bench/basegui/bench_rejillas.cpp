// The advanced grid over 100,000 rows, beside Qt's own table and proxy with the same texts.

#include "basegui/drawing/ZCEstilo.h"
#include "basegui/grid/Grid.h"

#include <QApplication>
#include <QScrollBar>
#include <QSortFilterProxyModel>
#include <QTableView>

#include <benchmark/benchmark.h>

using namespace Qtitan;

namespace {

constexpr int kFilas = 100000, kColumnas = 12;

/// Texts are there, as in the caches of a client.
class Articulos : public QAbstractTableModel
{
public:
    Articulos()
    {
        // 7919 shares no factor with 100,000, so the remainder runs through every number once: the
        // names are all distinct but out of order. Row 1 gets 7919, and row 13 gets 102,947 %
        // 100,000 = 2947.
        for (int i = 0; i < kFilas; ++i)
            m_nombres << QStringLiteral("Artículo %1").arg(qint64(i) * 7919 % kFilas);
    }
    int rowCount(const QModelIndex& padre = {}) const override { return padre.isValid() ? 0 : kFilas; }
    int columnCount(const QModelIndex& padre = {}) const override { return padre.isValid() ? 0 : kColumnas; }
    QVariant data(const QModelIndex& indice, int rol) const override
    {
        // Each column shows the same list moved up by one more row, so a sort has different work
        // in each: column 3 of row 99,999 wraps round to name 2.
        return rol == Qt::DisplayRole ? m_nombres.at((indice.row() + indice.column()) % kFilas) : QVariant();
    }

private:
    QStringList m_nombres;
};

Articulos& GetArticulos()
{
    // Made at the first call and never deleted, so the texts are built once and the model outlives
    // the views and proxies that point to it.
    static auto* articulos = new Articulos;
    return *articulos;
}

void Recorre(benchmark::State& estado, QAbstractItemView& vista, QWidget& ventana)
{
    ventana.resize(1200, 700);
    ventana.show();
    // The events of showing have to be handled before the viewport's size is taken for the image,
    // and they stay out of the timing.
    QCoreApplication::processEvents();
    QImage papel(vista.viewport()->size(), QImage::Format_RGB32);
    QScrollBar* barra = vista.verticalScrollBar();
    int pagina = 0;
    for (auto _ : estado) {
        // One page further each time, back to the top by the remainder: with a step of 600 and a
        // maximum of 1000 it goes to 600, 200, 800, 400, 0. qMax avoids a division by zero when
        // there is nothing to scroll.
        barra->setValue(++pagina * barra->pageStep() % qMax(1, barra->maximum()));
        vista.viewport()->render(&papel);
    }
}

void PaginaTabla(benchmark::State& estado)
{
    QTableView tabla;
    tabla.setVerticalScrollMode(QAbstractItemView::ScrollPerPixel);
    tabla.setModel(&GetArticulos());
    Recorre(estado, tabla, tabla);
}

/// 1: with fixed columns, 2: with groups as well.
void PaginaRejilla(benchmark::State& estado)
{
    Grid rejilla;
    GridTableView& vista = *rejilla.rootView();
    vista.setModel(&GetArticulos(), {});
    if (estado.range(0) > 0)
        vista.getColumn(0)->setFixedKind(FixedLeft);
    if (estado.range(0) > 1)
        vista.getColumn(3)->setGroupIndex(0);
    // Asked for here so that whatever the first request for a row sets off is over before the
    // timed loop.
    vista.getRow(0);
    Recorre(estado, vista, rejilla);
}

void OrdenaProxy(benchmark::State& estado)
{
    QSortFilterProxyModel proxy;
    proxy.setSourceModel(&GetArticulos());
    proxy.setSortLocaleAware(true);
    int columna = 0;
    // The column has to change: a dynamic proxy returns at once when asked for the column and
    // order that it already has.
    for (auto _ : estado)
        proxy.sort(columna++ % kColumnas);
}

void OrdenaRejilla(benchmark::State& estado)
{
    int columna = 0;
    for (auto _ : estado) {
        estado.PauseTiming();
        Grid rejilla; // which has read nothing yet
        rejilla.rootView()->setModel(&GetArticulos(), {});
        rejilla.rootView()->getRow(0);
        estado.ResumeTiming();
        GridSortColumnRules reglas;
        reglas.Pon({columna++ % kColumnas, Qt::AscendingOrder});
        rejilla.rootView()->modelController()->setSortRules(reglas);
        // Timed together with setSortRules, so the measure covers the sorting whichever of the two
        // calls does it.
        rejilla.rootView()->modelController()->Asegura();
    }
}

BENCHMARK(PaginaTabla)->Unit(benchmark::kMicrosecond);
BENCHMARK(PaginaRejilla)->Arg(0)->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);
BENCHMARK(OrdenaProxy)->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK(OrdenaRejilla)->Unit(benchmark::kMillisecond)->Iterations(5);

} // namespace

int main(int argc, char** argv)
{
    QApplication app(argc, argv);
    QApplication::setStyle(new ZCEstilo);
    // After QApplication, which has already taken its own options out of argc and argv.
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
