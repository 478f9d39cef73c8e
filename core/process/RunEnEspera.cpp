#include "core/process/RunEnEspera.h"

#include "core/process/ZCProcesador.h"

#include <utility>

static thread_local const RunEnEspera* masAdentro = nullptr;
static thread_local bool nombradaEnEspera = false;

RunEnEspera::RunEnEspera(const ZCProcesador& raiz) : m_raiz(raiz), m_fuera(std::exchange(masAdentro, this)) {}
RunEnEspera::~RunEnEspera() { masAdentro = m_fuera; }

bool RunEnEspera::Tiene(unsigned int trn)
{
    for (const RunEnEspera* run = trn ? masAdentro : nullptr; run; run = run->m_fuera) {
        if (run->m_raiz.m_nTransaccion == trn)
            return true;
    }
    return false;
}

QString RunEnEspera::Nombra(const QString& ficha)
{
    nombradaEnEspera = true;
    return ZCProcesador::tr(
               "%1 está ocupada: la ha cambiado el proceso que espera a este, y aún no la ha guardado. Una "
               "función de una fórmula guarda por su cuenta, y no puede cambiar lo mismo que quien la llama. "
               "Sí puede un proceso, con «Ejecutar proceso».")
        .arg(ficha);
}

bool RunEnEspera::TomaNombrada() { return std::exchange(nombradaEnEspera, false); }
