#pragma once

#include "clientgui/session/background/HiloCliente.h"

#include <atomic>

/// Keeps the caches of all sessions up to date and within bounds, and their sessions alive: it asks the server now and
/// then what others have changed.
class ZCThreadControlClient : public HiloCliente
{
    Q_OBJECT
public:
    explicit ZCThreadControlClient(QObject* padre = nullptr) : HiloCliente(padre) {}
    ~ZCThreadControlClient() override { Acaba(); }

    /// At once, from any thread. Does not wait for the answer.
    void Pregunta();

signals:
    /// Records in the caches have changed. Comes from this thread.
    void refrescoCache();

protected:
    void Trabaja() override;

private:
    std::atomic<bool> m_hayQuePreguntar{false};
};
