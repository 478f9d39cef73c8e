/*
 * Holds a run at a line and lets the developer send it on. The runner's signal enters onStopDebug,
 * which fills the window and then waits in an event loop of its own; the runner is still inside
 * that signal and cannot go on meanwhile. A stepping command first tells the root processor where
 * to stop next and then calls Sigue, which ends the loop and gives control back. Between quick
 * steps the window stays up with painting off, until the next stop or until m_esconder hides it.
 * onEndProcesoDebug lets go of a root that has ended.
 */
#include "clientgui/debugger/ZCDebuggerZ7.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCSettingsMainWindow.h"
#include "basegui/app/ZCVentanas.h"
#include "clientgui/debugger/BarraDepuracion.h"
#include "clientgui/debugger/ZCDebugInstruccionesModel.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ParadaPedida.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/process/ZCProcesador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/process/ZCDebugVariablesModel.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDockWidget>
#include <QHBoxLayout>
#include <QHeaderView>
#include <QInputDialog>
#include <QLabel>
#include <QScopedValueRollback>
#include <QScreen>
#include <QToolBar>

#include <utility>

constexpr quint16 VersionDisposicionDepurador = 7;
/// A step that takes longer hides the window.
constexpr int MilisegundosEntrePasos = 100;

// Becomes null by itself when the parent deletes the window, so a new one can be made afterwards.
static QPointer<ZCDebuggerZ7> depuradorDeProcesos;

namespace {

/// The line at which the run stands is seen at once.
class DelegadoParada : public DelegadoInstrucciones
{
public:
    using DelegadoInstrucciones::DelegadoInstrucciones;

protected:
    void initStyleOption(QStyleOptionViewItem* opcion, const QModelIndex& index) const override
    {
        DelegadoInstrucciones::initStyleOption(opcion, index);
        const auto* modelo = qobject_cast<const ZCDebugInstruccionesModel*>(index.model());
        const ZCMapObjeto* linea = modelo ? modelo->GetInstruccion(index) : nullptr;
        if (!linea || linea != modelo->GetInstruccionActual())
            return;
        QColor fondo = opcion->palette.color(QPalette::Highlight);
        fondo.setAlphaF(0.3);
        opcion->backgroundBrush = fondo;
    }
};

} // namespace

void createDebuggerZ7(QWidget* parent, Qt::WindowFlags flags)
{
    if (depuradorDeProcesos)
        return;
    depuradorDeProcesos = new ZCDebuggerZ7(parent, flags);
    // While the loop of a stop runs, the program still handles events; modality keeps people from
    // working in its other windows in the middle of a run.
    depuradorDeProcesos->setWindowModality(Qt::ApplicationModal);
}

ZCDebuggerZ7* GetDebuggerZ7() { return depuradorDeProcesos; }

