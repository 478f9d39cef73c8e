/*
 * Carries out the administration of a server from the client: accounts, groups, sessions,
 * solutions and tasks. Most functions describe their command to Administra, which makes the call
 * once and has HazLlamadaAdmin turn its result into a bool, a code and a message for the user.
 * Those that go through Pregunta hand back the code and leave the message to their caller. Values
 * are written and read by small closures that hold references to the caller's objects, and those
 * of the reply are read after the server has accepted the command.
 */
#include "core/protocol/RemotoAdmin.h"

#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/ZCEngancheInfo.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZUserGroupList.h"
#include "core/protocol/ZUserList.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ZCGestorMensajes.h"

namespace {

/// Refusals for which the user has better words than the code.
const struct
{
    // Command and code have to match together: errorNoExiste has one text for UserDel and another
    // for TareaDel, and for GrupoDel it gets the general message. The texts are only marked for
    // translation here and are translated when they are shown.
    int comando;
    unsigned short error;
    const char* texto;
} textosAdmin[] = {
    {ComAdmin::UserDel, ErrorZatp::errorNoExiste, QT_TRANSLATE_NOOP("QObject", "Usuario inexistente")},
    {ComAdmin::UserDel, ErrorZatp::errorUsuarioConEnganches,
     QT_TRANSLATE_NOOP("QObject", "Ese usuario está trabajando.")},
    {ComAdmin::TareaDel, ErrorZatp::errorNoExiste, QT_TRANSLATE_NOOP("QObject", "Tarea inexistente")},
};

// Group codes go in decimal, unlike the numbers of ParametroHex: 26 is sent as "26" and not as
// "1a".
QByteArray Decimal(unsigned int codigo) { return QByteArray::number(codigo); }

/// Elements that a list makes itself. One that does not arrive whole is not added.
template<class Lista, class Elemento>
LlamadaZatp::Valores RecibeEn(Lista& lista, Elemento* (Lista::*nuevo)())
{
    // The reply holds a count and then that many elements. If the link breaks in the third of
    // three, the first two stay in the list and the call ends as EnlacePerdido, so a list counts
    // only when the call has succeeded.
    return [&lista, nuevo](ZCZatpBlockingSocket& socket) {
        unsigned int n = 0;
        for (socket.ReadResponse(n); n > 0; --n) {
            Elemento elemento;
            socket.ReadResponse(elemento);
            *(lista.*nuevo)() = elemento;
        }
        return true;
    };
}

/// The common way of an administration command, made once.
bool Administra(const QString& servidor, const QString& enganche, int comando, const QList<QByteArray>& parametros,
                const char* nombre, unsigned short* error, const LlamadaZatp::Valores& envia = {},
                const LlamadaZatp::Valores& recibe = {})
{
    // UnaVez holds for the commands that only read as well: after a lost link the request is not
    // sent again, since the server may already have carried it out.
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoAdmin, comando, servidor, enganche, parametros);
    return HazLlamadaAdmin(llamada, nombre, error, envia, recibe);
}

/// The same for those that report nothing. Answers the code, 1 without a link.
unsigned short Pregunta(LlamadaZatp&& llamada)
{
    // An interruption also becomes errorSocket here, so the caller cannot tell it from a link that
    // failed.
    const int resultado = llamada.Haz();
    return resultado < 0 ? ErrorZatp::errorSocket : resultado;
}

} // namespace

