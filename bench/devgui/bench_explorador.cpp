// What the trees of a box of 10,000 objects cost when the box is loaded, when another version takes its place, and when
// 1,000 objects go at once, against the same without trees; and the solution diagram with more and more boxes.

#include "bench/Banco.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"

#include <QApplication>
#include <QTreeView>

#include <memory>

namespace {
// Shared out among four kinds, this gives 2,500 constants, of which Borra takes 1,000.
constexpr int objetosDelBanco = 10000;

// The box is made, written and closed once, at the first call; later calls return the same bytes.
// The benchmarks call it ahead of their loops, so this is not measured, and load boxes of their
// own from it.
const QByteArray& DatosDelBanco()
{
    static const QByteArray datos = [] {
        ZCMapCajaAplicacion* caja = GetEstibador()->NewCajaAplicacion();
        constexpr EMITipoMapObjeto kinds[] = {moFormulario, moProceso, moConstante, moMenu};
        for (int i = 0; i < objetosDelBanco; ++i)
            caja->NewObjeto(kinds[i % 4]);
        QByteArray bytes;
        QDataStream s(&bytes, QIODevice::WriteOnly);
        caja->SaveBinary(s);
        caja->SetUnModified();
        GetEstibador()->CerrarCaja(caja);
        return bytes;
    }();
    return datos;
}

// Null stands for the run without trees, so callers have to test the result before using it. The
// flag is the benchmark's argument: 0 gives no panel, 1 a visible one.
std::unique_ptr<ZCPanelProyecto> Panel(bool hay)
{
    if (!hay)
        return nullptr;
    auto panel = std::make_unique<ZCPanelProyecto>();
    panel->resize(300, 800);
    panel->show();
    return panel;
}

// Expanding makes the views take in the rows below the top level too. The events are processed
// even without a panel, so that both runs pay for that and differ only by the trees.
void Expande(const ZCPanelProyecto* panel)
{
    if (panel)
        for (QTreeView* arbol : panel->findChildren<QTreeView*>())
            arbol->expandAll();
    QApplication::processEvents();
}

void Cierra(ZCMapCaja* caja)
{
    caja->SetUnModified();
    GetEstibador()->CerrarCaja(caja);
}

// Loading, handing the box to the panel and expanding are timed; closing is not. The panel
// outlives the boxes and is given a new one in each round.
void Carga(benchmark::State& estado)
{
    const QByteArray& datos = DatosDelBanco();
    const auto panel = Panel(estado.range(0));
    for (auto _ : estado) {
        ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(datos);
        if (panel)
            panel->SetCaja(caja);
        Expande(panel.get());
        estado.PauseTiming();
        Cierra(caja);
        estado.ResumeTiming();
    }
}

// One box stays throughout and the same bytes are read into it again and again. The panel gets it
// once, before the loop, and after that hears of the change through the two notifications alone.
void Relee(benchmark::State& estado)
{
    const QByteArray& datos = DatosDelBanco();
    const auto panel = Panel(estado.range(0));
    ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(datos);
    if (panel)
        panel->SetCaja(caja);
    Expande(panel.get());
    for (auto _ : estado) {
        // As the store does it, between its two signals.
        ZCView::NotificaVistas(nullptr, NotificacionPreRecargaProyecto, caja, nullptr, nullptr, nullptr, nullptr,
                               nullptr);
        // Made anew in each round, because the last reading left the previous stream at its end.
        QDataStream s(datos);
        caja->LoadBinary(s);
        ZCView::NotificaVistas(nullptr, NotificacionRecargaProyecto, caja, nullptr, nullptr, nullptr, nullptr, nullptr);
        QApplication::processEvents();
    }
    Cierra(caja);
}

// Each round needs a full box again, so loading, expanding and closing happen with the clock
// stopped. What is timed is the deletion and the events that follow from it.
void Borra(benchmark::State& estado)
{
    const QByteArray& datos = DatosDelBanco();
    const auto panel = Panel(estado.range(0));
    for (auto _ : estado) {
        estado.PauseTiming();
        ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(datos);
        caja->SetBloqueada(true);
        if (panel)
            panel->SetCaja(caja);
        Expande(panel.get());
        // mid() gives a list of its own, so the loop below does not walk the container from which
        // it deletes.
        QList<ZCMapObjeto*> objetos = caja->GetSubcaja(moConstante)->values().mid(0, 1000);
        estado.ResumeTiming();
        if (panel)
            panel->BorraObjetos(objetos, {});
        else
            for (ZCMapObjeto* objeto : qAsConst(objetos))
                caja->DeleteObjeto(objeto);
        QApplication::processEvents();
        estado.PauseTiming();
        Cierra(caja);
        estado.ResumeTiming();
    }
}

void Diagrama(benchmark::State& estado)
{
    static ZCSitio sitio;
    QList<ZCMapCaja*> cajas;
    for (int i = 0; i < estado.range(0); ++i) {
        ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion(&sitio);
        // Box 50 inherits from 25, 16 and 30; box 10 from 5 and 3, as -10 is dropped; box 0 from
        // none. With j below i, a box refers only to boxes already in the list, and no cycle can
        // arise.
        for (int j : {i / 2, i / 3, i - 20})
            if (j >= 0 && j < i)
                caja->AddCajaHeredada(cajas.at(j));
        cajas.append(caja);
    }
    ZCSolucionScene escena(nullptr);
    for (auto _ : estado)
        escena.InitFromSitioEnMemoria(&sitio, 0);
    // The scene is emptied while the boxes it was filled from still exist.
    escena.Limpiar();
    // Backwards, so that a box is closed before those it inherits from, which have lower numbers.
    for (int i = cajas.size() - 1; i >= 0; --i)
        Cierra(cajas.at(i));
}
} // namespace

// Argument 0 runs without the panel and 1 with it; the difference between the two is what the
// trees cost.
BENCHMARK(Carga)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Relee)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Borra)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
// Twice the boxes, to show whether the time grows faster than their number.
BENCHMARK(Diagrama)->Arg(100)->Arg(200)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }
