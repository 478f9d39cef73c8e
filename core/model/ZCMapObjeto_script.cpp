#include "core/model/ZCMapObjeto.h"

ZCInfoObjectForScript* ZCMapObjeto::GetObjectInfo() const { return nullptr; }
ZCInfoTableObjectForScript* ZCMapObjeto::GetTableInfo() const { return nullptr; }

void ZCMapObjeto::OlvidaVistasScript()
{
    delete m_infoObjeto.exchange(nullptr);
    delete m_infoTabla.exchange(nullptr);
}
