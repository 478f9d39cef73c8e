#include "ServidorReal.h"

#include "core/protocol/ErroresZatp.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZUser.h"

#include <QRandomGenerator>
#include <QSslSocket>
#include <QTest>

/// Logins of all groups, bytes written by hand, and clients that do not keep to the protocol.
class tst_servidor_sesiones : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        const QString certificado = servidor.GetPath("certificado.pem");
        const QString clave = servidor.GetPath("clave.pem");
        QCOMPARE(QProcess::execute("openssl", {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "2", "-subj",
                                               "/CN=localhost", "-keyout", clave, "-out", certificado}), 0);
        QVERIFY(servidor.Arranca({"--certificate", certificado, "--key", clave}));
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    void cadaGrupoAbreYCierraSesion()
    {
        const QString url = servidor.GetUrl();
        QString enganche;
        QList<ZCSitio*> sitios;
        QCOMPARE(g.RemotoRunConectar(url, "admin", "otra", enganche), ErrorZatp::errorUsuarioPassword);
        QCOMPARE(g.RemotoRunConectar(url, "nadie", "secreto", enganche), ErrorZatp::errorUsuarioPassword);
        QCOMPARE(g.RemotoRunConectar(url, "admin", "secreto", enganche), ErrorZatp::OK);
        QCOMPARE(RemotoRunIsEngancheActivo(url, enganche), ErrorZatp::OK);
        ZUser usuario;
        QVERIFY(RemotoRunGetCurrentUser(url, enganche, usuario));
        QCOMPARE(usuario.m_nombre, QString("admin"));
        QVERIFY(usuario.m_password.isEmpty());
        QCOMPARE(g.RemotoRunDesconectar(url, enganche, false), ErrorZatp::OK);
        QCOMPARE(RemotoRunIsEngancheActivo(url, enganche), ErrorZatp::errorTestigoEnganche);

        QCOMPARE(g.RemotoDevConectar(url, "admin", "secreto", enganche, sitios), ErrorZatp::OK);
        QCOMPARE(RemotoRunIsEngancheActivo(url, enganche), ErrorZatp::errorTestigoEnganche);
        QCOMPARE(g.RemotoDevDesconectar(url, enganche, false), ErrorZatp::OK);
        QCOMPARE(g.RemotoAdminConectar(url, "admin", "secreto", enganche), ErrorZatp::OK);
        QCOMPARE(g.RemotoAdminDesconectar(url, enganche, false), ErrorZatp::OK);
        QCOMPARE(g.RemotoDiscoConectar(url, "admin", "secreto", enganche), ErrorZatp::OK);
        QCOMPARE(g.RemotoDiscoDesconectar(url, enganche, false), ErrorZatp::OK);
    }

    void bytesEscritosAMano()
    {
        QTcpSocket s;
        s.connectToHost("127.0.0.1", servidor.GetPuerto());
        QVERIFY(s.waitForConnected());
        // Two requests in one piece; the second is no command.
        s.write("ZA37 admin e5e9fa1ba31ecd1ae84f75caaa474f3a663f05f4\nZR2d no\n");
        const auto recibe = [&s](int n) {
            while (s.bytesAvailable() < n && s.waitForReadyRead(10000)) {
            }
            return s.read(n).toHex();
        };
        QCOMPARE(recibe(3), QByteArray("000005"));
        QCOMPARE(recibe(3), QByteArray("00000a"));
        s.write("ZRff x\n");
        QCOMPARE(recibe(3), QByteArray("000003"));
        QVERIFY(s.state() == QTcpSocket::UnconnectedState || s.waitForDisconnected(10000));
    }

    void llanoYTlsPorElMismoPuerto()
    {
        QSslSocket s;
        s.setPeerVerifyMode(QSslSocket::VerifyNone);
        s.connectToHostEncrypted("127.0.0.1", servidor.GetPuerto());
        QVERIFY(s.waitForEncrypted(10000));
        s.write("ZR2d no\n");
        while (s.bytesAvailable() < 3 && s.waitForReadyRead(10000)) {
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
            QByteArray peticion = i % 3 ? "ZR00 admin x\n" : QByteArray();
            if (i % 3 == 2)
                peticion += "\xff\xff\xff\xff";
            for (int n = azar.bounded(200); n > 0 && i % 3 != 2; --n)
                peticion += char(azar.generate());
            s->write(peticion);
            s->waitForBytesWritten();
            if (i % 30 == 2)
                mudos.append(s);
            else
                delete s;
        }
        QString enganche;
        QCOMPARE(g.RemotoRunConectar(servidor.GetUrl(), "admin", "secreto", enganche), ErrorZatp::OK);
        qDeleteAll(mudos);
    }

    void cincoPasswordsMalasBloqueanLaCuenta()
    {
        QString enganche;
        for (int i = 0; i < 5; ++i)
            QCOMPARE(g.RemotoRunConectar(servidor.GetUrl(), "admin", "mala", enganche), ErrorZatp::errorUsuarioPassword);
        QCOMPARE(g.RemotoRunConectar(servidor.GetUrl(), "admin", "secreto", enganche), ErrorZatp::errorUsuarioBloqueado);
    }

private:
    ServidorReal servidor;
    ZCGestorEnganchesClient g;
};

QTEST_GUILESS_MAIN(tst_servidor_sesiones)
#include "tst_servidor_sesiones.moc"
