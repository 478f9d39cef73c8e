// zadmin ORDER: accounts, groups, rights and sessions of a server, from the command line.
#include "core/values/ZCGestorMensajes.h"
#include "programs/zadmin/Administracion.h"
#include "programs/zadmin/Ordenes.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QTextStream>
#include <QUrl>

// Turns a command line into one order run against one server. What can be checked without the
// server comes first: options, order and address are looked at before the password is asked for
// and a session begins. A FalloAdmin thrown at one of these steps or by the order itself ends in
// the one catch below and gives exit code 1; help and a finished order give 0.
int main(int argc, char* argv[])
{
    QCoreApplication aplicacion(argc, argv);
    QCoreApplication::setApplicationName(QStringLiteral("zadmin"));
    // Failures are told here, once and in words for an administrator.
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaDebug, QStringLiteral("zadmin"));

    QCommandLineParser opciones;
    opciones.setApplicationDescription(tr("Administra un servidor de aplicaciones."));
    const QCommandLineOption ayuda = opciones.addHelpOption();
    const QCommandLineOption servidor(QStringLiteral("server"),
                                      tr("Dirección del servidor; con TLS empieza por zatps://."),
                                      QStringLiteral("URL"), QStringLiteral("zatp://127.0.0.1"));
    const QCommandLineOption usuario(QStringLiteral("user"), tr("Con qué cuenta se entra."), QStringLiteral("NAME"),
                                     QStringLiteral("admin"));
    opciones.addOptions({servidor, usuario});
    opciones.addPositionalArgument(QStringLiteral("orden"), tr("Lo que hay que hacer, con sus argumentos."));

    QTextStream salida(stdout), errores(stderr);
    try {
        // parse() only reports a mistake, where process() would print its own text and end the
        // program.
        if (!opciones.parse(QCoreApplication::arguments()))
            throw FalloAdmin{opciones.errorText()};
        // Looked at before the order, so that --help works with no order given.
        if (opciones.isSet(ayuda)) {
            salida << opciones.helpText() << '\n' << GetAyudaOrdenes();
            return 0;
        }
        QStringList palabras = opciones.positionalArguments();
        const Orden& orden = BuscaOrden(palabras);
        const QUrl url(opciones.value(servidor));
        // The prefix admits zatp and zatps alike. An address without a scheme, such as equipo:690,
        // is read as scheme "equipo" with no host, and is refused here.
        if (!url.scheme().startsWith(QLatin1String("zatp")) || url.host().isEmpty())
            throw FalloAdmin{tr("%1 no es la dirección de un servidor. Tiene esta forma: zatps://equipo:690")
                                 .arg(opciones.value(servidor))};
        const QString password = PidePassword(tr("Contraseña de %1: ").arg(opciones.value(usuario)));
        Administracion administracion(opciones.value(servidor), opciones.value(usuario), password);
        orden.haz(administracion, palabras, salida);
    } catch (const FalloAdmin& fallo) {
        // Both streams keep their own buffer: what the order has already told goes out before the
        // failure.
        salida.flush();
        errores << "zadmin: " << fallo.texto << '\n';
        return 1;
    }
    return 0;
}
