#pragma once

#include <QObject>
#include <QStringList>

class QScriptEngine;
class ZUser;
class ZUserGroup;
class ZUserGroupList;
class ZUserList;

/// The server's accounts, groups and solutions, for scripts: theServerAdmin. The program has the class that does the
/// work. What cannot be done answers false, or an empty list, and tells why by getLastErrorCode(), to each thread for
/// itself.
class ZServerAdmin : public QObject
{
    Q_OBJECT
public:
    enum ErrorCodes {
        ErrorNone,
        ErrorServerConnection,
        ErrorUserNotFound,
        ErrorUserAlreadyExist,
        ErrorUserGroupNotFound,
        ErrorUserGroupAlreadyExist,
        ErrorPermissions
    };
    Q_ENUM(ErrorCodes)

    using QObject::QObject;

    void setLastErrorCode(int nCode);

public slots:
    int getLastErrorCode() const;

    virtual bool addUser(ZUser* pUser) = 0;
    virtual bool delUser(ZUser* pUser) = 0;
    virtual bool modUser(ZUser* pUser) = 0;
    virtual bool getUserById(unsigned int nId, ZUser* pUser) = 0;
    virtual bool getUserByName(const QString& szName, ZUser* pUser) = 0;
    virtual bool getAllUsers(ZUserList* pUserList) = 0;
    virtual bool getUsersByGroup(ZUserGroup* pUserGroup, ZUserList* pUserList) = 0;
    virtual bool checkUserPassword(const QString& szUserName, const QString& szPassword) = 0;
    virtual bool addUserGroup(ZUserGroup* pUserGroup) = 0;
    virtual bool delUserGroup(ZUserGroup* pUserGroup) = 0;
    virtual bool modUserGroup(ZUserGroup* pUserGroup) = 0;
    virtual bool getUserGroupById(unsigned int nId, ZUserGroup* pUserGroup) = 0;
    virtual bool getUserGroupByName(const QString& szName, ZUserGroup* pUserGroup) = 0;
    virtual bool getAllUserGroups(ZUserGroupList* pUserGroupList) = 0;
    virtual QStringList getSolutions() = 0;
};

/// The program's, which keeps it; null for none.
void SetServerAdminForJavaScript(ZServerAdmin*);
ZServerAdmin* GetServerAdminForJavaScript();

/// Offers it to the scripts of an engine, if there is one.
void registerServerAdmin(QScriptEngine*);
