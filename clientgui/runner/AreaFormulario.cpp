#include "clientgui/runner/AreaFormulario.h"

#include <QApplication>
#include <QPointer>
#include <QPushButton>

#include <utility>

AreaFormulario::AreaFormulario(QWidget* formulario, QWidget* padre) : QScrollArea(padre)
{
    setWidgetResizable(true);
    setFrameShape(NoFrame);
    setFocusPolicy(Qt::NoFocus);
    setWidget(formulario);
    setFocusProxy(formulario);
    // Not the widgets of the signal: whoever hears of it first may store a row and wait, and its cell goes meanwhile.
    connect(qApp, &QApplication::focusChanged, this, [this, ultimo = QPointer<QWidget>()]() mutable {
        QWidget* ahora = QApplication::focusWidget();
        const QPointer<QWidget> antes = std::exchange(ultimo, ahora);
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
