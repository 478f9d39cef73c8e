#pragma once

#include <QDateTime>
#include <QList>
#include <QObject>
#include <QSslCertificate>
#include <QSslCipher>
#include <QSslConfiguration>
#include <QSslError>
#include <QStringList>

#include <memory>

class ZCZatpBlockingSocket;

/// The cipher of a link, for scripts.
class ZSslCipher : public QObject
{
    Q_OBJECT
public:
    explicit ZSslCipher(const QSslCipher& cifra, QObject* padre = nullptr) : QObject(padre), m_cifra(cifra) {}

public slots:
    QString authenticationMethod() const { return m_cifra.authenticationMethod(); }
    QString encryptionMethod() const { return m_cifra.encryptionMethod(); }
    bool isNull() const { return m_cifra.isNull(); }
    QString keyExchangeMethod() const { return m_cifra.keyExchangeMethod(); }
    QString name() const { return m_cifra.name(); }
    QString protocolString() const { return m_cifra.protocolString(); }
    int supportedBits() const { return m_cifra.supportedBits(); }
    int usedBits() const { return m_cifra.usedBits(); }

private:
    const QSslCipher m_cifra;
};

/// A certificate, for scripts.
class ZSslCertificate : public QObject
{
    Q_OBJECT
public:
    explicit ZSslCertificate(const QSslCertificate& certificado, QObject* padre = nullptr)
        : QObject(padre), m_certificado(certificado)
    {
    }

public slots:
    /// Hexadecimal pairs joined by ":". The number is a QCryptographicHash::Algorithm, MD5 by default.
    QString digest(int nAlgorithm) const;
    QString digest() const { return digest(QCryptographicHash::Md5); }
    QDateTime effectiveDate() const { return m_certificado.effectiveDate(); }
    QDateTime expiryDate() const { return m_certificado.expiryDate(); }
    bool isBlacklisted() const { return m_certificado.isBlacklisted(); }
    bool isNull() const { return m_certificado.isNull(); }
    QStringList issuerInfo(QString szAttribute) const { return m_certificado.issuerInfo(szAttribute.toLatin1()); }
    QString serialNumber() const { return QString::fromLatin1(m_certificado.serialNumber().constData()); }
    QStringList subjectInfo(QString szAttribute) const { return m_certificado.subjectInfo(szAttribute.toLatin1()); }
    QString toText() const { return m_certificado.toText(); }
    QString version() const { return QString::fromLatin1(m_certificado.version().constData()); }

private:
    const QSslCertificate m_certificado;
};

/// What the TLS handshake with a server brought: its errors, the cipher, the server's certificates. Nothing changes
/// after `Init`, so that scripts of any thread can read it. What the slots return lives as long as this object.
class ZCSslInfo : public QObject
{
    Q_OBJECT
public:
    ZCSslInfo() = default;
    explicit ZCSslInfo(const ZCZatpBlockingSocket& socket) { Init(socket); }

    void Init(const ZCZatpBlockingSocket&);

    /// Null before `Init`.
    const QSslConfiguration* GetConfiguracion() const { return m_configuracion.get(); }
    const QList<QSslError>& GetErrores() const { return m_errores; }
    /// The server's own; null without a handshake.
    QSslCertificate GetCertificado() const
    {
        return m_configuracion ? m_configuracion->peerCertificate() : QSslCertificate();
    }

    /// For people: that this computer does not know the certificate of that server, and what helps. Empty when it does.
    QString GetAviso(const QString& servidor) const;

    /// The bytes in lower-case hexadecimal, ":" between them.
    static QString fingerPrintify(const QByteArray& bytes) { return QString::fromLatin1(bytes.toHex(':')); }

public slots:
    QStringList sslErrors() const;
    QObject* sessionCipher() const { return m_cifra; }
    int peerCertificateChainCount() const { return m_certificados.size(); }
    /// The server's own certificate is number 0. Null outside the chain.
    QObject* peerCertificateChain(int nCertificate) const { return m_certificados.value(nCertificate); }

private:
    std::unique_ptr<const QSslConfiguration> m_configuracion;
    QList<QSslError> m_errores;
    ZSslCipher* m_cifra = nullptr;
    QList<ZSslCertificate*> m_certificados;
};
