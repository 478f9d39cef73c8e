#pragma once

#include "core/protocol/ListaPorCodigo.h"
#include "core/protocol/ZUser.h"

/// Accounts, for scripts.
class ZUserList : public QObject, public ListaPorCodigo<ZUser>
{
    Q_OBJECT
public:
    /// A new user at the end of the list, to be filled.
    ZUser* newUser() { return Nuevo(); }

public slots:
    int size() const { return GetLista().size(); }
    // Copies. An account without a code, and one that is here already, are left out.
    void append(ZUser* pUserToAdd) { Copia({pUserToAdd}); }
    void append(ZUserList* pOtherUserList);
    void append(void*) {} ///< a script's null
    /// The list keeps it. Null outside the list.
    QObject* getAt(int nIndex) const { return GetLista().value(nIndex); }
    void removeAt(int nIndex) { Quita(nIndex); }
    void removeAll() { Vacia(); }
    void sortById() { OrdenaPorCodigo(); }
    void sortByName() { OrdenaPorNombre(); }
    void sortByFullName();
};

/// Offers the class to the scripts of an engine.
void registerZUserListClass(QScriptEngine*);
