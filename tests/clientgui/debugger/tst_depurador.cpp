/*
 * Runs small processes and scripts built in memory, and checks where two debuggers stop them, what
 * they show and how a run goes on or ends. A run is a blocking call, so each reaction to a stop is
 * prepared beforehand on a timer or on evaluationSuspended, and is served while the run stands
 * still. Corre does this for processes made of instructions and CorreScript for scripts: they note
 * what each stop shows and give the list back once the run is over. Box, process and world are new
 * for each test, but the debuggers are shared, so expressions and breakpoints left in them reach
 * later tests.
 */
#include "clientgui/debugger/BarraDepuracion.h"
#include "clientgui/debugger/ZCDebugInstruccionesModel.h"
#include "clientgui/debugger/ZCDebuggerZ7.h"
#include "core/script/ZCScriptEngineDebugger.h"
#include "devgui/process/ZCDebugProcesosView.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "tests/clientgui/debugger/Fotos.h"
#include "tests/core/process/BancoProcesos.h"

#include <QAction>
#include <QDockWidget>
#include <QLineEdit>
#include <QMainWindow>
#include <QPlainTextEdit>
#include <QTextBlock>
#include <QTimer>
#include <QToolTip>
#include <QTreeWidget>
#include <QtTest>

#include <functional>

/// Somebody stops a run, looks at it and goes on. He acts from a timer, since the run stands still in the middle of a
/// call.
class TestDepurador : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void init();
    void cleanup();
    void stepsGoWhereTheyShould_data();
    void stepsGoWhereTheyShould();
    void marksNeedNoLock();
    void whatItShows();
    void nothingStopsWhileSomethingIsPainted();
    void aFunctionOfAFormulaIsEntered();
    void theNextRunStopsWhenAsked();
    void closingGoesOn();
    void aScriptStopsAndTellsItsExpressions();
    void aMarkedScriptStopsAtItsFirstStatement();
    void anEndlessScriptCanBeInterrupted();
    void aScriptCanBeEnded_data();
    void aScriptCanBeEnded();
    void detailsOfWhatIsInSight();
    void aRunIsFollowed();
    void anErrorThatNobodyCatchesStops();
    void closingTheWindowOfAScriptGoesOn();
    void theProgramIsToldToEnd();
    void scriptsInsideEachOther();
    void aBreakpointOfAnEarlierRunHolds();
    void aScriptRunsToTheCursor();
    void aTimerRunsSomethingMeanwhile();
    // Tests fetch the debugger of scripts over and over with getDebugger(), so it may go only
    // after the last of them.
    void cleanupTestCase() { ZCProcesador::destroyDebugger(); }

private:
    /// Runs the process; at each stop `hace` gets the text of the line, and says with a command how it goes on.
    QStringList Corre(const ZCMapObjeto* proceso, const std::function<void(const QString& linea)>& hace);
    // `alParar` answers whether the script may go on. With false the stop is kept and it is asked
    // again at the next tick; without it each stop goes on at once.
    QStringList CorreScript(const ZCMapObjeto* guion, const QString& expresion, QString& retorno,
                            const std::function<bool(ZCScriptEngineDebugger&)>& alParar = {});
    // Looked up among the children of the debugger at each call, so nothing has to be kept between
    // stops.
    ZCDebugInstruccionesModel* Modelo() const { return GetDebuggerZ7()->findChild<ZCDebugInstruccionesModel*>(); }

    // Not owned here: cleanup has all boxes closed, so this and `m_proceso` hold for a single
    // test.
    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto* m_proceso = nullptr;
    // Processors are built on it, so it has to outlive each run of the test; init replaces it only
    // between tests.
    std::unique_ptr<MundoProcesos> m_mundo;
    QMainWindow m_ventana;
};

void TestDepurador::initTestCase()
{
    // Before the first window is shown, so that style, font and palette hold for all of them.
    // Without FOTOS it changes nothing.
    PreparaFotos();
    m_ventana.show();
    createDebuggerZ7(&m_ventana, {});
    const ZCDebuggerZ7* uno = GetDebuggerZ7();
    // A second call must keep the debugger that is there, since others may already hold its
    // pointer.
    createDebuggerZ7(&m_ventana, {});
    QCOMPARE(GetDebuggerZ7(), uno);
    ZCProcesador::setDebugMode();
}

