#include "core/process/VariablesDeRun.h"

#include "core/process/ZCDatosProceso.h"

#include <algorithm>
#include <utility>

static thread_local VariablesDeRun* delRun = nullptr;

VariablesDeRun::VariablesDeRun() : m_fuera(std::exchange(delRun, this)) {}
VariablesDeRun::~VariablesDeRun() { delRun = m_fuera; }

void VariablesDeRun::Entrega()
{
    if (!m_fuera)
        return;
    for (const Escrita& e : std::exchange(m_escritas, {})) {
        Escrita* suya = m_fuera->Busca(e.variable, e.indice);
        suya ? void(suya->valor = e.valor) : m_fuera->m_escritas.push_back(e);
    }
    for (const Cesta& c : std::exchange(m_cestas, {})) {
        if (Cesta* suya = m_fuera->Busca(c.cesta)) {
            suya->ajena |= c.ajena || suya->ahora != c.antes;
            suya->ahora = c.ahora;
        } else {
            m_fuera->m_cestas.push_back(c);
        }
    }
    for (auto& deshaz : std::exchange(m_enMemoria, {}))
        m_fuera->m_enMemoria.push_back(std::move(deshaz));
}

VariablesDeRun::Escrita* VariablesDeRun::Busca(const ZCIdentificadorRef& variable, int indice)
{
    const auto suya = std::find_if(m_escritas.begin(), m_escritas.end(),
                                   [&](const Escrita& e) { return e.variable == variable && e.indice == indice; });
    return suya == m_escritas.end() ? nullptr : &*suya;
}

VariablesDeRun::Cesta* VariablesDeRun::Busca(const ZCIdentificadorRef& cesta)
{
    const auto suya = std::find_if(m_cestas.begin(), m_cestas.end(), [&](const Cesta& c) { return c.cesta == cesta; });
    return suya == m_cestas.end() ? nullptr : &*suya;
}

void VariablesDeRun::Anota(ZCDatosProceso& datos, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor,
                           const std::function<ZCDato()>& antes)
{
    if (!delRun)
        return;
    if (Escrita* suya = delRun->Busca(variable, indice))
        suya->valor = valor;
    else
        delRun->m_escritas.push_back({&datos, variable, indice, antes(), valor});
}

bool VariablesDeRun::CambiaCesta(ZCDatosProceso& datos, const ZCIdentificadorRef& id,
                                 const std::function<void(ZCTabladir&)>& cambia)
{
    if (!delRun)
        return datos.UsaCesta(id, cambia);
    return datos.UsaCesta(id, [&](ZCTabladir& lista) {
        Cesta* suya = delRun->Busca(id);
        if (!suya) {
            delRun->m_cestas.push_back({&datos, id, lista, lista, false});
            suya = &delRun->m_cestas.back();
        }
        suya->ajena |= suya->ahora != lista;
        suya->ahora = ZCTabladir(); // or each change would copy the list
        cambia(lista);
        suya->ahora = lista;
    });
}

void VariablesDeRun::Anota(std::function<void()> deshaz)
{
    if (delRun)
        delRun->m_enMemoria.push_back(std::move(deshaz));
}

void VariablesDeRun::ConservaMemoria()
{
    if (!delRun)
        return;
    delRun->m_enMemoria.clear();
    delRun->m_cestas.clear();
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
    for (const Cesta& c : std::exchange(delRun->m_cestas, {}))
        c.datos->UsaCesta(c.cesta, [&c](ZCTabladir& lista) {
            if (!c.ajena && lista == c.ahora)
                lista = c.antes;
        });
    const auto enMemoria = std::exchange(delRun->m_enMemoria, {});
    std::for_each(enMemoria.rbegin(), enMemoria.rend(), [](const auto& deshaz) { deshaz(); });
}
