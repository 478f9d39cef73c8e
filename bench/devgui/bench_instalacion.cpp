// An unpacked package with 256 MB of attached files is installed on a server of its own, against the bare requests that
// bring and install the same. MB is what the program has taken at most on top of what it had.

#include "bench/MayorMemoria.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"

#include <QApplication>
#include <QDir>
#include <QRandomGenerator>
#include <QTemporaryDir>

#include <benchmark/benchmark.h>

#include <memory>

namespace {

// 16 files of 16 MB each give the 256 MB. The constructor turns megabytes into bytes with a shift:
// 16 << 20 is 16,777,216.
constexpr int ficherosDelPaquete = 16, megasDeCadaUno = 16;

// The order of the members matters: servidor is initialised from a path inside carpeta, so the
// folder must be declared first. On the way out the server goes before the folder in which it was
// put.
struct ServidorDelBanco
{
    ServidorDelBanco() : servidor(carpeta.filePath(QStringLiteral("servidor")), QStringLiteral("0"))
    {
        enganche = EntraADesarrollar(servidor.GetAcceso(), QStringLiteral("entrar"));
        QDir(carpeta.path()).mkpath(QStringLiteral("adjuntos"));
        QDir(carpeta.path()).mkpath(QStringLiteral("cajas"));
        // The fixed seed gives the same bytes in every run, and random bytes hardly compress, so
        // the 256 MB really have to travel. generate() fills whole 32-bit words; the size is a
        // multiple of four, so no byte stays uninitialised. The generator runs on from file to
        // file, and so their contents differ.
        QRandomGenerator azar(1);
        QByteArray datos(megasDeCadaUno << 20, Qt::Uninitialized);
        for (int i = 0; i < ficherosDelPaquete; ++i) {
            azar.generate(reinterpret_cast<quint32*>(datos.data()),
                          reinterpret_cast<quint32*>(datos.data() + datos.size()));
            Escribe(QStringLiteral("adjuntos/%1.bin").arg(i), datos);
        }
    }
    const QString& GetUrl() const { return servidor.GetAcceso().url; }
    // nombre is relative to carpeta, and its subfolder must exist already. A file of the same name
    // is replaced. If it can't be opened or takes fewer bytes than it was given, an Aviso is
    // thrown, which main catches when it comes from the constructor.
    void Escribe(const QString& nombre, const QByteArray& datos) const
    {
        QFile fichero(carpeta.filePath(nombre));
        if (!fichero.open(QIODevice::WriteOnly) || fichero.write(datos) != datos.size())
            throw Aviso{QStringLiteral("no room for the package")};
    }
    /// Another one each time, with one box: the server would compare what it has already.
    SitioImportado NuevaSolucion()
    {
        SitioImportado solucion;
        // The number goes up here and is read again for the box, so the first call gives solucion1
        // with caja1.zca and the second solucion2 with caja2.zca.
        solucion.sitio.nombre = QStringLiteral("solucion%1").arg(++hechas);
        ZCMapCajaAplicacion caja;
        caja.SetBloqueada(true);
        caja.SetIdentificador(QStringLiteral("caja%1.zca").arg(hechas));
        caja.SetNombre(solucion.sitio.nombre);
        caja.SetBuild(1, QDateTime::currentDateTime());
        // The box goes in as plain bytes. PeticionesDeInstalar compresses them itself before
        // sending, while InstalaElPaquete writes them to a file as they are.
        solucion.cajas.append({caja.GetIdentificador(), DatosDeCaja(&caja)});
        return solucion;
    }