// Without a link the answer is false while the code is OK, so callers have to look at the returned
// bool and not at the code alone. A lost link and an interruption both give errorSocket, and a
// refusal gives the server's own code.
bool HazLlamadaAdmin(LlamadaZatp& llamada, const char* nombre, unsigned short* error, const LlamadaZatp::Valores& envia,
                     const LlamadaZatp::Valores& recibe)
{
    const int resultado = llamada.Haz(envia, recibe);
    *error = resultado >= 0 ? resultado : resultado == LlamadaZatp::SinEnlace ? ErrorZatp::OK : ErrorZatp::errorSocket;
    // Two results come here: Hecha, and SinEnlace, for which no second message is shown, as the
    // call itself has been told by m_avisaSinEnlace to report it.
    if (*error == ErrorZatp::OK)
        return resultado == LlamadaZatp::Hecha;
    // Below zero there is no code from the server, so the table of refusals does not apply.
    if (resultado < 0) {
        SendMensajeErrorSocket(llamada.GetServidor(), QLatin1String(nombre));
        return false;
    }
    for (const auto& t : textosAdmin)
        if (t.comando == llamada.GetComando() && t.error == resultado) {
            SendMensajeError(QObject::tr(t.texto));
            return false;
        }
    // Refusals without words of their own are shown with the name of the function and the code.
    SendMensajeErrorZatp(QLatin1String(nombre), *error);
    return false;
}

// Accounts

bool RemotoAdminAddUsuario(const QString& servidor, const QString& enganche, ZUser& usuario, unsigned short* error)
{
    // The whole account goes out and its new code comes back into the same object. After a refusal
    // no value is read, and m_codigo keeps what it had.
    return Administra(servidor, enganche, ComAdmin::UserAdd, {}, __func__, error, EnviaValores(usuario),
                      RecibeValores(usuario.m_codigo));
}

bool RemotoAdminDelUsuario(const QString& servidor, const QString& enganche, const QString& codigo,
                           unsigned short* error)
{
    return Administra(servidor, enganche, ComAdmin::UserDel, {codigo.toLatin1()}, __func__, error);
}

bool RemotoAdminDelUsuario(const QString& servidor, const QString& enganche, ZCUsuariosEntry& usuario,
                           unsigned short* error)
{
    // The code is written in decimal, as the other overload expects it: 17 becomes "17".
    return RemotoAdminDelUsuario(servidor, enganche, QString::number(usuario.m_codigo), error);
}

bool RemotoAdminModUsuario(const QString& servidor, const QString& enganche, const ZUser& usuario,
                           unsigned short* error)
{
    // The request line names no account: which one is changed has to follow from the value that is
    // sent.
    return Administra(servidor, enganche, ComAdmin::UserMod, {}, __func__, error, EnviaValores(usuario));
}

bool RemotoAdminGetUsuario(const QString& servidor, const QString& enganche, const QString& clave, bool esNombre,
                           ZUser& usuario, unsigned short* error)
{
    // The second parameter tells the server how to take the key: "1" for a name, "0" for a code.
    return Administra(servidor, enganche, ComAdmin::UserGet, {clave.toLatin1(), ParametroSiNo(esNombre)}, __func__,
                      error, {}, RecibeValores(usuario));
}

bool RemotoAdminGetAllUsuarios(const QString& servidor, const QString& enganche, ZUserList* lista,
                               unsigned short* error)
{
    // RecibeEn only adds, so the list is emptied first. It also keeps accounts of an earlier call
    // from staying behind when this one fails.
    lista->removeAll();
    return Administra(servidor, enganche, ComAdmin::GetAllUsers, {}, __func__, error, {},
                      RecibeEn(*lista, &ZUserList::newUser));
}

bool RemotoAdminGetUsuariosDelGrupo(const QString& servidor, const QString& enganche, unsigned int grupo,
                                    ZUserList* lista, unsigned short* error)
{
    lista->removeAll();
    return Administra(servidor, enganche, ComAdmin::GetUsersByGroup, {Decimal(grupo)}, __func__, error, {},
                      RecibeEn(*lista, &ZUserList::newUser));
}

bool RemotoAdminLoadEnganches(const QString& servidor, const QString& enganche, QList<ZCEngancheInfo>& lista,
                              unsigned short* error)
{
    // A QList is read as a single value. RecibeEn is for the lists that make their own elements.
    return Administra(servidor, enganche, ComAdmin::InfoEnganchesLoad, {}, __func__, error, {}, RecibeValores(lista));
}

