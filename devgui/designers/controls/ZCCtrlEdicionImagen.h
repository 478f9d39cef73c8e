#pragma once

#include "basegui/display/ZImageWidget.h"
#include "devgui/designers/controls/ZCCtrlEdicionLayout.h"

/// A picture that is being drawn, under the marks of its layout.
class ZCCtrlEdicionImagen : public ZImageWidget
{
public:
    ZCCtrlEdicionImagen(const ZCMapObjeto* control, QWidget* padre) : ZImageWidget(padre)
    {
        ZCCtrlEdicionLayout::Cubre(control, this);
    }
};
