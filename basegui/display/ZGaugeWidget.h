#pragma once

#include "basegui/display/ZCMedidorWidget.h"

/// A round meter with a needle.
class ZGaugeWidget : public ZCMedidorWidget
{
    Q_OBJECT
public:
    explicit ZGaugeWidget(QWidget* pParent = nullptr) : ZCMedidorWidget(pParent) {}

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* pEvent) override;
};
