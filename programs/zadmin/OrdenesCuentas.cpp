/*
 * Carries out the orders on accounts, groups and sessions. To change something that exists, it
 * loads the list from the server, finds the entry by its name, alters a copy and sends that back
 * whole, so the fields that an order does not touch return as they were read. Refusals leave as a
 * FalloAdmin, which also keeps the later steps of an order from running. Deleting or disabling an
 * account also tells which scheduled processes depended on it.
 */
#include "programs/zadmin/OrdenesCuentas.h"

#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCEngancheInfo.h"
#include "core/protocol/ZUserGroupList.h"
#include "core/protocol/ZUserList.h"
#include "core/values/ErroresZatp.h"
#include "programs/zadmin/Administracion.h"
#include "programs/zadmin/Ordenes.h"
#include "programs/zadmin/OrdenesTareas.h"

#include <QCoreApplication>
#include <QTextStream>

/// By its name, among all: one with other letters than those of a request could not be asked for.
static ZUser LeeUsuario(Administracion& a, const QString& nombre)
{
    ZUserList usuarios;
    unsigned short error = 0;
    ExigeHecho(RemotoAdminGetAllUsuarios(a.GetServidor(), a.GetEnganche(), &usuarios, &error), error,
               tr("No se puede leer la cuenta %1").arg(nombre));
    // The comparison is exact, capitals included. A copy is returned because the list ends with
    // this function.
    for (const ZUser* usuario : usuarios.GetLista())
        if (usuario->name() == nombre)
            return *usuario;
    throw FalloAdmin{tr("No hay un usuario %1. «zadmin usuarios» los enumera").arg(nombre)};
}

// Sends the whole account, so it has to come from LeeUsuario and not be filled in by hand.
static void GuardaUsuario(Administracion& a, const ZUser& usuario)
{
    unsigned short error = 0;
    const bool hecho = RemotoAdminModUsuario(a.GetServidor(), a.GetEnganche(), usuario, &error);
    // Gets a sentence of its own, since the general text for this error would only say that the
    // server does not permit it.
    if (!hecho && error == ErrorZatp::errorOperacion)
        throw FalloAdmin{tr("Nadie puede quitarse a sí mismo la administración ni la entrada: podría no quedar quien "
                            "las devuelva")};
    ExigeHecho(hecho, error, tr("No se puede cambiar la cuenta %1").arg(usuario.name()));
}

// Translates here what the callers only marked for translation. An empty string stands for a state
// that does not apply.
static QString SiNoMarca(bool si, const char* texto) { return si ? tr(texto) : QString(); }

// Accounts

void EnumeraUsuarios(Administracion& a, const QStringList&, QTextStream& salida)
{
    ZUserList usuarios;
    ZUserGroupList grupos;
    unsigned short error = 0;
    // If the first call fails the second is not made, so the error is that of the call that
    // failed.
    ExigeHecho(RemotoAdminGetAllUsuarios(a.GetServidor(), a.GetEnganche(), &usuarios, &error) &&
                   RemotoAdminLoadGruposUsuarios(a.GetServidor(), a.GetEnganche(), grupos, &error),
               error, tr("No se pueden leer las cuentas"));
    usuarios.sortByName();
    QList<QStringList> filas{{tr("USUARIO"), tr("NOMBRE"), tr("GRUPOS"), tr("ESTADO")}};
    for (const ZUser* usuario : usuarios.GetLista()) {
        QStringList suyos, estado;
        // An account knows its groups only by their identifiers, so the names are taken from the
        // list of groups.
        for (const ZUserGroup* grupo : grupos.GetLista())
            if (usuario->isGroupMember(grupo->id()))
                suyos << grupo->name();
        estado << SiNoMarca(usuario->isAdministrator(), QT_TRANSLATE_NOOP("zadmin", "administrador"))
               << SiNoMarca(usuario->isAccountDisabled(), QT_TRANSLATE_NOOP("zadmin", "desactivado"))
               << SiNoMarca(usuario->isAccountBlocked(), QT_TRANSLATE_NOOP("zadmin", "bloqueado"));
        // Without this, an account that is only disabled would be shown with stray commas around
        // the word.
        estado.removeAll(QString());
        filas << QStringList{usuario->name(), usuario->fullName(), suyos.join(QStringLiteral(", ")),
                             estado.join(QStringLiteral(", "))};
    }
    EscribeTabla(salida, filas);
}

void CreaUsuario(Administracion& a, const QStringList& argumentos, QTextStream& salida)
{
    ZUser usuario;
    usuario.setName(argumentos.first());
    // The full name may be left out, and value() then gives an empty one.
    usuario.setFullName(argumentos.value(1));
    // Asked for before anything is sent: an empty password, or two that differ, leave no account
    // behind.
    usuario.SetPassword(PidePasswordNueva(argumentos.first()));
    unsigned short error = 0;
    ExigeHecho(RemotoAdminAddUsuario(a.GetServidor(), a.GetEnganche(), usuario, &error), error,
               tr("No se puede crear la cuenta %1").arg(usuario.m_nombre));
    salida << tr("%1 ya puede entrar. Lo que puede hacer lo dicen sus grupos: «zadmin grupo mete GRUPO %1»")
                  .arg(usuario.m_nombre)
           << '\n';
}

