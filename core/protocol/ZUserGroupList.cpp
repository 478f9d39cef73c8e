/*
 * Adds the groups of another list, where null adds nothing, and offers the class to scripts.
 */
#include "core/protocol/ZUserGroupList.h"

#include "core/script/RegistraClaseScript.h"

void ZUserGroupList::append(ZUserGroupList* pOtherUserGroupList)
{
    if (pOtherUserGroupList)
        Copia(pOtherUserGroupList->GetLista());
}

void registerZUserGroupListClass(QScriptEngine* motor) { RegistraClaseScript<ZUserGroupList>(motor, "ZUserGroupList"); }
