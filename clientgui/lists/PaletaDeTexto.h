#pragma once

#include <QPalette>

class ZCColor;

/// The palette with the text colour of an object.
QPalette PaletaDeTexto(QPalette, const ZCColor&);
