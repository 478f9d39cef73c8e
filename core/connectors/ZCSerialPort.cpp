#include "core/connectors/ZCSerialPort.h"

#include "core/values/Espera.h"
#include "core/values/Hilos.h"
#include "core/values/Lectura.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QFile>

#include <asm/termbits.h>
#include <cerrno>
#include <fcntl.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <unistd.h>

int ZCSerialPort::GetBaudios(int indice)
{
    static constexpr int baudios[] = {50,   75,   110,   134,   150,   200,   300,   600,   1200,   1800,   2400,
                                      4800, 9600, 14400, 19200, 38400, 56000, 57600, 76800, 115200, 128000, 256000};
    return indice >= 0 && indice < int(std::size(baudios)) ? baudios[indice] : 0;
}

/// Bytes pass as they are. False when an index stands for nothing.
static bool PonAjustesDeLinea(termios2& linea, int baudios, int bits, int paridad, int parada, int flujo)
{
    static constexpr tcflag_t porBits[] = {CS5, CS6, CS7, CS8};
    static constexpr tcflag_t porParidad[] = {0, PARENB | PARODD, PARENB, PARENB | PARODD | CMSPAR, PARENB | CMSPAR};
    static constexpr tcflag_t porParada[] = {0, CSTOPB, CSTOPB}; // the line makes 1.5 of it when characters have 5 bits
    static constexpr tcflag_t porFlujo[] = {0, CRTSCTS, 0};
    const auto vale = [](int indice, std::size_t cuantos) { return indice >= 0 && std::size_t(indice) < cuantos; };
    if (!ZCSerialPort::GetBaudios(baudios) || !vale(bits, std::size(porBits)) ||
        !vale(paridad, std::size(porParidad)) || !vale(parada, std::size(porParada)) ||
        !vale(flujo, std::size(porFlujo)))
        return false;
    linea.c_iflag = flujo == 2 ? IXON | IXOFF : 0;
    linea.c_oflag = 0;
    linea.c_lflag = 0;
    linea.c_cflag = BOTHER | CREAD | CLOCAL | porBits[bits] | porParidad[paridad] | porParada[parada] | porFlujo[flujo];
    linea.c_ispeed = linea.c_ospeed = speed_t(ZCSerialPort::GetBaudios(baudios));
    linea.c_cc[VMIN] = linea.c_cc[VTIME] = 0;
    return true;
}

bool ZCSerialPort::open(const QString& nombre, int baudios, int bits, int paridad, int parada, int flujo)
{
    close();
    m_fd = ::open(QFile::encodeName(nombre).constData(), O_RDWR | O_NOCTTY | O_NONBLOCK | O_CLOEXEC);
    termios2 linea{};
    if (m_fd >= 0 && (ioctl(m_fd, TCGETS2, &linea) ||
                      !PonAjustesDeLinea(linea, baudios, bits, paridad, parada, flujo) || ioctl(m_fd, TCSETS2, &linea)))
        close();
    return isOpen();
}

void ZCSerialPort::close()
{
    if (m_fd >= 0)
        ::close(m_fd);
    m_fd = -1;
}

bool ZCSerialPort::HayLinea()
{
    pollfd linea{m_fd, 0, 0};
    int quedan = 0;
    if (isOpen() && poll(&linea, 1, 0) > 0 && (linea.revents & (POLLHUP | POLLERR | POLLNVAL)) &&
        (ioctl(m_fd, FIONREAD, &quedan) || !quedan))
        close();
    return isOpen();
}

QByteArray ZCSerialPort::ReadAllSincro(int milisegundos)
{
    QByteArray todo;
    QElapsedTimer reloj;
    reloj.start();
    do {
        DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents);
        Esperar(10);
        char bytes[4096];
        ssize_t n;
        while ((n = ::read(m_fd, bytes, sizeof bytes)) > 0)
            todo.append(bytes, int(n));
        if (n < 0 && errno != EAGAIN && errno != EINTR)
            close();
    } while (HayLinea() && reloj.elapsed() < milisegundos);
    return todo;
}

bool ZCSerialPort::WriteAllSincro(const QByteArray& bytes, int milisegundos)
{
    const QString linea = QCoreApplication::translate("ZCSerialPort", "el dispositivo serie");
    QElapsedTimer reloj, quieta;
    reloj.start();
    quieta.start();
    for (int hechos = 0; hechos < bytes.size();) {
        const ssize_t n = ::write(m_fd, bytes.constData() + hechos, std::size_t(bytes.size() - hechos));
        if (n > 0) {
            hechos += int(n);
            quieta.start();
            continue;
        }
        if ((n < 0 && errno != EAGAIN && errno != EINTR) || quieta.elapsed() > milisegundos ||
            !SigueEsperando(linea, int(reloj.elapsed())))
            return false;
        // It has room long before the kernel calls it writable.
        pollfd espera{m_fd, POLLOUT, 0};
        poll(&espera, 1, msPasoEspera);
    }
    int pendientes = 0;
    while (!ioctl(m_fd, TIOCOUTQ, &pendientes) && pendientes && quieta.elapsed() < milisegundos)
        Esperar(10);
    return true;
}
