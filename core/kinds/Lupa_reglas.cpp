#include "core/kinds/Lupa.h"

void GetTablaPropiedadLupa(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadLupa(int, ZCMapObjeto*, ZCEnumList&) {}
