#pragma once

#include "core/protocol/ZCZatpMail.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/values/ZCDato.h"
#include "server/ZCPeticion.h"

// Sessions with instances: connection, refresh, transactions and variables.

void GetInstanciasDatos(ZCPeticion&);
void GetInstanciasApp(ZCPeticion&);
void ReConectar(ZCPeticion&);
void ControlRefresco(ZCPeticion&, const QList<ZCZatpMail>& enviados);

void TrnIni(ZCPeticion&, const QString& nombre);
void TrnFin(ZCPeticion&);
void TrnAbort(ZCPeticion&);
void TrnNumeroOperaciones(ZCPeticion&);
void TrnVuelve(ZCPeticion&);

void VariableGet(ZCPeticion&);
void VariableSet(ZCPeticion&, const ZCDato& valor);

/// What an address with a path leads to; refuses when there is none.
ZCInstanciaApp BuscaAplicacion(ZCPeticion&, const QString& ruta);
