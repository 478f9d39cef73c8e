/*
 * Holds back what a run says while its own transaction is open, and shows it in the order in which
 * it was said. Di is where messages come in: Guarda decides whether one waits in the list of
 * mensajesDelRun or is shown at once, behind those that wait. The lists form a chain by m_fuera,
 * and mensajesPorDecir counts what waits in the lists of the thread, so whatever takes from a list
 * has to lower it.
 */
#include "core/process/MensajesAlFinal.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/Funciones.h"
#include "core/process/ZCProcesador.h"
#include "core/values/Lectura.h"
#include "core/values/MotivoDeRegla.h"

#include <algorithm>
#include <utility>

namespace {

thread_local MensajesAlFinal* mensajesDelRun = nullptr;
thread_local int mensajesPorDecir = 0;

/// Whether nothing but the run itself changes its value: neither the clock nor a file, and no colleague.
bool EsSoloDelRun(const FormulaCompilada& formula)
{
    return !formula.EjecutaOtras() &&
           std::all_of(formula.pasos.cbegin(), formula.pasos.cend(), [&](const FormulaCompilada::Paso& paso) {
               switch (paso.codigo) {
               case FormulaCompilada::campo:
               case FormulaCompilada::funcionCampo: return !formula.rutas.at(paso.i).campo.IsEmpty();
               case FormulaCompilada::funcion:
                   return Funcion(paso.i).marca == Pura || Funcion(paso.i).marca == Perezosa;
               case FormulaCompilada::variableGlobal:
               case FormulaCompilada::elementoGlobal: return false;
               default: return true;
               }
           });
}

} // namespace

MensajesAlFinal::MensajesAlFinal(ZCProcesador& raiz, bool previa, bool regla)
    : m_raiz(raiz), m_previa(previa), m_regla(regla), m_nivel(NivelDeSucesos()), m_fuera(mensajesDelRun)
{
    // What a called run says in the transaction of its caller, or in a rule, waits with that.
    const bool conLlamador = raiz.m_llamador && m_fuera && m_fuera->m_nivel == m_nivel &&
                             (m_fuera->m_regla || (previa && m_fuera->m_raiz.m_nTransaccion == raiz.m_nTransaccion));
    // Otherwise the caller's list stays at work and takes the messages.
    if (!conLlamador)
        mensajesDelRun = this;
}

MensajesAlFinal::~MensajesAlFinal()
{
    // What is left is dropped untold.
    mensajesPorDecir -= int(m_porDecir.size());
    mensajesDelRun = m_fuera;
}

bool MensajesAlFinal::Guarda(const ZCProcesador& raiz)
{
    const MensajesAlFinal* suyos = mensajesDelRun;
    // In a rule every message waits, with a transaction or without.
    if (suyos && suyos->m_regla && suyos->m_nivel == NivelDeSucesos())
        return true;
    return suyos && !suyos->m_previa && suyos->m_nivel == NivelDeSucesos() && raiz.HayInterfaz() &&
           raiz.m_nTransaccion && raiz.m_nTransaccion == suyos->m_raiz.m_nTransaccion;
}

void MensajesAlFinal::Di(ZCProcesador& raiz, const std::function<void()>& muestra, bool esError)
{
    if (Guarda(raiz)) {
        mensajesDelRun->m_porDecir.push_back({muestra, esError});
        ++mensajesPorDecir;
        return;
    }
    // What was said before must be read before.
    Muestra();
    Muestra(raiz, {{muestra, esError}});
}

void MensajesAlFinal::Muestra()
{
    if (mensajesPorDecir)
        Muestra(mensajesDelRun);
}

void MensajesAlFinal::Muestra(MensajesAlFinal* hasta)
{
    if (!hasta || hasta->m_nivel != NivelDeSucesos())
        return;
    // The lists further out were filled earlier, so they come first. One of another loop of events
    // ends the walk.
    Muestra(hasta->m_fuera);
    hasta->MuestraSuyos();
}

void MensajesAlFinal::MuestraAntesDe(const ZCFormula& condicion)
{
    if (mensajesPorDecir && !(mensajesDelRun && mensajesDelRun->m_regla) && !EsSoloDelRun(condicion.GetCompilada()))
        Muestra();
}

bool MensajesAlFinal::MuestraSuyos()
{
    if (m_porDecir.empty())
        return false;
    // Emptied before showing: a message may run code that comes back here, and would show them
    // twice.
    const auto todos = std::exchange(m_porDecir, {});
    mensajesPorDecir -= int(todos.size());
    Muestra(m_raiz, todos);
    return true;
}

void MensajesAlFinal::MuestraErrores()
{
    // Errors come to the front in their order; the rest speaks of work that has been undone, and
    // is dropped.
    const auto bien = std::stable_partition(m_porDecir.begin(), m_porDecir.end(),
                                            [](const Mensaje& mensaje) { return mensaje.esError; });
    mensajesPorDecir -= int(m_porDecir.end() - bien);
    m_porDecir.erase(bien, m_porDecir.end());
    MuestraSuyos();
}

void MensajesAlFinal::MuestraDeRegla(bool rehusa)
{
    if (!m_regla)
        return;
    // The last message is taken out first, so MuestraSuyos shows the rest and the reason comes at
    // the very end, while solo lives.
    const Mensaje porque = rehusa && !m_porDecir.empty() ? m_porDecir.back() : Mensaje();
    if (porque.muestra) {
        m_porDecir.pop_back();
        --mensajesPorDecir;
    }
    MuestraSuyos();
    const OyenteDeMensajes::Solo solo(true);
    if (porque.muestra)
        porque.muestra();
}

void MensajesAlFinal::DiPorque()
{
    if (mensajesDelRun)
        mensajesDelRun->MuestraDeRegla(true);
}

void MensajesAlFinal::Muestra(ZCProcesador& raiz, const std::vector<Mensaje>& mensajes)
{
    // No wait cursor while somebody has to read.
    raiz.CursorWaitOFF();
    for (const Mensaje& mensaje : mensajes)
        mensaje.muestra();
    raiz.CursorWaitON();
}
