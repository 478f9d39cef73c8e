#pragma once

#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/ZCCambioInstalacion.h"
#include "core/protocol/ZCEngancheInfo.h"
#include "core/protocol/ZTareaDinamica.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"

#include <QList>
#include <QString>

class ZCUsuariosEntry;
class ZTarea;
class ZUser;
class ZUserGroup;
class ZUserGroupList;
class ZUserList;

// The administration of a server: one function for each of its commands, made once. `servidor` is its address and
// `enganche` an administration session or any other with the right to it.
//
// A `bool` is true when the server has done what it was asked for. `error` receives a code of the protocol: that of the
// server's refusal, 1 when the link failed, and 0 when there was none, which the user has been told. Refusals and lost
// links are reported too, except where it says "silent".

// Accounts. A record that is added gets the code that the server gives it; a list is emptied first.
bool RemotoAdminAddUsuario(const QString& servidor, const QString& enganche, ZUser&, unsigned short* error);
bool RemotoAdminDelUsuario(const QString& servidor, const QString& enganche, const QString& codigo,
                           unsigned short* error);
bool RemotoAdminDelUsuario(const QString& servidor, const QString& enganche, ZCUsuariosEntry&, unsigned short* error);
bool RemotoAdminModUsuario(const QString& servidor, const QString& enganche, const ZUser&, unsigned short* error);
bool RemotoAdminGetUsuario(const QString& servidor, const QString& enganche, const QString& clave, bool esNombre,
                           ZUser&, unsigned short* error);
bool RemotoAdminGetAllUsuarios(const QString& servidor, const QString& enganche, ZUserList*, unsigned short* error);
bool RemotoAdminGetUsuariosDelGrupo(const QString& servidor, const QString& enganche, unsigned int grupo, ZUserList*,
                                    unsigned short* error);

/// Who is at work: appends one for each login. The number is the code of the account and the first text its name; the
/// second one names what he has open. The dates say since when, and when he was last heard of.
bool RemotoAdminLoadEnganches(const QString& servidor, const QString& enganche, QList<ZCEngancheInfo>&,
                              unsigned short* error);

// Groups of users
bool RemotoAdminAddGrupoUsuarios(const QString& servidor, const QString& enganche, ZUserGroup&, unsigned short* error);
bool RemotoAdminDelGrupoUsuarios(const QString& servidor, const QString& enganche, const QString& codigo,
                                 unsigned short* error);
bool RemotoAdminDelGrupoUsuarios(const QString& servidor, const QString& enganche, const ZUserGroup&,
                                 unsigned short* error);
bool RemotoAdminModGrupoUsuarios(const QString& servidor, const QString& enganche, const ZUserGroup&,
                                 unsigned short* error);
bool RemotoAdminGetGrupoUsuarios(const QString& servidor, const QString& enganche, const QString& clave, bool esNombre,
                                 ZUserGroup&, unsigned short* error);
bool RemotoAdminLoadGruposUsuarios(const QString& servidor, const QString& enganche, ZUserGroupList&,
                                   unsigned short* error);

// The session's own user; silent
/// Error 1: the link failed, and nobody knows whether the server has changed it.
bool RemotoAdminChangePassword(const QString& servidor, const QString& enganche, const QString& actual,
                               const QString& nueva, unsigned short* error);
/// The code itself; 1 without a link.
unsigned short RemotoAdminCheckEstadoUser(const QString& servidor, const QString& enganche);
/// `permiso` is a set of ZUserGroup::SolutionFlag.
bool RemotoAdminCheckPermisoSolucion(const QString& servidor, const QString& enganche, const QString& solucion,
                                     unsigned char permiso);
/// Exchanges the internal mail. The code itself; 1 without a link.
unsigned short RemotoAdminSendReceiveZMail(const QString& servidor, const QString& enganche);

/// Needs no session; silent. 1 without a link.
bool RemotoAdminCheckUsuarioPassword(const QString& servidor, const QString& usuario, const QString& password,
                                     unsigned short* error);

// Solutions
bool RemotoAdminGetAllSolutions(const QString& servidor, const QString& enganche, QStringList&, unsigned short* error);
/// Installs the stored version of each box of a solution. Appends all instances that the server has then.
bool RemotoAdminInstalarSolucion(const QString& servidor, const QString& enganche, const QString& solucion,
                                 QList<ZCInstanciaDatos>&, QList<ZCInstanciaApp>&, unsigned short* error);
/// What the server answers to the next one.
struct RespuestaInstalacion
{
    unsigned short instalada = 0;   ///< 1: it is done
    CambiosInstalacion cambios;     ///< what it would do to the records
    QList<ZCEngancheInfo> trabajan; ///< for whom it has to wait
    // All instances that the server has then
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> apps;
};
/// Tells what the installation of a solution would do to its records, or installs it when nothing more than `leidos`
/// goes. Without `conserva` what goes is deleted for good. The code itself; 4 from a server that does not tell; silent.
unsigned short RemotoAdminPreparaInstalacion(const QString& servidor, const QString& enganche, const QString& solucion,
                                             bool instala, bool conserva, const CambiosInstalacion& leidos,
                                             const LlamadaZatp::Progreso&, RespuestaInstalacion&);
/// Takes an installed instance away with its records; nobody may be using it. `junto` are others that go with it, of
/// data or applications: all or none. Older servers leave those where they are, and so do all what has no room in the
/// request.
bool RemotoAdminDelInstanciaDatos(const QString& servidor, const QString& enganche, unsigned int numero,
                                  unsigned short* error, const QList<unsigned int>& junto = {});
bool RemotoAdminDelInstanciaApp(const QString& servidor, const QString& enganche, unsigned int numero,
                                unsigned short* error, const QList<unsigned int>& junto = {});

// Scheduled tasks
/// Appends all.
bool RemotoAdminLoadTareas(const QString& servidor, const QString& enganche, QList<ZTarea>&, unsigned short* error);
bool RemotoAdminAddTarea(const QString& servidor, const QString& enganche, ZTarea&, unsigned short* error);
bool RemotoAdminDelTarea(const QString& servidor, const QString& enganche, const QString& codigo,
                         unsigned short* error);
bool RemotoAdminModTarea(const QString& servidor, const QString& enganche, const ZTarea&, unsigned short* error);
bool RemotoAdminGetTarea(const QString& servidor, const QString& enganche, const QString& codigo, ZTarea&,
                         unsigned short* error);

/// What the server runs in the background for a tree of sessions: what waits and what has begun, and the per cent done
/// of the one that runs. The caller owns what the lists receive.
bool RemotoRunLoadInfoTareasDinamicas(const QString& servidor, const QString& enganche, const QString& engancheRaiz,
                                      QList<ZTareaDinamica*>& enEspera, QList<ZTareaDinamica*>& empezadas,
                                      unsigned int* porCiento);

/// Makes an administration call and reports what goes wrong under its name.
bool HazLlamadaAdmin(LlamadaZatp&, const char* nombre, unsigned short* error, const LlamadaZatp::Valores& envia = {},
                     const LlamadaZatp::Valores& recibe = {});
