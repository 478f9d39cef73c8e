#include "core/kinds/SeccionInforme.h"

void OnInitSeccionInforme(ZCMapObjeto*) {}
bool IsVisiblePropiedadSeccionInforme(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadSeccionInforme(int, ZCMapObjeto*) {}
void GetTablaPropiedadSeccionInforme(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadSeccionInforme(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadSeccionInforme(int, const ZCMapObjeto*) { return nullptr; }

QString GetDescripcionTipoSeccionInforme(const ZCMapObjeto*) { return {}; }
int GetPosAgrupamientoSeccionInforme(const ZCMapObjeto*) { return -1; }
void OrdenaSeccionInforme(const ZCMapObjeto*) {}
int GetAnchoPixelsSeccionInforme(const ZCMapObjeto*, int) { return 0; }
bool SetAnchoPixelsSeccionInforme(ZCMapObjeto*, int, int) { return false; }
int GetAltoPixelsSeccionInforme(const ZCMapObjeto*, int) { return 0; }
bool SetAltoPixelsSeccionInforme(ZCMapObjeto*, int, int) { return false; }
