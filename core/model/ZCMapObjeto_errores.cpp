#include "core/model/ZCMapObjeto.h"

bool ZCMapObjeto::GetErrores(ZCMapErrorInfo*) const { return false; }
bool ZCMapObjeto::IsObjetoVisible(EMITipoMapObjeto, const ZCIdentificadorRef&) const { return false; }
