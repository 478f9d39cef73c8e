/*
 * Supplies an off and an on picture to the base switch and shows one of them, without any movement
 * between.
 */
#pragma once

#include "basegui/display/ZCSvgInterruptor.h"

/// A switch drawn from two pictures: off and on.
class ZCSvgToggleSwitch : public ZCSvgInterruptor
{
    Q_OBJECT
public:
    explicit ZCSvgToggleSwitch(QWidget* parent = nullptr) : ZCSvgInterruptor(parent) {}

    void SetSvg(const QByteArray& svgApagado, const QByteArray& svgEncendido)
    {
        SetDibujos({svgApagado, svgEncendido});
    }

protected:
    void DibujaSvg(QPainter* painter, const QRectF& area, qreal posicion) override
    {
        // The position passes through values between 0 and 1 during the animation, so the picture
        // changes at the middle.
        m_dibujos.Dibuja(painter, area, posicion >= 0.5 ? 1 : 0);
    }
};
