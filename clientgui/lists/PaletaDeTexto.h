#pragma once

#include <QPalette>

class ZCColor;

/// With the text colour of an object.
QPalette PaletaDeTexto(QPalette, const ZCColor&);
