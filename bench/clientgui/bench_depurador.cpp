// What debug mode costs where nothing stops: a process, and a small script.

#include "core/script/ZCScriptEngineDebugger.h"
#include "tests/core/process/BancoProcesos.h"

#include <QApplication>

#include <benchmark/benchmark.h>

namespace {

struct BancoDepurador
{
    BancoDepurador()
    {
        ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
        proceso = NuevoObjeto(caja, moProceso, "P");
        PonVariable(proceso, "N", tvNumerico);
        PonInstrucciones(proceso, {{ciFor, {"N", "1", "N<=2000", "1"}, {{ciIf, {"N>3"}, {{ciRem, {"si"}, {}}}}}}});
        guion = NuevoObjeto(caja, moProceso, "GUION");
        PonScript(guion, QStringLiteral("var n = 0;\nfor (var i = 0; i < 100; ++i)\n    n += i;\nn;\n"));
    }

    MundoProcesos mundo;
    ZCMapObjeto* proceso;
    ZCMapObjeto* guion;
};

BancoDepurador& GetBancoDepurador()
{
    static auto* banco = new BancoDepurador;
    return *banco;
}

/// There is no way back from debug mode: the runs without it come first.
void CorreObjeto(benchmark::State& estado, const ZCMapObjeto* objeto)
{
    if (estado.range(0) && !ZCProcesador::getDebugger())
        ZCProcesador::setDebugMode();
    for (auto _ : estado) {
        ProcesadorSinOrigenMundo procesador(GetBancoDepurador().mundo);
        procesador.InitObjetoMain(objeto);
        procesador.EjecutarProceso(objeto, nullptr, nullptr);
    }
}

void Proceso(benchmark::State& estado) { CorreObjeto(estado, GetBancoDepurador().proceso); }
void Guion(benchmark::State& estado) { CorreObjeto(estado, GetBancoDepurador().guion); }

BENCHMARK(Proceso)->Arg(0)->Unit(benchmark::kMicrosecond);
BENCHMARK(Guion)->Arg(0)->Unit(benchmark::kMicrosecond);
BENCHMARK(Proceso)->Arg(1)->Unit(benchmark::kMicrosecond);
BENCHMARK(Guion)->Arg(1)->Unit(benchmark::kMicrosecond);
} // namespace

int main(int argc, char** argv)
{
    QApplication aplicacion(argc, argv);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    ZCProcesador::destroyDebugger();
    return 0;
}
