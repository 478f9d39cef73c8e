/*
 * Answers the administration requests: accounts, groups, scheduled tasks, sessions, mail and the
 * installation of solutions. Each handler reads its parameters from the ZCPeticion, works on the
 * stores of peticion.servidor, and either answers or throws a Rechazo with the error for the
 * client. Small helpers at the top turn the results of the stores into those errors, so accounts,
 * groups and tasks fail in the same way. Changes to accounts and groups are stored first; only
 * then are sessions expelled or rights gone over again, so that a refused change has no effect on
 * who is signed in.
 */
#include "server/ComandosAdmin.h"

#include "core/protocol/ZCEngancheInfo.h"
#include "core/protocol/ZCUsuariosDir.h"
#include "core/protocol/ZTareaDinamica.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/ComandosDesarrollo.h"
#include "server/MarcasLeidas.h"
#include "server/ZCServidor.h"

#include <algorithm>

/// A record by its code, or by its name when a flag says so.
template<class T, class Almacen>
static T PorClave(const ZCPeticion& peticion, const Almacen& almacen)
{
    // Parameter 0 is the key and parameter 1 tells how to read it: as a name when set, otherwise
    // as a number.
    T registro;
    if (!(peticion.SiNo(1) ? almacen.Busca(peticion.Parametro(0), registro)
                           : almacen.Busca(peticion.Numero(0, 10), registro)))
        throw Rechazo{ErrorZatp::errorNoExiste};
    return registro;
}

/// An answer to "delete": the record is there.
static void Exige(bool hecho)
{
    if (!hecho)
        throw Rechazo{ErrorZatp::errorNoExiste};
}

/// Writes it. One that is there is refused for its name, as a new one would be.
template<class T, class Almacen>
static void ModificaEn(Almacen& almacen, const T& registro)
{
    T actual;
    // Modifica gives the same false for a missing record and for a name that is taken. Looking the
    // code up afterwards tells them apart: if the record is there, the name must have been the
    // reason.
    if (!almacen.Modifica(registro))
        throw Rechazo{almacen.Busca(registro.m_codigo, actual) ? ErrorZatp::errorYaExiste : ErrorZatp::errorNoExiste};
}

static void RespondeCodigo(ZCPeticion& peticion, quint32 codigo)
{
    // Agrega gives 0 when it has not added the record, so 0 can never be a valid code.
    if (!codigo)
        throw Rechazo{ErrorZatp::errorYaExiste};
    peticion.Responde(codigo);
}

/// Names travel in the line of a request, where one that has other letters, or a line break, arrives as another one;
/// and a very long one leaves no room for the rest.
static void ExigeNombre(const QString& nombre)
{
    constexpr int maximo = 200;
    const bool raro = std::any_of(nombre.cbegin(), nombre.cend(), [](QChar c) { return c.unicode() < ' '; });
    // The way to Latin-1 and back must give the same text. A euro sign, for one, has no place in
    // Latin-1 and would come back as another character, so the name is refused. Exactly 200
    // characters still pass.
    if (nombre.isEmpty() || raro || nombre.size() > maximo || QString::fromLatin1(nombre.toLatin1()) != nombre)
        throw Rechazo{ErrorZatp::errorCodigoNoValido};
}

/// An account or group that has such a name already can be changed all the same.
template<class T, class Almacen>
static void ExigeNombreNuevo(const Almacen& almacen, const T& registro)
{
    T actual;
    // The name is checked only if it differs from the stored one. An unknown code passes here
    // without a check, because ModificaEn refuses it afterwards with errorNoExiste.
    if (almacen.Busca(registro.m_codigo, actual) && actual.m_nombre != registro.m_nombre)
        ExigeNombre(registro.m_nombre);
}

// Accounts