ZCDebuggerZ7::ZCDebuggerZ7(QWidget* parent, Qt::WindowFlags flags)
    : QMainWindow(parent, flags), m_icono(new QLabel(this)), m_titulo(new QLabel(this)),
      m_arbol(new ZCInstruccionesTreeView(this)), m_modelo(new ZCDebugInstruccionesModel(this))
{
    setWindowTitle(tr("Zintra zDebugger"));
    setTabShape(QTabWidget::Triangular);
    // CustomizeWindowHint is what lets single title bar buttons be chosen. A close request can
    // still come, from the keyboard for one, and is handled in closeEvent.
    setWindowFlags((windowFlags() & ~Qt::WindowCloseButtonHint) | Qt::Window | Qt::CustomizeWindowHint |
                   Qt::WindowTitleHint | Qt::WindowSystemMenuHint | Qt::WindowMinMaxButtonsHint);
    // On a free area of 1920 x 1080 this gives 1280 x 720; on 1366 x 768 it would be 911 x 512, so
    // 1100 x 700 is taken.
    PonPrimerTamano(this, (screen()->availableSize() * 2 / 3).expandedTo({1100, 700})); // until people change it
    QFont negrita = m_titulo->font();
    negrita.setBold(true);
    m_titulo->setFont(negrita);
    m_titulo->setTextFormat(Qt::PlainText);

    m_arbol->setFrameShape(QFrame::NoFrame);
    m_arbol->setHeaderHidden(true);
    m_arbol->setSelectionMode(QAbstractItemView::ExtendedSelection);
    m_arbol->setRootIsDecorated(false);
    m_arbol->setAllColumnsShowFocus(true);
    m_arbol->setModel(m_modelo);
    m_arbol->setItemDelegate(new DelegadoParada(m_arbol));
    // Tool tip events of an item view arrive at its viewport, not at the tree itself.
    m_arbol->viewport()->installEventFilter(this);
    QHeaderView* cabecera = m_arbol->header();
    // Only the visual order changes: the marks stand left of the text, while the logical column
    // numbers that the model uses stay as they are.
    cabecera->moveSection(cabecera->visualIndex(ZCDebugInstruccionesModel::colEstado), 0);
    cabecera->moveSection(cabecera->visualIndex(ZCDebugInstruccionesModel::colStop), 1);
    cabecera->setMinimumSectionSize(8);
    for (int columna : {ZCDebugInstruccionesModel::colEstado, ZCDebugInstruccionesModel::colStop}) {
        cabecera->setSectionResizeMode(columna, QHeaderView::Fixed);
        cabecera->resizeSection(columna, m_arbol->indentation() * 12 / 10);
    }
    connect(m_arbol, &QAbstractItemView::clicked, this, &ZCDebuggerZ7::onClickedInstruccion);
    // setModel gives the view a new selection model, so this connection has to come after it.
    connect(m_arbol->selectionModel(), &QItemSelectionModel::currentRowChanged, this,
            &ZCDebuggerZ7::onCurrentInstruccionChanged);

    CreateActionsAndToolBar();
    CreaPaneles();
    connect(GetGestorProcesadores(), &ZCGestorProcesadores::signalStopDebug, this, &ZCDebuggerZ7::onStopDebug);
    connect(GetGestorProcesadores(), &ZCGestorProcesadores::signalEndProcesoDebug, this,
            &ZCDebuggerZ7::onEndProcesoDebug);

    auto* centro = new QWidget(this);
    auto* columna = new QVBoxLayout(centro);
    columna->setContentsMargins(0, 6, 0, 0);
    auto* fila = new QHBoxLayout;
    fila->setContentsMargins(6, 0, 6, 0);
    fila->addWidget(m_icono);
    fila->addWidget(m_titulo);
    fila->addStretch(10);
    columna->addLayout(fila);
    columna->addWidget(m_arbol);
    setCentralWidget(centro);
    // Comes after the bars and panels are made, so that a saved layout finds them.
    LoadSettings(VersionDisposicionDepurador);
    m_esconder.setSingleShot(true);
    connect(&m_esconder, &QTimer::timeout, this, &ZCDebuggerZ7::Esconde);
}

ZCDebuggerZ7::~ZCDebuggerZ7() = default;

