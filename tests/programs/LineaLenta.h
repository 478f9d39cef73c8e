#pragma once

#include <QElapsedTimer>
#include <QQueue>
#include <QTcpServer>
#include <QTcpSocket>
#include <QThread>
#include <QTimer>

#include <atomic>

/// For tests: the way to a server that is far away. What comes in at its port goes on so many milliseconds later, in
/// both directions. It works by itself, also while the test waits.
class LineaLenta : public QThread
{
public:
    /// `puerto`: that of one that has gone, as when a line comes back.
    explicit LineaLenta(quint16 puertoServidor, quint16 puerto = 0) : m_puertoServidor(puertoServidor), m_pedido(puerto)
    {
        start();
        while (!m_puerto)
            msleep(1);
    }
    ~LineaLenta() override
    {
        quit();
        wait();
    }
    quint16 GetPuerto() const { return m_puerto; }
    void PonRetraso(int ms) { m_ms = ms; }
    /// Both ways, since it was made.
    qint64 GetBytes() const { return m_bytes; }

protected:
    void run() override
    {
        QTcpServer entrada;
        entrada.listen(QHostAddress::LocalHost, m_pedido);
        connect(&entrada, &QTcpServer::newConnection, &entrada, [&] {
            while (QTcpSocket* cliente = entrada.nextPendingConnection()) {
                auto* servidor = new QTcpSocket(cliente);
                servidor->connectToHost(QHostAddress::LocalHost, m_puertoServidor);
                Lleva(cliente, servidor);
                Lleva(servidor, cliente);
                connect(cliente, &QTcpSocket::disconnected, cliente, &QObject::deleteLater);
            }
        });
        m_puerto = entrada.serverPort();
        exec();
    }

private:
    struct Trozo
    {
        qint64 cuando;
        QByteArray bytes; ///< none: the end
    };

    void Lleva(QTcpSocket* de, QTcpSocket* a)
    {
        for (QTcpSocket* extremo : {de, a})
            extremo->setSocketOption(QAbstractSocket::LowDelayOption, 1);
        auto* reloj = new QTimer(de);
        reloj->setTimerType(Qt::PreciseTimer);
        reloj->setSingleShot(true);
        auto cola = std::make_shared<QQueue<Trozo>>();
        const auto sigue = [=] {
            while (!cola->isEmpty() && cola->head().cuando <= m_reloj.elapsed()) {
                const Trozo trozo = cola->dequeue();
                trozo.bytes.isEmpty() ? a->disconnectFromHost() : void(a->write(trozo.bytes));
            }
            if (!cola->isEmpty())
                reloj->start(int(qMax<qint64>(0, cola->head().cuando - m_reloj.elapsed())));
        };
        const auto pon = [=](const QByteArray& bytes) {
            cola->enqueue({m_reloj.elapsed() + m_ms, bytes});
            m_bytes += bytes.size();
            if (!reloj->isActive())
                sigue();
        };
        connect(reloj, &QTimer::timeout, de, sigue);
        connect(de, &QTcpSocket::readyRead, de, [=] { pon(de->readAll()); });
        connect(de, &QTcpSocket::disconnected, a, [=] { pon({}); });
    }

    const quint16 m_puertoServidor;
    const quint16 m_pedido;
    std::atomic<quint16> m_puerto{0};
    std::atomic<int> m_ms{0};
    std::atomic<qint64> m_bytes{0};
    QElapsedTimer m_reloj = [] {
        QElapsedTimer reloj;
        reloj.start();
        return reloj;
    }();
};
