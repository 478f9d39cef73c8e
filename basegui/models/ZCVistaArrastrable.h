#pragma once

#include <QMouseEvent>
#include <QPersistentModelIndex>

/// An item view whose chosen items can be dragged while `dragEnabled()`. Qt would ask the model for each of them, and
/// models that only show something know nothing of that.
template<class Vista>
class ZCVistaArrastrable : public Vista
{
protected:
    using Vista::Vista;

    void mousePressEvent(QMouseEvent* event) override
    {
        m_pulsada = this->indexAt(event->pos());
        Vista::mousePressEvent(event);
    }
    void mouseMoveEvent(QMouseEvent* event) override
    {
        if (this->dragEnabled() && this->state() == Vista::NoState && (event->buttons() & Qt::LeftButton) &&
            m_pulsada.isValid() && this->selectionModel()->isSelected(m_pulsada))
            this->setState(Vista::DraggingState); // which begins when the mouse has gone far enough
        Vista::mouseMoveEvent(event);
    }

private:
    QPersistentModelIndex m_pulsada;
};
