/*
 * Adds a size hint and the painting to the base meter, which provides the value, limits and scale
 * marks.
 */
#pragma once

#include "basegui/display/ZCMedidorWidget.h"

/// A standing thermometer with its scale.
class ZThermometerWidget : public ZCMedidorWidget
{
    Q_OBJECT
public:
    explicit ZThermometerWidget(QWidget* parent = nullptr) : ZCMedidorWidget(parent) {}

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* event) override;
};
