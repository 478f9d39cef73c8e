/*
 * Decides by lock files in one folder who runs the zserver process and who joins it. The
 * constructor either takes muestra.lock, gets the password and starts the server, or comes in as a
 * guest with a lock of its own and the address in servidor.url. The owner publishes that address
 * only in Abre, so guests wait until then. The destructor goes the other way: it removes the
 * address, waits for the guests' locks and then stops the process.
 */
#include "examples/ribera/ServidorLocal.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/values/Reemplaza.h"
#include "core/values/SitioEnDisco.h"

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QSaveFile>
#include <QSocketNotifier>
#include <QTcpServer>
#include <QTextStream>
#include <QThread>

#include <csignal>
#include <sys/prctl.h>
#include <sys/signalfd.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

static const auto ficheroUrl = QStringLiteral("servidor.url");
// Stays behind when the server stops, unlike the address, so that the next start can ask for the
// same port.
static const auto ficheroPuerto = QStringLiteral("puerto");

// Arranca blocks this set and EsperaOrden reads it through signalfd, which receives only signals
// that are blocked; both must use the same one.
static sigset_t Senales()
{
    sigset_t senales;
    sigemptyset(&senales);
    sigaddset(&senales, SIGINT);
    sigaddset(&senales, SIGTERM);
    sigaddset(&senales, SIGHUP); // who closes the terminal may still be asked about what he has typed
    return senales;
}

/// To whoever looks at the terminal while nothing happens.
static void Dice(const QString& texto) { QTextStream(stdout) << texto << Qt::endl; }

ServidorLocal::ServidorLocal(const QString& carpeta, const QString& puerto, const QStringList& opciones)
    : m_carpeta(carpeta), m_anfitrion(m_carpeta.filePath(QStringLiteral("muestra.lock"))),
      m_turno(m_carpeta.filePath(QStringLiteral("turno.lock")))
{
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
    // Comes before mkpath and passes on to the server process, so new folders get at most mode 700
    // and new files 600.
    umask(077); // what lies in the folder is nobody else's business
    const QString otra = QStringLiteral(" Elija otra con --data DIR.");
    if (!QDir().mkpath(carpeta) || !QFileInfo(carpeta).isWritable())
        throw Aviso{QStringLiteral("No se puede escribir en la carpeta %1.").arg(carpeta) + otra};
    constexpr int megas = 100;
    if (GetSitioEnDisco(carpeta) < qint64(megas) << 20)
        throw Aviso{QStringLiteral("En el disco de %1 quedan menos de %2 MB. Haga sitio.").arg(carpeta).arg(megas) +
                    otra};

    // By default QLockFile may take a lock for abandoned after 30 seconds. These are held as long
    // as somebody works, so age must not count.
    m_anfitrion.setStaleLockTime(0);
    m_turno.setStaleLockTime(0);
    // Who is first may still be making the solution.
    QDeadlineTimer aviso(500);
    // Every 100 ms it tries to be the owner and, failing that, a guest, for up to three minutes.
    // Entra fails until the owner has called Abre; if the owner ends before that, tryLock succeeds
    // and this process takes over.
    for (QDeadlineTimer plazo(180000); !m_anfitrion.tryLock(0); QThread::msleep(100)) {
        if (Entra())
            return;
        if (aviso.hasExpired()) {
            Dice(QStringLiteral("Otra muestra está preparando esta carpeta, o espera a que se cierren las ventanas "
                                "que aún trabajan con ella. Se sigue en cuanto acabe."));
            // Never expires again, so the notice appears once.
            aviso = QDeadlineTimer(QDeadlineTimer::Forever);
        }
        if (plazo.hasExpired())
            throw Aviso{QStringLiteral("Otra muestra prepara la carpeta %1 y no acaba. Espere a que termine, o párela.")
                            .arg(carpeta) +
                        otra};
    }
    QFile::remove(m_carpeta.filePath(ficheroUrl)); // of one that could not say goodbye
    LeePassword();
    Arranca(puerto, opciones);
}

