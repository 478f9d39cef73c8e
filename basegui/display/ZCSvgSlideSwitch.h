#pragma once

#include "basegui/display/ZCSvgInterruptor.h"

/// A switch whose knob slides from left to right, drawn from four pictures: the ground while off and while on, the knob
/// while off and while on.
class ZCSvgSlideSwitch : public ZCSvgInterruptor
{
    Q_OBJECT
public:
    explicit ZCSvgSlideSwitch(QWidget* parent = nullptr) : ZCSvgInterruptor(parent) {}

    void SetSvg(const QByteArray& svgFondoApagado, const QByteArray& svgFondoEncendido,
                const QByteArray& svgMandoApagado, const QByteArray& svgMandoEncendido);

protected:
    void DibujaSvg(QPainter* painter, const QRectF& area, qreal posicion) override;

private:
    ZCSvgDibujos m_mandos;
};
