#include "basegui/display/ZCWidgetRegla.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>

ZCWidgetRegla::ZCWidgetRegla(Qt::Orientation eOrientacion, QWidget* pParent)
    : QWidget(pParent), m_eOrientacion(eOrientacion)
{
    setSizePolicy(eOrientacion == Qt::Horizontal ? QSizePolicy::Expanding : QSizePolicy::Fixed,
                  eOrientacion == Qt::Horizontal ? QSizePolicy::Fixed : QSizePolicy::Expanding);
}

void ZCWidgetRegla::MarcaRect(const QRect& rect)
{
    m_marca = rect;
    update();
}

void ZCWidgetRegla::OcultaMarca() { MarcaRect(QRect()); }

void ZCWidgetRegla::SetOrigen(int nOrigen)
{
    m_nOrigen = nOrigen;
    update();
}

QSize ZCWidgetRegla::sizeHint() const
{
    const int nGrosor = fontMetrics().height() + 6;
    return QSize(nGrosor, nGrosor);
}

void ZCWidgetRegla::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    const bool bHorizontal = m_eOrientacion == Qt::Horizontal;
    const int nLargo = bHorizontal ? width() : height();
    const int nGrosor = bHorizontal ? height() : width();
    painter.fillRect(rect(), palette().base());
    // Drawn lying; a standing ruler swaps the axes and turns only its numbers.
    const auto rectangulo = [bHorizontal](qreal x, qreal y, qreal ancho, qreal alto) {
        return bHorizontal ? QRectF(x, y, ancho, alto) : QRectF(y, x, alto, ancho);
    };
    if (!m_marca.isNull()) {
        QColor color = ZCTonos::Acento(palette());
        const int nInicio = bHorizontal ? m_marca.left() : m_marca.top();
        const int nExtension = bHorizontal ? m_marca.width() : m_marca.height();
        painter.fillRect(rectangulo(nInicio, nGrosor - 3, nExtension, 3), color);
        color.setAlphaF(0.18);
        painter.fillRect(rectangulo(nInicio, 0, nExtension, nGrosor - 3), color);
    }

    const qreal dMilimetro = (bHorizontal ? logicalDpiX() : logicalDpiY()) / 25.4;
    const QColor linea = ZCTonos::Mezcla(palette().color(QPalette::Text), palette().color(QPalette::Base), 0.45);
    QFont fuente = font();
    fuente.setPixelSize(qMax(8, qRound(nGrosor * 0.48)));
    painter.setFont(fuente);
    for (int i = 0; m_nOrigen + i * dMilimetro < nLargo; ++i) {
        const qreal x = qRound(m_nOrigen + i * dMilimetro);
        const int nRaya = i % 10 == 0 ? nGrosor : i % 5 == 0 ? nGrosor / 3 : nGrosor / 6;
        if (i % 5 == 0 || dMilimetro >= 3)
            painter.fillRect(rectangulo(x, nGrosor - nRaya, 1, nRaya), linea);
        if (i % 10 == 0 && i > 0) {
            painter.setPen(ZCTonos::Mezcla(palette().color(QPalette::Text), palette().color(QPalette::Base), 0.25));
            painter.save();
            if (bHorizontal) {
                painter.translate(x + 3, 1);
            } else {
                painter.translate(1, x - 2);
                painter.rotate(-90);
            }
            painter.drawText(QRectF(0, 0, 30, nGrosor * 0.6), Qt::AlignLeft | Qt::AlignTop, QString::number(i / 10));
            painter.restore();
        }
    }
    painter.fillRect(rectangulo(0, nGrosor - 1, nLargo, 1), ZCTonos::Linea(palette()));
}
