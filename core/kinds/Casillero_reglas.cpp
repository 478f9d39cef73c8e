#include "core/kinds/Casillero.h"

void OnInitCasillero(ZCMapObjeto*) {}
bool IsVisiblePropiedadCasillero(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadCasillero(int, ZCMapObjeto*) {}
void GetItemsPropiedadCasillero(int, ZCMapObjeto*, ZCEnumList&) {}

void CheckMenupopupCasillero(ZCMapObjeto*) {}
