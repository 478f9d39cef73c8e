// Both grids over 100,000 records that the caches hold, in 12 columns: two of masters, one computed, one that stands
// out under a condition. Beside them Qt's own table and proxy with the same texts.

#include "basegui/drawing/ZCEstilo.h"
#include "basegui/grid/Grid.h"
#include "bench/clientgui/AvisosDelBanco.h"
#include "bench/clientgui/BancoCliente.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/CondicionEstilo.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Sesion.h"
#include "examples/ribera/Vistas.h"

#include <QApplication>
#include <QElapsedTimer>
#include <QHeaderView>
#include <QScrollBar>
#include <QSortFilterProxyModel>
#include <QTableView>

#include <ctime>
#include <numeric>

using namespace Qtitan;

namespace {

constexpr int kArticulos = 100000;

ClienteRun* clienteDeRejillas;
const ZCMapObjeto* rejillaSencilla;
const ZCMapObjeto* rejillaTitan;
const ZCMapObjeto* rejillaDeAvisos;
AvisosDelBanco* avisosDeRejilla;

// The order matters: other code picks columns by position. 1 is the name that gets sorted, 2 the
// family whose arrival is awaited, 5 the stock that carries the condition and the groups.
const struct
{
    const char* formula;
    const char* titulo;
    int ancho;
} columnasDelBanco[] = {{"#ID", "Código", 90},
                        {"#NAME", "Nombre", 200},
                        {"#FAMILIA.NAME", "Familia", 110},
                        {"#IMPUESTO.NAME", "Impuesto", 110},
                        {"#PRECIO", "Precio", 80},
                        {"#EXISTENCIAS", "Existencias", 80},
                        {"#MINIMO", "Mínimo", 70},
                        {"#EXISTENCIAS*#PRECIO", "Valor", 100},
                        {"#ID", "Otra vez", 90},
                        {"#NAME", "Nombre corto", 110},
                        {"#PRECIO", "Tarifa", 80},
                        {"#EXISTENCIAS", "Quedan", 80}};

void LlenaArticulos(const Acceso& acceso)
{
    // The family and the tax come from the server, since the articles need real records to link
    // to. Both tables must have at least one row, because first() needs one.
    const Sesion sesion(acceso);
    const QString familia = sesion.Lee("FAMILIAS", "ID").first().Texto("ID");
    const QString impuesto = sesion.Lee("IMPUESTOS", "ID").first().Texto("ID");
    const std::unique_ptr<ZCClientFicha> ficha = clienteDeRejillas->NuevaFicha("ARTICULOS");
    ZCCacheRegistrosTabla* cache = ficha->GetSucursal()->GetCacheRegistros(ficha->GetIDTabla());
    ZCRegistro registro(ficha->GetTabla());
    // Looks the field up by name on each call and writes into the one record that all rounds
    // share.
    const auto pon = [&](const char* campo, const ZCDato& valor) {
        registro.SetCampo(registro.GetDiseno().PosicionCampo(Id(campo)), valor);
    };
    // These three are the same for all articles, so they are set once and stay in the record while
    // the loop overwrites the rest.
    pon("FAMILIA", familia);
    pon("IMPUESTO", impuesto);
    pon("MINIMO", 20);
    for (int i = 0; i < kArticulos; ++i) {
        registro.SetDir(zdir(i + 1));
        // Six digits with leading zeros, so that text order is number order: 42 gives "B000042".
        pon("ID", QStringLiteral("B%1").arg(i, 6, 10, QLatin1Char('0')));
        // Scattered but unique, as 7919 has no factor in common with 100,000. Sorting by name
        // therefore has real work to do.
        pon("NAME", QStringLiteral("Artículo de prueba %1").arg(i * 7919LL % kArticulos));
        pon("PRECIO", ZCDecimal(i * 31 % 977));
        // Runs through all values from 0 to 119. With a minimum of 20 the condition of
        // PonCondicion holds for about one row in six: article 1 has 17 and stands out, article 2
        // has 34 and does not.
        pon("EXISTENCIAS", i * 17 % 120);
        cache->AddRegistro(registro);
    }
}

// Position of "#EXISTENCIAS" in columnasDelBanco; the same for both grids, which take their
// columns from that table in order.
constexpr int columnaConCondicion = 5;

// Serves the columns of both kinds of grid: the style hangs below the column as an object of its
// own.
void PonCondicion(ZCMapObjeto* columna)
{
    ZCMapObjeto* estilo = columna->NewObjeto(moCondicionEstilo);
    SetFormulaCondicionEstilo(estilo, Formula("#EXISTENCIAS<#MINIMO"));
    SetColorTextoCondicionEstilo(estilo, QColor(Qt::red));
}

void CreaRejillasDelBanco()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    std::vector<ColumnaRejilla> columnas;
    for (const auto& columna : columnasDelBanco)
        columnas.push_back({columna.formula, columna.titulo, columna.ancho});
    ZCMapObjeto* sencilla = Rejilla(caja, "BANCO", "Banco", "ARTICULOS", nullptr, columnas);
    PonCondicion(GetSubObjeto(sencilla, moColumna, columnaConCondicion));
    rejillaSencilla = sencilla;
    // The vector is used again for the grid of notices: twelve columns that alternate between the
    // plain field and its double, so half of them are computed.
    columnas.clear();
    for (int i = 0; i < int(std::size(columnasDelBanco)); ++i)
        columnas.push_back({i % 2 ? "#EXISTENCIAS*2" : "#EXISTENCIAS", "Existencias", 95});
    rejillaDeAvisos = Rejilla(caja, "BANCO_AVISOS", "Banco", "AVISOS", nullptr, columnas);
    ZCMapObjeto* titan = Nuevo(caja, moTitanGrid, "BANCO", "Banco", Busca(caja, moTabla, "ARTICULOS"));
    SetAutoWidthTitanGrid(titan, false);
    int n = 0;
    for (const auto& columna : columnasDelBanco) {
        // The names C0 to C11 come from a counter because formulas such as "#ID" appear twice and
        // could not tell the columns apart. The temporary QByteArray lives until the call returns,
        // so the pointer into it stays valid.
        ZCMapObjeto* nueva = Nuevo(titan, moTitanCol, ("C" + QByteArray::number(n++)).constData(), columna.titulo);
        SetContenidoCuerpoTitanCol(nueva, Formula(columna.formula));
        SetAnchoTitanCol(nueva, columna.ancho);
    }
    PonCondicion(GetSubObjeto(titan, moTitanCol, columnaConCondicion));
    rejillaTitan = titan;
}

