/*
 * Moves a popup to the mouse, flipping it to the other side of the pointer where it would leave
 * the free screen area.
 */
#include "devgui/widgets/colores/ZCDlgPopup.h"

#include <QCursor>
#include <QGuiApplication>
#include <QScreen>

void ZCDlgPopup::AdjustAtMousePosition()
{
    adjustSize();
    QPoint punto = QCursor::pos();
    const QScreen* pantalla = QGuiApplication::screenAt(punto);
    const QRect zona = (pantalla ? pantalla : QGuiApplication::primaryScreen())->availableGeometry();
    // QRect::bottom() is top + height - 1, hence the + 1.
    if (punto.y() + height() > zona.bottom() + 1)
        punto.ry() -= height();
    if (punto.x() + width() > zona.right() + 1)
        punto.rx() -= width();
    move(qMax(zona.left(), punto.x()), qMax(zona.top(), punto.y()));
}

#include "moc_ZCDlgPopup.cpp"
