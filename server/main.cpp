// zserver --data DIR: keeps a company's boxes and records, and answers the clients.
#include "core/protocol/EncriptaPassword.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/script/FuncionesScript.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/EnlacesRestaurados.h"
#include "server/SumasCopia.h"
#include "server/ZCDiario.h"
#include "server/ZCServidor.h"
#include "server/ZCZintraAppServerObjectForScript.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QDir>
#include <QSettings>
#include <QSocketNotifier>
#include <QSslCertificate>
#include <QSslKey>
#include <QTextStream>
#include <QThread>
#include <QTimeZone>

#include <algorithm>
#include <csignal>
#include <fcntl.h>
#include <iostream>
#include <sys/file.h>
#include <sys/resource.h>
#include <sys/signalfd.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <termios.h>
#include <unistd.h>

// Used when neither the command line nor zserver.ini names a port. It lies below 1024, where the
// system usually wants a special right to listen.
constexpr quint16 puertoDelProtocolo = 690;

// A free function has no class to give a context for translation, so all texts here share
// "zserver".
static QString tr(const char* texto) { return QCoreApplication::translate("zserver", texto); }

// Returns the exit code, so that main can leave with return Termina(...) and its objects are still
// destroyed in order.
static int Termina(const QString& motivo)
{
    QTextStream(stderr) << "zserver: " << motivo << '\n';
    return 1;
}

/// Without showing it. Empty without a terminal.
static QString PidePassword(const QString& pregunta)
{
    // Kept to put the terminal back exactly as it was, whatever its settings were.
    termios antes;
    if (!isatty(STDIN_FILENO) || tcgetattr(STDIN_FILENO, &antes))
        return {};
    termios muda = antes;
    muda.c_lflag &= ~tcflag_t(ECHO);
    // TCSAFLUSH throws away what was typed before the question, so that stray keys do not become
    // part of the password.
    tcsetattr(STDIN_FILENO, TCSAFLUSH, &muda);
    // The passing stream empties its buffer when it is destroyed at the end of the statement, so
    // the question is visible before the program waits for the answer.
    QTextStream(stdout) << pregunta;
    std::string linea;
    std::getline(std::cin, linea);
    tcsetattr(STDIN_FILENO, TCSAFLUSH, &antes);
    // With the echo off the Enter key did not move the cursor either.
    QTextStream(stdout) << '\n';
    return QString::fromLocal8Bit(linea.data(), int(linea.size()));
}

/// The first account. There is no server without one, and none with a password that everybody knows. What was wrong, or
/// nothing.
static QString CreaAdministrador(ZCServidor& servidor, const QString& ficheroPassword)
{
    QString password; // blanks around it are cut off where people sign in
    if (!ficheroPassword.isEmpty()) {
        QFile fichero(ficheroPassword);
        if (!fichero.open(QIODevice::ReadOnly))
            return tr("No se puede leer la contraseña del administrador en %1: %2")
                .arg(ficheroPassword, fichero.errorString());
        // Only the first line counts, read as UTF-8; trimmed() also takes off its line end.
        password = QString::fromUtf8(fichero.readLine()).trimmed();
    } else {
        password = PidePassword(tr("Contraseña del administrador: ")).trimmed();
        // The second question comes only after an answer. Without a terminal both would be empty,
        // and the message below says more than one about unequal passwords.
        if (!password.isEmpty() && password != PidePassword(tr("Repita la contraseña: ")).trimmed())
            return tr("Las dos contraseñas no son iguales. Empiece de nuevo");
    }
    // Catches every way to have no password: no terminal, just Enter, an empty file or a first
    // line of blanks.
    if (password.isEmpty())
        return tr("Un servidor nuevo necesita la contraseña de su administrador: de la terminal o con "
                  "--password-file FILE, en la primera línea");
    ZUser administrador;
    administrador.m_nombre = QStringLiteral("admin");
    // The account keeps the result of EncriptaPassword, not the text that was typed.
    administrador.m_password = QString::fromLatin1(EncriptaPassword(password));
    administrador.setAdministrator(true);
    servidor.usuarios.Agrega(administrador);
    return {};
}

