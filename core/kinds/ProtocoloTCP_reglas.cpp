#include "core/kinds/ProtocoloTCP.h"

void OnInitProtocoloTCP(ZCMapObjeto*) {}

ZCMapObjeto* CrearIntercomunicadorProtocoloTCP(ZCMapObjeto*, EMITipoIntercomunicador) { return nullptr; }
ZCMapObjeto* GetIntercomunicadorProtocoloTCP(const ZCMapObjeto*, EMITipoIntercomunicador) { return nullptr; }
