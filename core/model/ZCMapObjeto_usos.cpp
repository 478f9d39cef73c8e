#include "core/model/ZCMapObjeto.h"

#include "core/values/ZCIdentificadorTotalConUsos.h"

bool ZCMapObjeto::UsasElScript(const QString&) const { return false; }
bool ZCMapObjeto::UsasElObjeto(const ZCIdentificadorTotal&) const { return false; }
bool ZCMapObjeto::UsasElObjeto(const ZCIdentificadorTotal&, ZCIdentificadorTotalConUsos&) const { return false; }
bool ZCMapObjeto::UsasElObjeto(const ZCMapObjeto*) const { return false; }
bool ZCMapObjeto::UsasElObjeto(const ZCMapObjeto*, ZCIdentificadorTotalConUsos&) const { return false; }
void ZCMapObjeto::GetObjetosQueUsas(QList<ZCIdentificadorTotal>&) const {}
void ZCMapObjeto::GetObjetosQueUsas(QList<ZCIdentificadorTotalConUsos>&) const {}
void ZCMapObjeto::GetObjetosQueUsas(EMITipoMapObjeto, QList<ZCIdentificadorRef>&) const {}
void ZCMapObjeto::GetObjetosQueUsasDeTuCaja(QList<ZCIdentificadorTotal>&) const {}
