#pragma once

#include "clientgui/grids/ZCRejillaModel_Pie.h"
#include "clientgui/grids/alternative/ZCRejillaProModel.h"

/// The footer of a grid with the alternative model.
class ZCRejillaPieModel : public ZCRejillaModel_Pie
{
public:
    ZCRejillaPieModel(ZCRejillaProModel* rejilla, QObject* padre, bool conCabeceraVertical = false)
        : ZCRejillaModel_Pie(rejilla, conCabeceraVertical, padre)
    {
    }
};
