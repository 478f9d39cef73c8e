#include "core/kinds/Historico.h"

void PostSetPropiedadHistorico(int, ZCMapObjeto*) {}
void GetTablaPropiedadHistorico(int, ZCMapObjeto*, ZCIdentificadorRef&) {}
void GetItemsPropiedadHistorico(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadHistorico(int, const ZCMapObjeto*) { return nullptr; }

QString GetIDLegibleTablaHistorico(const ZCMapObjeto*) { return {}; }
