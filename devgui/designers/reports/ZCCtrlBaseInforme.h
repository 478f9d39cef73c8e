#pragma once

#include "devgui/designers/controls/ZCCtrlBase.h"

/// A control of a report with the widget that draws it. The object keeps hundredths of an inch.
class ZCCtrlBaseInforme : public ZCCtrlBase
{
public:
    using ZCCtrlBase::ZCCtrlBase;

    void MapControlToWidget() override;
    QSize GetSizeHint() const override;
    void SetX(int) override;
    void SetY(int) override;
    void SetAncho(int) override;
    void SetAlto(int) override;

    /// What the content takes on one line; invalid without any.
    QSize GetSizeContenido() const;
};
