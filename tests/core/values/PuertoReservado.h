#pragma once

#include <QHostAddress>
#include <QNetworkProxy>
#include <QTcpSocket>

/// A port for a server of the test. While this lives no other program is given it, also before the server listens and
/// after it has ended.
class PuertoReservado
{
public:
    PuertoReservado()
    {
        m_reserva.setProxy(QNetworkProxy::NoProxy);
        m_reserva.bind(QHostAddress::LocalHost, 0, QAbstractSocket::ShareAddress);
    }
    operator quint16() const { return m_reserva.localPort(); }

private:
    QTcpSocket m_reserva; ///< bound, and never listens
};
