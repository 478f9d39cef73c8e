#include "core/kinds/Drop.h"

void GetItemsPropiedadDrop(int, ZCMapObjeto*, ZCEnumList&) {}
