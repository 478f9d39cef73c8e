/*
 * Carries a run from its first line to its commit or its failure. A root goes from EjecutarProceso
 * to EjecutaRaiz, which repeats Intenta while that asks for another attempt; a processor with a
 * parent skips both and works inside the attempt of its root. Either way EjecutaCuerpo then hands
 * the object to JavaScript or to EjecutarSubProceso, which walks a block of instructions and calls
 * itself for the branches of an If. Thread-local pointers tell the code below which run is
 * innermost and what it has read, and scoped objects put them back in reverse order. Failures
 * travel up as exceptions to Intenta or EjecutaManejador, while orders to stop are flags looked
 * for along the m_llamador chain.
 */
#include "core/process/ZCProcesador.h"

#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Trigger.h"
#include "core/process/CompruebaLeido.h"
#include "core/process/CursorNormal.h"
#include "core/process/EsperaAlServidor.h"
#include "core/process/FalloEnPrestada.h"
#include "core/process/LoContestado.h"
#include "core/process/MensajesAlFinal.h"
#include "core/process/ParadaPedida.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/RunEnEspera.h"
#include "core/process/VariablesDeRun.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/ZCSocketException.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/records/Calculados.h"
#include "core/records/ZCFicha.h"
#include "core/script/ScriptEnMarcha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Espera.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Hilos.h"
#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCMessageBox.h"

#include <QElapsedTimer>
#include <QGuiApplication>
#include <QScopedValueRollback>

#include <optional>
#include <utility>

// Null until somebody sets it; FallaEnPrestada tests it and passes the number of the transaction
// in which the failed run had worked.
void (*alFallarEnPrestada)(unsigned int trn) = nullptr;

namespace {

// Intenta takes one off before it starts, so the three attempts see 2, 1 and 0 left. At 0 nothing
// is repeated by itself any more, but a Yes to the question in TransaccionFallida sets the count
// to 1, which gives one further attempt.
constexpr int Intentos = 3;
constexpr int MilisegundosEntreIntentos = 15;
constexpr int InstruccionesEntreAvisos = 101;
constexpr int MilisegundosEntreAvisos = 500;
// Also the threshold in EsperaHasta: a check that took at least this long has waited enough by
// itself and gets no pause after it.
constexpr int MilisegundosEntreVistazos = 5;
/// The innermost run of the thread.
thread_local const ZCProcesador* enMarcha = nullptr;
// Counts what a rollback cannot take back. It is not reset between runs: Intenta keeps the value
// from its start and looks only at whether it has changed.
thread_local unsigned int hechos = 0;
/// What it has read so far; none outside of runs.
thread_local const Lectura* lecturaDelRun = nullptr;
// Head of a chain of objects linked through m_fuera; the innermost one is asked.
thread_local const EsperaAlServidor* esperaAlServidor = nullptr;

/// Links wait no longer than the run that uses them. One that ends by itself still writes what it is about.
const bool paradaPuesta = [] {
    // Registered while the static objects of this source are set up; the returned true merely
    // gives the constant a value to hold.
    SetFuncionParada([] {
        // With no run on the thread this is null, the loop below makes no turn and the answer is
        // false.
        const ZCProcesador* const raiz = enMarcha ? enMarcha->GetProcesadorPrincipal() : nullptr;
        // Goes from the root of the innermost run out through its callers. The root's own
        // m_bFinalizar is passed over, whereas that of a caller counts, and so does m_parada in
        // either of them.
        for (const ZCProcesador* p = raiz; p; p = p->m_llamador)
            if (p->m_parada || (p != raiz && p->m_bFinalizar) ||
                (p->m_bServidor && ProgramaProceso::Este().EstaAgotado()))
                return true;
        return false;
    });
    return true;
}();

} // namespace

// Puts itself at the head of the chain and remembers the one before. Such objects must therefore
// be destroyed on the thread that made them, the last one first, or the head would point at one
// that is gone.
EsperaAlServidor::EsperaAlServidor(std::function<bool()> vuelve)
    : m_vuelve(std::move(vuelve)), m_fuera(std::exchange(esperaAlServidor, this))
{
}
EsperaAlServidor::~EsperaAlServidor() { esperaAlServidor = m_fuera; }
// False when nobody on this thread has offered to wait, so that Intenta then treats a missing
// server as a plain failure.
bool EsperaAlServidor::Vuelve() { return esperaAlServidor && esperaAlServidor->m_vuelve(); }

/// How a run stands. While it lives, another run of the same root may take place, from an event or a script: the first
/// one finds everything as it left it.
struct ZCProcesador::Estado
{
    // Copies the state of the first run before the second touches it. EjecutarProceso makes it
    // while m_ejecuciones is above zero and keeps it until EjecutaRaiz has returned.
    explicit Estado(ZCProcesador& procesador)
        : p(procesador), resultado(p), trn(p.m_nTransaccion), widget(p.m_pParentWidget), finalizar(p.m_bFinalizar),
          cursor(p.m_bCursorEspera), porcentaje(p.m_nPorcentaje), titulo(p.GetTitulo()),
          instruccion(p.m_pMOInstruccionActual)
    {
        // An output still set aside by an earlier nested run comes back first, so that the pointer
        // saved next is the one that belongs to the first run. Clearing the member then keeps the
        // new Intento from deleting it.
        p.ReponSalida();
        salida = p.m_pProcesadorSalida;
        p.m_pProcesadorSalida = nullptr;
    }
    Estado(const Estado&) = delete;
    Estado& operator=(const Estado&) = delete;
    ~Estado()
    {
        // A nested run that failed after working in a transaction that was already open passes its
        // failure to the first run, unless that has one of its own or this is a server. Intenta
        // finds it once the body has ended and throws it, so the half-done work is not committed.
        if (resultado.m_fallo.isEmpty() && !p.m_fallo.isEmpty() && p.m_nOperacionesTransaccion && trn && !p.m_bServidor)
            resultado.m_fallo = Fallo(p.m_fallo, p.m_fallo.codigo); // half of its work is among that of the first
        // Must come before the assignment below, which overwrites the result of the nested run
        // with that of the first.
        resultado.Recoge(p, false);
        static_cast<ResultadoDeRun&>(p) = resultado;
        p.m_pParentWidget = widget;
        p.m_bFinalizar = finalizar;
        p.m_bCursorEspera = cursor;
        p.m_nPorcentaje = porcentaje;
        p.SetTitulo(titulo);
        p.m_pMOInstruccionActual = instruccion;
        // Who asked for the other run may still take its output.
        p.m_salidaPendiente = salida;
        // A flag apart from the pointer, because the first run may have had no output: a null has
        // to replace the output of the nested run, too.
        p.m_haySalidaPendiente = true;
    }

