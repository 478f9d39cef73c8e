#pragma once

#include "core/process/ZCTransaccionException.h"
#include "core/protocol/ZCSocketException.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>

/// What Qt calls, runs through here: slots, events, timers and painting. A formula may run functions of the solution,
/// which read and write. What they throw is said once and ends here, because nothing may pass through Qt. False then.
template<class F>
bool Puerta(F f)
{
    try {
        f();
        return true;
    } catch (const ZCTransaccionException& excepcion) {
        SendMensajeError(excepcion.EstaDeshecha()
                             ? QCoreApplication::translate("Puerta",
                                                           "El servidor ha deshecho la transacción. Lo que se "
                                                           "había escrito en ella no se ha guardado.")
                             : QCoreApplication::translate("Puerta", "Otro usuario está modificando la ficha."));
    } catch (const ZCSocketException&) {
        // The session has told it.
    } catch (const QString& error) {
        SendMensajeError(error);
    }
    return false;
}
