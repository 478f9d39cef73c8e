// What the client's records cost beside the bare requests that they stand on: 100,000 of them, read in batches from a
// real server, and read again.

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "tests/clientgui/ClienteRibera.h"

#include <benchmark/benchmark.h>

#include <QApplication>

namespace {

constexpr quint32 registros = 100000, lote = 240;

ClienteRun* cliente;
ZCMainSucursalRunData* datos;
QVector<quint32> numeros;

ZCRegistro NuevoAviso(zdir n = 0)
{
    ZCRegistro aviso(datos->GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario("AVISOS")));
    aviso.SetDir(n);
    return aviso;
}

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
    for (int i = 0; i < numeros.size(); i += int(lote)) {
        ZCTabladir lista;
        lista.SetDirs(numeros.mid(i, int(lote)));
        f(lista);
    }
}

void PeticionesSolas(benchmark::State& estado)
{
    const QString url = datos->GetServidor(), enganche = datos->GetEnganche();
    for (auto _ : estado) {
        ZCRegistro aviso = NuevoAviso();
        unsigned int leidos = 0;
        PorLotes(
            [&](const ZCTabladir& lista) { RemotoRunFichaMultiLee(url, enganche, lista, aviso, [&] { ++leidos; }); });
        if (leidos != registros)
            estado.SkipWithError("records are missing");
    }
}

void LeeFichas(benchmark::State& estado, bool otraVez)
{
    const std::unique_ptr<ZCClientFicha> ficha = cliente->NuevaFicha("AVISOS");
    ZCRegistro aviso = NuevoAviso();
    for (auto _ : estado) {
        if (!otraVez) {
            estado.PauseTiming();
            datos->VaciaCaches();
            estado.ResumeTiming();
        }
        unsigned int leidos = 0;
        PorLotes([&](const ZCTabladir& lista) {
            datos->MultiLeerRegistros(&aviso, &lista);
            for (unsigned int i = 0; i < lista.count(); ++i)
                leidos += ficha->Leer(lista.at(i));
        });
        if (leidos != registros)
            estado.SkipWithError("records are missing");
    }
}

void FichasPorPrimeraVez(benchmark::State& estado) { LeeFichas(estado, false); }
void FichasOtraVez(benchmark::State& estado) { LeeFichas(estado, true); }

BENCHMARK(PeticionesSolas)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(FichasPorPrimeraVez)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(FichasOtraVez)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace

int main(int argc, char** argv)
{
    const QApplication aplicacion(argc, argv);
    benchmark::Initialize(&argc, argv);
    try {
        const ClienteRibera ribera;
        QString motivo;
        const std::unique_ptr<ClienteRun> entra = ribera.Entra(&motivo);
        cliente = entra.get();
        if (!cliente)
            throw Aviso{motivo};
        datos = static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija(QStringLiteral("ribera.zcd")));
        if (!Escribe())
            throw Aviso{QStringLiteral("The records cannot be written")};
        benchmark::RunSpecifiedBenchmarks();
    } catch (const Aviso& aviso) {
        QTextStream(stderr) << aviso.texto << '\n';
        return 1;
    }
}
