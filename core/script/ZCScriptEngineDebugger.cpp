/*
 * Dresses up Qt's debugger window with icons, a dock of watched expressions and an action that
 * ends the script, and ties it to one engine at a time. Attaching lets go of the former engine,
 * lets Qt install its agent and then sets an agent of its own, which the engine calls as the
 * script moves from statement to statement. That agent keeps the window responsive in long runs,
 * stops at the line of the cursor and holds back further steps once the user has ended the script.
 * When the script stops, the expressions are evaluated in the same engine with the agent silenced.
 * Breakpoints and interruptions travel as posted events, so they have to be delivered by hand
 * before a script starts.
 */
#include "core/script/ZCScriptEngineDebugger.h"

#include "core/script/ZCEditorDelegateExpresion.h"
#include "core/script/ZCScriptEngineAgentProxy.h"
#include "core/values/Espera.h"
#include "core/values/Lectura.h"

#include <QAbstractItemView>
#include <QAction>
#include <QCoreApplication>
#include <QDockWidget>
#include <QElapsedTimer>
#include <QHeaderView>
#include <QKeyEvent>
#include <QLineEdit>
#include <QMainWindow>
#include <QMenu>
#include <QMenuBar>
#include <QPlainTextEdit>
#include <QScreen>
#include <QScriptEngine>
#include <QSettings>
#include <QTextBlock>
#include <QToolBar>
#include <QTreeWidget>
#include <QVBoxLayout>

static const char* const organizacionDeExpresiones = "Zintra";
static const char* const grupoDeExpresiones = "DebuggerJS/Expressions/";

// QSettings cannot be copied; returning it by value works because the object is built directly in
// the caller.
static QSettings AjustesDeExpresiones()
{
    return QSettings(QLatin1String(organizacionDeExpresiones), QCoreApplication::applicationName());
}

/// Small and of the size of toolbars.
static QIcon IconoDeBarra(const char* nombre)
{
    // The first arg() fills %1 and leaves %2 for later: "tg_add" gives ":/Resources/tg_add%2.png",
    // from which come tg_add.png and tg_add_m.png.
    const QString ruta = QStringLiteral(":/Resources/%1%2.png").arg(QLatin1String(nombre));
    QIcon icono(ruta.arg(QString()));
    icono.addFile(ruta.arg(QLatin1String("_m")));
    return icono;
}

