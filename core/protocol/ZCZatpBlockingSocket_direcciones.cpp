/*
 * Opens the link to a server named by a URL and, for the zatps scheme, holds it to the certificate
 * accepted for that server. Accepted digests live in the settings, and the last digest that did
 * not match lives in memory, both under the key from ClaveExcepcion. Conecta compares the two
 * sides once the link stands; AddExcepcionSsl writes an acceptance, and GetAvisoCertificado turns
 * a recorded mismatch into text. A mismatch is therefore known only after Conecta has returned
 * false.
 */
#include "core/protocol/EnlaceVivo.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/NombrePath.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QHash>
#include <QSettings>
#include <QSslCertificate>
#include <QSslError>
#include <QUrl>

#include <mutex>

namespace {

constexpr int puertoPorDefecto = 690;

/// One key for each server whose certificate was accepted. Its value is empty until the first link, and then the
/// certificate's digest.
struct ExcepcionesSsl : QSettings
{
    // The store is the user's own and outlives the program, so an acceptance holds for later runs
    // too.
    ExcepcionesSsl() : QSettings(QStringLiteral("Zintra"), QStringLiteral("SslExceptions")) {}
};

// The password is cut out first, so that it does not reach the settings and a new one leads to the
// same key.
QString ClaveExcepcion(const QUrl& url) { return GetServidorSinProtocolo(url.toString(QUrl::RemovePassword)); }

QString Huella(const QSslCertificate& certificado)
{
    return QString::fromLatin1(certificado.digest(QCryptographicHash::Sha256).toHex());
}

/// The digests of certificates that servers have shown last in place of the accepted ones.
class CertificadosAjenos
{
public:
    void Pon(const QString& clave, const QString& huella)
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        if (huella.isEmpty())
            m_huellas.remove(clave);
        else
            m_huellas.insert(clave, huella);
    }
    QString Get(const QString& clave) const
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        return m_huellas.value(clave);
    }

private:
    mutable std::mutex m_mutex;
    QHash<QString, QString> m_huellas;
};

CertificadosAjenos& GetCertificadosAjenos()
{
    static CertificadosAjenos ajenos;
    return ajenos;
}

/// Whether the certificate is the one that the user has accepted, or needs no exception.
bool EsCertificadoAceptado(const QUrl& url, const QSslSocket& socket)
{
    const QString clave = ClaveExcepcion(url), huella = Huella(socket.peerCertificate());
    ExcepcionesSsl excepciones;
    const QString aceptada = excepciones.value(clave).toString();
    // The first certificate seen becomes the accepted one. Later, a different digest passes only
    // if the handshake had no errors, and the stored digest then stays as it was.
    if (aceptada.isEmpty())
        excepciones.setValue(clave, huella);
    const bool bien = aceptada.isEmpty() || aceptada == huella || socket.sslHandshakeErrors().isEmpty();
    GetCertificadosAjenos().Pon(clave, bien ? QString() : huella);
    return bien;
}

} // namespace

bool ZCZatpBlockingSocket::Conecta(const QUrl& url, QProgressBar* barra)
{
    const bool excepcion = EsProtocoloSsl(url) && ExcepcionesSsl().contains(ClaveExcepcion(url));
    if (!Conecta(url.host(QUrl::FullyDecoded), quint16(url.port(puertoPorDefecto)), barra, EsProtocoloSsl(url),
                 excepcion)) {
        // Forgets an earlier mismatch, or GetAvisoCertificado would blame the certificate for a
        // plain failure to connect.
        GetCertificadosAjenos().Pon(ClaveExcepcion(url), {}); // now nobody answers at all
        return false;
    }
    VigilaEnlace(socketDescriptor());
    VigilaEnvios(socketDescriptor());
    if (!excepcion || EsCertificadoAceptado(url, *this))
        return true;
    // The link is aborted, but the digest noted by EsCertificadoAceptado stays for
    // GetAvisoCertificado.
    Cleanup();
    return false;
}

bool ZCZatpBlockingSocket::EsProtocoloSsl(const QUrl& url) { return url.scheme() == QLatin1String("zatps"); }

QString ZCZatpBlockingSocket::GetServidorDeUrl(const QUrl& url)
{
    // User, password and path are left behind. A URL without a port gives -1, which leaves the
    // port out of the result.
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
    const QString clave = ClaveExcepcion(url);
    // A recorded mismatch suspends the exception, which lets AddExcepcionSsl replace the digest.
    return EsProtocoloSsl(url) && ExcepcionesSsl().contains(clave) && GetCertificadosAjenos().Get(clave).isEmpty();
}

bool ZCZatpBlockingSocket::AddExcepcionSsl(const QUrl& url, const QSslCertificate& certificado)
{
    if (!EsProtocoloSsl(url) || EsExcepcionSsl(url))
        return false;
    const QString clave = ClaveExcepcion(url);
    // An empty value means that EsCertificadoAceptado will fill in the digest at the next link.
    ExcepcionesSsl().setValue(clave, certificado.isNull() ? QString() : Huella(certificado));
    GetCertificadosAjenos().Pon(clave, {});
    return true;
}

QString ZCZatpBlockingSocket::GetAvisoCertificado(const QUrl& url)
{
    const QString clave = ClaveExcepcion(url), ahora = GetCertificadosAjenos().Get(clave);
    if (ahora.isEmpty())
        return {};
    // The digests are kept as hexadecimal text, so they go back to bytes first.
    const auto legible = [](const QString& huella) {
        return ZCSslInfo::fingerPrintify(QByteArray::fromHex(huella.toLatin1()));
    };
    return QCoreApplication::translate(
               "ZCZatpBlockingSocket",
               "No es el certificado que aceptó para %1. Puede que alguien se haga pasar por el "
               "servidor, y no se le ha enviado nada. Pregunte al administrador si lo ha "
               "cambiado.\n\nAceptado (SHA-256):\n%2\n\nAhora (SHA-256):\n%3")
        .arg(GetServidorDeUrl(url), legible(ExcepcionesSsl().value(clave).toString()), legible(ahora));
}