void UserDir(ZCPeticion& peticion)
{
    const auto directorio = std::make_shared<ZCUsuariosDir>();
    for (const ZUser& usuario : peticion.servidor.usuarios.GetTodos())
        directorio->AddUsuario(usuario);
    // The lambda shares ownership of the directory, which therefore lives until the answer has
    // been written.
    peticion.RespondeCon([directorio](ZCZatpBlockingSocket& s) { s.AddToEnvio(*directorio); });
}

void UserAdd(ZCPeticion& peticion, const ZUser& usuario)
{
    ExigeNombre(usuario.m_nombre);
    RespondeCodigo(peticion, peticion.servidor.usuarios.Agrega(usuario));
}

void UserGet(ZCPeticion& peticion) { peticion.Responde(PorClave<ZUser>(peticion, peticion.servidor.usuarios)); }

void UserDel(ZCPeticion& peticion)
{
    const quint32 codigo = peticion.Numero(0, 10);
    // A session of the account blocks the deletion unless it can be closed as abandoned. Those
    // closed before a blocking one is found stay closed, even though the account then remains.
    for (const Sesion& sesion : peticion.servidor.sesiones.GetTodas())
        // So the last administrator cannot delete himself.
        if (sesion->usuario == codigo && !peticion.servidor.sesiones.CierraSiAbandonada(sesion))
            throw Rechazo{ErrorZatp::errorUsuarioConEnganches};
    Exige(peticion.servidor.usuarios.Quita(codigo));
}

/// Ends what somebody may have begun with the old password: all sessions of the account but those of this login.
static void ExpulsaAOtros(ZCPeticion& peticion, quint32 cuenta)
{
    // Logins are compared by their root session, so the sessions opened within the caller's own
    // login survive together with it.
    peticion.servidor.sesiones.Expulsa([cuenta, raiz = peticion.sesion->Raiz()](const ZCSesion& sesion) {
        return sesion.usuario == cuenta && sesion.Raiz() != raiz;
    });
}

void UserMod(ZCPeticion& peticion, const ZUser& usuario)
{
    const bool fuera = usuario.isAccountDisabled() || usuario.isAccountBlocked();
    // Applies to the caller's own account alone: he may not disable or block it, nor give up being
    // an administrator.
    if (usuario.m_codigo == peticion.sesion->usuario && (fuera || !usuario.isAdministrator()))
        throw Rechazo{ErrorZatp::errorOperacion}; // nobody might be left to give it back
    ExigeNombreNuevo(peticion.servidor.usuarios, usuario);
    // Has to be read before ModificaEn, which overwrites the stored rights; afterwards nobody
    // could tell that an administrator has been demoted.
    const bool era = peticion.servidor.usuarios.EsAdministrador(usuario.m_codigo);
    ModificaEn(peticion.servidor.usuarios, usuario);
    // Clients ask who somebody is when he enters.
    if (!usuario.m_password.isEmpty() || (era && !usuario.isAdministrator()))
        ExpulsaAOtros(peticion, usuario.m_codigo);
    peticion.servidor.RevisaDerechos();
}

void GetUsersByGroup(ZCPeticion& peticion)
{
    // Membership is kept in the accounts, so all of them are gone through; a group without members
    // gives an empty list.
    QList<ZUser> miembros;
    for (const ZUser& usuario : peticion.servidor.usuarios.GetTodos())
        if (usuario.PertenecesAlGrupo(peticion.Numero(0, 10)))
            miembros.append(usuario);
    peticion.Responde(miembros);
}

void GetAllUsers(ZCPeticion& peticion) { peticion.Responde(peticion.servidor.usuarios.GetTodos()); }

// Who is at work

static quint8 TipoInfo(ZCSesion::ETipo tipo)
{
    switch (tipo) {
    case ZCSesion::Administracion: return 0;
    case ZCSesion::Desarrollo: return 1;
    case ZCSesion::Disco: return 3;
    default: return 2;
    }
}

