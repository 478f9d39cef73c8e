/*
 * Tells a drag from a click on a combo box that is not editable and has a current entry: the press
 * is held back until the mouse moves far enough or the button is released.
 */
#include "basegui/models/ZCDragComboBox.h"

#include <QApplication>
#include <QMouseEvent>

void ZCDragComboBox::mousePressEvent(QMouseEvent* event)
{
    if (event->button() != Qt::LeftButton || isEditable() || currentIndex() < 0) {
        ZCComboLista::mousePressEvent(event);
        return;
    }
    m_pulsado = true;
    m_puntoPulsado = event->pos();
}

void ZCDragComboBox::mouseMoveEvent(QMouseEvent* event)
{
    if (!m_pulsado) {
        ZCComboLista::mouseMoveEvent(event);
    } else if ((event->pos() - m_puntoPulsado).manhattanLength() >= QApplication::startDragDistance()) {
        // Cleared before the signal, so one press starts one drag.
        m_pulsado = false;
        emit iniciarDrag(this);
    }
}

void ZCDragComboBox::mouseReleaseEvent(QMouseEvent* event)
{
    if (!m_pulsado) {
        ZCComboLista::mouseReleaseEvent(event);
        return;
    }
    m_pulsado = false;
    showPopup();
}
