// What the client's records and processes cost beside the bare requests that they stand on: 100,000 records, read in
// batches from a real server, and read again.

#include "bench/clientgui/BancoCliente.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"

#include <QApplication>
#include <QElapsedTimer>

namespace {

// 100,000 records make 417 batches: 416 full ones and a last one of 160.
constexpr quint32 registros = 100000, lote = 240;

ClienteRibera* servidor;
ClienteRun* cliente;
ZCMainSucursalRunData* datos;
// Record numbers in the order of writing: the record at position i has i in EXISTENCIAS. The
// checks of sums and order rest on this.
QVector<quint32> numeros;

// Number 0 stands for a record that has not been written yet; Escribe reads the real number after
// the server has added it.
ZCRegistro NuevoAviso(zdir n = 0)
{
    ZCRegistro aviso(datos->GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario("AVISOS")));
    aviso.SetDir(n);
    return aviso;
}

// Writes all records in one transaction. The remote calls return something other than zero when
// they fail, hence the tests that look inverted.
bool Escribe()
{
    unsigned int trn = 0;
    const QString url = datos->GetServidor(), enganche = datos->GetEnganche();
    if (RemotoRunTrnIni(url, enganche, QStringLiteral("avisos"), trn))
        return false;
    for (quint32 i = 0; i < registros; ++i) {
        ZCRegistro aviso = NuevoAviso();
        aviso.SetCampo(aviso.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("EXISTENCIAS")), int(i));
        if (RemotoRunFichaAlta(url, enganche, trn, aviso))
            return false;
        numeros.append(aviso.GetDir());
    }
    return !RemotoRunTrnFin(url, enganche, trn);
}

/// Calls `f` for the numbers, a batch at a time.
template<class F>
void PorLotes(const F& f)
{
    // mid() cuts the last batch short by itself. The list lives for one call of f, so f must not
    // keep a reference to it.
    for (int i = 0; i < numeros.size(); i += int(lote)) {
        ZCTabladir lista;
        lista.SetDirs(numeros.mid(i, int(lote)));
        f(lista);
    }
}

/// How many requests each round took.
void Cuenta(benchmark::State& estado)
{
    // kAvgIterations divides the count by the number of rounds. The benchmarks call Peticiones()
    // just before their loop, so that earlier requests stay out of the count.
    estado.counters["requests"] =
        benchmark::Counter(double(servidor->Peticiones().size()), benchmark::Counter::kAvgIterations);
}

void PeticionesSolas(benchmark::State& estado)
{
    const QString url = datos->GetServidor(), enganche = datos->GetEnganche();
    servidor->Peticiones();
    for (auto _ : estado) {
        // The one record that all batches are read into; the callback counts one for each record
        // that arrives.
        ZCRegistro aviso = NuevoAviso();
        unsigned int leidos = 0;
        PorLotes(
            [&](const ZCTabladir& lista) { RemotoRunFichaMultiLee(url, enganche, lista, aviso, [&] { ++leidos; }); });
        if (leidos != registros)
            estado.SkipWithError("records are missing");
    }
    Cuenta(estado);
}

/// Walks through a list and looks at one field of each record.
const ZCMapObjeto* NuevaSuma()
{
    // A separate caja that inherits from ribera.zca, so the process can use the table AVISOS
    // without being added to the application itself.
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador(QStringLiteral("banco.zca"));
    caja->AddCajaHeredada(GetEstibador()->GetCaja(QStringLiteral("ribera.zca")));
    ZCMapObjeto* suma = Nuevo(caja, moProceso, "SUMA", "Suma", Busca(caja, moTabla, "AVISOS"));
    SetTipoOrigenProceso(suma, odLista);
    PonVariable(suma, "N", tvNumerico);
    // The inner step adds the field of the current record to N; the second step runs after the
    // walk and returns the total.
    PonPasos(suma, {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"N", "N+#EXISTENCIAS"}, {}}}},
                    {ciSetDatoRetornoProceso, {"N"}, {}}});
    return suma;
}

void ProcesoRecorre(benchmark::State& estado)
{
    // Static, because the library may call this function several times while it looks for a number
    // of rounds, and the process must be created once.
    static const ZCMapObjeto* const suma = NuevaSuma();
    ZCTabladir todos;
    todos.SetDirs(numeros);
    servidor->Peticiones();
    for (auto _ : estado) {
        // Emptying the caches and preparing the list are not measured. Without the emptying, later
        // rounds would find records that an earlier one had read.
        estado.PauseTiming();
        datos->VaciaCaches();
        ZCProcesadorListaClient lista(datos, Ref(suma->GetCaja(), moTabla, "AVISOS"));
        lista.SetTabladir(todos);
        lista.InitObjetoMain(suma);
        estado.ResumeTiming();
        // The values are 0 to 99,999, so the sum is 100,000 * 99,999 / 2 = 4,999,950,000. The cast
        // comes before the product, which would not fit in 32 bits.
        if (!lista.EjecutarProceso(suma, nullptr, nullptr) ||
            lista.m_datoRetorno.GetValor() != ZCDecimal(qint64(registros) * (registros - 1) / 2))
            estado.SkipWithError("the sum is wrong");
    }
    Cuenta(estado);
}

