/*
 * Signs the user in and settles with which application he works. Entra takes an address from the
 * command line or the environment, and without one opens the login dialog; both ways fill the same
 * Entrada. If the address has not settled the application, the server is asked for its list and
 * EligeAplicacion chooses. Once there is a session, giving up ends it on the server too. Recuerda
 * stores the server and user that the next dialog proposes.
 */
#include "programs/zclient/ZCClientApplication.h"

#include "basegui/app/ZCSettings.h"
#include "clientgui/session/ZCDlgServerConnectRun.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/script/ZNetAccessManager.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCTraductorApp.h"
#include "devgui/wizards/instances/ZCInstanciasSelectDlg.h"
#include "devgui/wizards/instances/ZCInstanciasSelectModel.h"

#include <QUrl>

ZCClientApplication::ZCClientApplication() : ZCApplicationMap(QStringLiteral("zClient"))
{
    m_pTraductor->AddLibrerias({ZCTraductorApp::ZCLClientRunGui, ZCTraductorApp::RejillaAvanzada});
    LoadSettings();
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaCaja, GetNombre());
    GetGestorEnganchesClient()->LoadFile();
    SetNetAccessManagerForJavaScript(new ZNetAccessManager(this));
    ZCGestorZMailClient::m_bSendInmediato = true;
}

bool ZCClientApplication::Entra(Entrada& entrada)
{
    unsigned int numero = 0;
    QUrl url;
    // Unlike the command line, the environment can be read by its user only; programs that this one starts do not get
    // it.
    static const char* const szVariable = "ZCLIENT_DIRECCION";
    const QString delEntorno = qEnvironmentVariable(szVariable);
    // The value is already copied, so the variable can go before any other program is started.
    qunsetenv(szVariable);
    if (!delEntorno.isEmpty())
        url = QUrl(delEntorno);
    // The command line is asked even when the environment has given an address; the second test
    // lets that one count when the command line has none.
    if (GetZrlFromArgs(url) || !url.isEmpty()) {
        if (!ConectaZrlRun(url, entrada.servidor, entrada.usuario, entrada.enganche, numero,
                           entrada.aplicacion.m_idCaja, entrada.aplicacion.m_nombre))
            return false;
    } else {
        // Who was here last is proposed.
        const ZCSettings ajustes;
        entrada.servidor = ajustes.value(QStringLiteral("Servidor")).toString();
        entrada.usuario = ajustes.value(QStringLiteral("Usuario")).toString();
        if (!Dlg_And_RemotoRunConectarEnganche(entrada.servidor, entrada.usuario, entrada.enganche))
            return false;
    }
    // Still 0 after the dialog, or when the address has named no application: then the list
    // decides.
    entrada.aplicacion.m_numero = numero;
    if (numero)
        return true;
    QList<ZCInstanciaApp> aplicaciones;
    unsigned short error = 0;
    if (!RemotoRunGetInstanciasApp(entrada.servidor, entrada.enganche, aplicaciones, &error)) {
        GetGestorMensajes()->Send(tr("No se puede leer la lista de aplicaciones.") + "\n\n" + GetFraseErrorZatp(error),
                                  ZCGestorMensajes::Aviso);
        // Otherwise the session would stay open on the server with nobody to use it.
        GetGestorEnganchesClient()->RemotoRunDesconectar(entrada.servidor, entrada.enganche, true);
        return false;
    }
    if (EligeAplicacion(aplicaciones, entrada))
        return true;
    GetGestorEnganchesClient()->RemotoRunDesconectar(entrada.servidor, entrada.enganche, true);
    return false;
}

bool ZCClientApplication::EligeAplicacion(const QList<ZCInstanciaApp>& aplicaciones, Entrada& entrada) const
{
    if (aplicaciones.isEmpty()) {
        GetGestorMensajes()->Send(tr("No hay ninguna aplicación para %1 en este servidor. El administrador puede darle "
                                     "permiso para usar una.")
                                      .arg(entrada.usuario));
        return false;
    }
    // With a single application there is nothing to ask.
    if (aplicaciones.size() == 1) {
        entrada.aplicacion = aplicaciones.first();
        return true;
    }
    ZCInstanciasSelectDlg dialogo(tr("Selecciona la aplicación..."), nullptr);
    dialogo.GetModelo()->SetInstanciasApp(&aplicaciones);
    // Accepting with nothing selected counts as cancelling.
    if (dialogo.exec() != QDialog::Accepted || !dialogo.GetInstancia())
        return false;
    // The model was filled with ZCInstanciaApp objects only, so the cast holds. The choice is
    // copied before the dialog goes.
    entrada.aplicacion = static_cast<const ZCInstanciaApp&>(*dialogo.GetInstancia());
    return true;
}

void ZCClientApplication::Recuerda(const Entrada& entrada)
{
    ZCSettings ajustes;
    ajustes.setValue(QStringLiteral("Servidor"), entrada.servidor);
    ajustes.setValue(QStringLiteral("Usuario"), entrada.usuario);
    // Other programs keep their sessions in the same file.
    ZCGestorEnganchesClient* enganches = GetGestorEnganchesClient();
    // Load, change and save, in this order: saving what was read at the start would undo what
    // other programs have written since.
    enganches->LoadFile();
    enganches->SetServidores({entrada.servidor});
    enganches->SaveFile();
}

#include "moc_ZCClientApplication.cpp"
