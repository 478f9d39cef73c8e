#include "core/kinds/Svg.h"

bool IsEnablePropiedadSvg(int, ZCMapObjeto*) { return true; }
bool IsVisiblePropiedadSvg(int, ZCMapObjeto*) { return true; }
