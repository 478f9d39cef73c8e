/*
 * Lets scripts manage users, groups and solutions on the server of one session. Each method first
 * turns away arguments that cannot work, with an error code and without a call. The rest goes
 * through `Pide`, which adds server and session, makes the remote call and translates its error
 * for the script. Calls that change something go through `Cambia`, which also notes that something
 * has been done. A method that returns false leaves its reason in the last error code.
 */
#include "clientgui/session/ZServerAdmin_Client.h"

#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/process/ZCProcesador.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZUserGroupList.h"
#include "core/protocol/ZUserList.h"
#include "core/values/ErroresZatp.h"

ZServerAdmin_Client::ZServerAdmin_Client(ZCMainSucursalRun* sucursal) : ZServerAdmin(sucursal), m_sucursal(sucursal) {}

ZServerAdmin_Client::~ZServerAdmin_Client()
{
    // Another instance may have become the one for scripts since, and its registration must stay.
    if (GetServerAdminForJavaScript() == this)
        SetServerAdminForJavaScript(nullptr);
}

bool ZServerAdmin_Client::Niega(int codigo)
{
    setLastErrorCode(codigo);
    return false;
}

template<class F, class... A>
bool ZServerAdmin_Client::Pide(const Codigos& codigos, F f, A&&... datos)
{
    unsigned short error = 0;
    // Server and session go first and `&error` last, so a remote function must take its own
    // arguments in between. They are passed as lvalues, which lets the call fill the caller's
    // objects.
    if (f(m_sucursal->GetServidor(), m_sucursal->GetEnganche(), datos..., &error)) {
        setLastErrorCode(ErrorNone);
        return true;
    }
    switch (error) {
    // A failed call that left the error at 0 never got an answer. The script then sees false
    // together with `ErrorNone`, so the code alone does not prove success.
    case ErrorZatp::OK: return Niega(ErrorNone); // there was no link, which the user has been told
    case ErrorZatp::errorYaExiste: return Niega(codigos.yaExiste);
    case ErrorZatp::errorNoExiste: return Niega(codigos.noExiste);
    case ErrorZatp::errorUsuarioPassword: return Niega(codigos.password);
    default: return Niega(ErrorServerConnection);
    }
}

/// No transaction takes it back.
template<class F, class... A>
bool ZServerAdmin_Client::Cambia(const Codigos& codigos, F f, A&&... datos)
{
    // Only a change that the server confirmed is noted; a failed one leaves no trace in the
    // processor.
    if (!Pide(codigos, f, datos...))
        return false;
    ZCProcesador::AnotaHecho();
    return true;
}

// Accounts

bool ZServerAdmin_Client::addUser(ZUser* pUser)
{
    // A new user must not have an id yet. One with id 7, say, is refused as already existing, and
    // a null pointer as not found.
    if (!pUser || pUser->id())
        return Niega(pUser ? ErrorUserAlreadyExist : ErrorUserNotFound);
    return Cambia({ErrorUserAlreadyExist}, RemotoAdminAddUsuario, *pUser);
}

bool ZServerAdmin_Client::delUser(ZUser* pUser)
{
    if (!pUser || !pUser->id())
        return Niega(ErrorUserNotFound);
    // The braces fill `Codigos` in the order exists, does not exist, password. The first place is
    // given only to reach the second; the password keeps its default.
    return Cambia(
        {ErrorServerConnection, ErrorUserNotFound}, [](auto&&... todos) { return RemotoAdminDelUsuario(todos...); },
        *pUser);
}

bool ZServerAdmin_Client::modUser(ZUser* pUser)
{
    if (!pUser || !pUser->id())
        return Niega(ErrorUserNotFound);
    // A change can fail both ways: the server may not find the id, or may find the new data taken
    // by another user.
    return Cambia({ErrorUserAlreadyExist, ErrorUserNotFound}, RemotoAdminModUsuario, *pUser);
}

bool ZServerAdmin_Client::getUserById(unsigned int nId, ZUser* pUser)
{
    if (!pUser || !nId)
        return Niega(ErrorUserNotFound);
    // The same remote call looks up by id or by name: the id travels as text, and the flag false
    // says that it is not a name.
    return Pide({ErrorServerConnection, ErrorUserNotFound}, RemotoAdminGetUsuario, QString::number(nId), false, *pUser);
}

