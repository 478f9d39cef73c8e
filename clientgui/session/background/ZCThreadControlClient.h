#pragma once

#include "clientgui/session/background/HiloCliente.h"

/// Keeps the caches of all sessions up to date and within bounds, and their sessions alive: it asks the server now and
/// then what others have changed.
class ZCThreadControlClient : public HiloCliente
{
    Q_OBJECT
public:
    explicit ZCThreadControlClient(QObject* padre = nullptr) : HiloCliente(padre) {}
    ~ZCThreadControlClient() override { Acaba(); }

signals:
    /// Records in the caches have changed. Comes from this thread.
    void refrescoCache();

protected:
    void Trabaja() override;
};
