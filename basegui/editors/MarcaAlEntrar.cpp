/*
 * Reads from the reasons of focus events whether somebody arrives at an editor or comes back to
 * it. `AnotaSalida` has to run when the focus leaves, because `SeMarcaAlEntrar` looks at its note
 * at the next arrival.
 */
#include "basegui/editors/MarcaAlEntrar.h"

#include <QFocusEvent>
#include <QMenuBar>

/// Their window has lost the keyboard, and they have it again with that.
static const char* const propiedadVuelve = "vuelveConLaVentana";

bool SeMarcaAlEntrar(const QWidget* editor, const QFocusEvent* evento, bool tecleado)
{
    // `setFocus()` without a reason gives the first of these; Tab and the mouse give others, and
    // the answer is false.
    return evento->reason() == Qt::OtherFocusReason || (evento->reason() == Qt::ActiveWindowFocusReason && !tecleado &&
                                                        !editor->property(propiedadVuelve).toBool());
}

void AnotaSalida(const QWidget* editor, const QFocusEvent* evento)
{
    // Written at each departure, so a later one for another reason clears the note.
    const_cast<QWidget*>(editor)->setProperty(propiedadVuelve, evento->reason() == Qt::ActiveWindowFocusReason);
}

bool VuelveAlEditor(const QFocusEvent* evento)
{
    const Qt::FocusReason razon = evento->reason();
    return razon == Qt::ActiveWindowFocusReason || razon == Qt::PopupFocusReason || razon == Qt::MenuBarFocusReason;
}

bool SigueEnOtro(const QWidget* editor, const QWidget* conTeclado)
{
    // Menu bars are left out because they hold the keyboard only for a while.
    return conTeclado && conTeclado->window() == editor->window() && !editor->hasFocus() &&
           !qobject_cast<const QMenuBar*>(conTeclado);
}

bool SeEscribeEn(const QWidget* editor)
{
    // The window remembers the last widget of the chain of proxies, not the editor that passes the
    // focus on.
    const QWidget* conTeclado = editor;
    while (conTeclado->focusProxy())
        conTeclado = conTeclado->focusProxy();
    return editor->isActiveWindow() ? editor->hasFocus() : editor->window()->focusWidget() == conTeclado;
}
