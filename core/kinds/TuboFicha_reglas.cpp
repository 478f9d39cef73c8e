#include "core/kinds/TuboFicha.h"

bool IsVisiblePropiedadTuboFicha(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadTuboFicha(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadTuboFicha(int, ZCMapObjeto*, ZCEnumList&) {}
EMIOrigenDeDatos GetDestinoTuboFicha(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }

bool EsCampoValidoTuboFicha(const ZCMapObjeto*, const ZCMapObjeto*) { return false; }
