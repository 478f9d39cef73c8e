#pragma once

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"

#include <functional>

class ZCProgressModalDialog;

/// Whether the boxes of a solution can be reached: on this disk, or through a session that is open.
inline bool SeAlcanza(const ZCSitio& sitio)
{
    return sitio.EsLocal() || GetGestorEnganchesClient()->GetEnganche(sitio.servidor).m_bConectado;
}

/// What the box store asks of a server goes through here. When the server does not know the session any more, the store
/// signs in again, and the call is repeated.
unsigned short ConSesion(const QString& servidor,
                         const std::function<unsigned short(const QString& enganche)>& llamada);

/// The stream of a box as its solution keeps it, on a server or on this disk.
unsigned short LeeCajaDeSitio(const ZCSitio&, const QString& id, ZCProgressModalDialog*, QByteArray& datos);
