/*
 * Answers what Qt's network manager asks during a request: credentials for a site or proxy, and
 * TLS errors. Both kinds of credentials go through Pide, which keeps refusals, while sslErrors
 * keeps the answer with its list of errors; OlvidaRespuestas clears both. m_preguntando is shared,
 * so that only one question is open at a time.
 */
#include "devgui/web/ZCWebNetworkAccessManager.h"

#include "devgui/web/PreguntasRed.h"

#include <QAuthenticator>
#include <QNetworkProxy>
#include <QNetworkReply>
#include <QPointer>
#include <QScopedValueRollback>

ZCWebNetworkAccessManager::ZCWebNetworkAccessManager(QObject* parent) : ZCNetworkAccessManager(parent)
{
    connect(this, &QNetworkAccessManager::authenticationRequired, this,
            &ZCWebNetworkAccessManager::authenticationRequired);
    connect(this, &QNetworkAccessManager::proxyAuthenticationRequired, this,
            &ZCWebNetworkAccessManager::proxyAuthenticationRequired);
    connect(this, &QNetworkAccessManager::sslErrors, this, &ZCWebNetworkAccessManager::sslErrors);
}

void ZCWebNetworkAccessManager::OlvidaRespuestas()
{
    m_rehusadas.clear();
    m_confianza.clear();
}

static QString GetAnfitrion(const QUrl& url)
{
    // Without a port in the address, https gives "servidor:443" and the rest "servidor:80", so
    // services on other ports of a host are answered for separately.
    return url.host() + QLatin1Char(':') + QString::number(url.port(url.scheme() == QLatin1String("https") ? 443 : 80));
}

bool ZCWebNetworkAccessManager::Pide(const QString& quien, const QString& mensaje, QAuthenticator* credenciales)
{
    // A request that comes while a question is open goes without credentials, but is not noted as
    // refused.
    if (m_rehusadas.contains(quien) || m_preguntando)
        return false;
    const QScopedValueRollback<bool> preguntando(m_preguntando, true);
    if (PreguntaCredenciales(mensaje, credenciales))
        return true;
    m_rehusadas.insert(quien);
    return false;
}

void ZCWebNetworkAccessManager::authenticationRequired(QNetworkReply* pReply, QAuthenticator* pAuth)
{
    const QString url = pReply->url().toDisplayString().toHtmlEscaped();
    Pide(GetAnfitrion(pReply->url()) + pAuth->realm(),
         tr("<qt>Introducir usuario y contraseña para \"%1\" at %2</qt>").arg(url, url), pAuth);
}

void ZCWebNetworkAccessManager::proxyAuthenticationRequired(QNetworkProxy proxy, QAuthenticator* pAuth)
{
    Pide(QLatin1String("proxy ") + proxy.hostName(),
         tr("<qt>Conexión a proxy \"%1\" usando:</qt>").arg(proxy.hostName().toHtmlEscaped()), pAuth);
}

void ZCWebNetworkAccessManager::sslErrors(QNetworkReply* pReply, QList<QSslError> aError)
{
    const QString quien = GetAnfitrion(pReply->url());
    // Qt remembers for the connection what was once ignored, and would go on in spite of a later "no".
    const QMetaObject::Connection alto =
        connect(pReply, &QNetworkReply::encrypted, pReply, &QNetworkReply::abort, Qt::DirectConnection);
    const QPointer<QNetworkReply> reply(pReply); // its page may go meanwhile
    auto confianza = m_confianza.constFind(quien);
    // Other errors than those answered for, or the same in another order, are asked about again.
    if (confianza == m_confianza.constEnd() || confianza->errores != aError) {
        // The connection "alto" stays in place here, so the reply is aborted if it gets encrypted
        // all the same.
        if (m_preguntando)
            return;
        const QScopedValueRollback<bool> preguntando(m_preguntando, true);
        const bool seIgnoran = PreguntaErroresTls(pReply->url(), aError);
        // A "no" is kept too. The iterator is taken anew because the table may have changed while
        // the question was open.
        confianza = m_confianza.insert(quien, {aError, seIgnoran});
    }
    if (!reply || !confianza->seIgnoran)
        return;
    disconnect(alto);
    reply->ignoreSslErrors(aError); // exactly those that were shown
}

#include "moc_ZCWebNetworkAccessManager.cpp"
