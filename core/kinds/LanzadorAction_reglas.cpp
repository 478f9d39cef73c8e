#include "core/kinds/LanzadorAction.h"

void OnInitLanzadorAction(ZCMapObjeto*) {}
bool IsVisiblePropiedadLanzadorAction(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadLanzadorAction(int, ZCMapObjeto*, ZCEnumList&) {}

bool TienesMapObjetoEnAlgunLanzadorAction(const ZCMapObjeto*, const ZCMapObjeto*) { return false; }
bool TienesMenuStockEnAlgunLanzadorAction(const ZCMapObjeto*, EMIMenuStockLanzadorAction) { return false; }
