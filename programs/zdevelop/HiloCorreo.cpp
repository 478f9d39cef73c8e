/*
 * Exchanges mail on a thread of its own, so that callers never wait for the network. They change
 * the server name and two flags under one mutex and wake the loop, which copies what it needs,
 * unlocks and then talks to the server.
 */
#include "programs/zdevelop/HiloCorreo.h"

#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCGestorZMailClient.h"

#include <chrono>

HiloCorreo::HiloCorreo(QObject* padre) : QThread(padre)
{
    connect(GetGestorZMailClient(), &ZCGestorZMailClient::zmailEscrito, this, &HiloCorreo::Despierta);
}

HiloCorreo::~HiloCorreo() { Acaba(); }

void HiloCorreo::SetServidor(const QString& servidor)
{
    {
        const std::lock_guard cerrojo(m_mutex);
        if (servidor == m_servidor)
            return;
        m_servidor = servidor;
    }
    Despierta();
    if (!servidor.isEmpty() && !isRunning())
        start();
}

void HiloCorreo::Despierta()
{
    const std::lock_guard cerrojo(m_mutex);
    m_ahora = true;
    m_cambio.notify_all();
}

void HiloCorreo::run()
{
    constexpr std::chrono::seconds cada(12);
    std::unique_lock cerrojo(m_mutex);
    for (bool ultima = false; !ultima;) {
        m_cambio.wait_for(cerrojo, cada, [this] { return m_ahora || m_acaba; });
        m_ahora = false;
        // Read before unlocking: a request to end still gets this last pass, which contacts the
        // server only if mail waits to be sent.
        ultima = m_acaba;
        const QString servidor = m_servidor;
        cerrojo.unlock();
        const ZCEngancheClient sesion = GetGestorEnganchesClient()->GetEnganche(servidor);
        QList<ZCZatpMail*> esperan;
        GetGestorZMailClient()->GetZMailsEnviar(esperan);
        if (sesion.m_bConectado && (!ultima || !esperan.isEmpty()))
            RemotoAdminSendReceiveZMail(servidor, sesion.m_sEnganche);
        cerrojo.lock();
    }
}

void HiloCorreo::Acaba()
{
    constexpr unsigned long ms = 2000;
    {
        const std::lock_guard cerrojo(m_mutex);
        m_acaba = true;
        m_cambio.notify_all();
    }
    if (wait(ms))
        return;
    // After 2000 ms the exchange is asked to break off, then awaited without limit, since a
    // running QThread must not be destroyed.
    requestInterruption();
    wait();
}

#include "moc_HiloCorreo.cpp"
