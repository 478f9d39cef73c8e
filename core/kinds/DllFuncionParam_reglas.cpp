/*
 * Supplies no items for a parameter, whose type comes from a fixed name table.
 */
#include "core/kinds/DllFuncionParam.h"

void GetItemsPropiedadDllFuncionParam(int, ZCMapObjeto*, ZCEnumList&) {}