bool ZServerAdmin_Client::getUserByName(const QString& szName, ZUser* pUser)
{
    if (!pUser)
        return Niega(ErrorUserNotFound);
    return Pide({ErrorServerConnection, ErrorUserNotFound}, RemotoAdminGetUsuario, szName, true, *pUser);
}

bool ZServerAdmin_Client::getAllUsers(ZUserList* pUserList)
{
    if (!pUserList)
        return Niega(ErrorUserNotFound);
    // No code is translated here, so any error of the server reaches the script as
    // `ErrorServerConnection`.
    return Pide({}, RemotoAdminGetAllUsuarios, pUserList);
}

bool ZServerAdmin_Client::getUsersByGroup(ZUserGroup* pUserGroup, ZUserList* pUserList)
{
    if (!pUserGroup || !pUserGroup->id() || !pUserList)
        return Niega(ErrorUserGroupNotFound);
    // Not finding is reported as a missing group, since the group is what was asked for.
    return Pide({ErrorServerConnection, ErrorUserGroupNotFound}, RemotoAdminGetUsuariosDelGrupo, pUserGroup->id(),
                pUserList);
}

bool ZServerAdmin_Client::checkUserPassword(const QString& szUserName, const QString& szPassword)
{
    return Pide({ErrorServerConnection, ErrorUserNotFound, ErrorPermissions},
                [&](const QString& servidor, const QString&, unsigned short* error) {
                    // The session is left out of this call: the name and password given are
                    // checked by themselves. A wrong password comes back as `ErrorPermissions`, an
                    // unknown name as `ErrorUserNotFound`.
                    return RemotoAdminCheckUsuarioPassword(servidor, szUserName, szPassword, error);
                });
}

// Groups

bool ZServerAdmin_Client::addUserGroup(ZUserGroup* pUserGroup)
{
    // The same rule as for users: id 0 means not stored yet, and anything else is refused before
    // the server is asked.
    if (!pUserGroup || pUserGroup->id())
        return Niega(pUserGroup ? ErrorUserGroupAlreadyExist : ErrorUserGroupNotFound);
    return Cambia({ErrorUserGroupAlreadyExist}, RemotoAdminAddGrupoUsuarios, *pUserGroup);
}

bool ZServerAdmin_Client::delUserGroup(ZUserGroup* pUserGroup)
{
    if (!pUserGroup || !pUserGroup->id())
        return Niega(ErrorUserGroupNotFound);
    return Cambia(
        {ErrorServerConnection, ErrorUserGroupNotFound},
        [](auto&&... todos) { return RemotoAdminDelGrupoUsuarios(todos...); }, *pUserGroup);
}

bool ZServerAdmin_Client::modUserGroup(ZUserGroup* pUserGroup)
{
    if (!pUserGroup || !pUserGroup->id())
        return Niega(ErrorUserGroupNotFound);
    return Cambia({ErrorUserGroupAlreadyExist, ErrorUserGroupNotFound}, RemotoAdminModGrupoUsuarios, *pUserGroup);
}

bool ZServerAdmin_Client::getUserGroupById(unsigned int nId, ZUserGroup* pUserGroup)
{
    if (!pUserGroup || !nId)
        return Niega(ErrorUserGroupNotFound);
    // As with users, false marks the text as an id and true as a name.
    return Pide({ErrorServerConnection, ErrorUserGroupNotFound}, RemotoAdminGetGrupoUsuarios, QString::number(nId),
                false, *pUserGroup);
}

bool ZServerAdmin_Client::getUserGroupByName(const QString& szName, ZUserGroup* pUserGroup)
{
    if (!pUserGroup)
        return Niega(ErrorUserGroupNotFound);
    return Pide({ErrorServerConnection, ErrorUserGroupNotFound}, RemotoAdminGetGrupoUsuarios, szName, true,
                *pUserGroup);
}

bool ZServerAdmin_Client::getAllUserGroups(ZUserGroupList* pUserGroupList)
{
    if (!pUserGroupList)
        return Niega(ErrorUserGroupNotFound);
    return Pide({}, RemotoAdminLoadGruposUsuarios, *pUserGroupList);
}

// Solutions

QStringList ZServerAdmin_Client::getSolutions()
{
    QStringList soluciones;
    const bool hecho = Pide({}, RemotoAdminGetAllSolutions, soluciones);
    // A failed call may have filled part of the list, so the script gets an empty one instead.
    return hecho ? soluciones : QStringList();
}

#include "moc_ZServerAdmin_Client.cpp"
