#pragma once

#include <QTcpServer>

#include <memory>

class ZCMapObjeto;
class ZCProcesador;
class ZCTcpServerThread;
struct ServicioTcp;

/// Listens on the port of a service, and gives each client that connects a conversation of its own.
class ZCTcpServer : public QTcpServer
{
    Q_OBJECT
public:
    /// The processor becomes the service's.
    ZCTcpServer(quint16 puerto, ZCProcesador* procesador, QObject* padre);
    /// Tells the conversations to end, and does not wait.
    ~ZCTcpServer() override;

    quint16 GetPuerto() const { return m_puerto; }
    const ZCMapObjeto* GetProtocolo() const;
    /// In the current language
    QString GetNombre() const;
    bool EstaAceptando() const { return m_aceptando; }
    /// All since it began, also those that have ended.
    int GetNumeroConexiones() const { return m_conexiones; }

protected:
    void incomingConnection(qintptr socketDescriptor) override;
    virtual ZCTcpServerThread* CrearTcpServerThread(qintptr socketDescriptor);

    const std::shared_ptr<ServicioTcp> m_servicio;

private:
    bool m_aceptando = true;
    int m_conexiones = 0;
    const quint16 m_puerto;
};
