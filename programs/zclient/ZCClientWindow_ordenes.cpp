/*
 * Takes the commands of menus, tool bars and keys to whoever can carry them out. An action of the
 * solution enters through OnAccion and RunAction, which handles those that depend on its object
 * and passes the others on as plain commands. EjecutaComando tries the orders of a list first,
 * then those of the window, and leaves the remainder to EjecutaComandoDeLista. PonTeclasDeLista
 * gives the keys of the menus to the list that has the keyboard. The background monitor is made on
 * first use and then shown, hidden or raised.
 */
#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/reports/ZConfigImpresorasLogicasDlg.h"
#include "clientgui/runner/CampoEnUso.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/OrdenesDeSesion.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/background/ZCGestorMultitareaClientWidget.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCDlgAcercaDe.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/ZTreeMenu.h"

#include <QAbstractButton>
#include <QApplication>
#include <QDialog>
#include <QDockWidget>
#include <QKeyEvent>
#include <QScrollArea>
#include <QShortcut>
#include <QVBoxLayout>
#include <QWhatsThis>

#include <algorithm>

// Every command that is given anywhere in the client and that a view cannot carry out by itself.

static bool TrabajaConDatos(const ZCMapObjeto* objeto)
{
    ZCIdentificadorRef tabla;
    // Only the kind of origin counts here; the table that GetOrigen fills in is not used. A null
    // object works without data.
    return objeto && objeto->GetOrigen(tabla) != odNinguno;
}

// The parent for dialogs. With a modal one open, the window itself would put the new dialog behind
// it.
QWidget* ZCClientWindow::Encima()
{
    QWidget* modal = QApplication::activeModalWidget();
    return modal ? modal : this;
}

// The layout makes the dialog the parent of the widget, which is therefore deleted when this
// returns. It must come from new and cannot be used afterwards.
void ZCClientWindow::MuestraEncima(QWidget* widget)
{
    QDialog dialogo(Encima());
    dialogo.setWindowTitle(widget->windowTitle());
    dialogo.setWindowIcon(widget->windowIcon());
    dialogo.setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    auto* columna = new QVBoxLayout(&dialogo);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->addWidget(widget);
    dialogo.resize(800, 520);
    dialogo.exec();
}

/// Fields of all kinds know these keys. Who has pressed a button means the field that he comes from.
static void PulsaControl(const QWidget* ventana, Qt::Key tecla)
{
    QWidget* campo = QApplication::focusWidget();
    // Buttons and tree menus can take the focus when they are used, so the field in use before is
    // asked for instead. If there is none, nothing is sent.
    if (!campo || qobject_cast<QAbstractButton*>(campo) || qobject_cast<ZTreeMenu*>(campo))
        campo = GetCampoEnUso(ventana);
    if (campo) {
        // Goes straight to the field as Ctrl with the letter. sendEvent returns when the event has
        // been handled, so it can live on the stack.
        QKeyEvent pulsa(QEvent::KeyPress, tecla, Qt::ControlModifier);
        QApplication::sendEvent(campo, &pulsa);
    }
}

void ZCClientWindow::OnAccion()
{
    // sender() is only set while a signal is being handled, so this works as a slot and not as a
    // plain call.
    if (const auto* accion = qobject_cast<QAction*>(sender()))
        RunAction(accion->data().value<const ZCMapObjeto*>());
}

namespace {

/// A key of the list that has the keyboard. The window has some of them, too, for all other widgets.
class TeclaDeLista : public QObject
{
public:
    // Belongs to the widget with the keyboard and goes away with it. The key is copied here, so a
    // later change of the shortcut in the menu has no effect on it.
    TeclaDeLista(QAction& enMenu, EMIComandoAction comando, ZCPVControlLista* lista, QWidget* conTeclado)
        : QObject(conTeclado), m_enMenu(&enMenu), m_tecla(enMenu.shortcut()), m_comando(comando), m_lista(lista)
    {
        conTeclado->installEventFilter(this);
    }

private:
    bool eventFilter(QObject*, QEvent* evento) override
    {
        // Qt first asks with ShortcutOverride whether the widget wants the key. Accepting it keeps
        // the window's shortcut from running, and the key then arrives as a KeyPress, which is the
        // only one of the two that does the work.
        if (evento->type() != QEvent::ShortcutOverride && evento->type() != QEvent::KeyPress)
            return false;
        const auto* pulsada = static_cast<const QKeyEvent*>(evento);
        // Key and modifiers must match exactly: a sequence of Ctrl+F5 is not met by F5 or by
        // Ctrl+Shift+F5.
        if (!m_lista || QKeySequence(pulsada->key() | int(pulsada->modifiers())) != m_tecla)
            return false;
        evento->accept();
        if (evento->type() == QEvent::KeyPress && m_enMenu && m_comando == accListaPartir && m_lista->EsDeUnaFicha())
            m_enMenu->trigger(); // which says why not
        else if (evento->type() == QEvent::KeyPress)
            m_lista->EjecutaComando(m_comando);
        return true;
    }

