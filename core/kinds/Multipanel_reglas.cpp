#include "core/kinds/Multipanel.h"

void OnInitMultipanel(ZCMapObjeto*) {}
bool IsVisiblePropiedadMultipanel(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadMultipanel(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadMultipanel(int, ZCMapObjeto*, ZCEnumList&) {}

const ZCImagen* GetImagenFondoMultipanel(const ZCMapObjeto*) { return nullptr; }
