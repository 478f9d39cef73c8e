#pragma once

#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "server/AlmacenPorCodigo.h"

/// The accounts and groups of the server, and what people may do. What clients send as password is kept as a salted
/// slow hash and never leaves the server. Any thread.
class ZCUsuarios
{
public:
    explicit ZCUsuarios(ZCBaseDatos&);

    void Carga();
    bool HayAlguno() const { return !m_usuarios.GetTodos().isEmpty(); }

    /// Checks what somebody logs in with; `codigo` receives that of the account. A code of the protocol. Wrong
    /// passwords one after the other lock the account for some time, but only for the address from which they come.
    quint16 Entra(const QString& nombre, const QString& resumen, const QString& ip, quint32& codigo);
    /// Whether that is the password, digested as a client would send it.
    bool EsPassword(quint32 codigo, const QString& resumen) const;

    // The records carry a password only when they come from outside; an empty one keeps the stored one.
    quint32 Agrega(ZUser usuario);
    bool Modifica(ZUser usuario);
    bool Quita(quint32 codigo);
    bool Busca(quint32 codigo, ZUser& usuario) const { return m_usuarios.Busca(codigo, usuario); }
    bool Busca(const QString& nombre, ZUser& usuario) const { return m_usuarios.Busca(nombre, usuario); }
    QList<ZUser> GetTodos() const { return m_usuarios.GetTodos(); }

    AlmacenPorCodigo<ZUserGroup>& Grupos() { return m_grupos; }
    const AlmacenPorCodigo<ZUserGroup>& Grupos() const { return m_grupos; }
    /// Who has made a solution can work on it: those of his groups that may make some get all rights to the new one.
    void EntregaSolucion(quint32 usuario, const QString& solucion);
    /// No group may use it any more.
    void OlvidaInstancia(quint32 numero);
    /// Removes the group; its members leave it.
    bool QuitaGrupo(quint32 codigo);

    /// Why nothing may run for an account, as a code of the protocol; OK when it may.
    quint16 GetImpedimento(quint32 usuario) const;

    // What an account may do: an administrator everything, others what one of their groups may.
    bool EsAdministrador(quint32 usuario) const;
    /// SolutionFlags.
    int PermisosSolucion(quint32 usuario, const QString& solucion) const;
    bool TieneMarca(quint32 usuario, ZUserGroup::EMarca marca) const;
    bool PuedeInstancia(quint32 usuario, quint32 numero, bool deDatos) const;
    bool PuedeCarpeta(quint32 usuario, const QString& carpeta) const;

private:
    void OlvidaIntentos(quint32 codigo);
    QList<ZUserGroup> GruposDe(quint32 usuario) const;

    /// Wrong passwords since the last right one.
    struct Intentos
    {
        int fallos = 0;
        ZUser cuenta; ///< keeps the times of the lock-outs
    };

    ZCBaseDatos& m_base;
    AlmacenPorCodigo<ZUser> m_usuarios;
    AlmacenPorCodigo<ZUserGroup> m_grupos;
    mutable std::mutex m_mutex;
    std::map<std::pair<quint32, QString>, Intentos> m_intentos; ///< by account and address
    QByteArray m_secreto;                                       ///< of this run
    mutable QHash<quint32, QByteArray> m_comprobadas;           ///< passwords that were right, hashed with it
    quint64 m_cambios = 0;                                      ///< of passwords: what was right before one is not kept
};
