#pragma once

#include "basegui/editors/ZCLetras.h"

class ZCMapObjeto;

/// What the editors of a field let people write; all for a field that is no text, and for none.
ZCLetras LetrasDeCampo(const ZCMapObjeto* campo);
