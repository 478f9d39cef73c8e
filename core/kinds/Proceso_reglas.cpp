#include "core/kinds/Proceso.h"

bool IsEnablePropiedadProceso(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadProceso(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadProceso(int, ZCMapObjeto*) {}
void GetItemsPropiedadProceso(int, ZCMapObjeto*, ZCEnumList&) {}
EMIOrigenDeDatos GetOrigenProceso(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
EMIOrigenDeDatos GetDestinoProceso(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }

EMIOrigenDeDatos GetTipoOrigenProceso(const ZCMapObjeto*) { return {}; }