/// Tells who has chosen another database that nothing takes the records there.
static void AvisaDeOtraBase(const QDir& carpeta)
{
    const QString ajustes = carpeta.filePath(QStringLiteral("zserver.ini"));
    const QString fichero = carpeta.filePath(QStringLiteral("zserver.db"));
    const QString controlador =
        QSettings(ajustes, QSettings::IniFormat).value(QStringLiteral("base/controlador")).toString();
    // compare() gives 0 for equal texts, so this holds for any driver but QSQLITE. With that one,
    // or with no setting, there is no other database to warn about. It is called only when the
    // loaded database has no accounts.
    if (!controlador.isEmpty() && controlador.compare(QLatin1String("QSQLITE"), Qt::CaseInsensitive) &&
        QFile::exists(fichero))
        SendMensajeError(tr("La base de datos de los ajustes está vacía, y este servidor empieza de nuevo. Las fichas "
                            "que había siguen en %1. Para volver a ellas, quite la línea controlador=%2 de %3")
                             .arg(fichero, controlador, ajustes),
                         ZCGestorMensajes::Aviso);
}

/// Tells what a restored solution no longer shares with the others. At a terminal somebody decides about lost links.
static bool SigueRestaurando(const EnlacesRestaurados& enlaces)
{
    // Handed to Restaura as the question whether to go on. All three lists are printed, but only
    // lost links can stop the restoration; totals and what could not be checked are just told.
    QTextStream salida(stdout);
    const auto escribe = [&salida](const QString& titulo, const QStringList& lineas) {
        if (!lineas.isEmpty())
            salida << titulo << "\n  " << lineas.join(QStringLiteral("\n  ")) << '\n';
    };
    escribe(tr("Enlaces entre soluciones que no llevan a ninguna ficha, cuántos son y a qué códigos:"),
            enlaces.perdidos);
    escribe(tr("Estos totales se suman entre soluciones, y quizá haya que calcularlos de nuevo:"), enlaces.totales);
    escribe(tr("No se ha podido comprobar:"), enlaces.sinMirar);
    salida.flush();
    // Without a terminal nobody can answer, and a restoration started by a script goes on.
    if (enlaces.perdidos.isEmpty() || !isatty(STDIN_FILENO))
        return true;
    salida << tr("¿Restaurar la solución? [s/N] ");
    salida.flush();
    std::string linea;
    std::getline(std::cin, linea);
    // Only an answer that begins with s or S goes on: "s" and "Sí" do, while Enter alone or the
    // end of the input means no, as [s/N] promises.
    return QString::fromLocal8Bit(linea.data(), int(linea.size())).trimmed().startsWith('s', Qt::CaseInsensitive);
}

