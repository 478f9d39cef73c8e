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
    if (GetServerAdminForJavaScript() == this)
        SetServerAdminForJavaScript(nullptr);
}

bool ZServerAdmin_Client::Niega(int codigo)
{
    setLastErrorCode(codigo);
    return false;
}

template<class F>
bool ZServerAdmin_Client::Pide(const Codigos& codigos, F f)
{
    unsigned short error = 0;
    if (f(m_sucursal->GetServidor(), m_sucursal->GetEnganche(), &error)) {
        setLastErrorCode(ErrorNone);
        return true;
    }
    switch (error) {
    case ErrorZatp::OK: return Niega(ErrorNone); // there was no link, which the user has been told
    case ErrorZatp::errorYaExiste: return Niega(codigos.yaExiste);
    case ErrorZatp::errorNoExiste: return Niega(codigos.noExiste);
    case ErrorZatp::errorUsuarioPassword: return Niega(codigos.password);
    default: return Niega(ErrorServerConnection);
    }
}

/// No transaction takes it back.
template<class F>
bool ZServerAdmin_Client::Cambia(const Codigos& codigos, F f)
{
    if (!Pide(codigos, f))
        return false;
    ZCProcesador::AnotaHecho();
    return true;
}

// Accounts

bool ZServerAdmin_Client::addUser(ZUser* pUser)
{
    if (!pUser || pUser->id())
        return Niega(pUser ? ErrorUserAlreadyExist : ErrorUserNotFound);
    return Cambia({ErrorUserAlreadyExist},
                  [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                      return RemotoAdminAddUsuario(servidor, enganche, *pUser, error);
                  });
}

bool ZServerAdmin_Client::delUser(ZUser* pUser)
{
    if (!pUser || !pUser->id())
        return Niega(ErrorUserNotFound);
    return Cambia({ErrorServerConnection, ErrorUserNotFound},
                  [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                      return RemotoAdminDelUsuario(servidor, enganche, *pUser, error);
                  });
}

bool ZServerAdmin_Client::modUser(ZUser* pUser)
{
    if (!pUser || !pUser->id())
        return Niega(ErrorUserNotFound);
    return Cambia({ErrorUserAlreadyExist, ErrorUserNotFound},
                  [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                      return RemotoAdminModUsuario(servidor, enganche, *pUser, error);
                  });
}

bool ZServerAdmin_Client::getUserById(unsigned int nId, ZUser* pUser)
{
    if (!pUser || !nId)
        return Niega(ErrorUserNotFound);
    return Pide({ErrorServerConnection, ErrorUserNotFound},
                [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                    return RemotoAdminGetUsuario(servidor, enganche, QString::number(nId), false, *pUser, error);
                });
}

bool ZServerAdmin_Client::getUserByName(const QString& szName, ZUser* pUser)
{
    if (!pUser)
        return Niega(ErrorUserNotFound);
    return Pide({ErrorServerConnection, ErrorUserNotFound},
                [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                    return RemotoAdminGetUsuario(servidor, enganche, szName, true, *pUser, error);
                });
}

bool ZServerAdmin_Client::getAllUsers(ZUserList* pUserList)
{
    if (!pUserList)
        return Niega(ErrorUserNotFound);
    return Pide({}, [&](const QString& servidor, const QString& enganche, unsigned short* error) {
        return RemotoAdminGetAllUsuarios(servidor, enganche, pUserList, error);
    });
}

bool ZServerAdmin_Client::getUsersByGroup(ZUserGroup* pUserGroup, ZUserList* pUserList)
{
    if (!pUserGroup || !pUserGroup->id() || !pUserList)
        return Niega(ErrorUserGroupNotFound);
    return Pide({ErrorServerConnection, ErrorUserGroupNotFound},
                [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                    return RemotoAdminGetUsuariosDelGrupo(servidor, enganche, pUserGroup->id(), pUserList, error);
                });
}

bool ZServerAdmin_Client::checkUserPassword(const QString& szUserName, const QString& szPassword)
{
    return Pide({ErrorServerConnection, ErrorUserNotFound, ErrorPermissions},
                [&](const QString& servidor, const QString&, unsigned short* error) {
                    return RemotoAdminCheckUsuarioPassword(servidor, szUserName, szPassword, error);
                });
}

// Groups

bool ZServerAdmin_Client::addUserGroup(ZUserGroup* pUserGroup)
{
    if (!pUserGroup || pUserGroup->id())
        return Niega(pUserGroup ? ErrorUserGroupAlreadyExist : ErrorUserGroupNotFound);
    return Cambia({ErrorUserGroupAlreadyExist},
                  [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                      return RemotoAdminAddGrupoUsuarios(servidor, enganche, *pUserGroup, error);
                  });
}

bool ZServerAdmin_Client::delUserGroup(ZUserGroup* pUserGroup)
{
    if (!pUserGroup || !pUserGroup->id())
        return Niega(ErrorUserGroupNotFound);
    return Cambia({ErrorServerConnection, ErrorUserGroupNotFound},
                  [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                      return RemotoAdminDelGrupoUsuarios(servidor, enganche, *pUserGroup, error);
                  });
}

bool ZServerAdmin_Client::modUserGroup(ZUserGroup* pUserGroup)
{
    if (!pUserGroup || !pUserGroup->id())
        return Niega(ErrorUserGroupNotFound);
    return Cambia({ErrorUserGroupAlreadyExist, ErrorUserGroupNotFound},
                  [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                      return RemotoAdminModGrupoUsuarios(servidor, enganche, *pUserGroup, error);
                  });
}

bool ZServerAdmin_Client::getUserGroupById(unsigned int nId, ZUserGroup* pUserGroup)
{
    if (!pUserGroup || !nId)
        return Niega(ErrorUserGroupNotFound);
    return Pide({ErrorServerConnection, ErrorUserGroupNotFound}, [&](const QString& servidor, const QString& enganche,
                                                                     unsigned short* error) {
        return RemotoAdminGetGrupoUsuarios(servidor, enganche, QString::number(nId), false, *pUserGroup, error);
    });
}

bool ZServerAdmin_Client::getUserGroupByName(const QString& szName, ZUserGroup* pUserGroup)
{
    if (!pUserGroup)
        return Niega(ErrorUserGroupNotFound);
    return Pide({ErrorServerConnection, ErrorUserGroupNotFound},
                [&](const QString& servidor, const QString& enganche, unsigned short* error) {
                    return RemotoAdminGetGrupoUsuarios(servidor, enganche, szName, true, *pUserGroup, error);
                });
}

bool ZServerAdmin_Client::getAllUserGroups(ZUserGroupList* pUserGroupList)
{
    if (!pUserGroupList)
        return Niega(ErrorUserGroupNotFound);
    return Pide({}, [&](const QString& servidor, const QString& enganche, unsigned short* error) {
        return RemotoAdminLoadGruposUsuarios(servidor, enganche, *pUserGroupList, error);
    });
}

// Solutions

QStringList ZServerAdmin_Client::getSolutions()
{
    QStringList soluciones;
    const bool hecho = Pide({}, [&](const QString& servidor, const QString& enganche, unsigned short* error) {
        return RemotoAdminGetAllSolutions(servidor, enganche, soluciones, error);
    });
    return hecho ? soluciones : QStringList();
}

#include "moc_ZServerAdmin_Client.cpp"
