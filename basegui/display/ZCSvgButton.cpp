/*
 * Shows one of three pictures according to the state of the button, and falls back to the ordinary
 * push button when none could be loaded.
 */
#include "basegui/display/ZCSvgButton.h"

#include "basegui/drawing/ZCTonos.h"

#include <QPainter>

// Hover repaints the button when the mouse enters or leaves, which keeps the choice by
// underMouse() current.
ZCSvgButton::ZCSvgButton(QWidget* parent) : QPushButton(parent) { setAttribute(Qt::WA_Hover); }

void ZCSvgButton::SetSvg(const QByteArray& svgNormal, const QByteArray& svgRaton, const QByteArray& svgPulsado)
{
    m_dibujos.Set({svgNormal, svgRaton, svgPulsado});
    updateGeometry();
    update();
}

QSize ZCSvgButton::sizeHint() const
{
    return m_dibujos.EstaVacio() ? QPushButton::sizeHint() : m_dibujos.GetSize().toSize();
}

void ZCSvgButton::paintEvent(QPaintEvent* event)
{
    if (m_dibujos.EstaVacio()) {
        QPushButton::paintEvent(event);
        return;
    }
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setOpacity(isEnabled() ? 1 : 0.4);
    // The margin of 2 holds the focus frame, which reaches 1 + 0.75 pixels beyond the picture.
    const QRectF area = m_dibujos.GetArea(QRectF(rect()).adjusted(2, 2, -2, -2));
    // Pressed wins over hovered.
    m_dibujos.Dibuja(&painter, area, isDown() ? 2 : underMouse() ? 1 : 0);
    if (hasFocus()) {
        painter.setPen(QPen(ZCTonos::Acento(palette()), 1.5));
        painter.drawRoundedRect(area.adjusted(-1, -1, 1, 1), 4, 4);
    }
}
