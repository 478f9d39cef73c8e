/*
 * Paints the marks of a layout through ZCLayoutDrawer, either as a widget of its own or as a sheet
 * that Cubre lays over another widget. De finds that sheet again, so that a caller can hand the
 * edges of the grid to SetGrid, which keeps them for the next paint.
 */
#include "devgui/designers/controls/ZCCtrlEdicionLayout.h"

#include "devgui/designers/controls/ZCLayoutDrawer.h"

#include <QPainter>
#include <QVBoxLayout>

ZCCtrlEdicionLayout::ZCCtrlEdicionLayout(const ZCMapObjeto* control, QWidget* padre)
    : QWidget(padre), m_control(control)
{
}

void ZCCtrlEdicionLayout::Cubre(const ZCMapObjeto* control, QWidget* widget)
{
    // The box layout makes the sheet follow each resize of the widget, 2 pixels in from its
    // border.
    auto* caja = new QVBoxLayout(widget);
    caja->setContentsMargins(2, 2, 2, 2);
    caja->addWidget(new ZCCtrlEdicionLayout(control, widget));
}

ZCCtrlEdicionLayout* ZCCtrlEdicionLayout::De(QWidget* widget)
{
    auto* propio = qobject_cast<ZCCtrlEdicionLayout*>(widget);
    // A null widget fails the cast and is returned as null before findChild could be called on it.
    // The search goes through the whole tree of children, not just the first level.
    return propio || !widget ? propio : widget->findChild<ZCCtrlEdicionLayout*>();
}

void ZCCtrlEdicionLayout::SetGrid(const QVector<int>& filas, const QVector<int>& columnas)
{
    m_filas = filas;
    m_columnas = columnas;
    update();
}

void ZCCtrlEdicionLayout::paintEvent(QPaintEvent*)
{
    QPainter pintor(this);
    ZCLayoutDrawer().Draw(&pintor, m_control, &m_filas, &m_columnas);
}

#include "moc_ZCCtrlEdicionLayout.cpp"
