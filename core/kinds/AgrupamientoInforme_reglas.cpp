#include "core/kinds/AgrupamientoInforme.h"

bool IsVisiblePropiedadAgrupamientoInforme(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadAgrupamientoInforme(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
