#pragma once

#include "devgui/shell/ZCViewMapVision.h"

/// A view of the main window around any widget.
class ZCViewMapVisionGenerico : public ZCViewMapVision
{
    Q_OBJECT
public:
    using ZCViewMapVision::ZCViewMapVision;

    void InitWidget(QWidget* pWidget) { setCentralWidget(pWidget); }

    ZCProcesador* GetProcesadorActivo() override { return nullptr; }
    ZCProcesador* GetProcesadorInterno() override { return nullptr; }
    void Create_JS_ZMdiView() override;
};
