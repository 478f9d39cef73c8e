/*
 * Checks logins and answers what an account may do, with accounts and groups in two stores and the
 * password digests in a table of their own, written through a callback that the store gets along
 * with the record. A login goes from the name to the account, past the lock-outs, to a quick keyed
 * hash of passwords already proven and, failing that, to the slow derivation. One mutex guards the
 * failed attempts, the proven passwords and the counter of password changes; it is not held during
 * the derivation. Questions about rights look up the account and its groups anew each time.
 */
#include "server/ZCUsuarios.h"

#include "core/values/ErroresZatp.h"

#include <QMessageAuthenticationCode>
#include <QPasswordDigestor>
#include <QRandomGenerator>

#include <algorithm>

// Used for new digests, and for the derivation when no row is found. Each row keeps its own count,
// so another value here leaves stored passwords valid.
constexpr int vueltas = 100000;
constexpr int maximoFallos = 5;

static QByteArray Azar(int n)
{
    QByteArray bytes(n, Qt::Uninitialized);
    for (char& c : bytes)
        c = char(QRandomGenerator::system()->generate());
    return bytes;
}

static QByteArray Resumen(const QString& password, const QByteArray& sal, int n)
{
    return QPasswordDigestor::deriveKeyPbkdf2(QCryptographicHash::Sha256, password.toUtf8(), sal, n, 32);
}

/// In a time that does not tell where they differ.
static bool Iguales(const QByteArray& a, const QByteArray& b)
{
    // Different lengths already count as a difference, so an empty value never equals a digest of
    // 32 bytes. The loop has no early exit.
    char distintos = char(a.size() != b.size());
    for (int i = 0; i < std::min(a.size(), b.size()); ++i)
        distintos |= a.at(i) ^ b.at(i);
    return !distintos;
}

// The secret is drawn anew for each object, so the quick hashes made with it mean nothing to
// another run.
ZCUsuarios::ZCUsuarios(ZCBaseDatos& base)
    : m_base(base), m_usuarios(base, "usuarios"), m_grupos(base, "grupos"), m_secreto(Azar(32))
{
}

void ZCUsuarios::Carga()
{
    m_usuarios.Carga();
    m_grupos.Carga();
}

bool ZCUsuarios::EsPassword(quint32 codigo, const QString& resumen) const
{
    if (resumen.isEmpty()) // an account can be without, but that of an empty password has its own digest
        return false;
    // Cheap enough for each request, and it spares the password itself from being kept in memory.
    const QByteArray rapido = QMessageAuthenticationCode::hash(resumen.toUtf8(), m_secreto, QCryptographicHash::Sha256);
    quint64 cambios = 0;
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        if (Iguales(m_comprobadas.value(codigo), rapido))
            return true;
        // Taken before the row is read. If it is 4 here and a password change makes it 5 during
        // the derivation, the result is still answered but not remembered.
        cambios = m_cambios;
    }
    // These values stay when there is no row: the derivation runs in full, and its 32 bytes then
    // fail against the empty `guardado`.
    QByteArray sal = m_secreto;
    QByteArray guardado;
    int n = vueltas;
    {
        // The block ends the use of the reading connection before the slow derivation starts.
        ZCBaseDatos::ConexionLectora lectura(m_base);
        ZCConsulta fila(lectura, QStringLiteral("SELECT sal, vueltas, resumen FROM claves_usuarios WHERE codigo=?"),
                        codigo);
        if (fila.Siguiente()) {
            sal = fila.Bytes(0);
            n = int(fila.Numero(1));
            guardado = fila.Bytes(2);
        }
    }
    // An account that does not exist takes as long as one that does.
    if (!Iguales(Resumen(resumen, sal, n), guardado))
        return false;
    const std::lock_guard<std::mutex> cierre(m_mutex);
    if (cambios == m_cambios)
        m_comprobadas.insert(codigo, rapido);
    return true;
}

