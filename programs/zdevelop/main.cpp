#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/AplicacionEnOrden.h"
#include "programs/zdevelop/ZCDevelopApplication.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QUrl>

#include <algorithm>
#include <cstdio>
#include <string_view>

// The development environment: solutions are made and changed here.

static const char* const ayuda = R"(Uso: zdevelop [zatp://usuario:clave@servidor:puerto/solución | solución]

Sin argumentos muestra la página de inicio. Una solución del propio disco se abre por su nombre,
y una del servidor, por la dirección; la única que tenga, también sin nombre. Un "*" como usuario o
clave se pregunta. Lo que está en la línea de órdenes lo ven otros usuarios del ordenador: la
dirección puede estar también en la variable ZDEVELOP_DIRECCION.
)";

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
    // Unlike the command line, the environment can be read by its user only.
    static const char* const variable = "ZDEVELOP_DIRECCION";
    const QString delEntorno = qEnvironmentVariable(variable);
    qunsetenv(variable);

    ZCDevelopApplication aplicacion;
    ZCMainWindowDevelop ventana;
    ventana.show();
    ZCApplicationMap::CierraConSenal(&ventana);
    QUrl url(delEntorno);
    if (!delEntorno.isEmpty() || aplicacion.GetZrlFromArgs(url))
        ventana.Conecta(url);
    else if (qt.arguments().size() > 1)
        ventana.AbreSolucionLocal(qt.arguments().at(1));
    return qt.exec();
}
