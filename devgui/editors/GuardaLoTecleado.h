#pragma once

class QWidget;

/// Takes the keyboard from the open cell, text or drawing of a window, so that what was typed or drawn there is stored,
/// and gives it back. Called before programs save, undo or close. The window may be gone afterwards.
void GuardaLoTecleado(QWidget* window);
