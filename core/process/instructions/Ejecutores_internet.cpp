#include "core/process/Ejecutores.h"

#include "core/values/EscribeFichero.h"
#include "core/values/Lectura.h"
#include "core/values/ZCNetworkAccessManager.h"

#include <QCoreApplication>
#include <QEventLoop>
#include <QNetworkReply>
#include <QTimer>

namespace {

/// Between two looks at whether the wait goes on.
constexpr int msEntreMiradas = 50;
/// What is kept while the disk is slower than the network.
constexpr qint64 MaximoPendiente = 1 << 20;

/// Writes what has arrived; false when the disk does not take it.
bool VuelcaLlegado(QNetworkReply& respuesta, QIODevice& fichero)
{
    // The page that tells an error is not the file.
    if (respuesta.error() != QNetworkReply::NoError)
        return true;
    while (respuesta.bytesAvailable() > 0) {
        const QByteArray trozo = respuesta.read(MaximoPendiente);
        if (fichero.write(trozo) != trozo.size())
            return false;
    }
    return true;
}

bool DescargaEn(const QUrl& url, QIODevice& fichero)
{
    ZCNetworkAccessManager red;
    const std::unique_ptr<QNetworkReply> respuesta(red.get(ZCNetworkAccessManager::PeticionDeDescarga(url)));
    respuesta->setReadBufferSize(MaximoPendiente);
    const QEventLoop sucesos; // a plain thread has none without
    QTimer tic;
    tic.start(msEntreMiradas);
    bool escrito = true;
    const auto hecho = [&] {
        if (!respuesta->isFinished())
            DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents | QEventLoop::WaitForMoreEvents);
        escrito = VuelcaLlegado(*respuesta, fichero);
        return !escrito || respuesta->isFinished();
    };
    const bool acabado = ZCProcesador::EsperaHasta(hecho, QCoreApplication::translate("ZCProcesador", "la descarga"));
    return acabado && escrito && respuesta->error() == QNetworkReply::NoError;
}

/// The file is the whole new one, or stays as it was.
void GetFicheroURL(ZCPaso& paso)
{
    const QUrl url(paso.valor(1).GetTexto());
    const QString ruta = paso.valor(2).GetTexto();
    const ZCProcesador& procesador = paso.procesador;
    const bool puede = procesador.PuedeSalir(ruta) && (!url.isLocalFile() || procesador.PuedeSalir(url.toLocalFile()));
    paso.escribe(3, puede && EscribeFichero(ruta, [&](QIODevice& fichero) { return DescargaEn(url, fichero); }));
}

} // namespace

QVector<FilaEjecutor> EjecutoresInternet() { return {{ejBasico, ciGetFicheroURL, GetFicheroURL, true}}; }