/// Takes the data folder for this server alone: a lock of the kernel, which ends with the process, whatever ends that.
/// What was wrong, or nothing.
static QString TomaCarpeta(const QString& carpeta)
{
    constexpr int intentos = 10; // the one before may be about to end
    const QByteArray path = QFile::encodeName(QDir(carpeta).filePath(QStringLiteral("zserver.lock")));
    // The descriptor is left open on purpose, as closing it would give up the lock. O_CLOEXEC
    // keeps it from programs started by this one: a lock of flock belongs to the open file, and a
    // child that inherited it could hold the folder after the server has ended.
    const int fichero = ::open(path.constData(), O_RDWR | O_CREAT | O_CLOEXEC, 0600); // open from now on
    if (fichero < 0 && (errno == EACCES || errno == EPERM || errno == EROFS))
        return tr("No se puede escribir en la carpeta %1. Dé permiso al usuario que ejecuta el servidor, o elija otra "
                  "con --data DIR")
            .arg(carpeta);
    // Tries ten times with 100 ms between them, so a server that is just ending has about 0.9
    // seconds to let go. If the file could not be opened for another reason than permissions, the
    // loop is skipped and the last message applies.
    for (int i = 0; fichero >= 0 && i < intentos; ++i) {
        if (!::flock(fichero, LOCK_EX | LOCK_NB)) {
            // The number only serves the message of a server that comes later; what protects the
            // folder is the lock. The file is emptied first, since writing 87 over 12345 would
            // otherwise leave digits of the old number behind.
            const QByteArray proceso = QByteArray::number(QCoreApplication::applicationPid()) + '\n';
            if (::ftruncate(fichero, 0) || ::pwrite(fichero, proceso.constData(), size_t(proceso.size()), 0) < 0)
                break;
            return {};
        }
        // Only a lock held by another or an interrupting signal is worth another try.
        if (errno != EWOULDBLOCK && errno != EINTR)
            break;
        if (i == intentos - 1) {
            char proceso[32] = "";
            // Reads the number that the holder has left. A failed read gives -1, which max turns
            // into an empty text, and section keeps what stands before the line end.
            const auto n = ::pread(fichero, proceso, sizeof proceso, 0);
            return tr("Otro servidor usa ya la carpeta %1 (proceso %2). Deténgalo, o elija otra con --data DIR")
                .arg(carpeta,
                     QString::fromLatin1(proceso, int(std::max<ssize_t>(n, 0))).section(QLatin1Char('\n'), 0, 0));
        }
        QThread::msleep(100);
    }
    return tr("No se puede escribir en la carpeta %1. Compruebe que su disco funciona y tiene espacio").arg(carpeta);
}

