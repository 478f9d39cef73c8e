/*
 * Checks what a signed-in client keeps when its server or the line to it goes away. The tests
 * share one ClienteRibera, whose server they kill with Mata and start with Reinicia; a new
 * connection from RemotoRunConectar is then given to the old client with Renueva, after which its
 * records, transactions and lists must work again. Where only the line is at fault, a LineaLenta
 * stands between the two, to be slowed or cut while the server lives. A test may leave the server
 * dead, so the one after it must start it before signing in.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/values/Espera.h"
#include "core/values/SinPedir.h"
#include "core/values/ZCGestorMensajes.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/LineaLenta.h"

#include <QRegularExpression>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QUrl>
#include <QtTest>

#include <thread>

/// The server is killed and started again while readers, a queue and the control thread work, and while somebody has
/// changed a customer. He gives his password once more, and saves it.
class tst_servidor_vuelve : public QObject
{
    Q_OBJECT
public slots:
    void mensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase();
    void nadaSePierde();
    void elNumeroEsYaDeOtro();
    void elNumeroNuevoValeSinServidor();
    void noCallaPorEstarLejos();
    void nadieLoRetiene_data();
    void nadieLoRetiene();
    void conUnaCopiaNoSeSigue();

private:
    std::unique_ptr<ClienteRibera> m_ribera;
    QStringList m_mensajes;
};

void tst_servidor_vuelve::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>(QStringList(), &ClienteRibera::PedidosEnMemoria);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

// Runs in four steps: work with a live server; kill it and wait until somebody notices; start it
// and see that reading goes on failing quietly and the queue waits; renew the connection and see
// that everything goes on. Last of all, what was in hand before the kill is saved and checked.
void tst_servidor_vuelve::nadaSePierde()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::Salida2, this,
                                       SLOT(mensaje(QString, int)));
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    ZCMainSucursalRunApp* raiz = cliente->GetRaiz();
    auto* datos = static_cast<ZCMainSucursalRunData*>(raiz->GetSucursalHija("ribera.zcd"));
    QSignalSpy caducado(cliente.get(), &ClienteRun::engancheCaducado);

    // What the user has in hand: a changed customer, a basket, a list, an order in memory.
    const std::unique_ptr<ZCClientFicha> ficha = cliente->NuevaFicha("CLIENTES");
    const int nombre = ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NAME"));
    QVERIFY(ficha->Leer(3));
    ficha->SetCampo(nombre, QString("Bar de la Vuelta"));
    const ZCIdentificadorPrimario cesta("POR_PEDIR");
    raiz->AddDirToCesta(cesta, 5);
    ZCProcesadorListaClient lista(datos, ZCIdentificadorPrimario("CLIENTES"));
    ZCTabladir todos;
    QVERIFY(datos->BusAll(ZCIdentificadorPrimario("CLIENTES"), todos));
    lista.SetTabladir(todos);
    const std::unique_ptr<ZCClientFicha> pedido = cliente->NuevaFicha("PEDIDOS");
    QVERIFY(pedido->Agregar(0));

    std::atomic<bool> siguen{true};
    std::atomic<int> leidos{0}, intentos{0};
    std::vector<std::thread> lectores;
    for (int h = 0; h < 3; ++h)
        lectores.emplace_back([&, h] {
            ZCRegistro registro(datos->GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario("CLIENTES")));
            for (quint32 i = 0; siguen; ++i) {
                // Sends the readers through the list by different ways: reader 2 in round 3 takes
                // place 23, or the rest of that if the list is shorter.
                registro.SetDir(todos.at((i * 7 + h) % todos.count()));
                leidos += datos->LeerRegistro(&registro);
                // Attempts are counted apart from successes, because during the break only they
                // show that the readers are still alive.
                ++intentos;
                // Otherwise the readers would soon be served from memory and never notice that the
                // server has gone.
                if (i % 10 == 0)
                    datos->VaciaCaches();
                QThread::msleep(1);
            }
            GetGestorSucursalesRun()->CierraSocketsAllSucursales();
        });
    const ZCMapCaja* caja = raiz->GetInstancia()->m_caja;
    const ZCMapObjeto* clasifica = caja->GetObjeto(moProceso, ZCIdentificadorPrimario("CLASIFICAR_CLIENTES"));
    const ZCIdentificadorRef noche = caja->GetObjeto(moCola, ZCIdentificadorPrimario("NOCHE"))->GetFullID();
    for (int i = 0; i < 20; ++i)
        QVERIFY(lista.EjecutarProcesoPlano2(clasifica, noche));
    QTRY_VERIFY(leidos > 20);
    QCOMPARE(m_mensajes, QStringList());

    m_ribera->Mata();
    // The server may come back only after somebody has met its absence; otherwise the break could
    // pass unseen and there would be no message to check.
    QTRY_VERIFY(!m_mensajes.isEmpty());
    m_ribera->Reinicia();
    // Three readers, the queue and the control thread all meet the new server, yet the signal that
    // asks for the password may come only once. It is checked again when all have had their turn.
    QTRY_COMPARE(caducado.size(), 1);
    const int vistos = intentos;
    QTRY_VERIFY(intentos > vistos + 30);                      // all have met the new server
    QVERIFY(GetGestorMultitarea()->HayThreadsEjecutandose()); // what is in the queue waits
    QVERIFY2(m_mensajes.size() == 1, qPrintable(m_mensajes.join('\n')));
    // By whoever noticed first: a link that cannot be made, one that broke in the middle, or a run that was storing.
    static const QRegularExpression corte("^(¡Atención! No se ha podido conectar al servidor|"
                                          "Error de comunicación con |"
                                          "El servidor ha dejado de contestar mientras guardaba)");
    QVERIFY2(m_mensajes.first().contains(corte), qPrintable(m_mensajes.first()));
    QCOMPARE(caducado.size(), 1);

    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ushort(0));
    m_mensajes.clear();
    QVERIFY(cliente->Renueva(enganche));
    const int antes = leidos;
    QTRY_VERIFY(leidos > antes + 20);
    QTRY_VERIFY_WITH_TIMEOUT(!GetGestorMultitarea()->HayThreadsEjecutandose(), 60000);
    QCOMPARE(m_mensajes, QStringList());
    // Must come before join, for the readers leave their loop only when this is false.
    siguen = false;
    for (std::thread& hilo : lectores)
        hilo.join();

    unsigned int trn = 0;
    QVERIFY(raiz->IniciarTransaccion("vuelta", &trn));
    QVERIFY(ficha->Modificar(trn) && raiz->FinalizarTransaccion(trn));
    // With empty caches and a second record object, Leer can only show what the server has stored.
    datos->VaciaCaches();
    const std::unique_ptr<ZCClientFicha> otra = cliente->NuevaFicha("CLIENTES");
    QVERIFY(otra->Leer(3));
    QString guardado;
    otra->GetCampo(nombre, guardado);
    QCOMPARE(guardado, QString("Bar de la Vuelta"));
    QCOMPARE(raiz->LocalizarDirEnCesta(cesta, 5), 0);
    QCOMPARE(lista.GetTabladir().count(), todos.count());
    QVERIFY(pedido->Leer(pedido->GetDir()));
}

/// Older servers begin to count anew when they start. Somebody else has committed under the number of what was open.
/// The line breaks while it is written again: of the first attempt nothing stays.
void tst_servidor_vuelve::elNumeroEsYaDeOtro()
{
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    unsigned int trn = 0;
    QVERIFY(cliente->GetRaiz()->IniciarTransaccion("vuelta", &trn));
    DiarioTransaccion diario(trn, "vuelta");
    const std::unique_ptr<ZCClientFicha> nueva = cliente->NuevaFicha("CLIENTES");
    nueva->SetCampo(nueva->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NAME")),
                    QString("Bar de la Vuelta"));
    {
        // Lives just for the one Agregar, whose write the journal then counts; Repite works from
        // that count of one later on.
        const DiarioTransaccion::DePersona persona(*nueva);
        QVERIFY(nueva->Agregar(trn));
    }
    QCOMPARE(diario.GetEscritas(), 1);

    m_ribera->Mata();
    {
        // The block ends the query and the connection object before removeDatabase, since Qt does
        // not want a connection removed while it is in use.
        QSqlDatabase base = QSqlDatabase::addDatabase("QSQLITE", "numero");
        base.setDatabaseName(m_ribera->GetCarpetaServidor() + "/zserver.db");
        QVERIFY(base.open());
        QSqlQuery anota(base);
        // Notes the open number as finished by somebody else: with 7 as the highest orden, the row
        // is 8 and trn. It is tried again until the database lets it in.
        QTRY_VERIFY(anota.exec(QString("INSERT INTO finalizadas SELECT MAX(orden) + 1, %1 FROM finalizadas").arg(trn)));
    }
    QSqlDatabase::removeDatabase("numero");
    m_ribera->Reinicia({"--fail", "R0d=durante*1", "--fail", "R1b=1*1"});
    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche, rechazo;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ushort(0));
    QVERIFY(cliente->Renueva(enganche));
    auto* datos = static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    const auto cuantos = [datos] {
        ZCTabladir todos;
        return datos->BusAll(ZCIdentificadorPrimario("CLIENTES"), todos) ? todos.count() : 0;
    };
    const auto antes = cuantos();
    FichasRepetidas fichas;
    // The faults given to the server cut the first attempt short. The second goes through under a
    // new number, which is why the end of the transaction takes it from the journal and not from
    // trn.
    QCOMPARE(diario.Repite(*cliente->GetRaiz(), fichas, rechazo), DiarioTransaccion::SinServidor);
    QCOMPARE(diario.Repite(*cliente->GetRaiz(), fichas, rechazo), DiarioTransaccion::Repetida);
    QVERIFY(cliente->GetRaiz()->FinalizarTransaccion(diario.GetNumero()));
    // One more and not two: the record of the broken attempt must not have stayed.
    QTRY_COMPARE(cuantos(), antes + 1);
}

/// The next server ends, too, before anybody could read the record: its old number may be that of another one by now.
void tst_servidor_vuelve::elNumeroNuevoValeSinServidor()
{
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    const std::unique_ptr<ZCClientFicha> ficha = cliente->NuevaFicha("CLIENTES"),
                                         otra = cliente->NuevaFicha("CLIENTES");
    QVERIFY(ficha->Leer(3) && otra->Leer(4));
    FichasRepetidas fichas;
    fichas.Anade(*ficha->GetRegistro(), *ficha->GetRegistro(), *otra->GetRegistro(), nullptr);
    // Record 3 has been noted as now being 4. With empty caches and a dead server Actualiza can
    // read neither, so the new number has to come from the note alone.
    static_cast<ZCMainSucursalRunData*>(ficha->GetSucursal())->VaciaCaches();
    m_ribera->Mata();
    fichas.Actualiza(*ficha);
    QCOMPARE(ficha->GetDir(), otra->GetDir());
}

/// What nobody has ordered has been given up because somebody typed. It gets its answers again, over a line that is too
/// slow for a short trial.
void tst_servidor_vuelve::noCallaPorEstarLejos()
{
    constexpr int msLejos = 200, msPronto = 4000;
    m_ribera->Reinicia();
    const Acceso acceso = m_ribera->GetAcceso();
    QUrl url(acceso.url);
    LineaLenta linea(quint16(url.port()));
    url.setPort(linea.GetPuerto());
    const std::unique_ptr<ClienteRun> cliente = ClienteRun::Entra(url.toString(), acceso.usuario, acceso.password);
    QVERIFY(cliente);
    linea.PonRetraso(msLejos);
    const std::unique_ptr<ZCClientFicha> ficha = cliente->NuevaFicha("CLIENTES");
    // The SinPedir object lives until Leer has returned, so the whole read counts as one that
    // nobody has ordered.
    const auto lee = [&] {
        const SinPedir porSuCuenta;
        return ficha->Leer(3);
    };
    // Gives up as soon as the wait may be given up, as happens when somebody types. The first read
    // must therefore fail, and the function is reset before that is checked.
    SetFuncionEspera([](const QString&, int) { return !EsperaDejable::SeDeja(); });
    const bool leida = lee();
    SetFuncionEspera(nullptr);
    QVERIFY(!leida);
    QElapsedTimer reloj;
    reloj.start();
    // Waits far longer than the 4 s allowed, so that a slow recovery is reported with its time and
    // not just as a timeout.
    QTRY_VERIFY_WITH_TIMEOUT(lee(), 60000);
    QVERIFY2(reloj.elapsed() < msPronto, qPrintable(QString::number(reloj.elapsed())));
}

// The columns choose how the run tries to end its transaction without a line, accepting or undoing
// it, and whether another one is begun as soon as the line is back.
void tst_servidor_vuelve::nadieLoRetiene_data()
{
    QTest::addColumn<bool>("acepta");
    QTest::addColumn<bool>("repite");
    QTest::newRow("undone") << false << false;
    QTest::newRow("accepted") << true << false;
    QTest::newRow("tried again") << false << true;
}

/// Without a line nobody can end what a run has written. When it is back, the server lets go of that, and lists look
/// again. What has been begun beside it stays.
void tst_servidor_vuelve::nadieLoRetiene()
{
    QFETCH(bool, acepta);
    QFETCH(bool, repite);
    m_ribera->Reinicia();
    const Acceso acceso = m_ribera->GetAcceso();
    QUrl url(acceso.url);
    const auto puerto = quint16(url.port());
    auto linea = std::make_unique<LineaLenta>(puerto);
    url.setPort(linea->GetPuerto());
    const std::unique_ptr<ClienteRun> cliente = ClienteRun::Entra(url.toString(), acceso.usuario, acceso.password);
    QVERIFY(cliente);
    ZCMainSucursalRunApp* raiz = cliente->GetRaiz();
    unsigned int trn = 0, otra = 0;
    // The first gets a record and is cut off; the second stays open beside it and must outlive the
    // cleaning up.
    QVERIFY(raiz->IniciarTransaccion("cortada", &trn) && raiz->IniciarTransaccion("otra", &otra));
    QVERIFY(cliente->NuevaFicha("CLIENTES")->Agregar(trn));
    linea.reset();
    QVERIFY(!(acepta ? raiz->FinalizarTransaccion(trn) : raiz->AbortarTransaccion(trn)));
    QSignalSpy refresco(cliente.get(), &ClienteRun::refrescoCache);
    // The second argument is the port of the line that was cut. The client knows only that
    // address, so the new line has to stand in the same place.
    linea = std::make_unique<LineaLenta>(puerto, quint16(url.port()));
    if (repite) // what it reads from here on is not its own first half
        QVERIFY(raiz->IniciarTransaccion("otra vez", &otra) && !DiarioTransaccion::SigueAbierta(*raiz, trn));
    QTRY_VERIFY(!DiarioTransaccion::SigueAbierta(*raiz, trn));
    QTRY_VERIFY(!refresco.isEmpty());
    QVERIFY(DiarioTransaccion::SigueAbierta(*raiz, otra));
}

/// Others may write other records under the numbers that he has in hand.
void tst_servidor_vuelve::conUnaCopiaNoSeSigue()
{
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra();
    QVERIFY(cliente);
    const QString datos = m_ribera->GetCarpetaServidor(), copia = datos + ".copia";
    QString motivo;
    // Starts the server, signs in and renews, and is true only if both succeed. RemotoRunConectar
    // returns 0 for success; motivo is filled in only if Renueva is reached.
    const auto vuelve = [&] {
        m_ribera->Reinicia();
        const Acceso& acceso = m_ribera->GetAcceso();
        QString enganche;
        return !GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche) &&
               cliente->Renueva(enganche, &motivo);
    };
    m_ribera->Mata();
    // Copied while the server is dead, so the files are at rest. Coming back with the same folder
    // must work, or the refusal below would prove nothing.
    QCOMPARE(QProcess::execute("cp", {"-a", datos, copia}), 0);
    QVERIFY2(vuelve(), qPrintable(motivo));

    m_ribera->Mata();
    QVERIFY(QDir().rename(datos, datos + ".antes"));
    // The folder has been moved away first, as cp would otherwise put the copy inside it. The copy
    // knows nothing of the start made since it was taken, and the client must refuse it.
    QCOMPARE(QProcess::execute("cp", {"-a", copia, datos}), 0);
    QVERIFY(!vuelve());
    QVERIFY2(ClienteRun::HayQueReabrir(), qPrintable(motivo));
    unsigned int trn = 0;
    QVERIFY(!cliente->GetRaiz()->IniciarTransaccion("vieja", &trn));
}

QTEST_MAIN(tst_servidor_vuelve)
#include "tst_servidor_vuelve.moc"
