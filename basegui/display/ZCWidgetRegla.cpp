/*
 * Paints a ruler in millimetres with numbers in centimetres, lying or standing, and can highlight
 * the stretch that a rectangle covers. The setters store origin, resolution or mark and ask for a
 * repaint, and all measures are worked out anew while painting. One set of coordinates, along and
 * across the ruler, serves both orientations.
 */
#include "basegui/display/ZCWidgetRegla.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>

ZCWidgetRegla::ZCWidgetRegla(Qt::Orientation orientacion, QWidget* parent) : QWidget(parent), m_orientacion(orientacion)
{
    setSizePolicy(orientacion == Qt::Horizontal ? QSizePolicy::Expanding : QSizePolicy::Fixed,
                  orientacion == Qt::Horizontal ? QSizePolicy::Fixed : QSizePolicy::Expanding);
}

void ZCWidgetRegla::MarcaRect(const QRect& rect)
{
    m_marca = rect;
    update();
}

// A null rectangle stands for no mark, and paintEvent() tests for it.
void ZCWidgetRegla::OcultaMarca() { MarcaRect(QRect()); }

void ZCWidgetRegla::SetOrigen(int origen)
{
    m_origen = origen;
    update();
}

void ZCWidgetRegla::SetResolucion(int dpi)
{
    m_dpi = dpi;
    update();
}

QSize ZCWidgetRegla::sizeHint() const
{
    const int grosor = fontMetrics().height() + 6;
    return QSize(grosor, grosor);
}

void ZCWidgetRegla::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    const bool horizontal = m_orientacion == Qt::Horizontal;
    const int largo = horizontal ? width() : height();
    const int grosor = horizontal ? height() : width();
    painter.fillRect(rect(), palette().base());
    // Drawn lying; a standing ruler swaps the axes and turns only its numbers.
    const auto rectangulo = [horizontal](qreal x, qreal y, qreal ancho, qreal alto) {
        return horizontal ? QRectF(x, y, ancho, alto) : QRectF(y, x, alto, ancho);
    };
    if (!m_marca.isNull()) {
        QColor color = ZCTonos::Acento(palette());
        // Only the side along the ruler counts, in pixels of this widget; the origin is not added.
        const int inicio = horizontal ? m_marca.left() : m_marca.top();
        const int extension = horizontal ? m_marca.width() : m_marca.height();
        painter.fillRect(rectangulo(inicio, grosor - 3, extension, 3), color);
        color.setAlphaF(0.18);
        painter.fillRect(rectangulo(inicio, 0, extension, grosor - 3), color);
    }

    // Pixels per millimetre: 96 dpi give about 3.78. A resolution of 0 takes that of the screen
    // for the axis.
    const qreal milimetro = (m_dpi ? m_dpi : horizontal ? logicalDpiX() : logicalDpiY()) / 25.4;
    const QColor linea = ZCTonos::Mezcla(palette().color(QPalette::Text), palette().color(QPalette::Base), 0.45);
    QFont fuente = font();
    fuente.setPixelSize(qMax(8, qRound(grosor * 0.48)));
    painter.setFont(fuente);
    for (int i = 0; m_origen + i * milimetro < largo; ++i) {
        // Each place is worked out from the origin and then rounded, so the error stays within
        // half a pixel and does not grow along the ruler. At 3.78 pixels the tenth line falls on
        // 38.
        const qreal x = qRound(m_origen + i * milimetro);
        // With a thickness of 24 the lines are 24, 8 and 4 pixels long for centimetres, halves and
        // millimetres.
        const int raya = i % 10 == 0 ? grosor : i % 5 == 0 ? grosor / 3 : grosor / 6;
        // Below 3 pixels per millimetre the single ones would run together, so only every fifth is
        // drawn.
        if (i % 5 == 0 || milimetro >= 3)
            painter.fillRect(rectangulo(x, grosor - raya, 1, raya), linea);
        if (i % 10 == 0 && i > 0) {
            painter.setPen(ZCTonos::Mezcla(palette().color(QPalette::Text), palette().color(QPalette::Base), 0.25));
            painter.save();
            if (horizontal) {
                painter.translate(x + 3, 1);
            } else {
                // The origin moves to just before the line and the axes turn, so that the number
                // reads upwards.
                painter.translate(1, x - 2);
                painter.rotate(-90);
            }
            painter.drawText(QRectF(0, 0, 30, grosor * 0.6), Qt::AlignLeft | Qt::AlignTop, QString::number(i / 10));
            painter.restore();
        }
    }
    // Drawn last, so that the edge lies over the mark and the lines.
    painter.fillRect(rectangulo(0, grosor - 1, largo, 1), ZCTonos::Linea(palette()));
}
