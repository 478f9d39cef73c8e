#include "ServidorDePrueba.h"

#include <QDeadlineTimer>
#include <QSslCertificate>
#include <QSslKey>
#include <QSslSocket>
#include <QtEndian>

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

constexpr int msPaciencia = 20000;

struct Identidad
{
    const char* clave;
    const char* certificado;
};

const Identidad identidades[] = {
    {"-----BEGIN PRIVATE KEY-----\n"
     "MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQg+jTdGAOgDDvwfYci\n"
     "TVWaUGSoCUENjCYqklgw+nwDL3ahRANCAASZLPoTdCi3RUWD6VcrRAGZtQ8PigJc\n"
     "7Trv6KY9V3EDHtWwoksWezpXbOtPVikl3mTzVmukwJPraKIoSZpFGM+G\n"
     "-----END PRIVATE KEY-----\n",
     "-----BEGIN CERTIFICATE-----\n"
     "MIIBezCCASGgAwIBAgIUJSBDHcMMcjCt/dx45GusRIIvB30wCgYIKoZIzj0EAwIw\n"
     "EjEQMA4GA1UEAwwHcHJ1ZWJhMTAgFw0yNjEyMjYwNTA1MzFaGA8yMTI2MTIwMjA1\n"
     "MDUzMVowEjEQMA4GA1UEAwwHcHJ1ZWJhMTBZMBMGByqGSM49AgEGCCqGSM49AwEH\n"
     "A0IABJks+hN0KLdFRYPpVytEAZm1Dw+KAlztOu/opj1XcQMe1bCiSxZ7Olds609W\n"
     "KSXeZPNWa6TAk+tooihJmkUYz4ajUzBRMB0GA1UdDgQWBBSbMf9/3qZMbOpJP5W9\n"
     "SGtfPRC/zTAfBgNVHSMEGDAWgBSbMf9/3qZMbOpJP5W9SGtfPRC/zTAPBgNVHRMB\n"
     "Af8EBTADAQH/MAoGCCqGSM49BAMCA0gAMEUCIQDCPjddF+ZZI/BliPEa86/tobdg\n"
     "clB3gF7/0LsV2yLXbgIgcL14jLoxxhhnFhWqnQ0BVmQZuDzz47S+1+VMRelnQPc=\n"
     "-----END CERTIFICATE-----\n"},
    {"-----BEGIN PRIVATE KEY-----\n"
     "MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQg6BCEDHszoIqSi67P\n"
     "GlrJBtOYJXcGv4VtCEKkLIThsMShRANCAASAKtMMFET23Er6T06awdOLFKkiS9R1\n"
     "rQIHfDzF4ZuXEkHgeH+FzckTSZtFYEIB2kb1QZvUoIT0EkqK+Kckbgez\n"
     "-----END PRIVATE KEY-----\n",
     "-----BEGIN CERTIFICATE-----\n"
     "MIIBfDCCASGgAwIBAgIUPhnwd3b7hlQ7BtckrER4e7+evc0wCgYIKoZIzj0EAwIw\n"
     "EjEQMA4GA1UEAwwHcHJ1ZWJhMjAgFw0yNjEyMjYwNTA1MzFaGA8yMTI2MTIwMjA1\n"
     "MDUzMVowEjEQMA4GA1UEAwwHcHJ1ZWJhMjBZMBMGByqGSM49AgEGCCqGSM49AwEH\n"
     "A0IABIAq0wwURPbcSvpPTprB04sUqSJL1HWtAgd8PMXhm5cSQeB4f4XNyRNJm0Vg\n"
     "QgHaRvVBm9SghPQSSor4pyRuB7OjUzBRMB0GA1UdDgQWBBRnQp+/FfE7iQrAR279\n"
     "PoYpyKUQPTAfBgNVHSMEGDAWgBRnQp+/FfE7iQrAR279PoYpyKUQPTAPBgNVHRMB\n"
     "Af8EBTADAQH/MAoGCCqGSM49BAMCA0kAMEYCIQCU2JhvnsF+XV+G+nNR7junpMdT\n"
     "EYASMUT1enblGsm2TwIhAIwbW2QL5b4ef7u4pFDBzg5mlaNWWXHj80fFzvhMlfiT\n"
     "-----END CERTIFICATE-----\n"},
};

QByteArray Lee(QSslSocket& socket, int n)
{
    QByteArray bytes;
    while (bytes.size() < n) {
        if (socket.bytesAvailable() == 0 && !socket.waitForReadyRead(msPaciencia))
            break;
        bytes += socket.read(n - bytes.size());
    }
    return bytes;
}

} // namespace

