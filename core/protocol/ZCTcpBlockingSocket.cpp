#include "core/protocol/ZCTcpBlockingSocket.h"

#include "core/protocol/ZCProgressModalDialog.h"
#include "core/values/Espera.h"
#include "core/values/Lectura.h"

#include <QCoreApplication>
#include <QNetworkProxy>
#include <QProgressBar>
#include <QThread>
#include <QUrl>

#include <condition_variable>
#include <limits>
#include <memory>
#include <mutex>
#include <thread>

#include <netdb.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

constexpr int msConexion = 30000;
constexpr int msDesconexion = 30000;
constexpr int maximoEscritura = 10240;

int Margen(int n) { return n / 100 + 1; }

int Plazo(int segundos, qint64 margen)
{
    return int(qBound<qint64>(0, segundos * qint64(1000) + margen, std::numeric_limits<int>::max()));
}

bool PuedeSeguir(const QString& host, qint64 ms)
{
    return SigueEsperando(QCoreApplication::translate("ZCTcpBlockingSocket", "el servidor %1").arg(host), int(ms));
}

bool PuedeSeguir(const QString& host, const QElapsedTimer& reloj) { return PuedeSeguir(host, reloj.elapsed()); }

/// The addresses of a host; none, with the reason in `errno`, when there are none or the wait has been given up. The
/// system's search cannot be ended, and goes on by itself.
QList<QHostAddress> BuscaDirecciones(const QString& host, const QElapsedTimer& reloj)
{
    const QHostAddress literal(host);
    if (!literal.isNull())
        return {literal};
    struct Busqueda
    {
        std::mutex mutex;
        std::condition_variable acabada;
        bool hecha = false;
        QList<QHostAddress> direcciones;
    };
    const auto busqueda = std::make_shared<Busqueda>();
    std::thread([busqueda, nombre = QUrl::toAce(host)] {
        QList<QHostAddress> direcciones;
        addrinfo pedido{}, *halladas = nullptr;
        pedido.ai_socktype = SOCK_STREAM;
        if (!::getaddrinfo(nombre.constData(), nullptr, &pedido, &halladas)) {
            for (const addrinfo* i = halladas; i; i = i->ai_next)
                direcciones.append(QHostAddress(i->ai_addr));
            ::freeaddrinfo(halladas);
        }
        const std::lock_guard<std::mutex> guarda(busqueda->mutex);
        busqueda->direcciones = direcciones;
        busqueda->hecha = true;
        busqueda->acabada.notify_all();
    }).detach();
    std::unique_lock<std::mutex> guarda(busqueda->mutex);
    const auto hecha = [&] { return busqueda->hecha; };
    while (!busqueda->acabada.wait_for(guarda, std::chrono::milliseconds(msPasoEspera), hecha)) {
        guarda.unlock();
        const bool sigue = PuedeSeguir(host, reloj);
        guarda.lock();
        if (!sigue || reloj.elapsed() >= msConexion) {
            errno = sigue ? ETIMEDOUT : ECANCELED;
            return {};
        }
    }
    errno = EHOSTUNREACH;
    return busqueda->direcciones;
}

