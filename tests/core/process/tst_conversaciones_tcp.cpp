/*
 * Tries TCP conversations against bare Qt sockets, the service end by starting protocols at the
 * manager and the client end by running processes that call out. NuevoProtocolo builds a protocol
 * with steps for both ends, Inicia hands its service to the manager, and Corre runs a process on a
 * second thread while the main thread keeps handling events. The tests share one box, one world,
 * the list of messages and the manager, whose services cleanup ends after each test. sinGestor
 * needs a program that has no manager yet, so it goes first.
 */
#include "BancoProcesos.h"

#include "core/connectors/ZCGestorTcpServer.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/process/ZCRunVariables.h"
#include "core/values/ZCGestorMensajes.h"
#include "tests/core/values/Plazos.h"
#include "tests/core/values/PuertoReservado.h"
#include "tests/core/values/Semillas.h"

#include <QSignalSpy>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QtTest>

#include <thread>

// Counts the entries of a folder; muchosClientes uses it on /proc to count threads and open
// descriptors. QDir::System is needed there, since the links of sockets and pipes point to no file
// and would be left out without it.
static int Contenido(const char* carpeta)
{
    return QDir(carpeta).entryList(QDir::AllEntries | QDir::System | QDir::NoDotAndDotDot).size();
}

/// Services that a solution offers over TCP, and conversations with them. Here the peer of each end is a bare socket.
class tst_conversaciones_tcp : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanup() { CreateGestorTcpServer()->Acaba(); }
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

    // Has to stay the first test. Qt Test runs the slots in the order of their declaration, and
    // cleanup creates the manager after whichever comes first.
    void sinGestor();
    void viaja_data();
    void viaja();
    void cliente_data();
    void cliente();
    void clienteConFormulaRota_data();
    void clienteConFormulaRota();
    void conFormulaRotaCallaLaConversacion();
    void clienteQueNoLlega_data();
    void clienteQueNoLlega();
    void servicios();
    void pararNoEsperaALosClientes();
    void muchosClientes();

public slots:
    void recibe(const QString& texto, int) { m_mensajes += texto; }

private:
    /// Each end has the variables T, N and the parameter P.
    ZCMapObjeto* NuevoProtocolo(const QString& puerto, const std::vector<Paso>& servidor,
                                const std::vector<Paso>& cliente = {});
    bool Inicia(const ZCMapObjeto* protocolo);
    /// Runs instructions with the variables OK, V (7) and PUERTOS, on a thread of its own, as a queue does. Their OK.
    int Corre(const std::vector<Paso>& pasos, QList<ZCDato>* puertos = nullptr);
    static QString Ref(const ZCMapObjeto* protocolo) { return protocolo->GetFullID().GetTexto(); }

    ZCMapCajaAplicacion* m_caja = nullptr;
    MundoProcesos m_mundo;
    QTemporaryDir m_carpeta;
    // Held as long as the test object lives, for the row of clienteQueNoLlega in which nobody
    // listens.
    const PuertoReservado m_deNadie;
    QStringList m_mensajes;
    // Counts protocols and processes together, so that each gets a name of its own in the box they
    // share.
    int m_n = 0;
};

void tst_conversaciones_tcp::initTestCase()
{
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));
    m_caja = GetEstibador()->NewCajaAplicacion();
    // The file steps use bare names such as f, which are then looked for and written in the
    // temporary folder.
    QVERIFY(QDir::setCurrent(m_carpeta.path()));
    qputenv("http_proxy", "socks5://127.0.0.1:1"); // is for web pages
}

