/*
 * Sends the network requests of scripts through the program's own manager. Every send passes
 * through Envia, which checks it, makes the reply and hands it to the receiver; a returned true
 * means that the request went out, not that it succeeded. Requests with a body take the longer way
 * through EnviaUnaVez, which picks how the body is held according to whether a password is likely
 * to be asked for. The program must set the manager before registerNetApi runs on an engine,
 * because that is when the engine gets it.
 */
#include "core/script/ZNetAccessManager.h"

#include "core/script/RegistraClaseScript.h"
#include "core/script/files/FicherosScript.h"
#include "core/script/net/CabecerasHttp.h"
#include "core/script/net/CuerpoDeUnaVez.h"
#include "core/script/net/ZNetProxy.h"
#include "core/script/net/ZNetReceiver.h"
#include "core/script/net/ZNetReply.h"
#include "core/script/net/ZNetRequest.h"
#include "core/script/types/ZUrlClass.h"
#include "core/values/ZCNetworkAccessManager.h"

#include <QFile>
#include <QNetworkReply>
#include <QPointer>
#include <QThread>

// Shared by all engines. Setting it later does not change the globals of an engine that is already
// registered.
static QPointer<ZNetAccessManager> g_managerDeScripts;

ZNetAccessManager::ZNetAccessManager(QObject* padre) : QObject(padre), m_manager(new ZCNetworkAccessManager(this))
{
    // Remembered by host alone, without port or path, and not taken out again. EnviaUnaVez reads
    // it before each send.
    connect(m_manager, &QNetworkAccessManager::authenticationRequired, this,
            [this](const QNetworkReply* respuesta) { m_conPassword.insert(respuesta->url().host()); });
    // Once a proxy has asked, every later body is sent as one that may be needed twice, whatever
    // its host.
    connect(m_manager, &QNetworkAccessManager::proxyAuthenticationRequired, this,
            [this] { m_conPassword.insert(QString()); });
}

QT_WARNING_PUSH
QT_WARNING_DISABLE_DEPRECATED
int ZNetAccessManager::networkAccessible() const { return m_manager->networkAccessible(); }

void ZNetAccessManager::setNetworkAccessible(int na)
{
    // Qt's values run from -1, unknown, to 1, accessible. A 2 from a script is ignored rather than
    // cast to a value that does not exist.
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
    // The null tests come first because the rest uses both pointers. The thread matters because
    // the manager and its replies belong to the one it lives on.
    if (!peticion || !receptor || receptor->EstaOcupado() || QThread::currentThread() != thread())
        return false;
    const QUrl url = peticion->url();
    // A URL can name a local file, which then has to pass PuedeTocar like any path that a script
    // gives.
    return !url.isLocalFile() || PuedeTocar(url.toLocalFile());
}

// The function is called only after the checks, so a refused request creates no reply and leaves
// the receiver as it was.
template<class F>
bool ZNetAccessManager::Envia(ZNetRequest* peticion, ZNetReceiver* receptor, F envia)
{
    if (!PuedeEnviar(peticion, receptor))
        return false;
    receptor->Recibe(envia(peticion->GetPeticion()));
    return true;
}

template<class F>
bool ZNetAccessManager::EnviaUnaVez(ZNetRequest* peticion, std::unique_ptr<QIODevice> cuerpo, ZNetReceiver* receptor,
                                    F envia)
{
    return Envia(peticion, receptor, [&](const QNetworkRequest& p) {
        AnotaSi(true);
        // Qt has to send it again when it is asked for a password, and does not say so when it knows that.
        const bool sabe = !p.url().userName().isEmpty() || !m_manager->GetProxyHacia(p.url()).user().isEmpty() ||
                          m_conPassword.contains(QString()) || m_conPassword.contains(p.url().host());
        if (sabe) {
            // Qt does not take ownership of a body, which must outlive the sending. With the
            // receiver as parent it does, and is deleted with it at the latest.
            cuerpo->setParent(receptor);
            return envia(p, cuerpo.release());
        }
        // Here no password is known to be needed. The wrapper takes the body over, and can be told
        // of the reply only once the send has returned it.
        auto* const suyo = new CuerpoDeUnaVez(std::move(cuerpo), receptor);
        QNetworkReply* const respuesta = envia(p, suyo);
        suyo->Atiende(*m_manager, respuesta);
        return respuesta;
    });
}

