#include "core/kinds/Dll.h"

void GetItemsPropiedadDll(int, ZCMapObjeto*, ZCEnumList&) {}

int GetConvencionDllDyncall(EMIConvencionDll) { return 0; }
