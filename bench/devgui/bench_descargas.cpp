// A file of 300 MB saved by the browser, against a bare reply with the same buffer that is written into a QFile. MB is
// what the program has taken at most on top of what it had.

#include "bench/MayorMemoria.h"
#include "devgui/web/motor/AjustesWeb.h"
#include "devgui/web/motor/ZCDownloadItemWidget.h"
#include "devgui/web/motor/ZCDownloadManagerDlg.h"

#include <QApplication>
#include <QEventLoop>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QThread>

#include <benchmark/benchmark.h>

#include <atomic>
#include <memory>

namespace {

// Serves both as the length that the server announces and as the size that each download must
// reach.
constexpr qint64 bytesDelFichero = 300 * 1000 * 1000;

/// Serves the file in a thread of its own, to one after the other.
class SitioDelBanco : public QThread
{
public:
    // Waits until run has stored the port, which is 0 until then, so GetUrl is right as soon as
    // the object exists.
    SitioDelBanco()
    {
        start();
        while (!m_puerto)
            msleep(1);
    }
    // run looks at the request between two links, and a QThread must not be destroyed while it
    // still runs.
    ~SitioDelBanco() override
    {
        requestInterruption();
        wait();
    }
    QUrl GetUrl() const { return QUrl(QStringLiteral("http://127.0.0.1:%1/grande.bin").arg(m_puerto)); }

protected:
    void run() override
    {
        // Made inside run so that it belongs to this thread, where its sockets are used as well.
        QTcpServer servidor;
        servidor.listen(QHostAddress::LocalHost);
        m_puerto = servidor.serverPort();
        const QByteArray trozo(1 << 20, 'z');
        while (!isInterruptionRequested()) {
            // The short wait lets the loop see a request to stop within about 50 ms when nobody
            // connects.
            if (!servidor.waitForNewConnection(50))
                continue;
            const std::unique_ptr<QTcpSocket> enlace(servidor.nextPendingConnection());
            // Waits only until something of the request has come; what it asks for is not looked
            // at.
            enlace->waitForReadyRead();
            enlace->write("HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " +
                          QByteArray::number(bytesDelFichero) + "\r\n\r\n");
            for (qint64 quedan = bytesDelFichero; quedan > 0;) {
                quedan -= enlace->write(trozo.constData(), qMin<qint64>(quedan, trozo.size()));
                // Holds the next piece back while more than 1 MiB is unsent. Server and client
                // share one process, so without this the 300 MB could pile up in the socket and be
                // counted as memory of the download. The last of the 287 pieces has 107264 bytes.
                while (enlace->bytesToWrite() > trozo.size() && enlace->waitForBytesWritten()) {
                }
            }
            enlace->disconnectFromHost();
            // The link may already be closed here, and then there is nothing to wait for.
            if (enlace->state() != QAbstractSocket::UnconnectedState)
                enlace->waitForDisconnected();
        }
    }

private:
    // Atomic because run writes it in its own thread while the constructor polls it from another.
    std::atomic<quint16> m_puerto{0};
};

// Runs the download once per round and checks the bytes it reports against the full size.
template<class F>
void MideDescargas(benchmark::State& estado, F descarga)
{
    const SitioDelBanco sitio;
    // Made after the server and before the first round, so what is there already does not count.
    // The result is the peak over all rounds, not one per download.
    const MayorMemoria memoria;
    for (auto _ : estado)
        if (descarga(sitio.GetUrl()) != bytesDelFichero)
            estado.SkipWithError("not all of it has come");
    estado.counters["MB"] = memoria.Crecida();
}

void RespuestaSola(benchmark::State& estado)
{
    MideDescargas(estado, [](const QUrl& url) {
        QNetworkAccessManager red;
        QFile fichero(GetCarpetaDescargas() + QLatin1String("/sola.bin"));
        fichero.open(QIODevice::WriteOnly);
        const std::unique_ptr<QNetworkReply> respuesta(red.get(QNetworkRequest(url)));
        // Limits what the reply keeps unread to 1 MiB, so the network waits when writing falls
        // behind.
        respuesta->setReadBufferSize(1 << 20);
        QEventLoop espera;
        QObject::connect(respuesta.get(), &QNetworkReply::readyRead, [&] { fichero.write(respuesta->readAll()); });
        QObject::connect(respuesta.get(), &QNetworkReply::finished, &espera, &QEventLoop::quit);
        espera.exec();
        // Takes what may still be in the buffer when finished has ended the loop.
        fichero.write(respuesta->readAll());
        fichero.close();
        // Asked after close, when everything buffered has been written out.
        const qint64 bytes = fichero.size();
        fichero.remove();
        return bytes;
    });
}

void DescargaDelNavegador(benchmark::State& estado)
{
    ZCDownloadManagerDlg descargas(nullptr); // one window for all downloads of a program
    descargas.show();
    // Lets the window appear before MideDescargas starts to measure, so its own memory is not
    // charged to the downloads.
    QCoreApplication::processEvents();
    MideDescargas(estado, [&descargas](const QUrl& url) {
        descargas.cleanup();
        descargas.download(url);
        // Taken to be the download just started, which is why the list is cleaned up before each
        // one.
        const ZCDownloadItemWidget* item = descargas.GetItems().first();
        // Sleeps until an event comes instead of spinning, while the download goes on in the
        // events of this thread.
        while (item->downloading())
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        const qint64 bytes = QFileInfo(item->GetFichero()).size();
        // Otherwise every round would leave another 300 MB in the folder.
        QFile::remove(item->GetFichero());
        return bytes;
    });
}

// Real time, because the sending is done in another thread and much of a round is waiting.
BENCHMARK(RespuestaSola)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(DescargaDelNavegador)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace

int main(int argc, char* argv[])
{
    // Declared first and so destroyed last, when the application is gone; it takes the settings
    // and the files with it.
    const QTemporaryDir carpeta;
    // Set before the application and the settings exist, so that the benchmark neither reads nor
    // changes the user's own.
    qputenv("XDG_CONFIG_HOME", carpeta.path().toLocal8Bit());
    qputenv("XDG_DATA_HOME", carpeta.path().toLocal8Bit());
    QApplication app(argc, argv);
    AjustesWeb().setValue(ClaveWeb::carpetaDescargas, carpeta.path());
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
