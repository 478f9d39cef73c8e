#include "core/kinds/TuboLista.h"

bool IsVisiblePropiedadTuboLista(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadTuboLista(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadTuboLista(int, ZCMapObjeto*, ZCEnumList&) {}
EMIOrigenDeDatos GetDestinoTuboLista(ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
ZCMapObjeto* GetObjetoPropiedadTuboLista(int, const ZCMapObjeto*) { return nullptr; }

bool EsCampoValidoTuboLista(const ZCMapObjeto*, const ZCMapObjeto*) { return false; }
