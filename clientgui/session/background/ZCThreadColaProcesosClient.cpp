/*
 * Runs the processes of one queue in order on a single thread. Adding one prepares it, appends it
 * under the lock and starts the thread; the loop executes the front one and takes it out
 * afterwards. A process therefore stays at the front while it runs, and this is what the report
 * and the interruption rely on.
 */
#include "clientgui/session/background/ZCThreadColaProcesosClient.h"

#include "clientgui/session/background/ProcesoAparte.h"
#include "core/kinds/Cola.h"

ZCThreadColaProcesosClient::ZCThreadColaProcesosClient(const ZCMapObjeto* cola, QObject* padre)
    : HiloCliente(padre), m_cola(cola)
{
}

// Called here, since the members that `Trabaja` uses are gone when the base destructor runs.
ZCThreadColaProcesosClient::~ZCThreadColaProcesosClient() { Acaba(); }

bool ZCThreadColaProcesosClient::AppendProceso(const ZCProcesador* lanzador, const ZCMapObjeto* objeto)
{
    std::unique_ptr<ProcesoAparte> proceso = ProcesoAparte::Prepara(lanzador, objeto, this);
    if (!proceso)
        return false;
    {
        const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
        m_procesos.push_back(std::move(proceso));
    }
    Arranca();
    return true;
}

void ZCThreadColaProcesosClient::Arranca() { start(GetPrioridadQtCola(m_cola)); }

ZCThreadColaProcesosClientInfo ZCThreadColaProcesosClient::GetInfo() const
{
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    ZCThreadColaProcesosClientInfo info{m_cola, EstaEnMarcha(), {}};
    for (const auto& proceso : m_procesos)
        info.procesos.append(
            ZCThreadProcesoClientInfo::De(proceso->GetProcesador(), info.enMarcha && proceso == m_procesos.front()));
    return info;
}

void ZCThreadColaProcesosClient::Trabaja()
{
    while (!SePara()) {
        ProcesoAparte* proceso;
        {
            const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
            if (m_procesos.empty())
                return;
            proceso = m_procesos.front().get();
        }
        // Without the lock, so that others can append, list or interrupt meanwhile. The pointer
        // holds, as nothing but this loop removes processes.
        proceso->Ejecuta();
        std::unique_ptr<ProcesoAparte> acabado; // ends outside the lock
        const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
        acabado = std::move(m_procesos.front());
        m_procesos.pop_front();
    }
}

void ZCThreadColaProcesosClient::Interrumpe()
{
    HiloCliente::Interrumpe();
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    if (!m_procesos.empty())
        m_procesos.front()->Finaliza();
}