    ZCProcesador& p;
    ResultadoDeRun resultado;
    // Zero if the first run had begun no transaction yet; what the nested run did then was not
    // mixed with its work.
    const unsigned int trn;
    QPointer<QWidget> widget;
    bool finalizar;
    bool cursor;
    int porcentaje;
    QString titulo;
    const ZCMapObjeto* instruccion;
    ZCProcesador* salida = nullptr;
};

/// A root at work. What has been replaced on the way is deleted when the outermost run ends.
struct ZCProcesador::EnMarcha
{
    // Counts the runs of one root that are inside each other. EjecutarProceso and EjecutaManejador
    // decide by this count whether they are the outermost, so both look at it before they make one
    // of these.
    explicit EnMarcha(ZCProcesador& procesador) : p(procesador) { ++p.m_ejecuciones; }
    EnMarcha(const EnMarcha&) = delete;
    EnMarcha& operator=(const EnMarcha&) = delete;
    ~EnMarcha()
    {
        // The order to stop holds until the outermost run has ended; cleared by an inner one, it
        // would be lost to those around it.
        if (--p.m_ejecuciones == 0) {
            p.m_parada = false;
            p.m_aparcados.clear();
        }
    }
    ZCProcesador& p;
};

/// One attempt to run an object: what it shows, and what it leaves when it ends, however it does.
struct ZCProcesador::Intento
{
    Intento(ZCProcesador& procesador, const ZCMapObjeto* objeto) : p(procesador)
    {
        // A function in a formula runs for every row of a list.
        const bool muestra =
            p.HayInterfaz() && (objeto->GetTipo() != moFuncion || ProgramaProceso::Este().GetProcesos() == 1);
        if (muestra) {
            cursorEstaba = QGuiApplication::overrideCursor();
            // A cursor that somebody else has put stays: only the flag is set, and the destructor
            // clears just the flag. Otherwise the wait cursor is put here and taken away there.
            if (cursorEstaba)
                p.m_bCursorEspera = true;
            else
                p.CursorWaitON();
            barra = objeto->ManejaProgressBar();
            if (barra)
                p.InitProgressBar(objeto);
        }
        // Whatever had been set aside becomes the current output and is deleted with it, so that a
        // later ReponSalida cannot lay an old output over the one of this attempt.
        p.ReponSalida();
        delete p.m_pProcesadorSalida;
        p.m_pProcesadorSalida = nullptr;
        // An order to end given to an earlier attempt does not hold for this one.
        p.m_bFinalizar = false;
        if (objeto->GetTipo() != moTrigger) // it has no name of its own
            p.SetTitulo(objeto->GetNombre());
    }
    Intento(const Intento&) = delete;
    Intento& operator=(const Intento&) = delete;
    ~Intento()
    {
        p.ReponSalida();
        if (m_bDebugMode && p.HayInterfaz())
            GetGestorProcesadores()->Debug_FinEjecutarProceso(&p);
        // True only in the outermost run of the root, since EnMarcha outlives the attempt. A
        // nested run leaves baskets and records in memory alone because the first one still works
        // with them.
        if (p.m_ejecuciones == 1) {
            p.RemoveAllCestasLocales();
            p.RemoveAllFichasMemoria();
        }
        if (barra)
            p.EndProgressBar();
        if (cursorEstaba)
            p.m_bCursorEspera = false;
        else
            p.CursorWaitOFF();
        p.m_pMOInstruccionActual = nullptr;
    }

    ZCProcesador& p;
    bool cursorEstaba = false;
    bool barra = false;
};

// Ends the time in which a caller may take the output of a nested run: that output is deleted, if
// TomaSalida has not fetched it, and the one kept by Estado returns. A second call does nothing.
void ZCProcesador::ReponSalida()
{
    if (!m_haySalidaPendiente)
        return;
    delete m_pProcesadorSalida;
    m_pProcesadorSalida = m_salidaPendiente;
    m_salidaPendiente = nullptr;
    m_haySalidaPendiente = false;
}

/// A view goes on when the script of one of its handlers breaks off. It would neither open nor store any more.
static bool SigueSinEl(const ZCMapObjeto* objeto) { return objeto->GetTipo() == moEventoSlot; }

// Entry for roots and children. A child has no attempts, transaction or error handling here: its
// exceptions pass through to the Intenta of its root. Its m_bRetorno starts as true, which the
// body may change, and a body that breaks off makes it false unless the object is an event
// handler.
bool ZCProcesador::EjecutarProceso(const ZCMapObjeto* objeto, QWidget* widget, QObject* emisor)
{
    const ProgramaProceso::Nivel nivel(true);
    // When the nesting has no room left, the object is not run at all and false is both stored and
    // returned.
    if (!nivel.Cabe())
        return m_bRetorno = false;
    if (m_pProcesadorPadre) {
        m_pParentWidget = widget;
        m_bRetorno = true;
        m_datoRetorno.SetTexto(QString());
        if (!EjecutaCuerpo(objeto, widget, emisor) && !SigueSinEl(objeto))
            m_bRetorno = false;
        return m_bRetorno;
    }
    std::unique_ptr<Estado> otra;
    // Destroyed after EjecutaRaiz has returned, so the caller gets the answer of this run although
    // the members go back to those of the first.
    if (m_ejecuciones > 0)
        otra = std::make_unique<Estado>(*this);
    return EjecutaRaiz(objeto, widget, emisor);
}

static QString NoSeDeshace()
{
    return ZCProcesador::tr("Lo que ya ha salido de la aplicación (ficheros, envíos, impresos, programas) no se "
                            "deshace, y saldría otra vez");
}

/// A function in a formula has been given up: half of its value is none, and the run around it ends, too.
static Fallo DiCortada(bool haGuardado, bool aPersona)
{
    QString frase = ZCProcesador::tr("Se ha cancelado antes de terminar.");
    if (haGuardado)
        frase += QLatin1String("\n\n") + ZCProcesador::tr("Lo que ya se había guardado sigue guardado.");
    // EjecutaCuerpo has already put enMarcha back, so it now means the run around the function, or
    // null when there is none. In the latter case nothing is sent from here and the failure is not
    // marked as told.
    if (enMarcha && aPersona)
        GetGestorMensajes()->Send(frase, ZCGestorMensajes::Aviso);
    return Fallo(frase, 0, enMarcha);
}

/// What the attempts of one run have in common.
struct ZCProcesador::Corrida
{
    // Made once for each call of EjecutaRaiz, and so shared by the repeated attempts; Intenta
    // clears lectura, perdidas and contestado at the start of each.
    Corrida(ZCProcesador& p, const ZCMapObjeto* elObjeto)
        : objeto(elObjeto), previa(p.HayTransaccionPrevia()), globales(p),
          perdidas(p.m_llamador, objeto->GetTipo() == moFuncion || objeto->GetTipo() == moTrigger)
    {
    }

