/*
 * Starts the real program and checks how it deals with what it finds on disk, with signals and
 * with connections of several kinds. The tests with a server prepare its files, call Arranca, and
 * then talk to it through the protocol functions or with bare sockets whose answers are compared
 * byte by byte. Every test has its own folder and port, so none depends on another. The database
 * is edited just while the server is down, and Para at the end of a test also checks that it
 * closed in good order.
 */
#include "ServidorReal.h"

#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZUser.h"
#include "server/AlmacenPorCodigo.h"
#include "tests/core/values/Senala.h"

#include <QDir>
#include <QFile>
#include <QNetworkInterface>
#include <QRegularExpression>
#include <QSslCertificate>
#include <QSslSocket>
#include <QTest>

#include <algorithm>
#include <memory>
#include <sys/stat.h>
#include <vector>

/// What the server finds when it starts, and what is asked of it from outside while it runs.
class tst_arranque : public QObject
{
    Q_OBJECT
private slots:
    /// In a container every server is process 1, and its machine has a new name each time.
    void unCierreDeOtroEquipoNoEstorba()
    {
        ServidorReal servidor;
        QVERIFY(servidor.Arranca());
        // A killed server cannot tidy up, so the next start meets the data as a crash would leave
        // them.
        servidor.Mata();
        QFile cierre(servidor.GetPath("datos/zserver.lock"));
        QVERIFY(cierre.open(QIODevice::WriteOnly));
        // There is a process 1 on this machine too, so by its number alone the lock would look
        // held. The other host name is what tells them apart.
        cierre.write("1\nzserver\notro-equipo\n");
        cierre.close();
        QVERIFY(servidor.Arranca());
        QVERIFY(servidor.Para());
    }

    void diceSuVersion()
    {
        QProcess programa;
        programa.start(QCoreApplication::applicationDirPath() + "/zserver", {"--version"});
        QVERIFY(programa.waitForFinished(60000));
        QCOMPARE(programa.exitCode(), 0);
        // The whole standard output is compared, so a log line before the version would fail as
        // well.
        QCOMPARE(programa.readAllStandardOutput(), QByteArray("zserver 7.0\n"));
    }

    /// When work begins all clients come at once. Who finds no place in the queue tries again after a second, then
    /// after two, after four.
    void todosLleganALaVez()
    {
        constexpr int cuantos = 600;
        ServidorReal servidor;
        QVERIFY(servidor.Arranca());
        // It takes nobody meanwhile, however fast it is.
        QVERIFY(Senala(servidor.GetProceso(), SIGSTOP));
        std::vector<std::unique_ptr<QTcpSocket>> clientes;
        for (int i = 0; i < cuantos; ++i) {
            clientes.push_back(std::make_unique<QTcpSocket>());
            clientes.back()->connectToHost("127.0.0.1", servidor.GetPuerto());
        }
        const auto dentro = [&] {
            return std::count_if(clientes.begin(), clientes.end(),
                                 [](const auto& s) { return s->state() == QTcpSocket::ConnectedState; });
        };
        // The kernel completes connections for a listening socket even while its process is
        // stopped, as long as the queue has room. With waits of one, two and four seconds, retries
        // come after 1, 3 and 7 seconds, so the limit of five lets in two of them and not the
        // third.
        QTRY_COMPARE_WITH_TIMEOUT(int(dentro()), cuantos, 5000);
        QVERIFY(Senala(servidor.GetProceso(), SIGCONT));
        for (const auto& s : clientes)
            s->write("ZS00 nadie\n");
        for (const auto& s : clientes) {
            // An answer may arrive in pieces, so reading goes on until its three bytes are there.
            // If the connection closes or nothing comes for a minute, the comparison below fails.
            while (s->bytesAvailable() < 3 && s->waitForReadyRead(60000)) {
            }
            QCOMPARE(s->readAll().toHex(), QByteArray("00000a"));
        }
        QVERIFY(servidor.Para());
    }

