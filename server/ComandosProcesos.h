#pragma once

#include "core/values/ZCDato.h"
#include "server/ZCPeticion.h"

class ZCEjecucion;
class ZCProcesador;

// Processes that clients run on the server, waiting for them or not.

/// When a script breaks off, whoever has called it hears no, and may go on: for him that is something that he could not
/// do, and no failure. `bien`: the process says so itself. `cortado`: it has not come to its end.
void ApartaErrorDeLlamado(ZCProcesador&, bool bien, bool cortado);
/// The code for a run that has ended.
quint16 ResultadoDeProceso(const ZCProcesador&, bool bien);
/// A process that says no has not failed.
bool DiceQueNo(const ZCProcesador&, bool bien, bool cortado);
/// Why it has failed, or its script has broken off; empty when neither is so.
QString MotivoDeProceso(const ZCProcesador&);
/// Nobody here has a window for what an import has lost: its user gets a letter.
void AvisaDePerdidas(const ZCEjecucion&, const ZCProcesador&);

/// What a process starts from: its modified variables, if they were sent, and a record or a list as it came.
struct OrigenProceso
{
    QByteArray variables;
    QByteArray origen;
};
void LeeValor(ZCPeticion&, OrigenProceso&);

// Who may send what these need
void ExigeInstancia(ZCPeticion&);
/// Checks the password, but for the question that anybody may ask.
void ExigeUsuario(ZCPeticion&);

void RunProceso(ZCPeticion&, const OrigenProceso&);
void RunProcesoAsincrono(ZCPeticion&, const OrigenProceso&);
/// Names the application box by its alias, and a function that may be run from outside.
void RunFuncionRemota(ZCPeticion&, const QList<ZCDato>& parametros);
