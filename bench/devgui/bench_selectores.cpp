// What it costs to open the picker of objects with the last one of 20 or of 2,000 forms remembered, up to its first
// picture.

#include "basegui/app/ZCMainWindow.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/pickers/ZCSelectMapObjetoDlg.h"

#include <QApplication>

#include <benchmark/benchmark.h>

static void AbreSelectorObjetos(benchmark::State& estado)
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    for (int i = 0; i < estado.range(0); ++i)
        caja->NewObjeto(moFormulario)->NewObjeto(moControl);
    ZCSelectMapObjetoDlg::m_pMOLastSelect = caja->GetObjetoEn(moFormulario, int(estado.range(0)) - 1);
    for (auto _ : estado) {
        ZCSelectMapObjetoDlg dialogo(caja, false, nullptr);
        dialogo.show();
        benchmark::DoNotOptimize(dialogo.grab());
    }
    GetEstibador()->CerrarCaja(caja);
}
BENCHMARK(AbreSelectorObjetos)->Arg(20)->Arg(2000)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv)
{
    const QApplication app(argc, argv);
    ZCMainWindow ventana(QStringLiteral("bench_selectores"));
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