    const ZCMapObjeto* const objeto;
    const bool previa; ///< it works in somebody else's transaction, and only he can try again
    int intentos = Intentos;
    Lectura lectura;
    // Declared after lectura and so destroyed before it: the thread's pointer goes back to the
    // surrounding run's reading while this one still exists.
    const QScopedValueRollback<const Lectura*> delRun{lecturaDelRun, &lectura};
    VariablesDeRun globales;
    PerdidasDeRun perdidas;
    LoContestado contestado;
};

// Keeps the origin and the run variables as they were, so that each attempt starts from the same
// values, and settles at the end what stays of variables and losses. The answer is m_bRetorno,
// which an object may also have set to false without any failure.
bool ZCProcesador::EjecutaRaiz(const ZCMapObjeto* objeto, QWidget* widget, QObject* emisor)
{
    const EnMarcha ejecucion(*this);
    const ProgramaProceso::Turno turno;
    m_pParentWidget = widget;
    m_bCursorEspera = false;
    // Left alone in a nested run: the one around it still has to learn that its client has gone.
    if (m_ejecuciones == 1)
        m_clienteIdo = false;

    Corrida corrida(*this, objeto);
    std::function<void()> reponOrigen;
    ZCRunVariables::Valores valores;
    // Copies are needed just for a repetition, and Intenta asks for none when the transaction
    // belongs to somebody else.
    if (!corrida.previa) {
        reponOrigen = GuardaOrigen();
        if (m_pRunVariables)
            valores = m_pRunVariables->GetValores();
    }
    Fin fin = Intenta(corrida, emisor);
    while (fin == Fin::OtraVez) { // only its own transaction is tried again, and nothing may count twice
        if (m_pRunVariables)
            m_pRunVariables->SetValores(valores);
        if (reponOrigen)
            reponOrigen();
        fin = Intenta(corrida, emisor);
    }
    if (fin == Fin::Hecho) {
        // Variables are kept after success only; a failed attempt does not get here.
        corrida.globales.Conserva();
    } else {
        if (corrida.previa)
            FallaEnPrestada();
        corrida.perdidas.Empieza(); // nothing of it has been stored
    }
    AnotaPerdidas(objeto, corrida.perdidas);
    return m_bRetorno;
}

// One attempt, from clean results to commit or rollback. It returns OtraVez only when its own work
// has been undone and may be done again, Hecho when no failure is left, and Fallado otherwise. In
// a borrowed transaction it neither commits nor rolls back, and lets a ZCTransaccionException go
// on to the owner.
ZCProcesador::Fin ZCProcesador::Intenta(Corrida& corrida, QObject* emisor)
{
    const ZCMapObjeto* const objeto = corrida.objeto;
    const unsigned int hechosAntes = hechos;
    --corrida.intentos;
    static_cast<ResultadoDeRun&>(*this) = {};
    corrida.perdidas.Empieza();
    corrida.contestado.Empieza();
    corrida.lectura = Lectura();

    // Rolls back only a transaction that is its own and open, and tells whether it did; the caller
    // uses that to drop losses noted for work that no longer exists.
    const auto deshaz = [&] {
        const bool propia = !corrida.previa && m_nTransaccion;
        if (propia)
            AbortarTransaccion();
        return propia;
    };
    // Decides on a repetition after the server was out of reach. It takes an own transaction, an
    // attempt left, a reading that lacks the server, nothing committed and no lasting effect
    // outside. Only then is the waiting object asked, last of all, whether the server is back.
    const auto esperaServidor = [&](unsigned int trn) {
        if (corrida.previa || !corrida.intentos || !corrida.lectura.FaltaServidor() || m_bTransaccionFinalizada ||
            hechos != hechosAntes || !EsperaAlServidor::Vuelve())
            return false;
        corrida.globales.Repon();
        m_nTransaccion = trn; // a server that was only out of reach still holds it
        deshaz();
        return true;
    };
    const bool esRegla = objeto->GetTipo() == moTrigger && HayInterfaz() && !PerdidasDeRun::Operacion::HayUna();
    // Turns an error into m_fallo and tells it, unless it has been told before. The result is
    // marked as told, so that a run around this one does not show it again.
    const auto falla = [&](const Fallo& fallo) {
        m_fallo = fallo;
        if (!fallo.dicho) {
            QString texto = GetTitulo() + QLatin1String(": ") + fallo;
            // Has to be composed before the rollback, since the test looks at the transaction that
            // is still open.
            if (!corrida.previa && m_nTransaccion && hechos != hechosAntes)
                texto += QLatin1String("\n\n") + NoSeDeshace();
            deshaz();                                                            // nobody waits until it has been read
            const bool deLaSesion = !m_bServidor && !corrida.lectura.Completa(); // which tells what is not read
            const OyenteDeMensajes::Solo solo(esRegla);
            if (!m_callaError && !deLaSesion)
                SendMensajeError(texto);
            m_fallo = Fallo(texto, fallo.codigo, !m_callaError || deLaSesion);
        }
        // Serves the failures that had already been told, for which the block above was skipped.
        deshaz();
        m_bRetorno = false;
    };

    const auto diceNo = [&] { return !m_bRetorno && EsTriggerAnterior(objeto); }; // the others have no say in it
    // Stands outside the try, so that cursor, progress bar and current instruction are put back on
    // each way out, also when a handler below throws again.
    const Intento intento(*this, objeto);
    MensajesAlFinal mensajes(*this, corrida.previa, esRegla);
    unsigned int ultima = 0;
    // Commits, then shows the waiting messages, and goes round again as long as some were shown.
    // If transaction 7 is committed and an event handler begins 8 while the message is up, the
    // second turn commits 8; with none open, it skips the commit.
    const auto confirma = [&] {
        do {
            ultima = m_nTransaccion;
            if (m_nTransaccion && !FinalizarTransaccion())
                return false;
        } while (!esRegla && mensajes.MuestraSuyos()); // a handler may begin another one while somebody reads
        return true;
    };
    try {
        // After Intento, which has deleted the previous output, so each attempt of a process fills
        // a fresh one.
        if (objeto->GetTipo() == moProceso)
            CrearProcesadorSalidaProceso(objeto);
        const bool entero = EjecutaCuerpo(objeto, m_pParentWidget, emisor);
        if (!m_fallo.isEmpty()) // of a run that somebody has begun meanwhile in its transaction
            throw Fallo(m_fallo);
        // Before any commit: a run that has worked with an incomplete reading throws here and
        // stores nothing.
        CompruebaLeido();
        const bool cortado = m_clienteIdo || ProgramaProceso::Este().EstaAgotado();
        if (!entero || cortado) { // in the middle of its work
            if (deshaz())
                corrida.perdidas.Empieza();
            // An event handler that broke off by itself keeps its answer; one cut off from outside
            // answers false like the rest.
            if (cortado || !SigueSinEl(objeto))
                m_bRetorno = false;
            if (m_clienteIdo && m_callaError)
                m_fallo = DiCortada(m_haGuardado || m_bTransaccionFinalizada, !m_bServidor);
        } else if (objeto->GetTipo() == moTrigger && (PerdidasDeRun::Regla::HaDejado() || diceNo())) {
            deshaz(); // the change that it is about is refused
        } else if (!corrida.previa && !confirma()) {
            // Uses the number noted before the commit, because m_nTransaccion may no longer hold
            // it after the failed attempt.
            if (esperaServidor(ultima))
                return Fin::OtraVez;
            m_fallo = Fallo(tr("La transacción %1 ha sido deshecha").arg(GetTitulo()), 0, !m_bServidor);
            m_bRetorno = false;
        }
    } catch (const ZCTransaccionException& excepcion) {
        // Rolling back or repeating here would touch work of the owner, so the exception goes up
        // to his attempt.
        if (corrida.previa)
            throw;
        if (esperaServidor(m_nTransaccion))
            return Fin::OtraVez;
        // The variables return to their earlier values before it is decided whether to repeat, so
        // both outcomes find them alike.
        corrida.globales.Repon();
        if (TransaccionFallida(excepcion, corrida.intentos, hechos != hechosAntes))
            return Fin::OtraVez;
        m_bRetorno = false;
    } catch (const ZCSocketException& excepcion) {
        if (m_pSocketIntercomunicador) { // whoever talks with the peer ends, too
            deshaz();
            m_bRetorno = false;
            throw;
        }
        falla(excepcion.GetTexto());
    } catch (const QString&) {
        if (esperaServidor(m_nTransaccion))
            return Fin::OtraVez;
        falla(Fallo::Lanzado());
    } catch (const std::exception& excepcion) {
        falla(QString::fromLocal8Bit(excepcion.what()));
    }
    if (m_fallo.isEmpty())
        mensajes.MuestraDeRegla(diceNo());
    mensajes.MuestraErrores();
    // One that has been cut off has failed, too.
    return m_fallo.isEmpty() && !m_clienteIdo && !ProgramaProceso::Este().EstaAgotado() ? Fin::Hecho : Fin::Fallado;
}

