#include "examples/ribera/AbreCliente.h"

#include <QFileInfo>
#include <QProcess>
#include <QUrl>

#include <csignal>
#include <sys/stat.h>

/// What people save is as open to others as anything of theirs, though our own files are not.
static const mode_t mascaraDelUsuario = [] {
    const mode_t suya = umask(0);
    umask(suya);
    return suya;
}();

/// Ctrl+C ends the client, and we go after it.
class ProcesoCliente : public QProcess
{
    void setupChildProcess() override
    {
        sigset_t todas;
        sigfillset(&todas);
        sigprocmask(SIG_UNBLOCK, &todas, nullptr);
        umask(mascaraDelUsuario);
    }
};

void AbreCliente(const QString& programa, const Acceso& acceso, QTextStream& salida, const QString& idioma,
                 const QString& aplicacion, bool depura)
{
    QUrl url(acceso.url);
    url.setUserName(acceso.usuario);
    url.setPassword(acceso.password, QUrl::DecodedMode);
    if (!aplicacion.isEmpty())
        url.setPath(QLatin1Char('/') + aplicacion);
    ProcesoCliente cliente;
    // Everybody on this computer can read what stands on a command line.
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    entorno.insert(QFileInfo(programa).baseName().toUpper() + QLatin1String("_DIRECCION"),
                   url.toString(QUrl::FullyEncoded));
    cliente.setProcessEnvironment(entorno);
    cliente.setProcessChannelMode(QProcess::ForwardedChannels);
    salida << QStringLiteral("\nSe abre el programa con el que se trabaja. Al cerrarlo se para el servidor.\n")
           << Qt::flush;
    QStringList argumentos;
    if (!idioma.isEmpty())
        argumentos.append(QStringLiteral("/loginLocale=") + idioma);
    if (depura)
        argumentos.append(QStringLiteral("--debug"));
    cliente.start(programa, argumentos);
    if (!cliente.waitForStarted())
        throw Aviso{QStringLiteral("No se puede abrir %1: %2.").arg(programa, cliente.errorString())};
    cliente.waitForFinished(-1);
}
