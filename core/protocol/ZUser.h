#pragma once

#include "core/protocol/ZCUsuariosEntry.h"

#include <QDateTime>

class QScriptEngine;

/// An account of an application server. Scripts know the class by this name, and its slots are theirs.
class ZUser : public ZCUsuariosEntry
{
    Q_OBJECT
public:
    explicit ZUser(unsigned int codigo = 0);

    void SetPassword(const QString& password);
    /// Blocking counts: each lock-out of an account lasts longer than the one before.
    void SetBloqueado(bool bloqueado) override;
    /// Whether the account is still locked out. One that has waited long enough is unlocked here.
    bool ControlBloqueado();

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    /// What logs in (EncriptaPassword): never shown, never logged.
    QString m_password;
    QString m_comentarios;
    QDateTime m_fechaServidor; ///< the server's alone
    QDateTime m_fechaPassword;
    quint8 m_byteServidor = 12; ///< the server's alone

    /// The lock-outs of this run. A copy begins without any, and an assignment keeps one's own.
    struct Bloqueos
    {
        Bloqueos() = default;
        Bloqueos(const Bloqueos&) {}
        Bloqueos& operator=(const Bloqueos&) { return *this; }

        QDateTime m_ultimo;
        quint32 m_liberacion = 0; ///< 8 after one that lapsed by itself
        quint32 m_cuantos = 0;
    } m_bloqueos;

    /// The minutes that each lock-out adds to the wait.
    static int m_nMinutosEsperaPasswordBloqueada;

public slots:
    unsigned int id() const { return m_codigo; }
    QString name() const { return m_nombre; }
    /// Nothing for an account that the server has.
    void setName(const QString& szName);
    QString fullName() const { return m_nombreCompleto; }
    void setFullName(const QString& szName) { m_nombreCompleto = szName; }
    QString comments() const { return m_comentarios; }
    void setComments(const QString& szText) { m_comentarios = szText; }
    void changePassword(const QString& szNewPassWord) { SetPassword(szNewPassWord); }
    bool isAdministrator() const { return TieneMarca(Administrador); }
    bool isAccountDisabled() const { return TieneMarca(Deshabilitado); }
    bool isAccountBlocked() const { return TieneMarca(Bloqueado); }
    bool changePasswordNextConnect() const { return TieneMarca(CambiarPassword); }
    bool passwordNotExpire() const { return TieneMarca(PasswordNoCaduca); }
    void setAdministrator(bool bSet) { SetMarca(Administrador, bSet); }
    void setAccountDisabled(bool bSet) { SetMarca(Deshabilitado, bSet); }
    void setAccountBlocked(bool bSet) { SetBloqueado(bSet); }
    void setChangePasswordNextConnect(bool bSet) { SetMarca(CambiarPassword, bSet); }
    void setPasswordNotExpire(bool bSet) { SetMarca(PasswordNoCaduca, bSet); }
    int groupCount() const { return m_grupos.size(); }
    /// 0 outside the list.
    unsigned int groupCodeAt(int nIndex) const { return m_grupos.value(nIndex); }
    bool isGroupMember(unsigned int nCode) const { return PertenecesAlGrupo(nCode); }
    bool addGroup(unsigned int nCode) { return AddGrupo(nCode); }
    bool removeGroup(unsigned int nCode) { return RemoveGrupo(nCode); }
};

/// Offers the class to the scripts of an engine.
void registerZUserClass(QScriptEngine*);