// Opens a grid of either kind over all the articles and returns when the first row shows its
// family, or when the time is up.
template<class Vista>
std::unique_ptr<Vista> AbreRejilla(const ZCMapObjeto* objeto)
{
    auto* procesador = new ZCProcesadorListaClient(clienteDeRejillas->NuevaFicha("ARTICULOS").release());
    procesador->InitObjetoMain(objeto);
    QVector<quint32> dirs(kArticulos);
    std::iota(dirs.begin(), dirs.end(), 1U);
    ZCTabladir lista;
    // In ascending order, 1 to kArticulos, the numbers under which LlenaArticulos stored the
    // records.
    lista.SetDirs(dirs);
    procesador->SetTabladir(lista);
    auto vista = std::make_unique<Vista>(nullptr);
    vista->InitProcesador(procesador);
    vista->resize(1200, 700);
    vista->show();
    // What the rows link to is read beside them.
    constexpr int columnaDeMaestro = 2, msMaestros = 5000;
    const auto* modelo = vista->GetModeloExportable();
    QElapsedTimer reloj;
    reloj.start();
    // The events run at least once before the first look at the model. Only the first row is
    // tested, since all articles link to the same family. After five seconds the view is returned
    // as it is, so a caller that depends on the names has to look for itself.
    do
        QCoreApplication::processEvents(QEventLoop::AllEvents, 20);
    while (reloj.elapsed() < msMaestros &&
           modelo->index(0, columnaDeMaestro).data().toString() == QLatin1String("..."));
    return vista;
}

/// What the grid shows, all there.
class TextosDeRejilla : public QAbstractTableModel
{
public:
    // Copies the texts while it is built, so later painting or sorting does not touch the other
    // model. It reads kArticulos rows, which the other model must have. With columna it takes that
    // one column, which becomes column 0 here; without it, all of them.
    explicit TextosDeRejilla(const QAbstractItemModel& otro, const int* columna = nullptr)
        : m_columnas(columna ? 1 : otro.columnCount())
    {
        for (int fila = 0; fila < kArticulos; ++fila)
            for (int i = 0; i < m_columnas; ++i)
                m_textos << GridModelController::TextoDe(otro.index(fila, columna ? *columna : i).data());
    }
    // No row has children, so a valid parent gets zero here and in columnCount.
    int rowCount(const QModelIndex& padre = {}) const override { return padre.isValid() ? 0 : kArticulos; }
    int columnCount(const QModelIndex& padre = {}) const override { return padre.isValid() ? 0 : m_columnas; }
    QVariant data(const QModelIndex& indice, int rol) const override
    {
        // The texts lie row after row: with 12 columns, row 3 and column 2 are at 3 * 12 + 2 = 38.
        return rol == Qt::DisplayRole ? m_textos.at(indice.row() * m_columnas + indice.column()) : QVariant();
    }

private:
    int m_columnas;
    QStringList m_textos;
};

