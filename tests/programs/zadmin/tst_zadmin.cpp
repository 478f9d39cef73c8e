/*
 * Runs the zadmin program as a separate process against a local server started for the test, and
 * checks exit code, wording and effect on the server. A case usually issues a command through Haz,
 * which leaves the output in m_salida, then confirms the result by connecting to the server
 * directly as the user concerned. EnTerminal does the same through a pseudo terminal, for the
 * questions asked of a person. The cases share one server and run in the order they are declared,
 * so users, groups and solutions left by one are there for the next, and the removal of the
 * solution has to come last.
 */
#include "core/kinds/Campo.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapObjeto.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZTarea.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ErroresZatp.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"

#include <QDir>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <QtTest>

/// An administrator at the command line, with the program itself and a real server.
class tst_zadmin : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        // Both folders are made first because QFile::open does not create missing directories.
        QVERIFY(QDir(m_carpeta.path()).mkpath("copias") && QDir(m_carpeta.path()).mkpath("muestra/servidor"));
        QFile ajustes(m_carpeta.filePath("muestra/servidor/zserver.ini"));
        QVERIFY(ajustes.open(QIODevice::WriteOnly));
        // An array in the QSettings ini format with a single entry, numbered 1. The name Copias
        // given here is what the backup cases later expect to read in the output.
        ajustes.write("[carpetas]\n1\\nombre=Copias\n1\\ruta=" + m_carpeta.filePath("copias").toUtf8() +
                      "\n1\\copias=true\n");
        // Closing flushes the settings to disk before the server is started on this folder.
        ajustes.close();
        // An Aviso thrown while starting or installing becomes a test failure carrying its text,
        // instead of an exception escaping from the slot.
        try {
            m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath("muestra"), "0");
            QString dicho;
            QTextStream salida(&dicho);
            Instala(m_servidor->GetAcceso(), salida);
        } catch (const Aviso& aviso) {
            QFAIL(qPrintable(aviso.texto));
        }
    }

    void ayuda()
    {
        QVERIFY(Haz({"--help"}));
        // The command itself is the failure message, so a failing run names the one missing from
        // the help.
        for (const char* orden : {"usuario crea", "grupo mete", "permite", "sesiones", "expulsa", "instala"})
            QVERIFY2(m_salida.contains(orden), orden);
    }

    void segundaPersona()
    {
        const QString solucion = Solucion();
        QVERIFY(!solucion.isEmpty());
        // The second list is typed after the administrator's password; here it is the password for
        // the new user.
        QVERIFY(Haz({"usuario", "crea", "eva", "Eva Sanz"}, {"suya"}));
        QVERIFY(!Haz({"usuario", "crea", "eva"}, {"otra"}));
        QVERIFY2(m_salida.contains("existe ya"), qPrintable(m_salida));
        // Zero means that eva gets in but has nothing to use, whereas -1 would mean she was
        // refused. It also shows that the rejected second creation did not replace her password
        // with "otra".
        QCOMPARE(Instancias("eva", "suya"), 0);

        QVERIFY(Haz({"grupo", "crea", "ventas"}));
        QVERIFY(Haz({"permite", "ventas", "usar", solucion}));
        QVERIFY(Haz({"permite", "ventas", "editar", solucion}));
        QVERIFY(Haz({"grupo", "mete", "ventas", "eva"}));
        QVERIFY2(Instancias("eva", "suya") >= 2, "she may use the data and the application");
        QVERIFY(Haz({"permisos", "ventas"}));
        // An exact comparison, so that an extra line or an exception to either right would fail as
        // well.
        QCOMPARE(m_salida, QString("usar %1\neditar %1\n").arg(solucion));
        // An application that came later is not among what she may use.
        const Acceso& acceso = m_servidor->GetAcceso();
        QString admin;
        ZUserGroup ventas;
        unsigned short error = 0;
        QCOMPARE(GetGestorEnganchesClient()->RemotoAdminConectar(acceso.url, acceso.usuario, acceso.password, admin),
                 ErrorZatp::OK);
        QVERIFY(RemotoAdminGetGrupoUsuarios(acceso.url, admin, "ventas", true, ventas, &error));
        // Keeps the group as it was, so that it can be written back once the narrowed permissions
        // have been checked.
        const ZUserGroup antes = ventas;
        // With the list of applications emptied, the right to use no longer covers the whole
        // solution, and the listing has to say so with "salvo".
        ventas.m_permisosApp.clear();
        QVERIFY(RemotoAdminModGrupoUsuarios(acceso.url, admin, ventas, &error));
        QVERIFY(Haz({"permisos", "ventas"}));
        QVERIFY2(m_salida.startsWith("usar " + solucion + ", salvo "), qPrintable(m_salida));
        QVERIFY(RemotoAdminModGrupoUsuarios(acceso.url, admin, antes, &error));
        QVERIFY(Haz({"usuarios"}));
        QVERIFY(m_salida.contains(QRegularExpression("eva +Eva Sanz +ventas")));

        // The right to edit is still in place, so the zero that follows shows that editing alone
        // gives her nothing to use.
        QVERIFY(Haz({"retira", "ventas", "usar", solucion}));
        QCOMPARE(Instancias("eva", "suya"), 0);
        // Haz adds a line feed, so the program receives "nueva", a space and a CRLF ending. The
        // login with plain "nueva" below shows that the trailing blank and the carriage return are
        // not part of the password.
        QVERIFY(Haz({"usuario", "clave", "eva"}, {"nueva \r"}));
        QCOMPARE(Instancias("eva", "suya"), -1);
        QCOMPARE(Instancias("eva", "nueva"), 0);
    }

    void quienTrabaja()
    {
        ZCGestorEnganchesClient& gestor = *GetGestorEnganchesClient();
        const QString url = m_servidor->GetAcceso().url;
        QString enganche;
        QVERIFY(Haz({"usuario", "crea", "luis"}, {"suya"}));
        // This session is left open on purpose: it is what the listing must show and what makes
        // the deletion below fail.
        QCOMPARE(gestor.RemotoRunConectar(url, "luis", "suya", enganche), ErrorZatp::OK);
        QVERIFY(Haz({"sesiones"}));
        QVERIFY2(m_salida.contains(QRegularExpression("luis +zClient +127\\.0\\.0\\.1 +\\d")), qPrintable(m_salida));
        QVERIFY(!Haz({"usuario", "borra", "luis"}));
        QVERIFY2(m_salida.contains("zadmin expulsa"), qPrintable(m_salida));

        QVERIFY(Haz({"expulsa", "luis"}));
        ZUser quien;
        // The handle obtained before the expulsion must no longer answer.
        QVERIFY(!RemotoRunGetCurrentUser(url, enganche, quien));
        // Being expelled ends the session but does not block the account, so the same password
        // opens a new one.
        QCOMPARE(gestor.RemotoRunConectar(url, "luis", "suya", enganche), ErrorZatp::OK);
        // His nightly work stops with him.
        QString admin;
        ZTarea tarea;
        ZUser luis;
        unsigned short error = 0;
        QCOMPARE(
            gestor.RemotoAdminConectar(url, m_servidor->GetAcceso().usuario, m_servidor->GetAcceso().password, admin),
            ErrorZatp::OK);
        QVERIFY(RemotoAdminGetUsuario(url, admin, "luis", true, luis, &error));
        tarea.m_nombre = "cierre del día";
        tarea.m_tipo = ZTarea::EjecutarProceso;
        // The task is tied to luis through his numeric code, which is why his record is fetched
        // from the server first.
        tarea.m_numero1 = qint32(luis.m_codigo);
        QVERIFY(RemotoAdminAddTarea(url, admin, tarea, &error));
        QVERIFY(Haz({"usuario", "desactiva", "luis"}));
        QVERIFY2(m_salida.contains("cierre del día"), qPrintable(m_salida));
        // The password is still right, so the specific error tells a blocked account from a failed
        // login, which Instancias would fold into -1.
        QCOMPARE(gestor.RemotoRunConectar(url, "luis", "suya", enganche), ErrorZatp::errorUsuarioBloqueado);
        QVERIFY(Haz({"usuario", "activa", "luis"}));
        QCOMPARE(Instancias("luis", "suya"), 0);
        QVERIFY(Haz({"usuario", "borra", "luis"}));
        QVERIFY2(m_salida.contains("cierre del día"), qPrintable(m_salida));
        // The code was not set in this test, so it relies on RemotoAdminAddTarea having filled it
        // in. That the call succeeds also shows that the task outlives the deleted user.
        QVERIFY(RemotoAdminDelTarea(url, admin, QString::number(tarea.m_codigo), &error));
        QCOMPARE(Instancias("luis", "suya"), -1);
    }

    void unaInstalacionDiceAntesLoQueQuita()
    {
        const Acceso& acceso = m_servidor->GetAcceso();
        const QString solucion = Solucion(), caja = "ribera.zcd";
        QString desarrollo;
        QList<ZCSitio*> sitios;
        QCOMPARE(GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, desarrollo,
                                                               sitios),
                 ErrorZatp::OK);
        // The connection hands over a list of pointers that the test does not need and has to
        // free.
        qDeleteAll(sitios);
        QByteArray guardada, nueva;
        // The bytes read here are kept untouched, as the way back to the original definition
        // further down.
        QCOMPARE(RemotoDevCajaLockAbrir(acceso.url, desarrollo, solucion, caja, 0, guardada), ErrorZatp::OK);
        // Saves a definition under the next build number. The buffer is shared between calls and
        // is cleared because a stream opened for writing starts at the beginning without
        // truncating: a shorter definition would otherwise keep the tail of the previous one.
        const auto guarda = [&](ZCMapCajaDatos& datos) {
            datos.SetBuild(datos.GetBuild() + 1, QDateTime::currentDateTime());
            nueva.clear();
            QDataStream escribe(&nueva, QIODevice::WriteOnly);
            datos.SaveBinary(escribe);
            return RemotoDevCajaGuardar(acceso.url, desarrollo, solucion, caja, false, nueva) == ErrorZatp::OK;
        };
        ZCMapCajaDatos datos;
        QDataStream lee(guardada);
        QVERIFY(datos.LoadBinary(lee));
        datos.SetBloqueada(true);
        // Removing a field that holds data is the loss that the installation has to announce.
        QVERIFY(datos.GetObjeto(moTabla, QLatin1String("CLIENTES"))
                    ->DeleteObjeto(moCampo, ZCIdentificadorPrimario("DIRECCION")));
        QVERIFY(guarda(datos));

        // At a terminal somebody reads it, and thinks better of it.
        const QString pierde = "Clientes, Dirección: ";
        // An empty answer counts as no: the command ends with a failure and the field is still
        // installed, so the same question can be asked again next.
        QVERIFY(!EnTerminal({"instala", solucion}, {{"Contraseña", acceso.password}, {"¿Instalar?", ""}}));
        QVERIFY2(m_salida.contains("Esta instalación quita o deja sin uso lo que hay en:") &&
                     m_salida.contains(pierde) && m_salida.contains("No se ha cambiado nada"),
                 qPrintable(m_salida));
        QVERIFY2(EnTerminal({"instala", solucion},
                            {{"Contraseña", acceso.password}, {"¿Instalar?", "s"}, {"¿Conservarlo", ""}}),
                 qPrintable(m_salida));
        // Without one it is done, and said.
        ZCMapCajaDatos antes;
        QDataStream otraVez(guardada);
        QVERIFY(antes.LoadBinary(otraVez));
        // The two definitions take turns, each starting from the build of the other so that the
        // number keeps rising. If the original was 7, datos was saved as 8, antes is set to 8 and
        // saved as 9, and datos then goes from 9 to 10.
        antes.SetBuild(datos.GetBuild(), QDateTime::currentDateTime());
        QVERIFY(guarda(antes));
        // Putting the field back loses nothing, so the installation has to be silent.
        QVERIFY(Haz({"instala", solucion}));
        QVERIFY2(m_salida.isEmpty(), qPrintable(m_salida));
        datos.SetBuild(antes.GetBuild(), QDateTime::currentDateTime());
        QVERIFY(guarda(datos));
        QVERIFY(Haz({"instala", solucion}));
        QVERIFY2(m_salida.contains("se ha quitado o ha quedado sin uso lo que había en:") && m_salida.contains(pierde),
                 qPrintable(m_salida));

        // Days to pay were typed (0, 30 and 60), then 45 for everybody, and are typed again.
        ZCMapObjeto* dias =
            datos.GetObjeto(moTabla, QLatin1String("FORMAS_PAGO"))->GetObjeto(moCampo, ZCIdentificadorPrimario("DIAS"));
        const QString cambia = "Formas de pago, Días hasta el vencimiento, donde «45» sería «0»: 3 registros";
        // The formula is set once and stays on the field; the loop just switches the type between
        // formula and typed number.
        QVERIFY(SetFormulaCampo(dias, ZCFormula(QStringLiteral("45"))));
        for (const bool hayTerminal : {false, true}) {
            // Installs the field as a formula, so that 45 is the value in force at the start of
            // both rounds.
            QVERIFY(SetTipoCampo(dias, tcFormulaNumerica) && guarda(datos) && Haz({"instala", solucion}));
            // Saved but not installed yet: the installation that brings the typed numbers back is
            // the one under test in each branch.
            QVERIFY(SetTipoCampo(dias, tcNumerico) && guarda(datos));
            if (!hayTerminal) {
                QVERIFY(Haz({"instala", solucion}));
                QVERIFY2(m_salida.contains(cambia), qPrintable(m_salida));
                continue;
            }
            // Answering "n" to bringing back what was typed has to add a warning about those
            // values, besides the one about 45 becoming 0.
            QVERIFY2(
                EnTerminal({"instala", solucion},
                           {{"Contraseña", acceso.password}, {"¿Vuelve lo que se escribió", "n"}, {"¿Instalar?", "s"}}),
                qPrintable(m_salida));
            QVERIFY2(m_salida.contains(cambia) && m_salida.contains("lo que se había escrito, como «30»: 3 registros"),
                     qPrintable(m_salida));
        }
        // With nothing changed since the last installation there is nothing to report.
        QVERIFY(Haz({"instala", solucion}));
        QVERIFY2(m_salida.isEmpty(), qPrintable(m_salida));
        GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);
    }

    void copiasYTareas()
    {
        // The hour is given as 3:00 but the task is named and listed with 03:00, and that padded
        // name is the one needed to delete it.
        QVERIFY2(Haz({"copia", "3:00"}), qPrintable(m_salida));
        QVERIFY(Haz({"tareas"}));
        QVERIFY2(m_salida.contains(QRegularExpression("copia de las 03:00 +Copia completa +Cada día +\\S+ 03:00 +-")),
                 qPrintable(m_salida));
        QVERIFY(Haz({"tarea", "borra", "copia de las 03:00"}));
        QVERIFY(Haz({"tareas"}));
        QVERIFY(!m_salida.contains("03:00"));
        // The name of this task comes from the part after the @, as the deletion below shows.
        QVERIFY2(Haz({"proceso", "4:00", "ribera.zca@PEDIDOS_WEB"}), qPrintable(m_salida));
        QVERIFY(Haz({"tareas"}));
        QVERIFY2(m_salida.contains(QRegularExpression("WEB de las 04:00 +Ejecutar proceso +Cada día +\\S+ 04:00 +-")),
                 qPrintable(m_salida));
        QVERIFY(Haz({"tarea", "borra", "PEDIDOS_WEB de las 04:00"}));
        QVERIFY(Haz({"copias"}));
        QVERIFY(m_salida.startsWith("Todavía no hay"));
        for (int i = 0; i < 2; ++i) // within a second
            QVERIFY2(Haz({"copia", "ahora"}), qPrintable(m_salida));
        // The command may return before the server has finished the copy, so the listing is run
        // again until the copy appears or a minute has passed.
        QTRY_VERIFY_WITH_TIMEOUT(Haz({"copias"}) && m_salida.startsWith("Copias/completa "), 60000);
    }

    void loQueNoPuedeSer_data()
    {
        // Each row is a command that must fail, with a piece of text its output must contain.
        // Several of those texts check that the message helps: the missing arguments, a sample
        // hour, or the folder or project that does exist.
        QTest::addColumn<QStringList>("orden");
        QTest::addColumn<QString>("dice");
        QTest::newRow("none") << QStringList() << "--help";
        QTest::newRow("unknown") << QStringList{"vuela"} << "--help";
        QTest::newRow("too few") << QStringList{"grupo", "mete", "ventas"} << "GRUPO USUARIO";
        QTest::newRow("nobody") << QStringList{"expulsa", "nadie"} << "No hay un usuario nadie";
        QTest::newRow("himself") << QStringList{"administrador", "admin", "no"} << QString::fromUtf8("a sí mismo");
        QTest::newRow("no solution") << QStringList{"instala", "nada"} << "No se puede instalar nada";
        QTest::newRow("no hour") << QStringList{"copia", "luego"} << "3:00";
        QTest::newRow("no folder") << QStringList{"copia", "ahora", "Otra"} << "Copias";
        QTest::newRow("no process") << QStringList{"proceso", "3:00", "ribera.zca@NADA"} << "NADA";
        QTest::newRow("no project") << QStringList{"proceso", "3:00", "nada.zca@PEDIDOS_WEB"} << "ribera.zca";
        QTest::newRow("for records") << QStringList{"proceso", "3:00", "ribera.zca@REPETIR_FACTURA"} << "Origen";
        // Haz has already put the right --server in front, so this row relies on the later option
        // winning. The next row does the same with --user, while the administrator's password is
        // still the one sent.
        QTest::newRow("wrong server") << QStringList{"--server", "http://x", "usuarios"} << "zatps://";
        QTest::newRow("no right") << QStringList{"--user", "nadie", "usuarios"} << "no son correctos";
    }
    void loQueNoPuedeSer()
    {
        QFETCH(QStringList, orden);
        QFETCH(QString, dice);
        QVERIFY(!Haz(orden));
        QVERIFY2(m_salida.contains(dice), qPrintable(m_salida));
    }

    /// The last one: nothing is installed behind it.
    void quitaUnaSolucion()
    {
        const QString solucion = Solucion(), url = m_servidor->GetAcceso().url;
        QVERIFY(Haz({"usuario", "crea", "marta"}, {"suya"}));
        QVERIFY(Haz({"grupo", "crea", "almacen"}));
        QVERIFY(Haz({"grupo", "mete", "almacen", "marta"}));
        QVERIFY(Haz({"permite", "almacen", "usar", solucion}));
        // She has the records open alone, which are the last that a removal would come to.
        QString enganche;
        QList<ZCInstanciaDatos> datos;
        ZCInstanciaDatos suyos;
        ConexionInstancia conexion;
        QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(url, "marta", "suya", enganche), ErrorZatp::OK);
        QVERIFY(RemotoRunGetInstanciasDatos(url, enganche, datos, false) && !datos.isEmpty());
        // Opens the data without going through an application, and leaves it open so that the
        // removal below finds it in use.
        QCOMPARE(RemotoRunReConectarDatos(url, enganche, datos.first().m_numero, true, 0, QString(), suyos, conexion),
                 ErrorZatp::OK);

        // Somebody else's solution builds on it.
        QVERIFY(InstalaVecina(datos.first().m_idCaja));
        // The installation goes through, but has to warn that Visitas cannot be opened, as one of
        // the two it inherits from is not on the server.
        QVERIFY2(m_salida.contains("Visitas, que nadie podrá abrir: hereda Agenda"), qPrintable(m_salida));
        // The confirmation is right here, so the refusal is due to the solution that depends on
        // this one.
        QVERIFY(!Haz({"desinstala", solucion}, {solucion}));
        QVERIFY2(m_salida.contains("Desinstale antes propia"), qPrintable(m_salida));
        QVERIFY2(Haz({"desinstala", "propia"}, {"propia"}), qPrintable(m_salida));

        // The name has to be typed as confirmation. A wrong one stops the command, and the right
        // one then fails because marta is still working.
        QVERIFY(!Haz({"desinstala", solucion}, {"otra"}));
        QVERIFY(!Haz({"desinstala", solucion}, {solucion}));
        QVERIFY2(m_salida.contains("zadmin sesiones"), qPrintable(m_salida));
        // The refused removal must not have taken away part of the solution before noticing her
        // session.
        QVERIFY2(Instancias("marta", "suya") >= 2, "she works on");
        QVERIFY(Haz({"expulsa", "marta"}));
        QVERIFY2(Haz({"desinstala", solucion}, {solucion}), qPrintable(m_salida));
        QVERIFY(Haz({"soluciones"}));
        // The name followed at once by the line end: the solution is still listed after the
        // removal, with nothing after its name.
        QVERIFY2(m_salida.contains(solucion + '\n'), qPrintable(m_salida));
        // It comes back empty, and nobody has a right to it.
        QVERIFY2(Haz({"instala", solucion}), qPrintable(m_salida));
        // Her user and group still exist, but the right given earlier went with the removal and
        // does not return with the new installation.
        QCOMPARE(Instancias("marta", "suya"), 0);
    }

