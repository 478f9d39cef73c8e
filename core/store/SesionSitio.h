#pragma once

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"

/// The session with the server of a solution, as the registry knows it.
inline QString EngancheDe(const ZCSitio& sitio)
{
    return GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_sEnganche;
}

/// Whether the boxes of a solution can be reached: on this disk, or through a session that is open.
inline bool SeAlcanza(const ZCSitio& sitio)
{
    return sitio.EsLocal() || GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_bConectado;
}
