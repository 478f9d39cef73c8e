/*
 * Drives the debugger through runs of the sample solution and checks that it neither changes their
 * results nor stops where nobody asked. A timer plays the developer: ConDesarrollador calls a
 * given function at each stop until the run is over. One test compares a day stepped through line
 * by line with the output and records that initTestCase kept; another lets Caprichoso give random
 * commands and has Repaso work out, in a second identical run, which stops those commands called
 * for; the last one restarts the server during a stop. The tests share one client, one debugger
 * and one store, so their order matters.
 */
#include "clientgui/debugger/ZCDebugInstruccionesModel.h"
#include "clientgui/debugger/ZCDebuggerZ7.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/script/ZCScriptEngineDebugger.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/clientgui/debugger/Fotos.h"
#include "tests/clientgui/runner/RegistrosDeRibera.h"
#include "tests/core/values/Semillas.h"

#include <QAction>
#include <QDockWidget>
#include <QMainWindow>
#include <QTimer>
#include <QTreeWidget>
#include <QtTest>

#include <functional>
#include <random>

/// The processes of the sample solution under the debugger, on a real server.
class tst_depurador_ribera : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    // Qt Test runs the slots in the order declared here. This one compares the whole records with
    // m_registros, so it has to come before the tests that make sales of their own.
    void lookingChangesNothing();
    void everyStopIsTheOneAskedFor();
    void theServerComesBackMeanwhile();
    void cleanupTestCase();

private:
    const ZCMapObjeto* Busca(EMITipoMapObjeto kind, const char* id) const
    {
        ZCIdentificadorRef ref;
        ref.Componer("ribera.zca", ZCIdentificadorPrimario(id));
        return GetEstibador()->GetObjeto(kind, ref);
    }
    /// Whatever `hace` does at a stop goes on until the run ends.
    void ConDesarrollador(const std::function<void(ZCDebuggerZ7&)>& hace, const std::function<void()>& corre);

    QMainWindow m_ventana;
    // What the day of work in initTestCase wrote and, in m_registros, the records it left: the
    // yardstick for lookingChangesNothing.
    QString m_dicho;
    QStringList m_registros;
    // Declared before m_cliente, which it hands out, so that the client is also destroyed first
    // when the members go.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
};

/// Calls `hace` with each line below an object, those of blocks included.
template<class F>
static void ConCadaLinea(const ZCContenedorMapObjetos* donde, const F& hace)
{
    // A line is handed over before the lines nested in it, so the order is that of reading.
    // PonMarcas depends on a fixed order: it draws one random number per line, and a seed must
    // give the same breakpoints each time.
    for (const EMITipoMapObjeto kind : donde->GetTiposSubcajas()) {
        for (ZCMapObjeto* objeto : *donde->GetSubcaja(kind)) {
            if (kind == moInstruccion)
                hace(objeto);
            ConCadaLinea(objeto, hace);
        }
    }
}