/// Whoever has called this one fails in its place.
void ZCProcesador::FallaEnPrestada()
{
    // A run that counted no operation in ControlTransaccion has left nothing half done there, so
    // the owner may go on. Otherwise the transaction is marked as failed and the hook is told.
    if (m_callaError || !m_nOperacionesTransaccion || m_bServidor)
        return;
    VariablesDeRun::En(m_nTransaccion).Falla(*this);
    if (alFallarEnPrestada)
        alFallarEnPrestada(m_nTransaccion);
}

// Stores what was skipped or did not arrive, and tells it if SeDice agrees. m_haSaltado is set
// before the test for an empty text, so it is up to date even when there is nothing to say.
void ZCProcesador::AnotaPerdidas(const ZCMapObjeto* objeto, const PerdidasDeRun& deRun)
{
    const PerdidasDeRun::Perdidas perdidas = deRun.GetPerdidas(*this);
    m_haSaltado = perdidas.saltadas;
    if (perdidas.texto.isEmpty())
        return;
    m_haImportado = perdidas.deFuera;
    m_perdidas =
        (m_haImportado ? tr("%1: no ha llegado todo lo que se ha leído.") : tr("%1: no se ha podido hacer todo."))
            .arg(objeto->GetNombre()) +
        QLatin1Char('\n') + perdidas.texto;
    if (deRun.SeDice(m_perdidas))
        SendMensajeError(m_perdidas, ZCGestorMensajes::Aviso);
}

bool ZCProcesador::HayQueFinalizarHilo()
{
    return enMarcha ? enMarcha->HayQueFinalizar() : ProgramaProceso::Este().EstaAgotado();
}

// Polls until hecho says true, and gives up with false on an order to stop, after ms milliseconds,
// or when SigueEsperando declines. An ms of zero or less sets no limit. The condition is tested
// before the limit, so it is asked at least once and a late success still counts.
bool ZCProcesador::EsperaHasta(const std::function<bool()>& hecho, const QString& aQue, int ms)
{
    // A wait inside a wait may have ended the run that was at work.
    const QPointer<ZCProcesador> procesador(GetRunDelHilo());
    QElapsedTimer reloj, aviso, pregunta;
    reloj.start();
    aviso.start();
    pregunta.start();
    for (;;) {
        if (procesador)
            procesador->AtiendeVentana(true);
        const qint64 antes = reloj.elapsed();
        if (hecho())
            return true;
        if (HayQueFinalizarHilo() || (ms > 0 && reloj.elapsed() >= ms))
            return false;
        // Pauses only after a quick check: one of 2 ms is followed by a pause, one of 20 ms is
        // repeated at once.
        if (reloj.elapsed() - antes < MilisegundosEntreVistazos)
            Esperar(MilisegundosEntreVistazos);
        if (pregunta.elapsed() >= msPasoEspera) {
            if (!SigueEsperando(aQue, int(reloj.elapsed()))) {
                if (procesador && procesador->m_bServidor && HayPlazoDeEspera())
                    SendMensajeError(tr("Se ha dejado de esperar a %1: mientras se escribe una ficha, nadie más puede "
                                        "escribir. Ponga ese trabajo en un proceso en cola")
                                         .arg(aQue));
                return false;
            }
            // Started again after the answer, so the time spent on the question is not part of the
            // next interval.
            pregunta.start();
        }
        if (procesador && aviso.elapsed() >= MilisegundosEntreAvisos) {
            // If this sending fails, EnviaProgreso marks the client as gone, and the next turn of
            // the loop ends by way of HayQueFinalizarHilo.
            procesador->GetProcesadorPrincipal()->EntretenerZatpSocket_JS();
            aviso.start();
        }
    }
}

ZCProcesador* GetRunDelHilo() { return const_cast<ZCProcesador*>(enMarcha); }

// The script's own restriction comes first and cannot be lifted by the rest. Then the process data
// of the thread decide, or without them the innermost run; with neither, the path is allowed.
bool ZCProcesador::PuedeSalirHilo(const QString& ruta)
{
    const ZCDatosProceso* const datos = ZCDatosProceso::DelHilo();
    const ScriptEnMarcha* const script = ScriptEnMarcha::Este();
    if (script && script->deRegistro) // whose writer may be anybody, and this the computer of anybody else
        return false;
    return datos ? datos->PuedeSalir(ruta) : !enMarcha || enMarcha->PuedeSalir(ruta);
}