/// Scheduled processes that run with an account, which stop with it.
static QStringList LeeTareasDe(Administracion& a, const ZUser& usuario)
{
    QStringList suyas;
    // The type is tested first because m_numero1 is taken for the code of an account only in tasks
    // that run a process.
    for (const ZTarea& tarea : LeeTareas(a))
        if (tarea.m_tipo == ZTarea::EjecutarProceso && quint32(tarea.m_numero1) == usuario.m_codigo)
            suyas << tarea.m_nombre;
    return suyas;
}

// Writes nothing if no task is affected. Called after the change has succeeded, as the text says
// that they fail from now on.
static void DiceTareasParadas(const QStringList& tareas, QTextStream& salida)
{
    if (!tareas.isEmpty())
        salida << tr("Estas tareas del servidor se hacían con su cuenta, y desde ahora fallan: %1. Planéelas con otra")
                      .arg(tareas.join(QStringLiteral(", ")))
               << '\n';
}

void BorraUsuario(Administracion& a, const QStringList& argumentos, QTextStream& salida)
{
    unsigned short error = 0;
    ZUser usuario = LeeUsuario(a, argumentos.first());
    // Read before the account is deleted, so that a failure to read the tasks leaves everything as
    // it was.
    const QStringList tareas = LeeTareasDe(a, usuario);
    ExigeHecho(RemotoAdminDelUsuario(a.GetServidor(), a.GetEnganche(), usuario, &error), error,
               tr("No se puede borrar la cuenta %1").arg(usuario.name()));
    DiceTareasParadas(tareas, salida);
}

void CambiaClave(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    // The account is looked up first, so a misspelt name is reported before anybody types a
    // password.
    ZUser usuario = LeeUsuario(a, argumentos.first());
    usuario.SetPassword(PidePasswordNueva(usuario.name()));
    GuardaUsuario(a, usuario);
}

void DesactivaUsuario(Administracion& a, const QStringList& argumentos, QTextStream& salida)
{
    ZUser usuario = LeeUsuario(a, argumentos.first());
    // The same order as in BorraUsuario: first read the tasks, then change the account, and tell
    // about them last.
    const QStringList tareas = LeeTareasDe(a, usuario);
    usuario.setAccountDisabled(true);
    GuardaUsuario(a, usuario);
    DiceTareasParadas(tareas, salida);
}

void ActivaUsuario(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    ZUser usuario = LeeUsuario(a, argumentos.first());
    // Both marks are removed, since either keeps somebody out: the one set by an administrator,
    // and the one that follows wrong passwords.
    usuario.setAccountDisabled(false);
    usuario.setAccountBlocked(false);
    GuardaUsuario(a, usuario);
}

void PonAdministrador(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    // Checked before the server is asked. Only these two spellings count, so "sí" with its accent
    // is refused instead of being taken for a no.
    if (argumentos.at(1) != QLatin1String("si") && argumentos.at(1) != QLatin1String("no"))
        throw FalloAdmin{tr("Se escribe así: zadmin administrador USUARIO si|no")};
    ZUser usuario = LeeUsuario(a, argumentos.first());
    usuario.setAdministrator(argumentos.at(1) == QLatin1String("si"));
    GuardaUsuario(a, usuario);
}

// Groups

ZUserGroup LeeGrupo(Administracion& a, const QString& nombre)
{
    ZUserGroupList grupos;
    unsigned short error = 0;
    ExigeHecho(RemotoAdminLoadGruposUsuarios(a.GetServidor(), a.GetEnganche(), grupos, &error), error,
               tr("No se puede leer el grupo %1").arg(nombre));
    // As with accounts, the name has to match exactly, and a copy outlives the list.
    for (const ZUserGroup* grupo : grupos.GetLista())
        if (grupo->name() == nombre)
            return *grupo;
    throw FalloAdmin{tr("No hay un grupo %1. «zadmin grupos» los enumera").arg(nombre)};
}

// Replaces the group on the server with this one, so it should be one that LeeGrupo returned and
// the caller then altered.
void GuardaGrupo(Administracion& a, const ZUserGroup& grupo)
{
    unsigned short error = 0;
    ExigeHecho(RemotoAdminModGrupoUsuarios(a.GetServidor(), a.GetEnganche(), grupo, &error), error,
               tr("No se puede cambiar el grupo %1").arg(grupo.name()));
}

