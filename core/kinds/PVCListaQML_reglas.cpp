#include "core/kinds/PVCListaQML.h"

bool IsVisiblePropiedadPVCListaQML(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadPVCListaQML(int, ZCMapObjeto*) {}
void GetTablaPropiedadPVCListaQML(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadPVCListaQML(int, ZCMapObjeto*, ZCEnumList&) {}

void CheckMenupopupPVCListaQML(ZCMapObjeto*) {}
