#include "core/kinds/EventoConnect.h"

bool IsVisiblePropiedadEventoConnect(int, ZCMapObjeto*) { return true; }
void GetItemsPropiedadEventoConnect(int, ZCMapObjeto*, ZCEnumList&) {}
ZCMapObjeto* GetObjetoPropiedadEventoConnect(int, const ZCMapObjeto*) { return nullptr; }

void AddSignal(EMISignalEventoConnect, ZCEnumList&) {}
void AddSignalGroup(ESignalsGroups, ZCEnumList&) {}
void GetSignalsDisponibles(const ZCMapObjeto*, ZCEnumList&) {}
void GetSignalsDisponiblesPVC(const ZCMapObjeto*, ZCEnumList&) {}
void GetSignalsDisponiblesControl(const ZCMapObjeto*, ZCEnumList&) {}
