/*
 * Starts a thread of its own for each client that it takes, and shares the service with it by
 * pointer, so that the processor stays alive until the last conversation has let go of it, even
 * after the server is gone.
 */
#include "core/connectors/ZCTcpServer.h"

#include "core/connectors/ZCTcpServerThread.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesador.h"

#include <QNetworkProxy>

#include <unistd.h>

ZCTcpServer::ZCTcpServer(quint16 puerto, ZCProcesador* procesador, QObject* padre)
    : QTcpServer(padre), m_servicio(std::make_shared<ServicioTcp>(procesador)), m_puerto(puerto)
{
    setProxy(QNetworkProxy::NoProxy); // the environment's is for web pages
}

ZCTcpServer::~ZCTcpServer() { m_servicio->procesador->m_bFinalizar = true; }

const ZCMapObjeto* ZCTcpServer::GetProtocolo() const { return m_servicio->procesador->m_pMOMain; }
QString ZCTcpServer::GetNombre() const { return GetProtocolo()->GetNombres().GetCurrentString(true); }

void ZCTcpServer::incomingConnection(qintptr socketDescriptor)
{
    // No socket object has taken the descriptor yet, so it must be closed by hand or it would
    // leak.
    if (!m_aceptando) {
        ::close(int(socketDescriptor));
        return;
    }
    ++m_conexiones;
    ZCTcpServerThread* const conversacion = CrearTcpServerThread(socketDescriptor);
    connect(conversacion, &QThread::finished, conversacion, &QObject::deleteLater);
    conversacion->start();
}

ZCTcpServerThread* ZCTcpServer::CrearTcpServerThread(qintptr socketDescriptor)
{
    return new ZCTcpServerThread(socketDescriptor, m_conexiones, m_servicio);
}

#include "moc_ZCTcpServer.cpp"
