#include "core/kinds/InsertarEn.h"

bool IsVisiblePropiedadInsertarEn(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadInsertarEn(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadInsertarEn(int, ZCMapObjeto*, ZCEnumList&) {}

void GetIconoAltaInsertarEn(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenIconoAltaInsertarEn(const ZCMapObjeto*) { return nullptr; }
void GetIconoBajaInsertarEn(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenIconoBajaInsertarEn(const ZCMapObjeto*) { return nullptr; }
