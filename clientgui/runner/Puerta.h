#pragma once

#include "clientgui/session/MotivoRechazo.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/ZCSocketException.h"
#include "core/values/Fallo.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

/// What Qt calls, runs through here: slots, events, timers and painting. A formula may run functions of the solution,
/// which read and write. What they throw is said once and ends here, because nothing may pass through Qt. False then.
template<class F>
bool Puerta(F f)
{
    const Lectura lectura;
    try {
        f();
        return true;
    } catch (const ZCTransaccionException& excepcion) {
        const QString motivo = MotivoRechazo(excepcion);
        if (!motivo.isEmpty())
            SendMensajeError(motivo);
    } catch (const ZCSocketException&) {
        // The session has told it.
    } catch (const QString&) {
        const Fallo fallo = Fallo::Lanzado();
        if (!fallo.dicho && lectura.Completa()) // of what could not be read the session tells
            SendMensajeError(fallo);
    }
    return false;
}