void tst_depurador_ribera::initTestCase()
{
    PreparaFotos();
    // An Aviso that left a test slot would end the whole program; caught here, it becomes an
    // ordinary failure with its text.
    try {
        m_registros = RegistrosTrasUnaJornada(m_dicho);
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    m_ventana.show();
    createDebuggerZ7(&m_ventana, {});
    ZCProcesador::setDebugMode();
}

void tst_depurador_ribera::cleanupTestCase()
{
    // The reverse of initTestCase: the debuggers go first, then the client, and last m_ribera,
    // from which the client came.
    delete GetDebuggerZ7();
    ZCProcesador::destroyDebugger();
    m_cliente.reset();
    m_ribera.reset();
}

void tst_depurador_ribera::ConDesarrollador(const std::function<void(ZCDebuggerZ7&)>& hace,
                                            const std::function<void()>& corre)
{
    // The timer lives only as long as this call, so `hace` and what it captures by reference
    // cannot be used after the run.
    QTimer desarrollador;
    connect(&desarrollador, &QTimer::timeout, this, [&] {
        if (GetDebuggerZ7()->EstaParado())
            hace(*GetDebuggerZ7());
        else if (ZCProcesador::getDebugger()->EstaParado()) // who enters a script stops there, too
            ZCProcesador::actionDebugger(QScriptEngineDebugger::ContinueAction)->trigger();
    });
    // With an interval of 0 it fires whenever an event loop has nothing else to do. While `corre`
    // is busy that takes a loop running inside it, as there is when the debugger holds the run at
    // a stop.
    desarrollador.start(0);
    corre();
}

/// Each row of each list in sight is chosen once.
static void MiraTodo(ZCDebuggerZ7& depurador)
{
    // Docks may lie as tabs on top of each other, so each is raised before its lists are gone
    // through. The row count is read anew at each step, as choosing a row may change the list.
    for (auto* dock : depurador.findChildren<QDockWidget*>()) {
        dock->raise();
        for (auto* lista : dock->findChildren<QTreeWidget*>())
            for (int i = 0; i < lista->topLevelItemCount(); ++i)
                lista->setCurrentItem(lista->topLevelItem(i));
    }
}

/// A day of work in which somebody walks through every line and looks at everything.
void tst_depurador_ribera::lookingChangesNothing()
{
    QVERIFY(m_cliente);
    int paradas = 0;
    const auto paso = [&](ZCDebuggerZ7& depurador) {
        if (++paradas % 10 == 0) // many are alike
            MiraTodo(depurador);
        // 60 is a multiple of 10, so MiraTodo has just run and the picture shows the docks with
        // rows chosen. The check for more than 100 stops below makes sure that this point was
        // reached.
        if (paradas == 60)
            Fotografia(depurador, "depurador");
        depurador.onStepInto();
    };
    // Trabaja calls this for its functions, so the same day is done with each of them under the
    // debugger. debugSetStopNext asks for the first stop, and onStepInto in `paso` asks for each
    // one after it.
    const auto ejecuta = [&](const char* id, const QList<ZCDato>& parametros) {
        ZCDato valor;
        ConDesarrollador(paso, [&] {
            ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), Busca(moFuncion, id));
            procesador.debugSetStopNext(true);
            procesador.EjecutaFuncion(parametros, valor);
        });
        return valor;
    };
    QString dicho;
    try {
        QTextStream salida(&dicho);
        Trabaja(m_ribera->GetAcceso(), salida, ejecuta);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    // Without this the comparisons below would also pass if the debugger had hardly stopped at
    // all.
    QVERIFY2(paradas > 100, qPrintable(QString::number(paradas)));
    QCOMPARE(dicho, m_dicho);
    QCOMPARE(RegistrosDeRibera(m_ribera->GetAcceso()), m_registros);
}

// A walk at random

namespace {

struct Marca
{
    const ZCMapObjeto* linea;
    bool punto; ///< a breakpoint, else whether the line is disabled
    // The state after the action, not the fact of a change, so Repaso can set it without knowing
    // what was there before.
    bool puesta;
};

// The values index textosDeOrdenes, so both must keep the same order; NumeroDeOrdenes is only the
// count. The texts must equal those of the debugger's actions, since Caprichoso finds an action by
// its text.
enum EOrden { Continua, Entra, Salta, Hasta, OtroProceso, Sale, NumeroDeOrdenes };
const char* const textosDeOrdenes[] = {"Continuar",
                                       "Paso a paso entrando en subniveles",
                                       "Paso a paso saltando subniveles",
                                       "Ejecutar hasta la seleccionada",
                                       "Entrar en otro proceso",
                                       "Salir del proceso"};

/// What somebody did at a stop.
struct Parada
{
    const ZCMapObjeto* linea;
    std::vector<Marca> marcas;
    EOrden orden;
    // The line selected when the command was given; only Hasta uses it.
    const ZCMapObjeto* elegida;