// Groups

bool RemotoAdminAddGrupoUsuarios(const QString& servidor, const QString& enganche, ZUserGroup& grupo,
                                 unsigned short* error)
{
    // As with accounts, the server's code for the new group is put into the caller's object, and
    // only on success.
    return Administra(servidor, enganche, ComAdmin::GrupoAdd, {}, __func__, error, EnviaValores(grupo),
                      RecibeValores(grupo.m_codigo));
}

bool RemotoAdminDelGrupoUsuarios(const QString& servidor, const QString& enganche, const QString& codigo,
                                 unsigned short* error)
{
    return Administra(servidor, enganche, ComAdmin::GrupoDel, {codigo.toLatin1()}, __func__, error);
}

bool RemotoAdminDelGrupoUsuarios(const QString& servidor, const QString& enganche, const ZUserGroup& grupo,
                                 unsigned short* error)
{
    // Goes through the overload with the textual code, so that both report a failure under the
    // same name.
    return RemotoAdminDelGrupoUsuarios(servidor, enganche, QString::number(grupo.m_codigo), error);
}

bool RemotoAdminModGrupoUsuarios(const QString& servidor, const QString& enganche, const ZUserGroup& grupo,
                                 unsigned short* error)
{
    return Administra(servidor, enganche, ComAdmin::GrupoMod, {}, __func__, error, EnviaValores(grupo));
}

bool RemotoAdminGetGrupoUsuarios(const QString& servidor, const QString& enganche, const QString& clave, bool esNombre,
                                 ZUserGroup& grupo, unsigned short* error)
{
    // The key is a name or a code, as esNombre says, in the same form as for accounts.
    return Administra(servidor, enganche, ComAdmin::GrupoGet, {clave.toLatin1(), ParametroSiNo(esNombre)}, __func__,
                      error, {}, RecibeValores(grupo));
}

bool RemotoAdminLoadGruposUsuarios(const QString& servidor, const QString& enganche, ZUserGroupList& lista,
                                   unsigned short* error)
{
    // Emptied before the call, as the groups of the reply are added to what the list holds.
    lista.removeAll();
    return Administra(servidor, enganche, ComAdmin::GrupoDir, {}, __func__, error, {},
                      RecibeEn(lista, &ZUserGroupList::newUserGroup));
}

// The session's own user

bool RemotoAdminChangePassword(const QString& servidor, const QString& enganche, const QString& actual,
                               const QString& nueva, unsigned short* error)
{
    *error = Pregunta({LlamadaZatp::UnaVez,
                       GrupoAdmin,
                       ComAdmin::CambiarContrasena,
                       servidor,
                       enganche,
                       {EncriptaPassword(actual), EncriptaPassword(nueva)}});
    // Pregunta gives errorSocket without a link, so here the code and the answer agree, unlike in
    // the functions that use Administra.
    return *error == ErrorZatp::OK;
}

unsigned short RemotoAdminCheckEstadoUser(const QString& servidor, const QString& enganche)
{
    // The code itself is the answer: OK when the server accepts, errorSocket when no reply was
    // obtained.
    return Pregunta({LlamadaZatp::UnaVez, GrupoAdmin, ComAdmin::CheckEstadoUser, servidor, enganche});
}

bool RemotoAdminCheckPermisoSolucion(const QString& servidor, const QString& enganche, const QString& solucion,
                                     unsigned char permiso)
{
    // The permission goes in hexadecimal: 16 is sent as "10". Whatever is not OK counts as no, a
    // failed link included, so false does not prove that the permission is missing.
    return Pregunta({LlamadaZatp::UnaVez,
                     GrupoAdmin,
                     ComAdmin::CheckPermisoSolucion,
                     servidor,
                     enganche,
                     {solucion.toLatin1(), ParametroHex(permiso)}}) == ErrorZatp::OK;
}