/// A connected descriptor, or -1 with the reason in `errno`: ECANCELED when the wait has been given up. Qt's own wait
/// for a connection cannot be divided into steps.
int ConectaDescriptor(const QHostAddress& direccion, quint16 puerto, const QString& host, const QElapsedTimer& reloj)
{
    sockaddr_in6 a{};
    a.sin6_family = AF_INET6;
    a.sin6_port = htons(puerto);
    a.sin6_scope_id = direccion.scopeId().toUInt();
    const Q_IPV6ADDR bytes = direccion.toIPv6Address();
    std::copy_n(bytes.c, sizeof bytes, a.sin6_addr.s6_addr);
    sockaddr_in a4{};
    a4.sin_family = AF_INET;
    a4.sin_port = htons(puerto);
    a4.sin_addr.s_addr = htonl(direccion.toIPv4Address());
    const bool es4 = direccion.protocol() == QAbstractSocket::IPv4Protocol;
    const int fd = ::socket(es4 ? AF_INET : AF_INET6, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (fd < 0)
        return -1;
    int error = 0;
    if (::connect(fd, es4 ? reinterpret_cast<const sockaddr*>(&a4) : reinterpret_cast<const sockaddr*>(&a),
                  es4 ? sizeof a4 : sizeof a) < 0) {
        error = errno;
        for (pollfd salida{fd, POLLOUT, 0}; error == EINPROGRESS;) {
            socklen_t n = sizeof error;
            if (::poll(&salida, 1, msPasoEspera) > 0)
                ::getsockopt(fd, SOL_SOCKET, SO_ERROR, &error, &n);
            else if (reloj.elapsed() >= msConexion)
                error = ETIMEDOUT;
            else if (!PuedeSeguir(host, reloj))
                error = ECANCELED;
        }
    }
    if (!error)
        return fd;
    ::close(fd);
    errno = error;
    return -1;
}

} // namespace

bool ZCTcpBlockingSocket::Conecta(const QString& host, unsigned short puerto, QProgressBar* barra, bool tls,
                                  bool ignoraErroresTls)
{
    if (state() != UnconnectedState)
        Cleanup();
    setProxy(QNetworkProxy::NoProxy); // that of the environment is for web pages
    const bool porPasos = !barra;
    const bool toma = porPasos && mode() == UnencryptedMode; // an encrypted one cannot take a link over any more
    if (porPasos && !Alcanza(host, puerto, toma))
        return false;
    if (tls) {
        if (toma)
            startClientEncryption();
        else
            connectToHostEncrypted(host, puerto, ReadWrite, AnyIPProtocol);
        if (ignoraErroresTls)
            ignoreSslErrors(); // the call above forgets what was ignored before it
    } else if (!toma) {
        connectToHost(host, puerto, ReadWrite, AnyIPProtocol);
    }
    const bool conectado = barra ? EsperaConBarra(barra, tls)
                           : tls ? waitForEncrypted_CorrigeBugQt(msConexion)
                                 : waitForConnected(msConexion);
    if (conectado)
        setSocketOption(LowDelayOption, 1); // a request of several writes would wait for acknowledgements
    return conectado;
}

/// Waits until the server accepts a link, which then becomes that of this socket, or only shows that the next one will
/// not have to be waited for.
bool ZCTcpBlockingSocket::Alcanza(const QString& host, unsigned short puerto, bool toma)
{
    QElapsedTimer reloj;
    reloj.start();
    const QList<QHostAddress> direcciones = BuscaDirecciones(host, reloj);
    int fd = -1;
    for (int i = 0; i < direcciones.size() && fd < 0 && errno != ECANCELED; ++i)
        fd = ConectaDescriptor(direcciones.at(i), puerto, host, reloj);
    if (fd < 0) {
        setSocketError(errno == ECANCELED      ? UnfinishedSocketOperationError
                       : errno == ECONNREFUSED ? ConnectionRefusedError
                       : errno == ETIMEDOUT    ? SocketTimeoutError
                                               : NetworkError);
        setErrorString(qt_error_string(errno));
        return false;
    }
    if (toma && setSocketDescriptor(fd)) {
        setPeerName(host);
        setPeerVerifyName(host);
        return true;
    }
    ::close(fd);
    return !toma;
}