    QString Texto() const
    {
        return linea->GetObjetoPrincipal()->GetIdentificador().GetTexto() + QLatin1Char(' ') +
               GetDescripcionPublicaInstruccion(linea) + QLatin1String(" -> ") + QLatin1String(textosDeOrdenes[orden]);
    }
};

/// Somebody who does whatever can be done at a stop.
struct Caprichoso
{
    explicit Caprichoso(unsigned int semilla) : azar(semilla) {}
    // A number from 0 to hasta - 1, and 0 when hasta is 0 or 1, which keeps the remainder from
    // dividing by zero on an empty model.
    int Uno(int hasta) { return int(azar() % unsigned(qMax(1, hasta))); }

    void operator()(ZCDebuggerZ7& depurador)
    {
        auto* modelo = depurador.findChild<ZCDebugInstruccionesModel*>();
        auto* arbol = depurador.findChild<ZCInstruccionesTreeView*>();
        Parada parada{modelo->GetInstruccionActual(), {}, Continua, nullptr};
        for (int veces = Uno(3); veces > 0; --veces) {
            QModelIndex fila;
            // Goes down from the top level: a row with children is left for one of them three
            // times in four, so nested lines get their turn as well as the blocks around them.
            do {
                fila = modelo->index(Uno(modelo->rowCount(fila)), 0, fila);
            } while (modelo->rowCount(fila) > 0 && Uno(4));
            arbol->setCurrentIndex(fila);
            const ZCMapObjeto* linea = modelo->GetInstruccion(fila);
            // Of 16 cases, 0 to 5 toggle a breakpoint, 6 enables or disables the line and 7
            // removes all breakpoints; the other eight only move the selection, which matters to
            // Hasta. The mark is read from the line after the action, so it holds what the
            // debugger really did.
            const int que = Uno(16);
            if (que < 6) {
                depurador.onBreakPointToggle();
                parada.marcas.push_back({linea, true, linea->TieneEstilo(eoPuntoInterrupcion)});
            } else if (que == 6) {
                depurador.onActivaInstruccionToggle();
                parada.marcas.push_back({linea, false, GetDesactivadaInstruccion(linea)});
            } else if (que == 7) {
                depurador.onBreakPointRemoveAll();
                // One command changes many lines, so each line of the object shown is noted as
                // having no breakpoint.
                ConCadaLinea(modelo->GetObjeto(), [&](const ZCMapObjeto* otra) {
                    parada.marcas.push_back({otra, true, false});
                });
            }
        }
        parada.elegida = modelo->GetInstruccion(arbol->currentIndex());
        QAction* accion = nullptr;
        // Draws again until the command drawn belongs to an enabled action, as not all need be
        // available at a stop.
        while (!accion) {
            // Who always steps over or goes on sees little.
            const int cual = Uno(40);
            // Out of 40: 0 steps over, 1 to 3 take any of the six commands, 4 to 19 enter another
            // process and 20 to 39 step into.
            parada.orden = cual == 0   ? Salta
                           : cual < 4  ? EOrden(Uno(NumeroDeOrdenes))
                           : cual < 20 ? OtroProceso
                                       : Entra;
            for (QAction* a : depurador.findChildren<QAction*>())
                if (a->isEnabled() && a->text() == QString::fromUtf8(textosDeOrdenes[parada.orden]))
                    accion = a;
        }
        paradas.push_back(parada);
        accion->trigger();
    }

