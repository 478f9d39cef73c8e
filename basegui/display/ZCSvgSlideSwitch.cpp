/*
 * Draws the ground and, over it, a knob placed by the position that the base class animates. The
 * ground lives in the base class, which takes its size and area from it; the knob pictures are
 * kept here.
 */
#include "basegui/display/ZCSvgSlideSwitch.h"

#include <QPainter>

void ZCSvgSlideSwitch::SetSvg(const QByteArray& svgFondoApagado, const QByteArray& svgFondoEncendido,
                              const QByteArray& svgMandoApagado, const QByteArray& svgMandoEncendido)
{
    // Set before SetDibujos(), which asks for the repaint.
    m_mandos.Set({svgMandoApagado, svgMandoEncendido});
    SetDibujos({svgFondoApagado, svgFondoEncendido});
}

void ZCSvgSlideSwitch::DibujaSvg(QPainter* painter, const QRectF& area, qreal posicion)
{
    // The pictures change halfway, while the knob moves on smoothly.
    const int dibujo = posicion >= 0.5 ? 1 : 0;
    m_dibujos.Dibuja(painter, area, dibujo);
    if (m_mandos.EstaVacio())
        return;
    // The knob is as high as the ground and goes from one end to the other.
    const QSizeF size = m_mandos.GetSize() * (area.height() / m_mandos.GetSize().height());
    // On a ground of 80 by 40, a square knob is 40 wide and its left edge goes from 0 to 40.
    const qreal x = area.left() + (area.width() - size.width()) * posicion;
    m_mandos.Dibuja(painter, QRectF(QPointF(x, area.top()), size), dibujo);
}
