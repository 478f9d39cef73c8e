#include "devgui/designers/canvas/ZCControlFantasma.h"

#include "devgui/designers/canvas/ZCContenedorControles.h"

ZCControlFantasma::ZCControlFantasma(ZCCtrlBase* control, ZCTrackerContenedor* tracker, QWidget* padre)
    : QWidget(padre), m_control(control), m_tracker(tracker)
{
}

ZCControlFantasma::~ZCControlFantasma() = default;
void ZCControlFantasma::IniciaControlEnEdicion(ZCCtrlBase*) const {}
void ZCControlFantasma::setVisible(bool visible) { QWidget::setVisible(visible); }
QSize ZCControlFantasma::sizeHint() const { return QWidget::sizeHint(); }
void ZCControlFantasma::paintEvent(QPaintEvent* event) { QWidget::paintEvent(event); }
void ZCControlFantasma::moveEvent(QMoveEvent*) {}
void ZCControlFantasma::resizeEvent(QResizeEvent*) {}
void ZCControlFantasma::OnWidgetDelete() {}

#include "moc_ZCControlFantasma.cpp"
