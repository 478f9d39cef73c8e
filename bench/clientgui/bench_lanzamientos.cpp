// What 10,000 launches leave behind, accepted and cancelled by turns: searches that ask in a form, and pipes that write
// a record in a transaction.

#include "bench/clientgui/BancoCliente.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/TuboFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/runner/VistaDePrueba.h"

#include <QApplication>
#include <QDir>

#include <malloc.h>

namespace {

ClienteRun* clienteLanza;
const ZCMapObjeto *busquedaLanzada, *tuboLanzado;

ZCPVControl* VistaParaLanzar(const ZCMapObjeto* objeto, QWidget* padre)
{
    return new VistaDePrueba(padre, objeto->GetTipo() != moFormulario);
}

/// Notes a warning for a customer, once somebody has looked at it.
const ZCMapObjeto* NuevoTubo()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador(QStringLiteral("banco.zca"));
    // The new box has no tables or forms of its own: inheriting this one is what lets the calls
    // below find CLIENTES, AVISOS and CLIENTE from it.
    caja->AddCajaHeredada(GetEstibador()->GetCaja(QStringLiteral("ribera.zca")));
    ZCMapObjeto* tubo = Nuevo(caja, moTuboFicha, "AVISA", "Avisa", Busca(caja, moTabla, "CLIENTES"));
    SetTablaDestinoTuboFicha(tubo, Ref(caja, moTabla, "AVISOS"));
    SetFormularioDestinoTuboFicha(tubo, Ref(caja, moFormulario, "CLIENTE"));
    // The warning takes the number of the customer that it starts from.
    SetFormulasResolucionCamposEnDestinoTuboFicha(tubo, {{Id("EXISTENCIAS"), Formula("#ID")}});
    return tubo;
}

/// Whether what came out of it is what the user wanted.
bool Lanza(bool acepta)
{
    // The answer of the user to whatever is shown, shared by all the test views and replaced at
    // each call. It holds a copy of `acepta`, so it may outlive this function.
    VistaDePrueba::usuario = [acepta](ZCProcesador&) { return acepta; };
    bool ok = false;
    ZCProcesadorSinOrigenClient busca(clienteLanza->GetRaiz(), busquedaLanzada);
    const std::unique_ptr<ZCProcesador> hallados(EjecutarObjeto(busquedaLanzada, &busca, ok, nullptr));
    // A launch that was accepted must give a processor, and a cancelled one must give none; the
    // search and the pipe are judged alike.
    if (bool(hallados) != acepta)
        return false;
    std::unique_ptr<ZCClientFicha> cliente = clienteLanza->NuevaFicha("CLIENTES");
    cliente->Leer(1);
    ZCProcesadorFichaClient origen(std::move(cliente));
    const std::unique_ptr<ZCProcesador> aviso(EjecutarObjeto(tuboLanzado, &origen, ok, nullptr));
    // Accepted or not, the origin must be left without a transaction open.
    return bool(aviso) == acepta && !origen.m_nTransaccion;
}

std::size_t Memoria()
{
    // Empties the caches and carries out the deletions still waiting, so that neither counts as
    // memory left by the launches.
    static_cast<ZCMainSucursalRunData*>(clienteLanza->GetRaiz()->GetSucursalHija(QStringLiteral("ribera.zcd")))
        ->VaciaCaches();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    return mallinfo2().uordblks;
}

// Linux keeps one directory here for each thread of the process.
int Hilos() { return QDir(QStringLiteral("/proc/self/task")).entryList(QDir::Dirs | QDir::NoDotAndDotDot).size(); }

void LanzaDiezMilVeces(benchmark::State& estado)
{
    // Both answers are tried 25 times before measuring, so that what is allocated once and kept
    // does not count.
    for (int i = 0; i < 50; ++i)
        Lanza(i % 2);
    for (auto _ : estado) {
        constexpr int veces = 10000;
        const std::size_t antes = Memoria();
        const int hilos = Hilos();
        // Each call makes two launches, a search and a pipe, so 5000 calls are the 10,000. Even
        // ones are cancelled and odd ones accepted.
        for (int i = 0; i < veces / 2; ++i) {
            if (!Lanza(i % 2)) {
                estado.SkipWithError("a launch went wrong");
                break;
            }
        }
        const std::size_t despues = Memoria();
        estado.counters["bytes_left"] = despues > antes ? double(despues - antes) / veces : 0;
        // Test views alive, windows of any kind, and threads beyond those at the start. qMax keeps
        // a thread that ended meanwhile from hiding something else: 1 view and 2 threads fewer
        // still give 1.
        estado.counters["things_left"] =
            VistaDePrueba::vivas + QApplication::topLevelWidgets().size() + qMax(0, Hilos() - hilos);
    }
}

BENCHMARK(LanzaDiezMilVeces)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace

int main(int argc, char** argv)
{
    return EjecutaBancos(argc, argv, [](ClienteRibera&, ClienteRun& entrado) {
        clienteLanza = &entrado;
        // Before the first launch, so that forms and grids come up as test views, which answer by
        // themselves, and nobody has to be there.
        RegistraVista({moFormulario, moRejilla}, VistaParaLanzar);
        busquedaLanzada = Busca(GetEstibador()->GetCaja(QStringLiteral("ribera.zca")), moBusqueda, "CLIENTES");
        tuboLanzado = NuevoTubo();
        benchmark::RunSpecifiedBenchmarks();
    });
}