void ZCDebuggerZ7::CreateActionsAndToolBar()
{
    auto* barra = new QToolBar(tr("Comandos"), this);
    barra->setObjectName(QStringLiteral("TbarComandos"));
    // Without a key the command gets no shortcut. The action is returned for the callers that
    // switch it on and off later.
    const auto anade = [&](const QString& texto, void (ZCDebuggerZ7::*hace)(), const char* tecla,
                           ZCGestorRecursos::EIdIcono icono, bool activa) {
        QAction* accion = barra->addAction(GetGestorRecursos()->GetIcono(icono), texto);
        if (tecla)
            SetShortcutToAction(accion, QKeySequence(QLatin1String(tecla)), Qt::WindowShortcut, true);
        accion->setEnabled(activa);
        connect(accion, &QAction::triggered, this, hace);
        return accion;
    };
    using R = ZCGestorRecursos;
    anade(tr("Continuar"), &ZCDebuggerZ7::onRunContinuar, "F5", R::td_depurar, true);
    anade(tr("Paso a paso entrando en subniveles"), &ZCDebuggerZ7::onStepInto, "F11", R::td_pasosubniveles, true);
    anade(tr("Paso a paso saltando subniveles"), &ZCDebuggerZ7::onStepOver, "F10", R::td_saltosubniveles, true);
    m_hastaSeleccionada = anade(tr("Ejecutar hasta la seleccionada"), &ZCDebuggerZ7::onRunToCursor, "Ctrl+F10",
                                R::td_hastaseleccionada, false);
    m_entrar = anade(tr("Entrar en otro proceso"), &ZCDebuggerZ7::onRunToNewProceso, nullptr, R::td_otroproceso, false);
    m_entrarFuncion =
        anade(tr("Entrar en la función"), &ZCDebuggerZ7::onRunToFuncion, "Shift+F11", R::tf_funciones, false);
    m_salir = anade(tr("Salir del proceso"), &ZCDebuggerZ7::onRunExitProceso, nullptr, R::tg_salir, false);
    barra->addSeparator();
    m_punto = anade(tr("Conmutar punto de interrupción"), &ZCDebuggerZ7::onBreakPointToggle, "F9", R::td_conmutarpunto,
                    false);
    m_quitarPuntos = anade(tr("Quitar todos los puntos de interrupción"), &ZCDebuggerZ7::onBreakPointRemoveAll, nullptr,
                           R::td_borrartodospuntos, true);
    anade(tr("Activar/Desactivar línea"), &ZCDebuggerZ7::onActivaInstruccionToggle, nullptr, R::tl_comentar, true);
    barra->addSeparator();
    anade(tr("Limpiar ventana Error Log"), &ZCDebuggerZ7::onClearErrorLog, nullptr, R::td_limpiarerrores, true);
    anade(tr("Limpiar ventana Debug Output"), &ZCDebuggerZ7::onClearDebugOutput, nullptr, R::td_limpiardebug, true);
    addToolBar(barra);
    addToolBar(new BarraDepuracion(this));
}

void ZCDebuggerZ7::LoadSettings(quint16 version)
{
    ZCSettingsMainWindow ajustes(QStringLiteral("DebuggerZ7"));
    ajustes.LoadSettings(this, version, false);
    m_maximizada = ajustes.GetMaximized();
}

void ZCDebuggerZ7::SaveSettings(quint16 version)
{
    ZCSettingsMainWindow(QStringLiteral("DebuggerZ7")).SaveSettings(this, version);
}

// A stop

bool ZCDebuggerZ7::SePuedeVer(const ZCMapCaja* caja)
{
    // No question is asked without a box, without a password, once the password has been checked,
    // or for boxes listed as open in the debugger.
    if (!caja || !caja->TienePassword() || caja->YaEstaControladaPassword() ||
        ZCProcesador::m_aszCajasAbiertasDebugger.contains(caja->GetIdentificador()))
        return true;
    if (caja->EsAutoProtegida()) {
        caja->SetControladaPassword();
        return true;
    }
    // A wrong or empty entry puts the box in m_rechazadas, and later stops in it are then skipped
    // without asking. Cancelling does not, so the next stop asks again.
    if (m_rechazadas.contains(caja->GetIdentificador()))
        return false;
    bool si = false;
    const QString password = QInputDialog::getText(this, tr("Proyecto protegido"),
                                                   tr("Introduzca contraseña del proyecto %1:").arg(caja->GetNombre()),
                                                   QLineEdit::Password, QString(), &si);
    if (!si)
        return false;
    if (password.isEmpty() || !caja->IsPassword(password)) {
        GetGestorMensajes()->Send(tr("Contraseña incorrecta"), ZCGestorMensajes::Critico);
        m_rechazadas.insert(caja->GetIdentificador());
        return false;
    }
    caja->SetControladaPassword();
    return true;
}

void ZCDebuggerZ7::MuestraProceso(ZCMapObjeto* proceso)
{
    QString ruta, kind, descriptor;
    proceso->GetMapInfoMimeSourceIcos(ruta, 0);
    proceso->GetMapInfoNombreSingular(kind);
    proceso->GetFullDescriptor(descriptor);
    m_icono->setPixmap(GetGestorRecursos()->GetIconoDeRuta(ruta).pixmap(16));
    // The number is that of the root, so onStopDebug sets m_codigoRaiz before it calls this.
    m_titulo->setText(tr("%1 %2: %3").arg(kind, QString::number(m_codigoRaiz), descriptor));
    m_modelo->SetMapObjeto(proceso);
    m_arbol->expandAll();
}

