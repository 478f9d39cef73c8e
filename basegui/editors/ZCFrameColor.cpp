#include "basegui/editors/ZCFrameColor.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>

ZCFrameColor::ZCFrameColor(QWidget* pParent) : QFrame(pParent) {}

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

void ZCFrameColor::setTexto(const QString& szTexto, Qt::Orientation eOrientacion)
{
    m_szTexto = szTexto;
    m_eOrientacion = eOrientacion;
    updateGeometry();
    update();
}

QSize ZCFrameColor::sizeHint() const
{
    if (m_szTexto.isEmpty())
        return QSize(48, 48);
    const QSize size(fontMetrics().horizontalAdvance(m_szTexto) + 12, fontMetrics().height() + 4);
    return m_eOrientacion == Qt::Vertical ? size.transposed() : size;
}

void ZCFrameColor::paintEvent(QPaintEvent* pEvent)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(m_szTexto.isEmpty() ? QPen(ZCTonos::Linea(palette())) : Qt::NoPen);
    painter.setBrush(m_colorFondo);
    painter.drawRoundedRect(QRectF(rect()).adjusted(0.5, 0.5, -0.5, -0.5), 3, 3);
    if (!m_szTexto.isEmpty()) {
        painter.setPen(m_colorTexto.isValid() ? m_colorTexto : ZCTonos::TextoSobre(m_colorFondo));
        QRect area = rect();
        if (m_eOrientacion == Qt::Vertical) {
            painter.translate(0, height());
            painter.rotate(-90);
            area = QRect(0, 0, height(), width());
        }
        painter.drawText(area, Qt::AlignCenter,
                         painter.fontMetrics().elidedText(m_szTexto, Qt::ElideRight, area.width() - 8));
    }
    painter.end();
    QFrame::paintEvent(pEvent);
}
