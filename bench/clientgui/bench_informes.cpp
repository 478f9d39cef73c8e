// A report of 100,000 records with six texts each, from a real server into a PDF, beside the bare requests and the bare
// calls of the painter for the same texts.

#include "bench/clientgui/AvisosDelBanco.h"
#include "bench/clientgui/BancoCliente.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Impresos.h"

#include <QApplication>
#include <QPainter>
#include <QPrinter>

#include <numeric>
#include <sys/resource.h>

namespace {

constexpr quint32 kAvisos = AvisosDelBanco::cuantos, kLoteAvisos = 240;
constexpr int kTextos = 6, kAnchoTexto = 120, kAltoLinea = 20; // hundredths of an inch

// These point to things owned by main, two of them locals of its lambda, so they are good only
// while the benchmarks run.
AvisosDelBanco* avisosDelBanco;
const ZCMapObjeto* informeDelBanco;
QTemporaryDir* carpetaDelBanco;

void CreaInformeDelBanco()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* informe = NuevoInforme(caja, "BANCO", "Banco", "AVISOS");
    Seccion detalle(informe, secDetalle, kAltoLinea);
    // Six columns, 120 apart and 115 wide, which leaves a gap of 5 between texts. The last one
    // ends at 5 * 120 + 115 = 715.
    for (int i = 0; i < kTextos; ++i)
        detalle.Texto("toText(#EXISTENCIAS)", i * kAnchoTexto, 0, kAnchoTexto - 5);
    informeDelBanco = informe;
}

void InformeEnPdf(benchmark::State& estado)
{
    for (auto _ : estado) {
        estado.PauseTiming();
        // Emptied with the clock stopped, so that every iteration has to ask the server for the
        // records again, as PeticionesYPintor does.
        avisosDelBanco->datos->VaciaCaches();
        ZCProcesadorListaClient lista(avisosDelBanco->datos, ZCIdentificadorPrimario("AVISOS"));
        lista.SetTabladir(avisosDelBanco->lista);
        estado.ResumeTiming();
        const QString ruta = carpetaDelBanco->filePath("informe.pdf");
        if (!ImprimeInforme(&lista, informeDelBanco, {DestinoInforme::Fichero, nullptr, ruta, true}, nullptr))
            estado.SkipWithError("nothing has been printed");
    }
}

/// The same texts, and nothing behind them.
void PintaSolo(const QVector<int>& cantidades)
{
    QPrinter impresora(QPrinter::HighResolution);
    impresora.setOutputFormat(QPrinter::PdfFormat);
    impresora.setOutputFileName(carpetaDelBanco->filePath("pintor.pdf"));
    impresora.setResolution(1200);
    QPainter pintor(&impresora);
    // At 1200 dots per inch, a hundredth of an inch is 12 dots: a line is 240 high and a column
    // 1440 wide.
    const int alto = kAltoLinea * 12, ancho = kAnchoTexto * 12;
    // Leaves the height of one line free at the foot: a page 13,200 dots high would take 54 lines
    // and not 55.
    const int lineas = (impresora.height() - alto) / alto;
    int linea = 0;
    for (const int cantidad : qAsConst(cantidades)) {
        // Looked at before painting a line and not after it, so that a last page exactly full is
        // not followed by an empty one.
        if (linea == lineas) {
            impresora.newPage();
            linea = 0;
        }
        for (int i = 0; i < kTextos; ++i)
            pintor.drawText(QRect(i * ancho, linea * alto, ancho, alto), Qt::AlignLeft, QString::number(cantidad));
        ++linea;
    }
    // Finishes the document while the printer still exists, so completing the file is part of the
    // measure.
    pintor.end();
}