bool ZCDebuggerZ7::PuedeEntrar(const ZCMapObjeto* instruccion) const
{
    switch (GetComandoInstruccion(instruccion)) {
    case ciTCPEjecutarFuncionCliente: return true;
    case ciEjecutarProceso: return GetParamInstruccion(instruccion, 2).toInt() == meLocal;
    case ciDispararObjeto: {
        // Here the parameter is computed by the stopped processor, where ciEjecutarProceso takes
        // it as written. That may run functions, so the caller holds a SinParadas.
        if (m_procesador->CalculaParametroInstruccion(instruccion, 2).GetTexto().toInt() != meLocal)
            return false;
        const ZCProcesador* objeto = m_raiz->GetObjetoMemoria(GetParamInstruccion(instruccion, 1));
        // An object that is not in memory yet cannot be judged, so the command stays available;
        // one that is there must be a process.
        return !objeto || (objeto->m_pMOMain && objeto->m_pMOMain->GetTipo() == moProceso);
    }
    default: return false;
    }
}

/// One of the solution, which has lines of its own.
static bool LlamaFuncion(const ZCMapObjeto* instruccion)
{
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(instruccion); ++n)
        if (GetParamInstruccion(instruccion, n).contains(QLatin1String("fun:")))
            return true;
    return false;
}

void ZCDebuggerZ7::onStopDebug(ZCProcesador* pProcesador, const ZCMapObjeto* pMOInstruccion)
{
    if (m_parado)
        return; // it runs on: two cannot be shown
    // Reset on leaving, also by the early return below.
    const QScopedValueRollback<bool> parado(m_parado, true);
    m_esconder.stop();
    // The stopped processor may be one nested in the root; the commands address the root.
    ZCProcesador* raiz = pProcesador->GetProcesadorPrincipal();
    auto* proceso = const_cast<ZCMapObjeto*>(GetProcesoInstruccion(pMOInstruccion));
    if (!SePuedeVer(proceso->GetCaja())) {
        // The run goes on unseen. The window may still be up from the last step, and its timer was
        // stopped above, so it is started again.
        m_esconder.start(MilisegundosEntrePasos);
        return;
    }
    setUpdatesEnabled(true);

    // Roots are told apart by their number. The same root with another main object counts as the
    // same one for the lists, but its variables are shown afresh.
    const bool otraRaiz = !m_raiz || m_codigoRaiz != raiz->m_nCodigo;
    const bool otrasVariables = otraRaiz || m_principalRaiz != raiz->m_pMOMain;
    m_procesador = pProcesador;
    m_raiz = raiz;
    m_codigoRaiz = raiz->m_nCodigo;
    m_principalRaiz = raiz->m_pMOMain;
    {
        const ZCProcesador::SinParadas quieto; // what is shown may run functions
        // Steps within one process keep the tree, and with it the selection and whatever is
        // collapsed.
        if (otraRaiz || proceso != m_modelo->GetObjeto())
            MuestraProceso(proceso);
        m_modelo->SetInstruccionActual(pMOInstruccion);
        m_arbol->viewport()->update();
        ActualizaPuntos();
        m_entrar->setEnabled(PuedeEntrar(pMOInstruccion));
        m_entrarFuncion->setEnabled(LlamaFuncion(pMOInstruccion));
        m_salir->setEnabled(raiz->m_bProcesoLlamado);
        if (!isVisible()) {
            // What it showed last may be gone.
            if (otrasVariables)
                m_locales->setRunVariables(nullptr);
            // Without a living session the old global variables are let go before the window is
            // shown again.
            if (!m_sesion)
                m_globales->setRunVariables(QList<ZCRunVariables*>());
            LoadSettings(VersionDisposicionDepurador);
            // Read before showing, since this window then becomes the active one.
            m_antes = QApplication::activeWindow();
            if (m_maximizada)
                showMaximized();
            else
                showNormal();
        }
        MuestraVariables(otrasVariables);
        ResetStackWindow();
        ResetTransaccionWindow();
        ResetFichasMemoria(otraRaiz);
        ResetObjetosWindow(otraRaiz);
        const QModelIndex linea = m_modelo->GetIndexInstruccion(pMOInstruccion);
        if (linea.isValid())
            m_arbol->scrollTo(linea);
        // The current row may be the same as at the last stop, which brings no signal, yet whether
        // it can be run to depends on the new line.
        onCurrentInstruccionChanged(m_arbol->currentIndex(), QModelIndex());
    }
    const QPointer<ZCDebuggerZ7> yo(this);
    QEventLoop espera;
    connect(this, &ZCDebuggerZ7::destroyed, &espera, &QEventLoop::quit);
    m_bucle = &espera;
    // The runner waits inside this call until Sigue ends the loop; painting, input and timers go
    // on.
    espera.exec();
    if (yo)
        m_bucle = nullptr;
}