unsigned short RemotoAdminSendReceiveZMail(const QString& servidor, const QString& enganche)
{
    // The call is only prepared here; the mail manager gets it whole and answers with its result.
    // The notice about a missing link has to be switched off before that.
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoAdmin, ComAdmin::SendReceiveZMail, servidor, enganche);
    llamada.m_avisaSinEnlace = false;
    const int resultado = GetGestorZMailClient()->Intercambia(llamada);
    return resultado < 0 ? ErrorZatp::errorSocket : resultado;
}

bool RemotoAdminCheckUsuarioPassword(const QString& servidor, const QString& usuario, const QString& password,
                                     unsigned short* error)
{
    // There is no session yet, so the identifier is empty and SocketPropio leaves it out of the
    // line: the user's name is the first parameter. The link is made for this question and closed
    // after it.
    LlamadaZatp llamada(LlamadaZatp::SocketPropio, GrupoAdmin, ComAdmin::CheckUserPassword, servidor, {},
                        {usuario.toLatin1(), EncriptaPassword(password)});
    // Shortens the wait for the status from the usual 120 seconds. It has to be set before
    // Pregunta, which makes the call.
    llamada.m_segundos = 30;
    *error = Pregunta(std::move(llamada));
    return *error == ErrorZatp::OK;
}

// Solutions

bool RemotoAdminGetAllSolutions(const QString& servidor, const QString& enganche, QStringList& lista,
                                unsigned short* error)
{
    // The reply is read through a reference to this same list, so a call that never reaches the
    // server leaves it empty and not with old names.
    lista.clear();
    QList<QString>& textos = lista; // on the wire it is no QStringList
    return Administra(servidor, enganche, ComAdmin::GetListaSoluciones, {}, __func__, error, {}, RecibeValores(textos));
}

bool RemotoAdminInstalarSolucion(const QString& servidor, const QString& enganche, const QString& solucion,
                                 QList<ZCInstanciaDatos>& datos, QList<ZCInstanciaApp>& app, unsigned short* error)
{
    // Both lists are read from left to right, so their order here is part of the protocol. If the
    // link fails between them, the first may be filled and the second not.
    return Administra(servidor, enganche, ComAdmin::InstalarSolucion, {solucion.toLatin1()}, __func__, error, {},
                      RecibeValores(datos, app));
}

unsigned short RemotoAdminPreparaInstalacion(const QString& servidor, const QString& enganche, const QString& solucion,
                                             bool instala, bool conserva, const CambiosInstalacion& leidos,
                                             const LlamadaZatp::Progreso& progreso, RespuestaInstalacion& respuesta)
{
    // The two choices travel as "1" or "0" behind the solution, in this order: installing without
    // conserving is "1", "0".
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoAdmin, ComAdmin::PreparaInstalacion, servidor, enganche,
                        {solucion.toLatin1(), ParametroSiNo(instala), ParametroSiNo(conserva)});
    // A function is set even when the caller gives none, because without one the call would wait
    // for a plain status and not take the progress messages. If the caller's function answers
    // false, the call is interrupted and the result is errorCierreComando.
    llamada.m_progreso = progreso ? progreso : LlamadaZatp::SigueSinMirar;
    // Pide shows no message for a refusal: the caller gets the code. The five parts of the answer
    // are read in this order, and only after success.
    return llamada.Pide(EnviaValores(leidos), RecibeValores(respuesta.instalada, respuesta.cambios, respuesta.trabajan,
                                                            respuesta.datos, respuesta.apps));
}