void PintaPaginasDe(benchmark::State& estado, QAbstractItemView& vista)
{
    // Painting goes into an image made once for all rounds, so neither the screen nor the
    // allocation is part of a page.
    QImage papel(vista.viewport()->size(), QImage::Format_RGB32);
    QScrollBar* barra = vista.verticalScrollBar();
    qint64 pagina = 0;
    for (auto _ : estado) {
        // Spreads the pages over the whole list. The counter has 64 bits because it is multiplied
        // in each round, and qMax avoids a division by zero when everything fits.
        barra->setValue(int(++pagina * 7919 % qMax(1, barra->maximum())));
        vista.viewport()->render(&papel);
    }
}

void PaginaDeTabla(benchmark::State& estado)
{
    const auto rejilla = AbreRejilla<ZCPVControlRejilla>(rejillaSencilla);
    const auto* suya = rejilla->findChild<ZCMapRejillaTableView*>();
    // Declared before the table, so that it is destroyed after the view that uses it.
    TextosDeRejilla textos(*suya->model());
    QTableView tabla;
    tabla.setFont(suya->font());
    tabla.setModel(&textos);
    // Font, row height and column widths are taken from the grid, so that a page holds about as
    // much text on both sides.
    tabla.verticalHeader()->setDefaultSectionSize(suya->rowHeight(0));
    tabla.verticalHeader()->hide();
    for (int i = 0; i < textos.columnCount(); ++i)
        tabla.setColumnWidth(i, suya->columnWidth(i));
    tabla.resize(rejilla->size());
    tabla.show();
    QCoreApplication::processEvents();
    PintaPaginasDe(estado, tabla);
}

void PaginaDeRejilla(benchmark::State& estado)
{
    const auto rejilla = AbreRejilla<ZCPVControlRejilla>(rejillaSencilla);
    auto* tabla = rejilla->findChild<ZCMapRejillaTableView*>();
    PintaPaginasDe(estado, *tabla);
    // Column 2 is the family, which arrives apart from the article. If it still shows "..." after
    // the painting, the pages were measured without it.
    if (tabla->model()->index(tabla->rowAt(5), 2).data().toString() == QLatin1String("..."))
        estado.SkipWithError("the records are not in the cache");
}

/// 1: with a fixed column and groups.
void PaginaDeTitan(benchmark::State& estado)
{
    const auto rejilla = AbreRejilla<ZCPVControlTitanGrid>(rejillaTitan);
    GridTableView& vista = *rejilla->findChild<Grid*>()->rootView();
    if (estado.range(0)) {
        // Only the run with argument 1 gets these. Column 5 has 120 different values, so grouping
        // by it gives groups of some 833 articles.
        vista.getColumn(0)->setFixedKind(FixedLeft);
        vista.getColumn(5)->setGroupIndex(0);
    }
    // Called before the loop, so that the work it does is not counted with the first page.
    vista.modelController()->Asegura();
    PintaPaginasDe(estado, vista);
}

