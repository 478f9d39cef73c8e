#include "basegui/app/ZCVentanas.h"

#include <QScreen>
#include <QWidget>
#include <QWindow>

void ColocaVentanaJuntoA(QWidget* pVentana, const QWidget* pAncla)
{
    // A window that nobody has sized yet takes the size that it will be shown with.
    if (!pVentana->isVisible() && !pVentana->testAttribute(Qt::WA_Resized)) {
        pVentana->adjustSize();
        pVentana->setAttribute(Qt::WA_Resized, false);
    }
    const QRect rectAncla(pAncla->mapToGlobal(QPoint(0, 0)), pAncla->size());
    const QScreen* pScreen = pAncla->screen();
    const QRect pantalla = pScreen ? pScreen->availableGeometry() : rectAncla;
    const QSize size = pVentana->frameGeometry().size();

    int y = rectAncla.bottom() + 1;
    if (y + size.height() > pantalla.bottom() + 1 &&
        rectAncla.top() - pantalla.top() > pantalla.bottom() - rectAncla.bottom())
        y = rectAncla.top() - size.height();
    int x = pAncla->isRightToLeft() ? rectAncla.right() + 1 - size.width() : rectAncla.left();
    x = qMax(pantalla.left(), qMin(x, pantalla.right() + 1 - size.width()));
    y = qMax(pantalla.top(), qMin(y, pantalla.bottom() + 1 - size.height()));
    pVentana->move(x, y);
}

void NoRepitasPulsacionEn(QWidget* pPopup, const QWidget* pAbridor, const QPoint& puntoGlobal)
{
    pPopup->setAttribute(Qt::WA_NoMouseReplay,
                         pAbridor && pAbridor->rect().contains(pAbridor->mapFromGlobal(puntoGlobal)));
}
