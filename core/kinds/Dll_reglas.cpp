#include "core/kinds/Dll.h"

int GetConvencionDllDyncall(EMIConvencionDll) { return 0; }
