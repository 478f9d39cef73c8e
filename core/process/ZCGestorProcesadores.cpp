/*
 * Hands out processor codes, keeps the registry of living processors and passes record changes on
 * to those concerned. Processors enter in their constructor and leave in their destructor; the map
 * holds plain pointers and owns none of them. One recursive mutex guards counter and map, so a
 * processor that wants to leave waits until a notification has gone through the map.
 */
#include "core/process/ZCGestorProcesadores.h"

#include "core/process/ZCProcesador.h"
#include "core/records/ZCMultiTabladir.h"

#include <limits>

ZCGestorProcesadores* GetGestorProcesadores()
{
    static auto* gestor = [] {
        // Record numbers travel in signals between threads.
        qRegisterMetaType<zdir>("zdir");
        return new ZCGestorProcesadores;
    }();
    return gestor;
}

unsigned int ZCGestorProcesadores::GetNextCodigo()
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // 0 is never handed out: after the highest value the counter drops to 0 and the increment
    // gives 1.
    if (m_nUltimoCodigo == std::numeric_limits<unsigned int>::max())
        m_nUltimoCodigo = 0;
    return ++m_nUltimoCodigo;
}

void ZCGestorProcesadores::EntraProcesador(ZCProcesador* procesador)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    m_mapProcesadores[procesador->m_nCodigo] = procesador;
}

void ZCGestorProcesadores::SaleProcesador(ZCProcesador* procesador)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const auto i = m_mapProcesadores.find(procesador->m_nCodigo);
    // Once codes have wrapped, another processor can stand under this one, so the pointer must
    // match too. Leaving twice does nothing.
    if (i != m_mapProcesadores.end() && i.value() == procesador)
        m_mapProcesadores.erase(i);
}

bool ZCGestorProcesadores::HayProcesadoresLista(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    for (const ZCProcesador* procesador : qAsConst(m_mapProcesadores)) {
        if (procesador->m_bEscuchaCambios && procesador->m_eOrigen == odLista && procesador->EresTu(instancia, tabla))
            return true;
    }
    return false;
}

void ZCGestorProcesadores::NotificacionRefresco(unsigned int instancia, const ZCMultiTabladir& cambios) const
{
    QStringList tablas;
    for (auto i = cambios.GetIterator(); i.hasNext();)
        tablas << i.next().key().GetTexto();
    // Emitted before the lock is taken, so slots connected directly run without holding up the
    // registry.
    emit fichasCambiadas(tablas);
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    for (ZCProcesador* procesador : qAsConst(m_mapProcesadores)) {
        if (!procesador->m_bEscuchaCambios)
            continue;
        // One queued call for each matching table. The lambda carries its own list object, because
        // `cambios` may be gone when it runs.
        for (auto i = cambios.GetIterator(); i.hasNext();) {
            i.next();
            if (!procesador->EresTu(instancia, i.key()))
                continue;
            // In the processor's own thread, and only if it still lives then.
            QMetaObject::invokeMethod(
                procesador, [procesador, lista = *i.value()] { procesador->NotificacionRefresco(lista); },
                Qt::QueuedConnection);
        }
    }
}

void ZCGestorProcesadores::Debug_PrevInstruccion(ZCProcesador* procesador, const ZCMapObjeto* instruccion)
{
    emit signalStopDebug(procesador, instruccion);
}

void ZCGestorProcesadores::Debug_FinEjecutarProceso(ZCProcesador* procesador)
{
    emit signalEndProcesoDebug(procesador);
}