// Gives each test the same process P, fresh, so that breakpoints set on its instructions do not
// reach the next test.
void TestDepurador::init()
{
    m_mundo = std::make_unique<MundoProcesos>();
    m_caja = GetEstibador()->NewCajaDatos();
    // Made before P, whose fourth instruction needs its full ID.
    ZCMapObjeto* otro = NuevoObjeto(m_caja, moProceso, "OTRO");
    PonInstrucciones(otro, {{ciRem, {"dentro"}, {}}, {ciRem, {"fin"}, {}}});
    m_proceso = NuevoObjeto(m_caja, moProceso, "P");
    PonVariable(m_proceso, "N", tvNumerico);
    PonVariable(m_proceso, "LISTA", tvAlfabetico, 0);
    // Tests count on these positions: 0 is "uno", 1 the loop, 2 the insertion, 3 the call of OTRO
    // and 4 "cuatro". The loop turns with N = 1 and N = 2 and is left with N = 3, so "vuelta" is
    // met twice.
    PonInstrucciones(m_proceso, {{ciRem, {"uno"}, {}},
                                 {ciFor, {"N", "1", "N<=2", "1"}, {{ciRem, {"vuelta"}, {}}}},
                                 {ciArrayInsertarItem, {"LISTA", "0", "\"a\""}, {}},
                                 {ciEjecutarProceso, {otro->GetFullID().GetTexto(), "0"}, {}},
                                 {ciRem, {"cuatro"}, {}}});
}

void TestDepurador::cleanup()
{
    // A run that still stood here would refer to a process of the boxes that are closed next.
    QVERIFY(!GetDebuggerZ7()->EstaParado());
    GetEstibador()->CerrarAllCajas();
}

// EjecutarProceso returns only when the run is over, so the timer plays the developer: its ticks
// are served while the run stands still. Without any stop the list comes back empty.
QStringList TestDepurador::Corre(const ZCMapObjeto* proceso, const std::function<void(const QString&)>& hace)
{
    QStringList lineas;
    QTimer desarrollador;
    // Ticks also come while nothing stands still or before the window shows a line, and those are
    // passed over. `hace` has to give a command that ends the stop, or the next tick notes the
    // same line again.
    connect(&desarrollador, &QTimer::timeout, this, [&] {
        const ZCMapObjeto* actual = Modelo()->GetInstruccionActual();
        if (!GetDebuggerZ7()->EstaParado() || !GetDebuggerZ7()->isVisible() || !actual)
            return;
        // The first parameter is what tells the lines apart: "uno" for a remark, "N" for the loop,
        // "LISTA" for the insertion, and the full ID for the call of OTRO.
        lineas.append(GetParamInstruccion(actual, 1));
        hace(lineas.last());
    });
    desarrollador.start(5);
    ProcesadorSinOrigenMundo procesador(*m_mundo);
    procesador.InitObjetoMain(proceso);
    procesador.EjecutarProceso(proceso, &m_ventana, nullptr);
    return lineas;
}

// `lineas` lists the first parameter of each line where the run stops, in order and parted by
// blanks.
void TestDepurador::stepsGoWhereTheyShould_data()
{
    QTest::addColumn<QString>("orden");
    QTest::addColumn<QString>("lineas");
    // The loop is met once as N and then its body once per turn. The call of OTRO counts as one
    // line: this step does not go into another process.
    QTest::newRow("into") << "into"
                          << "uno N vuelta vuelta LISTA OTRO cuatro";
    // The whole loop is one step here, so no "vuelta" appears.
    QTest::newRow("over") << "over"
                          << "uno N LISTA OTRO cuatro";
    // Only the first line has a breakpoint, so nothing stops after it.
    QTest::newRow("continue") << "sigue"
                              << "uno";
    // Steps as "into" does, except at the call, where it asks for the new process. Both lines of
    // OTRO then appear, and stepping on from "fin" leads back to the caller.
    QTest::newRow("another process") << "entra"
                                     << "uno N vuelta vuelta LISTA OTRO dentro fin cuatro";
}

void TestDepurador::stepsGoWhereTheyShould()
{
    QFETCH(const QString, orden);
    // Gives the first stop, without which no command could be given at all.
    m_proceso->GetObjetoEn(moInstruccion, 0)->SetEstilos(eoPuntoInterrupcion);
    ZCDebuggerZ7* depurador = GetDebuggerZ7();
    QStringList lineas = Corre(m_proceso, [&](const QString& linea) {
        if (orden == QLatin1String("sigue"))
            depurador->onRunContinuar();
        else if (orden == QLatin1String("over"))
            depurador->onStepOver();
        else if (orden == QLatin1String("entra") && linea.contains(QLatin1String("OTRO")))
            depurador->onRunToNewProceso();
        else
            depurador->onStepInto();
    });
    // The full ID says more than the name, so it is cut down to what the table expects.
    for (QString& linea : lineas)
        if (linea.contains(QLatin1String("OTRO")))
            linea = QStringLiteral("OTRO");
    QTEST(lineas.join(QLatin1Char(' ')), "lineas");
    // The window may still be there when the run returns, hence the wait.
    QTRY_VERIFY(!depurador->isVisible());
}

