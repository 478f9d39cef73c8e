#pragma once

#include <QItemSelectionModel>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QPersistentModelIndex>

/// An item view whose chosen items can be dragged while `dragEnabled()`. Qt would ask the model for each of them, and
/// models that only show something know nothing of that.
///
/// Something stays marked: neither Ctrl nor a click beside the items takes away the last mark, and Ctrl+Home and
/// Ctrl+End mark where they arrive. Return is for the current item, not for the default button around the view.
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

    void keyPressEvent(QKeyEvent* evento) override
    {
        Vista::keyPressEvent(evento);
        // What it has activated may have closed the view.
        if (evento->key() == Qt::Key_Return || evento->key() == Qt::Key_Enter)
            evento->accept();
    }

    QItemSelectionModel::SelectionFlags selectionCommand(const QModelIndex& indice, const QEvent* evento) const override
    {
        const auto* tecla =
            evento && evento->type() == QEvent::KeyPress ? static_cast<const QKeyEvent*>(evento) : nullptr;
        if (!tecla || (tecla->key() != Qt::Key_Home && tecla->key() != Qt::Key_End))
            return Vista::selectionCommand(indice, evento);
        const QKeyEvent sola(tecla->type(), tecla->key(), tecla->modifiers() & ~Qt::ControlModifier);
        return Vista::selectionCommand(indice, &sola);
    }

private:
    QPersistentModelIndex m_pulsada;
};
