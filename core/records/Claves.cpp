#include "core/records/Claves.h"

int CalcularBufferClave(const ZCMapObjeto*, const ZCIdentificadorPrimario&, const QList<ZCDato>&, QByteArray&, E_ModoBus) { return -1; }
int CalcularBufferClaveIC(const ZCMapObjeto*, const QList<ZCDato>&, QByteArray&, E_ModoBus) { return -1; }
