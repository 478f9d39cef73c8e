#include "core/kinds/Svg.h"

// Nobody edits the text of the image in the property inspector.

bool IsEnablePropiedadSvg(int i, ZCMapObjeto*) { return i != Svg_Imagen; }
bool IsVisiblePropiedadSvg(int i, ZCMapObjeto*) { return i != Svg_Imagen; }
