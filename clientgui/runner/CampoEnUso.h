#pragma once

class QWidget;

/// In which the user works in the window of a widget: what has the keyboard there or, while a button has it, what had
/// it before. Commands that buttons give are meant for it. Null for none.
QWidget* GetCampoEnUso(const QWidget* enVentanaDe);
/// From now on; every further call does nothing.
void VigilaCampoEnUso();
