#pragma once

#include <QObject>
#include <QSet>

#include <memory>

class QIODevice;
class QScriptEngine;
class QScriptValue;
class ZCNetworkAccessManager;
class ZNetProxy;
class ZNetReceiver;
class ZNetRequest;

/// The network manager that scripts share with the program. The program makes it and says so; without one scripts have
/// no network.
///
/// A request is sent when there is a request and a receiver that waits for nothing yet; what comes goes to the
/// receiver. Only scripts on the manager's own thread, that of the user interface, can send.
class ZNetAccessManager : public QObject
{
    Q_OBJECT
public:
    explicit ZNetAccessManager(QObject* padre = nullptr);

    ZCNetworkAccessManager* GetManager() const { return m_manager; }

public slots:
    int networkAccessible() const;
    void setNetworkAccessible(int na);
    void getProxy(ZNetProxy* pNetProxy) const;
    void setProxy(const ZNetProxy* pNetProxy);

    bool get(ZNetRequest* pRequest, ZNetReceiver* pReceiver);
    bool head(ZNetRequest* pRequest, ZNetReceiver* pReceiver);
    bool deleteResource(ZNetRequest* pRequest, ZNetReceiver* pReceiver);
    bool post(ZNetRequest* pRequest, const QByteArray& baData, ZNetReceiver* pReceiver);
    bool put(ZNetRequest* pRequest, const QByteArray& baData, ZNetReceiver* pReceiver);
    bool sendCustomRequest(ZNetRequest* pRequest, const QString& szVerb, ZNetReceiver* pReceiver);
    /// The body: bytes, or the path of a file
    bool sendCustomRequest(ZNetRequest* pRequest, const QString& szVerb, const QScriptValue& data,
                           ZNetReceiver* pReceiver);

private:
    bool PuedeEnviar(const ZNetRequest*, const ZNetReceiver*) const;
    template<class F>
    bool Envia(ZNetRequest*, ZNetReceiver*, F envia);
    /// What changes something out there.
    template<class F>
    bool EnviaUnaVez(ZNetRequest*, std::unique_ptr<QIODevice> cuerpo, ZNetReceiver*, F envia);
    bool EnviaCon(ZNetRequest*, const QString& verbo, std::unique_ptr<QIODevice> cuerpo, ZNetReceiver*);

    ZCNetworkAccessManager* m_manager;
    /// Who has asked for a password, which Qt tells again by itself; the empty name is a proxy's.
    QSet<QString> m_conPassword;
};

/// Not owned. A manager that is destroyed is forgotten.
void SetNetAccessManagerForJavaScript(ZNetAccessManager*);
/// Null when there is none.
ZNetAccessManager* GetNetAccessManagerForJavaScript();

/// Gives an engine the classes of the network and, when there is a manager, theNetAccessManager.
void registerNetApi(QScriptEngine*);
