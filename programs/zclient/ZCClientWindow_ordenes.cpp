#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/background/ZCCachesRegistrosDlg.h"
#include "clientgui/session/background/ZCGestorMultitareaClientWidget.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCDlgAcercaDe.h"

// What actions of menus, toolbars and views set off in the window.

void ZCClientWindow::RunAction(const ZCMapObjeto* pAction)
{
    if (!pAction)
        return;
    switch (GetComandoAction(pAction)) {
    case accDispararObjetos: {
        QList<ZCIdentificadorTotal> objetos;
        GetIdObjetosAction(pAction, objetos);
        Dispara(objetos, nullptr);
        break;
    }
    default: EjecutaComando(GetComandoAction(pAction)); break;
    }
}

void ZCClientWindow::EjecutaComando(EMIComandoAction nComando)
{
    switch (nComando) {
    case accSalir: close(); break;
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
    auto* monitor = findChild<ZCGestorMultitareaClientWidget*>();
    if (!monitor) {
        monitor = new ZCGestorMultitareaClientWidget(m_cliente->GetRaiz(), this);
        monitor->setWindowFlags(Qt::Window);
        monitor->setAttribute(Qt::WA_DeleteOnClose);
        monitor->resize(800, 520);
    }
    monitor->show();
    monitor->raise();
    monitor->activateWindow();
}