// The port is the text of a formula, so a test can pass a number as well as something that fails.
// Steps for the client may be left out when just the service is tried.
ZCMapObjeto* tst_conversaciones_tcp::NuevoProtocolo(const QString& puerto, const std::vector<Paso>& servidor,
                                                    const std::vector<Paso>& cliente)
{
    ZCMapObjeto* protocolo = NuevoObjeto(m_caja, moProtocoloTCP, ("P" + QByteArray::number(++m_n)).constData());
    SetFormulaPuertoProtocoloTCP(protocolo, ZCFormula(puerto));
    PonVariable(protocolo, "T", tvAlfabetico);
    PonVariable(protocolo, "N", tvNumerico);
    PonVariable(protocolo, "P", tvAlfabetico);
    for (const EMITipoIntercomunicador tipo : {comServidor, comCliente}) {
        ZCMapObjeto* extremo = GetIntercomunicadorProtocoloTCP(protocolo, tipo);
        if (!extremo)
            extremo = CrearIntercomunicadorProtocoloTCP(protocolo, tipo);
        PonInstrucciones(extremo, tipo == comServidor ? servidor : cliente);
        // The first parameter of a call arrives in P. This is how the test cliente sees at the
        // other end what the caller has passed.
        PonDato(extremo, Intercomunicador_Parametro1, ZCIdentificadorPrimario("P"));
    }
    return protocolo;
}

bool tst_conversaciones_tcp::Inicia(const ZCMapObjeto* protocolo)
{
    auto* procesador = new ProcesadorSinOrigenMundo(m_mundo, protocolo);
    return CreateGestorTcpServer()->StartProtocolo(procesador);
}

// Gives what the instructions have left in OK: in these tests 1 for success, 0 for a failure that
// was reported, and -1 if nothing has written to it. If puertos is given, it is filled from the
// array PUERTOS.
int tst_conversaciones_tcp::Corre(const std::vector<Paso>& pasos, QList<ZCDato>* puertos)
{
    ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, ("R" + QByteArray::number(++m_n)).constData());
    PonVariable(proceso, "OK", tvNumerico);
    PonVariable(proceso, "V", tvNumerico);
    PonVariable(proceso, "PUERTOS", tvNumerico, 0);
    // The -1 goes in first, so that a run that breaks off before its instruction answers can be
    // told from one that answers 0.
    std::vector<Paso> todos{{ciSetVariableLocal, {"OK", "-1"}, {}}, {ciSetVariableLocal, {"V", "7"}, {}}};
    todos.insert(todos.end(), pasos.begin(), pasos.end());
    PonInstrucciones(proceso, todos);
    int ok = 0;
    std::atomic<bool> acabado{false};
    std::thread hilo([&] {
        ProcesadorSinOrigenMundo procesador(m_mundo, proceso);
        procesador.EjecutarProceso(proceso, nullptr, nullptr);
        ok = procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("OK"))->GetValor().toInt32();
        if (puertos)
            procesador.m_pRunVariables->LeeArray(ZCIdentificadorPrimario("PUERTOS"), *puertos);
        acabado = true;
    });
    // Just joining would stop the event loop of this thread, on which the servers and sockets of
    // the tests depend, and the process could wait for them without end.
    while (!acabado)
        QCoreApplication::processEvents(QEventLoop::AllEvents, 5);
    // acabado is set while the processor still exists, so the join also waits until it has been
    // destroyed. After it, ok and puertos can be read without a lock.
    hilo.join();
    return ok;
}

/// Before the program has a manager, as on a server.
void tst_conversaciones_tcp::sinGestor()
{
    QVERIFY(!GetGestorTcpServer());
    const QString ref = Ref(NuevoProtocolo("9", {}));
    // The expected 0 means that the instruction did answer; without an answer it would still be
    // -1.
    QCOMPARE(Corre({{ciTCPIniciarServicio, {ref, "OK"}, {}}}), 0);
    QCOMPARE(Corre({{ciTCPServicioEsIniciado, {ref, "OK", "PUERTOS"}, {}}}), 0);
    QCOMPARE(Corre({{ciTCPTerminarServicio, {ref, "OK"}, {}}, {ciTCPTerminarTodosLosServicios, {}, {}}}), 0);
    CreateGestorTcpServer();
    QCOMPARE(Corre({{ciTCPIniciarServicio, {ref, "OK"}, {}}}), 0); // nobody would start it
    // From here on processes can start services too, as servicios does later.
    GetGestorTcpServer()->SetApp(QCoreApplication::instance());
}

