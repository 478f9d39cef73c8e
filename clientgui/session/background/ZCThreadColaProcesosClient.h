#pragma once

#include "clientgui/session/background/ZCThreadProcesoClient.h"

#include <QList>

#include <deque>

/// What the monitor shows of a queue.
struct ZCThreadColaProcesosClientInfo
{
    const ZCMapObjeto* cola = nullptr;
    bool enMarcha = false;
    QList<ZCThreadProcesoClientInfo> procesos; ///< in their order
};

/// Runs the processes of a queue one after the other, and rests when there is none. `stop` leaves those that wait.
class ZCThreadColaProcesosClient : public HiloCliente
{
public:
    explicit ZCThreadColaProcesosClient(const ZCMapObjeto* cola, QObject* padre = nullptr);
    ~ZCThreadColaProcesosClient() override;

    /// At the end, with the variables as declared. False when the process works on something else than its launcher.
    bool AppendProceso(const ZCProcesador* lanzador, const ZCMapObjeto* proceso);
    /// Starts the thread with the priority of the queue.
    void Arranca();
    ZCThreadColaProcesosClientInfo GetInfo() const;

private:
    void Trabaja() override;
    void Interrumpe() override;

    const ZCMapObjeto* const m_cola;
    mutable std::mutex m_cerrojo;
    std::deque<std::unique_ptr<ProcesoAparte>> m_procesos; ///< the first one is running, or next
};
