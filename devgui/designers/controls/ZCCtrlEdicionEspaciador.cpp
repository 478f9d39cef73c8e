/*
 * Paints a layout spacer as a blue hatched box, crossed when fixed and with single diagonals when
 * expandable, and paints nothing once the control it watches is gone.
 */
#include "devgui/designers/controls/ZCCtrlEdicionEspaciador.h"

#include "core/kinds/Control.h"

#include <QPainter>

void ZCCtrlEdicionEspaciador::paintEvent(QPaintEvent*)
{
    if (!m_control)
        return;
    QPainter pintor(this);
    pintor.setPen(Qt::blue);
    switch (GetTipoEspaciadorControl(m_control)) {
    case espFijo: pintor.setBrush(QBrush(Qt::blue, Qt::DiagCrossPattern)); break;
    case espExpandible: pintor.setBrush(QBrush(Qt::blue, Qt::BDiagPattern)); break;
    }
    // A one pixel pen draws the right and bottom edges at the given width and height, so without
    // the 1 less they would fall outside the widget.
    pintor.drawRect(0, 0, width() - 1, height() - 1);
}