    void unRelojAdelantadoNoParaLasTareas()
    {
        ServidorReal servidor;
        ZCGestorEnganchesClient g;
        unsigned short error = 0;
        QString admin;
        ZTarea tarea;
        tarea.m_nombre = "copia";
        // Seven bits, one for each day of the week, so the next run is at most a day away.
        tarea.m_diasSemana = 0x7f;
        QVERIFY(servidor.Arranca());
        QCOMPARE(int(g.RemotoAdminConectar(servidor.GetUrl(), "admin", "secreto", admin)), 0);
        QVERIFY(RemotoAdminAddTarea(servidor.GetUrl(), admin, tarea, &error));
        // Read back for the due time that the server has given it.
        QVERIFY(RemotoAdminGetTarea(servidor.GetUrl(), admin, QString::number(tarea.m_codigo), tarea, &error));
        const QDateTime debida = tarea.m_siguiente;
        QVERIFY(servidor.Para());
        {
            // The block closes the database before the server opens it again. Nine years ahead is
            // what a clock that ran fast would have left; taken as it stands, it would keep the
            // task idle all that time.
            ZCBaseDatos base;
            base.Abre({"QSQLITE", {}, servidor.GetPath("datos/zserver.db"), {}, {}, {}});
            AlmacenPorCodigo<ZTarea> tareas(base, "tareas");
            tareas.Carga();
            QVERIFY(tareas.Cambia(tarea.m_codigo, [](ZTarea& t) { t.m_siguiente = t.m_siguiente.addYears(9); }));
        }
        QVERIFY(servidor.Arranca());
        QCOMPARE(int(g.RemotoAdminConectar(servidor.GetUrl(), "admin", "secreto", admin)), 0);
        const auto siguiente = [&] {
            RemotoAdminGetTarea(servidor.GetUrl(), admin, QString::number(tarea.m_codigo), tarea, &error);
            return tarea.m_siguiente;
        };
        // Each try asks the server again, as the correction may come some time after the start.
        // The extra day allows for a due time that passed during the test and moved on to the next
        // day.
        QTRY_VERIFY_WITH_TIMEOUT(siguiente() <= debida.addDays(1), 30000);
        QVERIFY(servidor.Para());
    }

    void unaBaseDanadaSeLlamaAsi()
    {
        ServidorReal servidor;
        QVERIFY(servidor.Arranca());
        QVERIFY(servidor.Para());
        QFile base(servidor.GetPath("datos/zserver.db"));
        QVERIFY(base.open(QIODevice::ReadWrite));
        // Opening with ReadWrite keeps the rest of the file, so what is lost is its first 4096
        // bytes, which hold the SQLite header.
        base.write(QByteArray(4096, 'x'));
        base.close();
        QVERIFY(!servidor.Arranca());
        // Arranca keeps the lines it has read even when the start fails, so the reason can be
        // looked up here.
        QVERIFY2(servidor.GetInicio().contains("dañada"), qPrintable(servidor.GetInicio()));
    }

