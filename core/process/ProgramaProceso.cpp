/*
 * Keeps, for each thread, what running processes share: how deep they are nested, how long they
 * have worked, and their instructions, read once and then looked up by object. A `Nivel` surrounds
 * each level of nesting, and when the outermost ends, what has been read is dropped. A `Turno`
 * gives a stretch of work its own clock, by which `SigueEsperandose` decides when to ask whether
 * to go on. `AtiendeVentana` lets the window repaint now and then in between.
 */
#include "core/process/ProgramaProceso.h"

#include "core/kinds/Instruccion.h"
#include "core/values/Espera.h"
#include "core/values/Hilos.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QApplication>

#include <pthread.h>
#include <utility>

namespace {

constexpr int MaximoProcesos = 500;
constexpr qint64 msEntreEventos = 10, msSinAtender = 3000;

/// The address below which the stack of this thread is kept free.
quintptr LimitePila()
{
    // `pthread_attr_getstack` gives the lowest address, and the stack grows down towards it: of 8
    // MB the last 2 stay free. If the thread's attributes cannot be had, the limit is 0, and only
    // the count of processes stops a recursion.
    static thread_local const quintptr limite = [] {
        pthread_attr_t atributos;
        void* pila = nullptr;
        std::size_t longitud = 0;
        if (pthread_getattr_np(pthread_self(), &atributos) != 0)
            return quintptr(0);
        pthread_attr_getstack(&atributos, &pila, &longitud);
        pthread_attr_destroy(&atributos);
        return quintptr(pila) + longitud / 4;
    }();
    return limite;
}

} // namespace

// `n` counts from 1; outside the range an empty parameter comes back, so callers need no check of
// their own.
const InstruccionLeida::Parametro& InstruccionLeida::GetParametro(int n) const
{
    static const Parametro ninguno;
    return n >= 1 && n <= int(parametros.size()) ? parametros[std::size_t(n - 1)] : ninguno;
}

ProgramaProceso& ProgramaProceso::Este()
{
    static thread_local ProgramaProceso programa;
    return programa;
}

ProgramaProceso::Nivel::Nivel(bool proceso) : m_programa(Este()), m_proceso(proceso)
{
    ++m_programa.m_niveles;
    m_programa.m_procesos += m_proceso;
    // Only levels that are processes count towards the 500, but each level looks at the stack. The
    // flag stays up until the outermost level ends, so the message comes once and not at each
    // level on the way out.
    if (!m_programa.m_agotado && (m_programa.m_procesos > MaximoProcesos || !m_programa.QuedaPila())) {
        m_programa.m_agotado = true;
        SendMensajeError(QCoreApplication::translate("ZCProcesador", "Demasiados procesos uno dentro de otro"));
    }
}

ProgramaProceso::Nivel::~Nivel()
{
    m_programa.m_procesos -= m_proceso;
    if (--m_programa.m_niveles == 0) {
        // Blocks and `m_ultima` point into `m_instrucciones`, so all go together. References from
        // `GetInstruccion` and `GetBloque` must not outlive the outermost level.
        m_programa.m_agotado = false;
        m_programa.m_ultima = nullptr;
        m_programa.m_bloques.clear();
        m_programa.m_instrucciones.clear();
    }
}

// The outer turn's clock and count are kept here and put back at the end, so that turns can nest.
ProgramaProceso::Turno::Turno() : m_reloj(Este().m_reloj), m_trabajo(Este().m_trabajo)
{
    if (isGuiThread() && qobject_cast<QApplication*>(QCoreApplication::instance()))
        Este().m_reloj.start();
    Este().m_trabajo = 0;
}

ProgramaProceso::Turno::~Turno()
{
    Este().m_reloj = m_reloj;
    Este().m_trabajo = m_trabajo;
}

