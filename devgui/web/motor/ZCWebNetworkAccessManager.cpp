/*
 * Asks the user for passwords and about doubtful certificates while a page loads, and keeps the
 * answers until OlvidaRespuestas is called for the next page. A host's first request goes out over
 * this manager; once sslErrors has noted the host, createRequest sends later requests for it
 * through a RedDePagina, which is given up together with the page. Both kinds of question share
 * m_preguntando, so one never opens over another. A request that comes up meanwhile goes without
 * an answer, and nothing is recorded for it.
 */
#include "devgui/web/motor/ZCWebNetworkAccessManager.h"

#include "devgui/web/PreguntasRed.h"

#include <QAuthenticator>
#include <QNetworkCookieJar>
#include <QNetworkProxy>
#include <QNetworkReply>
#include <QScopedValueRollback>

/// Links that are used for one page. Over one of an earlier page the next would be shown before anybody is asked. They
/// stay while something comes over them, such as a download.
class RedDePagina : public QNetworkAccessManager
{
public:
    using QNetworkAccessManager::QNetworkAccessManager;
    // The public way in to createRequest, which is protected. A reply counts until it is
    // destroyed, not just until it has finished, because deleting a manager takes its replies
    // along.
    QNetworkReply* Pide(Operation operacion, const QNetworkRequest& peticion, QIODevice* datos)
    {
        QNetworkReply* respuesta = createRequest(operacion, peticion, datos);
        ++m_respuestas;
        connect(respuesta, &QObject::destroyed, this, [this] {
            --m_respuestas;
            BorraSiSobra();
        });
        return respuesta;
    }
    void Deja()
    {
        m_dejada = true;
        BorraSiSobra();
    }

private:
    void BorraSiSobra()
    {
        // With two replies alive, Deja deletes nothing; the count falls to 1, then to 0, and only
        // then does the object go.
        if (m_dejada && !m_respuestas)
            deleteLater();
    }

    int m_respuestas = 0;
    bool m_dejada = false;
};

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
    // m_sinGarantia is kept on purpose: a host once noted there must go on using links that end
    // with the page.
    m_rehusadas.clear();
    m_confianza.clear();
    if (m_dePagina)
        m_dePagina->Deja();
    m_dePagina.clear();
}

static QString GetAnfitrion(const QUrl& url)
{
    return url.host() + QLatin1Char(':') + QString::number(url.port(url.scheme() == QLatin1String("https") ? 443 : 80));
}

QNetworkReply* ZCWebNetworkAccessManager::createRequest(Operation operacion, const QNetworkRequest& peticion,
                                                        QIODevice* datos)
{
    if (!m_sinGarantia.contains(GetAnfitrion(peticion.url())))
        return ZCNetworkAccessManager::createRequest(operacion, peticion, datos);
    if (!m_dePagina) {
        m_dePagina = new RedDePagina(this);
        m_dePagina->setProxy(proxy());
        // setCookieJar makes the new manager the parent of the jar. Without putting the old parent
        // back, the jar would be deleted with the links of this page while this manager still uses
        // it.
        QObject* const dueno = cookieJar()->parent();
        m_dePagina->setCookieJar(cookieJar());
        cookieJar()->setParent(dueno); // who sets it would own it
        // Password signals come from the manager that made the reply, so they are passed on.
        // Certificate errors need no connection here, since the get or post that led to
        // createRequest ties the reply to this manager.
        connect(m_dePagina, &QNetworkAccessManager::authenticationRequired, this,
                &ZCWebNetworkAccessManager::authenticationRequired);
        connect(m_dePagina, &QNetworkAccessManager::proxyAuthenticationRequired, this,
                &ZCWebNetworkAccessManager::proxyAuthenticationRequired);
    }
    return m_dePagina->Pide(operacion, peticion, datos);
}

bool ZCWebNetworkAccessManager::Pide(const QString& quien, const QString& mensaje, QAuthenticator* credenciales)
{
    // A refusal is remembered by `quien`, but a question turned away because another is open is
    // not, so it can still be asked later.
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
    // The realm belongs to the key, so declining one area of a host does not silence the question
    // for another. The address is escaped because the message is rich text.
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
    m_sinGarantia.insert(quien);
    // Qt remembers for the connection what was once ignored, and would go on in spite of a later "no".
    const QMetaObject::Connection alto =
        connect(pReply, &QNetworkReply::encrypted, pReply, &QNetworkReply::abort, Qt::DirectConnection);
    const QPointer<QNetworkReply> reply(pReply); // its page may go meanwhile
    auto confianza = m_confianza.constFind(quien);
    // The answer holds only for the same list of errors. If a host was accepted with one error and
    // then reports two, the user is asked again.
    if (confianza == m_confianza.constEnd() || confianza->errores != aError) {
        if (m_preguntando)
            return;
        const QScopedValueRollback<bool> preguntando(m_preguntando, true);
        const bool seIgnoran = PreguntaErroresTls(pReply->url(), aError);
        // The iterator is taken anew from insert, since the hash may have been cleared while the
        // question was open.
        confianza = m_confianza.insert(quien, {aError, seIgnoran});
    }
    if (!reply || !confianza->seIgnoran)
        return;
    // Must come before the errors are ignored, or the accepted connection would be aborted as soon
    // as it is encrypted. On the earlier returns the abort stays in force.
    disconnect(alto);
    reply->ignoreSslErrors(aError); // exactly those that were shown
}

#include "moc_ZCWebNetworkAccessManager.cpp"
