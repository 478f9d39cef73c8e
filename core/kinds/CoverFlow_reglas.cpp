#include "core/kinds/CoverFlow.h"

void OnInitCoverFlow(ZCMapObjeto*) {}
bool IsVisiblePropiedadCoverFlow(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadCoverFlow(int, ZCMapObjeto*) {}
void GetTablaPropiedadCoverFlow(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadCoverFlow(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadCoverFlow(int, const ZCMapObjeto*) { return nullptr; }

void CheckMenupopupCoverFlow(ZCMapObjeto*) {}
