#include "devgui/designers/controls/ZCCtrlEdicionLayout.h"

ZCCtrlEdicionLayout::ZCCtrlEdicionLayout(const ZCMapObjeto* control, QWidget* padre)
    : QWidget(padre), m_control(control)
{
}
void ZCCtrlEdicionLayout::SetGrid(const QVector<int>& filas, const QVector<int>& columnas)
{
    m_filas = filas;
    m_columnas = columnas;
    update();
}
ZCCtrlEdicionLayout* ZCCtrlEdicionLayout::De(QWidget* widget) { return dynamic_cast<ZCCtrlEdicionLayout*>(widget); }
void ZCCtrlEdicionLayout::paintEvent(QPaintEvent* event) { QWidget::paintEvent(event); }
