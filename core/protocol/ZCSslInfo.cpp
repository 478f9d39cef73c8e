#include "core/protocol/ZCSslInfo.h"

#include "core/protocol/ZCZatpBlockingSocket.h"

QString ZSslCertificate::digest(int nAlgorithm) const
{
    return ZCSslInfo::fingerPrintify(m_certificado.digest(QCryptographicHash::Algorithm(nAlgorithm)));
}

void ZCSslInfo::Init(const ZCZatpBlockingSocket& socket)
{
    qDeleteAll(m_certificados);
    m_certificados.clear();
    delete m_cifra;

    m_configuracion = std::make_unique<QSslConfiguration>(socket.sslConfiguration());
    m_errores = socket.sslHandshakeErrors();
    m_cifra = new ZSslCipher(m_configuracion->sessionCipher(), this);
    for (const QSslCertificate& certificado : m_configuracion->peerCertificateChain())
        m_certificados << new ZSslCertificate(certificado, this);
}

QStringList ZCSslInfo::sslErrors() const
{
    QStringList textos;
    for (const QSslError& error : m_errores)
        textos << error.errorString();
    return textos;
}
