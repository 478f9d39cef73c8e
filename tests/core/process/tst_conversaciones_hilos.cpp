/*
 * Twelve sockets talk at once to one ServicioTcp that all conversations share. ServidorQueRecoge
 * accepts nothing itself but keeps the descriptors, each of which then goes to a ZCTcpServerThread
 * whose run() is called on a std::thread. Each conversation sends its line back twice and waits
 * for a second one that never comes, until m_bFinalizar is set and the threads can be joined.
 */
#include "BancoProcesos.h"

#include "core/connectors/ZCTcpServerThread.h"
#include "core/kinds/ProtocoloTCP.h"

#include <QTcpServer>
#include <QTcpSocket>
#include <QtTest>

#include <thread>

/// Keeps the links that come in.
class ServidorQueRecoge : public QTcpServer
{
public:
    std::vector<qintptr> enlaces;

protected:
    void incomingConnection(qintptr enlace) override { enlaces.push_back(enlace); }
};

/// Many conversations of one service at a time, which is told to finish in their middle. The sanitizer cannot follow a
/// QThread, so that threads of the standard library do its work.
class tst_conversaciones_hilos : public QObject
{
    Q_OBJECT
private slots:
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void aLaVez();
};

void tst_conversaciones_hilos::aLaVez()
{
    constexpr int clientes = 12;
    ZCMapObjeto* protocolo = NuevoObjeto(GetEstibador()->NewCajaAplicacion(), moProtocoloTCP, "ECO");
    PonVariable(protocolo, "T", tvAlfabetico);
    ZCMapObjeto* extremo = GetIntercomunicadorProtocoloTCP(protocolo, comServidor);
    // The protocol may have this end already; a new one is made only if it does not.
    PonInstrucciones(extremo ? extremo : CrearIntercomunicadorProtocoloTCP(protocolo, comServidor),
                     {{ciTCPRecibirLinea, {"T", "60"}, {}},
                      {ciTCPEnviarLinea, {"T+T", "60"}, {}},
                      {ciTCPRecibirLinea, {"T", "600"}, {}}});
    MundoProcesos mundo;
    const auto servicio = std::make_shared<ServicioTcp>(new ProcesadorSinOrigenMundo(mundo, protocolo));
    ServidorQueRecoge servidor;
    QVERIFY(servidor.listen(QHostAddress::LocalHost));
    std::vector<std::unique_ptr<QTcpSocket>> todos;
    for (int i = 0; i < clientes; ++i) {
        todos.push_back(std::make_unique<QTcpSocket>());
        todos.back()->connectToHost(QHostAddress::LocalHost, servidor.serverPort());
        todos.back()->write(QByteArray::number(i) + '\n');
    }
    QTRY_COMPARE_WITH_TIMEOUT(int(servidor.enlaces.size()), clientes, 60000);

    std::vector<std::unique_ptr<ZCTcpServerThread>> conversaciones;
    std::vector<std::thread> hilos;
    for (const qintptr enlace : servidor.enlaces) {
        conversaciones.push_back(std::make_unique<ZCTcpServerThread>(enlace, int(hilos.size()) + 1, servicio));
        // The plain pointer is copied into the thread. It stays good when the vector grows, since
        // that moves the unique_ptr and not the conversation.
        hilos.emplace_back([c = conversaciones.back().get()] { c->run(); });
    }
    for (int i = 0; i < clientes; ++i) {
        const QByteArray n = QByteArray::number(i);
        // T keeps its line end, so client 11 sends 3 bytes and gets 6 back: 11, line end, 11, line
        // end.
        QTRY_COMPARE_WITH_TIMEOUT(todos[std::size_t(i)]->bytesAvailable(), qint64(2 * n.size() + 2), 60000);
        QCOMPARE(todos[std::size_t(i)]->readAll(), n + '\n' + n + '\n');
    }
    servicio->procesador->m_bFinalizar = true; // they wait for another line
    for (std::thread& hilo : hilos)
        hilo.join();
}

QTEST_GUILESS_MAIN(tst_conversaciones_hilos)
#include "tst_conversaciones_hilos.moc"
