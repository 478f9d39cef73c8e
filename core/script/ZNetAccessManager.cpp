#include "core/script/ZNetAccessManager.h"

#include "core/script/RegistraClaseScript.h"
#include "core/script/files/FicherosScript.h"
#include "core/script/net/CabecerasHttp.h"
#include "core/script/net/ZNetProxy.h"
#include "core/script/net/ZNetReceiver.h"
#include "core/script/net/ZNetReply.h"
#include "core/script/net/ZNetRequest.h"
#include "core/script/types/ZUrlClass.h"
#include "core/values/ZCNetworkAccessManager.h"

#include <QBuffer>
#include <QFile>
#include <QPointer>
#include <QThread>

static QPointer<ZNetAccessManager> g_managerDeScripts;

ZNetAccessManager::ZNetAccessManager(QObject* padre) : QObject(padre), m_manager(new ZCNetworkAccessManager(this)) {}

QT_WARNING_PUSH
QT_WARNING_DISABLE_DEPRECATED
int ZNetAccessManager::networkAccessible() const { return m_manager->networkAccessible(); }

void ZNetAccessManager::setNetworkAccessible(int na)
{
    if (na >= QNetworkAccessManager::UnknownAccessibility && na <= QNetworkAccessManager::Accessible)
        m_manager->setNetworkAccessible(QNetworkAccessManager::NetworkAccessibility(na));
}
QT_WARNING_POP

void ZNetAccessManager::getProxy(ZNetProxy* pNetProxy) const
{
    if (pNetProxy)
        pNetProxy->setQtProxy(m_manager->proxy());
}

void ZNetAccessManager::setProxy(const ZNetProxy* pNetProxy)
{
    if (pNetProxy)
        m_manager->setProxy(pNetProxy->GetProxy());
}

// Requests

bool ZNetAccessManager::PuedeEnviar(const ZNetRequest* peticion, const ZNetReceiver* receptor) const
{
    if (!peticion || !receptor || receptor->EstaOcupado() || QThread::currentThread() != thread())
        return false;
    const QUrl url = peticion->url();
    return !url.isLocalFile() || PuedeTocar(url.toLocalFile());
}

template<class F>
bool ZNetAccessManager::Envia(ZNetRequest* peticion, ZNetReceiver* receptor, bool soloLee, F envia)
{
    if (!PuedeEnviar(peticion, receptor))
        return false;
    AnotaSi(!soloLee);
    receptor->Recibe(envia(peticion->GetPeticion()));
    return true;
}

bool ZNetAccessManager::get(ZNetRequest* pRequest, ZNetReceiver* pReceiver)
{
    return Envia(pRequest, pReceiver, true, [this](const QNetworkRequest& p) { return m_manager->get(p); });
}

bool ZNetAccessManager::head(ZNetRequest* pRequest, ZNetReceiver* pReceiver)
{
    return Envia(pRequest, pReceiver, true, [this](const QNetworkRequest& p) { return m_manager->head(p); });
}

bool ZNetAccessManager::deleteResource(ZNetRequest* pRequest, ZNetReceiver* pReceiver)
{
    return Envia(pRequest, pReceiver, false, [this](const QNetworkRequest& p) { return m_manager->deleteResource(p); });
}

bool ZNetAccessManager::post(ZNetRequest* pRequest, const QByteArray& baData, ZNetReceiver* pReceiver)
{
    return Envia(pRequest, pReceiver, false, [&](const QNetworkRequest& p) { return m_manager->post(p, baData); });
}

bool ZNetAccessManager::put(ZNetRequest* pRequest, const QByteArray& baData, ZNetReceiver* pReceiver)
{
    return Envia(pRequest, pReceiver, false, [&](const QNetworkRequest& p) { return m_manager->put(p, baData); });
}

bool ZNetAccessManager::EnviaCon(ZNetRequest* peticion, const QString& verbo, QIODevice* cuerpo, ZNetReceiver* receptor)
{
    const QByteArray metodo = verbo.toLatin1();
    return CabeEnCabecera(metodo) && !metodo.contains(' ') &&
           Envia(peticion, receptor, false,
                 [&](const QNetworkRequest& p) { return m_manager->sendCustomRequest(p, metodo, cuerpo); });
}

bool ZNetAccessManager::sendCustomRequest(ZNetRequest* pRequest, const QString& szVerb, ZNetReceiver* pReceiver)
{
    return EnviaCon(pRequest, szVerb, nullptr, pReceiver);
}

bool ZNetAccessManager::sendCustomRequest(ZNetRequest* pRequest, const QString& szVerb, const QScriptValue& data,
                                          ZNetReceiver* pReceiver)
{
    if (!PuedeEnviar(pRequest, pReceiver))
        return false;
    std::unique_ptr<QIODevice> cuerpo;
    if (data.isString()) {
        const QString ruta = data.toString();
        cuerpo = std::make_unique<QFile>(ruta);
        if (!PuedeTocar(ruta) || !cuerpo->open(QIODevice::ReadOnly))
            return false;
    } else {
        auto memoria = std::make_unique<QBuffer>();
        memoria->setData(qscriptvalue_cast<QByteArray>(data));
        memoria->open(QIODevice::ReadOnly);
        cuerpo = std::move(memoria);
    }
    cuerpo->setParent(pReceiver);
    return EnviaCon(pRequest, szVerb, cuerpo.release(), pReceiver);
}

void SetNetAccessManagerForJavaScript(ZNetAccessManager* manager) { g_managerDeScripts = manager; }

ZNetAccessManager* GetNetAccessManagerForJavaScript() { return g_managerDeScripts; }

/// A class that others make.
template<class T>
static void RegistraSinNuevo(QScriptEngine* motor, const char* nombre)
{
    qRegisterMetaType<T*>();
    motor->globalObject().setProperty(QLatin1String(nombre), motor->newQMetaObject(&T::staticMetaObject));
}

void registerNetApi(QScriptEngine* motor)
{
    registerZUrlClass(motor);
    registerZNetProxyClass(motor);
    registerZNetRequestClass(motor);
    RegistraSinNuevo<ZNetReply>(motor, "ZNetReply");
    RegistraSinNuevo<ZNetReceiver>(motor, "ZNetReceiver");
    const ZNetAccessManager* manager = GetNetAccessManagerForJavaScript();
    if (!manager)
        return;
    motor->globalObject().setProperty(QStringLiteral("theNetAccessManager"), ObjetoAjenoScript(motor, manager));
    motor->globalObject().setProperty(QStringLiteral("ZNetAccessManager"),
                                      motor->newQMetaObject(manager->metaObject()));
}

#include "moc_ZNetAccessManager.cpp"