    const QTemporaryDir carpeta;
    ServidorLocal servidor;
    QString enganche;
    // Both benchmarks draw from this one count, so no name comes back on the shared server.
    int hechas = 0;
};

// Borrowed from main, which sets it before the benchmarks run and keeps the object alive until
// they have ended.
ServidorDelBanco* servidorDelBanco = nullptr;

// Runs instala once per iteration with a solution made while the clock stands still. instala
// returns an empty string when it went well, otherwise the reason, which becomes the error of the
// benchmark. The counter keeps the largest growth of the iterations, not their mean.
template<class F>
void MideInstalaciones(benchmark::State& estado, F instala)
{
    double megas = 0;
    for (auto _ : estado) {
        estado.PauseTiming();
        const SitioImportado solucion = servidorDelBanco->NuevaSolucion();
        // Made after the solution, so that building it comes before the memory is watched, and
        // before the clock goes on.
        const MayorMemoria memoria;
        estado.ResumeTiming();
        const QString fallo = instala(solucion);
        if (!fallo.isEmpty())
            estado.SkipWithError(qPrintable(fallo));
        megas = qMax(megas, memoria.Crecida());
    }
    estado.counters["MB"] = megas;
}

void PeticionesDeInstalar(benchmark::State& estado)
{
    // Takes the solution by value because it changes it: the boxes are compressed and the names of
    // the attached files filled in. Both steps are within the measured time.
    MideInstalaciones(estado, [](SitioImportado solucion) {
        const ServidorDelBanco& s = *servidorDelBanco;
        for (auto& caja : solucion.cajas)
            caja.second = qCompress(caja.second);
        const QString adjuntos = s.carpeta.filePath(QStringLiteral("adjuntos"));
        solucion.ficheros = QDir(adjuntos).entryList(QDir::Files);
        ZCSitio guardado;
        QList<ZCInstanciaDatos> datos;
        QList<ZCInstanciaApp> apps;
        // The second request is sent only if the first returned 0, and it reports through the same
        // variable. So one code tells the result of both, and 0 becomes the empty string that
        // MideInstalaciones takes as success.
        unsigned short error = RemotoDevSitioImportarPaso2(s.GetUrl(), s.enganche, adjuntos, solucion, guardado);
        if (!error)
            RemotoAdminInstalarSolucion(s.GetUrl(), s.enganche, solucion.sitio.nombre, datos, apps, &error);
        return error ? QString::number(error) : QString();
    });
}

void InstalaElPaquete(benchmark::State& estado)
{
    MideInstalaciones(estado, [](const SitioImportado& solucion) {
        const ServidorDelBanco& s = *servidorDelBanco;
        // The box has another name in each round, so caja1.zca would still lie beside caja2.zca in
        // the next package. The attached files stay, being the same for all rounds, and
        // installinfo.zii is overwritten.
        QDir(s.carpeta.filePath(QStringLiteral("cajas"))).removeRecursively();
        QDir(s.carpeta.path()).mkpath(QStringLiteral("cajas"));
        s.Escribe(QStringLiteral("installinfo.zii"), GrabaInstalacionInfo(ZCInstalacionInfo(), solucion.sitio));
        for (const auto& caja : solucion.cajas)
            s.Escribe(QStringLiteral("cajas/") + caja.first, caja.second);
        QString motivo;
        InstaladorSolucion instalador(s.GetUrl(), s.enganche, s.carpeta.path());
        return instalador.Instala(&motivo) ? QString() : motivo;
    });
}

// Real time, because the processor time of this thread would leave out what it spends waiting for
// the server.
BENCHMARK(PeticionesDeInstalar)->Unit(benchmark::kMillisecond)->Iterations(3)->UseRealTime();
BENCHMARK(InstalaElPaquete)->Unit(benchmark::kMillisecond)->Iterations(3)->UseRealTime();

} // namespace

int main(int argc, char* argv[])
{
    QApplication app(argc, argv);
    try {
        // Built inside the try block, since its constructor throws an Aviso when the files don't
        // fit on the disk.
        ServidorDelBanco servidor;
        servidorDelBanco = &servidor;
        benchmark::Initialize(&argc, argv);
        benchmark::RunSpecifiedBenchmarks();
    } catch (const Aviso& aviso) {
        qCritical("%s", qPrintable(aviso.texto));
        return 1;
    }
    return 0;
}
