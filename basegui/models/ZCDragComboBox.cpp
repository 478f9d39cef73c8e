#include "basegui/models/ZCDragComboBox.h"

#include <QApplication>
#include <QMouseEvent>

void ZCDragComboBox::mousePressEvent(QMouseEvent* pEvent)
{
    if (pEvent->button() != Qt::LeftButton || isEditable() || currentIndex() < 0) {
        QComboBox::mousePressEvent(pEvent);
        return;
    }
    m_bPulsado = true;
    m_puntoPulsado = pEvent->pos();
}

void ZCDragComboBox::mouseMoveEvent(QMouseEvent* pEvent)
{
    if (!m_bPulsado) {
        QComboBox::mouseMoveEvent(pEvent);
    } else if ((pEvent->pos() - m_puntoPulsado).manhattanLength() >= QApplication::startDragDistance()) {
        m_bPulsado = false;
        emit iniciarDrag(this);
    }
}

void ZCDragComboBox::mouseReleaseEvent(QMouseEvent* pEvent)
{
    if (!m_bPulsado) {
        QComboBox::mouseReleaseEvent(pEvent);
        return;
    }
    m_bPulsado = false;
    showPopup();
}