/// One for each login, with the instances that have been opened within it.
void InfoEnganchesLoad(ZCPeticion& peticion)
{
    const ZCServidor& servidor = peticion.servidor;
    const QList<Sesion> sesiones = servidor.sesiones.GetTodas();
    const auto ahora = std::chrono::steady_clock::now().time_since_epoch();
    // Numbers of data and application instances share one table of names. A session whose instance
    // is not in it adds no name to its login.
    QHash<quint32, QString> instaladas;
    for (const ZCInstanciaDatos& datos : servidor.instancias.GetDatos())
        instaladas.insert(datos.m_numero, datos.m_nombre);
    for (const ZCInstanciaApp& app : servidor.instancias.GetApps())
        instaladas.insert(app.m_numero, app.m_nombre);
    QHash<const ZCSesion*, QStringList> abiertas; // by login
    for (const Sesion& sesion : sesiones)
        if (instaladas.contains(sesion->instancia))
            abiertas[sesion->Raiz()].append(instaladas.value(sesion->instancia));
    QList<ZCEngancheInfo> infos;
    for (const Sesion& raiz : sesiones) {
        // Sessions with a parent get no line of their own; their instances have been collected
        // above under the root.
        if (raiz->padre)
            continue;
        ZCEngancheInfo info;
        ZUser usuario;
        servidor.usuarios.Busca(raiz->usuario, usuario);
        info.m_nTipo = TipoInfo(raiz->tipo);
        info.m_nNumero = qint32(raiz->usuario);
        info.m_hostAddress = QHostAddress(raiz->ip);
        info.m_sTexto = usuario.m_nombre;
        info.m_dtFecha1 = raiz->inicio;
        // The last activity is counted on the steady clock, which has no calendar date. So the
        // silence is measured there and taken from the present time: a login silent for 90 seconds
        // gets now minus 90000 ms.
        const std::chrono::steady_clock::duration callada = ahora - std::chrono::steady_clock::duration(raiz->ultima);
        info.m_dtFecha2 = QDateTime::currentDateTimeUtc().addMSecs(
            -std::chrono::duration_cast<std::chrono::milliseconds>(callada).count());
        QStringList nombres = abiertas.value(raiz.get());
        nombres.sort();
        // Removes repeats, so an instance opened twice within a login is named once.
        nombres.removeDuplicates();
        info.m_sTexto2 = nombres.join(QStringLiteral(", "));
        infos.append(info);
    }
    peticion.Responde(infos);
}

// Groups

void GrupoDir(ZCPeticion& peticion) { peticion.Responde(peticion.servidor.usuarios.Grupos().GetTodos()); }

void GrupoAdd(ZCPeticion& peticion, const ZUserGroup& grupo)
{
    ExigeNombre(grupo.m_nombre);
    RespondeCodigo(peticion, peticion.servidor.usuarios.Grupos().Agrega(grupo));
}

void GrupoGet(ZCPeticion& peticion)
{
    peticion.Responde(PorClave<ZUserGroup>(peticion, peticion.servidor.usuarios.Grupos()));
}

void GrupoDel(ZCPeticion& peticion)
{
    // Goes through the accounts' store and not through Grupos(), unlike the other group requests.
    // Exige throws when there was no such group, and then the rights are not gone over.
    Exige(peticion.servidor.usuarios.QuitaGrupo(peticion.Numero(0, 10)));
    peticion.servidor.RevisaDerechos();
}

void GrupoMod(ZCPeticion& peticion, const ZUserGroup& grupo)
{
    ExigeNombreNuevo(peticion.servidor.usuarios.Grupos(), grupo);
    ModificaEn(peticion.servidor.usuarios.Grupos(), grupo);
    // Rights come to accounts through their groups, so a changed group can alter what people
    // already signed in may do.
    peticion.servidor.RevisaDerechos();
}

// Scheduled tasks. Who plans one without naming an account runs it himself.

static bool MismoPlan(const ZTarea& a, const ZTarea& b)
{
    // Compares only what decides when a task runs. The tuples hold references to both tasks, so
    // nothing is copied.
    const auto plan = [](const ZTarea& t) {
        return std::tie(t.m_plan, t.m_hora, t.m_fecha, t.m_diasSemana, t.m_ultimoDiaMes, t.m_diasMes);
    };
    return plan(a) == plan(b);
}

