#pragma once

#include "core/model/ZCIdentificadorTotal.h"
#include "core/values/ZCIdentificadorPrimario.h"

class ZCFicha;
class ZCMapObjeto;
class ZCPVControl;
class ZCProcesador;
class ZCProcesadorFicha;

/// Opens a form on the record of a processor, in a dialog of the view. False when it was cancelled, or when the view is
/// gone.
bool AceptaFichaEnDialogo(ZCPVControl& vista, ZCProcesadorFicha&, const ZCMapObjeto* formulario,
                          bool* eliminada = nullptr);

// The commands on the record to which a link field leads: a new one, changes, another one. The object is the form or
// locator for that; `origen` holds what the view is on. True when the record has changed; then it and the view are
// still there.

bool DaDeAltaMaestro(ZCPVControl& vista, ZCProcesador& origen, ZCFicha&, const ZCIdentificadorPrimario& campo,
                     const ZCIdentificadorTotal& objeto);
bool EditaMaestro(ZCPVControl& vista, ZCProcesador& origen, ZCFicha&, const ZCIdentificadorPrimario& campo,
                  const ZCIdentificadorTotal& objeto);
bool LocalizaMaestro(ZCPVControl& vista, ZCProcesador& origen, ZCFicha&, const ZCIdentificadorPrimario& campo,
                     const ZCIdentificadorTotal& objeto);
