#include "core/kinds/Rejilla.h"

void OnInitRejilla(ZCMapObjeto*) {}
bool IsVisiblePropiedadRejilla(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadRejilla(int, ZCMapObjeto*) {}
void GetItemsPropiedadRejilla(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadRejilla(int, ZCMapObjeto*) {}

int GetNumeroColumnaRejilla(const ZCMapObjeto*) { return -1; }
void CheckMenupopupRejilla(ZCMapObjeto*) {}