    // Menu and list do not belong to this object and may be deleted before it, so both are held by
    // QPointer.
    const QPointer<QAction> m_enMenu;
    const QKeySequence m_tecla;
    const EMIComandoAction m_comando;
    const QPointer<ZCPVControlLista> m_lista;
};

} // namespace

// Installs the keys on the widget that really receives them for a list. It can be called again for
// the same widget without doubling any.
void ZCClientWindow::PonTeclasDeLista(QWidget* conTeclado)
{
    static const QString marca = QStringLiteral("teclaDeLista");
    QWidget* dentro = conTeclado;
    // Climbs from the widget to the nearest list around it, or to null when it is in none.
    while (dentro && !qobject_cast<ZCPVControlLista*>(dentro))
        dentro = dentro->parentWidget();
    auto* lista = qobject_cast<ZCPVControlLista*>(dentro);
    // The keys of an editor in it are its own.
    while (dentro && dentro->focusProxy())
        dentro = dentro->focusProxy();
    // From the list, the focus proxies lead to the widget that takes its keys, and only that one
    // goes on. A child with the marker name shows that the keys are already there.
    if (!lista || dentro != conTeclado || conTeclado->findChild<QObject*>(marca, Qt::FindDirectChildrenOnly))
        return;
    const struct
    {
        EMIMenuStockLanzadorAction menu;
        int entrada;
        EMIComandoAction comando;
    } teclas[] = {{stkNavegante, ZCMenuListas::Plurales, accNavegarPluralesDeUno},
                  {stkLista, ZCMenuListas::Partir, accListaPartir},
                  {stkLista, ZCMenuListas::Filtrar, accListaFiltrar}}; // of lists without a menu of their own
    for (const auto& una : teclas) {
        const auto* menu = qobject_cast<ZCMenuListas*>(m_menusEnStock.value(una.menu));
        QAction* accion = menu ? menu->m_mpActions.value(una.entrada) : nullptr;
        if (!accion)
            continue;
        // What a solution does with the key comes first.
        const auto laUsa = [accion](const QAction* otra) { return otra->shortcuts().contains(accion->shortcut()); };
        // The widget's own actions are checked along with those of the solution. If either uses
        // the key, no filter is installed for it.
        const QList<QAction*> suyas = conTeclado->actions();
        if (std::none_of(m_acciones.cbegin(), m_acciones.cend(), laUsa) &&
            std::none_of(suyas.cbegin(), suyas.cend(), laUsa))
            (new TeclaDeLista(*accion, una.comando, lista, conTeclado))->setObjectName(marca);
    }
    // A list without a menu of its own has these in the window's. What is being written in a page keeps them.
    const QList<QShortcut*> propios = lista->findChildren<QShortcut*>();
    // Taken before the shortcuts are added. Those of an earlier call are children of the list, so
    // they are found in propios and not added again.
    const QList<QAction*> otras = m_acciones.values() + lista->findChildren<QAction*>();
    const auto* deFicha = qobject_cast<ZCMenuListas*>(m_menusEnStock.value(stkFicha));
    for (const auto& [entrada, comando] :
         {std::pair{ZCMenuListas::Alta, accFichaAlta}, {ZCMenuListas::Baja, accFichaBaja}}) {
        const QAction* accion = deFicha ? deFicha->m_mpActions.value(entrada) : nullptr;
        const QList<QKeySequence> suyas = accion ? accion->shortcuts() : QList<QKeySequence>();
        // Each key is judged by itself: if an entry has two and one is taken, the other is still
        // installed.
        for (const QKeySequence& tecla : suyas) {
            const auto laUsa = [&tecla](const QAction* otra) { return otra->shortcuts().contains(tecla); };
            if (std::any_of(otras.cbegin(), otras.cend(), laUsa) ||
                std::any_of(propios.cbegin(), propios.cend(),
                            [&tecla](const QShortcut* otro) { return otro->key() == tecla; }))
                continue;
            // WidgetShortcut makes it answer only while this very widget has the focus, not an
            // editor inside it. The list is the context of the connection, which ends with it.
            auto* atajo = new QShortcut(tecla, conTeclado, nullptr, nullptr, Qt::WidgetShortcut);
            connect(atajo, &QShortcut::activated, lista, [lista, c = comando] { lista->EjecutaComando(c); });
        }
    }
}

