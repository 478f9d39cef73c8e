/*
 * Runs one test in two processes against one server: the first starts the server with a slow line
 * before it, then its own executable again, handing over address and credentials in an environment
 * variable. Both then loop until their deadline, one transaction a turn on a customer drawn at
 * random. What comes with the lock, and what datos reads under it, must equal what the server
 * gives when asked directly. The first process then waits for the second, whose exit code counts
 * in its own verdict.
 */
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/records/ZCRegistro.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/LineaLenta.h"

#include <QUrl>
#include <QtTest>

#include <random>

/// Two clients, each a program of its own, change the same customers over a slow line, and think better of some
/// changes. Whoever has locked one and reads it again has what is stored. `SEMILLAS` has them go on for a minute, with
/// twenty.
class tst_dos_clientes : public QObject
{
    Q_OBJECT
private slots:
    void loBloqueadoEsLoGuardado();
};

void tst_dos_clientes::loBloqueadoEsLoGuardado()
{
    const char* const colega = "ZCL_COLEGA"; // whom the second program enters as
    const bool largo = EsPruebaLarga();
    const int segundos = largo ? 60 : 5, clientes = largo ? 20 : 2, msIda = largo ? 50 : 5;
    // Unset, the variable splits into one empty entry, so fewer than three entries mark the first
    // process, which must start everything.
    QStringList entrada = qEnvironmentVariable(colega).split('\n');
    std::unique_ptr<ClienteRibera> ribera;
    std::unique_ptr<LineaLenta> linea;
    QProcess otro;
    if (entrada.size() < 3) {
        ribera = std::make_unique<ClienteRibera>();
        QUrl url(ribera->GetAcceso().url);
        linea = std::make_unique<LineaLenta>(quint16(url.port()));
        // From here the address leads through the slow line, for this process and for the one it
        // starts.
        url.setPort(linea->GetPuerto());
        entrada = QStringList{url.toString(), ribera->GetAcceso().usuario, ribera->GetAcceso().password};
        QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
        entorno.insert(colega, entrada.join('\n'));
        otro.setProcessEnvironment(entorno);
        otro.setProcessChannelMode(QProcess::ForwardedChannels);
        otro.start(QCoreApplication::applicationFilePath(), QStringList());
    }
    const std::unique_ptr<ClienteRun> cliente = ClienteRun::Entra(entrada.at(0), entrada.at(1), entrada.at(2));
    QVERIFY(cliente);
    auto* datos = static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    const ZCMapObjeto* tabla = datos->GetCaja()->GetObjeto(moTabla, QLatin1String("CLIENTES"));

    if (ribera) {
        const auto otroEmpieza = [&ribera] { return !ribera->Peticiones().filter("R19").isEmpty(); };
        QVERIFY(QTest::qWaitFor(otroEmpieza, 60000));
        linea->PonRetraso(msIda);
    }
    // The process id as seed gives the two programs different sequences.
    std::minstd_rand azar(uint(QCoreApplication::applicationPid()));
    int comparados = 0;
    for (const QDeadlineTimer plazo(segundos * 1000); !plazo.hasExpired();) {
        ZCRegistro registro(tabla), leido(tabla), guardado(tabla);
        const zdir n = 1 + azar() % clientes;
        for (ZCRegistro* uno : {&registro, &leido, &guardado})
            uno->SetDir(n);
        unsigned int trn = 0;
        QVERIFY(datos->IniciarTransaccion("turno", &trn));
        QVERIFY(datos->LeerRegistro(&leido)); // he looks at it before
        // Up to 49 ms in the short run, 499 in the long: time for the other program to change what
        // was just read, so that leido may be old by the time of the lock.
        QThread::msleep(azar() % ulong(10 * msIda));
        if (!datos->LockLeerRegistro(trn, &registro)) { // the other one has it
            datos->AbortarTransaccion(trn);
            continue;
        }
        QVERIFY(datos->LeerRegistro(&leido));
        QCOMPARE(RemotoRunFichaLee(datos->GetServidor(), datos->GetEnganche(), guardado), ushort(0));
        QCOMPARE(leido.GetBuffer(), guardado.GetBuffer());
        QCOMPARE(registro.GetBuffer(), guardado.GetBuffer());
        ++comparados;
        registro.SetCampo(registro.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("POBLACION")),
                          QString::number(azar()));
        QVERIFY(datos->ModificarRegistro(trn, &registro));
        // Two remainders of three commit and one aborts, so the next to lock may meet either
        // outcome.
        QVERIFY(azar() % 3 ? datos->FinalizarTransaccion(trn) : datos->AbortarTransaccion(trn));
    }
    // Had every lock been refused, nothing would have been compared.
    QVERIFY(comparados > 0);
    if (ribera) {
        QVERIFY(otro.waitForFinished(60000));
        QCOMPARE(otro.exitCode(), 0);
    }
}

QTEST_MAIN(tst_dos_clientes)
#include "tst_dos_clientes.moc"