void TestDepurador::marksNeedNoLock()
{
    m_proceso->GetObjetoEn(moInstruccion, 0)->SetEstilos(eoPuntoInterrupcion);
    // The box now counts as saved and unlocked. Setting marks from the debugger must leave both as
    // they are.
    m_caja->SetUnModified();
    m_caja->SetBloqueada(false);
    const QStringList lineas = Corre(m_proceso, [&](const QString& linea) {
        // Only at the first stop, since both calls toggle and a second one would take the marks
        // back. The new breakpoint on row 4 is what makes the run stop at "cuatro".
        if (linea == QLatin1String("uno")) {
            Modelo()->toggleBreakPoint(Modelo()->index(4, ZCDebugInstruccionesModel::colStop));
            Modelo()->toggleActivaInstruccion(Modelo()->index(3, 0));
        }
        GetDebuggerZ7()->onRunContinuar();
    });
    QCOMPARE(lineas, (QStringList{QStringLiteral("uno"), QStringLiteral("cuatro")}));
    QVERIFY(!m_caja->EstaBloqueada());
    QVERIFY(!m_caja->IsModified());
}

// Gathers during one stop what the hint, the list of variables and the stack tell, and compares it
// after the run, when nothing stands still any more.
void TestDepurador::whatItShows()
{
    // At the last line loop and insertion are done, so there are values to show: N went 1, 2, 3
    // and failed N<=2 at 3, and LISTA has one element.
    m_proceso->GetObjetoEn(moInstruccion, 4)->SetEstilos(eoPuntoInterrupcion);
    QString variables, pila, enLaLinea;
    Corre(m_proceso, [&](const QString&) {
        // The mouse rests on "For ( N, 1, N<=2, 1 )".
        auto* lineas = GetDebuggerZ7()->findChild<ZCInstruccionesTreeView*>();
        // The event needs the point twice, within the viewport and on the screen, and the view
        // finds the row under it by the first.
        const QPoint donde = lineas->visualRect(Modelo()->index(1, 0)).center();
        QHelpEvent descansa(QEvent::ToolTip, donde, lineas->viewport()->mapToGlobal(donde));
        QApplication::sendEvent(lineas->viewport(), &descansa);
        // sendEvent returns after the event has been handled, so the hint can be read at once.
        enLaLinea = QToolTip::text();
        for (const QDockWidget* dock : GetDebuggerZ7()->findChildren<QDockWidget*>()) {
            if (dock->objectName() == QLatin1String("DEBUGVARLOC")) {
                const QAbstractItemModel* modelo = dock->findChild<QTreeView*>()->model();
                for (int row = 0; row < modelo->rowCount(); ++row) {
                    const QModelIndex variable = modelo->index(row, 0);
                    // Column 0 has the name and column 3 the value. For N this adds "N=3 ", for
                    // LISTA itself "LISTA= " with nothing after the sign.
                    variables += variable.data().toString() + QLatin1Char('=') +
                                 variable.siblingAtColumn(3).data().toString() + QLatin1Char(' ');
                    // Elements of an array are rows below its own, which adds "LISTA[0]=a ".
                    for (int i = 0; i < modelo->rowCount(variable); ++i)
                        variables += modelo->index(i, 0, variable).data().toString() + QLatin1Char('=') +
                                     modelo->index(i, 3, variable).data().toString() + QLatin1Char(' ');
                }
            } else if (dock->objectName() == QLatin1String("DEBUGSTACK")) {
                // The dock has more than one list; the one with a single column is the stack, and
                // its first entry is the line where the run stands.
                for (const QTreeWidget* lista : dock->findChildren<QTreeWidget*>())
                    if (lista->columnCount() == 1 && lista->topLevelItemCount() > 0)
                        pila = lista->topLevelItem(0)->text(0);
            }
        }
        GetDebuggerZ7()->onRunContinuar();
    });
    QCOMPARE(variables, QStringLiteral("N=3 LISTA= LISTA[0]=a "));
    // The line names N as counter and again in its condition, but the hint tells it once.
    QCOMPARE(enLaLinea, QStringLiteral("<span>N = 3</span>"));
    QVERIFY2(pila.contains(QLatin1String("cuatro")), qPrintable(pila));
}

void TestDepurador::nothingStopsWhileSomethingIsPainted()
{
    // Starts a run from within paintEvent, where a stop would have windows and events handled in
    // the middle of painting.
    class Pinta : public QWidget
    {
    public:
        std::function<void()> hace;

    protected:
        void paintEvent(QPaintEvent*) override { hace(); }
    };
    m_proceso->GetObjetoEn(moInstruccion, 0)->SetEstilos(eoPuntoInterrupcion);
    QStringList lineas;
    Pinta vista;
    vista.hace = [&] { lineas = Corre(m_proceso, [](const QString&) { GetDebuggerZ7()->onRunContinuar(); }); };
    // grab() paints before it returns, so the run inside paintEvent is over when `lineas` is
    // looked at.
    vista.grab();
    QVERIFY(lineas.isEmpty());
}

