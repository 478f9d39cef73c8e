/*
 * Checks what remains of the work of clients when a server process is killed, and whether
 * simultaneous transactions lose anything. Each test installs its own solution, works through the
 * remote calls and then compares what the clients were told with what the server stores; the test
 * of accounts works on the database directly. Worker threads only count results in atomics or
 * under a mutex, and the checks wait until they are joined. After each restart a client must
 * connect again, but the installed instance keeps its number.
 */
#include "SolucionDePrueba.h"

#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/values/ErroresZatp.h"
#include "server/Esquema.h"
#include "server/ZCUsuarios.h"

#include <QDeadlineTimer>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <QTest>

#include <atomic>
#include <functional>
#include <mutex>
#include <set>
#include <thread>

using namespace ErrorZatp;

/// What the server keeps when it is killed, and when many clients work at once.
class tst_servidor_caidas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true; }

    /// Or a new server that ran out of disk would have an administrator who can never enter.
    void noHayCuentaSinSuPassword()
    {
        const QTemporaryDir carpeta;
        ZCBaseDatos base;
        base.Abre({"QSQLITE", {}, carpeta.filePath("datos.db"), {}, {}, {}});
        // Confirma comes last, so if f throws, the write is not confirmed.
        const auto escribe = [&base](const std::function<void(ZCConexion&)>& f) {
            ZCBaseDatos::Escritura escritura(base);
            f(escritura);
            escritura.Confirma();
        };
        escribe([&base](ZCConexion& conexion) { CreaTablas(base, conexion); });
        ZCUsuarios usuarios(base);
        usuarios.Carga();
        // Without this table the password cannot be stored, which makes Agrega fail halfway
        // through the account.
        escribe([](ZCConexion& conexion) { conexion.Haz("DROP TABLE claves_usuarios"); });
        ZUser ana;
        ana.m_nombre = "ana";
        QVERIFY_EXCEPTION_THROWN(usuarios.Agrega(ana), ErrorBase);
        QVERIFY(!usuarios.HayAlguno());
        // This brings back the dropped table, so the last Agrega can succeed.
        escribe([&base](ZCConexion& conexion) { CreaTablas(base, conexion); });
        // A second object reads the accounts from the database, which shows that the failure left
        // nothing there either, and not just in the memory of the first. Adding the same name
        // again must then work.
        ZCUsuarios despues(base);
        despues.Carga();
        QVERIFY(!despues.HayAlguno());
        QVERIFY(despues.Agrega(ana));
    }

    /// Clients hold numbers of transactions while the server is started anew.
    void quienPreguntaDespuesSabeQueFueDeSuTransaccion()
    {
        ServidorReal servidor;
        SolucionDePrueba s;
        QVERIFY(servidor.Arranca());
        const QString url = servidor.GetUrl();
        const quint32 instancia = s.Instala(url);
        QString enganche = s.Conecta(url, instancia);
        unsigned int guardada = 0, amedias = 0, nueva = 0;
        // Both transactions add a customer, but only guardada is ended. The other is still open
        // when the server is killed.
        for (unsigned int* trn : {&guardada, &amedias}) {
            QCOMPARE(RemotoRunTrnIni(url, enganche, "cliente", *trn), OK);
            ZCRegistro cliente = s.Cliente("Ana");
            QCOMPARE(RemotoRunFichaAlta(url, enganche, *trn, cliente), OK);
            if (trn == &guardada)
                QCOMPARE(RemotoRunTrnFin(url, enganche, guardada), OK);
        }
        ZCRegistro otra = s.Cliente("Eva");
        QCOMPARE(RemotoRunFichaAlta(url, enganche, amedias, otra), OK);
        // Going back to 1 operation undoes Eva and leaves Ana in the open transaction, so the
        // server is killed with a transaction that has already been partly undone.
        QCOMPARE(RemotoRunTrnVuelve(url, enganche, amedias, 1), OK);
        servidor.Mata();
        QVERIFY(servidor.Arranca());
        enganche = s.Conecta(url, instancia);
        QCOMPARE(RemotoRunTrnIni(url, enganche, "otra", nueva), OK);
        // Numbers given before the kill must not be given out again, or a client with an old
        // number would act on the transaction of somebody else.
        QVERIFY(nueva != guardada && nueva != amedias);
        // The two errors let a client tell its cases apart: a finished transaction is remembered
        // across the restart, while one that was open is unknown, so its work is not there.
        QCOMPARE(RemotoRunTrnAbort(url, enganche, guardada), errorTransaccionFinalizada);
        QCOMPARE(RemotoRunTrnAbort(url, enganche, amedias), errorTransaccionDesconocida);
        ZCTabladir clientes;
        QCOMPARE(RemotoRunBuscaAll(url, enganche, Id("CLIENTES"), clientes), OK);
        // Only the customer of guardada is left, though three were added in all.
        QCOMPARE(clientes.count(), 1u);
        QVERIFY(servidor.Para());
    }

    // Each round lets the clients work, kills the server at a random moment, starts it again and
    // examines all the data gathered since the first round, so damage from an earlier kill would
    // also show.
    void loConfirmadoSigueYNadaQuedaAMedias()
    {
        constexpr int caidas = 8, hilos = 4, porTransaccion = 3;
        ServidorReal servidor;
        SolucionDePrueba s;
        QVERIFY(servidor.Arranca());
        const quint32 instancia = s.Instala(servidor.GetUrl());
        QString enganche = s.Conecta(servidor.GetUrl(), instancia);
        unsigned int trn = 0;
        QCOMPARE(RemotoRunTrnIni(servidor.GetUrl(), enganche, "clientes", trn), OK);
        // These customers are the first records of their table, so they have addresses 1 to 4 and
        // the identifiers 000001 to 000004 that the threads and the last check use.
        for (int i = 0; i < hilos; ++i) {
            ZCRegistro cliente = s.Cliente("Cliente " + QString::number(i));
            QCOMPARE(RemotoRunFichaAlta(servidor.GetUrl(), enganche, trn, cliente), OK);
        }
        QCOMPARE(RemotoRunTrnFin(servidor.GetUrl(), enganche, trn), OK);

        std::mutex mutex;
        std::set<int> confirmadas; // transactions whose end the server has told
        // It runs on through all the rounds, so no number, and no order identifier made from it,
        // is used twice, even if its transaction was lost.
        std::atomic<int> siguiente{0};
        for (int caida = 0; caida < caidas; ++caida) {
            std::vector<std::thread> clientes;
            for (int h = 0; h < hilos; ++h)
                clientes.emplace_back([&, h] {
                    const QString url = servidor.GetUrl();
                    const QString suyo = s.Conecta(url, instancia);
                    // The loop has no other end than the server refusing to begin a transaction,
                    // which is what happens once it has been killed.
                    for (unsigned int t = 0; RemotoRunTrnIni(url, suyo, "pedidos", t) == OK;) {
                        const int numero = ++siguiente;
                        bool bien = true;
                        for (int i = 0; bien && i < porTransaccion; ++i) {
                            // The identifier holds the transaction number: number 5 gives 15, 16
                            // and 17, written in base 36 as f, g and h. Dividing by 3 when they
                            // are read gives 5 again.
                            ZCRegistro pedido = s.Pedido(QString::number(numero * porTransaccion + i, 36),
                                                         QString("00000%1").arg(h + 1), 1);
                            bien = RemotoRunFichaAlta(url, suyo, t, pedido) == OK;
                        }
                        // A number is noted only after the server has answered OK. If the kill
                        // comes between the commit and the answer, the orders may be there without
                        // the number being noted, so the checks below do not demand the opposite.
                        if (bien && RemotoRunTrnFin(url, suyo, t) == OK) {
                            const std::lock_guard<std::mutex> cierre(mutex);
                            confirmadas.insert(numero);
                        }
                    }
                });
            // In the midst of their work, however long they take to begin.
            const auto cuantas = [&] {
                const std::lock_guard<std::mutex> cierre(mutex);
                return int(confirmadas.size());
            };
            // From 3 to 42 further transactions must be confirmed before the kill, so every round
            // has new work to lose.
            const int hasta = cuantas() + 3 + QRandomGenerator::global()->bounded(40);
            for (QDeadlineTimer plazo(120000); cuantas() < hasta && !plazo.hasExpired();)
                QTest::qSleep(1);
            QTest::qSleep(1 + QRandomGenerator::global()->bounded(20)); // it takes no 0
            // The threads are joined before the next check, because a failed QVERIFY leaves the
            // function, and destroying a thread that has not been joined ends the whole program.
            servidor.Mata();
            for (std::thread& cliente : clientes)
                cliente.join();
            QVERIFY(cuantas() >= hasta);
            QVERIFY(servidor.Arranca());

            // Each transaction is there with all its orders or with none, and the balances are those of the orders.
            const QString url = servidor.GetUrl();
            enganche = s.Conecta(url, instancia);
            ZCTabladir todos, porClave;
            QCOMPARE(RemotoRunBuscaAll(url, enganche, Id("PEDIDOS"), todos), OK);
            // The limits are the lowest and the highest four bytes, to take in every identifier.
            // Equal counts show that the key index and the records still agree after the kill.
            QCOMPARE(RemotoRunKeyBuscaEntreLimites(url, enganche, Id("PEDIDOS"), Id("ID"), QByteArray(4, '\0'),
                                                   QByteArray(4, '\xff'), porClave),
                     OK);
            QCOMPARE(porClave.count(), todos.count());
            std::map<int, int> pedidos;
            std::map<QString, int> saldos;
            ZCRegistro registro(s.pedidos);
            QCOMPARE(RemotoRunFichaMultiLee(url, enganche, todos, registro,
                                            [&] {
                                                ++pedidos[s.Campo(registro, "ID").toInt(nullptr, 36) / porTransaccion];
                                                ++saldos[s.Campo(registro, "CLIENTE")];
                                            }),
                     OK);
            for (const auto& p : pedidos)
                QCOMPARE(p.second, porTransaccion);
            for (int numero : confirmadas)
                QVERIFY2(pedidos.count(numero), qPrintable(QString::number(numero)));
            for (int i = 1; i <= hilos; ++i) {
                ZCRegistro cliente(s.clientes);
                cliente.SetDir(zdir(i));
                QCOMPARE(RemotoRunFichaLee(url, enganche, cliente), OK);
                // Every order was made with 1, so the balance of a customer must equal the number
                // of its orders. A customer without orders gets 0 from the map.
                QCOMPARE(int(s.Campo(cliente, "SALDO").toDouble()), saldos[s.Campo(cliente, "ID")]);
            }
        }
        qInfo("%zu transactions confirmed, %d begun", confirmadas.size(), int(siguiente));
        QVERIFY(servidor.Para());
    }

    // Many threads read, add 1 and write back on only 20 records, so that they often meet. The sum
    // of the balances at the end has to equal the additions that the server confirmed: less would
    // mean a lost update, more an undone one that stayed.
    void doscientosClientesALaVez()
    {
        constexpr int cuantos = 200, segundos = 5, fichas = 20;
        ServidorReal servidor;
        SolucionDePrueba s;
        QVERIFY(servidor.Arranca());
        const QString url = servidor.GetUrl();
        const quint32 instancia = s.Instala(url);
        QString enganche = s.Conecta(url, instancia);
        unsigned int trn = 0;
        QCOMPARE(RemotoRunTrnIni(url, enganche, "clientes", trn), OK);
        for (int i = 0; i < fichas; ++i) {
            ZCRegistro cliente = s.Cliente(QString::number(i));
            QCOMPARE(RemotoRunFichaAlta(url, enganche, trn, cliente), OK);
        }
        QCOMPARE(RemotoRunTrnFin(url, enganche, trn), OK);

        // Each adds 1 to customers at random, two in a transaction and in any order, and orders of its own.
        std::atomic<int> sumas{0}, deshechas{0}, ocupadas{0}, altas{0}, otras{0};
        std::vector<std::thread> clientes;
        for (int c = 0; c < cuantos; ++c)
            clientes.emplace_back([&, c] {
                const QString suyo = s.Conecta(url, instancia);
                // The seed is fixed for each thread, so its choices repeat from run to run, though
                // the order in which the threads meet does not.
                QRandomGenerator azar(quint32(c + 1));
                for (QElapsedTimer reloj =
                         [] {
                             QElapsedTimer r;
                             r.start();
                             return r;
                         }();
                     reloj.elapsed() < segundos * 1000;) {
                    unsigned int t = 0;
                    quint16 error = RemotoRunTrnIni(url, suyo, "sumas", t);
                    int hechas = 0;
                    // hechas grows only after a write without error. Both draws may fall on the
                    // same record, and then it must go up by 2.
                    for (; hechas < 2 && !error; hechas += !error) {
                        ZCRegistro cliente(s.clientes);
                        cliente.SetDir(1 + azar.bounded(quint32(fichas)));
                        // The lock is taken with the read and held until the transaction ends, so
                        // nobody can change the balance between reading it and writing it.
                        error = RemotoRunFichaBloqueaLee(url, suyo, t, cliente);
                        if (error)
                            break;
                        s.Pon(cliente, "SALDO", QString::number(s.Campo(cliente, "SALDO").toDouble() + 1));
                        error = RemotoRunFichaModificacion(url, suyo, t, cliente);
                    }
                    if (!error && azar.bounded(4) == 0) {
                        ZCRegistro pedido = s.Pedido(QString::number(++altas, 36), "", 1);
                        error = RemotoRunFichaAlta(url, suyo, t, pedido);
                    }
                    // The end is tried only if all went well, and the additions are counted only
                    // once it is confirmed.
                    if (!error)
                        error = RemotoRunTrnFin(url, suyo, t);
                    // When the server says that it has undone the transaction, there is nothing
                    // left to abort. When it only says that the record is busy, the transaction is
                    // still open and the client has to abort it. Anything else, a failed abort
                    // included, leaves a value other than 0 in otras and fails the test.
                    if (!error)
                        sumas += 2;
                    else if (error == errorTransaccionDeshechaPorFichaOcupada)
                        ++deshechas;
                    else if (error == errorFichaOcupada && RemotoRunTrnAbort(url, suyo, t) == OK)
                        ++ocupadas;
                    else
                        otras = error;
                }
            });
        for (std::thread& cliente : clientes)
            cliente.join();
        QCOMPARE(int(otras), 0);
        double suma = 0;
        for (int i = 1; i <= fichas; ++i) {
            ZCRegistro cliente(s.clientes);
            cliente.SetDir(zdir(i));
            QCOMPARE(RemotoRunFichaLee(url, enganche, cliente), OK);
            suma += s.Campo(cliente, "SALDO").toDouble();
        }
        qInfo("%d additions, %d transactions undone and %d refused for busy records", int(sumas), int(deshechas),
              int(ocupadas));
        QCOMPARE(int(suma), int(sumas));
        // Otherwise the comparison above would also hold if nothing had been done, as 0 equals 0.
        QVERIFY(sumas > 20);
        QVERIFY(servidor.Para());
    }
};

QTEST_GUILESS_MAIN(tst_servidor_caidas)
#include "tst_servidor_caidas.moc"
