#pragma once

#include "core/protocol/ZCZatpMail.h"
#include "server/ZCUsuarios.h"

/// The internal mail: messages wait here until their addressee asks for them. Any thread.
class ZCCorreo
{
public:
    ZCCorreo(ZCBaseDatos& base, const ZCUsuarios& usuarios) : m_base(base), m_usuarios(usuarios) {}

    /// Takes what a user sends, and gives him what has come for him. Nobody writes in the name of another. A message to
    /// somebody who is not known here is dropped.
    QList<ZCZatpMail> Intercambia(quint32 usuario, const QList<ZCZatpMail>& enviados);

    /// Puts a message of the server itself into a user's box.
    static void Deja(ZCConexion&, quint32 usuario, const ZCZatpMail&);

private:
    ZCBaseDatos& m_base;
    const ZCUsuarios& m_usuarios;
};
