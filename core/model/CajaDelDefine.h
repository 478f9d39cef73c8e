#pragma once

#include <QString>

class ZCMapCaja;

/// Boxes define palettes and fonts, and the project names them as "box:name". The loaded box of such a text, and the
/// name in it; null when the text is no define or its box is not loaded.
ZCMapCaja* CajaDelDefine(const QString& define, QString& nombre);
