#pragma once

class QFocusEvent;
class QWidget;

/// The keyboard has come to an editor: whether what is typed replaces what is there, as in a cell that opens. Not where
/// somebody was before he looked at another window.
bool SeMarcaAlEntrar(const QWidget*, const QFocusEvent*);
/// Before: it has left one.
void AnotaSalida(const QWidget*, const QFocusEvent*);
