#pragma once

#include "core/process/ZCProcesadorDatos.h"

/// Works on neither a record nor a list, with whatever data there are.
class ZCProcesadorDatosSinOrigen : public ZCProcesadorDatos<ZCProcesadorSinOrigen>
{
public:
    ZCProcesadorDatosSinOrigen(ZCDatosProceso&, const ZCMapObjeto* principal);

    ZCProcesador* DuplicarProcesador() override;

    /// Runs its object, a function, with these values for its parameters. False, and the value untouched, when it
    /// fails.
    bool EjecutaFuncion(const QList<ZCDato>& argumentos, ZCDato& valor);
    /// The same for a formula: what ends the run in the middle of its work is thrown, as a QString, and ends the
    /// formula.
    ZCDato CalculaFuncion(const QList<ZCDato>& argumentos);
};
