#pragma once

#include "core/values/ZCDato.h"
#include "server/ZCPeticion.h"

// Processes that run on the server. Their requests are read whole; until the server has a runner for them they are
// refused (errorProceso).

/// What a process starts from: its modified variables, if they were sent, and a record or a list as it came.
struct OrigenProceso
{
    QByteArray variables;
    QByteArray origen;
};
void LeeValor(ZCPeticion&, OrigenProceso&);

void RunProceso(ZCPeticion&, const OrigenProceso&);
/// Names the application box by its alias, and a function that may be run from outside.
void RunFuncionRemota(ZCPeticion&, const QList<ZCDato>& parametros);