void TestDepurador::aFunctionOfAFormulaIsEntered()
{
    ZCMapObjeto* funcion = NuevoObjeto(m_caja, moFuncion, "DOBLE");
    PonInstrucciones(funcion, {{ciRem, {"dentro"}, {}}, {ciSetDatoRetornoProceso, {"4"}, {}}});
    ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, "Q");
    PonVariable(proceso, "N", tvNumerico);
    // The function is called by the formula that gives N its value, not by an instruction of its
    // own, so only the command for functions leads into it.
    PonInstrucciones(proceso, {{ciSetVariableLocal, {"N", "fun:" + funcion->GetFullID().GetTexto() + "()"}, {}},
                               {ciRem, {"fin"}, {}}});
    proceso->GetObjetoEn(moInstruccion, 0)->SetEstilos(eoPuntoInterrupcion);
    QCOMPARE(Corre(proceso,
                   [](const QString& linea) {
                       // From "N" into the function, which stops at "dentro". Going on from there
                       // stops again at "fin" in the caller, although only the first instruction
                       // has a breakpoint.
                       if (linea == QLatin1String("N"))
                           GetDebuggerZ7()->onRunToFuncion();
                       else
                           GetDebuggerZ7()->onRunContinuar();
                   }),
             (QStringList{QStringLiteral("N"), QStringLiteral("dentro"), QStringLiteral("fin")}));
}

/// Before any line has a breakpoint.
void TestDepurador::theNextRunStopsWhenAsked()
{
    const BarraDepuracion barra;
    // Counts on the request to stop being the first action of the bar.
    QAction* parar = barra.actions().first();
    const auto sigue = [](const QString&) { GetDebuggerZ7()->onRunContinuar(); };
    // The request is good for one stop: the run uses it up and unchecks the action, so the second
    // run goes through.
    parar->trigger();
    QCOMPARE(Corre(m_proceso, sigue), QStringList{QStringLiteral("uno")});
    QVERIFY(!parar->isChecked());
    QCOMPARE(Corre(m_proceso, sigue), QStringList());

    // What runs first may only get the records for a script. It is asked for during the stop, or follows from the
    // steps.
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    PonScript(guion, QStringLiteral("var total = 1;\ntotal += 1;\ntotal;\n"));
    // Either way the request has to outlast the process and stop the script that runs next.
    for (const bool conPasos : {false, true}) {
        parar->trigger();
        Corre(m_proceso, [&](const QString&) {
            if (conPasos) {
                GetDebuggerZ7()->onStepInto();
            } else {
                // Set and not toggled, because this happens at each stop of the steps and a second
                // toggle would take the request back.
                parar->setChecked(true);
                GetDebuggerZ7()->onStepOver();
            }
        });
        // With steps alone nobody has touched the action since the first stop: stepping beyond the
        // last line has become a request for the next run.
        QVERIFY(parar->isChecked());
        QString retorno;
        // `typeof` can be asked before `total` has a value without giving an error. One value
        // means that the script has stopped, and the empty list below that it has not.
        QCOMPARE(CorreScript(guion, QStringLiteral("typeof total"), retorno).size(), 1);
        QCOMPARE(retorno, QStringLiteral("2"));
        QVERIFY(!parar->isChecked());
        QCOMPARE(CorreScript(guion, QStringLiteral("typeof total"), retorno), QStringList());
    }
}

// Closing the window during a stop must count as going on, and leave focus and cursor as they were
// before.
void TestDepurador::closingGoesOn()
{
    m_proceso->GetObjetoEn(moInstruccion, 0)->SetEstilos(eoPuntoInterrupcion);
    auto* campo = new QLineEdit;
    m_ventana.setCentralWidget(campo);
    // Only a widget of the active window can have the focus, which is to come back to this field
    // afterwards.
    QApplication::setActiveWindow(&m_ventana);
    campo->setFocus();
    const QStringList lineas = Corre(m_proceso, [](const QString&) { GetDebuggerZ7()->close(); });
    QCOMPARE(lineas.size(), 1);
    // The focus may return only some events after the run, so it gets up to a minute.
    QTRY_COMPARE_WITH_TIMEOUT(QApplication::focusWidget(), campo, 60000);
    QVERIFY(!QGuiApplication::overrideCursor());
}