bool ZNetAccessManager::get(ZNetRequest* pRequest, ZNetReceiver* pReceiver)
{
    return Envia(pRequest, pReceiver, [this](const QNetworkRequest& p) { return m_manager->get(p); });
}

bool ZNetAccessManager::head(ZNetRequest* pRequest, ZNetReceiver* pReceiver)
{
    return Envia(pRequest, pReceiver, [this](const QNetworkRequest& p) { return m_manager->head(p); });
}

bool ZNetAccessManager::deleteResource(ZNetRequest* pRequest, ZNetReceiver* pReceiver)
{
    // Goes as a custom request with an empty body, and so through EnviaUnaVez, instead of through
    // Qt's own deleteResource.
    return EnviaCon(pRequest, QStringLiteral("DELETE"), EnMemoria({}), pReceiver);
}

bool ZNetAccessManager::post(ZNetRequest* pRequest, const QByteArray& baData, ZNetReceiver* pReceiver)
{
    return EnviaUnaVez(pRequest, EnMemoria(baData), pReceiver,
                       [this](const QNetworkRequest& p, QIODevice* cuerpo) { return m_manager->post(p, cuerpo); });
}

bool ZNetAccessManager::put(ZNetRequest* pRequest, const QByteArray& baData, ZNetReceiver* pReceiver)
{
    return EnviaUnaVez(pRequest, EnMemoria(baData), pReceiver,
                       [this](const QNetworkRequest& p, QIODevice* cuerpo) { return m_manager->put(p, cuerpo); });
}

bool ZNetAccessManager::EnviaCon(ZNetRequest* peticion, const QString& verbo, std::unique_ptr<QIODevice> cuerpo,
                                 ZNetReceiver* receptor)
{
    const QByteArray metodo = verbo.toLatin1();
    // The verb stands in the request line, where a space ends it: "MY VERB" is refused before
    // anything is sent. The body is then freed with its unique_ptr.
    return CabeEnCabecera(metodo) && !metodo.contains(' ') &&
           EnviaUnaVez(peticion, std::move(cuerpo), receptor, [&](const QNetworkRequest& p, QIODevice* suyo) {
               return m_manager->sendCustomRequest(p, metodo, suyo);
           });
}

bool ZNetAccessManager::sendCustomRequest(ZNetRequest* pRequest, const QString& szVerb, ZNetReceiver* pReceiver)
{
    return EnviaCon(pRequest, szVerb, EnMemoria({}), pReceiver);
}

bool ZNetAccessManager::sendCustomRequest(ZNetRequest* pRequest, const QString& szVerb, const QScriptValue& data,
                                          ZNetReceiver* pReceiver)
{
    // Envia checks this again, but asking here keeps a refused request from opening the file.
    if (!PuedeEnviar(pRequest, pReceiver))
        return false;
    // A string is taken as a path, never as text to send; anything else is converted to bytes.
    if (!data.isString())
        return EnviaCon(pRequest, szVerb, EnMemoria(qscriptvalue_cast<QByteArray>(data)), pReceiver);
    const QString ruta = data.toString();
    auto fichero = std::make_unique<QFile>(ruta);
    // The order counts: the path is checked before the file is opened, and the file is handed over
    // only if it opened.
    return PuedeTocar(ruta) && fichero->open(QIODevice::ReadOnly) &&
           EnviaCon(pRequest, szVerb, std::move(fichero), pReceiver);
}

void SetNetAccessManagerForJavaScript(ZNetAccessManager* manager) { g_managerDeScripts = manager; }

ZNetAccessManager* GetNetAccessManagerForJavaScript() { return g_managerDeScripts; }

/// A class that others make.
template<class T>
static void RegistraSinNuevo(QScriptEngine* motor, const char* nombre)
{
    // Makes the pointer type known by name to Qt's meta-type system, which slots called from
    // scripts need for their arguments.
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
    // The classes above are there even so; only the two globals below are left out.
    if (!manager)
        return;
    motor->globalObject().setProperty(QStringLiteral("theNetAccessManager"), ObjetoAjenoScript(motor, manager));
    motor->globalObject().setProperty(QStringLiteral("ZNetAccessManager"),
                                      motor->newQMetaObject(manager->metaObject()));
}

#include "moc_ZNetAccessManager.cpp"