ServidorLocal::~ServidorLocal()
{
    if (!EsPropio())
        return;
    // Nobody comes in any more; who is there may finish.
    bool avisado = false;
    // Must precede the listing: a guest that locks too late to be listed no longer finds the
    // address and gives up.
    QFile::remove(m_carpeta.filePath(ficheroUrl));
    for (const QString& invitado : m_carpeta.entryList({QStringLiteral("invitado-*.lock")}, QDir::Files)) {
        QLockFile cierre(m_carpeta.filePath(invitado));
        cierre.setStaleLockTime(0);
        if (!cierre.tryLock(0) && !std::exchange(avisado, true))
            Dice(QStringLiteral("Otra ventana trabaja todavía con este servidor. Se parará cuando se cierre."));
        // Waits without limit for a guest still at work. The lock of a process that has died is
        // taken over at once.
        if (!cierre.isLocked())
            cierre.lock();
    }
    m_proceso.terminate();
    if (!m_proceso.waitForFinished(60000))
        m_proceso.kill();
}

// The permissions are set while QSaveFile still writes to its temporary file, so the password
// never lies under its final name with wider ones.
void ServidorLocal::GuardaPassword(const QByteArray& password) const
{
    QSaveFile fichero(GetFicheroPassword());
    if (!fichero.open(QIODevice::WriteOnly) || fichero.write(password + '\n') < 0 ||
        !fichero.setPermissions(QFile::ReadOwner | QFile::WriteOwner) || !Reemplaza(fichero))
        throw Aviso{QStringLiteral("No se puede escribir %1: %2.").arg(fichero.fileName(), fichero.errorString())};
}

void ServidorLocal::LeePassword()
{
    m_acceso.usuario = QStringLiteral("admin");
    QFile fichero(GetFicheroPassword());
    if (!fichero.exists()) {
        // Leaves out l, o, I, O, 0 and 1, which are easily confused when read. The 1 taken from
        // sizeof below is the closing null, so the index runs from 0 to 55.
        static const char letras[] = "abcdefghijkmnpqrstuvwxyzABCDEFGHJKLMNPQRSTUVWXYZ23456789";
        QByteArray nueva;
        for (int i = 0; i < 24; ++i)
            nueva += letras[QRandomGenerator::system()->bounded(int(sizeof letras) - 1)];
        GuardaPassword(nueva);
    }
    if (!fichero.open(QIODevice::ReadOnly))
        throw Aviso{QStringLiteral("No se puede leer %1: %2.").arg(fichero.fileName(), fichero.errorString())};
    m_acceso.password = QString::fromUtf8(fichero.readLine()).trimmed();
}

// Tries the password with a real login and leaves at once. It asks only when the password was the
// error and standard input is a terminal, and saves the answer only after the server has accepted
// it.
void ServidorLocal::CompruebaPassword()
{
    QString sesion;
    const auto entra = [&] {
        return GetGestorEnganchesClient()->RemotoRunConectar(m_acceso.url, m_acceso.usuario, m_acceso.password, sesion);
    };
    unsigned short error = entra();
    if (error == ErrorZatp::errorUsuarioPassword && isatty(STDIN_FILENO)) {
        m_acceso.password = QString::fromUtf8(::getpass("La contraseña de la muestra ha cambiado. Escriba la nueva: "));
        error = entra();
        if (!error)
            GuardaPassword(m_acceso.password.toUtf8());
    }
    Exige(error, QStringLiteral("No se puede entrar en el servidor"));
    GetGestorEnganchesClient()->RemotoRunDesconectar(m_acceso.url, sesion, false);
}

/// As a guest. The lock comes first: who wants to stop the server sees it, or we do not see the server.
bool ServidorLocal::Entra()
{
    // The process number gives each guest a file of its own. On a false return the lock goes with
    // this pointer; on success m_invitado keeps it for the life of the object, and the owner's
    // destructor waits for it.
    auto cierre = std::make_unique<QLockFile>(
        m_carpeta.filePath(QStringLiteral("invitado-%1.lock").arg(QCoreApplication::applicationPid())));
    QFile url(m_carpeta.filePath(ficheroUrl));
    if (!cierre->tryLock(0) || !url.open(QIODevice::ReadOnly))
        return false;
    LeePassword();
    m_acceso.url = QString::fromLatin1(url.readLine()).trimmed();
    m_invitado = std::move(cierre);
    return true;
}

void ServidorLocal::Proceso::setupChildProcess()
{
    setpgid(0, 0);                    // Ctrl+C is for us: others may still work with the server
    prctl(PR_SET_PDEATHSIG, SIGTERM); // but it goes when we do, however that happens
}