void ZCProcesador::AnotaHecho() { ++hechos; }
unsigned int ZCProcesador::GetHechos() { return hechos; }

// Adds the result of a function to the root of the innermost run; outside of runs there is nobody
// to take it and it is dropped.
void ZCProcesador::RecogeDeFuncion(const ResultadoDeRun& funcion)
{
    if (enMarcha)
        GetRunDelHilo()->GetProcesadorPrincipal()->Recoge(funcion, false);
}

void CompruebaLeido()
{
    if (lecturaDelRun)
        CompruebaLeido(*lecturaDelRun);
}

// Outside of a run nothing is thrown. A missing link becomes a ZCTransaccionException, which
// Intenta can answer with another attempt, while any other reason becomes a failure marked as
// told.
void CompruebaLeido(const Lectura& lectura)
{
    if (!lecturaDelRun || lectura.Completa())
        return;
    const unsigned short motivo = lectura.GetMotivo();
    if (EsFaltaDeEnlace(motivo))
        throw ZCTransaccionException(motivo);
    throw Fallo(GetFraseErrorZatp(motivo), motivo, true);
}

// Makes this processor the innermost run of the thread for as long as the body lasts, exceptions
// included. For an instruction block it returns true even if the walk was cut short; Intenta finds
// that out from the flags.
bool ZCProcesador::EjecutaCuerpo(const ZCMapObjeto* objeto, QWidget* widget, QObject* emisor)
{
    const QScopedValueRollback<const ZCProcesador*> este(enMarcha, this);
    const SinPedir::Entero entero;
    const QScopedValueRollback<Calculados*> escribe(Calculados::delHilo,
                                                    nullptr); // what it writes, formulas around it may have read
    if (GetLenguajeScript(objeto) == 1)
        return EjecutarJavaScript(objeto, emisor, widget);
    EjecutarSubProceso(objeto);
    return true;
}

bool ZCProcesador::DeshacerTransaccion()
{
    MensajesAlFinal::DiPorque();
    const bool regla = PerdidasDeRun::Regla::Deshace();
    // Has to come before the rollback, while the number of the transaction is still at hand.
    if (!regla)
        VariablesDeRun::ConservaMemoria(GetProcesadorPrincipal()->m_nTransaccion);
    const bool bien = AbortarTransaccion();
    // The throw makes the write around the rule fail too, instead of letting it go on without its
    // transaction.
    if (regla) // on a server its write has ended there
        throw ZCTransaccionException(ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa);
    return bien;
}

// Answers whether to try again, and otherwise leaves the reason in m_fallo unless the run was told
// to stop. The caller must have put back its variables already, since a true leads straight to the
// next attempt.
bool ZCProcesador::TransaccionFallida(const ZCTransaccionException& excepcion, int& intentos, bool haHecho)
{
    if (!m_nTransaccion) { // none could be begun
        m_fallo.codigo = excepcion.GetError();
        return false;
    }
    // An exception that says the transaction is already undone needs no second rollback; the
    // number is forgotten in both cases.
    if (!excepcion.EstaDeshecha())
        AbortarTransaccion();
    m_nTransaccion = 0;
    if (HayQueFinalizar())
        return false;

    // The peer of a conversation has heard the first half of it.
    const bool conversa = m_pSocketIntercomunicador;
    QString mensaje = tr("La transacción %1 ha sido deshecha").arg(GetTitulo());
    bool enVano = false; // whoever has the record waits for this run
    if (excepcion.EsPorOcupada()) {
        // Busy records alone are retried unasked, and only if a repetition shows nowhere: no
        // effect outside, nothing committed, no peer who has heard half of it, and no question
        // that a person would have to answer twice.
        if (intentos > 0 && !haHecho && !m_bTransaccionFinalizada && !conversa && !(m_haPreguntado && HayInterfaz())) {
            Esperar(MilisegundosEntreIntentos);
            return true;
        }
        mensaje += QLatin1String("\n\n") + tr("Motivo: %1").arg(tr("fichas ocupadas por otra transacción"));
        // The answer is dropped on purpose: it clears what was named earlier, so that the second
        // call below speaks only of the record that NombraOcupada has just looked up.
        RunEnEspera::TomaNombrada();
        const QString ocupada = excepcion.GetFallo().NombraOcupada();
        enVano = RunEnEspera::TomaNombrada();
        if (!ocupada.isEmpty())
            mensaje += QLatin1String("\n\n") + ocupada;
    } else if (!excepcion.GetFallo().isEmpty())
        mensaje += QLatin1String("\n\n") + tr("Motivo: %1").arg(excepcion.GetFallo());
    if (haHecho)
        mensaje += QLatin1String("\n\n") + NoSeDeshace();
    if (m_bTransaccionFinalizada) // and would be stored twice
        mensaje += QLatin1String("\n\n") +
                   (m_haGuardado
                        ? tr("Lo que había guardado antes, también con otros procesos, no se deshace. Mírelo antes de "
                             "ejecutarlo otra vez")
                        : tr("Puede haber guardado algo antes con otros procesos, que no se deshace. Mírelo antes de "
                             "ejecutarlo otra vez"));
    m_fallo = Fallo(mensaje, excepcion.EsPorOcupada() ? quint16(ErrorZatp::errorTransaccionDeshechaPorFichaOcupada)
                                                      : excepcion.GetError());
    // Nobody is asked when there is no interface or when a repetition would do harm or wait in
    // vain. The failure is then final and is sent as a message, unless errors are silenced or a
    // server was ordered to undo.
    if (!HayInterfaz() || conversa || m_bTransaccionFinalizada || enVano) {
        m_fallo.dicho = !m_callaError;
        if (!m_callaError && !(m_bServidor && m_fallo.codigo == ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa))
            SendMensajeError(mensaje);
        return false;
    }
    mensaje += QLatin1String("\n\n") + tr("¿Reintentar?");
    CursorWaitOFF();
    const bool si = ZCMessageBox::question(m_pParentWidget, tr("Transacción deshecha"), mensaje, 0,
                                           QMessageBox::Yes | QMessageBox::No, QMessageBox::No) == QMessageBox::Yes;
    CursorWaitON();
    if (si)
        intentos = 1;
    m_fallo.dicho = true;
    return si;
}

