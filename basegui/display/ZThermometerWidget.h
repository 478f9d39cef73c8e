#pragma once

#include "basegui/display/ZCMedidorWidget.h"

/// A standing thermometer with its scale.
class ZThermometerWidget : public ZCMedidorWidget
{
    Q_OBJECT
public:
    explicit ZThermometerWidget(QWidget* pParent = nullptr) : ZCMedidorWidget(pParent) {}

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* pEvent) override;
};
