#pragma once

class QWidget;

/// Puts a window below a widget, above it when there is more room there, and always wholly on the widget's screen.
void ColocaVentanaJuntoA(QWidget* pVentana, const QWidget* pAncla);