void TareaAdd(ZCPeticion& peticion, const ZTarea& pedida)
{
    ZTarea tarea(pedida);
    // Whatever the client sent in these two is dropped. The start time is worked out before the
    // task is stored, so that it is never there without one.
    tarea.m_numeroServidor = tarea.m_numero2 = 0;
    if (!tarea.m_numero1)
        tarea.m_numero1 = qint32(peticion.sesion->usuario);
    tarea.CalcularNextStart();
    RespondeCodigo(peticion, peticion.servidor.tareas.Agrega(tarea));
}

void GetInfoTareas(ZCPeticion& peticion) { peticion.Responde(peticion.servidor.tareas.GetTodos()); }
void TareaGet(ZCPeticion& peticion) { peticion.Responde(PorClave<ZTarea>(peticion, peticion.servidor.tareas)); }
void TareaDel(ZCPeticion& peticion)
{
    Exige(peticion.servidor.tareas.Quita(peticion.Numero(0, 10)));
    // Reached only if the task was there and is gone, since Exige throws otherwise.
    peticion.servidor.programador.Olvida(peticion.Numero(0, 10));
}

void TareaMod(ZCPeticion& peticion, const ZTarea& pedida)
{
    ZTarea tarea;
    Exige(peticion.servidor.tareas.Busca(pedida.m_codigo, tarea));
    const ZTarea antes(tarea);
    // The changes are laid over the stored task, so what a client may not modify keeps its stored
    // value. A request without an account leaves the former one in place, not the caller's.
    tarea.CogerDatosModificables(pedida);
    if (!tarea.m_numero1)
        tarea.m_numero1 = antes.m_numero1;
    // What has been done once is not done again because its name changes.
    tarea.m_siguiente = antes.m_siguiente;
    // Moving a task from 8:00 to 9:00 gives it a new start and makes the scheduler forget it;
    // giving it another name alone does neither.
    if (!MismoPlan(tarea, antes)) {
        tarea.CalcularNextStart();
        peticion.servidor.programador.Olvida(tarea.m_codigo);
    }
    ModificaEn(peticion.servidor.tareas, tarea);
}

void GetInfoMisTareasDinamicas(ZCPeticion& peticion)
{
    // Asked through the root session, so that every session within a login sees the same progress.
    const ZCEncargos::Estado estado = peticion.servidor.encargos.GetEstado(peticion.sesion->Raiz()->enganche);
    peticion.Responde(estado.porCiento, estado.enEspera, estado.empezadas);
}

// The session's own user

void CambiarContrasena(ZCPeticion& peticion)
{
    ZCUsuarios& usuarios = peticion.servidor.usuarios;
    ZUser usuario;
    // Parameter 0 is the old password and parameter 1 the new one. A wrong old one, an empty new
    // one and a missing account all get the same error. Busca comes last and fills the record that
    // is changed below.
    if (!usuarios.EsPassword(peticion.sesion->usuario, peticion.Parametro(0)) || peticion.Parametro(1).isEmpty() ||
        !usuarios.Busca(peticion.sesion->usuario, usuario))
        throw Rechazo{ErrorZatp::errorUsuarioPassword};
    usuario.m_password = peticion.Parametro(1);
    usuario.m_fechaPassword = QDateTime::currentDateTime();
    // Without this CheckEstadoUser would go on refusing the user after he has changed his
    // password.
    usuario.setChangePasswordNextConnect(false);
    ModificaEn(usuarios, usuario);
    // Comes after ModificaEn, which throws if nothing was stored; the other logins are expelled
    // only for a password that really has changed.
    ExpulsaAOtros(peticion, usuario.m_codigo);
}

