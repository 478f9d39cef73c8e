#include "core/kinds/Localizador.h"

bool IsVisiblePropiedadLocalizador(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadLocalizador(int, ZCMapObjeto*, ZCEnumList&) {}
