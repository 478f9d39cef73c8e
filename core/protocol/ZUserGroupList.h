#pragma once

#include "core/protocol/ListaPorCodigo.h"
#include "core/protocol/ZUserGroup.h"

/// Groups of users, for scripts.
class ZUserGroupList : public QObject, public ListaPorCodigo<ZUserGroup>
{
    Q_OBJECT
public:
    /// A new group at the end of the list, to be filled.
    ZUserGroup* newUserGroup() { return Nuevo(); }

public slots:
    int size() const { return GetLista().size(); }
    // Copies. A group without a code, and one that is here already, are left out.
    void append(ZUserGroup* pUserGroupToAdd) { Copia({pUserGroupToAdd}); }
    void append(ZUserGroupList* pOtherUserGroupList);
    void append(void*) {} ///< a script's null
    /// The list keeps it. Null outside the list.
    QObject* getAt(int nIndex) const { return GetLista().value(nIndex); }
    void removeAt(int nIndex) { Quita(nIndex); }
    void removeAll() { Vacia(); }
    void sortById() { OrdenaPorCodigo(); }
    void sortByName() { OrdenaPorNombre(); }
};

/// Offers the class to the scripts of an engine.
void registerZUserGroupListClass(QScriptEngine*);
