/*
 * Runs the box store against a real server process and checks that edits made in a box are saved,
 * or set aside and recoverable, when the server is killed, frozen or already holds newer data. The
 * tests share one server, one site and one box, and Qt Test runs them in the order they are
 * declared, so the lock, comment and session left by one are the starting point of the next. A
 * second session plays the other user, while results are read back straight from the server rather
 * than from the store.
 */
#include "ServidorReal.h"

#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"
#include "tests/core/values/Plazos.h"
#include "tests/core/values/Senala.h"

#include <QElapsedTimer>
#include <QSignalSpy>
#include <QTest>

/// What somebody has changed in a box survives servers that fall silent, are started anew or have a newer version.
class tst_trabajo_a_salvo : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        QVERIFY(casa.isValid());
        qputenv("HOME", casa.path().toLocal8Bit());
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
        QVERIFY(servidor.Arranca());
        url = servidor.GetUrl();
        QList<ZCSitio*> sitios;
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(url, "admin", "secreto", mio, sitios), ErrorZatp::OK);
        sitio = new ZCSitio;
        sitio->nombre = "ventas";
        sitio->servidor = url;
        sitio->estilo = 0;
        QVERIFY(estibador->CrearSitio(sitio));
        QVERIFY(!(sitio->estilo & ZCSitio::esCompartido));
        caja = estibador->NewCajaAplicacion(sitio);
        caja->SetNombre("caja");
        QVERIFY(estibador->SaveCajaAplicacion(caja, false));
    }
    void cleanupTestCase()
    {
        // Boxes are closed while the server still runs, and only then is it stopped.
        estibador->CerrarAllCajas();
        QVERIFY(servidor.Para());
    }
    // Emptied before each test, so a message count checked in a test covers that test alone.
    void init() { mensajes.clear(); }

    void aServerThatIsStartedAnewIsToldWhoWeAre()
    {
        caja->SetComentarios("antes de la caída");
        QSignalSpy pide(estibador, &ZCMapEstibador::signalPideSesion);
        servidor.Mata();
        QVERIFY(servidor.Arranca());
        // The site and the stored session are both keyed by this address, so the new process must
        // come up under the same one.
        QCOMPARE(servidor.GetUrl(), url);
        QVERIFY(estibador->SaveCajaAplicacion(caja, false));
        QVERIFY(caja->EstaBloqueada() && !caja->IsModified());
        QCOMPARE(GetGuardada().GetComentarios(), QString("antes de la caída"));
        // The password given when connecting is still known, so the save gets a new session
        // without anybody being asked.
        QVERIFY(pide.isEmpty());
        QCOMPARE(mensajes, QStringList());
    }

    void withoutThePasswordTheProgramAsks()
    {
        caja->SetComentarios("sin clave");
        // With the password forgotten, the save after the restart cannot renew the session by
        // itself: it fails with one message and leaves the box modified and locked.
        GetGestorEnganchesClient()->SetPassword(url, {});
        servidor.Mata();
        QVERIFY(servidor.Arranca());
        QVERIFY(!estibador->SaveCajaAplicacion(caja, false));
        QCOMPARE(mensajes.size(), 1);
        QVERIFY(caja->IsModified() && caja->EstaBloqueada());

        // The handler runs inside the save, which can then go on with the new session. It also
        // writes the new session to `mio`, which `whatGaveWayComesBack` later closes. A failed
        // QCOMPARE in here leaves only the lambda, not the test.
        const auto conexion = connect(estibador, &ZCMapEstibador::signalPideSesion, this, [this](const QString& quien) {
            QList<ZCSitio*> sitios;
            QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(quien, "admin", "secreto", mio, sitios),
                     ErrorZatp::OK);
            qDeleteAll(sitios);
        });
        QVERIFY(estibador->SaveCajaAplicacion(caja, false));
        // Otherwise this handler would go on answering session requests in the later tests.
        disconnect(conexion);
        QCOMPARE(GetGuardada().GetComentarios(), QString("sin clave"));
    }

    void aSilentServerHoldsNobodyUp()
    {
        // A stopped process keeps its sockets open but answers nothing, so a caller sees silence
        // instead of a refused connection.
        Senala(servidor.GetProceso(), SIGSTOP);
        QElapsedTimer reloj;
        reloj.start();
        estibador->Refresh();
        estibador->Refresh(); // it is being asked already
        QCoreApplication::processEvents();
        const qint64 ms = reloj.elapsed();
        SetFuncionEspera([](const QString&, int) { return false; }); // he does not wait for it
        const bool alDia = estibador->PonAlDia(sitio);
        SetFuncionEspera(nullptr);
        // The server is woken before anything is checked, because a failing QVERIFY2 returns at
        // once and would leave it frozen for the remaining tests and the cleanup. That is why `ms`
        // and `alDia` are stored first.
        Senala(servidor.GetProceso(), SIGCONT);
        QVERIFY2(ms < msSinEsperar && !alDia, qPrintable(QString::number(ms)));
        // Whatever it answers shows that it is there, also while `Refresh` still waits.
        QCOMPARE(GetGuardada().GetNombre(), QString("caja"));
        QVERIFY(estibador->PonAlDia(sitio));
    }

    void aNewerVersionIsReadWhenItIsAskedFor()
    {
        // `GuardaOtro` has to take the lock itself, so ours must be given up first.
        QVERIFY(estibador->DesbloquearCaja(caja));
        GuardaOtro("de otro");
        // Each try asks again, lets the event loop run for 50 ms and then compares; only the last
        // operand of the comma decides. If the box is at build 7, the other save makes 8, and 8 >
        // 7 ends the wait while the content is still the old one.
        QTRY_VERIFY((estibador->Refresh(), QTest::qWait(50), caja->GetBuildServidor() > caja->GetBuild()));
        QVERIFY(caja->GetComentarios() != "de otro");
        QSignalSpy antes(estibador, &ZCMapEstibador::signalCajaPorReleer);
        QSignalSpy despues(estibador, &ZCMapEstibador::signalCajaReleida);
        QVERIFY(estibador->Actualiza(caja));
        QCOMPARE(caja->GetComentarios(), QString("de otro"));
        QVERIFY(!caja->EstaBloqueada());
        QCOMPARE(antes.size() + despues.size(), 2);
        QVERIFY(estibador->Actualiza(caja)); // nothing newer
        // The second call had no higher build to fetch, so it announced no rereading.
        QCOMPARE(antes.size(), 1);
    }

    void whatGaveWayComesBack()
    {
        bool releida = false;
        QVERIFY(estibador->BloquearCaja(caja, true, releida));
        caja->NewObjeto(moConstante);
        caja->SetComentarios("mi trabajo");
        // The session is lost, and somebody else saves.
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevDesconectar(url, mio, true), ErrorZatp::OK);
        GuardaOtro("mientras tanto");
        // The server now has a higher build, so the save is refused, the box takes over the
        // server's content and the local work is set aside.
        QVERIFY(!estibador->SaveCajaAplicacion(caja, false));
        QCOMPARE(caja->GetComentarios(), QString("mientras tanto"));
        QVERIFY(caja->EstaBloqueada() && !caja->IsModified());

        QStringList apartadas = estibador->GetApartadas(caja);
        QCOMPARE(apartadas.size(), 1);
        const quint32 build = caja->GetBuild();
        // A path that is not one of the box's set-aside copies is refused.
        QVERIFY(!estibador->Repon(caja, casa.filePath("otro")));
        QVERIFY(estibador->Repon(caja, apartadas.first()));
        QCOMPARE(caja->GetComentarios(), QString("mi trabajo"));
        // The restored content goes under the current build, not the older one it was made from,
        // so the next save is not refused as outdated.
        QCOMPARE(caja->GetBuild(), build);
        QVERIFY(caja->IsModified() && caja->EstaBloqueada());
        QCOMPARE(estibador->GetApartadas(caja).size(), 2); // what was there
        QVERIFY(estibador->SaveCajaAplicacion(caja, false));
        QCOMPARE(GetGuardada().GetComentarios(), QString("mi trabajo"));
    }

    void whoeverHasTheLockNowDoesNotTakeTheChanges()
    {
        caja->SetComentarios("a medias");
        const int apartadas = estibador->GetApartadas(caja).size();
        // `mio` is out of date here: the previous test closed that session and the store opened
        // another, so the current one is looked up.
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevDesconectar(
                     url, GetGestorEnganchesClient()->GetEnganche(url).m_sEnganche, true),
                 ErrorZatp::OK);
        ZCGestorEnganchesClient otro;
        QString suyo;
        QList<ZCSitio*> sitios;
        QByteArray datos;
        QCOMPARE(otro.RemotoDevConectar(url, "admin", "secreto", suyo, sitios), ErrorZatp::OK);
        qDeleteAll(sitios);
        // The other session takes the lock and keeps it without saving, so the build does not
        // change and only the lock stands in the way.
        QCOMPARE(RemotoDevCajaLockAbrir(url, suyo, "ventas", caja->GetIdentificador(), 0, datos), ErrorZatp::OK);

        QVERIFY(!estibador->SaveCajaAplicacion(caja, false));
        // The box falls back to what the server holds, saved by the previous test, and this time
        // stays unlocked.
        QCOMPARE(caja->GetComentarios(), QString("mi trabajo"));
        QVERIFY(!caja->EstaBloqueada() && !caja->IsModified());
        QCOMPARE(estibador->GetApartadas(caja).size(), apartadas + 1);
        // Ending the other session releases its lock, so the box can be locked again below.
        QCOMPARE(otro.RemotoDevDesconectar(url, suyo, false), ErrorZatp::OK);
        bool releida = false;
        QVERIFY(estibador->BloquearCaja(caja, true, releida));
        // The list has the newest copy first, so this is "a medias" and not one left by the
        // previous test.
        QVERIFY(estibador->Repon(caja, estibador->GetApartadas(caja).first()));
        QCOMPARE(caja->GetComentarios(), QString("a medias"));
        QVERIFY(estibador->SaveCajaAplicacion(caja, false));
    }

    void aStoredSessionKeepsItsLocks()
    {
        // As after a crash: the session is known from the file, and nothing else.
        ZCGestorEnganchesClient otra;
        const ZCEngancheClient sesion = GetGestorEnganchesClient()->GetEnganche(url);
        // A session entered this way is known but does not count as connected until
        // `SetConectado`, which is called once the server has confirmed it.
        otra.NewEnganche(url, sesion.m_sUsuario, sesion.m_sEnganche);
        QStringList conectados;
        otra.GetServidoresConectados(conectados);
        QVERIFY(conectados.isEmpty());
        QVERIFY(otra.RemotoDevEsValidoEnganche(url, sesion.m_sUsuario, sesion.m_sEnganche));
        otra.SetConectado(url);
        QVERIFY(otra.GetEnganche(url).m_bConectado);
        QByteArray datos;
        // The box is still locked by this very session since the previous test, and the server
        // grants the lock again to the same session.
        QCOMPARE(RemotoDevCajaLockAbrir(url, sesion.m_sEnganche, "ventas", caja->GetIdentificador(), 0, datos),
                 ErrorZatp::OK);
    }

    void aBoxWithoutASolutionSaysWhyItIsNotSaved()
    {
        ZCMapCajaDatos* suelta = estibador->NewCajaDatos();
        QVERIFY(!estibador->SaveCajaDatos(suelta, false));
        QCOMPARE(mensajes.size(), 1);
    }

    // Has to be a slot for the string-based connection; as it takes arguments, Qt Test does not
    // run it as a test.
    void Anota(const QString& mensaje, int) { mensajes.append(mensaje); }

