#include "programs/zclient/ZCClientWindow.h"

#include "basegui/app/ZCSettingsMainWindow.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/ZCDlgServerConnectRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCCambiarPasswordDlg.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/MenusDeObjetos.h"

#include <QCloseEvent>
#include <QMenu>
#include <QStatusBar>
#include <QTimer>

static const char* const szLugarVentana = "Ventana";
static constexpr quint16 versionBarras = 1;

ZCClientWindow::ZCClientWindow(ClienteRun* cliente)
    : ZCMainWindowMapVision(GetApplication()->GetNombre()), m_cliente(cliente)
{
    connect(cliente, &ClienteRun::refrescoCache, this, &ZCClientWindow::RefrescaViews, Qt::QueuedConnection);
    connect(cliente, &ClienteRun::engancheCaducado, this, &ZCClientWindow::RenuevaSesion, Qt::QueuedConnection);
    MontaMarco();
    resize(1200, 800);
    ZCSettingsMainWindow(QLatin1String(szLugarVentana)).LoadSettings(this, versionBarras, true);
}

// The session

QString ZCClientWindow::GetUrlServidor() { return m_cliente->GetRaiz()->GetServidor(); }
QString ZCClientWindow::GetNombreUsuario() { return m_cliente->GetRaiz()->GetNombreUsuario(); }
QString ZCClientWindow::GetIdEnganche() { return m_cliente->GetRaiz()->GetEnganche(); }

void ZCClientWindow::RenuevaSesion()
{
    QString servidor = GetUrlServidor(), usuario = GetNombreUsuario(), enganche;
    while (Dlg_And_RemotoRunConectarEnganche(servidor, usuario, enganche)) {
        if (servidor != GetUrlServidor() || usuario != GetNombreUsuario()) {
            GetGestorMensajes()->Send(tr("Para trabajar con otro servidor u otro usuario cierre el programa y vuelva a "
                                         "abrirlo. Aquí sigue el trabajo de %1 en %2.")
                                          .arg(GetNombreUsuario(), GetUrlServidor()));
            GetGestorEnganchesClient()->RemotoRunDesconectar(servidor, enganche, true);
            servidor = GetUrlServidor();
            usuario = GetNombreUsuario();
            continue;
        }
        QString motivo;
        if (!m_cliente->Renueva(enganche, &motivo))
            GetGestorMensajes()->Send(motivo, ZCGestorMensajes::Aviso);
        return;
    }
    // Without a session nothing can be saved, and nobody else would ask again.
    constexpr int minuto = 60000;
    statusBar()->showMessage(tr("No hay sesión con el servidor. En un minuto se volverá a pedir la contraseña."),
                             minuto);
    QTimer::singleShot(minuto, this, &ZCClientWindow::RenuevaSesion);
}

void ZCClientWindow::dialogChangeUserPassword()
{
    DoCambiarContrasenaUsuario(QString(), GetUrlServidor(), GetIdEnganche(), true, this, QString(), nullptr);
}

// Menus of scripts and views

QMenu* ZCClientWindow::createMenu(const ZCMapObjeto* pMenu, QWidget* pParent, QList<const ZCMapObjeto*>& aMenusPadre)
{
    return ::createMenu(pMenu, pParent, m_acciones, aMenusPadre);
}

QMenu* ZCClientWindow::getStockMenuForMenuBar(EMIMenuStockLanzadorAction nMenu) { return GetMenuEnStock(nMenu); }

// Closing

void ZCClientWindow::closeEvent(QCloseEvent* pEvent)
{
    closeAllViews();
    if (GetNumeroViews() > 0) {
        pEvent->ignore();
        return;
    }
    ZCSettingsMainWindow(QLatin1String(szLugarVentana)).SaveSettings(this, versionBarras);
    if (auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication()))
        aplicacion->SaveSettings();
    pEvent->accept();
}

#include "moc_ZCClientWindow.cpp"