void CheckEstadoUser(ZCPeticion& peticion)
{
    ZUser usuario;
    Exige(peticion.servidor.usuarios.Busca(peticion.sesion->usuario, usuario));
    if (usuario.changePasswordNextConnect())
        throw Rechazo{ErrorZatp::errorUsuarioPassword};
}

void CheckPermisoSolucion(ZCPeticion& peticion)
{
    const int pedidos = int(peticion.Numero(1));
    // Every bit asked for must be granted. Asking for 6 with a right of 2 leaves 2, which is not
    // 6, so it is refused; asking for 0 always passes.
    if ((peticion.servidor.usuarios.PermisosSolucion(peticion.sesion->usuario, peticion.Parametro(0)) & pedidos) !=
        pedidos)
        throw Rechazo{ErrorZatp::errorNoAutorizado};
}

/// The last message that each login of an account has got, of those that ask for messages.
static QList<qint64> UltimosLeidos(const ZCServidor& servidor, quint32 usuario)
{
    QList<qint64> leidos;
    // A negative mark means that a login has not asked for messages yet. It is left out, or it
    // would hold back the deletion of what all the others have read.
    for (const Sesion& sesion : servidor.sesiones.GetTodas())
        if (!sesion->padre && sesion->usuario == usuario && sesion->mensaje >= 0)
            leidos.append(sesion->mensaje);
    return leidos;
}

/// All who are signed in with an account get each message; who comes later, those that nobody has got.
QList<ZCZatpMail> IntercambiaCorreo(ZCPeticion& peticion, const QList<ZCZatpMail>& enviados)
{
    ZCServidor& servidor = peticion.servidor;
    const Sesion sesion = peticion.sesion;
    std::atomic<qint64>& suyo = sesion->Raiz()->mensaje;
    if (suyo < 0) {
        // A login that asks for the first time starts where the furthest of the others is: with
        // marks 5 and 8 it starts at 8. The 0 keeps the list from being empty and is the start
        // when nobody has read anything.
        const QList<qint64> leidos = UltimosLeidos(servidor, sesion->usuario) << 0;
        suyo = *std::max_element(leidos.cbegin(), leidos.cend());
    }
    const ZCCorreo::Entrega entrega = servidor.correo.Intercambia(sesion->usuario, enviados, suyo);
    if (entrega.primero)
        peticion.AlResponder([&servidor, sesion, &suyo, primero = entrega.primero, ultimo = entrega.ultimo] {
            // Never goes back, even if two exchanges of one login finish in the other order.
            suyo = qMax<qint64>(suyo, ultimo);
            const QList<qint64> leidos = UltimosLeidos(servidor, sesion->usuario) << suyo;
            const qint64 deTodos = *std::min_element(leidos.cbegin(), leidos.cend());
            // The slowest login decides. If this one has got 6 to 8 and another is still at 5, the
            // minimum 5 is below 6 and nothing goes; once the other reaches 8 too, Quita is called
            // with 8.
            if (deTodos >= primero)
                servidor.correo.Quita(sesion->usuario, deTodos);
        });
    return entrega.mensajes;
}

void SendReceiveZMail(ZCPeticion& peticion, const QList<ZCZatpMail>& enviados)
{
    peticion.Responde(IntercambiaCorreo(peticion, enviados));
}

// Solutions

void GetListaSoluciones(ZCPeticion& peticion)
{
    QList<QString> nombres;
    for (const ZCSitio& sitio : GetSitiosVisibles(peticion))
        nombres.append(sitio.nombre);
    peticion.Responde(nombres);
}

void ExigeInstalar(ZCPeticion& peticion)
{
    const QString solucion = peticion.Parametro(0);
    peticion.servidor.cajas.GetSitio(solucion);
    if (!(peticion.servidor.usuarios.PermisosSolucion(peticion.sesion->usuario, solucion) &
          ZUserGroup::SolutionFlagInstall))
        throw Rechazo{ErrorZatp::errorNoAutorizado};
}

