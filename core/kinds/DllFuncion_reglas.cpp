/*
 * Supplies no items for a function, whose two properties use fixed name tables.
 */
#include "core/kinds/DllFuncion.h"

void GetItemsPropiedadDllFuncion(int, ZCMapObjeto*, ZCEnumList&) {}
