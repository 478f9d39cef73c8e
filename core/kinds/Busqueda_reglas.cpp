#include "core/kinds/Busqueda.h"

bool IsVisiblePropiedadBusqueda(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadBusqueda(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadBusqueda(int, ZCMapObjeto*, ZCEnumList&) {}