// caso is the position in the list casos of viaja, so both have to be kept in the same order.
// envia is what the client writes, recibe all that it must have got when the service hangs up.
void tst_conversaciones_tcp::viaja_data()
{
    QTest::addColumn<int>("caso");
    QTest::addColumn<QByteArray>("envia");
    QTest::addColumn<QByteArray>("recibe");
    const auto hex = [](const char* texto) { return QByteArray::fromHex(texto); };
    // The line goes back with its own line end, as it came, and what follows it is not touched.
    QTest::newRow("a line") << 0 << QByteArray("ab\r\nresto") << QByteArray("ab\r\n");
    QTest::newRow("a line without its end") << 1 << QByteArray() << QByteArray("abc\n\n");
    // The same three letters with sizes 5, 2 and 0: filled up with two NUL, cut to ab, and nothing
    // at all, which makes 7 bytes. The length is given because the text would otherwise end at the
    // first NUL.
    QTest::newRow("buffers") << 2 << QByteArray() << QByteArray("abc\0\0ab", 7);
    // All ten bytes are read, but the text ends at the NUL, so ab and a line end come back.
    QTest::newRow("a buffer with NUL") << 3 << QByteArray("ab\0cd56789", 10) << QByteArray("ab\n");
    // The mark stays with the text. P gets the first piece and T the second, and T is sent first.
    QTest::newRow("up to a mark") << 4 << QByteArray("uno;dos;") << QByteArray("dos;\nuno;\n");
    // 254 comes in, and N+1 goes out as 255.
    QTest::newRow("a byte") << 5 << hex("fe") << hex("ff");
    // The second parameter is the byte order: with 0 the high byte comes first, with 1 the low
    // one. 258 arrives as 01 02 and goes back in both ways.
    QTest::newRow("16 bits") << 6 << hex("0102") << hex("01020201");
    // The largest value comes back unchanged, -1 gives the same four bytes, and 2147483648 shows
    // that the highest bit is not taken for a sign.
    QTest::newRow("32 bits") << 7 << hex("ffffffff") << hex("ffffffffffffffff80000000");
    QTest::newRow("64 bits") << 8 << hex("0102030405060708") << hex("0807060504030201");
    // A file travels with its length before it, in 8 bytes with the high one first; here 4 for the
    // four letters.
    QTest::newRow("a file") << 9 << hex("0000000000000004") + "dato" << hex("0000000000000004") + "dato";
    // Sent as a file of length 0, and the conversation goes on: the x of the next step arrives.
    QTest::newRow("a file that is not there") << 10 << QByteArray() << hex("0000000000000000") + "x\n";
    // Unlike a missing file to send, this ends the conversation. The x of the next step must not
    // arrive.
    QTest::newRow("a file that has no place") << 11 << hex("0000000000000001") + "a" << QByteArray();
    // What the client sends has no line end, so the wait of 1 runs out and the last step is never
    // reached.
    QTest::newRow("silence") << 12 << QByteArray("a medias") << QByteArray("hola\n");
}

