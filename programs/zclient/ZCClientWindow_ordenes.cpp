#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/reports/ZConfigImpresorasLogicasDlg.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/background/ZCCachesRegistrosDlg.h"
#include "clientgui/session/background/ZCGestorMultitareaClientWidget.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCDlgAcercaDe.h"
#include "devgui/web/ZCWebView.h"

#include <QApplication>
#include <QDialog>
#include <QDockWidget>
#include <QKeyEvent>
#include <QScrollArea>
#include <QVBoxLayout>

// What actions of menus, toolbars and views set off in the window.

static bool EsDeLaVista(EMIComandoAction comando)
{
    switch (comando) {
    case accFichaAlta:
    case accFichaModificacion:
    case accFichaBaja:
    case accAltaDeMaestro:
    case accEdicionDeMaestro:
    case accLocalizarMaestro:
    case accListaFiltrar:
    case accListaModificarCampo:
    case accListaModificarCampoCondicionado:
    case accListaReordenar:
    case accListaInvertir:
    case accListaQuitarSeleccionado:
    case accDispararSignal: return true;
    default: return false;
    }
}

static bool TrabajaConDatos(const ZCMapObjeto* objeto)
{
    ZCIdentificadorRef tabla;
    return objeto && objeto->GetOrigen(tabla) != odNinguno;
}

/// Fields of all kinds know these keys.
static void PulsaControl(Qt::Key tecla)
{
    if (QWidget* campo = QApplication::focusWidget()) {
        QKeyEvent pulsa(QEvent::KeyPress, tecla, Qt::ControlModifier);
        QApplication::sendEvent(campo, &pulsa);
    }
}

void ZCClientWindow::RunAction(const ZCMapObjeto* pAction)
{
    if (!pAction)
        return;
    const EMIComandoAction comando = GetComandoAction(pAction);
    ZCPVControl* pvc = GetPVCActual();
    const ZCMapObjeto* objeto = GetIDObjetoComandoAction(pAction).GetMapObjeto();
    if (comando == accDispararObjetos) {
        QList<ZCIdentificadorTotal> objetos;
        GetIdObjetosAction(pAction, objetos);
        const bool deLaVista = pvc && !objetos.isEmpty() && TrabajaConDatos(objetos.first().GetMapObjeto());
        Dispara(objetos, deLaVista ? pvc->GetProcesadorInterno() : nullptr);
    } else if (comando == accPaginaWeb || comando == accPaginaWebConInspector) {
        if (objeto)
            AbreWeb(ZCWebView::GeneraUrlOk(objeto->GetNombre()), comando == accPaginaWebConInspector);
    } else if (comando == accEjecutarProceso && objeto && !TrabajaConDatos(objeto)) {
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), objeto)
            .EjecutarProcesoPlano2(objeto, GetIDColaComandoAction(pAction));
    } else if (comando == accEjecutarProceso || EsDeLaVista(comando)) {
        // Without a view in the middle those at the edges can begin a record, too.
        for (QWidget* aparcada : qAsConst(m_mpVistasDocks))
            if (!pvc && comando == accFichaAlta)
                pvc = qobject_cast<ZCPVControl*>(aparcada);
        if (pvc)
            pvc->RunAction(pAction);
    } else {
        EjecutaComando(comando);
    }
}

void ZCClientWindow::EjecutaComando(EMIComandoAction nComando)
{
    switch (nComando) {
    case accSalir: close(); break;
    case accCortar: PulsaControl(Qt::Key_X); break;
    case accCopiar: PulsaControl(Qt::Key_C); break;
    case accPegar: PulsaControl(Qt::Key_V); break;
    case accVentanaCerrar: closeView(); break;
    case accVentanaCerrarTodas: closeAllViews(); break;
    case accVentanaCascada: arreglarMdiCascada(); break;
    case accVentanaMosaico: arreglarMdiMosaico(); break;
    case accVentanaAnterior: prevView(); break;
    case accVentanaSiguiente: nextView(); break;
    case accPantallaCompleta: setWindowState(windowState() ^ Qt::WindowFullScreen); break;
    case accModificarPassword: dialogChangeUserPassword(); break;
    case accMensajesYAlertas: onZMail(); break;
    case accMultitarea: MuestraMultitarea(); break;
    case accImpresorasLogicas: ZConfigImpresorasLogicasDlg(this).exec(); break;
    case accCacheDeFichas: ZCCachesRegistrosDlg(this).exec(); break;
    case accAcercaDe: {
        ZCDlgAcercaDe dialogo(GetApplication()->GetNombre(), this);
        dialogo.AddTextoSslInfo(GetUrlServidor());
        dialogo.exec();
        break;
    }
    default: EjecutaComandoDeLista(nComando); break;
    }
}

void ZCClientWindow::MuestraMultitarea()
{
    if (QWidget* modal = QApplication::activeModalWidget()) { // nobody could use the panel
        QDialog dialogo(modal);
        auto* monitor = new ZCGestorMultitareaClientWidget(m_cliente->GetRaiz(), &dialogo);
        dialogo.setWindowTitle(monitor->windowTitle());
        dialogo.setWindowIcon(monitor->windowIcon());
        auto* layout = new QVBoxLayout(&dialogo);
        layout->setContentsMargins({});
        layout->addWidget(monitor);
        dialogo.exec();
        return;
    }
    showDockBackgroundProcesses();
    GetDockMultitarea()->raise();
}

QDockWidget* ZCClientWindow::GetDockMultitarea()
{
    if (m_dockMultitarea)
        return m_dockMultitarea;
    auto* monitor = new ZCGestorMultitareaClientWidget(m_cliente->GetRaiz(), this);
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
void ZCClientWindow::toggleDockBackgroundProcesses() { GetDockMultitarea()->toggleViewAction()->trigger(); }