/// Writes a password beside its account. The slow part is done by now.
static AlmacenPorCodigo<ZUser>::Junto ConPassword(const QString& password)
{
    const QByteArray sal = Azar(16);
    // The digest is derived in the capture, when the lambda is made, so the write itself only
    // stores finished bytes.
    return [sal, resumen = Resumen(password, sal, vueltas)](ZCConexion& conexion, quint32 codigo) {
        ZCConsulta(conexion,
                   QStringLiteral("INSERT INTO claves_usuarios (codigo, sal, vueltas, resumen) VALUES (?, ?, ?, ?) "
                                  "ON CONFLICT (codigo) DO UPDATE SET sal=excluded.sal, vueltas=excluded.vueltas, "
                                  "resumen=excluded.resumen"),
                   codigo, sal, vueltas, resumen);
    };
}

quint16 ZCUsuarios::Entra(const QString& nombre, const QString& resumen, const QString& ip, quint32& codigo)
{
    ZUser usuario;
    const bool existe = m_usuarios.Busca(nombre, usuario);
    // Takes the mutex only for the lookup. EsPassword locks the same mutex, which is not
    // recursive, so it must be free again by then.
    const auto bloqueada = [&] {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        const auto it = m_intentos.find({usuario.m_codigo, ip});
        return it != m_intentos.end() && it->second.cuenta.ControlBloqueado();
    };
    // Comes before the password, so that even the right one does not get in during a lock-out.
    if (existe && (usuario.TieneMarca(ZUser::Bloqueado) || usuario.TieneMarca(ZUser::Deshabilitado) || bloqueada()))
        return ErrorZatp::errorUsuarioBloqueado;
    // An unknown name is checked as account 0 to spend the same time, and `existe` refuses it
    // whatever the outcome.
    const bool bien = EsPassword(existe ? usuario.m_codigo : 0, resumen) && existe;
    const std::lock_guard<std::mutex> cierre(m_mutex);
    if (bien) {
        m_intentos.erase({usuario.m_codigo, ip});
        codigo = usuario.m_codigo;
        return ErrorZatp::OK;
    }
    if (existe) {
        Intentos& intentos = m_intentos[{usuario.m_codigo, ip}];
        // The count goes on after a lock-out: failures 5, 10 and 15 each set one, and only a right
        // password or a change of the account starts again from zero.
        if (++intentos.fallos % maximoFallos == 0)
            intentos.cuenta.SetBloqueado(true);
    }
    return ErrorZatp::errorUsuarioPassword;
}

quint32 ZCUsuarios::Agrega(ZUser usuario)
{
    // The digest is made first, then the plain field is cleared, so that the account record is
    // stored without it.
    const auto junto = ConPassword(usuario.m_password);
    usuario.m_password.clear();
    return m_usuarios.Agrega(usuario, junto);
}

bool ZCUsuarios::Modifica(ZUser usuario)
{
    // An empty password gives an empty function: the stored digest is left alone, and the proven
    // password below stays valid.
    const auto junto = usuario.m_password.isEmpty() ? nullptr : ConPassword(usuario.m_password);
    usuario.m_password.clear();
    if (!m_usuarios.Modifica(usuario, junto))
        return false;
    const std::lock_guard<std::mutex> cierre(m_mutex);
    if (junto) {
        // After the write, under the mutex: a check that began with the old digest sees another
        // count and cannot put it back among the proven ones.
        ++m_cambios;
        m_comprobadas.remove(usuario.m_codigo);
    }
    OlvidaIntentos(usuario.m_codigo); // an administrator has looked after the account
    return true;
}

bool ZCUsuarios::Quita(quint32 codigo)
{
    // The digest is deleted through the store's callback, so that no password row outlives its
    // account.
    const auto junto = [](ZCConexion& conexion, quint32 suyo) {
        ZCConsulta(conexion, QStringLiteral("DELETE FROM claves_usuarios WHERE codigo=?"), suyo);
    };
    if (!m_usuarios.Quita(codigo, junto))
        return false;
    const std::lock_guard<std::mutex> cierre(m_mutex);
    ++m_cambios;
    m_comprobadas.remove(codigo);
    OlvidaIntentos(codigo);
    return true;
}

/// Called with the mutex locked.
void ZCUsuarios::OlvidaIntentos(quint32 codigo)
{
    // Keys are sorted by account, then address, so for account 7 this erases from the first
    // possible key of 7 up to the first of 8: all its addresses.
    m_intentos.erase(m_intentos.lower_bound({codigo, {}}), m_intentos.lower_bound({codigo + 1, {}}));
}