// Puts the instance itself first and then the others of the list for as long as the line has room.
static QList<QByteArray> ParametrosInstancias(unsigned int numero, const QList<unsigned int>& junto)
{
    // Counts the characters of the other codes with one separator each; the first number is not
    // included.
    constexpr int maximo = 400; // beside the command and the session
    QList<QByteArray> parametros{QByteArray::number(numero)};
    int largo = 0;
    for (unsigned int otra : junto) {
        parametros.append(QByteArray::number(otra));
        largo += parametros.last().size() + 1;
        // Tested after adding, so the code that passes the limit still goes and the ones behind it
        // do not. With codes of five digits, 66 make 396 and the 67th makes 402: 67 are sent. As a
        // code has at most ten digits, the sum stays within 411.
        if (largo > maximo)
            break;
    }
    return parametros;
}

bool RemotoAdminDelInstanciaDatos(const QString& servidor, const QString& enganche, unsigned int numero,
                                  unsigned short* error, const QList<unsigned int>& junto)
{
    // With an empty list only the number itself is sent; 12 with 13 and 14 gives "12", "13", "14".
    return Administra(servidor, enganche, ComAdmin::InstanciaDatosDel, ParametrosInstancias(numero, junto), __func__,
                      error);
}

bool RemotoAdminDelInstanciaApp(const QString& servidor, const QString& enganche, unsigned int numero,
                                unsigned short* error, const QList<unsigned int>& junto)
{
    return Administra(servidor, enganche, ComAdmin::InstanciaAppDel, ParametrosInstancias(numero, junto), __func__,
                      error);
}

// Tasks

bool RemotoAdminLoadTareas(const QString& servidor, const QString& enganche, QList<ZTarea>& lista,
                           unsigned short* error)
{
    return Administra(servidor, enganche, ComAdmin::GetInfoTareas, {}, __func__, error, {}, RecibeValores(lista));
}

bool RemotoAdminAddTarea(const QString& servidor, const QString& enganche, ZTarea& tarea, unsigned short* error)
{
    // The code that the server gives the task is stored in it, so that it can be changed or
    // deleted afterwards.
    return Administra(servidor, enganche, ComAdmin::TareaAdd, {}, __func__, error, EnviaValores(tarea),
                      RecibeValores(tarea.m_codigo));
}

bool RemotoAdminDelTarea(const QString& servidor, const QString& enganche, const QString& codigo, unsigned short* error)
{
    // A task that is no longer there is refused with errorNoExiste, for which the table above has
    // its own text.
    return Administra(servidor, enganche, ComAdmin::TareaDel, {codigo.toLatin1()}, __func__, error);
}

bool RemotoAdminModTarea(const QString& servidor, const QString& enganche, const ZTarea& tarea, unsigned short* error)
{
    return Administra(servidor, enganche, ComAdmin::TareaMod, {}, __func__, error, EnviaValores(tarea));
}

bool RemotoAdminGetTarea(const QString& servidor, const QString& enganche, const QString& codigo, ZTarea& tarea,
                         unsigned short* error)
{
    // The task is overwritten from the reply; after a refusal it is left as it was.
    return Administra(servidor, enganche, ComAdmin::TareaGet, {codigo.toLatin1()}, __func__, error, {},
                      RecibeValores(tarea));
}

bool RemotoRunLoadInfoTareasDinamicas(const QString& servidor, const QString& enganche, const QString& engancheRaiz,
                                      QList<ZTareaDinamica*>& enEspera, QList<ZTareaDinamica*>& empezadas,
                                      unsigned int* porCiento)
{
    // The code stays in here: the caller learns only whether it worked, and the user gets the
    // message from HazLlamadaAdmin.
    unsigned short error = 0;
    *porCiento = 0;
    // Two sessions are sent: the caller's own, which the call puts first in the line, and
    // engancheRaiz as the parameter behind it. The per cent comes before the two lists and stays 0
    // when the server refuses or cannot be reached.
    return Administra(servidor, enganche, ComAdmin::GetInfoMisTareasDinamicas, {engancheRaiz.toLatin1()}, __func__,
                      &error, {}, RecibeValores(*porCiento, enEspera, empezadas));
}
