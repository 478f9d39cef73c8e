/*
 * Paints a two-state switch whose knob position runs from 0 to 1 apart from the checked state, so
 * that it can glide. A click flips the state in nextCheckState() and then starts an animation that
 * feeds the position and repaints. The painting hands area and position to DibujaSvg() of the
 * subclass, or draws a plain track and knob when there are no pictures.
 */
#include "basegui/display/ZCSvgInterruptor.h"

#include "basegui/drawing/ZCTonos.h"

#include <QKeyEvent>
#include <QPainter>
#include <QStyle>
#include <QVariantAnimation>

ZCSvgInterruptor::ZCSvgInterruptor(QWidget* parent) : QAbstractButton(parent)
{
    // Without this the base class would not flip the state on a click.
    setCheckable(true);
    setFocusPolicy(Qt::StrongFocus);
    setAttribute(Qt::WA_Hover);
}

void ZCSvgInterruptor::SetDibujos(const QVector<QByteArray>& svg)
{
    m_dibujos.Set(svg);
    updateGeometry();
    update();
}

QSize ZCSvgInterruptor::sizeHint() const
{
    const int alto = qRound(fontMetrics().height() * 1.4);
    return m_dibujos.EstaVacio() ? QSize(alto * 2, alto + 2) : m_dibujos.GetSize().toSize();
}

void ZCSvgInterruptor::nextCheckState()
{
    // The base class must flip the state first, since Anima() reads the new one.
    QAbstractButton::nextCheckState();
    Anima();
}

void ZCSvgInterruptor::checkStateSet()
{
    QAbstractButton::checkStateSet();
    m_posicion = isChecked() ? 1 : 0;
    update();
}

/// Only what a person switches moves; what a program sets is there at once.
void ZCSvgInterruptor::Anima()
{
    const int duracion = style()->styleHint(QStyle::SH_Widget_Animation_Duration, nullptr, this);
    if (duracion <= 0)
        return;
    auto* animacion = new QVariantAnimation(this);
    // The state has already changed here, so switching on runs from 0 to 1 and switching off from
    // 1 to 0.
    animacion->setStartValue(isChecked() ? 0.0 : 1.0);
    animacion->setEndValue(isChecked() ? 1.0 : 0.0);
    // The style sets the time up to a limit: 100 ms stays, 200 ms becomes 140.
    animacion->setDuration(qMin(duracion, 140));
    connect(animacion, &QVariantAnimation::valueChanged, this, [this](const QVariant& valor) {
        m_posicion = valor.toReal();
        update();
    });
    // Each run frees its own animation at the end; as a child of the switch it also goes when the
    // switch is destroyed sooner.
    animacion->start(QAbstractAnimation::DeleteWhenStopped);
}

void ZCSvgInterruptor::keyPressEvent(QKeyEvent* event)
{
    const bool izquierda = event->key() == Qt::Key_Left;
    // Left acts only while on and Right only while off. The key is used up either way, because the
    // base class would move the focus with it. click() is called so that the change animates and
    // signals like one made with the mouse.
    if (izquierda || event->key() == Qt::Key_Right) {
        // The arrows put the switch where they point.
        if (isChecked() == izquierda)
            click();
        return;
    }
    QAbstractButton::keyPressEvent(event);
}

void ZCSvgInterruptor::paintEvent(QPaintEvent*)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::Antialiasing);
    const QRectF interior = QRectF(rect()).adjusted(2, 2, -2, -2);
    QRectF area;
    if (!m_dibujos.EstaVacio()) {
        area = m_dibujos.GetArea(interior);
        painter.setOpacity(isEnabled() ? 1 : 0.4);
        DibujaSvg(&painter, area, m_posicion);
        // Back to full strength, so that the dimming of the pictures does not reach what is drawn
        // after them.
        painter.setOpacity(1);
    } else {
        area = QRectF(QPointF(), QSizeF(2, 1.05).scaled(interior.size(), Qt::KeepAspectRatio));
        area.moveCenter(interior.center());
        const QColor apagado =
            ZCTonos::Mezcla(palette().color(QPalette::Window), palette().color(QPalette::WindowText), 0.32);
        painter.setPen(Qt::NoPen);
        painter.setBrush(
            ZCTonos::Mezcla(apagado, ZCTonos::Acento(palette()), isEnabled() ? m_posicion : m_posicion * 0.3));
        painter.drawRoundedRect(area, area.height() / 2, area.height() / 2);
        const qreal radio = area.height() / 2 - 2.5;
        // The centre of the knob stays half a height away from both ends: on a track of 80 by 40
        // it goes from 20 to 60.
        const qreal x = area.left() + area.height() / 2 + (area.width() - area.height()) * m_posicion;
        painter.setBrush(isEnabled() ? QColor(Qt::white) : palette().color(QPalette::Window));
        painter.drawEllipse(QPointF(x, area.center().y()), radio, radio);
    }
    if (hasFocus()) {
        painter.setBrush(Qt::NoBrush);
        painter.setPen(QPen(ZCTonos::Acento(palette()), 1.5));
        // The frame follows the round ends of the plain track; around pictures its corners have a
        // fixed radius.
        const qreal radio = m_dibujos.EstaVacio() ? area.height() / 2 + 1.5 : 4;
        painter.drawRoundedRect(area.adjusted(-1.25, -1.25, 1.25, 1.25), radio, radio);
    }
}
