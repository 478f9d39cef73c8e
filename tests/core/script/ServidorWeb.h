/*
 * Plays back canned HTTP answers on the loopback address and records the requests that come in.
 * Bytes gather per socket until the blank line and the announced body are there; then the path
 * picks the answer and the link is closed. All of it happens in slots, so the thread that made the
 * server has to run an event loop, and the answers must be in the tables before the request is
 * complete.
 */
#pragma once

#include <QHash>
#include <QTcpServer>
#include <QTcpSocket>

/// A web server for the thread that made it: each path has its answer, and what was asked is kept. A path without one
/// is never answered.
class ServidorWeb : public QTcpServer
{
public:
    ServidorWeb()
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, [this] {
            QTcpSocket* const cliente = nextPendingConnection();
            connect(cliente, &QTcpSocket::disconnected, cliente, &QObject::deleteLater);
            connect(cliente, &QTcpSocket::readyRead, [this, cliente] {
                QByteArray& peticion = m_aMedias[cliente];
                peticion += cliente->readAll();
                // Without a blank line indexOf() gives -1 and this becomes 3, hence the test for
                // less than 4 below.
                const int cabeza = peticion.indexOf("\r\n\r\n") + 4;
                const int largo = peticion.toLower().indexOf("content-length:");
                // 15 is the length of "content-length:"; without that header the body counts as
                // empty.
                const int cuerpo = largo < 0 ? 0 : peticion.mid(largo + 15, 12).split('\r').value(0).trimmed().toInt();
                if (cabeza < 4 || peticion.size() < cabeza + cuerpo)
                    return;
                peticiones += peticion;
                const QByteArray ruta = peticion.split(' ').value(1);
                // The first letter is left out so that both "Authorization" and "authorization"
                // match.
                const bool conPassword = peticion.contains("uthorization: ");
                const QByteArray respuesta =
                    conPassword && conocidos.contains(ruta) ? conocidos[ruta] : respuestas.value(ruta);
                // From here on peticion refers to an entry that is gone.
                m_aMedias.remove(cliente);
                if (respuesta.isEmpty())
                    return;
                if (respuesta != cuelga)
                    cliente->write(respuesta);
                cliente->disconnectFromHost();
            });
        });
    }
    /// By path
    QHash<QByteArray, QByteArray> respuestas;
    QHash<QByteArray, QByteArray> conocidos; ///< the answers for who tells a password
    QList<QByteArray> peticiones;

    /// No answer, but the end of the link.
    static constexpr const char* cuelga = "-";
    static QByteArray Bien(const QByteArray& cuerpo)
    {
        return "HTTP/1.1 200 OK\r\nX-Uno: 1\r\nContent-Length: " + QByteArray::number(cuerpo.size()) + "\r\n\r\n" +
               cuerpo;
    }
    static QByteArray Va(const QByteArray& lugar)
    {
        // The length 4 is that of the body, "aqui".
        return "HTTP/1.1 302 Va\r\nLocation: " + lugar + "\r\nContent-Length: 4\r\n\r\naqui";
    }
    QByteArray Url(const QByteArray& ruta, const QByteArray& nombre = "127.0.0.1") const
    {
        return "http://" + nombre + ':' + QByteArray::number(serverPort()) + ruta;
    }

private:
    QHash<QTcpSocket*, QByteArray> m_aMedias;
};
