#include "core/kinds/Cola.h"

void GetItemsPropiedadCola(int, ZCMapObjeto*, ZCEnumList&) {}

QThread::Priority GetPrioridadQtCola(const ZCMapObjeto*) { return {}; }
