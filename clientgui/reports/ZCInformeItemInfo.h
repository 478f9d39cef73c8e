#pragma once

#include <QRect>

/// A control in one laid-out section, or a part of its text.
struct ZCInformeItemInfo
{
    int control;          ///< among those of its section
    QRect rect;           ///< from the corner of the section
    int primeraLinea = 0; ///< of its text; of a rich one the height that stands on earlier pages
    int lineas = -1;      ///< -1: all that follow
};