    std::mt19937 azar;
    std::vector<Parada> paradas;
};

/// The same run once more, with a stop at every line: which ones have to be those of the first time follows from the
/// commands.
class Repaso : public QObject
{
public:
    // The breakpoints are copied, because Obedece changes them as the marks are replayed; the
    // stops are only referred to and must outlive this object. Being a QObject, it loses its
    // connections when destroyed, so the Repaso of one seed hears nothing of the next run.
    Repaso(const std::vector<Parada>& paradas, const QSet<const ZCMapObjeto*>& puntos)
        : m_paradas(paradas), m_puntos(puntos)
    {
        connect(GetGestorProcesadores(), &ZCGestorProcesadores::signalStopDebug, this, &Repaso::Llega);
        connect(GetGestorProcesadores(), &ZCGestorProcesadores::signalEndProcesoDebug, this, &Repaso::Acaba);
    }
    // The counterpart of debugSetStopNext: the first line is due. It also makes the entry for the
    // root, which Llega therefore does not take for a newly called process.
    void Empieza(const ZCProcesador& raiz) { m_raices[raiz.m_nCodigo].siguiente = true; }

    QString GetError() const
    {
        // Stops left over at the end were made in the first run although no command called for
        // them.
        if (m_error.isEmpty() && m_van < m_paradas.size())
            return QLatin1String("one stop too many: ") + m_paradas[m_van].Texto();
        return m_error;
    }

private:
    // What is still pending in one main processor: a stop at whatever line comes next, or at the
    // line `hasta`. `llamador` is the code of the processor that called it, 0 if none.
    struct Raiz
    {
        unsigned int llamador = 0;
        bool siguiente = false;
        const ZCMapObjeto* hasta = nullptr;
    };

    // The line after this one in the same block, or else after the nearest enclosing block that
    // has one. In UNO, the line after "uno" is the call of DOS; after "fin" there is none, as the
    // parent is the process itself, and the result is null.
    static const ZCMapObjeto* Detras(const ZCMapObjeto* linea)
    {
        for (; linea && linea->GetTipo() == moInstruccion; linea = linea->GetObjetoPadre()) {
            const ZCSublista* hermanas = linea->GetObjetoPadre()->GetSublista(moInstruccion);
            for (int i = 0; i + 1 < hermanas->size(); ++i)
                if (hermanas->at(i) == linea)
                    return hermanas->at(i + 1);
        }
        return nullptr;
    }

    void Llega(ZCProcesador* procesador, const ZCMapObjeto* linea)
    {
        const ZCProcesador* principal = procesador->GetProcesadorPrincipal();
        // Has to be asked before the next statement, since operator[] creates the entry. Entries
        // are kept after a process ends, so this counts on codes not being used twice in a run.
        const bool nueva = !m_raices.contains(principal->m_nCodigo);
        Raiz& raiz = m_raices[principal->m_nCodigo];
        if (nueva)
            raiz.llamador = principal->m_llamador ? principal->m_llamador->m_nCodigo : 0;
        // Entering another process holds only for what the current line calls. If the next line
        // reached is in the same root, the command lapses without a stop; if it is in a new root
        // called from there, that line is due.
        if (m_entra && (m_entra == principal->m_nCodigo || (nueva && raiz.llamador == m_entra))) {
            raiz.siguiente |= m_entra != principal->m_nCodigo;
            m_entra = 0;
        }
        // Lines nobody asked for are passed over. After the first error the rest is ignored, since
        // later differences would only follow from it.
        if (!m_error.isEmpty() || (!raiz.siguiente && raiz.hasta != linea && !m_puntos.contains(linea)))
            return;
        if (m_van == m_paradas.size() || m_paradas[m_van].linea != linea) {
            m_error = QStringLiteral("no stop at \"%1\" after %2, but %3")
                          .arg(GetDescripcionPublicaInstruccion(linea),
                               m_van ? m_paradas[m_van - 1].Texto() : QStringLiteral("the beginning"),
                               m_van < m_paradas.size() ? m_paradas[m_van].Texto() : QStringLiteral("none"));
            return;
        }
        // Only the request that was met is cleared. A breakpoint met on the way leaves `hasta`
        // pending, so the run still stops there later unless the command given now replaces it.
        if (raiz.siguiente)
            raiz.siguiente = false;
        else if (raiz.hasta == linea)
            raiz.hasta = nullptr;
        Obedece(m_paradas[m_van++], principal->m_nCodigo, raiz);
    }

