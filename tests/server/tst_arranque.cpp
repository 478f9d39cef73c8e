#include "ServidorReal.h"

#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZTarea.h"
#include "server/AlmacenPorCodigo.h"

#include <QFile>
#include <QSslCertificate>
#include <QSslSocket>
#include <QTest>

#include <csignal>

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
        servidor.Mata();
        QFile cierre(servidor.GetPath("datos/zserver.lock"));
        QVERIFY(cierre.open(QIODevice::WriteOnly));
        cierre.write("1\nzserver\notro-equipo\n");
        cierre.close();
        QVERIFY(servidor.Arranca());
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
        tarea.m_diasSemana = 0x7f;
        QVERIFY(servidor.Arranca());
        QCOMPARE(int(g.RemotoAdminConectar(servidor.GetUrl(), "admin", "secreto", admin)), 0);
        QVERIFY(RemotoAdminAddTarea(servidor.GetUrl(), admin, tarea, &error));
        QVERIFY(RemotoAdminGetTarea(servidor.GetUrl(), admin, QString::number(tarea.m_codigo), tarea, &error));
        const QDateTime debida = tarea.m_siguiente;
        QVERIFY(servidor.Para());
        {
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
        QTRY_VERIFY_WITH_TIMEOUT(siguiente() <= debida.addDays(1), 30000);
        QVERIFY(servidor.Para());
    }

    void elCertificadoSeRenuevaSinParar()
    {
        ServidorReal servidor;
        const QString certificado = servidor.GetPath("certificado.pem"), clave = servidor.GetPath("clave.pem");
        const auto renueva = [&](const QString& nombre) {
            return QProcess::execute("openssl", {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "2", "-subj",
                                                 "/CN=" + nombre, "-keyout", clave, "-out", certificado}) == 0;
        };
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
        QCOMPARE(::kill(pid_t(servidor.GetProceso()), SIGHUP), 0);
        QTRY_COMPARE_WITH_TIMEOUT(presenta(), QString("nuevo"), 30000);
        QVERIFY(QFile::remove(certificado)); // and one that is not there changes nothing
        QCOMPARE(::kill(pid_t(servidor.GetProceso()), SIGHUP), 0);
        QTest::qWait(500);
        QCOMPARE(presenta(), QString("nuevo"));
        QVERIFY(servidor.Para());
    }
};

QTEST_GUILESS_MAIN(tst_arranque)
#include "tst_arranque.moc"