ZCScriptEngineDebugger::ZCScriptEngineDebugger(QObject* parent) : QScriptEngineDebugger(parent)
{
    QMainWindow* ventana = standardWindow();
    ventana->setWindowTitle(tr("Depurador de javascript"));
    ventana->setWindowModality(Qt::ApplicationModal);
    // Two thirds of the screen, but at least 1200 x 700 and no more than the screen has. With 1920
    // x 1080 available it is 1280 x 720; with 1024 x 768 the minimum wins first and the limit then
    // cuts it to 1024 x 700.
    const QSize pantalla = ventana->screen()->availableSize();
    ventana->resize((pantalla * 2 / 3).expandedTo({1200, 700}).boundedTo(pantalla)); // room for the script itself
    // All the title bar hints are cleared and then set again except the close button.
    // CustomizeWindowHint is what makes Qt respect the selection instead of its defaults.
    Qt::WindowFlags flags = ventana->windowFlags();
    flags &=
        ~(Qt::WindowCloseButtonHint | Qt::WindowTitleHint | Qt::WindowSystemMenuHint | Qt::WindowMinMaxButtonsHint);
    ventana->setWindowFlags(flags | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowSystemMenuHint |
                            Qt::WindowMinMaxButtonsHint);

    // The order is that of Qt's DebuggerAction values from InterruptAction on, since the loop
    // below just counts upwards. An icon inserted or moved here shifts those after it to the wrong
    // action.
    static const char* const iconos[] = {"td_interrumpir",     "td_depurar",        "td_pasosubniveles",
                                         "td_saltosubniveles", "td_saltosaliendo",  "td_hastaseleccionada",
                                         "td_otroproceso",     "td_conmutarpunto",  "td_limpiardebug",
                                         "td_limpiarerrores",  "td_limpiarconsola", "td_buscarenscript"};
    int accion = InterruptAction;
    for (const char* icono : iconos)
        action(DebuggerAction(accion++))->setIcon(IconoDeBarra(icono));
    // The breakpoint toolbar belongs to Qt and is reached by searching, so its icons are changed
    // only if it has exactly the two expected actions.
    if (const auto* barra = widget(BreakpointsWidget)->findChild<QToolBar*>())
        if (const QList<QAction*> puntos = barra->actions(); puntos.size() == 2) {
            puntos.first()->setIcon(IconoDeBarra("tg_add"));
            puntos.last()->setIcon(IconoDeBarra("tg_delete"));
        }

    // The dock has to exist before restoreState(), which finds docks by their object name and can
    // place only those already in the window.
    CreaExpresiones();
    CreaTerminar();
    const QVariant estado = QSettings(QStringLiteral("Trolltech"), QString())
                                .value(QStringLiteral("Qt/scripttools/debugging/mainWindowState"));
    if (estado.isValid())
        ventana->restoreState(estado.toByteArray());
    else // the console is hardly needed
        for (auto* dock : ventana->findChildren<QDockWidget*>())
            if (dock->isAncestorOf(widget(ConsoleWidget)))
                ventana->resizeDocks({dock}, {110}, Qt::Vertical);
    // The flag goes up before the expressions are evaluated. Clearing m_hasta makes a run to the
    // cursor count once: whatever stopped the script, the old target line does not stop it again
    // later.
    connect(this, &QScriptEngineDebugger::evaluationSuspended, this, [this] {
        m_parado = true;
        m_hasta = 0;
        onEvaluationSuspended();
    });
    connect(this, &QScriptEngineDebugger::evaluationResumed, this, [this] { m_parado = false; });
    connect(action(RunToCursorAction), &QAction::triggered, this, &ZCScriptEngineDebugger::CorreHastaCursor);
    widget(CodeWidget)->installEventFilter(this);
    // The colours in which Qt writes there are made for white paper.
    constexpr int mediaLuz = 128;
    // A base colour darker than half of the 0 to 255 lightness scale means a dark theme. These
    // widgets then get a light palette of their own, while the rest of the window keeps the theme.
    if (ventana->palette().color(QPalette::Base).lightness() < mediaLuz) {
        QWidgetList papeles = widget(ConsoleWidget)->findChildren<QWidget*>();
        papeles << widget(ConsoleWidget) << widget(CodeWidget);
        for (QWidget* papel : papeles)
            papel->setPalette(QPalette(QColor(240, 240, 240)));
        // The console has a style sheet, under which a line does not ask its palette.
        if (auto* orden = widget(ConsoleWidget)->findChild<QLineEdit*>())
            orden->setStyleSheet(QStringLiteral("background: white; color: black; border: 0"));
    }
}

// The list is still there at this point, because the window goes with the base class, whose
// destructor runs afterwards. What is saved is the whole list as it stands, under the last path
// that was set.
ZCScriptEngineDebugger::~ZCScriptEngineDebugger()
{
    if (!m_senda.isNull())
        AjustesDeExpresiones().setValue(QLatin1String(grupoDeExpresiones) + m_senda, GetExpresiones());
    Suelta();
}

