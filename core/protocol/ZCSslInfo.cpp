/*
 * Takes a snapshot of a socket's TLS state and wraps its cipher and certificates in objects that
 * scripts can query. `Init` fills everything, and the other methods only read it.
 */
#include "core/protocol/ZCSslInfo.h"

#include "core/protocol/ZCZatpBlockingSocket.h"

#include <QCoreApplication>

QString ZSslCertificate::digest(int nAlgorithm) const
{
    // An MD5 digest of 16 bytes becomes 32 digits and 15 colons, 47 characters.
    return ZCSslInfo::fingerPrintify(m_certificado.digest(QCryptographicHash::Algorithm(nAlgorithm)));
}

void ZCSslInfo::Init(const ZCZatpBlockingSocket& socket)
{
    // A repeated `Init` destroys the earlier wrappers, so pointers already handed out by the slots
    // end here.
    qDeleteAll(m_certificados);
    m_certificados.clear();
    delete m_cifra;

    m_configuracion = std::make_unique<QSslConfiguration>(socket.sslConfiguration());
    m_errores = socket.sslHandshakeErrors();
    // The wrappers are children of this object and are destroyed with it.
    m_cifra = new ZSslCipher(m_configuracion->sessionCipher(), this);
    for (const QSslCertificate& certificado : m_configuracion->peerCertificateChain())
        m_certificados << new ZSslCertificate(certificado, this);
}

QString ZCSslInfo::GetAviso(const QString& servidor) const
{
    // Only the first handshake error is named; `sslErrors` gives the whole list.
    return m_errores.isEmpty()
               ? QString()
               : QCoreApplication::translate("ErroresZatp",
                                             "Este equipo no conoce el certificado de %1 (%2). Si es el suyo, póngalo "
                                             "entre los que conoce, con update-ca-certificates.")
                     .arg(servidor, m_errores.first().errorString());
}

QStringList ZCSslInfo::sslErrors() const
{
    QStringList textos;
    for (const QSslError& error : m_errores)
        textos << error.errorString();
    return textos;
}
