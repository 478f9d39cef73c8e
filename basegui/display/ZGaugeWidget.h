/*
 * Adds a size hint and the painting to the base meter, which provides the value and limits.
 */
#pragma once

#include "basegui/display/ZCMedidorWidget.h"

/// A round meter with a needle.
class ZGaugeWidget : public ZCMedidorWidget
{
    Q_OBJECT
public:
    explicit ZGaugeWidget(QWidget* parent = nullptr) : ZCMedidorWidget(parent) {}

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* event) override;
};
