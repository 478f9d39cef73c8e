/*
 * Opens, writes to, reads from and closes serial devices for a process. Each function fetches its
 * device anew from the shared manager by the reference in parameter 1, so the open port and its
 * codec live in the device between instructions. A device that is not found counts as a failure.
 */
#include "core/process/Ejecutores.h"

#include "core/connectors/ZCGestorDispositivosSerie.h"
#include "core/connectors/ZCRunDispositivoSerie.h"

#include <QTextCodec>

// Serial devices. What fails shows in the result variables alone. A port stays open after the run, for whoever uses the
// device next.

namespace {

ZCGestorDispositivosSerie::Dispositivo DispositivoDe(const ZCPaso& paso)
{
    return GetGestorDispositivosSerie()->GetDispositivo(paso.ref(1));
}

void SerialPortAbrir(ZCPaso& paso)
{
    const auto dispositivo = DispositivoDe(paso);
    paso.escribe(2, dispositivo && dispositivo->open());
    // The codec is set even if opening failed. Qt gives a null codec for a name it does not know.
    if (dispositivo && !paso.vacio(3))
        dispositivo->m_codec = QTextCodec::codecForName(paso.texto(3).toLatin1());
}

void SerialPortEnviar(ZCPaso& paso)
{
    const auto dispositivo = DispositivoDe(paso);
    paso.escribe(3, dispositivo && dispositivo->sendData(paso.valor(2).GetTexto()));
}

void SerialPortRecibir(ZCPaso& paso)
{
    // Emptied first, so that a failed reception does not leave the text of an earlier one.
    paso.escribe(2, ZCDato());
    const auto dispositivo = DispositivoDe(paso);
    const bool recibido = dispositivo && dispositivo->receiveDataSincrono();
    if (recibido) {
        QString texto;
        // Has to follow receiveDataSincrono, which does the waiting; this only fetches what has
        // come.
        dispositivo->getDataReceived(texto);
        paso.escribe(2, texto);
    }
    paso.escribe(3, recibido);
}

void SerialPortCerrar(ZCPaso& paso)
{
    if (const auto dispositivo = DispositivoDe(paso))
        dispositivo->close();
}

} // namespace

QVector<FilaEjecutor> EjecutoresSerie()
{
    return {{ejBasico, ciSerialPortAbrir, SerialPortAbrir, true},
            {ejBasico, ciSerialPortEnviar, SerialPortEnviar, true},
            {ejBasico, ciSerialPortRecibir, SerialPortRecibir, true},
            {ejBasico, ciSerialPortCerrar, SerialPortCerrar, true}};
}
