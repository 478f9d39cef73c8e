/*
 * Decides whether a waiting thread goes on. SigueEsperando asks Sigue, where a deadline set on
 * this thread by a PlazoDeEspera settles the answer alone; without one, the interface thread asks
 * the program's callback, and other threads look at their interruption request and the stop
 * callback. The callbacks are atomics shared by all threads, while the deadline and the chain of
 * EsperaDejable objects belong to each thread.
 */
#include "core/values/Espera.h"

#include "core/values/Lectura.h"

#include <QCoreApplication>
#include <QThread>

#include <atomic>
#include <chrono>
#include <utility>

namespace {

std::atomic<FuncionEspera> funcionEspera{nullptr};
std::atomic<FuncionParada> funcionParada{nullptr};
thread_local qint64 finDeEsperas = 0; ///< by the steady clock; 0 for none

qint64 Ahora()
{
    using namespace std::chrono;
    return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
}

bool Sigue(const QString& que, int ms)
{
    if (finDeEsperas)
        return Ahora() < finDeEsperas;
    const QThread* hilo = QThread::currentThread();
    const QCoreApplication* programa = QCoreApplication::instance();
    if (programa && hilo == programa->thread()) {
        const FuncionEspera pregunta = funcionEspera;
        return !pregunta || pregunta(que, ms);
    }
    const FuncionParada parada = funcionParada;
    return !hilo->isInterruptionRequested() && !(parada && parada());
}

} // namespace

// The former deadline comes back on destruction, so nested ones must end in reverse order, as
// locals do.
PlazoDeEspera::PlazoDeEspera(int ms) : m_anterior(finDeEsperas) { finDeEsperas = Ahora() + ms; }
PlazoDeEspera::~PlazoDeEspera() { finDeEsperas = m_anterior; }

static thread_local EsperaDejable* esperaDejable = nullptr;

EsperaDejable::EsperaDejable(std::function<bool()> calla)
    : m_calla(std::move(calla)), m_fuera(std::exchange(esperaDejable, this))
{
}

EsperaDejable::~EsperaDejable() { esperaDejable = m_fuera; }
bool EsperaDejable::EnEsteHilo() { return esperaDejable; }

bool EsperaDejable::SeDeja()
{
    // With the pointer cleared, a SeDeja called from inside m_calla answers false instead of
    // calling it again.
    const EsperaDejable* una = std::exchange(esperaDejable, nullptr); // what it asks is waited for
    const bool deja = una && (!una->m_calla || una->m_calla());
    esperaDejable = const_cast<EsperaDejable*>(una);
    return deja;
}

bool HayPlazoDeEspera() { return finDeEsperas != 0; }

void SetFuncionEspera(FuncionEspera f) { funcionEspera = f; }
void SetFuncionParada(FuncionParada f) { funcionParada = f; }

bool SigueEsperando(const QString& que, int ms)
{
    const bool sigue = Sigue(que, ms);
    if (!sigue)
        Lectura::AnotaAbandono();
    return sigue;
}
