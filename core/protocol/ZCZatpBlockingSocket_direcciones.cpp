#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/NombrePath.h"

#include <QCryptographicHash>
#include <QSettings>
#include <QSslCertificate>
#include <QSslError>
#include <QUrl>

namespace {

constexpr int puertoPorDefecto = 690;

/// One key for each server whose certificate was accepted. Its value is empty until the first link, and then the
/// certificate's digest.
struct ExcepcionesSsl : QSettings
{
    ExcepcionesSsl() : QSettings(QStringLiteral("Zintra"), QStringLiteral("SslExceptions")) {}
};

QString ClaveExcepcion(const QUrl& url) { return GetServidorSinProtocolo(url.toString(QUrl::RemovePassword)); }

/// Whether the certificate is the one that the user has accepted. If not, the exception is over.
bool EsCertificadoAceptado(const QUrl& url, const QSslSocket& socket)
{
    const QString clave = ClaveExcepcion(url);
    const QString huella = QString::fromLatin1(socket.peerCertificate().digest(QCryptographicHash::Sha256).toHex());
    ExcepcionesSsl excepciones;
    const QString aceptada = excepciones.value(clave).toString();
    if (aceptada.isEmpty())
        excepciones.setValue(clave, huella);
    if (aceptada.isEmpty() || aceptada == huella)
        return true;
    excepciones.remove(clave);
    return socket.sslHandshakeErrors().isEmpty(); // the new one needs no exception
}

} // namespace

bool ZCZatpBlockingSocket::Conecta(const QUrl& url, QProgressBar* barra)
{
    const bool excepcion = EsExcepcionSsl(url);
    if (!Conecta(url.host(QUrl::FullyDecoded), quint16(url.port(puertoPorDefecto)), barra, EsProtocoloSsl(url),
                 excepcion))
        return false;
    if (!excepcion || EsCertificadoAceptado(url, *this))
        return true;
    Cleanup();
    return false;
}

bool ZCZatpBlockingSocket::EsProtocoloSsl(const QUrl& url) { return url.scheme() == QLatin1String("zatps"); }

QString ZCZatpBlockingSocket::GetServidorDeUrl(const QUrl& url)
{
    QUrl servidor;
    servidor.setScheme(url.scheme());
    servidor.setHost(url.host(QUrl::FullyDecoded));
    servidor.setPort(url.port());
    return servidor.toString();
}

void ZCZatpBlockingSocket::GetServerSinProtocolo(const QString& url, QString& servidor)
{
    servidor = GetServidorSinProtocolo(url);
}

bool ZCZatpBlockingSocket::IsServerConProtocolo(const QString& url)
{
    return GetServidorSinProtocolo(url).size() != url.size();
}

bool ZCZatpBlockingSocket::EsExcepcionSsl(const QUrl& url)
{
    return EsProtocoloSsl(url) && ExcepcionesSsl().contains(ClaveExcepcion(url));
}

bool ZCZatpBlockingSocket::AddExcepcionSsl(const QUrl& url)
{
    if (!EsProtocoloSsl(url) || EsExcepcionSsl(url))
        return false;
    ExcepcionesSsl().setValue(ClaveExcepcion(url), QString());
    return true;
}