bool ProgramaProceso::SigueEsperandose()
{
    constexpr int msEntrePreguntas = 50, msPaciencia = 1000;
    if (!m_reloj.isValid() || m_reloj.elapsed() < msEntrePreguntas)
        return true;
    // Counts 50 ms however long the gap was, so one slow step does not use up the patience: the
    // question first comes at the twentieth interval, when 20 * 50 reaches 1000.
    m_trabajo += msEntrePreguntas;
    const bool sigue = m_trabajo < msPaciencia ||
                       SigueEsperando(QCoreApplication::translate("ZCProcesador", "que acabe un proceso"), m_trabajo);
    // Started after the question, so that the time it took is not counted as work.
    m_reloj.start();
    return sigue;
}

void ProgramaProceso::TrasDialogo()
{
    m_trabajo = 0;
    if (m_reloj.isValid())
        m_reloj.start();
}

const std::atomic<bool>* ProgramaProceso::SetParada(const std::atomic<bool>* parada)
{
    // Hands back the former pointer, for the caller to restore.
    return std::exchange(m_parada, parada);
}

bool ProgramaProceso::QuedaPila() const { return quintptr(__builtin_frame_address(0)) > LimitePila(); }

const InstruccionLeida& ProgramaProceso::GetInstruccion(const ZCMapObjeto* objeto)
{
    if (m_ultima && m_ultima->objeto == objeto)
        return *m_ultima;
    // Each instruction has its own allocation, so pointers to it hold while the container grows.
    std::unique_ptr<InstruccionLeida>& leida = m_instrucciones[objeto];
    if (!leida) {
        leida = std::make_unique<InstruccionLeida>();
        leida->objeto = objeto;
        leida->comando = GetComandoInstruccion(objeto);
        leida->grafica = EsInstruccionGUI(leida->comando);
        leida->fuera = SaleFuera(leida->comando);
        for (int quien = 0; quien < ejNumero; ++quien)
            leida->ejecutores[std::size_t(quien)] = BuscaEjecutor(EEjecutor(quien), leida->comando);
        for (int n = 1; n <= int(leida->parametros.size()); ++n) {
            InstruccionLeida::Parametro& parametro = leida->parametros[std::size_t(n - 1)];
            parametro.texto = GetParamInstruccion(objeto, n);
            parametro.esFormula = GetTipoDeDatoParamInstruccion(leida->comando, n) == tdFormula;
            parametro.formula.SetFormula(parametro.texto);
            if (!parametro.esFormula)
                parametro.id.SetID(parametro.texto);
        }
    }
    m_ultima = leida.get();
    return *leida;
}

const ProgramaProceso::Bloque& ProgramaProceso::GetBloque(const ZCMapObjeto* objeto)
{
    const auto hallado = m_bloques.find(objeto);
    if (hallado != m_bloques.end())
        return hallado->second;
    Bloque bloque;
    if (const ZCSublista* instrucciones = objeto->GetSublista(moInstruccion)) {
        for (const ZCMapObjeto* instruccion : *instrucciones)
            bloque.push_back(&GetInstruccion(instruccion));
    }
    // An object without instructions gets an empty block, which is remembered too.
    return m_bloques[objeto] = std::move(bloque);
}

// The rest is four times what painting took, within bounds: 50 ms of painting give 200 of rest, 1
// ms gives 10, and a whole second gives 3000 instead of 4000.
void ProgramaProceso::AtiendeVentana()
{
    if (!m_descanso.hasExpired())
        return;
    QElapsedTimer reloj;
    reloj.start();
    DejaPintar();
    // A view of many records takes longer to follow a change than the process to make the next one.
    m_descanso.setRemainingTime(qBound(msEntreEventos, 4 * reloj.elapsed(), msSinAtender));
}

void ProgramaProceso::DejaPintar()
{
    const QWidget* dialogo = QApplication::activeModalWidget();
    // User input is held back, or a click could start something else in the midst of a process.
    if (!dialogo || !dialogo->property(propiedadEspera).toBool())
        DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents);
}
