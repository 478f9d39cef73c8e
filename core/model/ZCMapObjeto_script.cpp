/*
 * Hands scripts two views of a map object, each held in a pointer field that OlvidaVistasScript
 * swaps for null before deleting, so a repeat call deletes nothing.
 */
#include "core/model/ZCMapObjeto.h"
#include "core/script/VistaScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"

ZCInfoObjectForScript* ZCMapObjeto::GetObjectInfo() const
{
    return VistaScript<ZCInfoObjectForScript>(m_infoObjeto, this);
}

ZCInfoTableObjectForScript* ZCMapObjeto::GetTableInfo() const
{
    return VistaScript<ZCInfoTableObjectForScript>(m_infoTabla, this);
}

void ZCMapObjeto::OlvidaVistasScript()
{
    delete m_infoObjeto.exchange(nullptr);
    delete m_infoTabla.exchange(nullptr);
}