void TestDepurador::aScriptStopsAndTellsItsExpressions()
{
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    PonScript(guion, QStringLiteral("var total = 6 * 7;\ndebugger;\ntotal + 1;\n"));
    ZCScriptEngineDebugger* depurador = ZCProcesador::getDebugger();
    QVERIFY(depurador);
    // The second expression cannot be worked out. Its error must appear as its value and neither
    // stop the script again nor spoil the first one.
    depurador->SetExpresiones({QStringLiteral("total"), QStringLiteral("noEsta.x")});
    QStringList valores;
    const auto miraYSigue = [&] {
        for (const QDockWidget* dock : depurador->standardWindow()->findChildren<QDockWidget*>())
            if (dock->objectName() == QLatin1String("DockExpresiones")) {
                const auto* lista = dock->findChild<QTreeWidget*>();
                // Only what stands before the first colon counts, so the wording of the error
                // after it does not matter; "42" has no colon and stays whole.
                for (int i = 0; i < lista->topLevelItemCount(); ++i)
                    valores.append(lista->topLevelItem(i)->text(1).section(QLatin1Char(':'), 0, 0));
            }
        Fotografia(*depurador->standardWindow(), "depurador_de_scripts");
        depurador->action(QScriptEngineDebugger::ContinueAction)->trigger();
    };
    // The debugger outlives the test. Tying connection and timer to this local object ends both
    // with it, before the variables they refer to are gone.
    QObject desarrollador;
    // The signal comes from within the stop being made, so looking and going on are put off until
    // events are handled again.
    connect(depurador, &QScriptEngineDebugger::evaluationSuspended, &desarrollador,
            [&] { QTimer::singleShot(0, &desarrollador, miraYSigue); });
    ProcesadorSinOrigenMundo procesador(*m_mundo);
    procesador.InitObjetoMain(guion);
    procesador.EjecutarProceso(guion, &m_ventana, nullptr);
    QCOMPARE(procesador.m_datoRetorno.GetTexto(), QStringLiteral("43"));
    QCOMPARE(valores, (QStringList{QStringLiteral("42"), QStringLiteral("Error en script")}));
    QVERIFY(!depurador->standardWindow()->isVisible());
}

void TestDepurador::aMarkedScriptStopsAtItsFirstStatement()
{
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    PonScript(guion, QStringLiteral("var total = 1;\ntotal += 1;\ntotal;\n"));
    // The mark is on the process itself, since a script has no instructions to carry it.
    guion->SetEstilos(eoPuntoInterrupcion);
    ZCScriptEngineDebugger* depurador = ZCProcesador::getDebugger();
    // Twice, because the mark must neither be used up by the first run nor give a second stop in
    // the next.
    for (int vez = 0; vez < 2; ++vez) {
        int paradas = 0;
        QObject desarrollador;
        connect(depurador, &QScriptEngineDebugger::evaluationSuspended, &desarrollador, [&] {
            ++paradas;
            QTimer::singleShot(0, depurador,
                               [&] { depurador->action(QScriptEngineDebugger::ContinueAction)->trigger(); });
        });
        ProcesadorSinOrigenMundo procesador(*m_mundo);
        procesador.InitObjetoMain(guion);
        procesador.EjecutarProceso(guion, &m_ventana, nullptr);
        QCOMPARE(procesador.m_datoRetorno.GetTexto(), QStringLiteral("2"));
        QCOMPARE(paradas, 1);
    }
}

void TestDepurador::anEndlessScriptCanBeInterrupted()
{
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    PonScript(guion, QStringLiteral("var sigue = true;\nwhile (sigue) {\n    sigue = sigue;\n}\n7;\n"));
    ZCScriptEngineDebugger* depurador = ZCProcesador::getDebugger();
    // The expression changes the script: working it out at the stop sets `sigue` to false, which
    // is the only way out of the loop.
    depurador->SetExpresiones({QStringLiteral("sigue = false")});
    QTimer desarrollador;
    // The script never pauses by itself, so this tick must be served while it is at work. It
    // interrupts once the window is up.
    connect(&desarrollador, &QTimer::timeout, depurador, [&] {
        if (depurador->standardWindow()->isVisible())
            depurador->action(QScriptEngineDebugger::InterruptAction)->trigger();
    });
    desarrollador.start(20);
    // No more interruptions after the first stop, or they would hit the script while it runs on to
    // its end.
    connect(depurador, &QScriptEngineDebugger::evaluationSuspended, &desarrollador, [&] {
        desarrollador.stop();
        QTimer::singleShot(0, depurador, [&] { depurador->action(QScriptEngineDebugger::ContinueAction)->trigger(); });
    });
    ProcesadorSinOrigenMundo procesador(*m_mundo);
    procesador.InitObjetoMain(guion);
    procesador.EjecutarProceso(guion, &m_ventana, nullptr);
    QCOMPARE(procesador.m_datoRetorno.GetTexto(), QStringLiteral("7"));
    // Left in place, this expression would be worked out at the stops of later tests too.
    depurador->SetExpresiones({});
}

void TestDepurador::aScriptCanBeEnded_data()
{
    QTest::addColumn<QString>("guion");
    QTest::newRow("at work") << "var x = 1;\nwhile (true) {\n    x = x;\n}\n";
    // The body is empty, so ending the script must not depend on reaching a statement within the
    // loop.
    QTest::newRow("at work without a statement") << "while (true) {}";
    // Here the script waits at its own stop, and the line after it must not be carried out.
    QTest::newRow("standing still") << "debugger;\ntheRoot.setVar('X', 1);\n";
}

