/*
 * Fits windows to the screen: first sizes, restored places, and pop-ups beside a widget. The room
 * is the available area of the screen, without taskbars. ColocaVentanaJuntoA may lower a window,
 * and notes the former height in a property of that window, so that its next call can undo the
 * cut.
 */
#include "basegui/app/ZCVentanas.h"

#include <QGuiApplication>
#include <QScreen>
#include <QWidget>
#include <QWindow>

/// The screen on which a window lies or, before it is shown, that of its parent.
static const QScreen* PantallaDe(const QWidget* ventana)
{
    const QWidget* padre = ventana->parentWidget();
    const QScreen* pantalla = ventana->windowHandle() || !padre ? ventana->screen() : padre->screen();
    return pantalla ? pantalla : QGuiApplication::primaryScreen();
}

QSize CabeEnPantalla(const QWidget* ventana, const QSize& size)
{
    if (QGuiApplication::platformName() == QLatin1String("offscreen"))
        return size;           // its screen has no edge that anybody sees
    // An available area of 1280 x 720 leaves 1270 x 680 for the contents.
    const QSize marco(10, 40); // desktops tell it when the window is there
    return size.boundedTo(PantallaDe(ventana)->availableSize() - marco);
}

void PonPrimerTamano(QWidget* ventana, const QSize& size)
{
    const QSize cabe = CabeEnPantalla(ventana, size);
    ventana->resize(cabe);
    // A cut in one direction is enough: 1400 x 600 on that screen becomes 1270 x 600, which
    // differs, so the window is maximised.
    if (cabe != size)
        ventana->setWindowState(ventana->windowState() | Qt::WindowMaximized);
}

void TraeAPantalla(QWidget* ventana)
{
    const QRect pantalla = PantallaDe(ventana)->availableGeometry();
    if (QGuiApplication::platformName() == QLatin1String("offscreen") || ventana->isMaximized() ||
        pantalla.contains(ventana->frameGeometry()))
        return;
    if (ventana->size().boundedTo(pantalla.size()) != ventana->size())
        ventana->resize(CabeEnPantalla(ventana, ventana->size()));
    const QSize size = ventana->frameGeometry().size();
    // QRect's right() is the last pixel inside, hence the + 1. The qMax keeps the upper bound from
    // falling below the lower one when the frame is larger than the screen; the window then starts
    // at the left or top edge.
    ventana->move(qBound(pantalla.left(), ventana->x(), qMax(pantalla.left(), pantalla.right() + 1 - size.width())),
                  qBound(pantalla.top(), ventana->y(), qMax(pantalla.top(), pantalla.bottom() + 1 - size.height())));
}

/// The height of a window, 0 for that of its contents, and the lower one that it has for now.
static const char* const propiedadAltos = "altos";

void ColocaVentanaJuntoA(QWidget* ventana, const QWidget* ancla)
{
    const QSize altos = ventana->property(propiedadAltos).toSize();
    // The earlier cut is undone only while the height is still the one it left; a window resized
    // since then keeps its size.
    if (altos.isValid() && ventana->height() == altos.height() && !ventana->isVisible()) {
        ventana->resize(ventana->width(), qMax(altos.width(), altos.height()));
        // A noted height of 0 clears the attribute, so the window counts as unsized and is
        // measured by its contents again below.
        ventana->setAttribute(Qt::WA_Resized, altos.width());
    }
    const bool deContenido = !ventana->isVisible() && !ventana->testAttribute(Qt::WA_Resized);
    // A window that nobody has sized yet takes the size that it will be shown with.
    if (deContenido) {
        ventana->ensurePolished();
        // Qt's own adjustSize() cuts it at two thirds of the screen.
        const QScreen* monitor = ancla->screen();
        ventana->resize(monitor ? ventana->sizeHint().boundedTo(monitor->availableSize()) : ventana->sizeHint());
        // The resize has set this attribute; cleared, it lets the next call measure the contents
        // afresh.
        ventana->setAttribute(Qt::WA_Resized, false);
    }
    const QRect rectAncla(ancla->mapToGlobal(QPoint(0, 0)), ancla->size());
    const QScreen* monitor = ancla->screen();
    const QRect pantalla = monitor ? monitor->availableGeometry() : rectAncla;
    // The larger of the rooms above and below. On a screen with rows 0 to 999 and a widget on rows
    // 600 to 629 these are 600 and 370, so a frame 700 high is 100 too high.
    const int sitio = qMax(rectAncla.top() - pantalla.top(), pantalla.bottom() - rectAncla.bottom());
    const int sobra = ventana->frameGeometry().height() - sitio;
    if (sobra > 0) {
        // A visible window that was cut before keeps its first noted height, or a second cut would
        // replace the full height with a lowered one.
        const int entero = ventana->isVisible() && altos.isValid() ? altos.width()
                           : deContenido                           ? 0
                                                                   : ventana->height();
        ventana->resize(ventana->width(), qMax(ventana->height() - sobra, ventana->minimumSizeHint().height()));
        ventana->setProperty(propiedadAltos, QSize(entero, ventana->height()));
    }
    const QSize size = ventana->frameGeometry().size();

    int y = rectAncla.bottom() + 1;
    // Above only if it does not fit below and there is more room above: with the widget on rows
    // 600 to 629, a frame 400 high would end at 1030, so it goes to y 200.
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
    // Written on every call, so a press elsewhere also resets what an earlier press had set.
    popup->setAttribute(Qt::WA_NoMouseReplay, abridor && abridor->rect().contains(abridor->mapFromGlobal(puntoGlobal)));
}
