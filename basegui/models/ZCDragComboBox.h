#pragma once

#include <QComboBox>

/// A combo box from which its current entry can be dragged; it only says that a drag starts.
class ZCDragComboBox : public QComboBox
{
    Q_OBJECT
public:
    explicit ZCDragComboBox(QWidget* pParent = nullptr) : QComboBox(pParent) {}

signals:
    void iniciarDrag(QWidget* pWidget);

protected:
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;

private:
    /// Where the button went down; the list opens when it comes up again without a drag.
    QPoint m_puntoPulsado;
    bool m_bPulsado = false;
};