/// As by "Cancelar" where there is no debugger: nothing more is done, neither by who waits for it.
void TestDepurador::aScriptCanBeEnded()
{
    QFETCH(QString, guion);
    ZCMapObjeto* dentro = NuevoObjeto(m_caja, moProceso, "DENTRO");
    PonScript(dentro, guion);
    ZCMapObjeto* fuera = NuevoObjeto(m_caja, moProceso, "FUERA");
    PonVariable(fuera, "X", tvNumerico);
    // The second instruction is the proof: it would set X to 1 if the caller went on after the
    // script was ended.
    PonInstrucciones(
        fuera, {{ciEjecutarProceso, {dentro->GetFullID().GetTexto(), "0"}, {}}, {ciSetVariableLocal, {"X", "1"}, {}}});
    QTimer usuario;
    // Looks every 20 ms until the window is there, whether the script is at work or standing
    // still.
    connect(&usuario, &QTimer::timeout, this, [] {
        const QMainWindow* ventana = ZCProcesador::getDebugger()->standardWindow();
        if (ventana->isVisible())
            ventana->findChild<QAction*>("Terminar")->trigger();
    });
    usuario.start(20);
    ProcesadorSinOrigenMundo procesador(*m_mundo);
    procesador.InitObjetoMain(fuera);
    // The end of the inner script ends the outer process as well, which is told by false.
    QVERIFY(!procesador.EjecutarProceso(fuera, &m_ventana, nullptr));
    QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("X"))->GetTexto(), QStringLiteral("0"));
}

void TestDepurador::detailsOfWhatIsInSight()
{
    m_proceso->GetObjetoEn(moInstruccion, 0)->SetEstilos(eoPuntoInterrupcion);
    QString detalle;
    Corre(m_proceso, [&](const QString&) {
        auto* dock = GetDebuggerZ7()->findChild<QDockWidget*>(QStringLiteral("DEBUGSTACK"));
        // Brings the dock to the front and lets the events that follow be handled before its lists
        // are read.
        dock->raise();
        QCoreApplication::processEvents();
        // The list with three columns has the details; the one with a single column in the same
        // dock is the stack.
        for (const QTreeWidget* lista : dock->findChildren<QTreeWidget*>())
            if (lista->columnCount() == 3 && lista->topLevelItemCount() > 0)
                detalle = lista->topLevelItem(0)->text(0);
        GetDebuggerZ7()->onRunContinuar();
    });
    QCOMPARE(detalle, QStringLiteral("Origen"));
}

// Tells the view directly where a run is, without running anything, so that it can be checked
// between two instructions.
void TestDepurador::aRunIsFollowed()
{
    ProcesadorSinOrigenMundo procesador(*m_mundo);
    procesador.InitObjetoMain(m_proceso);
    // Becomes null when the view is deleted, which is how the end of the test knows that it is
    // gone.
    const QPointer<ZCDebugProcesosView> vista(new ZCDebugProcesosView);
    vista->resize(800, 400);
    vista->show();
    const auto* arbol = vista->findChild<ZCInstruccionesTreeView*>();
    vista->onSetCurrentProcesador(&procesador, m_proceso);
    // "vuelta", inside the loop. Its parent in the tree must therefore be row 1.
    ZCMapObjeto* dentro = m_proceso->GetObjetoEn(moInstruccion, 1)->GetObjetoEn(moInstruccion, 0);
    vista->onSetCurrentInstruccion(dentro);
    QCOMPARE(arbol->currentIndex().parent().row(), 1);
    QCOMPARE(arbol->model()->columnCount(), 2);
    QVERIFY(arbol->columnWidth(0) > 10 * arbol->columnWidth(1)); // the line has the room, not its mark
    QVERIFY(
        vista->findChild<QDockWidget*>(QStringLiteral("DEBUGVARLOC"))->findChild<QTreeView*>()->model()->rowCount());
    // Somebody closes it while it waits at a breakpoint.
    dentro->SetEstilos(eoPuntoInterrupcion);
    // Queued before the call that stops at the breakpoint, so the view is deleted while its own
    // method waits. That method must still return.
    QTimer::singleShot(0, vista.data(), [vista] { delete vista; });
    vista->onSetCurrentInstruccion(dentro);
    QVERIFY(!vista);
}

void TestDepurador::anErrorThatNobodyCatchesStops()
{
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    // The first error is caught and must not stop; the second is not, and gives the one stop that
    // is counted.
    PonScript(guion, QStringLiteral("try { noEsta.y; } catch (e) {}\nnoEsta.x;\n"));
    ZCScriptEngineDebugger* depurador = ZCProcesador::getDebugger();
    int paradas = 0;
    QObject desarrollador;
    connect(depurador, &QScriptEngineDebugger::evaluationSuspended, &desarrollador, [&] {
        ++paradas;
        QTimer::singleShot(0, depurador, [&] { depurador->action(QScriptEngineDebugger::ContinueAction)->trigger(); });
    });
    ProcesadorSinOrigenMundo procesador(*m_mundo);
    procesador.m_callaError = true;
    procesador.InitObjetoMain(guion);
    procesador.EjecutarProceso(guion, &m_ventana, nullptr);
    QCOMPARE(paradas, 1);
}

