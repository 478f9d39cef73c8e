#pragma once

#include <QMessageBox>

class QWidget;
class ZCFicha;

/// The one way to ask before a view leaves its record, drops what somebody has written in it, or deletes it:
///
///     if (PreguntaSobreFicha(*this, GetFicha(), tr("La ficha de %1 ha cambiado. ¿Está seguro de cancelarla?"),
///                            QMessageBox::Yes | QMessageBox::No, QMessageBox::No) != QMessageBox::Yes)
///         return false;
///
/// The view comes to the front, from whatever tab or window it lies in; when it closes, the main window goes back to
/// the view that was in use. `%1` in the text becomes the record, with code and name unless it is new; a text without
/// it gets the record above. A view without a record gives null.
QMessageBox::StandardButton PreguntaSobreFicha(QWidget& vista, const ZCFicha* ficha, QString texto,
                                               QMessageBox::StandardButtons botones,
                                               QMessageBox::StandardButton defecto, const QString& titulo = {});

/// Brings what lies on a page, in a dock or in a window within the window to the front. A wizard changes its pages
/// itself. What lies around `dentroDe` stays: people may be at work there.
void TraeAlFrente(QWidget&, const QWidget* dentroDe = nullptr);
/// And gives it the keyboard, so that nobody types where he cannot see it.
void PonFocoALaVista(QWidget*, const QWidget* dentroDe = nullptr);

/// The same instead of a question whether to store what somebody has written, once another version of the solution has
/// come (`ClienteRun::HayQueReabrir`). True when he gives it up; else he may copy it first.
bool PreguntaSiPierdeLoEscrito(QWidget& vista, const ZCFicha* ficha);