// Carries out an action of the solution. The view that gave it comes first, and without one the
// view in use; a null action does nothing.
void ZCClientWindow::RunAction(const ZCMapObjeto* pAction, ZCPVControl* pOrigen)
{
    if (!pAction)
        return;
    const EMIComandoAction comando = GetComandoAction(pAction);
    ZCPVControl* vista = pOrigen ? pOrigen : GetVistaEnUso();
    const ZCMapObjeto* objeto = GetIDObjetoComandoAction(pAction).GetMapObjeto();
    const auto enLaVista = [&] {
        if (vista)
            vista->RunAction(pAction);
        else
            DiQueFalta(tr("«%1» trabaja con lo que hay en una ventana. Ábrala antes.").arg(pAction->GetNombre()));
    };
    switch (comando) {
    case accDispararObjetos: {
        QList<ZCIdentificadorTotal> objetos;
        GetIdObjetosAction(pAction, objetos);
        // The first object decides for all of them.
        const bool deLaVista = !objetos.isEmpty() && TrabajaConDatos(objetos.first().GetMapObjeto());
        // A view in a modal window also gets objects without data, since opened from here they
        // would not know of that window.
        if (deLaVista || (vista && vista->GetVentanaModal()))
            enLaVista();
        else
            DisparaObjetos(objetos, nullptr);
        break;
    }
    case accPaginaWeb:
    case accPaginaWebConInspector:
        if (objeto)
            AbreWeb(ZCWebView::GeneraUrlOk(objeto->GetNombre()), comando == accPaginaWebConInspector);
        break;
    case accEjecutarProceso:
        // A process on data needs the view that has them. One without runs from a temporary
        // processor, in the queue that the action names.
        if (TrabajaConDatos(objeto))
            enLaVista();
        else if (objeto)
            ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), objeto)
                .EjecutarProcesoPlano2(objeto, GetIDColaComandoAction(pAction));
        break;
    case accFichaAlta:
        // Three ways: without a form it is the plain command for the list, with a form the view
        // takes it, and if there is no view the form is opened by itself.
        if (GetFormularioAction(pAction).IsEmpty())
            EjecutaComando(comando, pOrigen);
        else if (vista)
            vista->RunAction(pAction);
        else
            AbreAlta(GetFormularioAction(pAction));
        break;
    case accAltaDeMaestro:
    case accEdicionDeMaestro:
    case accLocalizarMaestro:
    case accDispararSignal: enLaVista(); break;
    default: EjecutaComando(comando, pOrigen); break;
    }
}

// The commands that EjecutaComando refuses while a list is disabled.
static bool CambiaFichas(EMIComandoAction comando)
{
    return comando == accFichaAlta || comando == accFichaModificacion || comando == accFichaBaja ||
           comando == accListaModificarCampo || comando == accListaModificarCampoCondicionado;
}

void ZCClientWindow::EjecutaComando(EMIComandoAction nComando, ZCPVControl* pOrigen)
{
    // Tests false for a command that is not an order of lists, which then goes on to the switch.
    if (const OrdenDeLista orden = GetOrdenDeLista(nComando)) {
        ZCPVControl* lista = GetListaPara(pOrigen);
        if (!lista)
            DiQueFaltaLista(nComando);
        else if (!pOrigen && !lista->isEnabled() && CambiaFichas(nComando)) // nor do mouse and keys
            DiQueFalta(tr("Esta lista no se puede cambiar ahora."));
        else
            orden(*lista);
        return;
    }
    switch (int(nComando)) {
    case accSalir: close(); break;
    case accCortar: PulsaControl(Encima(), Qt::Key_X); break;
    case accCopiar: PulsaControl(Encima(), Qt::Key_C); break;
    case accPegar: PulsaControl(Encima(), Qt::Key_V); break;
    case accVentanaCerrar: {
        // Who gives it may stand behind by now.
        QWidget* suya = pOrigen;
        // Climbs from the origin to the view that holds it. Without an origin, or if it is in no
        // such view, the current one is closed.
        while (suya && !qobject_cast<ZCViewMapVision*>(suya))
            suya = suya->parentWidget();
        closeView(suya ? qobject_cast<ZCViewMapVision*>(suya) : GetCurrentView());
        break;
    }
    case accVentanaCerrarTodas: closeAllViews(); break;
    case accVentanaCascada:
    case accVentanaMosaico:
        // Both arrangements need free windows, so in the other modes the user is told how to get
        // them.
        if (GetModoMarco() != arrMDI)
            DiQueFalta(tr("Así se ordenan ventanas sueltas. Elija antes «MDI» en el menú «Ventana»."));
        else if (nComando == accVentanaCascada)
            arreglarMdiCascada();
        else
            arreglarMdiMosaico();
        break;
    case accVentanaAnterior: prevView(); break;
    case accVentanaSiguiente: nextView(); break;
    // Turns over the full screen bit alone, so a maximized window is maximized again when it comes
    // back.
    case accPantallaCompleta: setWindowState(windowState() ^ Qt::WindowFullScreen); break;
    case comandoTAB: changeModoMarcoToTAB(); break;
    case comandoMDI: changeModoMarcoToMDI(); break;
    case comandoSDI: changeModoMarcoToSDI(); break;
    case accModificarPassword: dialogChangeUserPassword(); break;
    case accMensajesYAlertas: onZMail(); break;
    case accMultitarea: MuestraMultitarea(); break;
    case accImpresorasLogicas: ZConfigImpresorasLogicasDlg(Encima()).exec(); break;
    case accCacheDeFichas: MuestraCacheDeFichas(Encima()); break;
    case accAyuda: QWhatsThis::enterWhatsThisMode(); break;
    case accAcercaDe: {
        ZCDlgAcercaDe dialogo(GetApplication()->GetNombre(), Encima());
        dialogo.AddTextoSslInfo(GetUrlServidor());
        dialogo.exec();
        break;
    }
    // Commands such as splitting, duplicates and navigation get here, with the origin so that the
    // right list is found.
    default: EjecutaComandoDeLista(nComando, pOrigen); break;
    }
}

