// Objects by reference, 500 tables in ten boxes, against a bare QHash of the same references; also while boxes load.

#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <QGuiApplication>
#include <QHash>

#include <benchmark/benchmark.h>

#include <atomic>
#include <thread>

namespace {

QVector<ZCIdentificadorRef> refs;
QHash<ZCIdentificadorRef, ZCMapObjeto*> indice;

void Crea()
{
    for (int c = 0; c < 10; ++c) {
        ZCMapCaja* caja = GetEstibador()->NewCajaDatos();
        for (int t = 0; t < 50; ++t) {
            ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
            tabla->SetIdentificadorOnly(ZCIdentificadorPrimario(QStringLiteral("TABLA_DE_DATOS_%1").arg(t)), false);
            refs.append(tabla->GetFullID());
            indice.insert(refs.last(), tabla);
        }
    }
}

void Hash(benchmark::State& estado)
{
    int i = 0;
    for (auto _ : estado)
        benchmark::DoNotOptimize(indice.value(refs.at(i = (i + 7) % 500)));
}

void GetObjeto(benchmark::State& estado)
{
    const ZCMapEstibador* estibador = GetEstibador();
    int i = 0;
    for (auto _ : estado)
        benchmark::DoNotOptimize(estibador->GetObjeto(moTabla, refs.at(i = (i + 7) % 500)));
}

void GetObjetoMientrasSeCarga(benchmark::State& estado)
{
    std::atomic<bool> fin{false};
    std::thread carga([&] {
        while (!fin) {
            ZCMapCaja* caja = GetEstibador()->NewCajaDatos();
            caja->NewObjeto(moTabla);
            caja->SetUnModified();
            GetEstibador()->CerrarCaja(caja);
        }
    });
    GetObjeto(estado);
    fin = true;
    carga.join();
}

} // namespace

BENCHMARK(Hash);
BENCHMARK(GetObjeto);
BENCHMARK(GetObjetoMientrasSeCarga);

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication aplicacion(argc, argv);
    Crea();
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