void ZCUsuarios::EntregaSolucion(quint32 usuario, const QString& solucion)
{
    // GruposDe gives copies, so the change is made by code on the stored group.
    for (const ZUserGroup& grupo : GruposDe(usuario))
        if (grupo.canCreateSolutions())
            m_grupos.Cambia(grupo.m_codigo,
                            [&](ZUserGroup& suyo) { suyo.setEditPermission(solucion, ZUserGroup::SolutionFlagAll); });
}

void ZCUsuarios::OlvidaInstancia(quint32 numero)
{
    // Groups without either right are passed over, which spares them a needless change.
    for (const ZUserGroup& grupo : m_grupos.GetTodos())
        if (grupo.hasDataPermission(numero) || grupo.hasAppPermission(numero))
            m_grupos.Cambia(grupo.m_codigo, [numero](ZUserGroup& suyo) {
                suyo.removeDataPermission(numero);
                suyo.removeAppPermission(numero);
            });
}

bool ZCUsuarios::QuitaGrupo(quint32 codigo)
{
    if (!m_grupos.Quita(codigo))
        return false;
    // Goes straight to the store, not through Modifica of this class: leaving a group must not
    // clear failed attempts.
    for (ZUser& usuario : m_usuarios.GetTodos())
        if (usuario.RemoveGrupo(codigo))
            m_usuarios.Modifica(usuario);
    return true;
}

// Rights

QList<ZUserGroup> ZCUsuarios::GruposDe(quint32 codigo) const
{
    QList<ZUserGroup> grupos;
    ZUser usuario;
    if (m_usuarios.Busca(codigo, usuario))
        for (quint32 g : qAsConst(usuario.m_grupos)) {
            ZUserGroup grupo;
            if (m_grupos.Busca(g, grupo))
                grupos.append(grupo);
        }
    return grupos;
}

// Looks at the stored record alone. Lock-outs after wrong passwords belong to an address and do
// not count here.
quint16 ZCUsuarios::GetImpedimento(quint32 codigo) const
{
    ZUser usuario;
    if (!m_usuarios.Busca(codigo, usuario))
        return ErrorZatp::errorNoAutorizado;
    return usuario.isAccountDisabled() || usuario.isAccountBlocked() ? ErrorZatp::errorUsuarioBloqueado : ErrorZatp::OK;
}

bool ZCUsuarios::EsAdministrador(quint32 codigo) const
{
    ZUser usuario;
    return m_usuarios.Busca(codigo, usuario) && usuario.isAdministrator();
}

// Rights of several groups add up: flags 1 from one and 4 from another give 5. A group that does
// not name the solution adds nothing.
int ZCUsuarios::PermisosSolucion(quint32 usuario, const QString& solucion) const
{
    if (EsAdministrador(usuario))
        return ZUserGroup::SolutionFlagAll;
    int permisos = 0;
    for (const ZUserGroup& grupo : GruposDe(usuario))
        permisos |= grupo.m_permisosEdicion.value(solucion);
    return permisos;
}

// False for an empty list, so an account without groups, or an unknown one, gets nothing this way.
template<class F>
static bool Alguno(const QList<ZUserGroup>& grupos, F f)
{
    return std::any_of(grupos.cbegin(), grupos.cend(), f);
}

bool ZCUsuarios::TieneMarca(quint32 usuario, ZUserGroup::EMarca marca) const
{
    return EsAdministrador(usuario) ||
           Alguno(GruposDe(usuario), [marca](const ZUserGroup& grupo) { return grupo.m_marcas & marca; });
}

// Data and application rights are separate sets, and `deDatos` picks the one that is asked; having
// one does not imply the other.
bool ZCUsuarios::PuedeInstancia(quint32 usuario, quint32 numero, bool deDatos) const
{
    return EsAdministrador(usuario) || Alguno(GruposDe(usuario), [&](const ZUserGroup& grupo) {
               return deDatos ? grupo.m_permisosDatos.contains(numero) : grupo.m_permisosApp.contains(numero);
           });
}

bool ZCUsuarios::PuedeCarpeta(quint32 usuario, const QString& carpeta) const
{
    return EsAdministrador(usuario) ||
           Alguno(GruposDe(usuario), [&](const ZUserGroup& grupo) { return grupo.m_carpetas.contains(carpeta); });
}
