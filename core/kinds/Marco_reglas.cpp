#include "core/kinds/Marco.h"

void GetItemsPropiedadMarco(int, ZCMapObjeto*, ZCEnumList&) {}

void GetIconoMarco(const ZCMapObjeto*, QIcon&) {}
ZCMapObjeto* mapwizard_createMarcoEstandar(ZCMapCaja*, const QString&) { return nullptr; }
ZCMapObjeto* mapwizard_createMenuEstandar(ZCMapCaja*, const QString&) { return nullptr; }
ZCMapObjeto* mapwizard_createToolBarEstandar(ZCMapCaja*, const QString&) { return nullptr; }
