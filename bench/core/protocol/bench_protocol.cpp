// Requests over a thread's shared link against a bare QTcpSocket that writes and reads the same bytes.

#include "bench/Banco.h"
#include "core/protocol/ComandosZatp.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/protocol/ZCZatpClientSocket.h"

#include <QCoreApplication>
#include <QScopeGuard>
#include <QTcpSocket>
#include <QUrl>

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

namespace {

// The lengths of both are counted in what the server waits for: enlace has 9 bytes and linea 12,
// so a request with a load of 300 bytes has 312. If the client library sent other lengths, the
// server would wait for bytes that never come or cut requests in the wrong place.
const QByteArray enlace = "ZS00 sid\n", linea = "ZR08 sid 17\n";

/// Answers one link: whatever begins with the binding of a shared link, that first, then every request of `pedidos`
/// bytes with `respondidos` bytes of a successful reply.
class Servidor
{
public:
    // respondidos counts the three status bytes too, so it must be 3 or more.
    Servidor(int pedidos, int respondidos) : m_pedidos(pedidos), m_respuesta(respondidos, 'x')
    {
        // The length is given explicitly because the literal has a zero byte inside, at which a
        // plain C string would end.
        m_respuesta.replace(0, 3, QByteArray("\x01\x00\x08", 3));
        sockaddr_in direccion = {};
        direccion.sin_family = AF_INET;
        // The port stays 0 from the initialiser, so the system chooses a free one, which
        // getsockname then reads back.
        direccion.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t n = sizeof direccion;
        m_escucha = ::socket(AF_INET, SOCK_STREAM, 0);
        ::bind(m_escucha, reinterpret_cast<sockaddr*>(&direccion), n);
        ::listen(m_escucha, 1);
        ::getsockname(m_escucha, reinterpret_cast<sockaddr*>(&direccion), &n);
        m_puerto = ntohs(direccion.sin_port);
        // The thread starts last, when the socket already listens and the port is known. A client
        // that connects before accept is reached waits in the queue.
        m_hilo = std::thread([this] { Atiende(::accept(m_escucha, nullptr, nullptr)); });
    }
    // The shutdown wakes an accept that still waits; Atiende then gets -1, its first recv fails
    // and the thread ends. With a client connected, join returns only once that link is closed, so
    // clients have to go before the server does.
    ~Servidor()
    {
        ::shutdown(m_escucha, SHUT_RDWR); // nobody may have come
        m_hilo.join();
        ::close(m_escucha);
    }
    quint16 Puerto() const { return m_puerto; }

private:
    void Atiende(int s)
    {
        // Without this, small replies could be held back to be sent together, and the delay would
        // be measured instead of the link.
        const int si = 1;
        ::setsockopt(s, IPPROTO_TCP, TCP_NODELAY, &si, sizeof si);
        QByteArray pedido(qMax(m_pedidos, enlace.size()), '\0');
        // Fills the buffer from desde up to hasta, however many pieces recv delivers. It gives
        // false when the other side has closed or on an error, which ends the service.
        const auto lee = [&](int desde, int hasta) {
            while (desde < hasta) {
                const ssize_t n = ::recv(s, pedido.data() + desde, size_t(hasta - desde), 0);
                if (n <= 0)
                    return false;
                desde += int(n);
            }
            return true;
        };
        bool sigue = lee(0, enlace.size());
        // If the first 9 bytes are no binding, they are already the beginning of a request, so
        // only its rest is read: 3 more bytes for one of 12.
        if (sigue && pedido.startsWith(enlace)) {
            sigue = ::send(s, "\x01\x00\x00", 3, 0) == 3 && lee(0, m_pedidos);
        } else if (sigue) {
            sigue = lee(enlace.size(), m_pedidos);
        }
        for (; sigue; sigue = lee(0, m_pedidos))
            for (int enviados = 0; enviados < m_respuesta.size();) {
                const ssize_t n =
                    ::send(s, m_respuesta.constData() + enviados, size_t(m_respuesta.size() - enviados), MSG_NOSIGNAL);
                // This leaves only the loop of the sending; whether the link goes on is decided by
                // the next lee.
                if (n <= 0)
                    break;
                enviados += int(n);
            }
        ::close(s);
    }

    const int m_pedidos;
    QByteArray m_respuesta;
    int m_escucha;
    quint16 m_puerto = 0;
    std::thread m_hilo;
};

/// Arguments: bytes that follow the request line, bytes that follow the status.
void EnlaceCompartido(benchmark::State& estado)
{
    const QByteArray carga(int(estado.range(0)), 'c');
    QByteArray respuesta(int(estado.range(1)), '\0');
    Servidor servidor(linea.size() + carga.size(), 3 + respuesta.size());
    const QUrl url(QString("zatp://127.0.0.1:%1").arg(servidor.Puerto()));
    ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
    // Declared after servidor, so it runs before the destructor there, which joins a thread that
    // reads until this link is closed.
    const auto corta = qScopeGuard([&url] { ZCZatpClientSocket::SocketEnvolventeOut(url); }); // or the server waits on
    for (auto _ : estado) {
        // The object is made, connected and closed in each round and its cost counts. The server
        // accepts only once in its life, so the rounds depend on one link being shared among them.
        ZCZatpClientSocket conexion;
        unsigned short error = 0;
        if (!conexion.Conecta(url, "sid", false))
            return estado.SkipWithError("no link");
        conexion.m_pSocket->EnviaComandoRun(ComRun::FichaLee, "sid", "17");
        conexion.m_pSocket->AddToEnvio(carga.constData(), carga.size());
        conexion.m_pSocket->FinalizarEnvio();
        if (!conexion.m_pSocket->IsOKRespuesta(ComRun::FichaLee, &error, 10))
            return estado.SkipWithError("refused");
        conexion.m_pSocket->ReadResponse(respuesta.data(), respuesta.size(), 10);
        conexion.Cierra();
    }
}

void SocketDesnudo(benchmark::State& estado)
{
    const QByteArray pedido = linea + QByteArray(int(estado.range(0)), 'c');
    QByteArray respuesta(3 + int(estado.range(1)), '\0');
    Servidor servidor(pedido.size(), respuesta.size());
    // Declared after servidor, so it closes first and lets the server thread end.
    QTcpSocket socket;
    socket.connectToHost("127.0.0.1", servidor.Puerto());
    socket.waitForConnected();
    socket.setSocketOption(QAbstractSocket::LowDelayOption, 1);
    for (auto _ : estado) {
        socket.write(pedido);
        socket.waitForBytesWritten();
        // A reply may come in pieces, so what has been read is added up, status included: 65539
        // bytes for the largest size.
        for (int leidos = 0; leidos < respuesta.size();) {
            if (socket.bytesAvailable() == 0)
                socket.waitForReadyRead();
            leidos += int(socket.read(respuesta.data() + leidos, respuesta.size() - leidos));
        }
    }
}

const std::vector<std::vector<int64_t>> tamanos = {{0, 200}, {300, 0}, {8000, 200}, {0, 65536}};

void Tamanos(benchmark::internal::Benchmark* b)
{
    for (const auto& t : tamanos)
        b->Args(t);
    // Much of a round is waiting for the server thread, which the CPU time of this thread would
    // leave out.
    b->UseRealTime();
}

} // namespace

BENCHMARK(EnlaceCompartido)->Apply(Tamanos);
BENCHMARK(SocketDesnudo)->Apply(Tamanos);

int main(int argc, char** argv) { return EjecutaBancos<QCoreApplication>(argc, argv); }
