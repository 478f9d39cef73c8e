#include "core/kinds/IndiceLocalizador.h"

bool IsVisiblePropiedadIndiceLocalizador(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadIndiceLocalizador(int, ZCMapObjeto*) {}
void GetTablaPropiedadIndiceLocalizador(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadIndiceLocalizador(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadIndiceLocalizador(int, const ZCMapObjeto*) { return nullptr; }

const ZCMapObjeto* GetMapIndiceIndiceLocalizador(const ZCMapObjeto*) { return nullptr; }