/// Asked of a root.
bool ZCProcesador::SeFinaliza() const
{
    // One stopped caller is enough to stop everything that it waits for, so the whole chain is
    // searched.
    for (const ZCProcesador* p = this; p; p = p->m_llamador) {
        if (p->m_bFinalizar.load(std::memory_order_relaxed) || p->m_parada.load(std::memory_order_relaxed) ||
            p->m_clienteIdo)
            return true;
    }
    return false;
}

// Goes to the root first, since the flags and the caller chain are looked for from there; a child
// may therefore ask as well.
bool ZCProcesador::HayQueFinalizar() const
{
    return GetProcesadorPrincipal()->SeFinaliza() || ProgramaProceso::Este().EstaAgotado();
}

/// Asked before each line, and hardly ever so.
static bool HayMotivoParaParar(const ZCProcesador& principal, const InstruccionLeida& instruccion)
{
    // An assert gets through whether or not its condition holds; DebugControl works that out.
    return principal.m_bDebugStopNext || principal.m_pMODebugStop == instruccion.objeto ||
           instruccion.comando == ciDebugAssert || instruccion.objeto->TieneEstilo(eoPuntoInterrupcion);
}

// Walks the instructions of one block in order, and calls itself for the block of an If, ElseIf or
// Else that applies. It leaves early without a word when the run is to end; the blocks around it
// notice the same flags after their instruction.
void ZCProcesador::EjecutarSubProceso(const ZCMapObjeto* objeto)
{
    struct EnBloque
    {
        // Keeps the stack of open blocks in the root, and on leaving makes the instruction that
        // opened the block the current one again, even after an exception.
        EnBloque(ZCProcesador& procesador, ZCProcesador& raiz)
            : p(procesador), principal(raiz), anterior(p.m_pMOInstruccionActual)
        {
            principal.m_bloques.push_back(&p);
        }
        EnBloque(const EnBloque&) = delete;
        EnBloque& operator=(const EnBloque&) = delete;
        ~EnBloque()
        {
            principal.m_bloques.pop_back();
            p.m_pMOInstruccionActual = anterior;
        }
        ZCProcesador& p;
        ZCProcesador& principal;
        const ZCMapObjeto* anterior;
    };

    const ProgramaProceso::Nivel nivel(false);
    ProgramaProceso& programa = ProgramaProceso::Este();
    ZCProcesador& principal = *GetProcesadorPrincipal();
    const EnBloque enBloque(*this, principal);
    // Given up, the run is cut off with all that wait for it.
    const auto preguntaSiSigue = [&] {
        // The mark goes to the root and its callers alike, so none of them carries on after the
        // run it was waiting for has been dropped.
        if (!programa.SigueEsperandose())
            for (ZCProcesador* p = &principal; p; p = p->m_llamador)
                p->m_clienteIdo = true;
    };
    preguntaSiSigue(); // also in a loop around nothing

    // Only the outermost block has a stack of one here. A stop asked for in advance is thus taken
    // before the first active instruction of the run, not again in each inner block.
    bool empieza = principal.m_bloques.size() == 1;
    bool abierta = false;  // an If or ElseIf stands directly before
    bool cumplida = false; // and its condition held
    const auto termina = [&] { return principal.SeFinaliza() || programa.EstaAgotado(); };
    for (const InstruccionLeida* instruccion : programa.GetBloque(objeto)) {
        if (termina())
            return;
        CompruebaLeido();
        m_pMOInstruccionActual = instruccion->objeto;
        // Skipped before the If state is touched, so a disabled line between an If and its Else
        // does not part them.
        if (GetDesactivadaInstruccion(instruccion->objeto))
            continue;
        EMIComandoInstruccion comando = instruccion->comando;
        if (m_bDebugMode && empieza && ParadaPedida::Una().Hay() && HayInterfaz() && PuedeDetenerse()) {
            ParadaPedida::Una().Pon(false);
            principal.m_bDebugStopNext = true;
        }
        empieza = false;
        if (m_bDebugMode && HayMotivoParaParar(principal, *instruccion) && HayInterfaz()) {
            DebugControl(instruccion->objeto);
            // The line may have been disabled while the debugger stood on it; as a note it then
            // does nothing.
            if (GetDesactivadaInstruccion(instruccion->objeto))
                comando = ciRem;
        }

        // Worked out before the state is reset below. After an If with 0, abierta is true and
        // cumplida false, so an ElseIf is tested. If that gives 1, its block runs and cumplida
        // closes the chain: a second ElseIf is passed over, the reset leaves abierta false, and a
        // final Else is passed over as well.
        const bool toca = comando == ciIf || (abierta && !cumplida && (comando == ciElse || comando == ciElseIf));
        if (comando != ciLibre && comando != ciRem) // a note does not part an "Else" from its "If"
            abierta = cumplida = false;
        switch (comando) {
        case ciLibre:
        case ciRem: break;
        case ciIf:
        case ciElseIf:
            if (toca) {
                abierta = true;
                // Waiting messages are looked at before the condition is worked out, with its
                // formula at hand to decide on them.
                MensajesAlFinal::MuestraAntesDe(ZCPaso(*this, *instruccion).formula(1));
                cumplida = !ZCPaso(*this, *instruccion).valor(1).GetValor().IsZero();
                if (cumplida)
                    EjecutarSubProceso(instruccion->objeto);
            }
            break;
        case ciElse:
            if (toca)
                EjecutarSubProceso(instruccion->objeto);
            break;
        default: {
            programa.SetUltima(instruccion);
            // These four commands leave the waiting messages where they are; before the other ones
            // they are shown first, so that a person reads them before more happens.
            if (comando != ciMensaje && comando != ciFinalizarProceso && comando != ciSetRetornoProcesoNo &&
                comando != ciDeshacerTransaccion)
                MensajesAlFinal::Muestra();
            const bool basica = EjecutaBasica(*instruccion);
            EntretenerZatpSocket();
            // The derived class gets its turn only if no basic executor took the instruction. If
            // it declines as well, the instruction is reported as not executed.
            if (!basica && !EjecutarInstruccion(instruccion->objeto))
                AvisaNoEjecutada(instruccion->objeto);
        }
        }

        // The instruction just done was the last that could take the output of a nested run; from
        // here on the root has its own again.
        principal.ReponSalida();
        if (termina())
            return;
        principal.m_bDebugEntrarEnOtroProceso = false;
        AtiendeVentana();
        preguntaSiSigue();
    }
}

/// An event handler takes place in one go.
void ZCProcesador::AtiendeVentana(bool enEspera)
{
    // Does nothing on a server, without a window or inside an event handler. During a wait the
    // window may only paint, whereas between instructions the program decides what it attends to.
    const ZCProcesador& principal = *GetProcesadorPrincipal();
    if (!m_bServidor && principal.m_pParentWidget && !principal.m_bEnEvento)
        enEspera ? ProgramaProceso::DejaPintar() : ProgramaProceso::Este().AtiendeVentana();
}

