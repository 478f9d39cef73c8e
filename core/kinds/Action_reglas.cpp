#include "core/kinds/Action.h"

bool IsVisiblePropiedadAction(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadAction(int, ZCMapObjeto*) {}
void GetTablaPropiedadAction(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadAction(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadAction(int, const ZCMapObjeto*) { return nullptr; }

EMIOrigenDeDatos GetOrigenAction(const ZCMapObjeto*, ZCIdentificadorRef&) { return {}; }
QString GetDescripcionOrigenAction(const ZCMapObjeto*) { return {}; }
void GetIconoAction(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenIconoAction(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetMapCampoComandoAction(const ZCMapObjeto*) { return nullptr; }
void GetIdObjetosAction(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&) {}
void SetIdObjetosAction(ZCMapObjeto*, const QList<ZCIdentificadorTotal>&) {}
