#include "clientgui/runner/script/ZNetReceiver_PVC.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/script/net/ZNetReply.h"

ZNetReceiver_PVC::ZNetReceiver_PVC(ZCPVControl* vista) : ZNetReceiver(vista), m_vista(vista) {}

bool ZNetReceiver_PVC::Avisa(const ZCIdentificadorPrimario& manejador, qint64 recibidos, qint64 total, int error)
{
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
    if (!m_respuesta || !isOkOutput())
        return;
    const QByteArray datos = m_respuesta->readAll();
    if (m_salida->write(datos) != datos.size())
        m_respuesta->abort(); // a full disk is an error, not the end
}

void ZNetReceiver_PVC::downloadFinished()
{
    if (!m_respuesta)
        return;
    closeOutput();
    const qint64 bytes = m_salida->size();
    if (!Avisa(m_alAcabar, bytes, bytes))
        return;
    if (m_respuesta)
        m_respuesta->deleteLater();
    m_respuesta = nullptr;
    deleteLater();
}

void ZNetReceiver_PVC::downloadError(QNetworkReply::NetworkError error)
{
    if (m_respuesta)
        Avisa(m_alFallar, 0, 0, error);
}

#include "moc_ZNetReceiver_PVC.cpp"
