#include "core/kinds/CalculoInforme.h"

void GetTablaPropiedadCalculoInforme(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadCalculoInforme(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadCalculoInforme(int, const ZCMapObjeto*) { return nullptr; }
