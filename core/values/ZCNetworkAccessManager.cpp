#include "core/values/ZCNetworkAccessManager.h"

#include "core/values/ProxyAjustes.h"

#include <QEventLoop>
#include <QFileDevice>
#include <QNetworkReply>

#include <memory>

/// A server that sends nothing for so long has failed.
static constexpr int nMsSinDatos = 120000;

ZCNetworkAccessManager::ZCNetworkAccessManager(QObject* pParent) : QNetworkAccessManager(pParent) { loadSettings(); }

void ZCNetworkAccessManager::loadSettings() { setProxy(GetProxyAjustes()); }

bool ZCNetworkAccessManager::GetURL(const QString& szURL, QIODevice* pDestino)
{
    QNetworkRequest peticion{QUrl(szURL)};
    peticion.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::NoLessSafeRedirectPolicy);
    peticion.setTransferTimeout(nMsSinDatos);

    const std::unique_ptr<QNetworkReply> pRespuesta(get(peticion));
    QEventLoop espera;
    connect(pRespuesta.get(), &QNetworkReply::finished, &espera, &QEventLoop::quit);
    // The loop also ends when the program does.
    if (!pRespuesta->isFinished())
        espera.exec(QEventLoop::ExcludeUserInputEvents);
    if (!pRespuesta->isFinished() || pRespuesta->error() != QNetworkReply::NoError)
        return false;
    const QByteArray cuerpo = pRespuesta->readAll();
    if (!pDestino)
        return true;
    // A full disk may show only when the buffer is emptied.
    auto* const pFichero = qobject_cast<QFileDevice*>(pDestino);
    return pDestino->write(cuerpo) == cuerpo.size() && (!pFichero || pFichero->flush());
}