private:
    ZCMapCajaAplicacion GetGuardada()
    {
        ZCMapCajaAplicacion guardada;
        QByteArray datos;
        // The session is looked up on each call, since restarts and disconnections replace it.
        const QString sesion = GetGestorEnganchesClient()->GetEnganche(url).m_sEnganche;
        RemotoDevCajaAbrir(url, sesion, "ventas", caja->GetIdentificador(), datos);
        QDataStream s(datos);
        guardada.LoadBinary(s);
        return guardada;
    }

    /// Another session saves the box with a comment of its own.
    void GuardaOtro(const QString& comentario)
    {
        // A manager of its own keeps this session apart from the one the store uses. The box must
        // not be locked by anybody else when this is called.
        ZCGestorEnganchesClient otro;
        QString suyo;
        QList<ZCSitio*> sitios;
        QCOMPARE(otro.RemotoDevConectar(url, "admin", "secreto", suyo, sitios), ErrorZatp::OK);
        qDeleteAll(sitios);
        const QString id = caja->GetIdentificador();
        QByteArray datos, nueva;
        QCOMPARE(RemotoDevCajaLockAbrir(url, suyo, "ventas", id, 0, datos), ErrorZatp::OK);
        ZCMapCajaAplicacion suya;
        QDataStream lee(datos);
        QVERIFY(suya.LoadBinary(lee));
        suya.SetBloqueada(true);
        suya.SetComentarios(comentario);
        // The raised build is what makes the copy in the store count as older.
        suya.SetBuild(suya.GetBuild() + 1, QDateTime::currentDateTime());
        QDataStream escribe(&nueva, QIODevice::WriteOnly);
        suya.SaveBinary(escribe);
        QCOMPARE(RemotoDevCajaGuardar(url, suyo, "ventas", id, true, nueva), ErrorZatp::OK);
        QCOMPARE(otro.RemotoDevDesconectar(url, suyo, false), ErrorZatp::OK);
    }

    ZCMapEstibador* const estibador = GetEstibador();
    ServidorReal servidor;
    QTemporaryDir casa;
    // `mio` holds the session from the last connection made by this class itself; sessions renewed
    // by the store do not reach it.
    QString url, mio;
    ZCSitio* sitio = nullptr;
    ZCMapCajaAplicacion* caja = nullptr;
    QStringList mensajes;
};

QTEST_MAIN(tst_trabajo_a_salvo)
#include "tst_trabajo_a_salvo.moc"