/// What was there before may still be open to others.
static void CierraFicheros(const QDir& carpeta)
{
    // The umask in main works only on files made from now on; those that exist keep their
    // permissions until they are set here. The pattern takes in the settings, the database and the
    // lock alike.
    for (const QFileInfo& fichero : carpeta.entryInfoList({QStringLiteral("zserver.*")}, QDir::Files))
        QFile::setPermissions(fichero.filePath(), QFile::ReadOwner | QFile::WriteOwner);
    // A folder needs the right to execute, or its owner could not enter it. If it does not exist
    // yet, the call fails and nothing happens.
    QFile::setPermissions(carpeta.filePath(QStringLiteral("adjuntos")),
                          QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

/// What was wrong, or nothing.
static QString PonCertificado(QSslConfiguration& tls, const QString& certificado, const QString& clave)
{
    if (certificado.isEmpty() || clave.isEmpty())
        return tr("TLS necesita las dos cosas: --certificate FILE y --key FILE");
    // The server's own certificate has to stand first in the file, with those of its issuers
    // behind it: first() is the one compared with the key below.
    const QList<QSslCertificate> cadena = QSslCertificate::fromPath(certificado);
    if (cadena.isEmpty())
        return tr("No hay un certificado en %1. Tiene que ser un fichero PEM").arg(certificado);
    QFile fichero(clave);
    // A file that cannot be opened gives an empty text, so it ends in the same message as one
    // without a key.
    const QByteArray pem = fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
    // QSslKey has to be told the algorithm, so RSA is tried first and then elliptic curves. A key
    // locked with a password stays null in both.
    QSslKey privada(pem, QSsl::Rsa);
    if (privada.isNull())
        privada = QSslKey(pem, QSsl::Ec);
    if (privada.isNull())
        return tr("No hay una clave privada en %1. Tiene que ser un fichero PEM, y sin contraseña").arg(clave);
    // A private key has the numbers of the public one in it.
    const QByteArray publica = cadena.first().publicKey().toDer();
    // Compares 32 bytes from the middle of the public key, past the header that names the
    // algorithm. For RSA with 2048 bits the public key takes 294 bytes, so bytes 131 to 162 are
    // looked for, which lie within the modulus. The private key holds the same modulus.
    if (!privada.toDer().contains(publica.mid(publica.size() / 2 - 16, 32)))
        return tr("La clave de %1 no es la del certificado de %2").arg(clave, certificado);
    tls.setLocalCertificateChain(cadena);
    tls.setPrivateKey(privada);
    // Clients are not asked for a certificate of their own.
    tls.setPeerVerifyMode(QSslSocket::VerifyNone);
    return {};
}

/// Why the port cannot be had.
static QString MotivoPuerto(const QTcpServer& servidor, const QString& direccion, quint16 puerto)
{
    switch (servidor.serverError()) {
    case QAbstractSocket::AddressInUseError:
        return tr("Otro programa usa ya el puerto %1. Elija otro con --port N").arg(puerto);
    case QAbstractSocket::SocketAccessError:
        return tr("Este usuario no puede abrir el puerto %1. Elija uno mayor que 1023 con --port N").arg(puerto);
    case QAbstractSocket::SocketAddressNotAvailableError:
        return tr("Este equipo no tiene la dirección %1. Elija otra con --listen ADDRESS; 0.0.0.0 son todas")
            .arg(direccion);
    default:
        return tr("No se puede escuchar en %1, puerto %2: %3. Elija otros con --listen ADDRESS y --port N")
            .arg(direccion)
            .arg(puerto)
            .arg(servidor.errorString());
    }
}

/// What the command line says, and for the network what it leaves to the settings in the folder.
struct Ajustes
{
    // Made absolute when it is read, so that it does not depend on the working directory later.
    QString carpeta;
    QString fichero; ///< of the settings
    // Kept as it was written, for messages; direccion is what it was understood as.
    QString direccionEscrita;
    QHostAddress direccion;
    quint16 puerto = 0;
    QString certificado, clave;
    bool sinCifrar = false;
    // Both are paths of files: password names the file that holds the administrator's password,
    // not the password itself.
    QString password, registro;
    bool soloRestaura = false;
    QString copia;
    QStringList fallos;

    // One of the two is enough to count as TLS. Whoever gives a certificate and forgets the key is
    // then told so by PonCertificado, and does not end up with a server that speaks in the clear.
    bool ConTls() const { return !certificado.isEmpty() || !clave.isEmpty(); }
    bool EstaAlDescubierto() const { return !ConTls() && !direccion.isLoopback(); }
};

/// What was wrong, or nothing.
static QString LeeAjustes(const QCoreApplication& aplicacion, Ajustes& suyos)
{
    QCommandLineParser opciones;
    opciones.setApplicationDescription(tr("El servidor de aplicaciones."));
    opciones.addHelpOption();
    opciones.addVersionOption();
    const auto opcion = [&opciones](const char* nombre, const char* valor, const char* descripcion,
                                    const QString& omision = QString()) {
        // Registers the option and returns it as well, so that each value is later asked for by
        // object and not by a repeated name.
        const QCommandLineOption o(QLatin1String(nombre), tr(descripcion), QLatin1String(valor), omision);
        opciones.addOption(o);
        return o;
    };
    const auto datos = opcion("data", "DIR", "Carpeta de los datos; una vacía es un servidor nuevo.");
    const auto puerto = opcion("port", "N", "Puerto; con 0 uno libre.", QString::number(puertoDelProtocolo));
    const auto escucha = opcion("listen", "ADDRESS", "Dirección en la que escucha.", QStringLiteral("127.0.0.1"));
    const auto certificado = opcion("certificate", "FILE", "Certificado para TLS, con los de sus emisores.");
    const auto clave = opcion("key", "FILE", "Clave privada del certificado.");
    const auto password = opcion("password-file", "FILE", "Contraseña del administrador de un servidor nuevo.");
    const auto restaura = opcion("restore", "COPY", "Devuelve a su sitio la copia de una solución, y termina.");
    const auto registro =
        opcion("log-requests", "FILE", "Para pruebas: anota las peticiones, sin contraseñas ni sesiones.");
    const auto fallo = opcion("fail", "R0d=20", "Para pruebas: rechaza una orden, o corta antes, durante o despues.");
    // Ends the program by itself for --help, --version or an option it does not know; the lines
    // below see only a valid command line.
    opciones.process(aplicacion);
    suyos.password = opciones.value(password);
    suyos.registro = opciones.value(registro);
    suyos.soloRestaura = opciones.isSet(restaura);
    suyos.copia = opciones.value(restaura);
    suyos.fallos = opciones.values(fallo);

    if (opciones.value(datos).isEmpty())
        return tr("Falta la carpeta de los datos: --data DIR");
    suyos.carpeta = QDir(opciones.value(datos)).absolutePath();
    // What the command line does not say, the settings may.
    QSettings ajustes(QDir(suyos.carpeta).filePath(QStringLiteral("zserver.ini")), QSettings::IniFormat);
    ajustes.setIniCodec("UTF-8");
    suyos.fichero = ajustes.fileName();
    // A missing file is no error, since a new server has none. One that exists but cannot be
    // opened is caught by trying: otherwise the server would start with default values in place of
    // the ones written there.
    if (ajustes.status() != QSettings::NoError ||
        (QFile::exists(suyos.fichero) && !QFile(suyos.fichero).open(QIODevice::ReadOnly)))
        return tr("No se pueden leer los ajustes de %1. Tienen que ser legibles para el usuario que ejecuta el "
                  "servidor, y de la forma nombre=valor")
            .arg(suyos.fichero);
    ajustes.beginGroup(QStringLiteral("red"));
    // The command line goes before the settings, and those before the default. With puerto=7000
    // under [red], the port is 7000 without --port and 8000 with --port 8000; with neither it is
    // 690.
    const auto valor = [&](const QCommandLineOption& o, const char* ajuste) {
        return opciones.isSet(o) ? opciones.value(o)
                                 : ajustes.value(QLatin1String(ajuste), opciones.value(o)).toString();
    };
    // A relative path in the settings starts at the data folder, one on the command line at the
    // working directory. With data in /srv/z, certificado=tls.pem means /srv/z/tls.pem.
    const auto path = [&](const QCommandLineOption& o, const char* ajuste) {
        const QString suyo = valor(o, ajuste);
        return suyo.isEmpty() || opciones.isSet(o) ? suyo : QDir(suyos.carpeta).filePath(suyo);
    };
    suyos.certificado = path(certificado, "certificado");
    suyos.clave = path(clave, "clave");
    suyos.sinCifrar = ajustes.value(QStringLiteral("sin_cifrar")).toBool();
    const QString textoPuerto = valor(puerto, "puerto");
    bool esPuerto = false;
    // toUShort accepts 0 to 65535; 70000, -1 or a word leave esPuerto false.
    suyos.puerto = textoPuerto.toUShort(&esPuerto);
    if (!esPuerto)
        return tr("%1 no es un puerto. Elija uno de 1 a 65535 con --port N, o 0 para uno libre").arg(textoPuerto);
    suyos.direccionEscrita = valor(escucha, "direccion");
    // Takes numeric addresses only. A name such as localhost is not looked up and gives a null
    // address.
    suyos.direccion = QHostAddress(suyos.direccionEscrita);
    if (suyos.direccion.isNull())
        return tr("%1 no es la dirección de un equipo. Elija una con --listen ADDRESS; 0.0.0.0 son todas")
            .arg(suyos.direccionEscrita);
    if (suyos.EstaAlDescubierto() && !suyos.sinCifrar)
        return tr("Sin un certificado, quien está en la red puede leer las contraseñas y los datos de los demás. "
                  "Dé uno con --certificate FILE y --key FILE. Si la red es de fiar, ponga sin_cifrar=true en la "
                  "sección [red] de %1")
            .arg(suyos.fichero);
    // Comes last, so that a mistake in the options leaves no empty folder behind. The permissions
    // are set only on a folder made here, not on one that was there.
    if (!QDir(suyos.carpeta).exists() &&
        !(QDir().mkpath(suyos.carpeta) &&
          QFile::setPermissions(suyos.carpeta, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner)))
        return tr("No se puede crear la carpeta %1. Créela, o elija otra con --data DIR").arg(suyos.carpeta);
    return {};
}

/// Loads what the folder holds, brings a solution back into it, or makes a new server there. What was wrong, or
/// nothing.
static QString PreparaDatos(ZCServidor& servidor, const Ajustes& ajustes)
{
    try {
        // Restoring returns before accounts are looked at, so it does not ask for an
        // administrator's password. The empty text means success, and main then ends without
        // listening.
        if (ajustes.soloRestaura) {
            servidor.marchas.ParaTodas(); // no task begins
            servidor.Carga();
            servidor.copias.Restaura(QDir(ajustes.copia).absolutePath(), SigueRestaurando);
            QTextStream(stdout) << tr("La solución está como en la copia. Ya se puede arrancar el servidor.") << '\n';
            return {};
        }
        servidor.Carga();
        // A folder with accounts is a server already at work, and --password-file has no effect on
        // it.
        if (servidor.usuarios.HayAlguno())
            return {};
        AvisaDeOtraBase(ajustes.carpeta);
        return CreaAdministrador(servidor, ajustes.password);
    } catch (const Fallo& fallo) {
        // This one carries a text for people already; the others are put into words here.
        return fallo;
    } catch (const BaseMasNueva&) {
        return tr("Un servidor más nuevo que este ha escrito la base de datos de %1. Instale esa versión, o una "
                  "posterior")
            .arg(ajustes.carpeta);
    } catch (const BaseOcupada& ocupante) {
        return ocupante.texto;
    } catch (const BaseDanada& error) {
        // simplified() turns line breaks of the database's text into blanks, so that the message
        // stays in one line.
        return tr("La base de datos de %1 está dañada (%2). Aparte esa carpeta, ponga en su sitio la última copia "
                  "y arranque de nuevo")
            .arg(ajustes.carpeta, error.texto.simplified());
    } catch (const ErrorBase& error) {
        return tr("No se puede abrir la base de datos de %1: %2. Compruebe el espacio del disco, los permisos y "
                  "los ajustes de zserver.ini")
            .arg(ajustes.carpeta, error.texto.simplified());
    }
}

/// What was wrong, or nothing; then a certificate that was there stays.
static QString LeeCertificado(ZCServidor& servidor, const Ajustes& ajustes)
{
    if (!ajustes.ConTls())
        return {};
    QSslConfiguration tls;
    const QString falta = PonCertificado(tls, ajustes.certificado, ajustes.clave);
    if (falta.isEmpty())
        servidor.SetTls(tls);
    return falta;
}

/// What was wrong, or nothing.
static QString Escucha(ZCServidor& servidor, const Ajustes& ajustes)
{
    // Read before the port opens, so that the first client already finds TLS in place.
    const QString falta = LeeCertificado(servidor, ajustes);
    if (!falta.isEmpty())
        return falta;
    // Set before listening too, so that no request comes in ahead of the log and the test
    // failures.
    servidor.registroPeticiones = ajustes.registro;
    for (const QString& texto : ajustes.fallos) {
        FalloDePrueba pedido;
        if (!FalloDePrueba::Lee(texto, pedido))
            return tr("No se entiende --fail %1").arg(texto);
        servidor.fallos.append(pedido);
    }

    if (!servidor.listen(ajustes.direccion, ajustes.puerto))
        return MotivoPuerto(servidor, ajustes.direccionEscrita, ajustes.puerto);
    // Those that come at once wait here. The queue that Qt asks for turns them away when everybody arrives for work.
    constexpr int enEspera = 4096;
    ::listen(int(servidor.socketDescriptor()), enEspera);
    if (ajustes.EstaAlDescubierto())
        SendMensajeError(
            tr("Se escucha a otros equipos sin cifrar: quien está en la red puede leer las contraseñas y los "
               "datos de los demás"),
            ZCGestorMensajes::Aviso);
    // Tells the port actually taken, which is the only way to learn it when 0 was asked for.
    GetGestorMensajes()->Send(
        tr("Escuchando en %1, con la hora de %2, puerto %3")
            .arg(servidor.serverAddress().toString(), QString::fromLatin1(QTimeZone::systemTimeZoneId()))
            .arg(servidor.serverPort()));
    return {};
}

int main(int argc, char* argv[])
{
    // Who ends the program with a signal ends its loop, and everything is closed in order behind that.
    sigset_t senales;
    // Blocked before there are other threads, as each new one inherits the mask; a thread that
    // left them open would let a signal end the process at once. signalfd needs them blocked as
    // well. A SIGTERM that comes while the data load waits until the loop runs.
    sigemptyset(&senales);
    sigaddset(&senales, SIGINT);
    sigaddset(&senales, SIGTERM);
    sigaddset(&senales, SIGHUP);
    pthread_sigmask(SIG_BLOCK, &senales, nullptr);

    // Has to come before the first file is made, the lock and the database included.
    umask(077); // accounts, records and digests of passwords are nobody else's business

    rlimit ficheros; // each link is one
    if (!getrlimit(RLIMIT_NOFILE, &ficheros)) {
        // Raises the soft limit to the hard one, which a process may do without special rights. If
        // it fails, the server works with the limit it had.
        ficheros.rlim_cur = ficheros.rlim_max;
        setrlimit(RLIMIT_NOFILE, &ficheros);
    }

    QCoreApplication aplicacion(argc, argv);
    if (QLocale().language() == QLocale::C) // people read and write its dates
        QLocale::setDefault(QLocale(QLocale::Spanish));
    QCoreApplication::setApplicationName(QStringLiteral("zserver"));
    QCoreApplication::setApplicationVersion(QStringLiteral("7.0"));
    RegisterMetaTypes_BasicaLib();

    Ajustes ajustes;
    QString falta = LeeAjustes(aplicacion, ajustes);
    if (!falta.isEmpty())
        return Termina(falta);
    const ZCDiario diario;
    try {
        // Stands before the lock and everything else that touches the folder, so that a damaged
        // copy is reported while it is still as it was found.
        CompruebaSumas(ajustes.carpeta); // of a copy that takes the place of the data
    } catch (const Fallo& danada) {
        return Termina(danada);
    }
    falta = TomaCarpeta(ajustes.carpeta);
    if (!falta.isEmpty())
        return Termina(falta);
    // Only whoever holds the lock gets here: a second server started on the same folder has left
    // before and takes nothing away.
    QuitaSumas(ajustes.carpeta);
    CierraFicheros(ajustes.carpeta);

    // Made before servidor and so destroyed after it: the pointer given to the scripts stays valid
    // as long as the server exists.
    ZCZintraAppServerObjectForScript paraScripts;
    SetAppGlobalForJavaScript(&paraScripts);
    ZCServidor servidor(ajustes.carpeta);
    falta = PreparaDatos(servidor, ajustes);
    if (!falta.isEmpty())
        return Termina(falta);
    if (ajustes.soloRestaura)
        return 0;
    falta = Escucha(servidor, ajustes);
    if (!falta.isEmpty())
        return Termina(falta);

    // Turns signals into something to read, so that they are handled in the event loop like any
    // other event, where locks, memory and Qt may be used freely. In a signal handler hardly
    // anything of that is allowed.
    QSocketNotifier orden(signalfd(-1, &senales, SFD_CLOEXEC), QSocketNotifier::Read);
    QObject::connect(&orden, &QSocketNotifier::activated, &aplicacion, [&] {
        signalfd_siginfo senal;
        if (::read(int(orden.socket()), &senal, sizeof senal) != sizeof senal)
            return;
        // SIGINT and SIGTERM only end the loop. exec() then returns, and the objects of main are
        // destroyed in reverse order, the server before what it uses.
        if (senal.ssi_signo != SIGHUP) {
            QCoreApplication::quit();
            return;
        }
        // A certificate is renewed while everybody works. One that is wrong does not take the place of the old one.
        const QString motivo = LeeCertificado(servidor, ajustes);
        if (!motivo.isEmpty())
            SendMensajeError(tr("Sigue el certificado que había. %1").arg(motivo));
        else if (ajustes.ConTls())
            GetGestorMensajes()->Send(tr("Se ha leído de nuevo el certificado"));
    });
    return aplicacion.exec();
}
