#include "core/model/ZCMapObjeto.h"

void ZCMapObjeto::GetObjetosByContent(const QString&, ZCFoundMapObjetos&, Qt::CaseSensitivity) const {}
