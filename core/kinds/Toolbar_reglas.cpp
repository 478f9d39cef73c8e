/*
 * Turns the stored settings of a toolbar into Qt values and hides what has no effect.
 */
#include "core/kinds/Toolbar.h"

bool IsVisiblePropiedadToolbar(int i, ZCMapObjeto* o)
{
    // With text alone there is no icon to size.
    return i != Toolbar_TamanoIcono || GetEstiloToolbar(o) != tbrTexto;
}

Qt::ToolButtonStyle GetQtStyleToolbar(const ZCMapObjeto* o)
{
    switch (GetEstiloToolbar(o)) {
    case tbrIconoYTextoDebajo: return Qt::ToolButtonTextUnderIcon;
    case tbrIconoYTextoAlLado: return Qt::ToolButtonTextBesideIcon;
    case tbrTexto: return Qt::ToolButtonTextOnly;
    // Covers tbrIcono and values outside the enum.
    default: return Qt::ToolButtonIconOnly;
    }
}

QSize GetQtSizeIconoToolbar(const ZCMapObjeto* o)
{
    switch (GetSizeIconoToolbar(o)) {
    case tbiMediano: return {32, 32};
    case tbiGrande: return {64, 64};
    default: return {16, 16};
    }
}
