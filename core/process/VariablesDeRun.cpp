/*
 * Keeps a journal, per run, of changes in memory that may have to be taken back. The objects of a
 * thread form a chain through m_fuera with delRun at the innermost; writes go into that one's
 * lists. At its end a run either calls Conserva, which passes the lists outwards or drops them, or
 * leaves it to the destructor to put the old values back through Repon. En gathers the links of
 * the chain that share a transaction, so that a commit or an undo reaches them together.
 */
#include "core/process/VariablesDeRun.h"

#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesador.h"
#include "core/records/Calculados.h"

#include <QDateTime>

#include <algorithm>
#include <utility>

static thread_local VariablesDeRun* delRun = nullptr;

// m_fuera is declared before m_comienzo, so it is set when the start is chosen. A called run takes
// over the start of the run around it; one without m_llamador takes the present time.
VariablesDeRun::VariablesDeRun(ZCProcesador& raiz)
    : m_raiz(raiz), m_fuera(std::exchange(delRun, this)),
      m_comienzo(m_fuera && raiz.m_llamador ? m_fuera->m_comienzo
                                            : Comienzo{QDateTime::currentMSecsSinceEpoch(), ZCProcesador::GetHechos()})
{
}

VariablesDeRun::~VariablesDeRun()
{
    delRun = m_fuera; // what happens now is not the run's
    Repon();
}

void VariablesDeRun::Conserva()
{
    const unsigned int trn = m_raiz.m_nTransaccion;
    const bool deFuera = m_fuera && (m_raiz.m_llamador || (trn && m_fuera->m_raiz.m_nTransaccion == trn));
    // Emptying the lists first leaves the destructor nothing to take back, also when no run around
    // this one receives them.
    const auto escritas = std::exchange(m_escritas, {});
    const auto cestas = std::exchange(m_cestas, {});
    auto enMemoria = std::exchange(m_enMemoria, {});
    if (!deFuera)
        return;
    // The outer run keeps its older antes and takes the newer valor: if it changed 1 to 2 and this
    // run changed 2 to 3, its entry then says from 1 to 3.
    for (const Escrita& e : escritas) {
        if (Escrita* suya = m_fuera->Busca(e.variable, e.indice))
            suya->valor = e.valor;
        else
            m_fuera->m_escritas.push_back(e);
    }
    for (const Cesta& c : cestas) {
        if (Cesta* suya = m_fuera->Busca(c.cesta)) {
            // A difference between what the outer run left and what this one found means that
            // someone else wrote in between; Repon then leaves the basket alone.
            suya->ajena |= c.ajena || suya->ahora != c.antes;
            suya->ahora = c.ahora;
        } else {
            m_fuera->m_cestas.push_back(c);
        }
    }
    // Placed behind the outer run's own steps, because Repon undoes from the back.
    for (auto& deshaz : enMemoria)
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
    ++Calculados::escrituras;
    if (!delRun)
        return;
    // A repeated write replaces valor and does not call antes, so the value from before the run's
    // first write survives.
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
            delRun->m_cestas.push_back({id, lista, lista, false});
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

VariablesDeRun::Comienzo VariablesDeRun::GetComienzo() { return delRun ? delRun->m_comienzo : Comienzo{}; }

void VariablesDeRun::OlvidaMemoria()
{
    // m_escritas stays: after ConservaMemoria, variables written by the run can still go back,
    // baskets and tables in memory cannot.
    m_enMemoria.clear();
    m_cestas.clear();
    m_comienzo.hechos = ZCProcesador::GetHechos();
}

void VariablesDeRun::Repon()
{
    for (const Escrita& e : std::exchange(m_escritas, {}))
        e.datos->ReponVariable(e.variable, e.indice, e.valor, e.antes);
    ZCDatosProceso* datos = m_raiz.GetDatosDelRun();
    for (const Cesta& c : std::exchange(m_cestas, {}))
        datos->UsaCesta(c.cesta, [&c](ZCTabladir& lista) {
            if (!c.ajena && lista == c.ahora)
                lista = c.antes;
        });
    auto enMemoria = std::exchange(m_enMemoria, {});
    std::for_each(enMemoria.rbegin(), enMemoria.rend(), [](const auto& deshaz) { deshaz(); });
    enMemoria.clear(); // what has not gone back counts as done
    m_comienzo.hechos = ZCProcesador::GetHechos();
}

// By their transaction

VariablesDeRun::En::En(unsigned int trn)
{
    // 0 stands for no transaction and matches no run, not even those whose own number is 0.
    for (VariablesDeRun* una = trn ? delRun : nullptr; una; una = una->m_fuera)
        if (una->m_raiz.m_nTransaccion == trn)
            m_suyas.push_back(una);
}

void VariablesDeRun::En::Olvida() const
{
    for (VariablesDeRun* una : m_suyas) {
        una->m_escritas.clear();
        una->OlvidaMemoria();
    }
}

void VariablesDeRun::En::Repon() const
{
    for (VariablesDeRun* una : m_suyas)
        una->Repon();
}

void VariablesDeRun::En::Falla(const ZCProcesador& raiz) const
{
    for (const VariablesDeRun* una : m_suyas)
        if (&una->m_raiz != &raiz && una->m_raiz.m_fallo.isEmpty())
            una->m_raiz.m_fallo = Fallo(raiz.m_fallo, raiz.m_fallo.codigo);
}

void VariablesDeRun::ConservaMemoria(unsigned int trn)
{
    for (VariablesDeRun* una : En(trn).m_suyas)
        una->OlvidaMemoria();
}