    /// Also in a folder that was there before.
    void loQueEscribeNoLoLeeNadieMas()
    {
        ServidorReal servidor;
        // The server inherits this mask, with which new files can be read by everybody. The narrow
        // rights checked below must therefore come from the server. The old mask is put back
        // because it holds for the whole test process.
        const mode_t antes = umask(022);
        QVERIFY(QDir().mkpath(servidor.GetPath("datos/adjuntos")));
        QFile ajustes(servidor.GetPath("datos/zserver.ini"));
        QVERIFY(ajustes.open(QIODevice::WriteOnly));
        ajustes.close();
        QVERIFY(servidor.Arranca());
        umask(antes);
        const QDir datos(servidor.GetPath("datos"));
        const auto suyos = datos.entryInfoList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot);
        // Two entries were made here, so more than three shows that the server has added its own
        // and that the loop has something to check.
        QVERIFY(suyos.size() > 3);
        // In these flags the last two hexadecimal digits are the group and the others. A file with
        // mode 0644 that belongs to this user is 0x6644, which leaves 0x0044 under the mask and
        // fails.
        for (const QFileInfo& fichero : suyos)
            QVERIFY2(!(fichero.permissions() & QFile::Permissions(0x0077)), qPrintable(fichero.fileName()));
        QVERIFY(servidor.Para());
    }

    /// A line for each thing, with its time, and nothing with which its readers could come in.
    void elDiario()
    {
        ServidorReal servidor;
        const QString copias = servidor.GetPath("copias"), peticiones = servidor.GetPath("peticiones");
        QVERIFY(QDir().mkpath(copias) && QDir().mkpath(servidor.GetPath("datos")));
        QFile ajustes(servidor.GetPath("datos/zserver.ini"));
        QVERIFY(ajustes.open(QIODevice::WriteOnly));
        // In the file the key reads 1\nombre, the way QSettings writes the entries of an array. A
        // single backslash here would be a line break.
        ajustes.write("[carpetas]\n1\\nombre=Copias\n1\\ruta=" + copias.toUtf8() + "\n1\\copias=true\n");
        ajustes.close();
        QVERIFY(servidor.Arranca({"--log-requests", peticiones}));

        ZCGestorEnganchesClient g;
        unsigned short error = 0;
        // Arranca has already taken the first lines out of the process, and GetSalida gives just
        // what is new, so the log is put together here from both.
        QString admin, nadie, diario = servidor.GetInicio();
        // The line feed in this password and the vertical tab in the next name would split a line
        // of the log if they were written as they are.
        QVERIFY(g.RemotoAdminConectar(servidor.GetUrl(), "admin", "otra\nmala", nadie) != 0);
        QVERIFY(g.RemotoAdminConectar(servidor.GetUrl(), "no\vestá", "secreto", nadie) != 0);
        QCOMPARE(int(g.RemotoAdminConectar(servidor.GetUrl(), "admin", "secreto", admin)), 0);
        ZUser eva;
        eva.setName("eva");
        eva.SetPassword("suya");
        QVERIFY(RemotoAdminAddUsuario(servidor.GetUrl(), admin, eva, &error));
        // Both tasks run once and have a date in the past, so they are due at once. The second
        // names a folder that the settings do not have and must fail, while the copy of the first
        // must be made.
        for (const char* destino : {"", "no hay"}) {
            ZTarea tarea;
            tarea.m_nombre = QString("copia en [%1]").arg(destino);
            tarea.m_tipo = ZTarea::CopiaCompleta;
            tarea.m_plan = ZTarea::UnaSolaVez;
            tarea.m_fecha = QDate(2020, 1, 1);
            tarea.m_texto2 = destino;
            QVERIFY(RemotoAdminAddTarea(servidor.GetUrl(), admin, tarea, &error));
        }
        const char* const dichos[] = {
            "Escuchando en",         "La cuenta \"admin\" no entra desde 127.0.0.1",
            "La cuenta \"no est",    "Empieza la copia",
            "La copia está hecha: ", "La tarea copia en [no hay] ha fallado",
        };
        // The condition is evaluated at every try and adds the new output to diario, so a text
        // that came early is still found when its turn comes.
        for (const char* dicho : dichos)
            QTRY_VERIFY2_WITH_TIMEOUT((diario += servidor.GetSalida()).contains(dicho), qPrintable(diario), 30000);
        // A time and then something that is not blank. The rest of a line that was split would
        // have no time and fail here.
        static const QRegularExpression linea("^\\d{4}-\\d\\d-\\d\\d \\d\\d:\\d\\d:\\d\\d \\S.*$");
        for (const QString& suya : diario.split('\n', Qt::SkipEmptyParts))
            QVERIFY2(linea.match(suya).hasMatch(), qPrintable(suya));

        QFile registro(peticiones);
        QVERIFY(registro.open(QIODevice::ReadOnly));
        const QByteArray bytes = registro.readAll();
        // First it must be certain that requests were written down, with stars in place of what is
        // private. In an empty file the search below would find nothing and prove nothing.
        QVERIFY(bytes.contains("ZA00 *\n") && bytes.contains("ZA04 ********"));
        const QString suya = QString::fromLatin1(EncriptaPassword("suya"));
        // The password as UTF-16, without its first and its last byte. For the letters ABC that
        // leaves 00 42 00 43, which occurs both in 41 00 42 00 43 00 and in 00 41 00 42 00 43, so
        // either byte order is found.
        const QByteArray ancha(reinterpret_cast<const char*>(suya.utf16()) + 1, 2 * suya.size() - 2);
        for (const QByteArray& secreto :
             {EncriptaPassword("secreto"), EncriptaPassword("otra\nmala"), admin.toLatin1(), suya.toLatin1(), ancha})
            QVERIFY(!bytes.contains(secreto));

        // The same thousands of times would fill a disk.
        for (int i = 0; i < 13; ++i)
            QVERIFY(g.RemotoAdminConectar(servidor.GetUrl(), "fantasma", "boo", nadie) != 0);
        QVERIFY(servidor.Para());
        diario = servidor.GetSalida();
        // Of thirteen refusals ten have a line of their own and one more line sums up the rest: 10
        // + 1 = 11 mentions, and 13 - 10 = 3 in the summary. It is counted after Para, when
        // nothing more can be added.
        QCOMPARE(diario.count("\"fantasma\""), 11);
        QVERIFY2(diario.contains("(otras 3 veces)"), qPrintable(diario));
    }

    void losAjustesDicenDondeEscucha()
    {
        ServidorReal servidor;
        const QString ajustes = servidor.GetPath("datos/zserver.ini");
        // Writes the file anew each time, so a setting from an earlier step does not linger in the
        // next.
        const auto pon = [&](const QByteArray& texto) {
            QFile fichero(ajustes);
            return QDir().mkpath(servidor.GetPath("datos")) && fichero.open(QIODevice::WriteOnly) &&
                   fichero.write("[red]\n" + texto) > 0;
        };
        // Without a certificate others come in only when somebody has said so, and the log tells it.
        QVERIFY(pon("direccion=0.0.0.0\n"));
        // Arranca passes on the output of a failed start as a warning. The test also fails if that
        // warning does not come, so the refusal has to name the setting that would allow it.
        QTest::ignoreMessage(QtWarningMsg, QRegularExpression("sin_cifrar=true"));
        QVERIFY(!servidor.Arranca());
        QVERIFY(pon("direccion=0.0.0.0\nsin_cifrar=true\n"));
        QVERIFY(servidor.Arranca());
        QVERIFY(servidor.GetInicio().contains("sin cifrar"));
        QVERIFY(servidor.Para());

        const QString certificado = servidor.GetPath("datos/c.pem"), clave = servidor.GetPath("datos/k.pem");
        QCOMPARE(QProcess::execute("openssl", {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "2", "-subj",
                                               "/CN=ajustes", "-keyout", clave, "-out", certificado}),
                 0);
        // The address is one reserved for documentation and the port is not that of this test, so
        // the server could not be reached if these won. The two file names are relative and must
        // be found in the data folder.
        QVERIFY(pon("direccion=192.0.2.99\npuerto=1\ncertificado=c.pem\nclave=k.pem\n"));
        qputenv("http_proxy", "socks5://127.0.0.1:1");                  // is for web pages
        const bool arranca = servidor.Arranca({"--listen", "0.0.0.0"}); // the command line wins
        qunsetenv("http_proxy");
        QVERIFY(arranca);
        QVERIFY(!servidor.GetInicio().contains("sin cifrar"));

        // From another machine a password comes encrypted or not at all.
        QHostAddress fuera;
        // A connection to such an address also comes from it, so the server sees a client that is
        // not local, though both are on one machine.
        for (const QHostAddress& suya : QNetworkInterface::allAddresses())
            if (!suya.isLoopback() && suya.protocol() == QAbstractSocket::IPv4Protocol)
                fuera = suya;
        if (fuera.isNull())
            QSKIP("this machine has no address but its own");
        // Serves all three sockets, because a QSslSocket opened with connectToHost works as a
        // plain TCP socket.
        const auto entra = [&](QSslSocket& s) {
            s.write("ZA37 admin " + EncriptaPassword("secreto") + '\n');
            while (s.bytesAvailable() < 3 && s.waitForReadyRead(30000)) {
            }
            return s.readAll().toHex();
        };
        QSslSocket llano, cifrado, deCasa;
        llano.connectToHost(fuera, servidor.GetPuerto());
        QVERIFY(llano.waitForConnected());
        QCOMPARE(entra(llano), QByteArray("00000b"));
        // The certificate is signed by itself, so no authority could confirm it.
        cifrado.setPeerVerifyMode(QSslSocket::VerifyNone);
        cifrado.connectToHostEncrypted(fuera.toString(), servidor.GetPuerto());
        QVERIFY(cifrado.waitForEncrypted(30000));
        QCOMPARE(entra(cifrado), QByteArray("010037"));
        deCasa.connectToHost("127.0.0.1", servidor.GetPuerto());
        QVERIFY(deCasa.waitForConnected());
        QCOMPARE(entra(deCasa), QByteArray("010037"));
        QVERIFY(servidor.Para());
    }

    void elCertificadoSeRenuevaSinParar()
    {
        ServidorReal servidor;
        const QString certificado = servidor.GetPath("certificado.pem"), clave = servidor.GetPath("clave.pem");
        // Writes over the same two paths that the server was given. The common name is what tells
        // the old certificate from the new one.
        const auto renueva = [&](const QString& nombre) {
            return QProcess::execute("openssl", {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "2", "-subj",
                                                 "/CN=" + nombre, "-keyout", clave, "-out", certificado}) == 0;
        };
        // Connects afresh each time, because a connection keeps the certificate of its handshake.
        const auto presenta = [&] {
            QSslSocket s;
            s.setPeerVerifyMode(QSslSocket::VerifyNone);
            s.connectToHostEncrypted("127.0.0.1", servidor.GetPuerto());
            return s.waitForEncrypted(30000) ? s.peerCertificate().subjectInfo(QSslCertificate::CommonName).value(0)
                                             : QString();
        };
        QVERIFY(renueva("viejo"));
        QVERIFY(servidor.Arranca({"--certificate", certificado, "--key", clave}));
        QCOMPARE(presenta(), QString("viejo"));
        QVERIFY(renueva("nuevo"));
        QVERIFY(Senala(servidor.GetProceso(), SIGHUP));
        // The signal is handled some time after it is sent, so the question is repeated.
        QTRY_COMPARE_WITH_TIMEOUT(presenta(), QString("nuevo"), 30000);
        QVERIFY(QFile::remove(certificado)); // and one that is not there changes nothing
        // Throws away what was said so far, so that the text awaited below belongs to the second
        // signal.
        servidor.GetSalida();
        QVERIFY(Senala(servidor.GetProceso(), SIGHUP));
        QString salida;
        QTRY_VERIFY_WITH_TIMEOUT((salida += servidor.GetSalida()).contains("Sigue el certificado"), 30000);
        QCOMPARE(presenta(), QString("nuevo"));
        QVERIFY(servidor.Para());
    }
};

// Needs no display, but does create the QCoreApplication that applicationDirPath relies on to find
// the server.
QTEST_GUILESS_MAIN(tst_arranque)
#include "tst_arranque.moc"
