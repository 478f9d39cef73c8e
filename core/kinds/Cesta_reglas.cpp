#include "core/kinds/Cesta.h"

void GetItemsPropiedadCesta(int, ZCMapObjeto*, ZCEnumList&) {}
