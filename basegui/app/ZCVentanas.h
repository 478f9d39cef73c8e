#pragma once

class QPoint;
class QWidget;

/// Puts a window below a widget, above it when there is more room there, and always wholly on the widget's screen.
void ColocaVentanaJuntoA(QWidget* ventana, const QWidget* ancla);

/// For a pop-up that a press at a point of the screen is about to close: a press on the widget that opened it only
/// closes it, and does not open it again.
void NoRepitasPulsacionEn(QWidget* popup, const QWidget* abridor, const QPoint& puntoGlobal);
