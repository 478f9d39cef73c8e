#include "clientgui/session/background/HiloCliente.h"

#include <QSet>

#include <chrono>

namespace {

struct HilosVivos
{
    std::mutex mutex;
    QSet<HiloCliente*> hilos;
};

HilosVivos& Vivos()
{
    static auto* const vivos = new HilosVivos; // the last ones end with the program
    return *vivos;
}

} // namespace

HiloCliente::HiloCliente(QObject* padre) : QThread(padre)
{
    const std::lock_guard<std::mutex> guarda(Vivos().mutex);
    Vivos().hilos.insert(this);
}

HiloCliente::~HiloCliente()
{
    {
        const std::lock_guard<std::mutex> guarda(Vivos().mutex);
        Vivos().hilos.remove(this);
    }
    Acaba();
}

void HiloCliente::start(Priority prioridad)
{
    if (isRunning())
        return;
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        m_parado = false;
    }
    QThread::start(prioridad);
}

void HiloCliente::stop()
{
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        m_parado = true;
    }
    m_cambio.notify_all();
}

void HiloCliente::Acaba()
{
    stop();
    requestInterruption();
    wait();
}

void HiloCliente::AcabaTodos()
{
    constexpr int msPaso = 2;
    for (bool quedan = true; quedan;) {
        quedan = false;
        {
            // Held only for a moment: those that end may have threads of their own to delete.
            const std::lock_guard<std::mutex> guarda(Vivos().mutex);
            for (HiloCliente* hilo : qAsConst(Vivos().hilos)) {
                if (!hilo->isRunning())
                    continue;
                quedan = true;
                hilo->stop();
                hilo->requestInterruption();
            }
        }
        if (quedan)
            msleep(msPaso);
    }
}

bool HiloCliente::SePara() const
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    return m_parado;
}

bool HiloCliente::Duerme(int ms)
{
    std::unique_lock<std::mutex> guarda(m_mutex);
    return !m_cambio.wait_for(guarda, std::chrono::milliseconds(ms), [this] { return m_parado; });
}
