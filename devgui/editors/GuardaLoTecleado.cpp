#include "devgui/editors/GuardaLoTecleado.h"

#include <QApplication>
#include <QPointer>
#include <QVector>
#include <QWidget>

void GuardaLoTecleado(QWidget* window)
{
    QWidget* foco = QApplication::focusWidget();
    if (!window || !foco || (foco != window && !window->isAncestorOf(foco)))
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