void EnumeraGrupos(Administracion& a, const QStringList&, QTextStream& salida)
{
    ZUserList usuarios;
    ZUserGroupList grupos;
    unsigned short error = 0;
    ExigeHecho(RemotoAdminGetAllUsuarios(a.GetServidor(), a.GetEnganche(), &usuarios, &error) &&
                   RemotoAdminLoadGruposUsuarios(a.GetServidor(), a.GetEnganche(), grupos, &error),
               error, tr("No se pueden leer los grupos"));
    // Sorting the accounts before the loop also puts the members within each group in order.
    usuarios.sortByName();
    grupos.sortByName();
    QList<QStringList> filas{{tr("GRUPO"), tr("MIEMBROS")}};
    for (const ZUserGroup* grupo : grupos.GetLista()) {
        QStringList miembros;
        // Membership is kept in the accounts, so each group has to look through all of them. One
        // without members keeps its row, with an empty cell.
        for (const ZUser* usuario : usuarios.GetLista())
            if (usuario->isGroupMember(grupo->id()))
                miembros << usuario->name();
        filas << QStringList{grupo->name(), miembros.join(QStringLiteral(", "))};
    }
    EscribeTabla(salida, filas);
}

void CreaGrupo(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    ZUserGroup grupo;
    grupo.setName(argumentos.first());
    unsigned short error = 0;
    ExigeHecho(RemotoAdminAddGrupoUsuarios(a.GetServidor(), a.GetEnganche(), grupo, &error), error,
               tr("No se puede crear el grupo %1").arg(grupo.m_nombre));
}

void BorraGrupo(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    // The call takes a whole group and not a name, so it is loaded first. That also gives a clear
    // message for a name that does not exist.
    const ZUserGroup grupo = LeeGrupo(a, argumentos.first());
    unsigned short error = 0;
    ExigeHecho(RemotoAdminDelGrupoUsuarios(a.GetServidor(), a.GetEnganche(), grupo, &error), error,
               tr("No se puede borrar el grupo %1").arg(grupo.name()));
}

void MeteEnGrupo(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    const ZUserGroup grupo = LeeGrupo(a, argumentos.first());
    ZUser usuario = LeeUsuario(a, argumentos.at(1));
    // What changes is the account, not the group. If addGroup returns false nothing is sent, and
    // the order ends without a complaint.
    if (usuario.addGroup(grupo.id()))
        GuardaUsuario(a, usuario);
}

void SacaDeGrupo(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    const ZUserGroup grupo = LeeGrupo(a, argumentos.first());
    ZUser usuario = LeeUsuario(a, argumentos.at(1));
    // Unlike in MeteEnGrupo, a change that does not take place is an error here, which makes a
    // mistyped name noticeable.
    if (!usuario.removeGroup(grupo.id()))
        throw FalloAdmin{tr("%1 no es miembro de %2").arg(usuario.name(), grupo.name())};
    GuardaUsuario(a, usuario);
}

// Sessions

void EnumeraSesiones(Administracion& a, const QStringList&, QTextStream& salida)
{
    QList<ZCEngancheInfo> infos;
    unsigned short error = 0;
    ExigeHecho(RemotoAdminLoadEnganches(a.GetServidor(), a.GetEnganche(), infos, &error), error,
               tr("No se puede leer quién trabaja"));
    // By the time shown under DESDE, the oldest session first.
    std::sort(infos.begin(), infos.end(),
              [](const ZCEngancheInfo& x, const ZCEngancheInfo& y) { return x.m_dtFecha1 < y.m_dtFecha1; });
    // Times are shown in the zone of the computer where zadmin runs. One that is not valid gives
    // an empty cell.
    const auto hora = [](const QDateTime& t) { return t.toLocalTime().toString(QStringLiteral("dd/MM/yyyy HH:mm")); };
    QList<QStringList> filas{
        {tr("USUARIO"), tr("PROGRAMA"), tr("EQUIPO"), tr("DESDE"), tr("ÚLTIMA SEÑAL"), tr("TRABAJA CON")}};
    for (const ZCEngancheInfo& info : qAsConst(infos))
        filas << QStringList{info.m_sTexto,
                             ZCEngancheInfo::GetDescripcionTipoEnganche(info.m_nTipo),
                             info.m_hostAddress.toString(),
                             hora(info.m_dtFecha1),
                             hora(info.m_dtFecha2),
                             info.m_sTexto2};
    EscribeTabla(salida, filas);
}

/// The server ends the sessions of who is disabled.
void Expulsa(Administracion& a, const QStringList& argumentos, QTextStream&)
{
    ZUser usuario = LeeUsuario(a, argumentos.first());
    // Remembered so that an account which was disabled before does not come out of this enabled.
    const bool activa = !usuario.isAccountDisabled();
    usuario.setAccountDisabled(true);
    // This first change is what closes the sessions. If it is refused, the exception leaves before
    // the account is touched again.
    GuardaUsuario(a, usuario);
    if (!activa)
        return;
    usuario.setAccountDisabled(false);
    // If the second change fails, the first stays in force. The message therefore tells both what
    // was done and what was not, names the order that repairs it, and ends with the cause.
    try {
        GuardaUsuario(a, usuario);
    } catch (const FalloAdmin& fallo) {
        throw FalloAdmin{tr("Sus sesiones están cerradas, pero la cuenta ha quedado desactivada. Use «zadmin usuario "
                            "activa %1». %2")
                             .arg(usuario.name(), fallo.texto)};
    }
}
