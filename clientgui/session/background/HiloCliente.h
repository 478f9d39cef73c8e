#pragma once

#include <QThread>

#include <condition_variable>
#include <mutex>

/// A thread of the client: a reader of records, a process, a queue. It has links of its own to the servers, and leaves
/// them to others when it rests. One that is stopped finishes what it has in hand; at the end of the client all of them
/// also give up what they wait for (Espera.h).
class HiloCliente : public QThread
{
public:
    explicit HiloCliente(QObject* padre = nullptr);
    /// A derived class calls `Acaba` in its own destructor.
    ~HiloCliente() override;

    /// Works, and once more when it is at work already.
    void start(Priority = InheritPriority);
    /// Does not wait. One that comes before the thread has begun to work counts, too.
    virtual void stop();
    bool EstaEnMarcha() const;
    /// Under which it tells what it could not read (LecturasRechazadas), as does whoever reads for it.
    unsigned int GetNumero() const { return m_numero; }
    /// Stops the thread, interrupts its waits, and waits for its end.
    void Acaba();

    /// Stops and interrupts all of them at once, and waits.
    static void AcabaTodos();

protected:
    virtual void Trabaja() = 0;
    /// Nobody waits for what it is doing any more.
    virtual void Interrumpe() { requestInterruption(); }
    bool SePara() const;
    /// False when the thread was stopped meanwhile.
    bool Duerme(int ms);
    /// Ends its sleep, or the next one.
    void Despierta();

private:
    void run() final;
    bool HayTrabajo();

    const unsigned int m_numero;
    mutable std::mutex m_mutex;
    std::condition_variable m_cambio;
    bool m_parado = false;
    bool m_enMarcha = false;
    bool m_otraVez = false;
    bool m_despierto = false;
};
