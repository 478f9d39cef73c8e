#include "core/kinds/Subindexador.h"

void GetTablaPropiedadSubindexador(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadSubindexador(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadSubindexador(int, const ZCMapObjeto*) { return nullptr; }
