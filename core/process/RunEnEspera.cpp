/*
 * Tells a function in a formula that the record it wants is held by a run waiting for it; Nombra
 * sets a flag per thread, which TomaNombrada collects.
 */
#include "core/process/RunEnEspera.h"

#include "core/process/VariablesDeRun.h"
#include "core/process/ZCProcesador.h"

#include <utility>

static thread_local bool nombradaEnEspera = false;

bool RunEnEspera::Tiene(unsigned int trn) { return VariablesDeRun::En(trn).Cuantos(); }

QString RunEnEspera::Nombra(const QString& ficha)
{
    nombradaEnEspera = true;
    return ZCProcesador::tr(
               "%1 está ocupada: la ha cambiado el proceso que espera a este, y aún no la ha guardado. Una "
               "función de una fórmula guarda por su cuenta, y no puede cambiar lo mismo que quien la llama. "
               "Sí puede un proceso, con «Ejecutar proceso».")
        .arg(ficha);
}

// Reading clears the flag: a second call answers false until Nombra has run again.
bool RunEnEspera::TomaNombrada() { return std::exchange(nombradaEnEspera, false); }
