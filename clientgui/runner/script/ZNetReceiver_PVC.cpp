/*
 * Passes the progress and the end of a download to the script handlers of a view. Arriving bytes
 * go to m_salida, errors are kept in m_error, and Acaba reports them at the end before it disposes
 * of the reply and the receiver.
 */
#include "clientgui/runner/script/ZNetReceiver_PVC.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/script/net/ZNetReply.h"

#include <QTimer>

ZNetReceiver_PVC::ZNetReceiver_PVC(ZCPVControl* vista) : ZNetReceiver(vista), m_vista(vista) {}

bool ZNetReceiver_PVC::Avisa(const ZCIdentificadorPrimario& manejador, qint64 recibidos, qint64 total, int error)
{
    // The handler may destroy the view and, with it, this child; after the call no member may be
    // touched unless vive still holds.
    const QPointer<ZNetReceiver_PVC> vive(this);
    ZNetReply respuesta(m_respuesta);
    respuesta.m_salida = m_salida;
    respuesta.m_recibidos = recibidos;
    respuesta.m_total = total;
    respuesta.m_error = error;
    Puerta([&] { m_vista->EjecutarEventoSlot_Net(manejador, &respuesta); });
    return vive;
}

void ZNetReceiver_PVC::downloadProgress(qint64 bytesReceived, qint64 bytesTotal)
{
    if (m_respuesta)
        Avisa(m_alProgresar, bytesReceived, bytesTotal);
}

void ZNetReceiver_PVC::downloadReadyRead()
{
    if (!m_respuesta || !m_respuesta->isOpen())
        return;
    const QByteArray datos = m_respuesta->readAll();
    if (isOkOutput() && m_salida->write(datos) == datos.size())
        return;
    // Set before abort(), which can emit finished() at once and lead into downloadFinished.
    m_error = QNetworkReply::OperationCanceledError; // not every reply says so
    m_respuesta->abort();
}

void ZNetReceiver_PVC::downloadFinished()
{
    if (!closeOutput() && !m_error)
        m_error = QNetworkReply::OperationCanceledError;
    Acaba();
}

void ZNetReceiver_PVC::downloadError(QNetworkReply::NetworkError error) { m_error = error; }

void ZNetReceiver_PVC::Acaba()
{
    constexpr int ms = 100;
    if (m_vista->EstaEnManejador()) {
        QTimer::singleShot(ms, this, &ZNetReceiver_PVC::Acaba);
        return;
    }
    const qint64 bytes = m_salida->size();
    // After an error both handlers run, m_alFallar first and then m_alAcabar; if either ends the
    // receiver, the cleanup below is skipped.
    if ((m_error && !Avisa(m_alFallar, 0, 0, m_error)) || !Avisa(m_alAcabar, bytes, bytes))
        return;
    if (m_respuesta)
        m_respuesta->deleteLater();
    m_respuesta = nullptr;
    deleteLater();
}

#include "moc_ZNetReceiver_PVC.cpp"
