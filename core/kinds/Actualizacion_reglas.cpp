#include "core/kinds/Actualizacion.h"

bool IsVisiblePropiedadActualizacion(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadActualizacion(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadActualizacion(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadActualizacion(int, const ZCMapObjeto*) { return nullptr; }