void ZCScriptEngineDebugger::CreaExpresiones()
{
    QMainWindow* ventana = standardWindow();
    m_anadir = new QAction(IconoDeBarra("tg_add"), tr("&Añadir expresión"), this);
    m_eliminar = new QAction(IconoDeBarra("tg_delete"), tr("&Eliminar expresión"), this);
    // Disabled as long as the list is empty; the methods that fill, empty or evaluate the list set
    // it again from the number of rows.
    m_eliminar->setEnabled(false);
    connect(m_anadir, &QAction::triggered, this, &ZCScriptEngineDebugger::addExpresion);
    connect(m_eliminar, &QAction::triggered, this, &ZCScriptEngineDebugger::eliminaExpresion);

    auto* dock = new QDockWidget(tr("Expresiones"), ventana);
    // The name under which saveState() and restoreState() know this dock; with another one a
    // stored position is no longer found.
    dock->setObjectName(QStringLiteral("DockExpresiones"));
    auto* dentro = new QWidget(dock);
    auto* barra = new QToolBar(dentro);
    barra->addActions({m_anadir, m_eliminar});
    m_expresiones = new QTreeWidget(dentro);
    m_expresiones->setHeaderLabels({tr("Expresión"), tr("Valor")});
    m_expresiones->header()->setStretchLastSection(true);
    m_expresiones->header()->setDefaultSectionSize(m_expresiones->header()->defaultSectionSize() * 3 / 2);
    m_expresiones->setSelectionMode(QAbstractItemView::SingleSelection);
    m_expresiones->setSelectionBehavior(QAbstractItemView::SelectRows);
    m_expresiones->setRootIsDecorated(false);
    m_expresiones->setItemDelegate(new ZCEditorDelegateExpresion(m_expresiones));
    auto* columna = new QVBoxLayout(dentro);
    columna->setSpacing(0);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->addWidget(barra);
    columna->addWidget(m_expresiones);
    dock->setWidget(dentro);
    ventana->addDockWidget(Qt::LeftDockWidgetArea, dock);
    // Connected to edits of both columns, so the slot itself has to tell an edited expression from
    // a value written by the evaluation.
    connect(m_expresiones, &QTreeWidget::itemChanged, this, &ZCScriptEngineDebugger::onItemChangedViewExpresiones);

    // The menu has no other mark than its text, so it is looked up with Qt's own translation
    // context. If the texts differ, the dock simply gets no entry there.
    const QString ver = QCoreApplication::translate("QScriptEngineDebugger", "View");
    for (QAction* menu : ventana->menuBar()->actions())
        if (menu->menu() && menu->text() == ver)
            menu->menu()->addAction(dock->toggleViewAction());
}

// The end of a script

void ZCScriptEngineDebugger::CreaTerminar()
{
    QMainWindow* ventana = standardWindow();
    auto* terminar = new QAction(IconoDeBarra("tg_delete"), tr("&Terminar"), ventana);
    terminar->setObjectName(QStringLiteral("Terminar"));
    terminar->setToolTip(tr("Acaba el script aquí, y lo que espera por él"));
    connect(terminar, &QAction::triggered, this, &ZCScriptEngineDebugger::Termina);
    QAction* const interrumpir = action(InterruptAction);
    // Goes through the widgets that hold the interrupt action and puts the new one right behind
    // it. If the interrupt action is the last, value(i + 1) is null and insertAction() appends.
    for (QWidget* widget : ventana->findChildren<QWidget*>()) { // its toolbar and its menu
        const QList<QAction*> suyas = widget->actions();
        const int i = suyas.indexOf(interrumpir);
        if (i >= 0)
            widget->insertAction(suyas.value(i + 1), terminar);
    }
}

// The flag is set first, so that the agent already sees it when the script moves on. A stopped
// script must also be continued, or it would stay where it is and never get to its end; a running
// one needs no more than the flag.
void ZCScriptEngineDebugger::Termina()
{
    m_terminado = true;
    if (m_parado)
        action(ContinueAction)->trigger();
}

// Expressions

QStringList ZCScriptEngineDebugger::GetExpresiones() const
{
    QStringList textos;
    for (int i = 0; i < m_expresiones->topLevelItemCount(); ++i)
        textos.append(m_expresiones->topLevelItem(i)->text(0));
    return textos;
}

