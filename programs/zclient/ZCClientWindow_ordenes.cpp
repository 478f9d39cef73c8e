#include "programs/zclient/ZCClientWindow.h"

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
    case accAcercaDe: {
        ZCDlgAcercaDe dialogo(GetApplication()->GetNombre(), this);
        dialogo.AddTextoSslInfo(GetUrlServidor());
        dialogo.exec();
        break;
    }
    default: break;
    }
}