/// For programs that ask nobody: what goes is kept, and told in the log.
void InstalarSolucion(ZCPeticion& peticion)
{
    ZCInstancias& instancias = peticion.servidor.instancias;
    // An empty list means that the solution has been installed; otherwise it holds what prevents
    // it. Each obstacle goes to the log, but the client gets one error, chosen by the first of
    // them.
    const CambiosInstalacion impiden = instancias.Instala(peticion.Parametro(0), {});
    for (const ZCCambioInstalacion& impide : impiden)
        SendMensajeError(impide.GetTexto(), ZCGestorMensajes::Aviso);
    if (!impiden.isEmpty())
        throw Rechazo{impiden.first().tipo == ZCCambioInstalacion::ClaveRepetida ? ErrorZatp::errorKeyYaExiste
                                                                                 : ErrorZatp::errorOperacion};
    peticion.Responde(instancias.GetDatos(), instancias.GetApps());
}

// Parameter 1 decides between asking and installing, and parameter 2 whether data is kept. An
// installation has three outcomes: done; changes returned by Instala, which go back to be read; or
// people or tasks in the way, and then the changes already read return with the list of who is
// working. Asking alone gives the changes and that same list.
void PreparaInstalacion(ZCPeticion& peticion, const CambiosInstalacion& leidos)
{
    ZCInstancias& instancias = peticion.servidor.instancias;
    const QString solucion = peticion.Parametro(0);
    ZCInstancias::Consulta consulta;
    consulta.pregunta = true;
    consulta.leidos = leidos;
    consulta.conserva = peticion.SiNo(2);
    consulta.progreso = [&peticion](int porCiento, const QString& tabla) { peticion.Progreso(porCiento, tabla); };
    CambiosInstalacion cambios;
    bool hecha = false;
    if (peticion.SiNo(1)) {
        try {
            cambios = instancias.Instala(solucion, consulta);
            hecha = cambios.isEmpty();
            if (hecha)
                PonMarcasEnProyectos(peticion.servidor, peticion.sesion, leidos);
        } catch (const Rechazo& rechazo) { // he learns for whom he has to wait
            // Only these two refusals are turned into an answer. They leave the changes empty and
            // the installation not done, which leads into the block below; any other error goes on
            // to the client.
            if (rechazo.error != ErrorZatp::errorInstanciaConEnganches &&
                rechazo.error != ErrorZatp::errorInstanciaConTareasEjecutandose)
                throw;
        }
    }
    QList<ZCEngancheInfo> trabajan;
    if (!hecha && cambios.isEmpty()) {
        cambios = peticion.SiNo(1) ? leidos : instancias.GetCambiosDe(solucion, consulta);
        // Held until the end of the block, so that it covers the search for who is working.
        const auto cajas = peticion.servidor.LeeCajas();
        trabajan = instancias.QuienTrabaja(solucion, leidos);
    }
    // The lists of instances are filled only after an installation; in the other cases they travel
    // empty, because nothing about them has changed.
    peticion.Responde(quint16(hecha), cambios, trabajan, hecha ? instancias.GetDatos() : QList<ZCInstanciaDatos>(),
                      hecha ? instancias.GetApps() : QList<ZCInstanciaApp>());
}

void InstanciaDel(ZCPeticion& peticion)
{
    const quint32 numero = peticion.Numero(0, 10);
    // Two commands share this handler. The kind of the instance must match the command, so a
    // request to delete data cannot remove an application, nor the other way round.
    if (peticion.servidor.instancias.EsDeDatos(numero) != (peticion.comando == ComAdmin::InstanciaDatosDel))
        throw Rechazo{ErrorZatp::errorInstanciaDesconocida};
    // Further parameters name more instances to delete in the same call. As it is a set, a number
    // given twice counts once.
    QSet<quint32> numeros{numero};
    for (int i = 1; i < peticion.parametros.size(); ++i)
        numeros.insert(peticion.Numero(i, 10));
    peticion.servidor.instancias.Quita(numeros);
}
