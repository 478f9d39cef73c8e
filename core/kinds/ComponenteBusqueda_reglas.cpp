#include "core/kinds/ComponenteBusqueda.h"

bool IsVisiblePropiedadComponenteBusqueda(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadComponenteBusqueda(int, ZCMapObjeto*) {}
void GetTablaPropiedadComponenteBusqueda(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadComponenteBusqueda(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadComponenteBusqueda(int, const ZCMapObjeto*) { return nullptr; }

int GetTipoIndiceComponenteBusqueda(const ZCMapObjeto*) { return -1; }
