#pragma once

#include "devgui/designers/controls/ZCCtrlEdicionLayout.h"

#include <QGroupBox>

/// A group box that is being drawn, under the marks of its layout.
class ZCCtrlEdicionGroupBox : public QGroupBox
{
public:
    ZCCtrlEdicionGroupBox(const ZCMapObjeto* control, QWidget* padre) : QGroupBox(padre)
    {
        ZCCtrlEdicionLayout::Cubre(control, this);
    }
};
