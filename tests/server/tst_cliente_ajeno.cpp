/*
 * Runs a Python script against a real server and checks both what it prints and what it leaves in
 * the database. The test installs the solution, adds three customers in a transaction and starts
 * the script twice, first with a wrong password. Then it reads two customers through its own
 * session, so that the script is not the only witness of its work.
 */
#include "SolucionDePrueba.h"

#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/values/ErroresZatp.h"

#include <QStandardPaths>
#include <QTest>

using namespace ErrorZatp;

/// A client in another language, which knows nothing of the protocol but what its description says.
class tst_cliente_ajeno : public QObject
{
    Q_OBJECT
private slots:
    void encuentraAnadeYCambia()
    {
        const QString python = QStandardPaths::findExecutable("python3");
        if (python.isEmpty())
            QSKIP("there is no python3 here");
        ServidorReal servidor;
        QVERIFY(servidor.Arranca());
        const QString url = servidor.GetUrl();
        SolucionDePrueba s;
        const quint32 instancia = s.Instala(url);
        QVERIFY(instancia);
        const QString enganche = s.Conecta(url, instancia);
        unsigned int trn = 0;
        QCOMPARE(RemotoRunTrnIni(url, enganche, "alta", trn), OK);
        // They go in without a code and get 000001 to 000003 in this order, so José Núñez is
        // 000002 and the customer that the script adds is 000004.
        for (const char* nombre : {"Zoe Ruiz", "José Núñez", "Ana Gil"}) {
            ZCRegistro cliente = s.Cliente(QString::fromUtf8(nombre));
            QCOMPARE(RemotoRunFichaAlta(url, enganche, trn, cliente), OK);
        }
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);

        const auto corre = [&](const QByteArray& password, QByteArray& dicho) {
            QProcess cliente;
            cliente.setProcessChannelMode(QProcess::MergedChannels);
            QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
            // Otherwise Python may choose the encoding by the locale, and the accents would not
            // compare equal.
            entorno.insert("PYTHONIOENCODING", "utf-8");
            cliente.setProcessEnvironment(entorno);
            // The script is looked for from the folder of this program, which must lie three
            // levels below the root of the sources.
            cliente.start(python, {QCoreApplication::applicationDirPath() + "/../../../tests/server/cliente.py",
                                   "127.0.0.1", QString::number(servidor.GetPuerto()), "admin", "CLIENTES",
                                   QString::fromUtf8("José Núñez"), "Eva Sanz", "SALDO", "-12.5"});
            // The password goes through standard input, so it does not show among the arguments of
            // the process. Closing the channel keeps the script from waiting for more.
            cliente.write(password + '\n');
            cliente.closeWriteChannel();
            const bool acaba = cliente.waitForFinished(60000);
            dicho = cliente.readAll();
            return acaba && !cliente.exitCode();
        };
        QByteArray dicho;
        QVERIFY(!corre("otra", dicho));
        QVERIFY2(dicho.contains("Refused: 5"), dicho.constData());
        QVERIFY2(corre("secreto", dicho), dicho.constData());
        // The customer that was found, the one that was added, and the first again with its new
        // balance. That the added one is 000004 also shows that the refused run had added nobody.
        QCOMPARE(QString::fromUtf8(dicho), QString::fromUtf8("ID=000002 NAME=José Núñez SALDO=0.0\n"
                                                             "ID=000004 NAME=Eva Sanz SALDO=0.0\n"
                                                             "ID=000002 NAME=José Núñez SALDO=-12.5\n"));

        ZCRegistro cliente(s.clientes);
        // Codes count up from 1 in a new table, so record 2 is the one with the code 000002.
        cliente.SetDir(2);
        QCOMPARE(RemotoRunFichaLee(url, enganche, cliente), OK);
        QCOMPARE(s.Campo(cliente, "SALDO"), QString("-12.50"));
        cliente.SetDir(4);
        QCOMPARE(RemotoRunFichaLee(url, enganche, cliente), OK);
        QCOMPARE(s.Campo(cliente, "NAME"), QString("Eva Sanz"));
        QVERIFY(servidor.Para());
    }
};

QTEST_GUILESS_MAIN(tst_cliente_ajeno)
#include "tst_cliente_ajeno.moc"