void tst_conversaciones_tcp::viaja()
{
    const std::vector<std::vector<Paso>> casos = {
        {{ciTCPRecibirLinea, {"T", "9"}, {}}, {ciTCPEnviarLinea, {"T", "9"}, {}}},
        {{ciTCPEnviarLinea, {"\"abc\"", "9"}, {}}, {ciTCPEnviarLinea, {"\"\"", "9"}, {}}},
        {{ciTCPEnviarBuffer, {"\"abc\"", "5", "9"}, {}},
         {ciTCPEnviarBuffer, {"\"abc\"", "2", "9"}, {}},
         {ciTCPEnviarBuffer, {"\"abc\"", "0", "9"}, {}}},
        {{ciTCPRecibirBuffer, {"T", "10", "9"}, {}}, {ciTCPEnviarLinea, {"T", "9"}, {}}},
        {{ciTCPRecibirHasta, {"P", "\";\"", "9"}, {}},
         {ciTCPRecibirHasta, {"T", "\";\"", "9"}, {}},
         {ciTCPEnviarLinea, {"T", "9"}, {}},
         {ciTCPEnviarLinea, {"P", "9"}, {}}},
        {{ciTCPRecibirByte, {"N", "9"}, {}}, {ciTCPEnviarByte, {"N+1", "9"}, {}}},
        {{ciTCPRecibirUInt16, {"N", "0", "9"}, {}},
         {ciTCPEnviarUInt16, {"N", "0", "9"}, {}},
         {ciTCPEnviarUInt16, {"N", "1", "9"}, {}}},
        {{ciTCPRecibirUInt32, {"N", "0", "9"}, {}},
         {ciTCPEnviarUInt32, {"N", "0", "9"}, {}},
         {ciTCPEnviarUInt32, {"-1", "1", "9"}, {}},
         {ciTCPEnviarUInt32, {"2147483648", "0", "9"}, {}}},
        {{ciTCPRecibirUInt64, {"N", "0", "9"}, {}}, {ciTCPEnviarUInt64, {"N", "1", "9"}, {}}},
        {{ciTCPRecibirFichero, {"\"f\"", "9"}, {}}, {ciTCPEnviarFichero, {"\"f\"", "9"}, {}}},
        {{ciTCPEnviarFichero, {"\"nada\"", "9"}, {}}, {ciTCPEnviarLinea, {"\"x\"", "9"}, {}}},
        {{ciTCPRecibirFichero, {"\"no/hay/f\"", "9"}, {}}, {ciTCPEnviarLinea, {"\"x\"", "9"}, {}}},
        {{ciTCPEnviarLinea, {"\"hola\"", "9"}, {}},
         {ciTCPRecibirLinea, {"T", "1"}, {}},
         {ciTCPEnviarLinea, {"\"nunca\"", "9"}, {}}}};
    QFETCH(int, caso);
    QFETCH(QByteArray, envia);
    QFETCH(QByteArray, recibe);
    const PuertoReservado puerto;
    QVERIFY(Inicia(NuevoProtocolo(QString::number(puerto), casos[std::size_t(caso)])));
    QTcpSocket cliente;
    // Watched from before the call, so that even a very short conversation cannot end unnoticed.
    const QSignalSpy acabada(&cliente, &QTcpSocket::disconnected);
    cliente.connectToHost(QHostAddress::LocalHost, puerto);
    cliente.write(envia);
    // The service hangs up after its last step, so by then the whole answer has arrived and can be
    // compared at once.
    QTRY_VERIFY_WITH_TIMEOUT(!acabada.isEmpty(), 30000);
    QCOMPARE(cliente.readAll(), recibe);
    // The list is not emptied here, so a message from an earlier row or from sinGestor makes this
    // fail as well.
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
}

void tst_conversaciones_tcp::cliente_data()
{
    QTest::addColumn<QString>("donde"); // %1: the port
    QTest::addColumn<QString>("parametros");
    QTest::addColumn<QByteArray>("oye");
    // The formula is worked out on the caller's side, where V is 7. The protocol takes one
    // parameter, so the 9 goes unheard.
    QTest::newRow("its parameter is the caller's value") << "127.0.0.1"
                                                         << "\"v\"+V,9" << QByteArray("v7\n");
    QTest::newRow("without a parameter") << "127.0.0.1"
                                         << "" << QByteArray("0\n");
    QTest::newRow("a port of its own") << "127.0.0.1:%1"
                                       << "1" << QByteArray("1\n");
    // Port 0 in the address counts as none, and the port of the protocol is used.
    QTest::newRow("a port that is none") << "127.0.0.1:0"
                                         << "1" << QByteArray("1\n");
}

