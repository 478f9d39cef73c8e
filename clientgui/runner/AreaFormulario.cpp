#include "clientgui/runner/AreaFormulario.h"

#include <QApplication>

AreaFormulario::AreaFormulario(QWidget* formulario, QWidget* padre) : QScrollArea(padre)
{
    setWidgetResizable(true);
    setFrameShape(NoFrame);
    setFocusPolicy(Qt::NoFocus);
    setWidget(formulario);
    setFocusProxy(formulario);
    connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, QWidget* ahora) {
        // What is clicked on is in sight, and must not move away below the mouse.
        if (ahora && QApplication::mouseButtons() == Qt::NoButton && widget() && widget()->isAncestorOf(ahora))
            ensureWidgetVisible(ahora);
    });
}

QSize AreaFormulario::sizeHint() const { return widget() ? widget()->sizeHint() : QScrollArea::sizeHint(); }