/// By it the programs know their server again. A free one if somebody else has it: the server that was here before has
/// ended.
static QString GetPuertoDeSiempre(const QDir& carpeta)
{
    // A missing or unreadable file gives 0, with which listen takes any free port. The trial
    // server is a temporary and has let go of the port before zserver starts.
    QFile fichero(carpeta.filePath(ficheroPuerto));
    const quint16 puerto = fichero.open(QIODevice::ReadOnly) ? fichero.readLine().trimmed().toUShort() : 0;
    return QString::number(QTcpServer().listen(QHostAddress::LocalHost, puerto) ? puerto : 0);
}

void ServidorLocal::Arranca(const QString& puerto, const QStringList& opciones)
{
    // Whoever ends us with a signal has the server stopped in order.
    const sigset_t senales = Senales();
    // From here on a signal stays pending instead of ending the program, until EsperaOrden reads
    // it.
    pthread_sigmask(SIG_BLOCK, &senales, nullptr);

    QFile registro(m_carpeta.filePath(QStringLiteral("servidor.log")));
    m_proceso.setProcessChannelMode(QProcess::MergedChannels);
    // Truncates the old log by default, so the loop below cannot find the port of an earlier run.
    m_proceso.setStandardOutputFile(registro.fileName());
    m_proceso.start(QCoreApplication::applicationDirPath() + QStringLiteral("/zserver"),
                    QStringList{QStringLiteral("--data"), m_carpeta.filePath(QStringLiteral("servidor")),
                                QStringLiteral("--port"), puerto.isEmpty() ? GetPuertoDeSiempre(m_carpeta) : puerto,
                                QStringLiteral("--password-file"), GetFicheroPassword()} +
                        opciones);
    // It tells its port when it is ready.
    static const QRegularExpression escucha(QStringLiteral(", puerto (\\d+)\n"));
    QString dicho;
    QRegularExpressionMatch puesto;
    // The pattern asks for the line break, so a half-written 41 of 41234 is not taken for the
    // port. Each readAll goes on where the last one ended, and dicho gathers the pieces.
    while (!(puesto = escucha.match(dicho)).hasMatch()) {
        // Asked before the log is read, so the last words of a server that has ended are still in
        // the message.
        const bool acabado = m_proceso.waitForFinished(20) || m_proceso.state() == QProcess::NotRunning;
        if (registro.isOpen() || registro.open(QIODevice::ReadOnly))
            dicho += QString::fromLocal8Bit(registro.readAll());
        if (acabado)
            throw Aviso{QStringLiteral("El servidor no arranca. %1")
                            .arg(!dicho.isEmpty() ? dicho
                                 : m_proceso.error() == QProcess::FailedToStart
                                     ? m_proceso.errorString()
                                     : QStringLiteral("No ha podido escribir por qué: mire si el disco está lleno."))};
    }
    m_acceso.url = QStringLiteral("zatp://127.0.0.1:%1").arg(puesto.captured(1));
}

static void EscribeLinea(const QString& ruta, const QString& linea)
{
    QSaveFile fichero(ruta);
    if (!fichero.open(QIODevice::WriteOnly) || fichero.write(linea.toLatin1() + '\n') < 0 || !Reemplaza(fichero))
        throw Aviso{QStringLiteral("No se puede escribir %1: %2.").arg(fichero.fileName(), fichero.errorString())};
}

void ServidorLocal::Abre()
{
    if (!EsPropio())
        return;
    EscribeLinea(m_carpeta.filePath(ficheroPuerto), m_acceso.url.section(QLatin1Char(':'), -1));
    EscribeLinea(m_carpeta.filePath(ficheroUrl), m_acceso.url);
}

QLockFile& ServidorLocal::EsperaTurno()
{
    // Waits without limit. Unlock it before asking again from the same object, or it waits for
    // itself.
    m_turno.lock();
    return m_turno;
}

bool ServidorLocal::EsperaOrden()
{
    const sigset_t senales = Senales();
    QSocketNotifier orden(signalfd(-1, &senales, SFD_CLOEXEC), QSocketNotifier::Read);
    QObject::connect(&orden, &QSocketNotifier::activated, qApp, [] { QCoreApplication::exit(0); });
    QObject::connect(&m_proceso, QOverload<int, QProcess::ExitStatus>::of(&QProcess::finished), qApp,
                     [] { QCoreApplication::exit(1); });
    // The state is checked first because a process that has already ended would not send finished
    // again, and the loop would never return. A guest has no process and gets false at once.
    return m_proceso.state() == QProcess::Running && QCoreApplication::exec() == 0;
}