void ZCProcesador::AvisaNoEjecutada(const ZCMapObjeto* instruccion) const
{
    const QString que = GetDescripcionPublicaInstruccion(instruccion);
    // On a server the skipped line counts as a loss of the run, which AnotaPerdidas can report
    // later; mere adornments do not.
    if (m_bServidor && !EsAdornoInstruccion(GetComandoInstruccion(instruccion)))
        PerdidasDeRun::AnotaSaltada(que);
    const QString mensaje = tr("El comando de instrucción no se ejecuta en este contexto: %1").arg(que);
    if (HayInterfaz())
        GetGestorMensajes()->Send(mensaje);
    else
        GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores, mensaje);
}

// Looks up the executor of the instruction for the given kind of caller. False means that it was
// not executed, either for lack of an executor or because it reaches outside and this run may not;
// the caller then tries the next one.
bool ZCProcesador::Ejecuta(int quien, const InstruccionLeida& instruccion)
{
    const Ejecutor ejecutor = instruccion.ejecutores[std::size_t(quien)];
    if (!ejecutor || (instruccion.fuera && !PuedeSalir()))
        return false;
    ZCPaso paso(*this, instruccion);
    ejecutor(paso);
    return true;
}

bool ZCProcesador::Ejecuta(int quien, const ZCMapObjeto* instruccion)
{
    const ProgramaProceso::Nivel nivel(false);
    return Ejecuta(quien, ProgramaProceso::Este().GetInstruccion(instruccion));
}

// Tried in this order, and the first that accepts ends the search. A server takes a free line as
// done and tries nothing meant for clients, and the conversation commands need a socket in the
// root.
bool ZCProcesador::EjecutaBasica(const InstruccionLeida& instruccion)
{
    return Ejecuta(ejBasico, instruccion) ||
           (m_bServidor ? instruccion.comando == ciLibre : EjecutaSoloCliente(instruccion)) ||
           (instruccion.ejecutores[ejIntercomunicador] && GetProcesadorPrincipal()->m_pSocketIntercomunicador &&
            Ejecuta(ejIntercomunicador, instruccion));
}

bool ZCProcesador::EjecutaSoloCliente(const InstruccionLeida& instruccion)
{
    if (!instruccion.grafica || isGuiThread())
        return Ejecuta(ejSoloCliente, instruccion);
    // Off its thread the user interface is not to be had.
    const ZCPaso paso(*this, instruccion);
    // Nobody can be asked here, so the variable is marked as left without an answer when the fifth
    // parameter is empty.
    if (instruccion.comando == ciPedirDato && paso.vacio(5) && m_pRunVariables)
        m_pRunVariables->DejaSinRespuesta(paso.id(2), instruccion.objeto);
    // Counts as done, which keeps it from being offered further and reported as not executed.
    return true;
}

bool ZCProcesador::EjecutarInstruccionBasica(const ZCMapObjeto* instruccion)
{
    const ProgramaProceso::Nivel nivel(false);
    return EjecutaBasica(ProgramaProceso::Este().GetInstruccion(instruccion));
}

bool ZCProcesador::EjecutarInstruccionBasicaServerOnly(const ZCMapObjeto* instruccion)
{
    return GetComandoInstruccion(instruccion) == ciLibre;
}

bool ZCProcesador::EjecutarInstruccionBasicaClientOnly(const ZCMapObjeto* instruccion)
{
    const ProgramaProceso::Nivel nivel(false);
    return EjecutaSoloCliente(ProgramaProceso::Este().GetInstruccion(instruccion));
}

bool ZCProcesador::EjecutarInstruccionIntercomunicador(const ZCMapObjeto* instruccion)
{
    return Ejecuta(ejIntercomunicador, instruccion);
}

ZCDato ZCProcesador::CalculaParametroInstruccion(const ZCMapObjeto* instruccion, int n)
{
    const ProgramaProceso::Nivel nivel(false);
    return ZCPaso(*this, ProgramaProceso::Este().GetInstruccion(instruccion)).valor(n);
}

// Runs as a plain root or child without window or sender; the identifier is not used.
bool ZCProcesador::EjecutarProcesoPlano2(const ZCMapObjeto* objeto, const ZCIdentificadorRef&)
{
    return EjecutarProceso(objeto, nullptr, nullptr);
}

bool ZCProcesador::EjecutarProcesoPlano3(const ZCMapObjeto* objeto, bool)
{
    return EjecutarProceso(objeto, nullptr, nullptr);
}

bool ZCProcesador::EjecutarProcesoPlano4(const ZCMapObjeto* objeto, bool)
{
    return EjecutarProceso(objeto, nullptr, nullptr);
}

// A missing handler is no failure and answers true. While it runs, m_bEnEvento keeps the window
// from being attended to between instructions. As a process it gets attempts and a transaction of
// its own; otherwise EjecutaManejador runs just its body.
bool ZCProcesador::EjecutarEventoSlot(const ZCIdentificadorPrimario& manejador, QWidget* widget, QObject* emisor,
                                      bool comoProceso)
{
    const ZCMapObjeto* evento = m_pMOMain ? m_pMOMain->GetObjeto(moEventoSlot, manejador) : nullptr;
    if (!evento)
        return true;
    const QScopedValueRollback<bool> enEvento(GetProcesadorPrincipal()->m_bEnEvento, true);
    return comoProceso ? EjecutarProceso(evento, widget, emisor) : EjecutaManejador(evento, widget, emisor, false);
}

bool ZCProcesador::LlamaEventoSlot(const ZCIdentificadorPrimario& manejador, QObject* emisor)
{
    const ZCMapObjeto* evento = m_pMOMain ? m_pMOMain->GetObjeto(moEventoSlot, manejador) : nullptr;
    ZCProcesador* principal = GetProcesadorPrincipal();
    const QScopedValueRollback<bool> enEvento(principal->m_bEnEvento, true);
    return !evento || EjecutaManejador(evento, principal->m_pPlano, emisor, true);
}

// Runs the body without attempts or commit, under a reading of its own. Errors end here with a
// message and false, because the caller may be Qt, through which no exception should pass.
bool ZCProcesador::EjecutaManejador(const ZCMapObjeto* evento, QWidget* widget, QObject* emisor, bool llamado)
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    // What an earlier run was told does not concern this one.
    if (!principal->EstaEnMarcha())
        principal->m_bFinalizar = false;
    const EnMarcha ejecucion(*principal);
    const Lectura lectura;
    const QScopedValueRollback<const Lectura*> delRun(lecturaDelRun, &lectura);
    try {
        EjecutaCuerpo(evento, widget, emisor);
    } catch (const QString&) { // a formula's; outside there may be nobody but Qt
        const Fallo fallo = Fallo::Lanzado();
        // With a caller and an open transaction the error has to go on, or the owner would commit
        // the half that the handler had done.
        if (llamado && principal->m_nTransaccion) // half of its work may be in it
            throw Fallo(evento->GetNombre() + QLatin1String(": ") + fallo, fallo.codigo, fallo.dicho);
        if (!fallo.dicho && (m_bServidor || lectura.Completa()))
            SendMensajeError(evento->GetNombre() + QLatin1String(": ") + fallo);
        return false;
    }
    return true;
}

