#pragma once

#include <QSize>

class QPoint;
class QWidget;

/// As much of a size as the screen of a window has room for, with a frame around it.
QSize CabeEnPantalla(const QWidget* ventana, const QSize& size);
/// The size of a main window that nobody has arranged yet. Where the screen has no room for it, the window takes it
/// all.
void PonPrimerTamano(QWidget* ventana, const QSize& size);
/// A window whose place has been restored, perhaps that on a larger screen, lies on the one that there is.
void TraeAPantalla(QWidget* ventana);

/// Puts a window below a widget, above it when there is more room there, and always wholly on the widget's screen. It
/// does not cover the widget: where the room is too low, so is the window, until it is put somewhere else.
void ColocaVentanaJuntoA(QWidget* ventana, const QWidget* ancla);

/// For a pop-up that a press at a point of the screen is about to close: a press on the widget that opened it only
/// closes it, and does not open it again.
void NoRepitasPulsacionEn(QWidget* popup, const QWidget* abridor, const QPoint& puntoGlobal);
