#pragma once

#include "core/values/ZCNetworkAccessManager.h"

#include <QHash>
#include <QPointer>
#include <QSet>
#include <QSslError>

class RedDePagina;

/// The network of the browser. It asks for passwords, and about certificates that cannot be trusted: once for a page,
/// however much the page loads from that host.
class ZCWebNetworkAccessManager : public ZCNetworkAccessManager
{
    Q_OBJECT
public:
    explicit ZCWebNetworkAccessManager(QObject* parent = nullptr);

    /// Another page is about to load: what was answered for the last one is asked anew.
    void OlvidaRespuestas();

protected:
    QNetworkReply* createRequest(Operation, const QNetworkRequest&, QIODevice* datos) override;

private slots:
    void authenticationRequired(QNetworkReply* pReply, QAuthenticator* pAuth);
    void proxyAuthenticationRequired(QNetworkProxy proxy, QAuthenticator* pAuth);
    void sslErrors(QNetworkReply* pReply, QList<QSslError> aError);

private:
    struct Confianza
    {
        QList<QSslError> errores;
        bool seIgnoran;
    };

    bool Pide(const QString& quien, const QString& mensaje, QAuthenticator*);

    QSet<QString> m_rehusadas;             ///< whose password the user does not give
    QHash<QString, Confianza> m_confianza; ///< by host
    QSet<QString> m_sinGarantia;           ///< hosts for whose certificate nobody vouches
    QPointer<RedDePagina> m_dePagina;      ///< the links to them
    bool m_preguntando = false;
};
