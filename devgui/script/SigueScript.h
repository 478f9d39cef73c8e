#pragma once

#include <QString>

/// A file or folder of a bank has another path. What names it follows, also in other boxes; windows hear of it, and
/// undo steps that would bring the old path back end. Waits for boxes that somebody else is editing; the user can give
/// that up, and is told which of them go on naming the old path.
void SigueScript(const QString& vieja, const QString& nueva);
