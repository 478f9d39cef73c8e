#pragma once

#include "basegui/editors/ZCComboLista.h"

/// A combo box from which its current entry can be dragged; it only says that a drag starts.
class ZCDragComboBox : public ZCComboLista
{
    Q_OBJECT
public:
    explicit ZCDragComboBox(QWidget* parent = nullptr) : ZCComboLista(parent) {}

signals:
    void iniciarDrag(QWidget* widget);

protected:
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;

private:
    /// Where the button went down; the list opens when it comes up again without a drag.
    QPoint m_puntoPulsado;
    bool m_pulsado = false;
};
