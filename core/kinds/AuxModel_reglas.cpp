#include "core/kinds/AuxModel.h"

bool IsVisiblePropiedadAuxModel(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadAuxModel(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadAuxModel(int, ZCMapObjeto*, ZCEnumList&) {}

ZCMapObjeto* GetProcesoAuxModel(const ZCMapObjeto*) { return nullptr; }
