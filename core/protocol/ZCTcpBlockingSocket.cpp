#include "core/protocol/ZCTcpBlockingSocket.h"

#include "core/protocol/ZCProgressModalDialog.h"

#include <QCoreApplication>
#include <QProgressBar>
#include <QThread>

#include <limits>

namespace {

constexpr int msConexion = 30000;
constexpr int msDesconexion = 30000;
constexpr int maximoEscritura = 10240;

int Margen(int n) { return n / 100 + 1; }

int Plazo(int segundos, qint64 margen)
{
    return int(qBound<qint64>(0, segundos * qint64(1000) + margen, std::numeric_limits<int>::max()));
}

} // namespace

bool ZCTcpBlockingSocket::Conecta(const QString& host, unsigned short puerto, QProgressBar* barra, bool tls,
                                  bool ignoraErroresTls)
{
    if (state() != UnconnectedState)
        Cleanup();
    if (tls) {
        connectToHostEncrypted(host, puerto, ReadWrite, AnyIPProtocol);
        if (ignoraErroresTls)
            ignoreSslErrors(); // the call above forgets what was ignored before it
    } else {
        connectToHost(host, puerto, ReadWrite, AnyIPProtocol);
    }
    const bool conectado = barra ? EsperaConBarra(barra, tls)
                           : tls ? waitForEncrypted_CorrigeBugQt(msConexion)
                                 : waitForConnected(msConexion);
    if (conectado)
        setSocketOption(LowDelayOption, 1); // a request of several writes would wait for acknowledgements
    return conectado;
}

bool ZCTcpBlockingSocket::EsperaConBarra(QProgressBar* barra, bool tls)
{
    constexpr int msPaso = 100, pasos = msConexion / msPaso;
    const QPointer<QProgressBar> viva = barra;
    viva->setMaximum(pasos);
    QCoreApplication::processEvents();
    bool conectado = false;
    for (int paso = 1; viva && !conectado && paso <= pasos && state() != UnconnectedState; ++paso) {
        conectado = waitForConnected_PorPasos(msPaso) && (!tls || isEncrypted() || waitForEncrypted(msPaso));
        viva->setValue(conectado ? pasos : paso);
        viva->repaint();
        QCoreApplication::processEvents();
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
    if (peerVerifyMode() == VerifyNone)
        return waitForEncrypted(ms);
    constexpr int msPaso = 2000;
    QElapsedTimer reloj;
    reloj.start();
    while (!isEncrypted()) {
        const int quedan = int(ms - reloj.elapsed());
        if (quedan <= 0 || state() == UnconnectedState)
            return false;
        if (state() != ConnectedState && !waitForConnected(quedan))
            return false;
        if (waitForEncrypted(qMin(quedan, msPaso)))
            return true;
        QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
    }
    return true;
}

bool ZCTcpBlockingSocket::Cierra()
{
    m_dialogo = nullptr;
    disconnectFromHost();
    return state() == UnconnectedState || waitForDisconnected(msDesconexion);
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
    const auto pendientes = [this] { return bytesToWrite() + encryptedBytesToWrite(); };
    OnSendIni();
    const qint64 escritos = state() == ConnectedState ? write(datos, qMin(n, maximoEscritura)) : -1;
    if (escritos > 0) {
        flush();
        while (pendientes() > 0 && waitForBytesWritten(Plazo(segundos, m_margenEnvio))) {
        }
    }
    if (escritos <= 0 || pendientes() > 0) {
        OnSendFin(0);
        throw ZCSocketException(this);
    }
    OnSendFin(int(escritos));
    return int(escritos);
}

int ZCTcpBlockingSocket::Receive(char* datos, int n, int segundos)
{
    m_margenRecepcion += Margen(n);
    OnReceiveIni();
    if (!AvanzaDialogo(0) || (bytesAvailable() == 0 && !EsperaDatos(segundos)))
        return Recibidos(0);
    return Recibidos(read(datos, n));
}

int ZCTcpBlockingSocket::ReceiveHasta(QByteArray& datos, char terminador, int segundos)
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
    constexpr int msMinimo = 100, msPasoDialogo = 100;
    const qint64 habia = bytesAvailable();
    const int ms = qMax(Plazo(segundos, m_margenRecepcion), msMinimo);
    QElapsedTimer reloj;
    reloj.start();
    while (bytesAvailable() <= habia) {
        const int quedan = int(ms - reloj.elapsed());
        if (quedan <= 0 || state() != ConnectedState)
            return false;
        if (!waitForReadyRead(m_dialogo ? qMin(quedan, msPasoDialogo) : quedan) && m_dialogo) {
            QCoreApplication::processEvents();
            if (!AvanzaDialogo(0))
                return false;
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
    Cierra();
    setSocketError(UnfinishedSocketOperationError); // no link has it by itself: it tells a cancel from a lost link
    return false;
}