void ZCClientWindow::AbreAlta(const ZCIdentificadorRef& idFormulario)
{
    // Has no object of its own and only serves as the origin for the new record. It lives until
    // the end of the method.
    ZCProcesadorSinOrigenClient origen(m_cliente->GetRaiz(), nullptr);
    std::unique_ptr<ZCProcesadorFicha> procesador = CreaFichaPara(idFormulario, origen);
    // As a dialog, the processor stays owned here and is deleted afterwards. As a view, it is
    // released in the call itself and is no longer this method's to delete.
    if (procesador && GetSiempreCuadroDeDialogo(procesador->m_pMOMain))
        LanzarObjetoPVC(procesador.get(), this);
    else if (procesador)
        addNewViewFichaAlta(static_cast<ZCProcesadorFichaClient*>(procesador.release()), nullptr);
}

void ZCClientWindow::MuestraMultitarea()
{
    // Behind a dialog nobody could use it.
    if (QApplication::activeModalWidget()) {
        // A monitor of its own for the dialog, deleted with it; the one in the dock is left as it
        // is.
        MuestraEncima(new ZCGestorMultitareaClientWidget(m_cliente->GetRaiz()));
        return;
    }
    showDockBackgroundProcesses();
    // Showing is not enough when the dock shares its place with others as tabs, where it could
    // stay behind.
    GetDockMultitarea()->raise();
}

// Made once, at the first call, and hidden. MontaMarco calls it early so that the dock exists when
// the menus are built.
QDockWidget* ZCClientWindow::GetDockMultitarea()
{
    if (m_dockMultitarea)
        return m_dockMultitarea;
    auto* monitor = new ZCGestorMultitareaClientWidget(m_cliente->GetRaiz(), this);
    // The monitor must not work while nobody sees it. From here on, the visibility of the dock
    // starts and stops its timer.
    monitor->StopTimer();
    m_dockMultitarea = new QDockWidget(monitor->windowTitle(), this);
    m_dockMultitarea->setObjectName(QStringLiteral("Multitarea"));
    auto* area = new QScrollArea; // its lists are higher than many windows have room for
    area->setFrameShape(QFrame::NoFrame);
    area->setWidgetResizable(true);
    area->setWidget(monitor);
    m_dockMultitarea->setWidget(area);
    addDockWidget(Qt::BottomDockWidgetArea, m_dockMultitarea);
    m_dockMultitarea->hide();
    connect(m_dockMultitarea, &QDockWidget::visibilityChanged, monitor, [monitor](bool visible) {
        if (visible)
            monitor->StarTimer();
        else
            monitor->StopTimer();
    });
    return m_dockMultitarea;
}

void ZCClientWindow::showDockBackgroundProcesses() { GetDockMultitarea()->show(); }
void ZCClientWindow::hideDockBackgroundProcesses() { GetDockMultitarea()->hide(); }
// Goes through the action of the dock, as a click on its menu entry would, so the check mark and
// the dock stay in step.
void ZCClientWindow::toggleDockBackgroundProcesses() { GetDockMultitarea()->toggleViewAction()->trigger(); }
