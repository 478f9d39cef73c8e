#include "basegui/app/ZCVentanas.h"

#include <QScreen>
#include <QWidget>
#include <QWindow>

void ColocaVentanaJuntoA(QWidget* pVentana, const QWidget* pAncla)
{
    const QRect rectAncla(pAncla->mapToGlobal(QPoint(0, 0)), pAncla->size());
    const QScreen* pScreen = pAncla->screen();
    const QRect pantalla = pScreen ? pScreen->availableGeometry() : rectAncla;
    const QSize size = pVentana->isVisible() ? pVentana->frameGeometry().size()
                                             : pVentana->size().expandedTo(pVentana->minimumSizeHint());

    int y = rectAncla.bottom() + 1;
    if (y + size.height() > pantalla.bottom() + 1 && rectAncla.top() - pantalla.top() > pantalla.bottom() - rectAncla.bottom())
        y = rectAncla.top() - size.height();
    int x = pAncla->isRightToLeft() ? rectAncla.right() + 1 - size.width() : rectAncla.left();
    x = qMax(pantalla.left(), qMin(x, pantalla.right() + 1 - size.width()));
    y = qMax(pantalla.top(), qMin(y, pantalla.bottom() + 1 - size.height()));
    pVentana->move(x, y);
}
