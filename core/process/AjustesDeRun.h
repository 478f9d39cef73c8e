#pragma once

#include <functional>

class QSettings;
class QString;

/// Small values that a solution keeps between its runs, in the settings of the user on this computer. A run that is
/// undone or tried again has kept nothing, unless somebody else has written there since.
namespace AjustesDeRun {

/// `cambia` may write the key and what is below it.
void Cambia(QSettings& ajustes, const QString& clave, const std::function<void()>& cambia);

} // namespace AjustesDeRun
