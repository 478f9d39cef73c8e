#pragma once

#include "core/script/ZServerAdmin.h"

class ZCMainSucursalRun;

/// The administration that scripts get in the client: that of a session's server, with the rights of its user.
class ZServerAdmin_Client : public ZServerAdmin
{
    Q_OBJECT
public:
    /// A child of the session.
    explicit ZServerAdmin_Client(ZCMainSucursalRun*);
    ~ZServerAdmin_Client() override;

    bool addUser(ZUser* pUser) override;
    bool delUser(ZUser* pUser) override;
    bool modUser(ZUser* pUser) override;
    bool getUserById(unsigned int nId, ZUser* pUser) override;
    bool getUserByName(const QString& szName, ZUser* pUser) override;
    bool getAllUsers(ZUserList* pUserList) override;
    bool getUsersByGroup(ZUserGroup* pUserGroup, ZUserList* pUserList) override;
    bool checkUserPassword(const QString& szUserName, const QString& szPassword) override;
    bool addUserGroup(ZUserGroup* pUserGroup) override;
    bool delUserGroup(ZUserGroup* pUserGroup) override;
    bool modUserGroup(ZUserGroup* pUserGroup) override;
    bool getUserGroupById(unsigned int nId, ZUserGroup* pUserGroup) override;
    bool getUserGroupByName(const QString& szName, ZUserGroup* pUserGroup) override;
    bool getAllUserGroups(ZUserGroupList* pUserGroupList) override;
    QStringList getSolutions() override;

private:
    /// What the script is told for three answers of the server; for any other, that of the connection.
    struct Codigos
    {
        int yaExiste = ErrorServerConnection;
        int noExiste = ErrorServerConnection;
        int password = ErrorServerConnection;
    };

    bool Niega(int codigo);
    /// Makes a call, `f(servidor, enganche, datos..., &error)`.
    template<class F, class... A>
    bool Pide(const Codigos&, F f, A&&... datos);
    template<class F, class... A>
    bool Cambia(const Codigos&, F f, A&&... datos);

    ZCMainSucursalRun* m_sucursal;
};