void ZCDebuggerZ7::Sigue(bool enPasos)
{
    if (!m_bucle)
        return;
    // A second key may follow before the loop has ended: it is not meant for this stop any more.
    std::exchange(m_bucle, nullptr)->quit();
    setUpdatesEnabled(false); // of what the run throws away nothing may be painted
    // If the next stop comes within 100 ms, onStopDebug stops the timer and the window does not
    // flicker. A step of 250 ms that handles events meanwhile sees it hidden after 100 and shown
    // again at the stop.
    if (enPasos)
        m_esconder.start(MilisegundosEntrePasos);
    else
        Esconde();
}

void ZCDebuggerZ7::Esconde()
{
    m_esconder.stop();
    if (isHidden())
        return;
    // onStopDebug loads the layout each time it shows the window again, so it has to be saved
    // before each hiding.
    SaveSettings(VersionDisposicionDepurador);
    hide();
    if (m_antes && QApplication::activeWindow()) // else another program has it
        m_antes->activateWindow();
    setUpdatesEnabled(true);
    for (QDockWidget* dock : findChildren<QDockWidget*>(QString(), Qt::FindDirectChildrenOnly))
        if (dock->isFloating())
            dock->hide();
}

void ZCDebuggerZ7::closeEvent(QCloseEvent* event)
{
    // The window is hidden instead of closed: the same object serves the next stop.
    event->ignore();
    if (m_bucle)
        onRunContinuar();
    else
        Esconde();
}

void ZCDebuggerZ7::onEndProcesoDebug(ZCProcesador* procesador)
{
    // Who enters the next line behind the last one goes on in whatever follows: what runs first may only get the
    // records for a script.
    const bool vuelve =
        procesador->m_bProcesoLlamado || !procesador->m_pMOMain || procesador->m_pMOMain->GetTipo() == moFuncion;
    // Stepping from the last line of a process that nobody called leaves m_bDebugStopNext set with
    // no line to use it; the wish is handed to ParadaPedida, and so to whatever runs next.
    if (!m_parado && procesador->m_bDebugStopNext && !vuelve)
        ParadaPedida::Una().Pon(true);
    // A timer may run something of the same root while it stands.
    if (m_parado || !m_raiz || procesador != m_raiz)
        return;
    // m_codigoRaiz may keep its value: with m_raiz null the next stop counts as another root
    // anyway.
    m_procesador.clear();
    m_raiz.clear();
    m_principalRaiz = nullptr;
    ResetStackWindow();
    m_titulo->clear();
    // Before the process goes, because the old line is looked up in the model.
    m_modelo->SetInstruccionActual(nullptr);
    m_modelo->SetMapObjeto(nullptr);
    MuestraVariables(true);
    // A called process returns to its caller, where the next stop may follow, so the window is
    // left to the timer or to that stop.
    if (!procesador->m_bProcesoLlamado)
        Esconde();
}

// Commands

void ZCDebuggerZ7::onRunContinuar() { Sigue(false); }

void ZCDebuggerZ7::onStepInto()
{
    if (m_bucle && m_raiz)
        m_raiz->debugSetStopNext(true);
    Sigue(true);
}

