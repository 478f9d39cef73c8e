#pragma once

#include "core/protocol/ZCZatpMail.h"
#include "server/ZCUsuarios.h"

/// The internal mail: messages wait here until their addressee asks for them. Any thread.
class ZCCorreo
{
public:
    ZCCorreo(ZCBaseDatos& base, const ZCUsuarios& usuarios) : m_base(base), m_usuarios(usuarios) {}

    /// What has come for a user, as it lies here.
    struct Entrega
    {
        QList<ZCZatpMail> mensajes;
        QList<QPair<qint64, QByteArray>> filas;
    };
    /// Takes what a user sends, and gives him what has come for him, which stays here until `Entregada`. Nobody writes
    /// in the name of another. A group's name reaches all its members. A message that reaches nobody comes back, and so
    /// does one that a full box does not take.
    Entrega Intercambia(quint32 usuario, const QList<ZCZatpMail>& enviados);
    // The halves of it
    void Manda(ZCConexion&, quint32 usuario, const QList<ZCZatpMail>& enviados) const;
    static Entrega GetEntrega(ZCConexion&, quint32 usuario);
    /// It has been sent to him. What else has come since, or has been fetched elsewhere, stays as it is.
    void Entregada(quint32 usuario, const Entrega&);

    /// Puts a message of the server itself into a user's box, however full that is.
    static void Deja(ZCConexion&, quint32 usuario, const ZCZatpMail&);

private:
    QList<quint32> Destinatarios(const QString& nombre) const;
    /// Whose boxes are full.
    QStringList Reparte(ZCConexion&, const ZCZatpMail&, const QList<quint32>& destinatarios) const;

    ZCBaseDatos& m_base;
    const ZCUsuarios& m_usuarios;
};
