#pragma once

#include <QTcpSocket>
#include <QThread>

#include <memory>
#include <mutex>

class ZCMapObjeto;
class ZCProcesador;
class ZCTcpBlockingSocket;

/// What the conversations of a service have in common. Each works on a copy of the processor. When that is told to
/// finish, so are they.
struct ServicioTcp
{
    explicit ServicioTcp(ZCProcesador* p);
    ~ServicioTcp();

    std::mutex mutex; ///< for whoever copies the processor
    const std::unique_ptr<ZCProcesador> procesador;
};

/// A conversation with one client of a service, which outlives the service for as long as it needs to end. The objects
/// belong to the thread of the user interface and delete themselves.
class ZCTcpServerThread : public QThread
{
    Q_OBJECT
public:
    /// `numero`: that of the connection, from 1.
    ZCTcpServerThread(qintptr descriptor, int numero, std::shared_ptr<ServicioTcp>);
    ~ZCTcpServerThread() override;

    int GetNumero() const { return m_numero; }
    /// The whole conversation, on whatever thread calls it.
    void run() override;

    /// Waits for all conversations. Their services have been stopped.
    static void EsperaTodos();
    /// Called by each thread at its end, when the program sets it.
    static void (*m_alAcabar)();

signals:
    void error(QTcpSocket::SocketError socketError);

protected:
    virtual bool EjecutarProceso(ZCProcesador* copia, ZCMapObjeto* extremo) const;

private:
    void Conversa(ZCTcpBlockingSocket&) const;

    const qintptr m_descriptor;
    const int m_numero;
    const std::shared_ptr<ServicioTcp> m_servicio;
};