static QTreeWidgetItem* NuevaExpresion(QTreeWidget* lista, const QString& texto)
{
    auto* item = new QTreeWidgetItem({texto});
    item->setFlags(Qt::ItemIsSelectable | Qt::ItemIsEditable | Qt::ItemIsEnabled);
    lista->addTopLevelItem(item);
    return item;
}

// Replaces the list, whereas SetPathSettings() adds to it. Nothing is evaluated here; the values
// appear the next time the script stops or an expression is edited.
void ZCScriptEngineDebugger::SetExpresiones(const QStringList& textos)
{
    const QSignalBlocker calla(m_expresiones);
    m_expresiones->clear();
    for (const QString& texto : textos)
        NuevaExpresion(m_expresiones, texto);
    m_eliminar->setEnabled(!textos.isEmpty());
}

void ZCScriptEngineDebugger::SetPathSettings(const QString& szPath)
{
    // Kept even when null, since the destructor decides by it whether to save.
    m_senda = szPath;
    if (m_senda.isNull())
        return;
    const QSignalBlocker calla(m_expresiones);
    const QStringList textos = AjustesDeExpresiones().value(QLatin1String(grupoDeExpresiones) + m_senda).toStringList();
    for (const QString& texto : textos)
        NuevaExpresion(m_expresiones, texto);
    m_eliminar->setEnabled(m_expresiones->topLevelItemCount() > 0);
}

// Opens an empty row for typing. Committing a text reports a change in column 0, which leads to
// the evaluation and enables the delete action; a row left empty is dropped by a later evaluation.
void ZCScriptEngineDebugger::addExpresion()
{
    QTreeWidgetItem* item = NuevaExpresion(m_expresiones, QString());
    m_expresiones->setCurrentItem(item);
    m_expresiones->editItem(item, 0);
}

void ZCScriptEngineDebugger::eliminaExpresion()
{
    // Deleting an item also takes it out of its tree, and without a current item this deletes
    // null, which does nothing.
    delete m_expresiones->currentItem();
    m_eliminar->setEnabled(m_expresiones->topLevelItemCount() > 0);
}

void ZCScriptEngineDebugger::onItemChangedViewExpresiones(QTreeWidgetItem*, int nColumn)
{
    // Column 1 is written by the evaluation itself, so reacting to it would start the evaluation
    // again from within.
    if (nColumn == 0)
        onEvaluationSuspended();
}

// Evaluates each expression in the engine and writes its value, or its error, in column 1. It runs
// when the script stops and after an edit; without an engine the old values stay.
void ZCScriptEngineDebugger::onEvaluationSuspended()
{
    // The outermost agent: neither it nor the debugger takes an expression for a part of the script.
    auto* agente = m_engine ? dynamic_cast<ZCScriptEngineAgentProxy*>(m_engine->agent()) : nullptr;
    // Already silent means that an evaluation is under way, and a second one inside it would
    // switch the agent on again too early.
    if (agente && agente->EstaCallado())
        return;
    if (agente)
        agente->Calla(true);
    QTreeWidgetItem* vacia = nullptr;
    for (int i = 0; i < m_expresiones->topLevelItemCount(); ++i) {
        QTreeWidgetItem* item = m_expresiones->topLevelItem(i);
        const QString texto = item->text(0);
        if (texto.isEmpty()) {
            vacia = item;
        } else if (m_engine) {
            const QScriptValue valor = m_engine->evaluate(texto, QString(), 1);
            // The exception belongs to the expression. It is cleared at once, or it would spoil
            // the next expression and look like one of the script.
            if (m_engine->hasUncaughtException()) {
                item->setText(1, tr("Error en script: %1, %2")
                                     .arg(m_engine->uncaughtException().toString(),
                                          m_engine->uncaughtExceptionBacktrace().join(QLatin1Char('\n'))));
                m_engine->clearExceptions();
            } else {
                item->setText(1, valor.toString());
            }
        }
    }
    // Removed after the loop, because deleting a row inside it would shift the indexes still to
    // come.
    delete vacia;
    m_eliminar->setEnabled(m_expresiones->topLevelItemCount() > 0);
    // An expression can run any code, so the engine is asked for again: the agent goes with it,
    // and its pointer would then be stale.
    if (agente && m_engine)
        agente->Calla(false);
}