void TestDepurador::closingTheWindowOfAScriptGoesOn()
{
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    PonScript(guion, QStringLiteral("var total = 1;\ndebugger;\ntotal + 1;\n"));
    ZCScriptEngineDebugger* depurador = ZCProcesador::getDebugger();
    QObject desarrollador;
    // Closing is put off until the stop handles events. It must work like going on: the script
    // reaches its end and gives 1 + 1 = 2.
    connect(depurador, &QScriptEngineDebugger::evaluationSuspended, &desarrollador,
            [&] { QTimer::singleShot(0, depurador, [&] { depurador->standardWindow()->close(); }); });
    ProcesadorSinOrigenMundo procesador(*m_mundo);
    procesador.InitObjetoMain(guion);
    procesador.EjecutarProceso(guion, &m_ventana, nullptr);
    QCOMPARE(procesador.m_datoRetorno.GetTexto(), QStringLiteral("2"));
}

void TestDepurador::theProgramIsToldToEnd()
{
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    PonScript(guion, QStringLiteral("var total = 1;\ndebugger;\ntotal + 1;\n"));
    // Started from within exec(), so that quit() has a loop of the program to end while the run
    // stands in the middle of it.
    QTimer::singleShot(0, this, [&] {
        QObject desarrollador;
        connect(ZCProcesador::getDebugger(), &QScriptEngineDebugger::evaluationSuspended, &desarrollador,
                [&] { QTimer::singleShot(0, qApp, &QCoreApplication::quit); });
        ProcesadorSinOrigenMundo procesador(*m_mundo);
        procesador.InitObjetoMain(guion);
        procesador.EjecutarProceso(guion, &m_ventana, nullptr);
        // The stop gives way to the end of the program, yet the script is carried out to its last
        // line.
        QCOMPARE(procesador.m_datoRetorno.GetTexto(), QStringLiteral("2"));
    });
    QCOMPARE(QCoreApplication::exec(), 0);

    m_proceso->GetObjetoEn(moInstruccion, 0)->SetEstilos(eoPuntoInterrupcion);
    // A second breakpoint, which must not stop the run once the program has been told to end: only
    // "uno" is noted.
    m_proceso->GetObjetoEn(moInstruccion, 4)->SetEstilos(eoPuntoInterrupcion);
    QTimer::singleShot(0, this, [&] {
        const QStringList lineas = Corre(m_proceso, [](const QString&) { QCoreApplication::quit(); });
        QCOMPARE(lineas, QStringList{QStringLiteral("uno")});
    });
    QCOMPARE(QCoreApplication::exec(), 0);
    QVERIFY(!GetDebuggerZ7()->isVisible());
}

/// Runs a script and goes on from each stop, once `alParar` has had its way. What the expression was worth there, told
/// once for each change.
QStringList TestDepurador::CorreScript(const ZCMapObjeto* guion, const QString& expresion, QString& retorno,
                                       const std::function<bool(ZCScriptEngineDebugger&)>& alParar)
{
    // A single expression, so its value is the first entry of the list below.
    ZCProcesador::getDebugger()->SetExpresiones({expresion});
    QStringList valores;
    QTimer desarrollador;
    connect(&desarrollador, &QTimer::timeout, this, [&] {
        ZCScriptEngineDebugger* depurador = ZCProcesador::getDebugger(); // of the innermost script
        if (!depurador->EstaParado())
            return;
        const auto* lista = depurador->standardWindow()
                                ->findChild<QDockWidget*>(QStringLiteral("DockExpresiones"))
                                ->findChild<QTreeWidget*>();
        const QString valor = lista->topLevelItem(0)->text(1);
        // The same stop may be seen at several ticks while `alParar` says no. For that reason two
        // stops in a row with equal values also count as one.
        if (valores.isEmpty() || valores.last() != valor)
            valores.append(valor);
        // What comes too early is not heard: both are done again.
        if (!alParar || alParar(*depurador))
            depurador->action(QScriptEngineDebugger::ContinueAction)->trigger();
    });
    desarrollador.start(5);
    ProcesadorSinOrigenMundo procesador(*m_mundo);
    procesador.InitObjetoMain(guion);
    procesador.EjecutarProceso(guion, &m_ventana, nullptr);
    desarrollador.stop();
    ZCProcesador::getDebugger()->SetExpresiones({});
    retorno = procesador.m_datoRetorno.GetTexto();
    return valores;
}