    void Obedece(const Parada& parada, unsigned int codigo, Raiz& raiz)
    {
        // Disabled lines are really set in the solution, as they change what runs. Breakpoints are
        // kept only in m_puntos: in this run each line has one, so that the signal comes
        // everywhere.
        for (const Marca& marca : parada.marcas) {
            if (!marca.punto) {
                const CambioPasajero pasajero(marca.linea->GetCaja());
                SetDesactivadaInstruccion(const_cast<ZCMapObjeto*>(marca.linea), marca.puesta);
            } else if (marca.puesta) {
                m_puntos.insert(marca.linea);
            } else {
                m_puntos.remove(marca.linea);
            }
        }
        switch (parada.orden) {
        case Entra: raiz.siguiente = true; break;
        case Salta: raiz.hasta = Detras(parada.linea) ? Detras(parada.linea) : parada.linea; break;
        case Hasta: raiz.hasta = parada.elegida; break;
        // The current line is due again if a loop comes back to it; otherwise the request is still
        // pending when the process ends, and Acaba hands it to the caller.
        case Sale: raiz.hasta = parada.linea; break;
        case OtroProceso: m_entra = codigo; break;
        case Continua:
        case NumeroDeOrdenes: break;
        }
    }

    void Acaba(ZCProcesador* procesador)
    {
        if (m_entra && !m_raices.contains(procesador->m_nCodigo) && procesador->m_llamador &&
            procesador->m_llamador->m_nCodigo == m_entra) {
            // It had no line at which to stop. A script has its own debugger, which has stopped.
            m_raices[m_entra].siguiente |= GetLenguajeScript(procesador->m_pMOMain) == 0;
            m_entra = 0;
        }
        // A step or a target not reached by the end becomes a stop at the caller's next line.
        // After stepping into from "fin" in DOS, for instance, the next stop is at "fin" in UNO.
        // value() gives an empty Raiz for a process without an entry, which has no caller to tell.
        const Raiz raiz = m_raices.value(procesador->m_nCodigo);
        if (raiz.llamador && (raiz.siguiente || raiz.hasta))
            m_raices[raiz.llamador].siguiente = true;
    }

    // Belongs to the Caprichoso of the first run; m_van is the index of the next stop expected.
    const std::vector<Parada>& m_paradas;
    std::size_t m_van = 0;
    QMap<unsigned int, Raiz> m_raices;
    QSet<const ZCMapObjeto*> m_puntos;
    // Code of the root in which OtroProceso was ordered, or 0 when no such command is pending.
    unsigned int m_entra = 0;
    QString m_error;
};

} // namespace

/// All lines enabled, and breakpoints at those that `elige` names.
static QSet<const ZCMapObjeto*> PonMarcas(const ZCMapCaja* caja, const std::function<bool()>& elige)
{
    QSet<const ZCMapObjeto*> puntos;
    const CambioPasajero pasajero(const_cast<ZCMapCaja*>(caja));
    ConCadaLinea(caja, [&](ZCMapObjeto* linea) {
        SetDesactivadaInstruccion(linea, false);
        const bool punto = elige();
        // The exclusive or flips the flag, so it is done only where the present state differs from
        // the one wanted.
        if (linea->TieneEstilo(eoPuntoInterrupcion) != punto)
            linea->SetEstilos(linea->GetEstilos() ^ eoPuntoInterrupcion);
        if (punto)
            puntos.insert(linea);
    });
    return puntos;
}