// The engine

constexpr int MilisegundosHastaVerla = 1000;
// Both the least time between two rounds of events and the unit in which work is counted.
constexpr int MilisegundosEntreSucesos = 50;

/// A script that works for long shows the window in which it can be interrupted, and hears it. Until then nothing that
/// people do reaches the program, which stands in the middle of a run.
class AgenteQueAtiende : public ZCScriptEngineAgentProxy
{
public:
    AgenteQueAtiende(QScriptEngine* engine, ZCScriptEngineDebugger* depurador)
        : ZCScriptEngineAgentProxy(engine), m_depurador(depurador)
    {
        m_reloj.start();
    }

    // Called by the engine when it is about to execute a statement, so this path has to be cheap:
    // mostly it reads the clock and compares a line. While expressions are evaluated it neither
    // handles events nor looks for the target line.
    void positionChange(qint64 script, int linea, int columna) override
    {
        if (!EstaCallado() && m_depurador) {
            if (m_reloj.elapsed() >= MilisegundosEntreSucesos)
                Atiende();
            // The debugger is checked again because the events handled just before may have
            // destroyed it. Lines count from 1, so an m_hasta of 0 matches none. The interruption
            // is delivered before the call below, so that the stop falls on this very statement.
            if (m_depurador && m_depurador->m_hasta == linea)
                m_depurador->Interrumpe();
        }
        // After the user has ended the script, its steps are no longer passed on, so no breakpoint
        // can stop it again.
        if (!SeHaTerminado())
            ZCScriptEngineAgentProxy::positionChange(script, linea, columna);
    }

    bool SeHaTerminado() const override { return m_depurador && m_depurador->SeHaTerminado(); }

    // Adds 50 ms per call however long the pause was, and nothing if less has passed. The window
    // therefore appears after 20 counted steps, 20 x 50 = 1000, and a dialog open for a minute
    // adds just one of them.
    void AnotaTrabajo() override
    {
        if (!m_depurador || m_reloj.elapsed() < MilisegundosEntreSucesos)
            return;
        // Of a dialog of the script no more than that counts.
        m_trabajo += MilisegundosEntreSucesos;
        QMainWindow* ventana = m_depurador->standardWindow();
        if (!ventana->isVisible() && m_trabajo >= MilisegundosHastaVerla) {
            m_depurador->action(QScriptEngineDebugger::InterruptAction)->setEnabled(true);
            ventana->show();
        }
        m_reloj.restart();
    }

private:
    void Atiende()
    {
        AnotaTrabajo();
        QMainWindow* ventana = m_depurador->standardWindow();
        // Asked after the work was noted, which may just have shown the window; in that case its
        // events are handled in this same round.
        if (ventana->isVisible()) {
            ventana->setProperty(propiedadSeAtiende, true);
            DejaPasarSucesos();
        }
        // Started again after the events, so that the time spent on them is not taken for work of
        // the script. The debugger may be gone by now, and this line does not touch it.
        m_reloj.restart();
    }

    // Guarded, because the agent belongs to the engine and can outlive the debugger.
    QPointer<ZCScriptEngineDebugger> m_depurador;
    QElapsedTimer m_reloj;
    int m_trabajo = 0;
};

/// Qt lets the script go on, and forgets to stop it there.
void ZCScriptEngineDebugger::CorreHastaCursor()
{
    // Of the editors in the code widget the visible one holds the cursor. Blocks count from 0 and
    // script lines from 1: the cursor in the first line is block 0 and gives 1.
    for (const auto* texto : widget(CodeWidget)->findChildren<QPlainTextEdit*>())
        if (texto->isVisible())
            m_hasta = texto->textCursor().blockNumber() + 1;
}