void tst_conversaciones_tcp::cliente()
{
    QFETCH(QString, donde);
    QFETCH(QString, parametros);
    QFETCH(QByteArray, oye);
    QTcpServer servidor;
    QVERIFY(servidor.listen(QHostAddress::LocalHost));
    QByteArray oido;
    connect(&servidor, &QTcpServer::newConnection, [&] {
        QTcpSocket* socket = servidor.nextPendingConnection();
        connect(socket, &QTcpSocket::readyRead, [&oido, socket] {
            oido += socket->readAll();
            socket->write("si\n");
        });
    });
    // If the address brings the port, the protocol gets 9 instead. The call can then arrive only
    // if the address goes before the protocol.
    const bool propio = donde.contains("%1");
    const ZCMapObjeto* protocolo =
        NuevoProtocolo(QString::number(propio ? 9 : servidor.serverPort()), {},
                       {{ciTCPEnviarLinea, {"P", "9"}, {}}, {ciTCPRecibirLinea, {"T", "9"}, {}}});
    if (propio)
        donde = donde.arg(servidor.serverPort());
    // The address is a formula too, hence the quotes around it.
    QCOMPARE(Corre({{ciTCPEjecutarFuncionCliente, {Ref(protocolo), '"' + donde + '"', parametros, "OK"}, {}}}), 1);
    QCOMPARE(oido, oye);
}

// Each row breaks one of the three formulas with NADA, a name that nothing here has, and leaves
// the other two whole.
void tst_conversaciones_tcp::clienteConFormulaRota_data()
{
    QTest::addColumn<QString>("puerto"); // %1: the port
    QTest::addColumn<QString>("donde");
    QTest::addColumn<QString>("parametros");
    QTest::newRow("port") << "NADA"
                          << "\"127.0.0.1\""
                          << "1";
    QTest::newRow("server") << "%1"
                            << "NADA"
                            << "1";
    QTest::newRow("parameter") << "%1"
                               << "\"127.0.0.1\""
                               << "NADA";
}

/// The other end hears nothing, not even a call, and the run ends with one message.
void tst_conversaciones_tcp::clienteConFormulaRota()
{
    QFETCH(QString, puerto);
    QFETCH(QString, donde);
    QFETCH(QString, parametros);
    QTcpServer servidor;
    QVERIFY(servidor.listen(QHostAddress::LocalHost));
    const QSignalSpy llamadas(&servidor, &QTcpServer::newConnection);
    const ZCMapObjeto* protocolo = NuevoProtocolo(puerto.replace("%1", QString::number(servidor.serverPort())), {},
                                                  {{ciTCPEnviarLinea, {"P", "9"}, {}}});
    m_mensajes.clear();
    // Still -1, so neither the call nor the step after it has written to OK: the whole run has
    // ended, not just the call.
    QCOMPARE(Corre({{ciTCPEjecutarFuncionCliente, {Ref(protocolo), donde, parametros, "OK"}, {}},
                    {ciSetVariableLocal, {"OK", "5"}, {}}}),
             -1);
    QTcpSocket despues; // the first one that calls
    despues.connectToHost(QHostAddress::LocalHost, servidor.serverPort());
    QTRY_VERIFY(!llamadas.isEmpty());
    // Calls are handed out in the order in which they came. Had the run called, its socket would
    // be the first here, with another port than that of despues.
    QCOMPARE(servidor.nextPendingConnection()->peerPort(), despues.localPort());
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("NADA"), qPrintable(m_mensajes.first()));
}