void ZCDebuggerZ7::onStepOver()
{
    const ZCMapObjeto* siguiente = m_modelo->getNextOverInstruccion();
    // At the end of the process there is no following line, and the current one is passed instead.
    if (m_bucle && m_raiz)
        m_raiz->debugSetStopNextInstruccion(siguiente ? siguiente : m_modelo->GetInstruccionActual());
    Sigue(true);
}

void ZCDebuggerZ7::onRunToCursor()
{
    const ZCMapObjeto* hasta = m_modelo->GetInstruccion(m_arbol->currentIndex());
    if (m_bucle && m_raiz && hasta)
        m_raiz->debugSetStopNextInstruccion(hasta);
    Sigue(true);
}

void ZCDebuggerZ7::onRunToNewProceso()
{
    if (m_bucle && m_raiz)
        m_raiz->debugSetEntrarEnOtroProceso(true);
    Sigue(true);
}

void ZCDebuggerZ7::onRunToFuncion()
{
    // Set before onStepInto ends the loop, so that the function finds the request when it starts;
    // the root is armed there as well.
    if (m_bucle)
        ParadaPedida::Una().Pon(true);
    onStepInto();
}

void ZCDebuggerZ7::onRunExitProceso()
{
    if (m_bucle && m_raiz)
        m_raiz->debugSetStopNextInstruccion(m_modelo->GetInstruccionActual());
    Sigue(true);
}

/// The rows on the way to an index, from the top.
static QList<int> GetFilasHasta(QModelIndex index)
{
    // The second child of the fourth row gives 3, 1.
    QList<int> filas;
    for (; index.isValid(); index = index.parent())
        filas.prepend(index.row());
    return filas;
}

void ZCDebuggerZ7::onCurrentInstruccionChanged(const QModelIndex& indexCurrent, const QModelIndex&)
{
    m_punto->setEnabled(indexCurrent.isValid());
    const QModelIndex actual = m_modelo->GetIndexInstruccion(m_modelo->GetInstruccionActual());
    bool detras = false;
    if (indexCurrent.isValid() && actual.isValid() && indexCurrent.siblingAtColumn(0) != actual) {
        const QList<int> elegida = GetFilasHasta(indexCurrent), parada = GetFilasHasta(actual);
        for (int d = 0; d < qMax(elegida.size(), parada.size()); ++d)
            detras = detras || elegida.value(d, -1) > parada.value(d, -1);
    }
    m_hastaSeleccionada->setEnabled(detras);
}

void ZCDebuggerZ7::ActualizaPuntos() { m_quitarPuntos->setEnabled(m_modelo->hasBreakPoints()); }

void ZCDebuggerZ7::onClickedInstruccion(const QModelIndex& index)
{
    if (index.isValid() && index.column() == ZCDebugInstruccionesModel::colStop)
        m_modelo->toggleBreakPoint(index);
    ActualizaPuntos();
}

void ZCDebuggerZ7::onBreakPointToggle()
{
    const QModelIndex actual = m_arbol->currentIndex();
    // Goes the way of a mouse click, which toggles only in the stop column.
    if (actual.isValid())
        onClickedInstruccion(actual.siblingAtColumn(ZCDebugInstruccionesModel::colStop));
}

void ZCDebuggerZ7::onBreakPointRemoveAll()
{
    m_modelo->removeAllBreakPoint();
    ActualizaPuntos();
}

void ZCDebuggerZ7::onActivaInstruccionToggle()
{
    const QModelIndexList filas = m_arbol->selectionModel()->selectedRows(0);
    for (const QModelIndex& fila : filas) {
        QModelIndex encima = fila.parent();
        // Looks for a selected line anywhere above, not just the direct parent. With a block and
        // two of its lines selected only the block is toggled; otherwise the two would be switched
        // with it and then back again.
        while (encima.isValid() && !filas.contains(encima))
            encima = encima.parent();
        if (!encima.isValid()) // a block takes its lines along
            m_modelo->toggleActivaInstruccion(fila);
    }
}

#include "moc_ZCDebuggerZ7.cpp"
