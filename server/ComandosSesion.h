/*
 * Declares the handlers that open, check and close sessions; those that log in also take a
 * ZSysInfo, the others work from the request alone.
 */
#pragma once

#include "core/script/ZSysInfo.h"
#include "server/ZCPeticion.h"

// Logins, and what concerns the session itself.

void ConectarRun(ZCPeticion&, const ZSysInfo&);
void ConectarDesarrollo(ZCPeticion&, const ZSysInfo&);
void ConectarAdmin(ZCPeticion&, const ZSysInfo&);
void ConectarDisco(ZCPeticion&, const ZSysInfo&);
void Desconectar(ZCPeticion&);
void ValidarEnganche(ZCPeticion&);
void IsEngancheActivo(ZCPeticion&);
void MultiOn(ZCPeticion&);
void GetCurrentUser(ZCPeticion&);
void CheckUserPassword(ZCPeticion&);
