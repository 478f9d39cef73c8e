#pragma once

#include "core/protocol/ComandosZatp.h"

#include <QCoreApplication>
#include <QMap>
#include <QString>

/// Every text that people read here.
inline QString tr(const char* texto) { return QCoreApplication::translate("zadmin", texto); }

/// What the administrator is told when an order cannot be done.
struct FalloAdmin
{
    QString texto;
};

/// What an administrator has to know about a refusal.
QString GetTextoFallo(unsigned short error);
/// Throws a FalloAdmin for what was not done. `que` begins the sentence. `error` may be filled by the call whose result
/// is the first argument.
void ExigeHecho(bool hecho, const unsigned short& error, const QString& que);

/// Somebody's sessions with a server: one of each kind that is needed, ended with this object.
class Administracion
{
public:
    /// Throws a FalloAdmin for who may not enter. Blanks around the password count only if it is wrong without them.
    Administracion(const QString& servidor, const QString& usuario, const QString& password);
    ~Administracion();
    Administracion(const Administracion&) = delete;
    Administracion& operator=(const Administracion&) = delete;

    const QString& GetServidor() const { return m_servidor; }
    const QString& GetUsuario() const { return m_usuario; }
    const QString& GetPassword() const { return m_password; }
    /// The identifier of a session. Throws a FalloAdmin.
    QString GetEnganche(GrupoZatp tipo = GrupoAdmin);

private:
    const QString m_servidor, m_usuario;
    QString m_password;
    QMap<GrupoZatp, QString> m_enganches;
};
