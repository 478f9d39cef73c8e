#include "clientgui/runner/AreaFormulario.h"

#include <QApplication>
#include <QPushButton>

AreaFormulario::AreaFormulario(QWidget* formulario, QWidget* padre) : QScrollArea(padre)
{
    setWidgetResizable(true);
    setFrameShape(NoFrame);
    setFocusPolicy(Qt::NoFocus);
    setWidget(formulario);
    setFocusProxy(formulario);
    connect(qApp, &QApplication::focusChanged, this, [this](QWidget* antes, QWidget* ahora) {
        // What is clicked on is in sight, and must not move away below the mouse.
        if (!ahora || QApplication::mouseButtons() != Qt::NoButton || !widget() || !widget()->isAncestorOf(ahora))
            return;
        // A page that opens with a button ready for Return begins at its top all the same.
        const bool deDentro = antes && widget()->isAncestorOf(antes) && !antes->isAncestorOf(ahora);
        if (deDentro || !qobject_cast<QPushButton*>(ahora))
            ensureWidgetVisible(ahora);
    });
}

QSize AreaFormulario::sizeHint() const
{
    return widget() ? widget()->sizeHint().expandedTo(widget()->minimumSizeHint()) : QScrollArea::sizeHint();
}
