#pragma once

#include "clientgui/session/background/ZCThreadColaProcesosClient.h"
#include "core/values/ZCIdentificadorRef.h"

#include <map>
#include <vector>

class ZCMapCaja;

/// What the client runs in the background: processes in threads of their own, and the queues of the solution. Any
/// thread may send work; the manager itself lives in that of the interface. Its end is that of all threads.
class ZCGestorMultitareaClient : public QObject
{
    Q_OBJECT
public:
    ~ZCGestorMultitareaClient() override;

    /// Runs a copy of the process beside the launcher. Its place among those that run; -1 when the process works on
    /// something else.
    int NewThreadProceso(const ZCProcesador* lanzador, const ZCMapObjeto* proceso);
    /// Those of all connected boxes, each once and at rest.
    void CrearAllColas();
    void CrearColas(const ZCMapCaja*);
    void CrearCola(const ZCMapObjeto*);
    /// Null when there is no such queue.
    ZCThreadColaProcesosClient* GetCola(const ZCIdentificadorRef&) const;
    void StartCola(const ZCIdentificadorRef&);
    /// Waits for the process that is running; the others stay in the queue.
    void StopCola(const ZCIdentificadorRef&);
    /// Whether the process was queued.
    bool AppendProcesoToCola(const ZCIdentificadorRef& cola, const ZCProcesador* lanzador, const ZCMapObjeto* proceso);

    // Appended.
    void GetInfoProcesos(QList<ZCThreadProcesoClientInfo>&) const;
    void GetInfoColas(QList<ZCThreadColaProcesosClientInfo>&) const;
    bool HayThreadsEjecutandose() const;

signals:
    void procesosChanged();
    void colasChanged();

private:
    friend ZCGestorMultitareaClient* CreateGestorMultitarea();
    ZCGestorMultitareaClient();

    void RemoveThreadProceso(ZCThreadProcesoClient*);

    mutable std::mutex m_cerrojo;
    std::vector<std::unique_ptr<ZCThreadProcesoClient>> m_procesos;
    std::map<ZCIdentificadorRef, std::unique_ptr<ZCThreadColaProcesosClient>> m_colas; ///< none ever goes
};

/// The program's, made by the first call. Who deletes it may make another.
ZCGestorMultitareaClient* CreateGestorMultitarea();
/// Null until it is made.
ZCGestorMultitareaClient* GetGestorMultitarea();
