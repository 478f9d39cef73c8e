#include "basegui/display/ZCSvgSlideSwitch.h"

#include <QPainter>

void ZCSvgSlideSwitch::SetSvg(const QByteArray& svgFondoApagado, const QByteArray& svgFondoEncendido,
                              const QByteArray& svgMandoApagado, const QByteArray& svgMandoEncendido)
{
    m_mandos.Set({svgMandoApagado, svgMandoEncendido});
    SetDibujos({svgFondoApagado, svgFondoEncendido});
}

void ZCSvgSlideSwitch::DibujaSvg(QPainter* pPainter, const QRectF& area, qreal dPosicion)
{
    const int nDibujo = dPosicion >= 0.5 ? 1 : 0;
    m_dibujos.Dibuja(pPainter, area, nDibujo);
    if (m_mandos.EstaVacio())
        return;
    // The knob is as high as the ground and goes from one end to the other.
    const QSizeF size = m_mandos.GetSize() * (area.height() / m_mandos.GetSize().height());
    const qreal dX = area.left() + (area.width() - size.width()) * dPosicion;
    m_mandos.Dibuja(pPainter, QRectF(QPointF(dX, area.top()), size), nDibujo);
}
