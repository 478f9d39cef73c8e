#pragma once

#include <QString>

/// A file or folder of a bank has another path. What names it follows, also in other boxes; windows hear of it, and
/// undo steps that would bring the old path back end.
void SigueScript(const QString& vieja, const QString& nueva);