void tst_depurador_ribera::everyStopIsTheOneAskedFor()
{
    QVERIFY(m_cliente);
    // There is something to issue.
    for (const int cliente : {1, 2, 3})
        Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(cliente), ZCDato(QString("GRA001")), ZCDato(1)});
    // Nothing in the solution calls more than one deep. Functions in formulas keep what they write: these only read.
    auto* caja = const_cast<ZCMapCaja*>(Busca(moFuncion, "VENDER")->GetCaja());
    const ZCMapObjeto* dia = nullptr;
    {
        const CambioPasajero pasajero(caja);
        PonPasos(Nuevo(caja, moProceso, "CIERRE", "Cierre"),
                 {{ciSetVariableLocal, {"PENDIENTE", "toText(fun:ribera.zca@CERRAR_DIA())"}, {}}});
        PonPasos(Nuevo(caja, moProceso, "TARDE", "Tarde"),
                 {{ciIf,
                   {"1"},
                   {{ciSetVariableLocal, {"ULTIMA", "toText(fun:ribera.zca@ULTIMA_COMPRA(\"1\"))"}, {}},
                    {ciEjecutarProceso, {"CIERRE", "0"}, {}}}}});
        PonPasos(Nuevo(caja, moProceso, "DOS", "Dos"), {{ciRem, {"dos"}, {}}, {ciRem, {"fin"}, {}}});
        PonPasos(Nuevo(caja, moProceso, "UNO", "Uno"),
                 {{ciRem, {"uno"}, {}}, {ciEjecutarProceso, {"DOS", "0"}, {}}, {ciRem, {"fin"}, {}}});
        ZCMapObjeto* todo = Nuevo(caja, moProceso, "TODO", "Todo");
        PonVariable(todo, "N", tvNumerico);
        PonPasos(todo, {{ciFor,
                         {"N", "1", "N<=12", "1"},
                         {{ciIf, {"N>6"}, {{ciRem, {"tarde"}, {}}}},
                          {ciElse, {}, {{ciRem, {"pronto"}, {}}}},
                          {ciEjecutarProceso, {"UNO", "0"}, {}}}},
                        {ciSetVariableLocal, {"COMPRADO", "toText(fun:ribera.zca@COMPRADO(\"2\",\"GRA001\"))"}, {}},
                        {ciEjecutarProceso, {"TARDE", "0"}, {}},
                        {ciRem, {"fin"}, {}}});
        dia = todo;
    }
    struct Trabajo
    {
        const ZCMapObjeto* objeto;
        QList<ZCDato> parametros;
    };
    const Trabajo trabajos[] = {
        {dia, {}},
        {Busca(moFuncion, "VENDER"), {ZCDato(QString("4")), ZCDato(QString("GRA001")), ZCDato(2)}},
        {Busca(moFuncion, "RECONTAR"), {ZCDato(QString("GRA001")), ZCDato(7)}},
        {Busca(moFuncion, "COMPRADO"), {ZCDato(QString("2")), ZCDato(QString("GRA001"))}},
        {Busca(moFuncion, "CERRAR_DIA"), {}},
        {Busca(moFuncion, "EMITIR_FACTURAS"), {ZCDato(QDate::currentDate())}},
    };
    // Each run is taken back, so that the next one finds the same.
    const auto corre = [&](const Trabajo& trabajo, Repaso* repaso) {
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), trabajo.objeto);
        procesador.IniciarTransaccion(QStringLiteral("prueba"));
        procesador.debugSetStopNext(true);
        // Must come before the run starts, or the first line would reach Repaso as one that nobody
        // asked for.
        if (repaso)
            repaso->Empieza(procesador);
        ZCDato valor;
        if (trabajo.objeto->GetTipo() == moFuncion)
            procesador.EjecutaFuncion(trabajo.parametros, valor);
        else
            procesador.EjecutarProceso(trabajo.objeto, nullptr, nullptr);
        procesador.AbortarTransaccion();
        return valor.GetTexto();
    };
    ZCDebuggerZ7* depurador = GetDebuggerZ7();
    std::size_t ordenes = 0;
    for (const uint semilla : Semillas(8)) {
        const Trabajo& trabajo = trabajos[semilla % 2 ? 0 : (semilla - 1) / 2 % std::size(trabajos)];
        Caprichoso alguien{semilla};
        // About one line in twelve gets a breakpoint. The numbers come from the same generator as
        // the commands, so the seed alone fixes both.
        const QSet<const ZCMapObjeto*> puntos = PonMarcas(caja, [&] { return alguien.Uno(12) == 0; });
        QString valor;
        // std::ref is needed: std::function would otherwise keep a copy, and the stops would be
        // missing from `alguien` afterwards.
        ConDesarrollador(std::ref(alguien), [&] { valor = corre(trabajo, nullptr); });
        ordenes += alguien.paradas.size();

        // Enables all lines again, undoing what the first run disabled, and makes each one signal.
        // The breakpoints that counted at the start are in `puntos`.
        PonMarcas(caja, [] { return true; });
        Repaso repaso(alguien.paradas, puntos);
        // Nobody plays the developer in the second run, so the debugger must not hear of its
        // stops. The call cuts all connections from the manager to it, and only the two below are
        // made again: a further signal that the debugger listens to would have to be added there.
        disconnect(GetGestorProcesadores(), nullptr, depurador, nullptr);
        const QString repetido = corre(trabajo, &repaso);
        connect(GetGestorProcesadores(), &ZCGestorProcesadores::signalStopDebug, depurador, &ZCDebuggerZ7::onStopDebug);
        connect(GetGestorProcesadores(), &ZCGestorProcesadores::signalEndProcesoDebug, depurador,
                &ZCDebuggerZ7::onEndProcesoDebug);
        const QString error = repaso.GetError();
        if (!error.isEmpty()) {
            for (const Parada& parada : alguien.paradas)
                qInfo("%s", qPrintable(parada.Texto()));
            QFAIL(qPrintable(QStringLiteral("%1: %2").arg(semilla).arg(error)));
        }
        // For functions, the result must not depend on how they were stepped through. A process
        // gives no value here, so for it only the stops are compared.
        QCOMPARE(valor, repetido);
    }
    PonMarcas(caja, [] { return false; });
    qInfo("%d commands", int(ordenes));
}

