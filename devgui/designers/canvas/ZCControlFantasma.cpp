/*
 * Lies over the widget of a control and keeps widget, wrapper and map object in step with its own
 * geometry. Each move or resize goes first to the widget and then, if Escribe() allows it, through
 * the wrapper into the object, followed by a signal. It owns the wrapper until Olvida() is called,
 * which also happens when the widget dies first.
 */
#include "devgui/designers/canvas/ZCControlFantasma.h"

#include "devgui/designers/canvas/ZCContenedorControles.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/editors/Edicion.h"

#include <QPainter>

ZCControlFantasma::ZCControlFantasma(ZCCtrlBase* control, const ZCTrackerContenedor* tracker, QWidget* padre)
    : QWidget(padre), m_control(control), m_tracker(tracker)
{
    setFocusPolicy(Qt::ClickFocus);
    QWidget* widget = control->GetWidget();
    if (!widget)
        return;
    // The focus belongs to this pane, never to the widget below it.
    widget->setFocusPolicy(Qt::NoFocus);
    // stackUnder() works only between siblings, so padre has to be the parent of the widget as
    // well.
    widget->stackUnder(this);
    setGeometry(widget->geometry());
    connect(control, &ZCCtrlBase::WidgetDeleted, this, &ZCControlFantasma::Olvida);
}

ZCControlFantasma::~ZCControlFantasma()
{
    if (!m_control)
        return;
    // The canvas has to forget the wrapper before it is deleted, or its list would keep a dangling
    // pointer.
    if (auto* lienzo = qobject_cast<ZCContenedorControles*>(parentWidget()))
        lienzo->RemoveControl(m_control);
    delete m_control;
}

void ZCControlFantasma::Olvida() { m_control = nullptr; }

void ZCControlFantasma::setVisible(bool visible)
{
    QWidget::setVisible(visible);
    if (m_control && m_control->GetWidget())
        m_control->GetWidget()->setVisible(visible);
}

QSize ZCControlFantasma::sizeHint() const
{
    return m_control && m_control->GetWidget() ? m_control->GetWidget()->sizeHint() : QWidget::sizeHint();
}

void ZCControlFantasma::paintEvent(QPaintEvent*)
{
    if (!m_tracker->IsMostrarDimensiones())
        return;
    QPainter painter(this);
    painter.setPen(QPen(Qt::red, 1, Qt::DotLine, Qt::SquareCap, Qt::BevelJoin));
    // drawRect() draws one pixel beyond the given width, so a pane 50 wide needs 49 to keep its
    // right edge visible.
    painter.drawRect(0, 0, width() - 1, height() - 1);
}

// What was held back while the window was hidden is no change.
bool ZCControlFantasma::Escribe(Qt::WidgetAttribute pendiente) const
{
    // Uses m_control without testing it; both callers have done so before.
    return m_escribe && !testAttribute(pendiente) && SePuedeEditar(m_control->GetMapObjeto());
}

void ZCControlFantasma::moveEvent(QMoveEvent*)
{
    if (!m_control)
        return;
    // The widget follows even when nothing may be written, so what is seen always matches the
    // pane.
    if (QWidget* widget = m_control->GetWidget())
        widget->move(pos());
    if (!Escribe(Qt::WA_PendingMoveEvent))
        return;
    m_control->SetX(x());
    m_control->SetY(y());
    emit MapControlPosicionChanged(m_control->GetMapObjeto());
}

void ZCControlFantasma::resizeEvent(QResizeEvent*)
{
    if (!m_control)
        return;
    if (QWidget* widget = m_control->GetWidget())
        widget->setGeometry(geometry());
    if (!Escribe(Qt::WA_PendingResizeEvent))
        return;
    // The position is written too, because dragging the left or top edge changes it together with
    // the size.
    m_control->SetX(x());
    m_control->SetY(y());
    m_control->SetAncho(width());
    m_control->SetAlto(height());
    emit MapControlGeometriaChanged(m_control->GetMapObjeto());
}

#include "moc_ZCControlFantasma.cpp"
