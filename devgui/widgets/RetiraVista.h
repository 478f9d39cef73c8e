#pragma once

class QWidget;

/// Takes a view away, in which somebody may be at work. It is not seen any more, and its timers stop; it is deleted as
/// soon as the loop of events of its window is the innermost one again. Until then whoever has opened a dialog or let
/// events through finds it as he has left it.
void RetiraVista(QWidget* vista);

/// Whether the loop of events of its window is the innermost one: no run stands still in the middle, and neither a menu
/// nor a dialog is open.
bool EstaEnReposo(const QWidget* vista);

/// A window with views that runs a loop of its own has its depth in this property (`NivelDeSucesos`).
constexpr const char* propiedadNivel = "nivelDeSucesos";