/// Somebody stops in the middle of a sale and has lunch; meanwhile the server is started anew.
void tst_depurador_ribera::theServerComesBackMeanwhile()
{
    QVERIFY(m_cliente);
    int paradas = 0;
    const auto come = [&](ZCDebuggerZ7& depurador) {
        // The third stop is past the start of the sale, with the run held by the debugger; the
        // looking and stepping that follow meet a server that has been started anew.
        if (++paradas == 3) {
            m_ribera->Mata();
            m_ribera->Reinicia();
        }
        MiraTodo(depurador);
        depurador.onStepOver();
    };
    ConDesarrollador(come, [&] {
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), Busca(moFuncion, "VENDER"));
        procesador.m_callaError = true;
        procesador.debugSetStopNext(true);
        ZCDato valor;
        const bool hecho =
            procesador.EjecutaFuncion({ZCDato(QString("1")), ZCDato(QString("GRA001")), ZCDato(2)}, valor);
        QVERIFY(!hecho || valor.GetTexto().isEmpty()); // what was not stored is not told as sold
    });
    // Fewer stops would mean that the server was never restarted and the test had shown nothing.
    QVERIFY(paradas >= 3);
    QVERIFY(!GetDebuggerZ7()->EstaParado());
    // Waits up to 60 seconds while events are handled, as the window need not be hidden at once
    // when the run ends.
    QTRY_VERIFY_WITH_TIMEOUT(!GetDebuggerZ7()->isVisible(), 60000);
    QVERIFY(!QGuiApplication::overrideCursor());
}

QTEST_MAIN(tst_depurador_ribera)
#include "tst_depurador_ribera.moc"
