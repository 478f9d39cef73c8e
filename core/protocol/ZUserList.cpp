/*
 * Adds the accounts of another list, where null adds nothing, and sorts by full name.
 */
#include "core/protocol/ZUserList.h"

#include "core/script/RegistraClaseScript.h"

void ZUserList::append(ZUserList* pOtherUserList)
{
    if (pOtherUserList)
        Copia(pOtherUserList->GetLista());
}

void ZUserList::sortByFullName()
{
    // Compared in capitals, so that case does not matter.
    Ordena([](const ZUser& usuario) { return usuario.m_nombreCompleto.toUpper(); });
}

void registerZUserListClass(QScriptEngine* motor) { RegistraClaseScript<ZUserList>(motor, "ZUserList"); }