bool ZCProcesador::EjecutarEventoSlot(const ZCIdentificadorPrimario& manejador, QObject* emisor, bool comoProceso)
{
    return EjecutarEventoSlot(manejador, GetProcesadorPrincipal()->m_pPlano, emisor, comoProceso);
}

// Replaces the output of the processor by one that suits the target of the process. It stays null
// if the table is unknown or the process has no target, so callers have to test it.
ZCProcesador* ZCProcesador::CrearProcesadorSalidaProceso(const ZCMapObjeto* proceso)
{
    delete m_pProcesadorSalida;
    m_pProcesadorSalida = nullptr;
    const ZCIdentificadorRef& tabla = GetTablaDestinoProceso(proceso);
    if (GetEstibador()->GetObjeto(moTabla, tabla)) {
        switch (GetTipoDestinoProceso(proceso)) {
        case odLista: m_pProcesadorSalida = CrearProcesadorLista(tabla); break;
        case odFicha: m_pProcesadorSalida = CrearProcesadorFicha(tabla); break;
        case odNinguno: break;
        }
    }
    return m_pProcesadorSalida;
}

// Hands the output of the root over to the caller, who owns it from then on. It is parted from its
// parent so that it can outlive it; a second call returns null.
std::unique_ptr<ZCProcesador> ZCProcesador::TomaSalida()
{
    std::unique_ptr<ZCProcesador> salida(std::exchange(GetProcesadorPrincipal()->m_pProcesadorSalida, nullptr));
    if (salida)
        salida->QuitaProcesadorPadre();
    return salida;
}

// To be called before each write: the first one begins the transaction, later ones share it. The
// count it keeps in the root later shows FallaEnPrestada whether any work was done.
unsigned int ZCProcesador::ControlTransaccion()
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    ++principal->m_nOperacionesTransaccion;
    if (!principal->m_nTransaccion && !IniciarTransaccion(GetTitulo()))
        throw ZCTransaccionException(Fallo({}, ErrorZatp::errorOperacion, true)); // without one it would write at once
    return principal->m_nTransaccion;
}

void ZCProcesador::SetPorcentajeRealizado(int porcentaje)
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    // Brought into range before the comparison, so 130 after 100 is no change and sends no signal.
    porcentaje = qBound(0, porcentaje, 100);
    if (porcentaje == principal->m_nPorcentaje)
        return;
    principal->m_nPorcentaje = porcentaje;
    emit principal->progressChanged(porcentaje);
    // Inside an event handler nothing else lets the window live.
    if (principal->m_bEnEvento)
        DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents);
}

void ZCProcesador::EntretenerZatpSocket()
{
    ZCZatpBlockingSocket* socket = GetZatpSocketEntretenedor();
    if (!socket)
        return;
    ZCProcesador* principal = GetProcesadorPrincipal();
    // After a reset the next 101 calls see 0 to 100 and send nothing; the 102nd sees 101, sends
    // and starts again. Calls without a socket do not count.
    if (principal->m_nContadorEntretener++ >= InstruccionesEntreAvisos) {
        principal->m_nContadorEntretener = 0;
        EnviaProgreso(*socket, principal->m_nPorcentaje);
    }
}

void ZCProcesador::EntretenerZatpSocket_JS()
{
    if (ZCZatpBlockingSocket* socket = GetZatpSocketEntretenedor())
        EnviaProgreso(*socket, m_nPorcentaje);
}

// Sends one byte of state, the percentage as an unsigned short and a text. A broken link is not
// thrown to the caller: it marks the root and its callers, and the run ends at its next check.
void ZCProcesador::EnviaProgreso(ZCZatpBlockingSocket& socket, int porcentaje)
{
    try {
        const char progreso = ZCZatpBlockingSocket::EstadoProgreso;
        socket.IniciarEnvio();
        socket.AddToEnvio(&progreso, 1);
        socket.AddToEnvio(static_cast<unsigned short>(porcentaje));
        socket.AddToEnvio(QString());
        socket.FinalizarEnvio();
    } catch (const ZCSocketException&) {
        for (ZCProcesador* p = GetProcesadorPrincipal(); p; p = p->m_llamador)
            p->m_clienteIdo = true;
    }
}

// Stops the debugger before an instruction if it was asked to, if there is a breakpoint, or if an
// assert gives zero. The message about the assert is sent even where no stop is possible.
void ZCProcesador::DebugControl(const ZCMapObjeto* instruccion)
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    const bool noSeCumple = GetComandoInstruccion(instruccion) == ciDebugAssert &&
                            CalculaParametroInstruccion(instruccion, 1).GetValor().IsZero();
    if (noSeCumple)
        GetGestorMensajes()->Send(
            ZCGestorMensajes::SalidaDebug,
            tr("Debug Assert. No se cumple la condición: %1").arg(GetParamInstruccion(instruccion, 1)));
    const bool pedida = principal->m_bDebugStopNext || principal->m_pMODebugStop == instruccion;
    if ((!noSeCumple && !pedida && !instruccion->TieneEstilo(eoPuntoInterrupcion)) || !PuedeDetenerse())
        return; // what has been asked for stays
    // One stop uses up one request: if both point at this line, the one for the instruction stays
    // for the next time it is reached.
    if (principal->m_bDebugStopNext)
        principal->m_bDebugStopNext = false;
    else if (pedida)
        principal->m_pMODebugStop = nullptr;
    const EnDialogo parada(*this);
    GetGestorProcesadores()->Debug_PrevInstruccion(this, instruccion);
}

void ZCProcesador::debugSetStopNext(bool para) { GetProcesadorPrincipal()->m_bDebugStopNext = para; }

void ZCProcesador::debugSetStopNextInstruccion(const ZCMapObjeto* instruccion)
{
    GetProcesadorPrincipal()->m_pMODebugStop = instruccion;
}

// Holds for a single instruction: EjecutarSubProceso clears it after each one.
void ZCProcesador::debugSetEntrarEnOtroProceso(bool entra)
{
    GetProcesadorPrincipal()->m_bDebugEntrarEnOtroProceso = entra;
}