/// Each formula of whatever sends is broken once: the conversation ends, and the other end has heard nothing.
void tst_conversaciones_tcp::conFormulaRotaCallaLaConversacion()
{
    const std::vector<Paso> envios = {
        {ciTCPEnviarLinea, {"\"abc\"", "9"}, {}},    {ciTCPEnviarBuffer, {"\"abc\"", "3", "9"}, {}},
        {ciTCPEnviarFichero, {"\"nada\"", "9"}, {}}, {ciTCPEnviarByte, {"1", "9"}, {}},
        {ciTCPEnviarUInt16, {"1", "0", "9"}, {}},    {ciTCPEnviarUInt32, {"1", "0", "9"}, {}},
        {ciTCPEnviarUInt64, {"1", "0", "9"}, {}}};
    QTcpServer servidor;
    QVERIFY(servidor.listen(QHostAddress::LocalHost));
    int rotas = 0;
    for (const Paso& envio : envios) {
        for (int n = 1; n <= int(envio.parametros.size()); ++n) {
            // Parameters count from 1 for this function but from 0 in the list, hence the n - 1
            // below. Those that are no formulas cannot be broken in this way.
            if (GetTipoDeDatoParamInstruccion(envio.comando, n) != tdFormula)
                continue;
            Paso rota = envio;
            rota.parametros[std::size_t(n - 1)] = "NADA";
            // The same step follows unbroken. If the conversation went on after the failure, the
            // other end would hear that one.
            const ZCMapObjeto* protocolo = NuevoProtocolo(QString::number(servidor.serverPort()), {}, {rota, envio});
            m_mensajes.clear();
            // Here it is 0 and not -1: the formula fails within the conversation, so the caller
            // goes on and is told that the call has failed.
            QCOMPARE(Corre({{ciTCPEjecutarFuncionCliente, {Ref(protocolo), "\"127.0.0.1\"", "", "OK"}, {}}}), 0);
            QTRY_VERIFY(servidor.hasPendingConnections());
            const std::unique_ptr<QTcpSocket> socket(servidor.nextPendingConnection());
            // Once the socket is closed nothing more can come, so finding it empty is proof that
            // nothing was sent.
            QTRY_COMPARE(socket->state(), QAbstractSocket::UnconnectedState);
            const QString cual = GetDescripcionComandoInstruccion(envio.comando) + ": " + m_mensajes.join('|');
            QVERIFY2(socket->readAll().isEmpty(), qPrintable(cual));
            QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().contains("NADA"), qPrintable(cual));
            ++rotas;
        }
    }
    // Two for each of the seven steps and a third for the buffer. The steps of 16, 32 and 64 bits
    // have three parameters, of which one is no formula. Another number means that formulas were
    // skipped or added.
    QCOMPARE(rotas, 15);
}

void tst_conversaciones_tcp::clienteQueNoLlega_data()
{
    QTest::addColumn<QString>("puerto");
    QTest::addColumn<QString>("donde");
    QTest::newRow("nobody listens") << QString::number(m_deNadie) << "127.0.0.1";
    // The address has a good port of its own, but a protocol whose port is 0 is not called all the
    // same.
    QTest::newRow("a protocol without a port") << "0"
                                               << "127.0.0.1:%1";
    QTest::newRow("no server") << "%1"
                               << "";
    QTest::newRow("the peer goes in the middle") << "%1"
                                                 << "127.0.0.1";
}

void tst_conversaciones_tcp::clienteQueNoLlega()
{
    QFETCH(QString, puerto);
    QFETCH(QString, donde);
    QTcpServer servidor;
    QVERIFY(servidor.listen(QHostAddress::LocalHost));
    // Hangs up as soon as somebody calls, while the client waits for a line. The last row depends
    // on it.
    connect(&servidor, &QTcpServer::newConnection, [&] { servidor.nextPendingConnection()->disconnectFromHost(); });
    for (QString* texto : {&puerto, &donde})
        texto->replace("%1", QString::number(servidor.serverPort()));
    const ZCMapObjeto* protocolo = NuevoProtocolo(puerto, {}, {{ciTCPRecibirLinea, {"T", "9"}, {}}});
    QCOMPARE(Corre({{ciTCPEjecutarFuncionCliente, {Ref(protocolo), '"' + donde + '"', "", "OK"}, {}}}), 0);
    // A reference to a protocol that does not exist is also answered with 0 and does not break off
    // the run.
    QCOMPARE(Corre({{ciTCPEjecutarFuncionCliente, {"caja@no_esta", "\"127.0.0.1\"", "", "OK"}, {}}}), 0);
}

