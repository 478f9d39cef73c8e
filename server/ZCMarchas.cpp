/*
 * Lets one thread end what another computes, by way of a flag in each Marcha. A Marcha hands its
 * flag to ProgramaProceso and joins m_todas while it lives; the Para methods set flags under
 * m_mutex, and the computation has to notice.
 */
#include "server/ZCMarchas.h"

#include "core/process/ProgramaProceso.h"
#include "server/ZCSesiones.h"

#include <poll.h>

static thread_local qintptr esteCliente = -1;

void ZCMarchas::SetCliente(qintptr descriptor) { esteCliente = descriptor; }
qintptr ZCMarchas::GetCliente() { return esteCliente; }

ZCMarchas::Marcha::Marcha(ZCMarchas& marchas, qintptr cliente, const ZCSesion* sesion)
    : m_marchas(marchas), m_cliente(cliente), m_sesion(sesion)
{
    m_anterior = ProgramaProceso::Este().SetParada(&m_parada);
    const std::lock_guard<std::mutex> cierre(marchas.m_mutex);
    marchas.m_todas.push_back(this);
    // One inside another ends with it, unless it is somebody else's.
    m_parada = marchas.m_cerradas || (m_anterior && *m_anterior && m_cliente == esteCliente);
}

ZCMarchas::Marcha::~Marcha()
{
    // The outer flag returns before this one dies, so nested ones must end in reverse order.
    ProgramaProceso::Este().SetParada(m_anterior);
    const std::lock_guard<std::mutex> cierre(m_marchas.m_mutex);
    m_marchas.m_todas.remove(this);
}

void ZCMarchas::ParaHuerfanas()
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    for (Marcha* marcha : m_todas) {
        pollfd enlace{int(marcha->m_cliente), POLLRDHUP, 0};
        // The poll does not wait; a negative descriptor means no client to lose.
        if ((marcha->m_cliente >= 0 && ::poll(&enlace, 1, 0) > 0) || (marcha->m_sesion && marcha->m_sesion->cerrada))
            marcha->m_parada = true;
    }
}

void ZCMarchas::Recorre(const std::function<void(const ZCSesion&)>& f) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    for (const Marcha* marcha : m_todas)
        if (marcha->m_sesion)
            f(*marcha->m_sesion);
}

void ZCMarchas::ParaTodas()
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    m_cerradas = true;
    for (Marcha* marcha : m_todas)
        marcha->m_parada = true;
}
