/*
 * Runs the server on a PostgreSQL cluster that the test can stop and start, and checks what
 * clients are told when the database goes away under them. The slots run in order on one session
 * and one record, whose name goes from Ana to Bea to Dora. What is changed but not committed when
 * the database stops has to be gone afterwards. Cambia leaves its transaction open on purpose, so
 * each slot decides whether it ends well, is lost or meets a second server.
 */
#include "ClusterPostgres.h"
#include "SolucionDePrueba.h"

#include "core/kinds/TablaEnlaces.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <QDir>
#include <QRegularExpression>
#include <QTest>

using namespace ErrorZatp;

/// The server on a database that others can reach, too, and that ends without asking it.
class tst_servidor_postgres : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        if (!postgres.Hay())
            QSKIP("there is no PostgreSQL here");
        // Adding a client named "gira" starts a loop from 0 to 1 in steps of 0, which never gets
        // there. Other names pass by. It has to be in the solution before Instala, and
        // unTriggerSinFinSeAcaba uses it.
        ZCMapObjeto* trigger = CrearTriggerTabla(s.clientes, trgAltaAnterior);
        PonVariable(s.clientes, "N", tvNumerico);
        PonInstrucciones(trigger, {{ciIf, {"#NAME=\"gira\""}, {{ciFor, {"N", "0", "1", "0"}, {}}}}});
        // Set before Arranca, since a process gets its environment when it starts.
        qputenv("ZSERVER_INI", postgres.GetAjustes().toLocal8Bit());
        // Somebody has begun with the embedded one.
        QFile antes(servidor.GetPath("datos/zserver.db"));
        QVERIFY(QDir().mkpath(servidor.GetPath("datos")) && antes.open(QIODevice::WriteOnly));
        QVERIFY(servidor.Arranca());
        // The server starts all the same, but has to say that the earlier data is still in that
        // file.
        QVERIFY2(servidor.GetInicio().contains("siguen en " + antes.fileName()), qPrintable(servidor.GetInicio()));
        url = servidor.GetUrl();
        instancia = s.Instala(url);
        QVERIFY(instancia);
        enganche = s.Conecta(url, instancia);
        unsigned int trn = 0;
        ZCRegistro cliente = s.Cliente("Ana");
        QCOMPARE(RemotoRunTrnIni(url, enganche, "alta", trn), OK);
        QCOMPARE(RemotoRunFichaAlta(url, enganche, trn, cliente), OK);
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    /// Or it would undo what people are doing at the first one.
    void otroServidorNoEntra()
    {
        unsigned int trn = 0;
        // The change is still open while the second server tries to start. That it can be
        // committed afterwards shows that the attempt did not touch it.
        QCOMPARE(Cambia("Bea", trn), OK);
        ServidorReal otro;
        // Besides keeping the warning quiet, this makes the test fail if it does not come. It must
        // name the process that holds the database.
        QTest::ignoreMessage(
            QtWarningMsg, QRegularExpression(
                              QString("Otro servidor usa ya la base de datos.*proceso %1").arg(servidor.GetProceso())));
        QVERIFY(!otro.Arranca());
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);
        QCOMPARE(Nombre(), QString("Bea"));
    }

    void laBaseVuelveYElServidorSigue()
    {
        unsigned int trn = 0;
        QCOMPARE(Cambia("Carla", trn), OK);
        QVERIFY(postgres.Para());
        ZCRegistro ficha = Ficha();
        QCOMPARE(RemotoRunFichaLee(url, enganche, ficha), errorDiscoEscritura);
        ZCTabladir lista; // which is read while the answer is on its way
        lista.Add(1);
        QCOMPARE(RemotoRunFichaMultiLee(url, enganche, lista, ficha, [] {}), errorDiscoLectura);
        // The commit must report failure: Carla has not been stored, and the client has to know.
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), errorDiscoEscritura);
        QVERIFY(postgres.Arranca());

        // Who had something half done hears of it, and begins anew.
        QTRY_COMPARE_WITH_TIMEOUT(Nombre(), QString("Bea"), 20000);
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), errorTransaccionDesconocida);
        QCOMPARE(Cambia("Dora", trn), OK);
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);
        QCOMPARE(Nombre(), QString("Dora"));
        ServidorReal otro; // still not
        // After reconnecting, the server must have claimed the database again, or a second one
        // could get in now.
        QTest::ignoreMessage(QtWarningMsg, QRegularExpression("Otro servidor usa ya"));
        QVERIFY(!otro.Arranca());
    }

    /// Others see a change before its transaction has ended, and the database may lose it.
    void quienHaVistoLoPerdidoLoSabe()
    {
        const QString otra = s.Conecta(url, instancia);
        const auto cambiadas = [&] {
            ZCMultiTabladir cambios;
            const unsigned short error = RemotoRunControlRefrescoDatos(url, otra, false, cambios);
            // A failure gives two values, so it can never be taken for the expected list with the
            // single record 1.
            return error ? QVector<quint32>{error, 0} : cambios.GetTabladir(Id("CLIENTES"))->GetDirs();
        };
        const QString antes = Nombre();
        unsigned int trn = 0;
        QCOMPARE(Cambia("Perdida", trn), OK);
        QCOMPARE(cambiadas(), QVector<quint32>{1});
        QCOMPARE(Nombre(), QString("Perdida"));
        QVERIFY(postgres.Para());
        QVERIFY(postgres.Arranca());
        QTRY_COMPARE_WITH_TIMEOUT(Nombre(), antes, 20000);
        QVector<quint32> sabidas;
        // The macro evaluates its expression once more after it has succeeded, and a change is not
        // reported twice. Adding to sabidas keeps what an earlier round has seen.
        QTRY_VERIFY_WITH_TIMEOUT((sabidas += cambiadas()).contains(1), 20000);
    }

    /// Nobody writes while a trigger runs, nor does who has to see that its client has gone.
    void unTriggerSinFinSeAcaba()
    {
        unsigned int trn = 0;
        QCOMPARE(RemotoRunTrnIni(url, enganche, "gira", trn), OK);
        ZCZatpBlockingSocket cliente;
        cliente.connectToHost("127.0.0.1", servidor.GetPuerto());
        QVERIFY(cliente.waitForConnected());
        cliente.EnviaComando(GrupoRun, ComRun::FichaAlta, {enganche.toLatin1(), ParametroHex(trn), "CLIENTES"});
        cliente.AddToEnvio(s.Cliente("gira"));
        cliente.FinalizarEnvio();
        // No answer within two seconds means that the trigger is running. Then the client goes
        // without a word, and the same transaction must serve another link, which works only if
        // the loop has been stopped.
        QVERIFY(!cliente.waitForReadyRead(2000));
        cliente.abort();
        ZCRegistro otro = s.Cliente("Eva");
        QCOMPARE(RemotoRunFichaAlta(url, enganche, trn, otro), OK);
        QCOMPARE(RemotoRunTrnAbort(url, enganche, trn), OK);
    }

