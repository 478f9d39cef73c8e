/*
 * Turns an integer value into a needle angle and paints the meter, either from stacked pictures
 * or, when none is loaded, as a plain face with ticks. The setters only store and ask for a
 * repaint, so range, angles and value may come in any order. The angle is worked out once per
 * paint and serves both ways of drawing.
 */
#include "basegui/display/ZCSvgDialGauge.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>

void ZCSvgDialGauge::SetSvg(const QByteArray& svgEsfera, const QByteArray& svgAguja, const QByteArray& svgEje,
                            const QByteArray& svgCristal)
{
    m_dibujos.Set({svgEsfera, svgAguja, svgEje, svgCristal});
    updateGeometry();
    update();
}

void ZCSvgDialGauge::setMinimo(int minimo)
{
    m_minimo = minimo;
    update();
}

void ZCSvgDialGauge::setMaximo(int maximo)
{
    m_maximo = maximo;
    update();
}

void ZCSvgDialGauge::setValor(int valor)
{
    m_valor = valor;
    AvisaValorAccesible();
    update();
}

void ZCSvgDialGauge::setOrigen(double x, double y)
{
    m_origen = QPointF(x, y);
    update();
}

void ZCSvgDialGauge::setAnguloInicio(double angulo)
{
    m_anguloInicio = angulo;
    update();
}

void ZCSvgDialGauge::setAnguloFin(double angulo)
{
    m_anguloFin = angulo;
    update();
}

QSize ZCSvgDialGauge::sizeHint() const
{
    return m_dibujos.EstaVacio() ? QSize(fontMetrics().height() * 8, fontMetrics().height() * 8)
                                 : m_dibujos.GetSize().toSize();
}

void ZCSvgDialGauge::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setOpacity(isEnabled() ? 1 : 0.45);
    // The subtraction is done in double because the distance between two ints may not fit in an
    // int. With 0 to 100 and the angles -130 and 130, a value of 25 gives 0.25 and the needle
    // stands at -65 degrees. An empty range leaves it at the start angle.
    const qreal parte =
        m_maximo > m_minimo ? qBound(0.0, (double(m_valor) - m_minimo) / (double(m_maximo) - m_minimo), 1.0) : 0;
    const qreal angulo = m_anguloInicio + (m_anguloFin - m_anguloInicio) * parte;

    if (m_dibujos.EstaVacio()) {
        const QColor texto = palette().color(QPalette::Text);
        painter.translate(QRectF(rect()).center());
        // From here on the middle is (0, 0) and the shorter side measures 204 units, so the circle
        // of radius 98 and its pen fit at any size.
        const qreal escala = qMin(width(), height()) / 204.0;
        painter.scale(escala, escala);
        painter.setPen(QPen(ZCTonos::Linea(palette()), 3));
        painter.setBrush(palette().base());
        painter.drawEllipse(QPointF(), 98, 98);
        for (int i = 0; i <= 10; ++i) {
            // Saved for each tick, otherwise the rotations would add up. The ticks 0, 5 and 10 are
            // longer and thicker.
            painter.save();
            painter.rotate(m_anguloInicio + (m_anguloFin - m_anguloInicio) * i / 10);
            painter.setPen(QPen(texto, i % 5 == 0 ? 3 : 1.5));
            painter.drawLine(QPointF(0, -88), QPointF(0, i % 5 == 0 ? -74 : -80));
            painter.restore();
        }
        painter.rotate(angulo);
        painter.setPen(QPen(ZCTonos::Acento(palette()), 5, Qt::SolidLine, Qt::RoundCap));
        painter.drawLine(QPointF(0, 14), QPointF(0, -68));
        return;
    }

    const QRectF area = m_dibujos.GetArea(rect());
    // Pixels per unit of the face. If 100 units are drawn 200 pixels wide, a pivot at (50, 60)
    // lies 100 and 120 pixels from the corner of the area.
    const qreal escala = area.width() / m_dibujos.GetSize().width();
    m_dibujos.Dibuja(&painter, area, 0);
    // Checked first because Dibuja() would take the nearest earlier picture and paint the face a
    // second time, over what is there. The cap and the glass need the same check.
    if (m_dibujos.Tiene(1)) {
        const QPointF eje = m_origen.isNull() ? area.center() : area.topLeft() + m_origen * escala;
        painter.save();
        // Moves the pivot to the origin, turns, and moves back, so the needle picture keeps its
        // place on the face and only turns about the pivot.
        painter.translate(eje);
        painter.rotate(angulo);
        painter.translate(-eje);
        m_dibujos.Dibuja(&painter, area, 1);
        painter.restore();
    }
    for (const int dibujo : {2, 3}) {
        if (m_dibujos.Tiene(dibujo))
            m_dibujos.Dibuja(&painter, area, dibujo);
    }
}
