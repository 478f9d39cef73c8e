#include "core/kinds/TablaEstaticaItem.h"

void GetItemsPropiedadTablaEstaticaItem(int, ZCMapObjeto*, ZCEnumList&) {}

const ZCImagen* GetImagenDibujoTablaEstaticaItem(const ZCMapObjeto*) { return nullptr; }
