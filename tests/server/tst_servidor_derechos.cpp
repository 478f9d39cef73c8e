#include "SolucionDePrueba.h"

#include "core/protocol/BloquesFichero.h"
#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/values/Senala.h"

#include <QDeadlineTimer>
#include <QDir>
#include <QTcpSocket>
#include <QTest>
#include <QtEndian>

#include <iostream>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace ErrorZatp;

/// What happens to somebody who has lost a right or has vanished, and what those without rights can do to others.
class tst_servidor_derechos : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        QVERIFY(QDir().mkpath(servidor.GetPath("datos")) && QDir().mkpath(servidor.GetPath("facturas")));
        QFile ajustes(servidor.GetPath("datos/zserver.ini"));
        QVERIFY(ajustes.open(QIODevice::WriteOnly));
        ajustes.write("[carpetas]\n1\\nombre=Facturas\n1\\ruta=" + servidor.GetPath("facturas").toUtf8() + '\n');
        ajustes.close();
        QVERIFY(servidor.Arranca());
        url = servidor.GetUrl();
        instancia = s.Instala(url);
        QVERIFY(instancia);
        QCOMPARE(g.RemotoAdminConectar(url, "admin", "secreto", admin), OK);
        propia = s.Conecta(url, instancia);
        unsigned int trn = 0;
        QCOMPARE(RemotoRunTrnIni(url, propia, "clientes", trn), OK);
        for (const char* nombre : {"Ana", "Bea", "Carla"}) {
            ZCRegistro cliente = s.Cliente(nombre);
            QCOMPARE(RemotoRunFichaAlta(url, propia, trn, cliente), OK);
        }
        QCOMPARE(RemotoRunTrnFin(url, propia, trn), OK);
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    void quienPierdeSuDerechoAcabaEnseguida_data()
    {
        QTest::addColumn<int>("que");
        QTest::newRow("the right of the group") << int(Permiso);
        QTest::newRow("the group itself") << int(Grupo);
        QTest::newRow("the account") << int(Cuenta);
        QTest::newRow("the password, from an administrator") << int(Password);
        QTest::newRow("the password, by himself elsewhere") << int(PasswordPropia);
    }
    void quienPierdeSuDerechoAcabaEnseguida()
    {
        QFETCH(int, que);
        unsigned short error = 0;
        ZUserGroup grupo;
        grupo.setName("ventas" + QString::number(que));
        grupo.addDataPermission(instancia);
        QVERIFY(RemotoAdminAddGrupoUsuarios(url, admin, grupo, &error));
        ZUser eva;
        eva.setName("eva" + QString::number(que));
        eva.SetPassword("suya");
        eva.addGroup(grupo.id());
        QVERIFY(RemotoAdminAddUsuario(url, admin, eva, &error));

        const QString suya = s.Conecta(url, instancia, eva.name(), "suya");
        QVERIFY(!suya.isEmpty());
        unsigned int trn = 0;
        QCOMPARE(RemotoRunTrnIni(url, suya, "cambio", trn), OK);
        ZCRegistro ficha = Ficha(1);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, suya, trn, ficha), OK);
        s.Pon(ficha, "NAME", "Nadie");
        QCOMPARE(RemotoRunFichaModificacion(url, suya, trn, ficha), OK);

        QString otra; // with which she changes her password
        switch (que) {
        case Permiso:
            grupo.removeDataPermission(instancia);
            QVERIFY(RemotoAdminModGrupoUsuarios(url, admin, grupo, &error));
            break;
        case Grupo: QVERIFY(RemotoAdminDelGrupoUsuarios(url, admin, QString::number(grupo.id()), &error)); break;
        case Cuenta:
            eva.setAccountDisabled(true);
            QVERIFY(RemotoAdminModUsuario(url, admin, eva, &error));
            break;
        case Password:
            eva.SetPassword("nueva");
            QVERIFY(RemotoAdminModUsuario(url, admin, eva, &error));
            break;
        case PasswordPropia:
            QCOMPARE(g.RemotoRunConectar(url, eva.name(), "suya", otra), OK);
            QVERIFY(RemotoAdminChangePassword(url, otra, "suya", "nueva", &error));
            QCOMPARE(RemotoRunIsEngancheActivo(url, otra), OK);
            break;
        }
        QCOMPARE(RemotoRunFichaLee(url, suya, ficha), errorTestigoEnganche);
        QCOMPARE(RemotoRunTrnFin(url, suya, trn), errorTestigoEnganche);
        // Nothing of hers is left, and nobody else has noticed.
        QCOMPARE(RemotoRunTrnIni(url, propia, "otro", trn), OK);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, propia, trn, ficha), OK);
        QCOMPARE(s.Campo(ficha, "NAME"), QString("Ana"));
        QCOMPARE(RemotoRunTrnAbort(url, propia, trn), OK);
    }

    /// 40 KB that would become 40 MB on the disk.
    /// Somebody works at two computers. What he holds at one he cannot change at the other, and leaving one does not
    /// touch the other.
    void dosSesionesDeUnaCuenta()
    {
        const QString una = s.Conecta(url, instancia), otra = s.Conecta(url, instancia);
        QVERIFY(una != otra);
        unsigned int suya = 0, deOtra = 0;
        ZCRegistro ficha = Ficha(2), vista = Ficha(2);
        QCOMPARE(RemotoRunTrnIni(url, una, "una", suya), OK);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, una, suya, ficha), OK);
        const QString antes = s.Campo(ficha, "NAME");
        s.Pon(ficha, "NAME", "A medias");
        QCOMPARE(RemotoRunFichaModificacion(url, una, suya, ficha), OK);
        QCOMPARE(RemotoRunTrnIni(url, otra, "otra", deOtra), OK);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, otra, deOtra, vista), errorFichaOcupada);
        QCOMPARE(RemotoRunTrnFin(url, otra, suya), errorTransaccionDesconocida);

        QCOMPARE(g.RemotoRunDesconectar(url, una, false), OK);
        QCOMPARE(RemotoRunIsEngancheActivo(url, una), errorTestigoEnganche);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, otra, deOtra, vista), OK);
        QCOMPARE(s.Campo(vista, "NAME"), antes);
        QCOMPARE(RemotoRunTrnAbort(url, otra, deOtra), OK);
    }

    void sinDerechoNoSeLlenaElDisco_data()
    {
        QTest::addColumn<char>("grupo");
        QTest::addColumn<QByteArray>("orden");
        QTest::addColumn<QByteArray>("antes");
        const QByteArray texto = Texto("Facturas/fichero");
        QTest::newRow("an attached file") << 'D' << QByteArray("12 %1 ventas\n") << texto;
        QTest::newRow("a solution") << 'D' << QByteArray("10 %1 nueva\n") << QByteArray();
        QTest::newRow("a box") << 'D' << QByteArray("09 %1 ventas caja.zcd 0\n") << QByteArray();
        QTest::newRow("a shared file") << 'I' << QByteArray("06 %1 0\n") << texto;
    }
    void sinDerechoNoSeLlenaElDisco()
    {
        QFETCH(char, grupo);
        QFETCH(QByteArray, orden);
        QFETCH(QByteArray, antes);
        QString enganche;
        QList<ZCSitio*> sitios;
        QVERIFY(Nadie());
        QCOMPARE(grupo == 'D' ? g.RemotoDevConectar(url, "nadie", "suya", enganche, sitios)
                              : g.RemotoDiscoConectar(url, "nadie", "suya", enganche),
                 OK);
        QByteArray bloque = qCompress(QByteArray(40 << 20, '\0'));
        bloque.prepend(Numero(quint32(bloque.size())));
        QTcpSocket socket;
        Conecta(socket);
        socket.write(QByteArray("Z") + grupo + orden.replace("%1", enganche.toLatin1()) + antes + bloque);
        QVERIFY(socket.waitForBytesWritten(30000));
        socket.waitForReadyRead(300);
        QVERIFY(BytesRecibidos() < 1 << 20);
        socket.write(QByteArray(64 << 10, '\1'));
        QCOMPARE(Lee(socket, 3).toHex(), QByteArray("00000b"));
    }

    /// A text of 600 MB for the name of a transaction.
    void unaPeticionNoLlenaLaMemoria()
    {
        QString enganche;
        QVERIFY(Nadie());
        QCOMPARE(g.RemotoRunConectar(url, "nadie", "suya", enganche), OK);
        QTcpSocket socket;
        Conecta(socket);
        socket.write("ZR19 " + enganche.toLatin1() + '\n' + Numero(600 << 20));
        int megas = 0;
        for (const QByteArray mega(1 << 20, '\0'); megas < 600 && !socket.bytesAvailable(); ++megas) {
            socket.write(mega);
            while (socket.bytesToWrite() && !socket.bytesAvailable() && socket.waitForBytesWritten(1000)) {
            }
        }
        QCOMPARE(Lee(socket, 3).toHex(), QByteArray("00000c"));
        QVERIFY2(megas < 50, qPrintable(QString::number(megas)));
    }

    /// More links than there is room for, all with a session.
    void unaCuentaNoOcupaTodosLosEnlaces()
    {
        ServidorReal otro;
        QVERIFY(otro.Arranca());
        otro.LimitaFicheros(200);
        QString enganche;
        QVERIFY(Nadie(otro.GetUrl()));
        QCOMPARE(g.RemotoRunConectar(otro.GetUrl(), "nadie", "suya", enganche), OK);
        std::vector<std::unique_ptr<QTcpSocket>> suyos;
        for (int i = 0; i < 300; ++i) {
            suyos.push_back(std::make_unique<QTcpSocket>());
            suyos.back()->connectToHost("127.0.0.1", otro.GetPuerto());
            QVERIFY(suyos.back()->waitForConnected());
            suyos.back()->write("ZS00 " + enganche.toLatin1() + '\n');
            suyos.back()->waitForReadyRead(30000);
        }
        QCOMPARE(g.RemotoRunConectar(otro.GetUrl(), "admin", "secreto", enganche), OK);
        QCOMPARE(RemotoRunIsEngancheActivo(otro.GetUrl(), enganche), OK);
        QVERIFY(otro.Para());
    }

    void quienNoAciertaCierraSoloSuPuerta()
    {
        const auto entra = [this](const char* desde, const char* password) {
            QTcpSocket socket;
            socket.bind(QHostAddress(desde));
            Conecta(socket);
            socket.write("ZA37 admin " + EncriptaPassword(password) + '\n');
            return int(Lee(socket, 3).at(2));
        };
        for (int i = 0; i < 5; ++i)
            QCOMPARE(entra("127.0.0.2", "otra"), int(errorUsuarioPassword));
        QCOMPARE(entra("127.0.0.2", "secreto"), int(errorUsuarioBloqueado));
        QCOMPARE(entra("127.0.0.1", "secreto"), int(ComAdmin::CheckUserPassword));
    }

    /// One client is killed, one hangs, and one loses its network. Their records are free after a minute.
    void quienDesapareceSueltaLoSuyo()
    {
        QProcess clientes[2];
        for (int i = 0; i < 2; ++i) {
            clientes[i].start(QCoreApplication::applicationFilePath(),
                              {"--bloquea", url, QString::number(instancia), QString::number(i + 1)});
            QVERIFY(clientes[i].waitForReadyRead(60000));
        }
        const QString enganche = s.Conecta(url, instancia);
        QTcpSocket sinRed;
        Conecta(sinRed);
        sinRed.write("ZS00 " + enganche.toLatin1() + '\n');
        QCOMPARE(Lee(sinRed, 3).size(), 3);
        clientes[0].kill();
        QVERIFY(Senala(clientes[1].processId(), SIGSTOP));
        const int enlaces = Descriptores();
        const int repara = 1; // ends without a word, if we may
        const bool mudo =
            !::setsockopt(int(sinRed.socketDescriptor()), IPPROTO_TCP, TCP_REPAIR, &repara, sizeof repara);
        sinRed.abort();

        QElapsedTimer reloj;
        reloj.start();
        const auto libre = [this](quint32 n) {
            unsigned int trn = 0;
            ZCRegistro ficha = Ficha(n);
            return RemotoRunTrnIni(url, propia, "otro", trn) == OK &&
                   RemotoRunFichaBloqueaLee(url, propia, trn, ficha) == OK && RemotoRunTrnAbort(url, propia, trn) == OK;
        };
        QVERIFY(!libre(1) && !libre(2));
        if (mudo)
            QTRY_VERIFY_WITH_TIMEOUT(Descriptores() < enlaces, 45000);
        QTRY_VERIFY_WITH_TIMEOUT(libre(1) && libre(2), 90000);
        qInfo("free after %lld s", reloj.elapsed() / 1000);
        clientes[1].kill();
        for (QProcess& cliente : clientes)
            cliente.waitForFinished();
    }

