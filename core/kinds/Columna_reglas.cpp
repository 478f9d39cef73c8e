#include "core/kinds/Columna.h"

void OnInitColumna(ZCMapObjeto*) {}
bool IsVisiblePropiedadColumna(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadColumna(int, ZCMapObjeto*) {}
void GetTablaPropiedadColumna(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadColumna(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadColumna(int, const ZCMapObjeto*) { return nullptr; }

int GetResizeModeQtColumna(const ZCMapObjeto*) { return 0; }
bool EsPieActivoColumnaRejilla(const ZCMapObjeto*) { return false; }
EMITipoEditorColumna CalculaTipoEditorCuerpoColumna(const ZCMapObjeto*) { return edcNinguno; }
EMITipoEditorColumna CalculaTipoEditorDefaultCuerpoColumna(const ZCMapObjeto*) { return edcNinguno; }
ZCMapObjeto* GetMapCampoContenidoColumna(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetMapCampoIconoColumna(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetCampoPunteroContenidoColumna(const ZCMapObjeto*, ZCIdentificadorPrimario*) { return nullptr; }
unsigned int CalculaAnchoContenidoColumna(const ZCMapObjeto*) { return 0; }
