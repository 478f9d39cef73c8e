#pragma once

#include "clientgui/runner/ZCProcesadorClient.h"

/// Runs in the client what works on neither a record nor a list.
class ZCProcesadorSinOrigenClient : public ZCProcesadorClient<ZCProcesadorDatosSinOrigen>
{
    Q_OBJECT
public:
    ZCProcesadorSinOrigenClient(ZCMainSucursalRun*, const ZCMapObjeto* objeto);
    ~ZCProcesadorSinOrigenClient() override;
};