private:
    enum { Permiso, Grupo, Cuenta, Password, PasswordPropia };

    static QByteArray Numero(quint32 n)
    {
        n = qToBigEndian(n);
        return QByteArray(reinterpret_cast<const char*>(&n), sizeof n);
    }
    static QByteArray Texto(const QString& texto)
    {
        QByteArray imagen;
        QDataStream flujo(&imagen, QIODevice::WriteOnly);
        flujo.setVersion(VersionFlujo);
        flujo << texto;
        return Numero(quint32(imagen.size())) + imagen;
    }
    void Conecta(QTcpSocket& socket) const
    {
        socket.connectToHost("127.0.0.1", servidor.GetPuerto());
        socket.waitForConnected();
    }
    static QByteArray Lee(QTcpSocket& socket, int n)
    {
        while (socket.bytesAvailable() < n && socket.waitForReadyRead(60000)) {
        }
        return socket.read(n);
    }
    ZCRegistro Ficha(quint32 n) const
    {
        ZCRegistro ficha(s.clientes);
        ficha.SetDir(n);
        return ficha;
    }
    /// An account without any rights.
    bool Nadie(const QString& donde = {})
    {
        const QString servidorSuyo = donde.isEmpty() ? url : donde;
        QString suya;
        unsigned short error = 0;
        ZUser nadie;
        nadie.setName("nadie");
        nadie.SetPassword("suya");
        return g.RemotoAdminConectar(servidorSuyo, "admin", "secreto", suya) == OK &&
               (RemotoAdminAddUsuario(servidorSuyo, suya, nadie, &error) || error == errorYaExiste);
    }
    /// In files of the server that have no name yet.
    qint64 BytesRecibidos() const
    {
        qint64 bytes = 0;
        const QDir abiertos(QString("/proc/%1/fd").arg(servidor.GetProceso()));
        for (const QString& fichero : abiertos.entryList(QDir::System | QDir::Files))
            if (QFile::symLinkTarget(abiertos.filePath(fichero)).endsWith("(deleted)"))
                bytes += QFileInfo(abiertos.filePath(fichero)).size();
        return bytes;
    }
    /// Files and links that the server has open.
    int Descriptores() const
    {
        return QDir(QString("/proc/%1/fd").arg(servidor.GetProceso())).entryList(QDir::System | QDir::Files).size();
    }

    ServidorReal servidor;
    SolucionDePrueba s;
    ZCGestorEnganchesClient g;
    QString url, admin, propia;
    quint32 instancia = 0;
};

/// A client that locks a record, says so, and waits.
static int Bloquea(const QStringList& argumentos)
{
    const SolucionDePrueba s;
    const QString url = argumentos.at(2);
    const QString enganche = s.Conecta(url, argumentos.at(3).toUInt());
    unsigned int trn = 0;
    ZCRegistro ficha(s.clientes);
    ficha.SetDir(argumentos.at(4).toUInt());
    if (RemotoRunTrnIni(url, enganche, "cambio", trn) != OK ||
        RemotoRunFichaBloqueaLee(url, enganche, trn, ficha) != OK)
        return 1;
    std::cout << "bloqueada" << std::endl;
    return ::pause();
}

int main(int argc, char* argv[])
{
    QCoreApplication aplicacion(argc, argv);
    if (QCoreApplication::arguments().value(1) == "--bloquea")
        return Bloquea(QCoreApplication::arguments());
    tst_servidor_derechos prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_servidor_derechos.moc"
