/*
 * Paints a rounded area in one colour with an optional centred caption, where setters store a
 * value and schedule a repaint, and setTexto also calls updateGeometry because sizeHint depends on
 * the text and its direction.
 */
#include "basegui/editors/ZCFrameColor.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>

ZCFrameColor::ZCFrameColor(QWidget* parent) : QFrame(parent) {}

void ZCFrameColor::setColorFondo(const QColor& color)
{
    m_colorFondo = color;
    update();
}

void ZCFrameColor::setColorTexto(const QColor& color)
{
    m_colorTexto = color;
    update();
}

void ZCFrameColor::setTexto(const QString& texto, Qt::Orientation orientacion)
{
    m_texto = texto;
    m_orientacion = orientacion;
    updateGeometry();
    update();
}

QSize ZCFrameColor::sizeHint() const
{
    if (m_texto.isEmpty())
        return QSize(48, 48);
    const QSize size(fontMetrics().horizontalAdvance(m_texto) + 12, fontMetrics().height() + 4);
    return m_orientacion == Qt::Vertical ? size.transposed() : size;
}

void ZCFrameColor::paintEvent(QPaintEvent* event)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(m_texto.isEmpty() ? QPen(ZCTonos::Linea(palette())) : Qt::NoPen);
    painter.setBrush(m_colorFondo);
    // The half pixel puts the one-pixel outline on pixel centres, so that antialiasing does not
    // blur it over two.
    painter.drawRoundedRect(QRectF(rect()).adjusted(0.5, 0.5, -0.5, -0.5), 3, 3);
    if (!m_texto.isEmpty()) {
        painter.setPen(m_colorTexto.isValid() ? m_colorTexto : ZCTonos::TextoSobre(m_colorFondo));
        QRect area = rect();
        if (m_orientacion == Qt::Vertical) {
            // With the origin at the bottom left and a quarter turn back, x runs upwards, so the
            // text area swaps width and height.
            painter.translate(0, height());
            painter.rotate(-90);
            area = QRect(0, 0, height(), width());
        }
        painter.drawText(area, Qt::AlignCenter,
                         painter.fontMetrics().elidedText(m_texto, Qt::ElideRight, area.width() - 8));
    }
    // QFrame paints with a painter of its own, and a widget takes one active painter at a time.
    painter.end();
    QFrame::paintEvent(event);
}
