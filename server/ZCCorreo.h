#pragma once

#include "core/protocol/ZCZatpMail.h"
#include "server/ZCUsuarios.h"

/// The internal mail: messages wait here until their addressee asks for them. Any thread.
class ZCCorreo
{
public:
    ZCCorreo(ZCBaseDatos& base, const ZCUsuarios& usuarios) : m_base(base), m_usuarios(usuarios) {}

    /// What has come for a user. Messages have ascending numbers, from 1 on; no two have the same while the server
    /// runs.
    struct Entrega
    {
        QList<ZCZatpMail> mensajes;
        qint64 primero = 0; ///< that lies here, whether he has got it or not; 0 without any
        qint64 ultimo = 0;  ///< that he has got with these
    };
    /// Takes what a user sends, and gives him what has come for him behind a number, which stays here until `Quita`.
    /// Nobody writes in the name of another. A group's name reaches all its members. A message that reaches nobody
    /// comes back, and so does one that a full box does not take.
    Entrega Intercambia(quint32 usuario, const QList<ZCZatpMail>& enviados, qint64 tras);
    // The halves of it
    void Manda(ZCConexion&, quint32 usuario, const QList<ZCZatpMail>& enviados) const;
    static Entrega GetEntrega(ZCConexion&, quint32 usuario, qint64 tras = 0);
    /// All up to this one have reached him.
    void Quita(quint32 usuario, qint64 ultimo);

    /// Puts a message of the server itself into a user's box, however full that is.
    static void Deja(ZCConexion&, quint32 usuario, const ZCZatpMail&);

private:
    QList<quint32> Destinatarios(const QString& nombre) const;
    /// Whose boxes are full.
    QStringList Reparte(ZCConexion&, const ZCZatpMail&, const QList<quint32>& destinatarios) const;

    ZCBaseDatos& m_base;
    const ZCUsuarios& m_usuarios;
};
