#include "basegui/app/ZCVentanas.h"

#include <QScreen>
#include <QWidget>
#include <QWindow>

void ColocaVentanaJuntoA(QWidget* ventana, const QWidget* ancla)
{
    // A window that nobody has sized yet takes the size that it will be shown with.
    if (!ventana->isVisible() && !ventana->testAttribute(Qt::WA_Resized)) {
        ventana->ensurePolished();
        // Qt's own adjustSize() cuts it at two thirds of the screen.
        const QScreen* monitor = ancla->screen();
        ventana->resize(monitor ? ventana->sizeHint().boundedTo(monitor->availableSize()) : ventana->sizeHint());
        ventana->setAttribute(Qt::WA_Resized, false);
    }
    const QRect rectAncla(ancla->mapToGlobal(QPoint(0, 0)), ancla->size());
    const QScreen* monitor = ancla->screen();
    const QRect pantalla = monitor ? monitor->availableGeometry() : rectAncla;
    const QSize size = ventana->frameGeometry().size();

    int y = rectAncla.bottom() + 1;
    if (y + size.height() > pantalla.bottom() + 1 &&
        rectAncla.top() - pantalla.top() > pantalla.bottom() - rectAncla.bottom())
        y = rectAncla.top() - size.height();
    int x = ancla->isRightToLeft() ? rectAncla.right() + 1 - size.width() : rectAncla.left();
    x = qMax(pantalla.left(), qMin(x, pantalla.right() + 1 - size.width()));
    y = qMax(pantalla.top(), qMin(y, pantalla.bottom() + 1 - size.height()));
    ventana->move(x, y);
}

void NoRepitasPulsacionEn(QWidget* popup, const QWidget* abridor, const QPoint& puntoGlobal)
{
    popup->setAttribute(Qt::WA_NoMouseReplay, abridor && abridor->rect().contains(abridor->mapFromGlobal(puntoGlobal)));
}