private:
    ZCRegistro Ficha() const
    {
        ZCRegistro ficha(s.clientes);
        ficha.SetDir(1);
        return ficha;
    }
    // Empty on any error, which lets the waiting macros use it directly.
    QString Nombre() const
    {
        ZCRegistro ficha = Ficha();
        return RemotoRunFichaLee(url, enganche, ficha) == OK ? s.Campo(ficha, "NAME") : QString();
    }
    // Begins a transaction, locks record 1 and changes its name, but does not commit: the caller
    // gets the number in trn and has to end it. Returns the first error.
    unsigned short Cambia(const QString& nombre, unsigned int& trn) const
    {
        ZCRegistro ficha = Ficha();
        unsigned short error = RemotoRunTrnIni(url, enganche, "cambio", trn);
        if (!error)
            error = RemotoRunFichaBloqueaLee(url, enganche, trn, ficha);
        s.Pon(ficha, "NAME", nombre);
        return error ? error : RemotoRunFichaModificacion(url, enganche, trn, ficha);
    }

    // Declared before the server so that it is destroyed after it.
    ClusterPostgres postgres;
    ServidorReal servidor;
    SolucionDePrueba s;
    QString url, enganche;
    quint32 instancia = 0;
};

QTEST_GUILESS_MAIN(tst_servidor_postgres)
#include "tst_servidor_postgres.moc"
