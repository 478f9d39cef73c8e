#pragma once

#include <QThread>

#include <condition_variable>
#include <mutex>

/// A thread of the client. One that is stopped finishes what it has in hand; at the end of the client all of them also
/// give up what they wait for (Espera.h).
class HiloCliente : public QThread
{
public:
    explicit HiloCliente(QObject* padre = nullptr);
    /// Stops the thread and waits for its end. A derived class whose members `run` uses does so itself.
    ~HiloCliente() override;

    /// Nothing for one that runs.
    void start(Priority = InheritPriority);
    /// Does not wait. One that comes before the thread has begun to work counts, too.
    void stop();
    /// Stops the thread, interrupts its waits, and waits for its end.
    void Acaba();

    /// Stops and interrupts all of them at once, and waits.
    static void AcabaTodos();

protected:
    bool SePara() const;
    /// False when the thread was stopped meanwhile.
    bool Duerme(int ms);

private:
    mutable std::mutex m_mutex;
    std::condition_variable m_cambio;
    bool m_parado = false;
};
