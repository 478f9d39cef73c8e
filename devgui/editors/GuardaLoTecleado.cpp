#include "devgui/editors/GuardaLoTecleado.h"

#include <QApplication>
#include <QDockWidget>
#include <QPointer>
#include <QVector>
#include <QWidget>

/// Also in a panel that floats, which Qt takes for a window of its own.
static bool EstaEnVentana(const QWidget* widget, const QWidget* window)
{
    while (widget && widget != window && (!widget->isWindow() || qobject_cast<const QDockWidget*>(widget)))
        widget = widget->parentWidget();
    return widget && widget == window;
}

void GuardaLoTecleado(QWidget* window)
{
    QWidget* foco = QApplication::focusWidget();
    if (!EstaEnVentana(foco, window))
        return;                         // who has lost the keyboard has stored already
    QVector<QPointer<QWidget>> despues; // an open cell goes, then its view gets the keyboard
    for (QWidget* w = foco; w; w = w == window ? nullptr : w->parentWidget())
        despues.append(w);
    foco->clearFocus();
    if (QApplication::focusWidget())
        return; // somebody has taken it on purpose
    for (const QPointer<QWidget>& w : qAsConst(despues)) {
        if (w && w->isVisible() && w->isEnabled() && w->focusPolicy() != Qt::NoFocus) {
            w->setFocus();
            return;
        }
    }
}
