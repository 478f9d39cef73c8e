// What a process costs on the server: a walk over 10,000 records, reading them and changing them, against the client
// who does the same from afar.

#include "tests/core/process/ProcesosDePrueba.h"
#include "tests/core/records/TablasDePrueba.cpp"
#include "tests/server/ServidorReal.cpp"
#include "tests/server/SolucionDePrueba.cpp"

#include "core/kinds/Proceso.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/ZCZatpClientSocket.h"

#include <benchmark/benchmark.h>

namespace {

constexpr int fichas = 10000;

// main and Llena fill these before the benchmarks run, since a benchmark function receives only
// its state. All four share the one session.
QString url, enganche;
SolucionDePrueba* solucion;
ZCTabladir todas;

// Each iteration is one call that hands over the whole list; the walk over the records is made by
// the process on the server. An error is reported under the name of the process.
void Proceso(benchmark::State& estado, const char* id)
{
    for (auto _ : estado) {
        ZCDato valor;
        if (RemotoRunProcesoLista(url, enganche, 0, Id(id), todas, nullptr, valor, nullptr, nullptr))
            estado.SkipWithError(id);
    }
    // Counted in records, so that the four benchmarks give rates that can be compared.
    estado.SetItemsProcessed(estado.iterations() * fichas);
}

void ProcesoLee(benchmark::State& estado) { Proceso(estado, "LEE"); }
void ProcesoModifica(benchmark::State& estado) { Proceso(estado, "MODIFICA"); }

void ClienteLee(benchmark::State& estado)
{
    for (auto _ : estado) {
        double suma = 0;
        ZCRegistro cliente(solucion->clientes);
        // The callback runs once for each record read, with cliente holding it, and does the same
        // sum as the process LEE.
        if (RemotoRunFichaMultiLee(url, enganche, todas, cliente,
                                   [&] { suma += solucion->Campo(cliente, "SALDO").toDouble(); }))
            estado.SkipWithError("read");
        // Without this the compiler could drop the sum, as nobody uses it.
        benchmark::DoNotOptimize(suma);
    }
    estado.SetItemsProcessed(estado.iterations() * fichas);
}

// The counterpart of MODIFICA. Each record takes two calls, so an iteration makes 20,002 with the
// start and the end of the transaction.
void ClienteModifica(benchmark::State& estado)
{
    for (auto _ : estado) {
        unsigned int trn = 0;
        unsigned short error = RemotoRunTrnIni(url, enganche, "todas", trn);
        for (unsigned int i = 0; i < todas.count(); ++i) {
            ZCRegistro cliente(solucion->clientes);
            cliente.SetDir(todas.at(i));
            // Errors are gathered with OR: the loop goes on, and one failure is enough to leave
            // error other than zero.
            error |= RemotoRunFichaBloqueaLee(url, enganche, trn, cliente);
            solucion->Pon(cliente, "SALDO", QString::number(solucion->Campo(cliente, "SALDO").toDouble() + 1));
            error |= RemotoRunFichaModificacion(url, enganche, trn, cliente);
        }
        // The single bar evaluates both sides, so the transaction is ended even after an error;
        // with || it would be left open.
        if (error | RemotoRunTrnFin(url, enganche, trn))
            estado.SkipWithError("write");
    }
    estado.SetItemsProcessed(estado.iterations() * fichas);
}

BENCHMARK(ClienteLee)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(ProcesoLee)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(ClienteModifica)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(ProcesoModifica)->UseRealTime()->Unit(benchmark::kMillisecond);

// Adds a process over the customers table to the solution in memory, so it has to be called before
// Instala.
void PonProceso(const char* id, const std::vector<Paso>& pasos)
{
    auto proceso = static_cast<ZCMapObjDeTabla*>(NuevoObjeto(solucion->GetCajaDatos(), moProceso, id));
    proceso->SetIdTabla(solucion->clientes->GetFullID());
    PonDato(proceso, Proceso_Origen, qint8(odLista));
    PonVariable(proceso, "N", tvNumerico);
    PonInstrucciones(proceso, pasos);
}

bool Llena()
{
    unsigned int trn = 0;
    bool bien = !RemotoRunTrnIni(url, enganche, "llena", trn);
    for (int i = 0; bien && i < fichas; ++i) {
        ZCRegistro cliente = solucion->Cliente("Cliente");
        bien = !RemotoRunFichaAlta(url, enganche, trn, cliente);
        // The add leaves the number of the new record in cliente, and todas collects them for the
        // walks.
        todas.Add(cliente.GetDir());
    }
    return bien && !RemotoRunTrnFin(url, enganche, trn);
}

} // namespace

int main(int argc, char** argv)
{
    QCoreApplication aplicacion(argc, argv);
    benchmark::Initialize(&argc, argv);
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
    ServidorReal servidor;
    SolucionDePrueba datos;
    solucion = &datos;
    // The inner step is carried out for each record of the list: here N gathers the balances,
    // below each balance goes up by 1.
    PonProceso("LEE", {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"N", "N+#SALDO"}, {}}}}});
    PonProceso("MODIFICA", {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"SALDO", "#SALDO+1"}, {}}}}});
    if (!servidor.Arranca())
        return 1;
    url = servidor.GetUrl();
    // Instala runs first, and the instance it returns is the one to connect to.
    enganche = datos.Conecta(url, datos.Instala(url));
    if (enganche.isEmpty() || !Llena())
        return 1;
    benchmark::RunSpecifiedBenchmarks();
    return servidor.Para() ? 0 : 1;
}