/// The work of the slowest step, in milliseconds, while the scroll bar is dragged from end to end.
double ArrastraBarra(QAbstractItemView& vista)
{
    constexpr int pasos = 300;
    // Processor time of this thread alone: waiting for the server and the work of other threads do
    // not count.
    const auto trabajo = [] {
        timespec t{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
        return double(t.tv_sec) * 1e3 + double(t.tv_nsec) / 1e6;
    };
    double peor = 0;
    // Both ends are included, which makes 301 positions. With a maximum of 9000 the bar moves by
    // 30 each time and ends at 9000. The product is taken in 64 bits, since a long list times 300
    // may not fit an int.
    for (int i = 0; i <= pasos; ++i) {
        const double antes = trabajo();
        vista.verticalScrollBar()->setValue(int(qint64(vista.verticalScrollBar()->maximum()) * i / pasos));
        vista.viewport()->repaint();
        // Part of the step, so that handling whatever has arrived meanwhile counts as work too.
        QCoreApplication::processEvents();
        peor = qMax(peor, trabajo() - antes);
    }
    return peor;
}

/// The server delivers the records meanwhile; beside it the bare table with what the grid shows afterwards.
void ArrastraMientrasLlegan(benchmark::State& estado)
{
    for (auto _ : estado) {
        // Nothing else: the records of the other benchmarks lie only there.
        avisosDeRejilla->datos->GetCacheRegistros(ZCIdentificadorPrimario("AVISOS"))->RemoveAll();
        auto* procesador = new ZCProcesadorListaClient(clienteDeRejillas->NuevaFicha("AVISOS").release());
        procesador->InitObjetoMain(rejillaDeAvisos);
        procesador->SetTabladir(avisosDeRejilla->lista);
        ZCPVControlRejilla rejilla(nullptr);
        rejilla.InitProcesador(procesador);
        rejilla.resize(1200, 700);
        rejilla.show();
        QCoreApplication::processEvents();
        auto* suya = rejilla.findChild<ZCMapRejillaTableView*>();
        // The cache was emptied above, so the records are fetched while this drag goes on.
        const double conServidor = ArrastraBarra(*suya);
        // Taken after the drag, when the grid has received records; the bare table then shows
        // those same texts.
        TextosDeRejilla textos(*suya->model());
        QTableView tabla;
        tabla.setModel(&textos);
        tabla.resize(rejilla.size());
        tabla.show();
        QCoreApplication::processEvents();
        // The difference between the two slowest steps; it is negative if the bare table was the
        // slower one.
        estado.counters["longer_ms"] = conServidor - ArrastraBarra(tabla);
    }
}

constexpr int columnaNombre = 1;

/// Reading included, on both sides.
void OrdenaConProxy(benchmark::State& estado)
{
    const auto rejilla = AbreRejilla<ZCPVControlTitanGrid>(rejillaTitan);
    // Holds just the column of names, which is why the proxy sorts column 0.
    const TextosDeRejilla textos(*rejilla->findChild<Grid*>()->rootView()->model(), &columnaNombre);
    for (auto _ : estado) {
        // A new proxy in each round, since one that is already sorted would have nothing left to
        // do.
        QSortFilterProxyModel proxy;
        proxy.setSourceModel(const_cast<TextosDeRejilla*>(&textos));
        proxy.setSortLocaleAware(true);
        proxy.sort(0);
    }
}

void OrdenaTitan(benchmark::State& estado)
{
    for (auto _ : estado) {
        // Opening the grid is left out of the time. Each round needs a fresh one, because the rule
        // would already stand in a grid that was used before.
        estado.PauseTiming();
        const auto rejilla = AbreRejilla<ZCPVControlTitanGrid>(rejillaTitan);
        GridModelController& control = *rejilla->findChild<Grid*>()->rootView()->modelController();
        control.Asegura();
        GridSortColumnRules reglas;
        reglas.Pon({columnaNombre, Qt::AscendingOrder});
        estado.ResumeTiming();
        control.setSortRules(reglas);
        // Still inside the measured time, so that the sorting is finished and not just asked for.
        control.Asegura();
        // The rule has to be there still after the sorting; if it is gone, the time says nothing.
        if (control.sortRules().count() != 1)
            estado.SkipWithError("it was given up");
    }
}

// One round, as it reports its own counter instead of relying on the mean time.
BENCHMARK(ArrastraMientrasLlegan)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(PaginaDeTabla)->Unit(benchmark::kMicrosecond);
BENCHMARK(PaginaDeRejilla)->Unit(benchmark::kMicrosecond);
BENCHMARK(PaginaDeTitan)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
BENCHMARK(OrdenaConProxy)->Unit(benchmark::kMillisecond)->Iterations(3);
BENCHMARK(OrdenaTitan)->Unit(benchmark::kMillisecond)->Iterations(3);

} // namespace

int main(int argc, char** argv)
{
    return EjecutaBancos(argc, argv, [](ClienteRibera& ribera, ClienteRun& entrado) {
        QApplication::setStyle(new ZCEstilo);
        clienteDeRejillas = &entrado;
        // Lives on the stack of this lambda. The pointer below stays valid because the benchmarks
        // run before the lambda ends.
        AvisosDelBanco avisos(entrado);
        avisosDeRejilla = &avisos;
        if (!avisos.Escribe())
            throw Aviso{QStringLiteral("The records cannot be written")};
        // The grids and the cached articles must both be there before the first benchmark opens a
        // view.
        CreaRejillasDelBanco();
        LlenaArticulos(ribera.GetAcceso());
        benchmark::RunSpecifiedBenchmarks();
    });
}
