#pragma once

class QFocusEvent;
class QWidget;

/// The keyboard has come to an editor: whether what is typed replaces what is there, as in a cell that opens. Not where
/// somebody was before he looked at another window, nor what he has typed while his own was on its way to the front.
bool SeMarcaAlEntrar(const QWidget*, const QFocusEvent*, bool tecleado);
/// Before: it has left one.
void AnotaSalida(const QWidget*, const QFocusEvent*);
/// Whether it has left for another window or a menu, and comes back: what is half typed stays as it is.
bool VuelveAlEditor(const QFocusEvent*);
/// Whether who has left so goes on somewhere else in its window, as Qt does not tell the editor.
bool SigueEnOtro(const QWidget* editor, const QWidget* conTeclado);
/// Whether people write there: it has the keyboard, or has it again with its window, over which there is a message, a
/// wait or another program now.
bool SeEscribeEn(const QWidget*);
