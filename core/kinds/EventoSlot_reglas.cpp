#include "core/kinds/EventoSlot.h"

bool IsEnablePropiedadEventoSlot(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadEventoSlot(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadEventoSlot(int, ZCMapObjeto*, ZCEnumList&) {}
EMIOrigenDeDatos GetOrigenEventoSlot(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
EMIOrigenDeDatos GetDestinoEventoSlot(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
