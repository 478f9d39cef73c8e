#include "core/kinds/TitanBand.h"

void OnInitTitanBand(ZCMapObjeto*) {}
bool IsVisiblePropiedadTitanBand(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadTitanBand(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadTitanBand(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadTitanBand(int, const ZCMapObjeto*) { return nullptr; }

ZCMapObjeto* GetMapParentBandTitanBand(const ZCMapObjeto*) { return nullptr; }
