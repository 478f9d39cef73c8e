#include "clientgui/debugger/BarraDepuracion.h"
#include "clientgui/debugger/ZCDebuggerZ7.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "clientgui/session/ClienteRun.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCProcesador.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/script/ZCScriptEngineDebugger.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/AplicacionEnOrden.h"
#include "devgui/widgets/ZCQuickWidget.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"

#include <algorithm>
#include <cstdio>
#include <string_view>

// The client with which people work: it signs in, connects the application and shows its main window.

static const char* const ayuda = R"(Uso: zclient [zatp://usuario:clave@servidor:puerto/aplicación] [opciones]

Sin dirección pregunta a qué servidor se conecta. Un "*" como usuario o clave también se pregunta. Lo que está en la
línea de órdenes lo ven otros usuarios del ordenador: la dirección puede estar también en la variable ZCLIENT_DIRECCION.

  /loginTitle=TEXTO           título de la ventana de conexión
  /loginImage=FICHERO         su imagen
  /loginImagePosition=LUGAR   dónde está la imagen: top, left o right
  /loginWindowIcon=FICHERO    icono del programa
  /loginQmlLogin=FICHERO      página que sustituye a la ventana de conexión
  /loginQmlInstances=FICHERO  página en que se elige la aplicación, si hay varias
  /loginLocale=IDIOMA         idioma, por ejemplo es_ES; vacío, el del sistema

  --debug                     los procesos paran en sus puntos de interrupción, y se ve lo que hacen
)";

/// The developer sees what processes do, and stops them. Watch expressions are kept for each solution.
static void PonDepurador(QMainWindow* ventana, const ZCMapCaja* caja)
{
    ventana->addToolBar(new BarraDepuracion(ventana));
    createDebuggerZ7(ventana, {});
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaDebug, GetDebuggerZ7(), SLOT(showDebugOutput(QString)));
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaDebugErrores, GetDebuggerZ7(),
                                       SLOT(showMessageError(QString, int)));
    ZCProcesador::setDebugMode();
    ZCProcesador::getDebugger()->SetPathSettings(caja->GetIdentificador());
}

static std::unique_ptr<ClienteRun> Conecta(const ZCClientApplication::Entrada& entrada)
{
    ZCProgressModalDialog progreso(ZCClientApplication::tr("Abriendo %1").arg(entrada.aplicacion.m_nombre),
                                   ZCClientApplication::tr("Cancelar"), 100, nullptr);
    QString motivo;
    auto cliente = ClienteRun::Continua(entrada.servidor, entrada.usuario, entrada.enganche, entrada.aplicacion,
                                        &progreso, &motivo);
    if (!cliente && !motivo.isEmpty())
        GetGestorMensajes()->Send(motivo, ZCGestorMensajes::Critico);
    return cliente;
}

int main(int argc, char** argv)
{
    // Before there is an application: that one needs a display.
    if (std::find(argv + 1, argv + argc, std::string_view("--help")) != argv + argc) {
        std::fputs(ayuda, stdout);
        return 0;
    }
    QCoreApplication::setAttribute(Qt::AA_EnableHighDpiScaling);
    QCoreApplication::setAttribute(Qt::AA_UseHighDpiPixmaps);
    AplicacionEnOrden qt(argc, argv);
    DibujaSinOpenGL();

    ZCClientApplication aplicacion;
    ZCClientApplication::Entrada entrada;
    if (!aplicacion.Entra(entrada))
        return 1;
    const std::unique_ptr<ClienteRun> cliente = Conecta(entrada);
    if (!cliente)
        return 1;
    aplicacion.SetIdiomasCaja(cliente->GetRaiz()->GetInstancia()->m_caja);
    // Runs in the background may outlive the window.
    SetAppGlobalForJavaScript(new ZCZintraAppClientObjectForScript(*cliente->GetRaiz(), &aplicacion));
    ZCZintraAppClientObjectForScript paraScripts(*cliente->GetRaiz());
    SetAppGlobalForJavaScript(&paraScripts);
    ZCClientWindow ventana(cliente.get());
    ventana.show();
    ZCApplicationMap::CierraConSenal(&ventana);
    if (qt.arguments().contains(QLatin1String("--debug")))
        PonDepurador(&ventana, cliente->GetRaiz()->GetInstancia()->m_caja);
    const int resultado = qt.exec();
    SetAppGlobalForJavaScript(nullptr);
    aplicacion.Recuerda(entrada);
    return resultado;
}
