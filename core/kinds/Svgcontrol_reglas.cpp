#include "core/kinds/Svgcontrol.h"

bool IsVisiblePropiedadSvgcontrol(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadSvgcontrol(int, ZCMapObjeto*, ZCEnumList&) {}

ZCMapObjeto* GetMapObjetoSvgSvgcontrol(const ZCMapObjeto*, int) { return nullptr; }
int GetNumeroImagenesSvgcontrol(const ZCMapObjeto*) { return 0; }
