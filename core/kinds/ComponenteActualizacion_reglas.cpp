#include "core/kinds/ComponenteActualizacion.h"

void PostSetPropiedadComponenteActualizacion(int, ZCMapObjeto*) {}
void GetTablaPropiedadComponenteActualizacion(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadComponenteActualizacion(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadComponenteActualizacion(int, const ZCMapObjeto*) { return nullptr; }

ZCMapObjeto* GetMapTablaCampoEnlazadoCompAct(const ZCMapObjeto*) { return nullptr; }
