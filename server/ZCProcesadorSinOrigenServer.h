#pragma once

#include "server/ZCProcesadorServer.h"

/// Runs on the server what works on neither a record nor a list.
class ZCProcesadorSinOrigenServer : public ZCProcesadorServer<ZCProcesadorSinOrigen>
{
public:
    ZCProcesadorSinOrigenServer(ZCDatosServidor&, const ZCMapObjeto* objeto);

    ZCProcesador* DuplicarProcesador() override;

    /// Runs its object, a function, with these values for its parameters. False, and the value untouched, when it
    /// fails.
    bool EjecutaFuncion(const QList<ZCDato>& argumentos, ZCDato& valor);
};
