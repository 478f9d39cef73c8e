#include "core/kinds/Dock.h"

bool IsVisiblePropiedadDock(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadDock(int, ZCMapObjeto*, ZCEnumList&) {}

QString GetDescripcionPosicionDock(const ZCMapObjeto*) { return {}; }
