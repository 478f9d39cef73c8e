#include "core/process/VariablesDeRun.h"

#include "core/process/ZCDatosProceso.h"

#include <algorithm>
#include <utility>

static thread_local VariablesDeRun* delRun = nullptr;

VariablesDeRun::VariablesDeRun() : m_fuera(std::exchange(delRun, this)) {}
VariablesDeRun::~VariablesDeRun() { delRun = m_fuera; }

void VariablesDeRun::Anota(ZCDatosProceso& datos, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor,
                           const std::function<ZCDato()>& antes)
{
    if (!delRun)
        return;
    std::vector<Escrita>& escritas = delRun->m_escritas;
    const auto suya = std::find_if(escritas.begin(), escritas.end(),
                                   [&](const Escrita& e) { return e.variable == variable && e.indice == indice; });
    if (suya != escritas.end())
        suya->valor = valor;
    else
        escritas.push_back({&datos, variable, indice, antes(), valor});
}

void VariablesDeRun::Anota(std::function<void()> deshaz)
{
    if (delRun)
        delRun->m_enMemoria.push_back(std::move(deshaz));
}

void VariablesDeRun::ConservaMemoria()
{
    if (delRun)
        delRun->m_enMemoria.clear();
}

void VariablesDeRun::Olvida()
{
    if (delRun)
        delRun->m_escritas.clear();
    ConservaMemoria();
}

void VariablesDeRun::Repon()
{
    if (!delRun)
        return;
    for (const Escrita& e : std::exchange(delRun->m_escritas, {}))
        e.datos->ReponVariable(e.variable, e.indice, e.valor, e.antes);
    const auto enMemoria = std::exchange(delRun->m_enMemoria, {});
    std::for_each(enMemoria.rbegin(), enMemoria.rend(), [](const auto& deshaz) { deshaz(); });
}
