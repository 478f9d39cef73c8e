#pragma once

#include <QString>

class QFont;
class QWidget;

/// The font with what somebody has chosen in a widget that showed it as `mostrada`, and shows `elegida` now. Widgets
/// show another family than one that this computer lacks, and whole sizes only.
QFont FuenteConCambios(QFont fuente, const QFont& mostrada, const QFont& elegida);
/// Lets the user change a font in Qt's dialog. False when he leaves it.
bool PideFuente(QFont& fuente, QWidget* padre, const QString& titulo = QString());
