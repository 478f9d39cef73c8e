// What debug mode costs where nothing stops: a process, and a small script. And how long it takes from a key to the
// next stop, in a process of 10,000 lines with a record of 300 fields in sight.

#include "clientgui/debugger/ZCDebuggerZ7.h"
#include "core/script/ZCScriptEngineDebugger.h"
#include "tests/core/process/BancoProcesos.h"

#include <QApplication>
#include <QDockWidget>
#include <QElapsedTimer>
#include <QMainWindow>
#include <QTimer>

#include <benchmark/benchmark.h>

namespace {

struct BancoDepurador
{
    BancoDepurador()
    {
        ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
        proceso = NuevoObjeto(caja, moProceso, "P");
        PonVariable(proceso, "N", tvNumerico);
        // The loop makes 2000 passes, and the condition lets 1997 of them, from N = 4 on, reach
        // the inner instruction.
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
    // The library may call this several times while it looks for a number of iterations, so the
    // mode is set only if there is no debugger yet.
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

void TeclaHastaParada(benchmark::State& estado)
{
    constexpr int pasos = 50;
    MundoProcesos& mundo = GetBancoDepurador().mundo;
    ZCMapCajaDatos* caja = GetEstibador()->NewCajaDatos();
    ZCMapObjeto* tabla = NuevoObjeto(caja, moTabla, "T");
    for (int i = 0; i < 300; ++i)
        PonDato(NuevoObjeto(tabla, moCampo, QStringLiteral("C%1").arg(i).toLatin1().constData()), Campo_Tipo,
                qint8(tcNumerico));
    ZCMapObjeto* proceso = NuevoObjeto(caja, moProceso, "LARGO");
    // 1000 conditions with nine remarks inside each make 1000 * (1 + 9) = 10,000 lines.
    PonInstrucciones(proceso, std::vector<Paso>(1000, {ciIf, {"1"}, std::vector<Paso>(9, {ciRem, {"una"}, {}})}));
    QMainWindow ventana;
    createDebuggerZ7(&ventana, {});
    GetDebuggerZ7()->findChild<QDockWidget*>(QStringLiteral("DEBUGSTACK"))->raise();
    ZCProcesador::setDebugMode();
    double suma = 0;
    for (auto _ : estado) {
        ProcesadorFichaMundo procesador(mundo, tabla);
        procesador.InitObjetoMain(proceso);
        // Asks for a stop at the very start, since there are no breakpoints here to cause the
        // first one.
        procesador.debugSetStopNext(true);
        QElapsedTimer reloj;
        int paradas = 0;
        qint64 total = 0;
        QTimer desarrollador;
        // Plays the developer. EjecutarProceso does not return until the process ends, so these
        // timeouts arrive while the debugger handles events inside it; those that come when
        // nothing is stopped are ignored.
        QObject::connect(&desarrollador, &QTimer::timeout, [&] {
            if (!GetDebuggerZ7()->EstaParado())
                return;
            // Paints at once instead of queuing an update, so the time of a step includes showing
            // the stop.
            GetDebuggerZ7()->repaint();
            if (paradas > 1) // at the first one the window opens
                total += reloj.nsecsElapsed();
            // With 50 steps there are 52 stops: the first two add nothing to the total, the third
            // to the last add one step each, and the last one ends the run. That is why dividing
            // by `pasos` gives the mean of a step.
            if (++paradas > pasos + 1) {
                // Set before the process is let go, so that it finishes instead of running the
                // rest of its lines.
                procesador.m_bFinalizar = true;
                GetDebuggerZ7()->onRunContinuar();
                return;
            }
            reloj.start();
            GetDebuggerZ7()->onStepInto();
        });
        desarrollador.start(0);
        procesador.EjecutarProceso(proceso, &ventana, nullptr);
        // Nanoseconds to seconds for one step. The benchmark is registered with manual time, so
        // this figure is reported and not the length of the loop.
        estado.SetIterationTime(double(total) / 1e9 / pasos);
        suma += double(total) / 1e6 / pasos;
    }
    estado.counters["ms"] = suma / double(estado.iterations());
}

// Benchmarks run in the order in which they are registered, so both runs with 0 must stay above
// those with 1 and above TeclaHastaParada, which also turns debug mode on.
BENCHMARK(Proceso)->Arg(0)->Unit(benchmark::kMicrosecond);
BENCHMARK(Guion)->Arg(0)->Unit(benchmark::kMicrosecond);
BENCHMARK(Proceso)->Arg(1)->Unit(benchmark::kMicrosecond);
BENCHMARK(Guion)->Arg(1)->Unit(benchmark::kMicrosecond);
BENCHMARK(TeclaHastaParada)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);
} // namespace

int main(int argc, char** argv)
{
    QApplication aplicacion(argc, argv);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    // While the application still exists, since the debugger has widgets.
    ZCProcesador::destroyDebugger();
    return 0;
}
