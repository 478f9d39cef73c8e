/*
 * Answers HTTP requests on the loopback address with canned replies, chosen by how the path
 * begins. A connection first passes through incomingConnection, which adds TLS when there is a
 * key; the newConnection handler then takes it from the queue, and Responde reads the request and
 * writes the reply. Tests make their addresses with Url, which needs the port that the constructor
 * has got. What paraProxy and disposicion hold counts when a request is answered, so a test sets
 * them beforehand; sinPassword grows with each refusal.
 */
#pragma once

#include <QProcess>
#include <QSslSocket>
#include <QTcpServer>
#include <QTcpSocket>
#include <QUrl>

/// A web server with what the browser has to cope with: redirections, passwords, links that break, people who
/// sign in. It also serves as a proxy.
class SitioDePrueba : public QTcpServer
{
public:
    /// With a folder for them it has a certificate and a key, for which nobody vouches.
    explicit SitioDePrueba(const QString& carpeta = QString())
    {
        if (!carpeta.isEmpty()) {
            m_certificado = carpeta + QLatin1String("/certificado.pem");
            m_clave = carpeta + QLatin1String("/clave.pem");
            // This waits until openssl has ended, so that its work is over before the first
            // connection.
            QProcess::execute(QStringLiteral("openssl"),
                              {"req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "2", "-subj", "/CN=otro",
                               "-keyout", m_clave, "-out", m_certificado});
        }
        // No port is given, so the system picks a free one, and serverPort() tells it to Url.
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket* enlace = nextPendingConnection();
            connect(enlace, &QTcpSocket::disconnected, enlace, &QObject::deleteLater);
            connect(enlace, &QTcpSocket::readyRead, enlace, [this, enlace] { Responde(enlace); });
        });
    }
    QUrl Url(const char* ruta) const
    {
        const QLatin1String esquema(m_clave.isEmpty() ? "http" : "https");
        return QUrl(
            QStringLiteral("%1://127.0.0.1:%2%3").arg(esquema, QString::number(serverPort()), QLatin1String(ruta)));
    }

    /// Requests that came without the password that they need.
    int sinPassword = 0;
    /// What is served, as "user:password", only to those who have it.
    QByteArray paraProxy;
    /// What it says about its files.
    QByteArray disposicion;

protected:
    void incomingConnection(qintptr socket) override
    {
        if (m_clave.isEmpty()) {
            QTcpServer::incomingConnection(socket);
            return;
        }
        // The descriptor and the key come before startServerEncryption, which uses them. Without
        // the queueing at the end nextPendingConnection would have nothing to give. Responde reads
        // this socket like a plain one, as it delivers decrypted data.
        auto* enlace = new QSslSocket(this);
        enlace->setSocketDescriptor(socket);
        enlace->setPrivateKey(m_clave);
        enlace->setLocalCertificate(m_certificado);
        enlace->startServerEncryption();
        addPendingConnection(enlace);
    }

private:
    QString m_certificado, m_clave;

    void Responde(QTcpSocket* enlace)
    {
        const QByteArray peticion = enlace->readAll();
        // From "GET /casa?x=1 HTTP/1.1" the second word is taken, and path() leaves /casa, without
        // host or query.
        const QUrl url(QString::fromLatin1(peticion.split(' ').value(1))); // whole for a proxy
        const QByteArray ruta = url.path().toLatin1();
        // Each header in cabeceras brings its own line break, since only the empty line is added
        // after them. The socket closes once what was written has gone out.
        const auto di = [&](const QByteArray& estado, const QByteArray& cabeceras, const QByteArray& cuerpo) {
            enlace->write("HTTP/1.1 " + estado + "\r\nConnection: close\r\nContent-Length: " +
                          QByteArray::number(cuerpo.size()) + "\r\n" + cabeceras + "\r\n" + cuerpo);
            enlace->disconnectFromHost();
        };
        if (!paraProxy.isEmpty() && !peticion.contains("Proxy-Authorization: Basic " + paraProxy.toBase64())) {
            ++sinPassword;
            di("407 Quien", "Proxy-Authenticate: Basic realm=\"salida\"\r\n", "no");
        } else if (ruta.startsWith("/entra") || ruta.startsWith("/sale")) {
            // Max-Age=600000 keeps the cookie for nearly seven days; with 0 the browser drops it.
            di("200 OK",
               QByteArray("Content-Type: text/html\r\nSet-Cookie: quien=ana; Max-Age=") +
                   (ruta.startsWith("/entra") ? "600000" : "0") + "\r\n",
               "<title>Hecho</title>");
        } else if (ruta.startsWith("/casa")) {
            di("200 OK", "Content-Type: text/html\r\n",
               peticion.contains("quien=ana") ? "<title>Hola, Ana</title>" : "<title>Entre</title>");
        } else if (ruta.startsWith("/otra")) {
            di("302 Va", "Location: /fichero.bin\r\n", "aqui no");
        } else if (ruta.startsWith("/cortada")) {
            enlace->write("HTTP/1.1 200 OK\r\nContent-Length: 600000\r\n\r\n" + QByteArray(1000, 'x'));
            enlace->disconnectFromHost();
        } else if (ruta.startsWith("/pagina") || ruta.startsWith("/galeria")) {
            // The link is 90 pixels high, so a click near the top left hits it. The twelve
            // pictures need a password below /privada and none below /foto.
            QByteArray html = "<a target='_blank' href='/destino' style='display:block;height:90px'>Va</a>";
            for (int i = 0; i < 12; ++i)
                html += (ruta.startsWith("/pagina") ? "<img src='/privada/" : "<img src='/foto/") +
                        QByteArray::number(i) + ".png'>";
            di("200 OK", "Content-Type: text/html\r\n", html);
        } else if (ruta.startsWith("/bajadas")) {
            di("200 OK", "Content-Type: text/html\r\n",
               "<title>Bajadas</title><a href='/fichero.bin' style='display:block;height:90px'>Baja</a>"
               "<iframe src='/falta.zip'></iframe>");
        } else if (ruta.startsWith("/destino")) {
            di("200 OK", "Content-Type: text/html\r\n", "<title>Llegada</title>");
        } else if (ruta.startsWith("/falta")) {
            di("404 <b>No</b>", "Content-Type: application/octet-stream\r\n", "nada");
        } else if (ruta.startsWith("/lenta")) {
            // A third of what was promised comes and the link stays open, so the request hangs
            // until the client ends it.
            enlace->write("HTTP/1.1 200 OK\r\nContent-Length: 600000\r\n\r\n" + QByteArray(200000, 'x'));
        } else if (ruta.startsWith("/privada") && !peticion.contains("Authorization: Basic")) {
            // No password is compared: a request with a Basic header goes on to the last branch.
            ++sinPassword;
            di("401 Quien", "WWW-Authenticate: Basic realm=\"casa\"\r\n", "no");
        } else {
            di("200 OK", "Content-Type: application/octet-stream\r\nContent-Disposition: " + disposicion + "\r\n",
               QByteArray(300000, 'z'));
        }
    }
};
