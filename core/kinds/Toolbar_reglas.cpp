#include "core/kinds/Toolbar.h"

bool IsVisiblePropiedadToolbar(int, ZCMapObjeto*) { return true; }

Qt::ToolButtonStyle GetQtStyleToolbar(const ZCMapObjeto*) { return {}; }
QSize GetQtSizeIconoToolbar(const ZCMapObjeto*) { return {}; }