ServidorDePrueba::ServidorDePrueba(std::vector<Guion> guiones, int certificado)
    : m_guiones(std::move(guiones)), m_certificado(certificado)
{
    sockaddr_in direccion = {};
    direccion.sin_family = AF_INET;
    direccion.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t n = sizeof direccion;
    m_escucha = ::socket(AF_INET, SOCK_STREAM, 0);
    ::bind(m_escucha, reinterpret_cast<sockaddr*>(&direccion), n);
    ::listen(m_escucha, 64);
    ::getsockname(m_escucha, reinterpret_cast<sockaddr*>(&direccion), &n);
    m_url = QString("%1://127.0.0.1:%2").arg(certificado ? "zatps" : "zatp").arg(ntohs(direccion.sin_port));
    m_hilo = std::thread([this] { Escucha(); });
}

ServidorDePrueba::~ServidorDePrueba() { Para(); }

void ServidorDePrueba::Para()
{
    if (m_hilo.joinable()) {
        ::shutdown(m_escucha, SHUT_RDWR);
        m_hilo.join();
        ::close(m_escucha);
    }
    for (std::thread& hilo : m_hilos)
        hilo.join();
    m_hilos.clear();
}

void ServidorDePrueba::Espera(int acabados) const
{
    for (QDeadlineTimer plazo(msPaciencia); m_acabados < acabados && !plazo.hasExpired();)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

QByteArray ServidorDePrueba::Errores()
{
    Para();
    return m_errores;
}

void ServidorDePrueba::Escucha()
{
    for (int descriptor; (descriptor = ::accept(m_escucha, nullptr, nullptr)) >= 0;) {
        const size_t i = size_t(m_conexiones++);
        if (i < m_guiones.size())
            m_hilos.emplace_back([this, descriptor, i] { Atiende(descriptor, m_guiones[i]); });
        else
            ::close(descriptor);
    }
}

void ServidorDePrueba::Atiende(int descriptor, const Guion& guion)
{
    QSslSocket socket;
    socket.setSocketDescriptor(descriptor);
    socket.setSocketOption(QAbstractSocket::LowDelayOption, 1); // what a step sends is there behind it
    if (m_certificado) {
        const Identidad& yo = identidades[m_certificado - 1];
        socket.setPrivateKey(QSslKey(yo.clave, QSsl::Ec));
        socket.setLocalCertificate(QSslCertificate(yo.certificado));
        socket.startServerEncryption();
        if (!socket.waitForEncrypted(msPaciencia))
            return;
    }
    const auto falla = [this](const QByteArray& texto) {
        const std::lock_guard cerrojo(m_mutex);
        m_errores += texto + '\n';
    };
    for (const Paso& paso : guion) {
        switch (paso.que) {
        case Paso::Recibe: {
            const QByteArray bytes = Lee(socket, paso.bytes.size());
            if (bytes != paso.bytes)
                return falla("expected " + paso.bytes.toHex(' ') + "\ngot      " + bytes.toHex(' '));
            break;
        }
        case Paso::RecibeValor: {
            const QByteArray n = Lee(socket, 4);
            if (n.size() < 4 || Lee(socket, qFromBigEndian<qint32>(n.constData())).isEmpty())
                return falla("expected a value");
            break;
        }
        case Paso::Envia:
            socket.write(paso.bytes);
            while (socket.bytesToWrite() + socket.encryptedBytesToWrite() > 0 &&
                   socket.waitForBytesWritten(msPaciencia)) {
            }
            break;
        case Paso::Calla: std::this_thread::sleep_for(std::chrono::milliseconds(paso.ms)); break;
        case Paso::Corta:
            socket.disconnectFromHost();
            if (socket.state() != QAbstractSocket::UnconnectedState)
                socket.waitForDisconnected(msPaciencia);
            ++m_acabados;
            return;
        }
    }
    ++m_acabados;
    const QByteArray sobra = Lee(socket, 1);
    if (!sobra.isEmpty())
        falla("not in the script: " + (sobra + socket.readAll()).toHex(' '));
}

ServidorDePrueba::Paso Recibe(const QByteArray& bytes) { return {ServidorDePrueba::Paso::Recibe, bytes}; }

ServidorDePrueba::Paso RecibeValor() { return {ServidorDePrueba::Paso::RecibeValor, {}}; }

ServidorDePrueba::Paso Envia(const QByteArray& bytes) { return {ServidorDePrueba::Paso::Envia, bytes}; }

ServidorDePrueba::Paso Calla(int ms) { return {ServidorDePrueba::Paso::Calla, {}, ms}; }

ServidorDePrueba::Paso Corta() { return {ServidorDePrueba::Paso::Corta, {}}; }

QByteArray Hex(const char* cifras) { return QByteArray::fromHex(cifras); }