private:
    /// With the administrator's password, and further lines of input. Keeps what was said.
    bool Haz(const QStringList& orden, const QStringList& contesta = {})
    {
        const Acceso& acceso = m_servidor->GetAcceso();
        QProcess zadmin;
        // Errors and normal output end up together in m_salida, so a check need not know which of
        // the two carried a message.
        zadmin.setProcessChannelMode(QProcess::MergedChannels);
        // The program is expected beside the test executable. The command goes after the options,
        // which lets a row of loQueNoPuedeSer give them again.
        zadmin.start(QCoreApplication::applicationDirPath() + "/zadmin",
                     QStringList{"--server", acceso.url, "--user", acceso.usuario} + orden);
        for (const QString& linea : QStringList(acceso.password) + contesta)
            zadmin.write(linea.toLocal8Bit() + '\n');
        // The end of input makes a command that asks for more than it was given finish, instead of
        // waiting until the timeout.
        zadmin.closeWriteChannel();
        const bool acaba = zadmin.waitForFinished(60000);
        m_salida = QString::fromLocal8Bit(zadmin.readAll());
        // The exit code means something only after a normal exit, so a crash or a timeout counts
        // as failure too.
        return acaba && zadmin.exitStatus() == QProcess::NormalExit && zadmin.exitCode() == 0;
    }
    /// At a terminal, where each question is answered when it is there.
    bool EnTerminal(const QStringList& orden, const QList<QPair<QString, QString>>& respuestas)
    {
        const Acceso& acceso = m_servidor->GetAcceso();
        QProcess terminal;
        terminal.setProcessChannelMode(QProcess::MergedChannels);
        // The words are joined with spaces and split again by a shell, so neither the program's
        // path nor an argument may contain blanks.
        const QStringList palabras =
            QStringList{QCoreApplication::applicationDirPath() + "/zadmin", "--server", acceso.url} + orden;
        // script gives the program a pseudo terminal: -q drops its own messages, -e passes on the
        // exit code of the command, -c names the command, and the transcript goes to /dev/null.
        terminal.start("script", {"-qec", palabras.join(' '), "/dev/null"});
        m_salida.clear();
        for (const auto& respuesta : respuestas) {
            // Looks through all the output so far, so a question has to be identified by text that
            // has not appeared earlier, or its answer is sent too soon. If the question never
            // comes, the wait ends and the answer is written anyway; the caller notices by the
            // result or the text.
            while (!m_salida.contains(respuesta.first) && terminal.waitForReadyRead(60000))
                m_salida += QString::fromUtf8(terminal.readAll());
            terminal.write(respuesta.second.toUtf8() + '\n');
        }
        const bool acaba = terminal.waitForFinished(60000);
        m_salida += QString::fromUtf8(terminal.readAll());
        return acaba && terminal.exitCode() == 0;
    }
    /// It inherits also what the server does not have.
    bool InstalaVecina(const QString& hereda)
    {
        const Acceso& acceso = m_servidor->GetAcceso();
        QString desarrollo;
        QList<ZCSitio*> sitios;
        GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, desarrollo, sitios);
        qDeleteAll(sitios);
        ZCSitio sitio;
        sitio.nombre = "propia";
        // The two parents are declared before datos, which holds them by pointer, so they are
        // destroyed after it.
        ZCMapCajaDatos heredada, falta, datos;
        datos.SetBloqueada(true);
        // This parent is given just the identifier of one the server has; the other, Agenda, is
        // the one it lacks.
        heredada.SetIdentificador(hereda);
        datos.SetIdentificador("visitas.zcd");
        datos.SetNombre("Visitas");
        datos.AddCajaHeredada(&heredada);
        falta.SetBloqueada(true);
        falta.SetNombre("Agenda");
        datos.AddCajaHeredada(&falta);
        QByteArray nueva;
        QDataStream escribe(&nueva, QIODevice::WriteOnly);
        datos.SaveBinary(escribe);
        // The solution has to be created before a definition can be saved in it, and the && keeps
        // that order.
        const bool guardada =
            RemotoDevSitiosCrear(acceso.url, desarrollo, sitio, sitio) == ErrorZatp::OK &&
            RemotoDevCajaGuardar(acceso.url, desarrollo, "propia", "visitas.zcd", true, nueva) == ErrorZatp::OK;
        // Done whether or not the saving worked, so no development session is left behind.
        GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);
        // The output of this installation stays in m_salida for the caller to examine.
        return guardada && Haz({"instala", "propia"});
    }
    // Takes the first word of the second line of the listing: from "a\nb c d\n" it gives "b".
    // Empty when the command fails. It runs Haz, so it replaces what m_salida held.
    QString Solucion() { return Haz({"soluciones"}) ? m_salida.section('\n', 1, 1).section(' ', 0, 0) : QString(); }
    /// How many somebody may use; -1 when he may not enter.
    int Instancias(const QString& usuario, const QString& password) const
    {
        const QString url = m_servidor->GetAcceso().url;
        QString enganche;
        // OK is zero, so any error code counts as not being let in.
        if (GetGestorEnganchesClient()->RemotoRunConectar(url, usuario, password, enganche))
            return -1;
        QList<ZCInstanciaDatos> datos;
        QList<ZCInstanciaApp> apps;
        const bool leidas =
            RemotoRunGetInstanciasDatos(url, enganche, datos, false) && RemotoRunGetInstanciasApp(url, enganche, apps);
        // Closes its own session before returning; one left open would make a later deletion of
        // the user or removal of the solution fail.
        GetGestorEnganchesClient()->RemotoRunDesconectar(url, enganche, false);
        // -2 keeps a failed reading apart from a refused login and from having nothing to use.
        return leidas ? datos.size() + apps.size() : -2;
    }

    // Declared before the server, so it is destroyed after it and the folder outlasts the server
    // that works in it.
    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_servidor;
    // Output of the last command run, by either Haz or EnTerminal; check it before running
    // another.
    QString m_salida;
};

// Creates a QCoreApplication, so no display is needed, and applicationDirPath can find zadmin. The
// moc file is included below because the Q_OBJECT class is defined in this source file.
QTEST_GUILESS_MAIN(tst_zadmin)
#include "tst_zadmin.moc"
