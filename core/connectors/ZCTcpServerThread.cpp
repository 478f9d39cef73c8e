/*
 * Holds one conversation with a client, from its descriptor to the closing of the socket. On the
 * new thread `run` gives the descriptor to a blocking socket, and `Conversa` runs the server's end
 * of the protocol on a copy of the service's processor. Exceptions from the conversation stop in
 * `run`. Constructor and destructor keep a set of the living conversations, by which `EsperaTodos`
 * waits for them.
 */
#include "core/connectors/ZCTcpServerThread.h"

#include "core/kinds/ProtocoloTCP.h"
#include "core/process/ZCProcesador.h"
#include "core/protocol/ZCTcpBlockingSocket.h"
#include "core/values/ZCGestorMensajes.h"

#include <QSet>

#include <unistd.h>

ServicioTcp::ServicioTcp(ZCProcesador* p) : procesador(p) {}
ServicioTcp::~ServicioTcp() = default;

void (*ZCTcpServerThread::m_alAcabar)() = nullptr;

/// Touched by the thread of the user interface alone.
static QSet<ZCTcpServerThread*>& Conversaciones()
{
    static QSet<ZCTcpServerThread*> todas;
    return todas;
}

ZCTcpServerThread::ZCTcpServerThread(qintptr descriptor, int numero, std::shared_ptr<ServicioTcp> servicio)
    : m_descriptor(descriptor), m_numero(numero), m_servicio(std::move(servicio))
{
    Conversaciones().insert(this);
}

ZCTcpServerThread::~ZCTcpServerThread() { Conversaciones().remove(this); }

void ZCTcpServerThread::EsperaTodos()
{
    // Walks a copy, because each `delete` takes the conversation out of the set itself.
    const QSet<ZCTcpServerThread*> todas = Conversaciones();
    for (ZCTcpServerThread* conversacion : todas) {
        conversacion->wait();
        delete conversacion;
    }
}

void ZCTcpServerThread::run()
{
    {
        // The inner block destroys the socket before `m_alAcabar` is called.
        ZCTcpBlockingSocket socket;
        if (socket.setSocketDescriptor(m_descriptor)) {
            // Nothing leaves a thread. What the run itself could tell, it has told.
            try {
                Conversa(socket);
            } catch (const ZCSocketException&) {
                socket.Cleanup();
            } catch (const std::exception& excepcion) {
                SendMensajeError(QString::fromLocal8Bit(excepcion.what()));
                socket.Cleanup();
            } catch (...) {
                socket.Cleanup();
            }
            socket.Cierra();
        } else {
            ::close(int(m_descriptor));
            emit error(socket.error());
        }
    }
    if (m_alAcabar)
        m_alAcabar();
}

void ZCTcpServerThread::Conversa(ZCTcpBlockingSocket& socket) const
{
    const ZCMapObjeto* const protocolo = m_servicio->procesador->m_pMOMain;
    ZCMapObjeto* const extremo = GetIntercomunicadorProtocoloTCP(protocolo, comServidor);
    if (!extremo)
        return;
    std::unique_ptr<ZCProcesador> copia;
    {
        // Held only while copying; after that the conversation works on its own copy without the
        // lock.
        const std::lock_guard<std::mutex> guarda(m_servicio->mutex);
        copia.reset(m_servicio->procesador->DuplicarProcesador());
    }
    copia->InitObjetoMain(protocolo);
    ZCProcesador& raiz = *copia->GetProcesadorPrincipal();
    raiz.m_pSocketIntercomunicador = &socket;
    raiz.m_llamador = m_servicio->procesador.get();
    copia->CreaEngancheFantasmaForTcpServer();
    // Declared after `copia`, so it is destroyed first: its call is made on return and on an
    // exception alike, while the copy still exists. On an exception the rollback below comes
    // before it.
    struct Fin
    {
        ~Fin() { p.FinalizarEngancheFantasmaForTcpServer(); }
        ZCProcesador& p;
    } const fin{*copia};
    try {
        EjecutarProceso(copia.get(), extremo);
    } catch (...) {
        socket.Cleanup(); // the peer need not wait for the transaction
        if (copia->HayTransaccionPrevia())
            copia->AbortarTransaccion();
        throw;
    }
}

bool ZCTcpServerThread::EjecutarProceso(ZCProcesador* copia, ZCMapObjeto* extremo) const
{
    return copia->EjecutarProceso(extremo, nullptr, nullptr);
}

#include "moc_ZCTcpServerThread.cpp"
