/*
 * Gives network requests the configured proxy, tells which proxy an address would use, and
 * downloads a URL while a local event loop waits. GetURL takes its request from
 * PeticionDeDescarga, so the redirection rule and the time limit hold for it too. The whole body
 * stays in memory until the transfer has succeeded, and only then goes to the device.
 */
#include "core/values/ZCNetworkAccessManager.h"

#include "core/values/ProxyAjustes.h"

#include <QEventLoop>
#include <QFileDevice>
#include <QNetworkReply>

#include <algorithm>
#include <memory>

/// A server that sends nothing for so long has failed.
static constexpr int msSinDatos = 120000;

ZCNetworkAccessManager::ZCNetworkAccessManager(QObject* parent) : QNetworkAccessManager(parent) { loadSettings(); }

void ZCNetworkAccessManager::loadSettings() { setProxy(GetProxyAjustes()); }

QNetworkRequest ZCNetworkAccessManager::PeticionDeDescarga(const QUrl& url)
{
    QNetworkRequest peticion(url);
    // Redirections from http to https are followed, those from https back to http are not.
    peticion.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::NoLessSafeRedirectPolicy);
    peticion.setTransferTimeout(msSinDatos);
    return peticion;
}

QNetworkProxy ZCNetworkAccessManager::GetProxyHacia(const QUrl& url) const
{
    // DefaultProxy means that none was set here. NoProxy counts as a setting and is returned as it
    // is.
    if (proxy().type() != QNetworkProxy::DefaultProxy)
        return proxy();
    const QList<QNetworkProxy> varios = QNetworkProxyFactory::proxyForQuery(QNetworkProxyQuery(url));
    // Qt takes the first that can do it.
    const bool cifrada = url.scheme() == QLatin1String("https");
    // A caching proxy cannot tunnel an encrypted connection. From a list with a caching proxy and
    // then a SOCKS one, http gets the first and https the second.
    const auto sirve = [cifrada](const QNetworkProxy& uno) {
        return uno.isTransparentProxy() || (!cifrada && uno.type() == QNetworkProxy::HttpCachingProxy);
    };
    const auto suyo = std::find_if(varios.cbegin(), varios.cend(), sirve);
    return suyo != varios.cend() ? *suyo : QNetworkProxy(QNetworkProxy::DefaultProxy);
}

bool ZCNetworkAccessManager::GetURL(const QString& url, QIODevice* destino)
{
    const std::unique_ptr<QNetworkReply> respuesta(get(PeticionDeDescarga(QUrl(url))));
    QEventLoop espera;
    connect(respuesta.get(), &QNetworkReply::finished, &espera, &QEventLoop::quit);
    // The loop also ends when the program does.
    if (!respuesta->isFinished())
        espera.exec(QEventLoop::ExcludeUserInputEvents);
    if (!respuesta->isFinished() || respuesta->error() != QNetworkReply::NoError)
        return false;
    const QByteArray cuerpo = respuesta->readAll();
    // Without a device the call just tells whether the URL could be fetched.
    if (!destino)
        return true;
    // A full disk may show only when the buffer is emptied.
    auto* const fichero = qobject_cast<QFileDevice*>(destino);
    return destino->write(cuerpo) == cuerpo.size() && (!fichero || fichero->flush());
}
