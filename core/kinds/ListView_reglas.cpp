#include "core/kinds/ListView.h"

void OnInitListView(ZCMapObjeto*) {}
bool IsVisiblePropiedadListView(int, ZCMapObjeto*) { return true; }
void PostSetPropiedadListView(int, ZCMapObjeto*) {}
void GetTablaPropiedadListView(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadListView(int, ZCMapObjeto*, ZCEnumList&) {}

ZCMapObjeto* GetMapDibujoIconoVacioListView(const ZCMapObjeto*) { return nullptr; }
QSize GetQtSizeIconoListView(const ZCMapObjeto*) { return {}; }
void CheckMenupopupListView(ZCMapObjeto*) {}
