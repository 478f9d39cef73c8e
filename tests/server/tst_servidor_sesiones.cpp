/*
 * Tests the server from the outside, with proper logins, hand-written bytes, TLS, rubbish and
 * crowds of silent links, and its table of sessions directly within the test process. Answers to
 * hand-written requests are read as three bytes, where a refusal is two zeros and the error code.
 * Most slots share one server and its accounts, so the slot that locks the administrator out has
 * to be the last. Slots that limit the server or expect it not to start use a process of their
 * own.
 */
#include "ServidorReal.h"

#include "core/protocol/ComandosZatp.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZUser.h"
#include "core/script/ZSysInfo.h"
#include "core/values/ErroresZatp.h"
#include "server/Rechazo.h"
#include "server/ZCSesiones.h"

#include <QRandomGenerator>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QSslSocket>
#include <QTest>

#include <atomic>
#include <memory>
#include <thread>

/// Logins of all groups, bytes written by hand, and clients that do not keep to the protocol.
class tst_servidor_sesiones : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        const QString certificado = servidor.GetPath("certificado.pem");
        const QString clave = servidor.GetPath("clave.pem");
        // A self-signed certificate with an unencrypted key, so nothing asks for a passphrase. The
        // slots about TLS and about failing starts use the same files.
        QCOMPARE(QProcess::execute("openssl", {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "2", "-subj",
                                               "/CN=localhost", "-keyout", clave, "-out", certificado}),
                 0);
        QVERIFY(servidor.Arranca({"--certificate", certificado, "--key", clave}));
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    void cadaGrupoAbreYCierraSesion()
    {
        const QString url = servidor.GetUrl();
        QString enganche;
        QList<ZCSitio*> sitios;
        // A wrong password and an unknown user get the same answer, so it does not tell which
        // names exist.
        QCOMPARE(g.RemotoRunConectar(url, "admin", "otra", enganche), ErrorZatp::errorUsuarioPassword);
        QCOMPARE(g.RemotoRunConectar(url, "nadie", "secreto", enganche), ErrorZatp::errorUsuarioPassword);
        QCOMPARE(g.RemotoRunConectar(url, "admin", "secreto", enganche), ErrorZatp::OK);
        QCOMPARE(RemotoRunIsEngancheActivo(url, enganche), ErrorZatp::OK);
        ZUser usuario;
        QVERIFY(RemotoRunGetCurrentUser(url, enganche, usuario));
        QCOMPARE(usuario.m_nombre, QString("admin"));
        QVERIFY(usuario.m_password.isEmpty());
        QCOMPARE(g.RemotoRunDesconectar(url, enganche, false), ErrorZatp::OK);
        // Once closed, the session is as unknown as one that never was.
        QCOMPARE(RemotoRunIsEngancheActivo(url, enganche), ErrorZatp::errorTestigoEnganche);

        QCOMPARE(g.RemotoDevConectar(url, "admin", "secreto", enganche, sitios), ErrorZatp::OK);
        // A session belongs to the group it was opened for: a valid one for development does not
        // count as one for running.
        QCOMPARE(RemotoRunIsEngancheActivo(url, enganche), ErrorZatp::errorTestigoEnganche);
        QCOMPARE(g.RemotoDevDesconectar(url, enganche, false), ErrorZatp::OK);
        QCOMPARE(g.RemotoAdminConectar(url, "admin", "secreto", enganche), ErrorZatp::OK);
        QCOMPARE(g.RemotoAdminDesconectar(url, enganche, false), ErrorZatp::OK);
        QCOMPARE(g.RemotoDiscoConectar(url, "admin", "secreto", enganche), ErrorZatp::OK);
        QCOMPARE(g.RemotoDiscoDesconectar(url, enganche, false), ErrorZatp::OK);
    }

    /// So nobody seems to be at work who has gone; what the server does for him goes on.
    void quienSaleCierraLoSuyo()
    {
        ZCSesiones sesiones;
        // datos and proceso both hang from raiz, and the last argument is all that sets them
        // apart. It lets proceso outlive the farewell, while otra survives because it does not
        // belong to raiz.
        const Sesion raiz = sesiones.Abre(ZCSesion::Run, 1, {}), datos = sesiones.Abre(ZCSesion::Run, 1, {}, raiz),
                     proceso = sesiones.Abre(ZCSesion::Run, 1, {}, raiz, true),
                     otra = sesiones.Abre(ZCSesion::Run, 1, {});
        sesiones.Despide(raiz);
        QVERIFY(raiz->cerrada && datos->cerrada);
        QVERIFY(!proceso->cerrada && !otra->cerrada);
    }

    /// One login leaves others room to read.
    void lasBusquedasDeUnoEsperanSuTurno()
    {
        ZCSesiones sesiones;
        const Sesion raiz = sesiones.Abre(ZCSesion::Run, 1, {}), datos = sesiones.Abre(ZCSesion::Run, 1, {}, raiz),
                     otra = sesiones.Abre(ZCSesion::Run, 1, {});
        std::vector<std::unique_ptr<BusquedaEnMano>> enMano;
        // Takes all 16 places of one login, half through the root session and half through its
        // child, which shows that both draw on the same count.
        for (int i = 0; i < 16; ++i)
            enMano.push_back(std::make_unique<BusquedaEnMano>(i % 2 ? raiz : datos, -1));
        // Another login gets its place at once although the first has none left; if the count were
        // common to all, this line would block.
        const BusquedaEnMano suya(otra, -1);
        std::atomic<int> hechas{0}, rechazadas{0};
        // Runs in a thread because the constructor waits for a place. It ends in one of two ways:
        // with the search counted as done, or with Rechazo.
        const auto busca = [&] {
            try {
                const BusquedaEnMano una(datos, -1);
                ++hechas;
            } catch (const Rechazo&) {
                ++rechazadas;
            }
        };
        std::thread espera(busca);
        // The seventeenth search must still be waiting. Giving back one place, which was taken
        // through raiz, lets it go on through datos.
        QTest::qWait(100);
        QCOMPARE(int(hechas), 0);
        enMano.pop_back();
        espera.join();
        QCOMPARE(int(hechas), 1);
        // The finished thread has given its place back, so 15 are taken and this one fills the
        // login again. Without the join before it, this line could itself wait.
        enMano.push_back(std::make_unique<BusquedaEnMano>(raiz, -1));
        std::thread enVano(busca);
        // Closing the session must wake a search that waits for a place and turn it away;
        // otherwise the join would never return.
        sesiones.Cierra(datos);
        enVano.join();
        QCOMPARE(int(rechazadas), 1);
    }

    void bytesEscritosAMano()
    {
        QTcpSocket s;
        s.connectToHost("127.0.0.1", servidor.GetPuerto());
        QVERIFY(s.waitForConnected());
        // Two requests in one piece; the second is no command.
        s.write("ZA37 admin e5e9fa1ba31ecd1ae84f75caaa474f3a663f05f4\nZR2d no\n");
        // TCP may deliver an answer in pieces, so this reads on until n bytes are there or the
        // link ends. A short result then fails the comparison.
        const auto recibe = [&s](int n) {
            while (s.bytesAvailable() < n && s.waitForReadyRead(60000)) {
            }
            return s.read(n).toHex();
        };
        // The answers come in the order of the requests. After the refusal 0a the link goes on and
        // takes another request; after 03, for a command number that does not exist, the server
        // closes it.
        QCOMPARE(recibe(3), QByteArray("000005"));
        QCOMPARE(recibe(3), QByteArray("00000a"));
        s.write("ZRff x\n");
        QCOMPARE(recibe(3), QByteArray("000003"));
        QVERIFY(s.state() == QTcpSocket::UnconnectedState || s.waitForDisconnected(60000));
    }

    /// Every command, asked with every kind of session that must not do it.
    void nadieHaceLoQueNoDebe()
    {
        const QString url = servidor.GetUrl();
        unsigned short error = 0;
        QString admin;
        QCOMPARE(g.RemotoAdminConectar(url, "admin", "secreto", admin), ErrorZatp::OK);
        ZUser eva; // without any rights
        eva.setName("eva");
        eva.SetPassword("suya");
        QVERIFY(RemotoAdminAddUsuario(url, admin, eva, &error));
        enum { Nadie, Run, Dev, Admin, Disco, Tipos };
        // The first entry is a word that was never a session; the others are filled with eva's
        // sessions, so the index is also the kind of session.
        QString sesiones[Tipos] = {"nadie"};
        QList<ZCSitio*> sitios;
        QCOMPARE(g.RemotoRunConectar(url, "eva", "suya", sesiones[Run]), ErrorZatp::OK);
        QCOMPARE(g.RemotoDevConectar(url, "eva", "suya", sesiones[Dev], sitios), ErrorZatp::OK);
        QCOMPARE(g.RemotoAdminConectar(url, "eva", "suya", sesiones[Admin]), ErrorZatp::OK);
        QCOMPARE(g.RemotoDiscoConectar(url, "eva", "suya", sesiones[Disco]), ErrorZatp::OK);

        // Numbers of commands within their group: here those of administration that eva is
        // refused, and next those of running that need no data instance. A new command of either
        // sort has to be entered here, or the expected code will be wrong.
        const QSet<int> deAdministrador = {4, 5, 6, 7, 12, 13, 14, 15, 16, 25, 29, 53, 54, 58, 59, 60, 61};
        const QSet<int> sinInstancia = {3, 4, 5, 6, 7, 25, 26, 27, 37, 45, 47, 48, 49, 50, 58, 59, 60, 61, 62};
        const QByteArray ceros(200, '\0');
        QByteArray equipo; // what a login tells of the client's machine
        QDataStream flujo(&equipo, QIODevice::WriteOnly);
        flujo.setVersion(VersionFlujo);
        // Room for the length, which is filled in below once the size is known. QDataStream writes
        // the high byte first, so the low one is at index 3: 40 bytes after it would give 00 00 00
        // 28. One byte is enough only up to 255.
        flujo << quint32(0);
        ZSysInfo().SaveBinary(flujo);
        equipo[3] = char(equipo.size() - 4);
        int pedidas = 0;
        for (int grupo : {GrupoRun, GrupoDev, GrupoAdmin, GrupoDisco, GrupoSys})
            for (int comando = 0; GetComandoZatp(grupo, comando); ++comando)
                for (int tipo = Nadie; tipo < Tipos; ++tipo) {
                    const bool conSesion = GetComandoZatp(grupo, comando)->enganche;
                    // The kind of session that suits the group. For administration and system it
                    // is whatever kind is being tried, so these commands are expected to fail only
                    // without a session or, for administration, when they are in the set above.
                    const int suya = grupo == GrupoRun     ? Run
                                     : grupo == GrupoDev   ? Dev
                                     : grupo == GrupoDisco ? Disco
                                                           : tipo;
                    int esperado = ErrorZatp::errorTestigoEnganche;
                    // A command that takes no session is asked once; the other rounds would only
                    // repeat it.
                    if (!conSesion && tipo != Nadie)
                        continue;
                    if (!conSesion)
                        esperado = ErrorZatp::errorUsuarioPassword;
                    else if (tipo != Nadie && grupo == GrupoAdmin && deAdministrador.contains(comando))
                        esperado = ErrorZatp::errorNoAutorizado;
                    else if (tipo == Run && grupo == GrupoRun && !sinInstancia.contains(comando))
                        esperado = ErrorZatp::errorInstanciaDesconocida;
                    else if (tipo != Nadie &&
                             (tipo == suya || (grupo == GrupoDisco && comando != ComDisco::Desconectar) ||
                              (grupo == GrupoRun &&
                               (comando == ComRun::GetInstanciasDatos || comando == ComRun::GetInstanciasApp))))
                        continue; // he may: folders, and what his account may run, are for every session
                    // Group letter, two hexadecimal digits, session and filler values: command 45
                    // of the run group begins with ZR2d. For commands without a session the same
                    // places are read as name and password, and so the login fails.
                    const QByteArray linea = QByteArray("Z") + GetLetraGrupoZatp(grupo) +
                                             QByteArray::number(comando, 16).rightJustified(2, '0') + ' ' +
                                             sesiones[tipo].toLatin1() + " 1 1 1 1 1\n";
                    QTcpSocket s;
                    s.connectToHost("127.0.0.1", servidor.GetPuerto());
                    QVERIFY(s.waitForConnected());
                    // The zeros stand for whatever the command reads after its line, so that a
                    // refusal does not hang on missing bytes. Logins get the description of the
                    // machine instead.
                    s.write(linea +
                            (conSesion || (grupo == GrupoRun && comando == ComRun::RunFuncionRemota) ? ceros : equipo));
                    while (s.bytesAvailable() < 3 && s.waitForReadyRead(60000)) {
                    }
                    const QByteArray respuesta = s.read(3);
                    if (respuesta == QByteArray("\0\0\4", 3)) // no command of this server
                        continue;
                    QVERIFY2(respuesta == QByteArray("\0\0", 2) + char(esperado),
                             (linea + respuesta.toHex()).constData());
                    ++pedidas;
                }
        // Guards against a loop that skips nearly everything and so passes without having tested.
        QVERIFY(pedidas > 400);
    }

    void llanoYTlsPorElMismoPuerto()
    {
        QSslSocket s;
        // Nobody vouches for the self-signed certificate, so the client must not insist on
        // checking it. The server tells TLS from plain text on the same port, and the answer is
        // the one that plain text gets.
        s.setPeerVerifyMode(QSslSocket::VerifyNone);
        s.connectToHostEncrypted("127.0.0.1", servidor.GetPuerto());
        QVERIFY(s.waitForEncrypted(60000));
        s.write("ZR2d no\n");
        while (s.bytesAvailable() < 3 && s.waitForReadyRead(60000)) {
        }
        QCOMPARE(s.readAll().toHex(), QByteArray("00000a"));
    }

    void quienMandaBasuraSoloSePerjudicaASiMismo()
    {
        QRandomGenerator azar(20);
        QList<QTcpSocket*> mudos; // these claim 4 GiB and say no more
        for (int i = 0; i < 300; ++i) {
            auto* s = new QTcpSocket(this);
            s->connectToHost("127.0.0.1", servidor.GetPuerto());
            QVERIFY(s->waitForConnected());
            // Three sorts by turns: for i % 3 == 0 random bytes alone, for 1 a login line followed
            // by random bytes, and for 2 a login line followed by four bytes ff as a length.
            QByteArray peticion = i % 3 ? "ZR00 admin x\n" : QByteArray();
            if (i % 3 == 2)
                peticion += "\xff\xff\xff\xff";
            for (int n = azar.bounded(200); n > 0 && i % 3 != 2; --n)
                peticion += char(azar.generate());
            s->write(peticion);
            s->waitForBytesWritten();
            // Keeps ten links open, i = 2, 32 and so on up to 272, all of the sort with the huge
            // length. The login below has to work while the server still waits for them.
            if (i % 30 == 2)
                mudos.append(s);
            else
                delete s;
        }
        QString enganche;
        QCOMPARE(g.RemotoRunConectar(servidor.GetUrl(), "admin", "secreto", enganche), ErrorZatp::OK);
        qDeleteAll(mudos);
    }

    /// More links than the server has room for, of people who say nothing, or ask and never read.
    void quienNoDiceNadaHaceSitio()
    {
        ServidorReal otro;
        QVERIFY(otro.Arranca());
        // Set after the start, on a server of its own: 400 links cannot fit into 200 open files,
        // so the server has to drop some.
        otro.LimitaFicheros(200);
        QString enganche;
        QCOMPARE(g.RemotoRunConectar(otro.GetUrl(), "admin", "secreto", enganche), ErrorZatp::OK);
        QTcpSocket sordo, conocido;
        // Both links show a valid session first, so the server knows them. Then one of them stops
        // reading and the other just stays idle.
        for (QTcpSocket* s : {&sordo, &conocido}) {
            s->connectToHost("127.0.0.1", otro.GetPuerto());
            QVERIFY(s->waitForConnected());
            s->write("ZS00 " + enganche.toLatin1() + '\n');
            QVERIFY(s->waitForReadyRead(60000));
            s->readAll();
        }
        // With room for a single byte on this side, the answers to 50,000 requests pile up until
        // the server can no longer send.
        sordo.setReadBufferSize(1);
        sordo.write(QByteArray("ZR32 " + enganche.toLatin1() + '\n').repeated(50000));
        sordo.flush();
        std::vector<std::unique_ptr<QTcpSocket>> mudos;
        for (int i = 0; i < 400; ++i) {
            mudos.push_back(std::make_unique<QTcpSocket>());
            mudos.back()->connectToHost("127.0.0.1", otro.GetPuerto());
            QVERIFY(mudos.back()->waitForConnected());
            // Half of them say nothing at all, and half begin a request and leave it at one byte.
            if (i % 2)
                mudos.back()->write("Z");
            mudos.back()->flush();
        }
        QCOMPARE(g.RemotoRunConectar(otro.GetUrl(), "admin", "secreto", enganche), ErrorZatp::OK);
        // The new login got in, and the idle link with a session is still there, so room was made
        // at the cost of others.
        conocido.write("ZR2d " + enganche.toLatin1() + '\n');
        while (conocido.bytesAvailable() < 3 && conocido.waitForReadyRead(60000)) {
        }
        QCOMPARE(conocido.readAll().toHex(), QByteArray("01002d"));
        QVERIFY(otro.Para());
    }

    // The rows depend on their order. The first expects the folder nueva to lack a password, the
    // next ones start the server on it with one, and the last needs the database that these have
    // left there. Port 0 lets the system choose a free port.
    void siNoArrancaDiceQueHacer_data()
    {
        QTest::addColumn<QStringList>("opciones");
        QTest::addColumn<QString>("consejo");
        const QString nueva = servidor.GetPath("nueva"), otra = servidor.GetPath("otra.pem");
        const QStringList puerto{"--port", "0"}, clave{"--password-file", servidor.GetPath("password")};
        QTest::newRow("no password") << QStringList{"--data", nueva} + puerto << "--password-file";
        QTest::newRow("a folder in use") << QStringList{"--data", servidor.GetPath("datos")} + puerto << "Deténgalo";
        QTest::newRow("a port in use") << QStringList{"--data", nueva, "--port",
                                                      QString::number(servidor.GetPuerto())} +
                                              clave
                                       << "--port N";
        QTest::newRow("no port") << QStringList{"--data", nueva, "--port", "abc"} + clave << "--port N";
        QTest::newRow("the key of another certificate")
            << QStringList{"--data", nueva, "--certificate", servidor.GetPath("certificado.pem"), "--key", otra} +
                   puerto + clave
            << "no es la del certificado";
        QTest::newRow("a newer database") << QStringList{"--data", nueva} + puerto << "Instale esa versión";
    }
    void siNoArrancaDiceQueHacer()
    {
        QFETCH(QStringList, opciones);
        QFETCH(QString, consejo);
        // A good key, but a new one that does not fit the certificate from initTestCase.
        if (opciones.contains("--key"))
            QCOMPARE(QProcess::execute("openssl", {"genrsa", "-out", servidor.GetPath("otra.pem"), "2048"}), 0);
        if (consejo.startsWith("Instale")) { // the folder is there since the rows before
            QSqlDatabase base = QSqlDatabase::addDatabase("QSQLITE");
            base.setDatabaseName(servidor.GetPath("nueva/zserver.db"));
            QVERIFY(base.open());
            // Raises the version in the database, so that the server must take it for the work of
            // a newer one. The connection is closed before the server opens the file.
            QVERIFY(QSqlQuery(base).exec("UPDATE esquema SET version=999"));
            base.close();
        }
        QProcess otro;
        otro.setProcessChannelMode(QProcess::MergedChannels);
        otro.start(QCoreApplication::applicationDirPath() + "/zserver", opciones);
        // Whatever reads standard input gets its end at once and does not wait for somebody to
        // type.
        otro.closeWriteChannel();
        QVERIFY(otro.waitForFinished(60000));
        // It has to end by itself, with code 1 and with advice in its output; the merged channels
        // make it irrelevant where the advice was written.
        QCOMPARE(otro.exitCode(), 1);
        const QString dicho = QString::fromLocal8Bit(otro.readAll());
        QVERIFY2(dicho.contains(consejo), qPrintable(dicho));
    }

    // The five failures still answer with the usual error. The sixth attempt has the right
    // password and is refused all the same, with a code of its own. From here on no slot could log
    // in as administrator.
    void cincoPasswordsMalasBloqueanLaCuenta()
    {
        QString enganche;
        for (int i = 0; i < 5; ++i)
            QCOMPARE(g.RemotoRunConectar(servidor.GetUrl(), "admin", "mala", enganche),
                     ErrorZatp::errorUsuarioPassword);
        QCOMPARE(g.RemotoRunConectar(servidor.GetUrl(), "admin", "secreto", enganche),
                 ErrorZatp::errorUsuarioBloqueado);
    }

private:
    ServidorReal servidor;
    ZCGestorEnganchesClient g;
};

QTEST_GUILESS_MAIN(tst_servidor_sesiones)
#include "tst_servidor_sesiones.moc"