void tst_conversaciones_tcp::servicios()
{
    m_mensajes.clear();
    ZCGestorTcpServer* const gestor = GetGestorTcpServer();
    QSignalSpy cambios(gestor, &ZCGestorTcpServer::signalUpdate);
    const PuertoReservado uno;
    // The port is cut to 16 bits, so 65536 more leads to the same one. That is why the other
    // protocol, with the plain number, finds it taken.
    const ZCMapObjeto* protocolo = NuevoProtocolo(QString::number(65536 + uno), {});
    const ZCMapObjeto* otro = NuevoProtocolo(QString::number(uno), {});
    QVERIFY(Inicia(protocolo));
    QCOMPARE(cambios.size(), 1);

    // The same port again, ports that are not permitted, formulas that fail, and what is no protocol
    QVERIFY(!Inicia(otro));
    // The port is still taken as well, but the message is about the range, so the range is looked
    // at first. The two zeros afterwards lift the limit again.
    gestor->SetPuertosPermitidos(1, 2);
    QVERIFY(!Inicia(otro));
    gestor->SetPuertosPermitidos(0, 0);
    QCOMPARE(m_mensajes.size(), 2);
    QVERIFY(m_mensajes[0].contains(QString("puerto %1 ya ocupado").arg(uno)));
    QVERIFY(m_mensajes[1].contains(QString("puerto %1 fuera de rango").arg(uno)));
    // Three more refusals: a port formula that calls an unknown function, a processor without a
    // protocol, and no processor at all. For these only the answer is looked at, not the messages.
    QVERIFY(!Inicia(NuevoProtocolo("NO_HAY(1)", {})));
    QVERIFY(!gestor->StartProtocolo(new ProcesadorSinOrigenMundo(m_mundo)));
    QVERIFY(!gestor->StartProtocolo(nullptr));

    // Processes on other threads ask, too.
    QList<ZCDato> puertos;
    QCOMPARE(Corre({{ciTCPServicioEsIniciado, {Ref(protocolo), "OK", "PUERTOS"}, {}}}, &puertos), 1);
    QCOMPARE(puertos.size(), 1);
    QCOMPARE(puertos[0].GetValor().toInt32(), int(uno));
    // The question is about the protocol and not the port: the other one has the same port but
    // does not run.
    QCOMPARE(Corre({{ciTCPServicioEsIniciado, {Ref(otro), "OK", "PUERTOS"}, {}}}), 0);
    QCOMPARE(Corre({{ciTCPTerminarServicio, {Ref(protocolo), "OK"}, {}}}), 1);
    QList<quint16> quedan;
    // Waits until the service is really gone, since the next one needs the same port.
    QTRY_VERIFY(!gestor->IsRunningProtocolo(protocolo, quedan));
    QCOMPARE(Corre({{ciTCPIniciarServicio, {Ref(otro), "OK"}, {}}}), 1);
    QTRY_VERIFY(gestor->IsRunningProtocolo(otro, quedan));
    // A service can be stopped by its protocol or by its port. In both ways the answer is false
    // when there is nothing to stop, as the second stop of the same port shows.
    QVERIFY(!gestor->StopProtocolo(protocolo));
    QVERIFY(gestor->StopProtocolo(uno));
    QVERIFY(!gestor->StopProtocolo(uno));
}

