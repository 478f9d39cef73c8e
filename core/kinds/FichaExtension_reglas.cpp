#include "core/kinds/FichaExtension.h"

bool IsVisiblePropiedadFichaExtension(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadFichaExtension(int, ZCMapObjeto*, ZCEnumList&) {}
void AutoCalculaPropiedadFichaExtension(int, ZCMapObjeto*) {}
ZCMapObjeto* GetObjetoPropiedadFichaExtension(int, const ZCMapObjeto*) { return nullptr; }

bool SetCampoPunteroFichaExtension(ZCMapObjeto*, const ZCIdentificadorPrimario&) { return false; }
ZCMapObjeto* GetMapCampoPunteroFichaExtension(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetTablaDelFormularioDeLaFichaExtension(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetTablaFichaExtension(const ZCMapObjeto*) { return nullptr; }
bool EsPreFichaExtensionOnOperacion(const ZCMapObjeto*, int) { return false; }
bool hayPermisoOperacionFichaExtension(const ZCMapObjeto*, int, int) { return false; }
ZCMapObjeto* CreateFichaExtensionParaFormularioDeTablaExtension(ZCMapObjeto*) { return nullptr; }