/// The records are read and forgotten, and their texts painted.
void PeticionesYPintor(benchmark::State& estado)
{
    const QString url = avisosDelBanco->datos->GetServidor(), enganche = avisosDelBanco->datos->GetEnganche();
    for (auto _ : estado) {
        QVector<int> cantidades;
        ZCRegistro aviso = avisosDelBanco->Vacio();
        const int campo = aviso.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("EXISTENCIAS"));
        const QVector<quint32> dirs = avisosDelBanco->lista.GetDirs();
        // 100,000 records in lots of 240 make 417 requests, and the last one asks for the
        // remaining 160.
        for (int i = 0; i < dirs.size(); i += int(kLoteAvisos)) {
            ZCTabladir lote;
            lote.SetDirs(dirs.mid(i, int(kLoteAvisos)));
            // The same `aviso` receives the records one after another, so its value has to be
            // taken inside the callback, before the next one replaces it.
            RemotoRunFichaMultiLee(url, enganche, lote, aviso, [&] {
                ZCDato valor;
                aviso.GetCampo(campo, valor);
                cantidades << int(valor.GetValor().toDouble());
            });
        }
        // The callback adds one number for each record, so a lower count shows a request that
        // failed or came short, and the time would not be comparable.
        if (cantidades.size() != int(kAvisos))
            estado.SkipWithError("records are missing");
        PintaSolo(cantidades);
    }
}

/// Bytes at the highest point of a run beyond that of bare painting, for each record. The caches are full before.
void MemoriaDelInforme(benchmark::State& estado)
{
    ZCProcesadorListaClient lista(avisosDelBanco->datos, ZCIdentificadorPrimario("AVISOS"));
    lista.SetTabladir(avisosDelBanco->lista);
    const auto imprime = [&] {
        return ImprimeInforme(&lista, informeDelBanco,
                              {DestinoInforme::Fichero, nullptr, carpetaDelBanco->filePath("memoria.pdf"), true},
                              nullptr);
    };
    const auto cima = [] {
        rusage uso{};
        getrusage(RUSAGE_SELF, &uso);
        // Linux gives this in kilobytes. It is the highest point of the whole life of the process
        // and never goes down, so only what rises above all earlier work can be seen.
        return uso.ru_maxrss * 1024.0;
    };
    for (auto _ : estado) {
        // Reading every record first, and then painting the same numbers without a report, raises
        // the mark by what the caches and the painter need. What the report adds beyond that is
        // its own.
        for (unsigned int i = 0; i < avisosDelBanco->lista.count(); ++i)
            lista.LeerFicha(avisosDelBanco->lista.at(i));
        QVector<int> cantidades(static_cast<int>(kAvisos));
        std::iota(cantidades.begin(), cantidades.end(), 0);
        PintaSolo(cantidades);
        const double antes = cima();
        if (!imprime())
            estado.SkipWithError("nothing has been printed");
        // The mark cannot fall, so this is never negative: it is 0 if the report fits in what was
        // already reached, and 100 if it needs 10,000,000 bytes more.
        estado.counters["bytes_each"] = (cima() - antes) / kAvisos;
    }
}

// The first one, before anything else has needed more.
BENCHMARK(MemoriaDelInforme)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(PeticionesYPintor)->Unit(benchmark::kMillisecond)->Iterations(2);
BENCHMARK(InformeEnPdf)->Unit(benchmark::kMillisecond)->Iterations(2);

} // namespace

int main(int argc, char** argv)
{
    return EjecutaBancos(argc, argv, [](ClienteRibera&, ClienteRun& entrado) {
        AvisosDelBanco avisos(entrado);
        avisosDelBanco = &avisos;
        // The exception leaves the lambda, and EjecutaBancos prints its text and returns 1.
        if (!avisos.Escribe())
            throw Aviso{QStringLiteral("The records cannot be written")};
        // Declared here so that it lasts until the benchmarks are over; its destructor then
        // removes the PDFs.
        QTemporaryDir carpeta;
        carpetaDelBanco = &carpeta;
        CreaInformeDelBanco();
        benchmark::RunSpecifiedBenchmarks();
    });
}