bool ZCTcpBlockingSocket::EsperaConBarra(QProgressBar* barra, bool tls)
{
    constexpr int msPaso = 100, pasos = msConexion / msPaso;
    const QPointer<QProgressBar> viva = barra;
    viva->setMaximum(pasos);
    DejaPasarSucesos();
    bool conectado = false;
    for (int paso = 1; viva && !conectado && paso <= pasos && state() != UnconnectedState; ++paso) {
        conectado = waitForConnected_PorPasos(msPaso) && (!tls || isEncrypted() || waitForEncrypted(msPaso));
        viva->setValue(conectado ? pasos : paso);
        viva->repaint();
        DejaPasarSucesos();
    }
    if (viva && conectado)
        return true;
    abort();
    return false;
}

bool ZCTcpBlockingSocket::waitForConnected_PorPasos(int ms)
{
    // Not waitForConnected, which gives the attempt up when its time is over.
    if (state() == HostLookupState || state() == ConnectingState)
        QThread::msleep(ms);
    return state() == ConnectedState;
}

bool ZCTcpBlockingSocket::waitForEncrypted_CorrigeBugQt(int ms)
{
    constexpr int msEntreSucesos = 2000;
    QElapsedTimer reloj, sucesos;
    reloj.start();
    sucesos.start();
    while (!isEncrypted()) {
        const int quedan = int(ms - reloj.elapsed());
        if (quedan <= 0 || state() == UnconnectedState)
            return false;
        if (state() != ConnectedState && !waitForConnected(quedan))
            return false;
        if (waitForEncrypted(qMin(quedan, msPasoEspera)))
            return true;
        if (!PuedeSeguir(peerName(), reloj))
            return Abandona();
        if (peerVerifyMode() != VerifyNone && sucesos.elapsed() >= msEntreSucesos) {
            DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents);
            sucesos.start();
        }
    }
    return true;
}

bool ZCTcpBlockingSocket::Cierra()
{
    m_dialogo = nullptr;
    disconnectFromHost();
    QElapsedTimer reloj;
    reloj.start();
    while (state() != UnconnectedState && !waitForDisconnected(msPasoEspera))
        if (reloj.elapsed() >= msDesconexion || !PuedeSeguir(peerName(), reloj)) {
            abort();
            return false;
        }
    return true;
}

/// As after a cancel by the user. Always false.
bool ZCTcpBlockingSocket::Abandona()
{
    abort();
    setSocketError(UnfinishedSocketOperationError); // no link has it by itself: it tells a cancel from a lost link
    return false;
}

void ZCTcpBlockingSocket::Cleanup()
{
    if (isOpen())
        readAll();
    abort();
}

int ZCTcpBlockingSocket::Send(const char* datos, int n, int segundos)
{
    m_margenEnvio += Margen(n);
    for (int enviados = 0; enviados < n;)
        enviados += SendLoQuePuedas(datos + enviados, n - enviados, segundos);
    return n;
}

int ZCTcpBlockingSocket::SendLoQuePuedas(const char* datos, int n, int segundos)
{
    OnSendIni();
    m_esperando.invalidate();
    const qint64 escritos = state() == ConnectedState ? write(datos, qMin(n, maximoEscritura)) : -1;
    if (escritos <= 0 || !EsperaEnvio(Plazo(segundos, m_margenEnvio))) {
        OnSendFin(0);
        throw ZCSocketException(this);
    }
    OnSendFin(int(escritos));
    return int(escritos);
}

/// Until all that was written is on its way. False when the link fails or nothing moves for so long.
bool ZCTcpBlockingSocket::EsperaEnvio(int ms)
{
    flush();
    QElapsedTimer reloj;
    reloj.start();
    while (bytesToWrite() + encryptedBytesToWrite() > 0) {
        if (waitForBytesWritten(qMin(ms, msPasoEspera)))
            reloj.start();
        else if (state() != ConnectedState || reloj.elapsed() >= ms)
            return false;
        else if (!PuedeSeguir(peerName(), reloj))
            return Abandona();
    }
    return true;
}

int ZCTcpBlockingSocket::Receive(char* datos, int n, int segundos)
{
    m_margenRecepcion += Margen(n);
    OnReceiveIni();
    if (!AvanzaDialogo(0) || (bytesAvailable() == 0 && !EsperaDatos(segundos)))
        return Recibidos(0);
    return Recibidos(read(datos, n));
}

