/*
 * Runs the work of a client thread in rounds and keeps a register of all such threads, so that
 * they can be ended together. `start` asks for a round, `HayTrabajo` takes the request, and `run`
 * ends when none is left. The flags are guarded by `m_mutex`, so a request is either seen by the
 * running thread or starts it again.
 */
#include "clientgui/session/background/HiloCliente.h"

#include "clientgui/session/LecturasRechazadas.h"
#include "core/protocol/EnlacesOciosos.h"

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

HiloCliente::HiloCliente(QObject* padre) : QThread(padre), m_numero(LecturasRechazadas::NuevoNumero())
{
    const std::lock_guard<std::mutex> guarda(Vivos().mutex);
    Vivos().hilos.insert(this);
}

HiloCliente::~HiloCliente()
{
    const std::lock_guard<std::mutex> guarda(Vivos().mutex);
    Vivos().hilos.remove(this);
}

void HiloCliente::start(Priority prioridad)
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    m_parado = false;
    // Several calls during one round leave a single request: three starts while it works give one
    // more round, not three. A pending stop is cancelled too.
    m_otraVez = true;
    if (m_enMarcha)
        return;
    m_enMarcha = true;
    wait(); // it may be on its way out, and needs no lock for that
    QThread::start(prioridad);
}

void HiloCliente::stop()
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    m_parado = true;
    m_cambio.notify_all();
}

bool HiloCliente::EstaEnMarcha() const
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    return m_enMarcha;
}

bool HiloCliente::SePara() const
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    return m_parado;
}

bool HiloCliente::Duerme(int ms)
{
    std::unique_lock<std::mutex> guarda(m_mutex);
    // The condition is checked before sleeping, so a `Despierta` that came earlier ends this sleep
    // at once. The flag is then cleared and serves one sleep.
    m_cambio.wait_for(guarda, std::chrono::milliseconds(ms), [this] { return m_parado || m_despierto; });
    m_despierto = false;
    return !m_parado;
}

void HiloCliente::Despierta()
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    m_despierto = true;
    m_cambio.notify_all();
}

/// After a no the next `start` begins anew.
bool HiloCliente::HayTrabajo()
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    // Deciding to end and clearing `m_enMarcha` happen under one lock, so no `start` can slip in
    // between and be lost.
    m_enMarcha = m_otraVez && !m_parado;
    m_otraVez = false;
    return m_enMarcha;
}

void HiloCliente::run()
{
    const LecturasRechazadas::Refresco porSuCuenta(m_numero);
    while (HayTrabajo()) {
        Trabaja();
        EnlacesOciosos::Deja();
    }
}

void HiloCliente::Acaba()
{
    // Stopping comes before interrupting, or the freed thread could begin another round.
    stop();
    Interrumpe();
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
            // Each pass stops every running thread again, as one may have been started since the
            // last pass.
            for (HiloCliente* hilo : qAsConst(Vivos().hilos)) {
                if (!hilo->isRunning())
                    continue;
                quedan = true;
                hilo->stop();
                hilo->Interrumpe();
            }
        }
        if (quedan)
            msleep(msPaso);
    }
}