void LeeFichas(benchmark::State& estado, bool otraVez)
{
    const std::unique_ptr<ZCClientFicha> ficha = cliente->NuevaFicha("AVISOS");
    ZCRegistro aviso = NuevoAviso();
    for (auto _ : estado) {
        // For a first reading the caches are emptied before each round, with the clock stopped.
        // Otherwise they keep what earlier rounds left there.
        if (!otraVez) {
            estado.PauseTiming();
            datos->VaciaCaches();
            estado.ResumeTiming();
        }
        unsigned int leidos = 0;
        PorLotes([&](const ZCTabladir& lista) {
            // Asks for the whole batch at once, so that the single reads that follow can find
            // their records.
            datos->MultiLeerRegistros(&aviso, &lista);
            // Leer adds one for each record it finds; the total must come to all of them.
            for (unsigned int i = 0; i < lista.count(); ++i)
                leidos += ficha->Leer(lista.at(i));
        });
        if (leidos != registros)
            estado.SkipWithError("records are missing");
    }
}

void FichasPorPrimeraVez(benchmark::State& estado) { LeeFichas(estado, false); }
void FichasOtraVez(benchmark::State& estado) { LeeFichas(estado, true); }

/// By a field that no index has.
void OrdenaLista(benchmark::State& estado)
{
    ZCTabladir todos;
    todos.SetDirs(numeros);
    for (auto _ : estado) {
        estado.PauseTiming();
        datos->VaciaCaches();
        ZCProcesadorListaClient lista(datos, ZCIdentificadorPrimario("AVISOS"));
        lista.SetTabladir(todos);
        // The list starts in reverse, so the sorting has to move everything. As the field grows
        // with the position in numeros, the right result is the original list.
        lista.InvertirOrden();
        estado.ResumeTiming();
        if (!lista.Ordenar(QStringLiteral("EXISTENCIAS"), false, nullptr) || lista.GetTabladir() != todos)
            estado.SkipWithError("the order is wrong");
    }
}

/// A list is replaced a thousand times while its reader works and adds up. The longest time that the thread of the
/// interface stands still for it.
void CambiaLaLista(benchmark::State& estado, bool sinServidor)
{
    // Static, since the processor is given its address and not a copy.
    static const ZCFormula existencias(QStringLiteral("#EXISTENCIAS"));
    ZCTabladir todos, mitad;
    todos.SetDirs(numeros);
    mitad.SetDirs(numeros.mid(0, numeros.size() / 2));
    for (auto _ : estado) {
        datos->VaciaCaches();
        ZCProcesadorListaClient lista(datos, ZCIdentificadorPrimario("AVISOS"));
        lista.AddAcumulador(1, &existencias);
        lista.SetTabladir(todos);
        // With the server stopped, a step that waited for an answer would show up as a very long
        // time.
        if (sinServidor)
            servidor->Detiene();
        qint64 peor = 0;
        for (int i = 0; i < 1000; ++i) {
            QElapsedTimer reloj;
            reloj.start();
            // Even rounds set the half and odd ones the whole. The last, 999, sets the whole, so
            // the sum awaited below is that of all records.
            lista.SetTabladir(i % 2 ? todos : mitad);
            // At most 999 * 41 = 40,959, which lies within the shorter list of 50,000 too.
            lista.LeeAntes(unsigned(i * 41));
            QCoreApplication::processEvents();
            peor = qMax(peor, reloj.nsecsElapsed());
        }
        // Must come before the wait below: the caches were emptied, so the sum needs records from
        // the server.
        if (sinServidor)
            servidor->Sigue();
        estado.counters["longest_ms"] = double(peor) / 1e6;
        const ZCDecimal suma(qint64(registros) * (registros - 1) / 2);
        QElapsedTimer reloj;
        reloj.start();
        // The events are handled while waiting, for at most two minutes. This time does not go
        // into longest_ms.
        while (lista.GetAcumulado(1) != suma && reloj.elapsed() < 120000)
            QCoreApplication::processEvents(QEventLoop::AllEvents, 50);
        if (lista.GetAcumulado(1) != suma)
            estado.SkipWithError("the sum is wrong");
    }
}

void ListaCambiada(benchmark::State& estado) { CambiaLaLista(estado, false); }
void ListaSinServidor(benchmark::State& estado) { CambiaLaLista(estado, true); }

// Real time, because waiting for the server uses no processor time here and would otherwise not be
// seen.
BENCHMARK(PeticionesSolas)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(ProcesoRecorre)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(OrdenaLista)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(FichasPorPrimeraVez)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(FichasOtraVez)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(ListaCambiada)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(ListaSinServidor)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace

int main(int argc, char** argv)
{
    return EjecutaBancos(argc, argv, [](ClienteRibera& ribera, ClienteRun& entrado) {
        servidor = &ribera;
        cliente = &entrado;
        // Escribe and all the benchmarks work on this branch, so it is set before them. The cast
        // is not checked at run time.
        datos = static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija(QStringLiteral("ribera.zcd")));
        if (!Escribe())
            throw Aviso{QStringLiteral("The records cannot be written")};
        benchmark::RunSpecifiedBenchmarks();
    });
}