void TestDepurador::scriptsInsideEachOther()
{
    // Each script sets its own variable, stops, and only then runs the next one, so the stops come
    // from the outside inwards. The last line gives name and value, "a1" for the outermost.
    const QString llama = QStringLiteral("var %1 = 1;\ndebugger;\ntheRoot.runProcess('%2/%3');\n'%1' + %1;\n");
    const QString caja = m_caja->GetIdentificador();
    ZCMapObjeto* fuera = NuevoObjeto(m_caja, moProceso, "FUERA");
    PonScript(fuera, llama.arg(QStringLiteral("a"), caja, QStringLiteral("ENMEDIO")));
    PonScript(NuevoObjeto(m_caja, moProceso, "ENMEDIO"),
              llama.arg(QStringLiteral("b"), caja, QStringLiteral("DENTRO")));
    PonScript(NuevoObjeto(m_caja, moProceso, "DENTRO"), QStringLiteral("var c = 1;\ndebugger;\nc;\n"));
    QString retorno;
    // Tells which script the debugger is showing: the position of the only variable known there, 0
    // for `a`, 1 for `b` and 2 for `c`. It also shows that none sees the variables of the others.
    const QStringList valores =
        CorreScript(fuera, QStringLiteral("[typeof a, typeof b, typeof c].indexOf('number')"), retorno);
    QCOMPARE(retorno, QStringLiteral("a1"));
    QCOMPARE(valores, (QStringList{QStringLiteral("0"), QStringLiteral("1"), QStringLiteral("2")}));
    // Each script inside another may have had a window of its own; after the run only the main one
    // may be left.
    for (const QWidget* ventana : QApplication::topLevelWidgets())
        QVERIFY(ventana == &m_ventana || !ventana->isVisible());
}

void TestDepurador::aBreakpointOfAnEarlierRunHolds()
{
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    PonScript(guion, QStringLiteral("var total = 4;\ntotal += 1;\ntotal += 1;\ntotal;\n"));
    guion->SetEstilos(eoPuntoInterrupcion);
    // Lines count from 1, so this is the second `total += 1`, before which total is 4 + 1 = 5.
    const QString linea = m_caja->GetIdentificador() + QStringLiteral("/GUION.js:3");
    QString retorno;
    QCOMPARE(CorreScript(guion, QStringLiteral("total"), retorno,
                         [&](ZCScriptEngineDebugger& depurador) {
                             // The breakpoint is asked for and the stop kept until the debugger
                             // lists it. Only then may the script go on, or it could run past the
                             // line.
                             if (!depurador.GetPuntos().isEmpty())
                                 return true;
                             depurador.PonPuntos({linea});
                             return false;
                         }),
             (QStringList{QStringLiteral("undefined"), QStringLiteral("5")}));
    // Without the mark on the process only the breakpoint can stop it. It must hold for both runs,
    // though each has a new processor.
    guion->SetEstilos(0);
    for (int vez = 0; vez < 2; ++vez) {
        QCOMPARE(CorreScript(guion, QStringLiteral("total"), retorno), QStringList{QStringLiteral("5")});
        QCOMPARE(retorno, QStringLiteral("6"));
    }
}

void TestDepurador::aScriptRunsToTheCursor()
{
    ZCMapObjeto* guion = NuevoObjeto(m_caja, moProceso, "GUION");
    PonScript(guion, QStringLiteral("var total = 4;\ntotal += 1;\ntotal += 1;\ntotal += 1;\ntotal;\n"));
    guion->SetEstilos(eoPuntoInterrupcion);
    QString retorno;
    const QStringList valores = CorreScript(guion, QStringLiteral("total"), retorno, [](ZCScriptEngineDebugger& d) {
        // The code widget may have several editors, and its text may not be there yet. Until a
        // visible one with enough lines is found, the stop is kept and this is tried again.
        for (auto* texto : d.widget(QScriptEngineDebugger::CodeWidget)->findChildren<QPlainTextEdit*>()) {
            if (!texto->isVisible() || texto->blockCount() < 4)
                continue;
            // Blocks count from 0, so 3 is the fourth line, before which total is 4 + 1 + 1 = 6.
            // At the second stop the script is already there and the line does not come again, so
            // it runs to its end and gives 7.
            texto->setTextCursor(QTextCursor(texto->document()->findBlockByNumber(3)));
            d.action(QScriptEngineDebugger::RunToCursorAction)->trigger();
            return true;
        }
        return false;
    });
    QCOMPARE(valores, (QStringList{QStringLiteral("undefined"), QStringLiteral("6")}));
    QCOMPARE(retorno, QStringLiteral("7"));
}

void TestDepurador::aTimerRunsSomethingMeanwhile()
{
    m_proceso->GetObjetoEn(moInstruccion, 0)->SetEstilos(eoPuntoInterrupcion);
    const QStringList lineas = Corre(m_proceso, [&](const QString& linea) {
        // A second run of the same process while the first stands still, as a timer of the program
        // could start it.
        ProcesadorSinOrigenMundo otro(*m_mundo);
        otro.InitObjetoMain(m_proceso);
        // It must not stop at the breakpoint that holds the first run, but come to its end and
        // leave the debugger on the same line.
        QVERIFY(otro.EjecutarProceso(m_proceso, &m_ventana, nullptr)); // past the breakpoint
        QVERIFY(GetDebuggerZ7()->EstaParado());
        QCOMPARE(GetParamInstruccion(Modelo()->GetInstruccionActual(), 1), linea);
        GetDebuggerZ7()->onRunContinuar();
    });
    QCOMPARE(lineas, QStringList{QStringLiteral("uno")});
}

QTEST_MAIN(TestDepurador)
#include "tst_depurador.moc"
