#include "core/kinds/Arbol.h"

void OnInitArbol(ZCMapObjeto*) {}
bool IsVisiblePropiedadArbol(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadArbol(int, ZCMapObjeto*) {}
void GetItemsPropiedadArbol(int, ZCMapObjeto*, ZCEnumList&) {}

void CheckMenupopupArbol(ZCMapObjeto*) {}
