/*
 * Owns the threads of single processes and those of the queues, in two containers under one mutex.
 * A process thread is stored, started and, once its finished signal arrives, taken out and
 * deleted; a queue thread is made once and stays in its map. Views get copies of the state through
 * the GetInfo methods. The change signals are emitted with the mutex free, since a slot that runs
 * at once may call those methods, which lock it again.
 */
#include "clientgui/session/background/ZCGestorMultitareaClient.h"

#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/Espera.h"

#include <algorithm>

namespace {

std::atomic<ZCGestorMultitareaClient*> gestorMultitarea{nullptr};

} // namespace

ZCGestorMultitareaClient* CreateGestorMultitarea()
{
    if (!gestorMultitarea)
        gestorMultitarea = new ZCGestorMultitareaClient;
    return gestorMultitarea;
}

ZCGestorMultitareaClient* GetGestorMultitarea() { return gestorMultitarea; }

ZCGestorMultitareaClient::ZCGestorMultitareaClient() = default;

// The global pointer is cleared first, so GetGestorMultitarea gives null while the threads are
// being ended. Both steps come before the containers that own the thread objects are destroyed.
ZCGestorMultitareaClient::~ZCGestorMultitareaClient()
{
    gestorMultitarea = nullptr;
    HiloCliente::AcabaTodos(); // at the same time
}

// Processes

int ZCGestorMultitareaClient::NewThreadProceso(const ZCProcesador* lanzador, const ZCMapObjeto* proceso)
{
    auto hilo = std::make_unique<ZCThreadProcesoClient>();
    if (!hilo->Init(lanzador, proceso))
        return -1;
    // The caller may be in another thread. An object can only be pushed away from the thread it
    // lives in, so this is done here, before the start.
    hilo->moveToThread(thread());
    ZCThreadProcesoClient* suyo = hilo.get();
    // Queued, so that the object is deleted in the manager's thread and not from within the thread
    // that is ending.
    connect(
        suyo, &QThread::finished, this, [this, suyo] { RemoveThreadProceso(suyo); }, Qt::QueuedConnection);
    int lugar;
    {
        const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
        // The place is the size before the insertion: with two in the list the new one gets 2. It
        // shifts when an earlier one leaves.
        lugar = int(m_procesos.size());
        m_procesos.push_back(std::move(hilo));
        // Started under the mutex: RemoveThreadProceso needs it too, so even a very short process
        // cannot be deleted before start() has returned.
        suyo->start(QThread::LowPriority);
    }
    emit procesosChanged();
    return lugar;
}

void ZCGestorMultitareaClient::RemoveThreadProceso(ZCThreadProcesoClient* hilo)
{
    // Declared outside the locked block, so the thread object is destroyed on return, with the
    // mutex already released.
    std::unique_ptr<ZCThreadProcesoClient> acabado;
    {
        const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
        const auto suyo =
            std::find_if(m_procesos.begin(), m_procesos.end(), [&](const auto& p) { return p.get() == hilo; });
        if (suyo == m_procesos.end())
            return;
        acabado = std::move(*suyo);
        m_procesos.erase(suyo);
    }
    emit procesosChanged();
}

void ZCGestorMultitareaClient::GetInfoProcesos(QList<ZCThreadProcesoClientInfo>& lista) const
{
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    for (const auto& proceso : m_procesos)
        lista.append(proceso->GetInfo());
}

// Queues

void ZCGestorMultitareaClient::CrearAllColas()
{
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();)
        CrearColas(i.next().value()->GetInstancia()->m_caja);
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesApp(); i.hasNext();)
        CrearColas(i.next().value()->GetInstancia()->m_caja);
}

void ZCGestorMultitareaClient::CrearColas(const ZCMapCaja* caja)
{
    QList<const ZCMapObjeto*> colas;
    if (caja)
        caja->GetObjetos(moCola, colas);
    for (const ZCMapObjeto* cola : qAsConst(colas))
        CrearCola(cola);
}

void ZCGestorMultitareaClient::CrearCola(const ZCMapObjeto* cola)
{
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    // The brackets make an empty entry for a new identifier, which is filled under the same lock.
    // A queue that exists keeps its thread, so repeated calls do no harm.
    std::unique_ptr<ZCThreadColaProcesosClient>& hilo = m_colas[cola->GetFullID()];
    if (!hilo)
        hilo = std::make_unique<ZCThreadColaProcesosClient>(cola);
}

// The pointer stays good after the unlock because no entry is erased from the map; it lasts as
// long as the manager.
ZCThreadColaProcesosClient* ZCGestorMultitareaClient::GetCola(const ZCIdentificadorRef& cola) const
{
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    const auto suya = m_colas.find(cola);
    return suya == m_colas.end() ? nullptr : suya->second.get();
}

void ZCGestorMultitareaClient::StartCola(const ZCIdentificadorRef& cola)
{
    if (ZCThreadColaProcesosClient* hilo = GetCola(cola))
        hilo->Arranca();
}

void ZCGestorMultitareaClient::StopCola(const ZCIdentificadorRef& cola)
{
    ZCThreadColaProcesosClient* hilo = GetCola(cola);
    if (!hilo)
        return;
    hilo->stop();
    constexpr int maximo = 60000;
    if (hilo == QThread::currentThread()) // a process that stops its own queue
        return;
    // Waits in steps of msPasoEspera and passes on the time spent so far. The loop ends when the
    // thread has ended, when SigueEsperando answers no, or after 60000 ms; in the last two cases
    // the process may still be running.
    for (int ms = 0; ms < maximo && !hilo->wait(msPasoEspera); ms += msPasoEspera)
        if (!SigueEsperando(tr("el fin del proceso en curso"), ms))
            return;
}

bool ZCGestorMultitareaClient::AppendProcesoToCola(const ZCIdentificadorRef& cola, const ZCProcesador* lanzador,
                                                   const ZCMapObjeto* proceso)
{
    ZCThreadColaProcesosClient* hilo = GetCola(cola);
    if (!hilo || !hilo->AppendProceso(lanzador, proceso))
        return false;
    emit colasChanged();
    return true;
}

void ZCGestorMultitareaClient::GetInfoColas(QList<ZCThreadColaProcesosClientInfo>& lista) const
{
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    for (const auto& cola : m_colas)
        lista.append(cola.second->GetInfo());
}

bool ZCGestorMultitareaClient::HayThreadsEjecutandose() const
{
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    // A single process counts until RemoveThreadProceso has taken it out, even if its thread has
    // just ended. A queue counts only while it is running.
    return !m_procesos.empty() ||
           std::any_of(m_colas.begin(), m_colas.end(), [](const auto& cola) { return cola.second->EstaEnMarcha(); });
}

#include "moc_ZCGestorMultitareaClient.cpp"
