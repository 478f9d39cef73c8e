#pragma once

#include <QByteArray>
#include <QSocketNotifier>
#include <QString>

#include <cstdlib>
#include <fcntl.h>
#include <unistd.h>

/// The other end of a serial line: a pseudo-terminal whose name is that of the port. It keeps what arrives, and answers
/// each time with the same bytes.
class PuertoDePrueba
{
public:
    explicit PuertoDePrueba(const QByteArray& respuesta)
        : m_fd(posix_openpt(O_RDWR | O_NOCTTY)), m_aviso(m_fd, QSocketNotifier::Read)
    {
        if (grantpt(m_fd) || unlockpt(m_fd))
            qFatal("no pseudo-terminal");
        // Keeps the line up while nobody else has it open.
        m_otroLado = ::open(ptsname(m_fd), O_RDWR | O_NOCTTY);
        QObject::connect(&m_aviso, &QSocketNotifier::activated, &m_aviso, [this, respuesta] {
            char bytes[256];
            const ssize_t n = ::read(m_fd, bytes, sizeof bytes);
            if (n > 0 && ::write(m_fd, respuesta.constData(), std::size_t(respuesta.size())) >= 0)
                llegado.append(bytes, int(n));
        });
    }
    ~PuertoDePrueba()
    {
        m_aviso.setEnabled(false);
        ::close(m_otroLado);
        ::close(m_fd);
    }

    QString GetNombre() const { return QString::fromLocal8Bit(ptsname(m_fd)); }

    QByteArray llegado;

private:
    int m_fd, m_otroLado = -1;
    QSocketNotifier m_aviso;
};
