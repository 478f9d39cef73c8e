// Views over 100,000 records that the caches hold: a page of a list against the same texts in a bare view, a tree
// against reading and sorting its codes, and 1,000 panels against 50.

#include "bench/clientgui/BancoCliente.h"
#include "clientgui/lists/ZCPVControlArbol.h"
#include "clientgui/lists/ZCPVControlListView.h"
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Arbol.h"
#include "core/kinds/ListView.h"
#include "core/kinds/Multipanel.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Vistas.h"

#include <QAbstractListModel>
#include <QApplication>
#include <QListView>
#include <QScrollBar>

#include <algorithm>
#include <numeric>
#include <random>

namespace {

constexpr int kFichas = 100000;

// All four pointers are set inside the lambda of main before the benchmarks start, and are used
// while that lambda still runs.
ClienteRun* clienteDeListas;
const ZCMapObjeto* listaDeNombres;
const ZCMapObjeto* arbolDeCodigos;
const ZCMapObjeto* panelDeCadaUno;

/// Ten roots with ten branches each, and so on.
QString CodigoDeArbol(int i)
{
    // Finds the level of i by taking away the levels before it: 10 codes of one digit, 100 of two,
    // 1000 of three. So 9 gives "9", 10 gives "00", 109 gives "99" and 110 gives "000". The
    // padding to cifras digits makes each code begin with the code of its parent.
    int cifras = 1, antes = 0;
    for (int caben = 10; i - antes >= caben; caben *= 10) {
        antes += caben;
        ++cifras;
    }
    return QStringLiteral("%1").arg(i - antes, cifras, 10, QLatin1Char('0'));
}

// 7919 shares no factor with 100,000, so the numbers are scattered but none comes twice: 1 gives
// 7919, 13 gives 2947. The largest product, 99,999 * 7919, still fits an int.
QString NombreDeFicha(int i) { return QStringLiteral("Ficha de prueba %1").arg(i * 7919 % kFichas); }

// Puts the records straight into the cache of the table, under the numbers 1 to kFichas. ListaDe
// counts from 1 as well, so what it lists is found here.
void LlenaCacheDe(const char* tabla)
{
    const std::unique_ptr<ZCClientFicha> ficha = clienteDeListas->NuevaFicha(tabla);
    ZCCacheRegistrosTabla* cache = ficha->GetSucursal()->GetCacheRegistros(ficha->GetIDTabla());
    ZCRegistro registro(ficha->GetTabla());
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    // The positions are looked up once, outside the loop. The same record serves all rounds, so
    // each round must set its number and both fields anew.
    const int codigo = diseno.PosicionCampo(Id("ID")), nombre = diseno.PosicionCampo(Id("NAME"));
    for (int i = 0; i < kFichas; ++i) {
        registro.SetDir(zdir(i + 1));
        registro.SetCampo(codigo, CodigoDeArbol(i));
        registro.SetCampo(nombre, NombreDeFicha(i));
        cache->AddRegistro(registro);
    }
}

// Returns a bare pointer that the caller has to place: LeeYOrdenaCodigos keeps it in a unique_ptr,
// AbreVista passes it to InitProcesador. cuantas must not exceed kFichas, or numbers without a
// cached record get into the list.
ZCProcesadorListaClient* ListaDe(const ZCMapObjeto* vista, const char* tabla, int cuantas)
{
    auto* procesador = new ZCProcesadorListaClient(clienteDeListas->NuevaFicha(tabla).release());
    procesador->InitObjetoMain(vista);
    QVector<quint32> dirs(cuantas);
    std::iota(dirs.begin(), dirs.end(), 1U);
    // The seed below is fixed, so LeeYOrdenaCodigos and AbreArbol start from the same disorder.
    ZCTabladir lista;
    // In no order: a tree has something to sort.
    std::shuffle(dirs.begin(), dirs.end(), std::mt19937(1));
    for (const quint32 dir : qAsConst(dirs))
        lista.Add(dir);
    procesador->SetTabladir(lista);
    return procesador;
}

template<class Vista>
std::unique_ptr<Vista> AbreVista(const ZCMapObjeto* objeto, const char* tabla, int cuantas)
{
    // The processor goes in before the view is shown, and the events are handled before returning,
    // so the work that showing puts in the queue counts as part of opening.
    auto vista = std::make_unique<Vista>(nullptr);
    vista->InitProcesador(ListaDe(objeto, tabla, cuantas));
    vista->resize(700, 500);
    vista->show();
    QCoreApplication::processEvents();
    return vista;
}

/// The same texts, and nothing behind them.
struct ModeloDeTextos : QAbstractListModel
{
    QStringList textos;
    // One size for all rows, taken from the view that is compared.
    QVariant tamano;
    int rowCount(const QModelIndex&) const override { return textos.size(); }
    QVariant data(const QModelIndex& indice, int rol) const override
    {
        return rol == Qt::DisplayRole    ? QVariant(textos.at(indice.row()))
               : rol == Qt::SizeHintRole ? tamano
                                         : QVariant();
    }
};

void PintaPaginas(benchmark::State& estado, QListView& lista)
{
    // Jumps about instead of scrolling on, so that successive pages have little in common. With a
    // maximum of 1000 the first positions are 919 and 838. qMax keeps the divisor from being zero
    // when there is nothing to scroll, and the 64-bit factor keeps the product from overflowing.
    QScrollBar* barra = lista.verticalScrollBar();
    int pagina = 0;
    for (auto _ : estado) {
        barra->setValue(int(++pagina * 7919LL % qMax(1, barra->maximum())));
        // repaint() paints at once; update() would leave the painting to the event loop, outside
        // the measured time.
        lista.viewport()->repaint();
    }
}

void PaginaDeLista(benchmark::State& estado)
{
    const auto vista = AbreVista<ZCPVControlListView>(listaDeNombres, "ARTICULOS", kFichas);
    PintaPaginas(estado, *vista->findChild<QListView*>());
    // Looked at after the painting: "..." in the first item means that the pages were painted
    // without their records.
    if (vista->findChild<QListView*>()->indexAt({5, 5}).data().toString() == QLatin1String("..."))
        estado.SkipWithError("the records are not in the cache");
}

void PaginaDeTextos(benchmark::State& estado)
{
    // This view is opened just to copy its looks and measures; the bare one is painted.
    const auto vista = AbreVista<ZCPVControlListView>(listaDeNombres, "ARTICULOS", kFichas);
    const auto* suya = vista->findChild<QListView*>();
    ModeloDeTextos modelo;
    for (int i = 0; i < kFichas; ++i)
        modelo.textos << NombreDeFicha(i);
    modelo.tamano = suya->model()->index(0, 0).data(Qt::SizeHintRole);
    QListView lista;
    lista.setFont(suya->font());
    lista.setPalette(suya->palette());
    lista.setIconSize(suya->iconSize());
    lista.setViewMode(suya->viewMode());
    lista.setMovement(suya->movement());
    lista.setResizeMode(suya->resizeMode());
    lista.setWrapping(suya->isWrapping());
    lista.setSpacing(suya->spacing());
    // The view may then measure one item instead of 100,000.
    lista.setUniformItemSizes(true);
    lista.setModel(&modelo);
    lista.resize(suya->size());
    lista.show();
    QCoreApplication::processEvents();
    // As many on a page, in as many columns.
    constexpr int una = 10;
    // The eleventh item lands in the same place if item size, spacing and columns agree. An error
    // set here, before the loop, keeps the loop from running.
    if (lista.visualRect(modelo.index(una, 0)) != suya->visualRect(suya->model()->index(una, 0)))
        estado.SkipWithError("the views differ");
    PintaPaginas(estado, lista);
}

void LeeYOrdenaCodigos(benchmark::State& estado)
{
    for (auto _ : estado) {
        // Built inside the measured loop because AbreArbol builds its own there too.
        const std::unique_ptr<ZCProcesadorListaClient> lista(ListaDe(arbolDeCodigos, "FAMILIAS", kFichas));
        const int codigo = lista->GetClientFicha()->GetRegistro()->GetDiseno().PosicionCampo(Id("ID"));
        std::vector<std::pair<QString, zdir>> codigos;
        for (unsigned int i = 0; i < lista->GetTabladir().count(); ++i) {
            const zdir dir = lista->GetTabladir().at(i);
            QString texto;
            if (lista->LeerFicha(dir))
                lista->GetClientFicha()->GetCampo(codigo, texto);
            // A record that cannot be read stays in the list with an empty text, and sorts to the
            // front.
            codigos.emplace_back(texto, dir);
        }
        // Plain text order already puts a parent before its branches: "0", "00", "000", "001". The
        // number decides between equal texts.
        std::sort(codigos.begin(), codigos.end());
        benchmark::DoNotOptimize(codigos);
    }
}

void AbreArbol(benchmark::State& estado)
{
    // The view is a temporary, so closing it is measured as well.
    for (auto _ : estado)
        AbreVista<ZCPVControlArbol>(arbolDeCodigos, "FAMILIAS", kFichas);
}

void AbrePaneles(benchmark::State& estado)
{
    for (auto _ : estado) {
        const auto vista = AbreVista<ZCPVControlMultiPanel>(panelDeCadaUno, "ARTICULOS", int(estado.range(0)));
        // One panel is expected for each listed record.
        if (vista->GetNumeroPaneles() != estado.range(0))
            estado.SkipWithError("panels are missing");
    }
}

BENCHMARK(PaginaDeTextos)->Unit(benchmark::kMicrosecond);
BENCHMARK(PaginaDeLista)->Unit(benchmark::kMicrosecond);
BENCHMARK(LeeYOrdenaCodigos)->Unit(benchmark::kMillisecond);
BENCHMARK(AbreArbol)->Unit(benchmark::kMillisecond);
BENCHMARK(AbrePaneles)->Arg(50)->Arg(1000)->Unit(benchmark::kMillisecond);

void CreaVistasDelBanco()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    const ZCMapObjeto* articulos = Busca(caja, moTabla, "ARTICULOS");
    ZCMapObjeto* nombres = Nuevo(caja, moListView, "NOMBRES", "Nombres", articulos);
    // NAME is the field that LlenaCacheDe fills, and PaginaDeTextos builds the same texts with
    // NombreDeFicha.
    SetFormulaContenidoListView(nombres, Formula("#NAME"));
    listaDeNombres = nombres;
    arbolDeCodigos = Busca(caja, moArbol, "FAMILIAS");
    ZCMapObjeto* paneles = Nuevo(caja, moMultipanel, "CADA_UNO", "Un panel para cada uno", articulos);
    SetModoMultipanel(paneles, mpaMultipartir);
    SetFormulaCampoMultipanel(paneles, Formula("#NAME"));
    SetIdObjetoPVCMultipanel(paneles, Total(caja, moRejilla, "ARTICULOS"));
    panelDeCadaUno = paneles;
}

} // namespace

int main(int argc, char** argv)
{
    return EjecutaBancos(argc, argv, [](ClienteRibera&, ClienteRun& entrado) {
        // Comes first, since LlenaCacheDe asks this client for its records.
        clienteDeListas = &entrado;
        CreaVistasDelBanco();
        LlenaCacheDe("ARTICULOS");
        LlenaCacheDe("FAMILIAS");
        benchmark::RunSpecifiedBenchmarks();
    });
}
