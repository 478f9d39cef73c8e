// Objects by reference, 500 tables in ten boxes, against a bare QHash of the same references; also while boxes load.

#include "core/model/ZCMapObjeto.h"
#include "core/store/IndiceObjetos.h"
#include "core/store/ZCMapEstibador.h"

#include <QGuiApplication>
#include <QHash>

#include <benchmark/benchmark.h>

#include <atomic>
#include <thread>

namespace {

// Filled by Crea before any benchmark runs and only read afterwards. The pointers in indice last
// because the ten boxes are not closed here.
QVector<ZCIdentificadorRef> refs;
QHash<ZCIdentificadorRef, ZCMapObjeto*> indice;

void Crea()
{
    for (int c = 0; c < 10; ++c) {
        ZCMapCaja* caja = GetEstibador()->NewCajaDatos();
        for (int t = 0; t < 50; ++t) {
            ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
            tabla->SetIdentificadorOnly(ZCIdentificadorPrimario(QStringLiteral("TABLA_DE_DATOS_%1").arg(t)), false);
            // The names from 0 to 49 come again in each box, so the full reference is what tells
            // the tables apart. It is taken after the name has been set.
            refs.append(tabla->GetFullID());
            indice.insert(refs.last(), tabla);
        }
    }
}

void Hash(benchmark::State& estado)
{
    int i = 0;
    // 7 and 500 have no common factor, so the steps visit all 500 references before one repeats:
    // 0, 7, and so on to 497, then 4.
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

/// What a reference costs that nobody has looked up before.
void GetObjetoPorPrimeraVez(benchmark::State& estado)
{
    const ZCMapEstibador* estibador = GetEstibador();
    int i = 0;
    for (auto _ : estado) {
        // Done in every round, so its own cost is part of the time.
        GetIndiceObjetos().Olvida();
        benchmark::DoNotOptimize(estibador->GetObjeto(moTabla, refs.at(i = (i + 7) % 500)));
    }
}

void GetObjetoMientrasSeCarga(benchmark::State& estado)
{
    QByteArray datos;
    {
        ZCMapCajaDatos caja;
        caja.SetBloqueada(true);
        for (int t = 0; t < 50; ++t)
            caja.NewObjeto(moTabla)->NewObjeto(moCampo);
        QDataStream s(&datos, QIODevice::WriteOnly);
        caja.SaveBinary(s);
    }
    std::atomic<bool> fin{false};
    std::thread carga([&] {
        // Loads and closes the same stored box until the measuring is over, while GetObjeto runs
        // in this thread.
        while (!fin)
            if (ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(datos))
                GetEstibador()->CerrarCaja(caja);
    });
    GetObjeto(estado);
    // The flag has to be set before join, or the thread would never end; the join has to come
    // before datos and fin go out of scope, as the thread uses both.
    fin = true;
    carga.join();
}

} // namespace

BENCHMARK(Hash);
BENCHMARK(GetObjeto);
BENCHMARK(GetObjetoPorPrimeraVez);
BENCHMARK(GetObjetoMientrasSeCarga);

int main(int argc, char** argv)
{
    // Has to be set before the application is made, which reads it then.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication aplicacion(argc, argv);
    Crea();
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
