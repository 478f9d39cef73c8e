#include "core/kinds/TitanCol.h"

void OnInitTitanCol(ZCMapObjeto*) {}
bool IsVisiblePropiedadTitanCol(int, ZCMapObjeto*) { return true; }
void GetTablaPropiedadTitanCol(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadTitanCol(int, ZCMapObjeto*, ZCEnumList&) {}
bool IsEnableAltaTipoSubObjetoTitanCol(const ZCMapObjeto*, EMITipoMapObjeto) { return true; }
ZCMapObjeto* GetObjetoPropiedadTitanCol(int, const ZCMapObjeto*) { return nullptr; }

void GetIconoHeaderTitanCol(const ZCMapObjeto*, QIcon&) {}
const ZCImagen* GetImagenHeaderTitanCol(const ZCMapObjeto*) { return nullptr; }
ZCMapObjeto* GetCampoPunteroContenidoTitanCol(const ZCMapObjeto*, ZCIdentificadorPrimario*) { return nullptr; }
ZCMapObjeto* GetMapParentBandTitanCol(const ZCMapObjeto*) { return nullptr; }
void GetIdObjetosTitanCol(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&) {}
void SetIdObjetosTitanCol(ZCMapObjeto*, const QList<ZCIdentificadorTotal>&) {}
ZCMapObjeto* GetMapObjetoPVCFinalTitanCol(const ZCMapObjeto*) { return nullptr; }