int ZCTcpBlockingSocket::ReceiveHasta(QByteArray& datos, char terminador, int segundos, int maximo)
{
    constexpr int bloque = 8192;
    datos.clear();
    m_margenRecepcion += Margen(bloque);
    OnReceiveIni();
    if (!AvanzaDialogo(0))
        return Recibidos(0);
    for (int fin = -1; fin < 0;) {
        if (bytesAvailable() == 0 && !EsperaDatos(segundos))
            return Recibidos(0);
        const QByteArray vistos = peek(bloque);
        fin = vistos.indexOf(terminador);
        const QByteArray trozo = read(fin < 0 ? vistos.size() : fin + 1);
        if (trozo.isEmpty())
            return Recibidos(0);
        if (trozo.size() > maximo - datos.size()) {
            abort();
            setSocketError(DatagramTooLargeError);
            return Recibidos(0);
        }
        datos += trozo;
    }
    return Recibidos(datos.size());
}

/// Ends a receive: tells the hook and the dialog, and throws when nothing came or the user has cancelled.
int ZCTcpBlockingSocket::Recibidos(qint64 n)
{
    OnReceiveFin(int(qMax<qint64>(n, 0)));
    if (n <= 0 || !AvanzaDialogo(n))
        throw ZCSocketException(this);
    return int(n);
}

bool ZCTcpBlockingSocket::EsperaDatos(int segundos)
{
    constexpr int msMinimo = 100;
    const qint64 habia = bytesAvailable();
    const int ms = qMax(Plazo(segundos, m_margenRecepcion), msMinimo);
    QElapsedTimer reloj;
    reloj.start();
    if (!m_esperando.isValid()) {
        m_esperando.start();
        m_preguntado.start();
    }
    qint64 seco = 0; // by its steps: who has stood still meanwhile has not waited
    while (bytesAvailable() <= habia) {
        const int quedan = int(ms - reloj.elapsed());
        if (quedan <= 0 || state() != ConnectedState)
            return false;
        // A slow line brings something all the time, and people wait for it as well. What is given up for them is only
        // what brings nothing.
        const bool dejable = EsperaDejable::EnEsteHilo();
        if (waitForReadyRead(qMin(quedan, msPasoEspera)) &&
            (m_dialogo || dejable || !m_preguntado.hasExpired(msPasoEspera)))
            continue;
        seco += msPasoEspera;
        m_preguntado.start();
        if (m_dialogo) {
            DejaPasarSucesos();
            if (!AvanzaDialogo(0))
                return false;
        } else if (state() == ConnectedState && !PuedeSeguir(peerName(), dejable ? seco : m_esperando.elapsed())) {
            return Abandona();
        }
    }
    return true;
}

void ZCTcpBlockingSocket::InitDialogoProgreso(ZCProgressModalDialog* dialogo, int maximo)
{
    m_dialogo = dialogo;
    m_recibidoDialogo = 0;
    m_relojDialogo.start();
    if (dialogo) {
        dialogo->setMaximum(maximo);
        dialogo->setValue(0);
    }
}

/// False when the user has cancelled; the link is down then.
bool ZCTcpBlockingSocket::AvanzaDialogo(qint64 recibidos)
{
    constexpr int msEntreCambios = 50;
    if (!m_dialogo)
        return true;
    m_recibidoDialogo += recibidos;
    if (m_relojDialogo.elapsed() >= msEntreCambios || m_recibidoDialogo >= m_dialogo->maximum()) {
        m_relojDialogo.start();
        m_dialogo->setValue(int(m_recibidoDialogo)); // runs events, which may cancel it or do away with it
    }
    if (!m_dialogo || !m_dialogo->wasCanceled())
        return true;
    return Abandona();
}
