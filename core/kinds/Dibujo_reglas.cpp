#include "core/kinds/Dibujo.h"

void GetIconoDibujo(const ZCMapObjeto*, QIcon&) {}
