#include "core/kinds/Subcontrol.h"

#include "core/store/ZCMapEstibador.h"

bool IsVisiblePropiedadSubcontrol(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadSubcontrol(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadSubcontrol(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadSubcontrol(int, const ZCMapObjeto*) { return nullptr; }

ZCMapObjeto* GetMapObjetoFormularioSubcontrol(const ZCMapObjeto* o)
{
    return GetEstibador()->GetObjeto(moFormulario, GetFormularioSubcontrol(o));
}
void GetIconoSubControl(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenIconoSubcontrol(const ZCMapObjeto*) { return nullptr; }
EMISizeIconoGeneric GetSizeIconoSubcontrol(const ZCMapObjeto*) { return {}; }
ZCMapObjeto* GetMapFichaExtensionSubcontrol(const ZCMapObjeto*) { return nullptr; }
void GetIDTablaDelSubcontrol(const ZCMapObjeto*, ZCIdentificadorRef&) {}
ZCMapObjeto* GetMapTablaDelSubcontrol(const ZCMapObjeto*) { return nullptr; }
void GetIconoAltaSubControl(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenIconoAltaSubcontrol(const ZCMapObjeto*) { return nullptr; }
void GetIconoBajaSubControl(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenIconoBajaSubcontrol(const ZCMapObjeto*) { return nullptr; }
