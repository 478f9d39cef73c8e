#include "core/kinds/Trigger.h"

void AutoCalculaPropiedadTrigger(int, ZCMapObjeto*) {}
EMIOrigenDeDatos GetOrigenTrigger(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }

EMITipoTrigger GetTipoTrigger(const ZCMapObjeto*) { return trgNinguno; }
ZCIdentificadorPrimario GetIDTrigger(EMITipoTrigger) { return {}; }
void SetIDTrigger(ZCMapObjeto*, EMITipoTrigger) {}
QString GetDescripcionTipoTrigger(EMITipoTrigger) { return {}; }