// Can be called repeatedly, and with the engine already destroyed: m_proxy is a plain pointer that
// is valid just as long as the engine, so it is used only while the guarded m_engine still points
// to something.
void ZCScriptEngineDebugger::Suelta()
{
    if (m_engine && m_proxy) {
        AtiendeOrdenes(); // later they would ask an engine that is gone
        m_proxy->OlvidaInterno();
    }
    m_proxy = nullptr;
    m_engine.clear();
    detach();
}

void ZCScriptEngineDebugger::attachTo(QScriptEngine* engine)
{
    // The former engine is released while the members still refer to it; only then do they take
    // the new one.
    Suelta();
    m_engine = engine;
    m_terminado = false;
    QScriptEngineDebugger::attachTo(engine);
    // An engine has a single active agent. Qt sets its own in attachTo(), so this one comes
    // afterwards, or Qt's would take its place.
    m_proxy = new AgenteQueAtiende(engine, this);
    engine->setAgent(m_proxy);
}

// Breakpoints. Qt keeps them with the engine, and tells nobody but its own list.

QStringList ZCScriptEngineDebugger::GetPuntos() const
{
    // Reads the list on display, whose column 1 holds the place. Rows without a colon, which name
    // no line, are left out; "caja.js:12" would be kept.
    QStringList puntos;
    const auto* lista = widget(BreakpointsWidget)->findChild<QAbstractItemView*>();
    const QAbstractItemModel* modelo = lista ? lista->model() : nullptr;
    for (int row = 0; modelo && row < modelo->rowCount(); ++row) {
        const QString lugar = modelo->index(row, 1).data().toString();
        if (lugar.contains(QLatin1Char(':')))
            puntos.append(lugar);
    }
    return puntos;
}

void ZCScriptEngineDebugger::PonPuntos(const QStringList& puntos)
{
    auto* linea = widget(BreakpointsWidget)->findChild<QLineEdit*>();
    for (const QString& punto : puntos) {
        if (!linea)
            return;
        // Qt offers no call for this, so the text is put in its line edit and the signal of the
        // return key is raised. The orders this causes are still queued, and are delivered
        // together after the loop.
        linea->setText(punto);
        QMetaObject::invokeMethod(linea, "returnPressed"); // as a user would
    }
    if (!puntos.isEmpty())
        AtiendeOrdenes();
}

void ZCScriptEngineDebugger::Interrumpe()
{
    QAction* interrumpe = action(InterruptAction);
    // trigger() does nothing on a disabled action.
    interrumpe->setEnabled(true); // no script runs yet
    interrumpe->trigger();
    AtiendeOrdenes();
}

/// Commands are on their way as events of Qt's debugger, and a short script would be over before them.
void ZCScriptEngineDebugger::AtiendeOrdenes()
{
    constexpr int ordenesSeguidas = 6; // one leads to the next
    // Delivers the posted events of 32 types from QEvent::User on, for all objects of this thread,
    // and leaves input, painting and timers waiting. An order that posts another of a lower type
    // has it delivered in the next round; a chain longer than the six rounds may stay queued.
    for (int i = 0; i < ordenesSeguidas; ++i)
        for (int tipo = QEvent::User; tipo < QEvent::User + 32; ++tipo)
            QCoreApplication::sendPostedEvents(nullptr, tipo);
}

bool ZCScriptEngineDebugger::eventFilter(QObject* objeto, QEvent* event)
{
    if (event->type() == QEvent::KeyPress && objeto == widget(CodeWidget)) {
        const Qt::KeyboardModifiers teclas = static_cast<QKeyEvent*>(event)->modifiers();
        // Swallows keys pressed with exactly Ctrl or exactly Alt when they reach the code widget
        // itself. The modifiers are compared as a whole, so Ctrl+Shift passes.
        return teclas == Qt::ControlModifier || teclas == Qt::AltModifier;
    }
    return QScriptEngineDebugger::eventFilter(objeto, event);
}

#include "moc_ZCScriptEngineDebugger.cpp"
