#include "core/kinds/Toolbar.h"

bool IsVisiblePropiedadToolbar(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadToolbar(int, ZCMapObjeto*, ZCEnumList&) {}

Qt::ToolButtonStyle GetQtStyleToolbar(const ZCMapObjeto*) { return {}; }
QSize GetQtSizeIconoToolbar(const ZCMapObjeto*) { return {}; }
