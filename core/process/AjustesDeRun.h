#pragma once

#include <functional>

class QSettings;
class QString;

/// Small values that a solution keeps between its runs, in the settings of the user on this computer. A run that is
/// undone or tried again has kept nothing, unless somebody else has written there since, or something has left that
/// does not come back: by what it has kept it knows not to send that again.
namespace AjustesDeRun {

/// `cambia` may write the key and what is below it.
void Cambia(QSettings& ajustes, const QString& clave, const std::function<void()>& cambia);

} // namespace AjustesDeRun
