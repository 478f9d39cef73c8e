#include "core/kinds/Menu.h"

void GetItemsPropiedadMenu(int, ZCMapObjeto*, ZCEnumList&) {}

void GetIconoMenu(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenIconoMenu(const ZCMapObjeto*) { return nullptr; }
