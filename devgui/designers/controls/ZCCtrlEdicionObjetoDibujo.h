#pragma once

#include "basegui/display/ZImageWidget.h"
#include "devgui/designers/controls/ZCCtrlEdicionLayout.h"
#include "devgui/image/ZImageEdit.h"

/// A field with a picture that is being drawn. The marks of its layout cover the picture and leave the button free.
class ZCCtrlEdicionObjetoDibujo : public ZImageEdit
{
public:
    ZCCtrlEdicionObjetoDibujo(const ZCMapObjeto* control, QWidget* padre) : ZImageEdit(padre, true, Qt::AlignRight)
    {
        ZCCtrlEdicionLayout::Cubre(control, m_pImageWidget);
    }
};
