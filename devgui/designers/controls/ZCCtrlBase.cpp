/*
 * Keeps the link to the widget true whichever dies first, and supplies a usable size when the
 * widget has none.
 */
#include "devgui/designers/controls/ZCCtrlBase.h"

ZCCtrlBase::ZCCtrlBase(ZCMapObjeto* control, QWidget* widget) : m_control(control), m_widget(widget)
{
    if (m_widget)
        connect(m_widget, &QObject::destroyed, this, &ZCCtrlBase::OnWidgetDelete);
}

ZCCtrlBase::~ZCCtrlBase()
{
    // Disconnected first, so that this delete does not reach OnWidgetDelete and emit
    // WidgetDeleted.
    if (QWidget* widget = std::exchange(m_widget, nullptr)) {
        disconnect(widget, nullptr, this, nullptr);
        delete widget;
    }
}

void ZCCtrlBase::MapControlToWidget() {}

QSize ZCCtrlBase::GetSizeHint() const
{
    const QSize size = m_widget ? m_widget->sizeHint() : QSize();
    // An invalid hint is -1 by -1 and becomes 100 by 40.
    return {size.width() < 4 ? 100 : size.width(), size.height() < 4 ? 40 : size.height()};
}

void ZCCtrlBase::OnWidgetDelete()
{
    m_widget = nullptr;
    emit WidgetDeleted();
}

#include "moc_ZCCtrlBase.cpp"
