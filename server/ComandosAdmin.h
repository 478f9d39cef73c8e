#pragma once

#include "core/protocol/ZCCambioInstalacion.h"
#include "core/protocol/ZCZatpMail.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "server/ZCPeticion.h"

// The administration of the server.

void UserDir(ZCPeticion&);
void UserAdd(ZCPeticion&, const ZUser&);
void UserGet(ZCPeticion&);
void UserDel(ZCPeticion&);
void UserMod(ZCPeticion&, const ZUser&);
void GetUsersByGroup(ZCPeticion&);
void GetAllUsers(ZCPeticion&);

void InfoEnganchesLoad(ZCPeticion&);

void GrupoDir(ZCPeticion&);
void GrupoAdd(ZCPeticion&, const ZUserGroup&);
void GrupoGet(ZCPeticion&);
void GrupoDel(ZCPeticion&);
void GrupoMod(ZCPeticion&, const ZUserGroup&);

void GetInfoTareas(ZCPeticion&);
void TareaAdd(ZCPeticion&, const ZTarea&);
void TareaGet(ZCPeticion&);
void TareaDel(ZCPeticion&);
void TareaMod(ZCPeticion&, const ZTarea&);
void GetInfoMisTareasDinamicas(ZCPeticion&);

// What concerns the session's own user
void CambiarContrasena(ZCPeticion&);
void CheckEstadoUser(ZCPeticion&);
void CheckPermisoSolucion(ZCPeticion&);
/// What the user of a request sends, and what the answer brings him.
QList<ZCZatpMail> IntercambiaCorreo(ZCPeticion&, const QList<ZCZatpMail>& enviados);
void SendReceiveZMail(ZCPeticion&, const QList<ZCZatpMail>& enviados);

void GetListaSoluciones(ZCPeticion&);
void ExigeInstalar(ZCPeticion&);
void InstalarSolucion(ZCPeticion&);
/// Tells what would happen to the records, or installs when somebody has read that.
void PreparaInstalacion(ZCPeticion&, const CambiosInstalacion& leidos);
/// Deletes an instance, of data or of an application.
void InstanciaDel(ZCPeticion&);