/// One that says nothing is let go, and the manager does not wait for his thread.
void tst_conversaciones_tcp::pararNoEsperaALosClientes()
{
    const PuertoReservado puerto;
    // After its greeting the service waits up to 600 for a line, far longer than the test would
    // allow, so only the stop can end it.
    const ZCMapObjeto* protocolo = NuevoProtocolo(
        QString::number(puerto), {{ciTCPEnviarLinea, {"\"hola\"", "9"}, {}}, {ciTCPRecibirLinea, {"T", "600"}, {}}});
    QVERIFY(Inicia(protocolo));
    QTcpSocket cliente;
    cliente.connectToHost(QHostAddress::LocalHost, puerto);
    // With the greeting here, the conversation is surely under way when the service is stopped.
    QTRY_VERIFY_WITH_TIMEOUT(cliente.canReadLine(), 30000);
    QElapsedTimer reloj;
    reloj.start();
    QVERIFY(GetGestorTcpServer()->StopProtocolo(protocolo));
    QVERIFY2(reloj.elapsed() < msSinEsperar, qPrintable(QString::number(reloj.elapsed())));
    QTRY_COMPARE_WITH_TIMEOUT(cliente.state(), QAbstractSocket::UnconnectedState, 30000);
}

/// Clients talk, fall silent and break off at random. Afterwards nothing is left of them.
void tst_conversaciones_tcp::muchosClientes()
{
    constexpr int clientes = 60;
    const int vueltas = EsPruebaLarga() ? 50 : 3;
    const PuertoReservado puerto;
    const ZCMapObjeto* protocolo = NuevoProtocolo(
        QString::number(puerto),
        {{ciTCPRecibirLinea, {"T", "2"}, {}}, {ciTCPEnviarLinea, {"T", "9"}, {}}, {ciTCPRecibirLinea, {"T", "2"}, {}}});
    // Counted before the first service starts, as the measure for the end. The protocol is made
    // once and serves all rounds.
    const int hilos = Contenido("/proc/self/task"), ficheros = Contenido("/proc/self/fd");
    QRandomGenerator azar(5);
    for (int vuelta = 0; vuelta < vueltas; ++vuelta) {
        QVERIFY(Inicia(protocolo));
        std::vector<std::unique_ptr<QTcpSocket>> todos;
        int contestados = 0;
        for (int i = 0; i < clientes; ++i) {
            todos.push_back(std::make_unique<QTcpSocket>());
            QTcpSocket* socket = todos.back().get();
            // Counts signals and not bytes; the answer is so short that one for each client is
            // expected.
            connect(socket, &QTcpSocket::readyRead, [&] { ++contestados; });
            socket->connectToHost(QHostAddress::LocalHost, puerto);
            // The clients fall into three groups of 20: those with remainder 0 send a line, those
            // with 1 break off within 50 ms, and those with 2 say nothing.
            if (i % 3 == 0)
                socket->write("hola\n");
            // The socket is also the context of the timer, so nothing fires for one that has
            // already been destroyed.
            if (i % 3 == 1)
                QTimer::singleShot(int(azar.bounded(50)), socket, &QTcpSocket::abort);
        }
        // Only the group that sends a line gets an answer, hence 60 / 3 = 20. The service is then
        // ended without waiting for the silent ones.
        QTRY_COMPARE_WITH_TIMEOUT(contestados, clientes / 3, 60000);
        GetGestorTcpServer()->Acaba();
    }
    // Threads and descriptors may go a little after Acaba has returned, so the numbers are asked
    // for again until they match those from before.
    QTRY_COMPARE_WITH_TIMEOUT(Contenido("/proc/self/task"), hilos, 30000);
    QTRY_COMPARE_WITH_TIMEOUT(Contenido("/proc/self/fd"), ficheros, 30000);
}

QTEST_GUILESS_MAIN(tst_conversaciones_tcp)
#include "tst_conversaciones_tcp.moc"
