#include "core/kinds/Cola.h"

QThread::Priority GetPrioridadQtCola(const ZCMapObjeto*) { return {}; }
