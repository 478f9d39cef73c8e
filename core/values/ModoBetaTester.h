#pragma once

#include <QString>

/// Whether the user's settings switch on a hidden mode. Read once for each mode; any thread may ask.
bool EsModoBetaTester(const QString& modo);
