/*
 * Wraps one QNetworkProxy so that a script can read and change it field by field. The slots work
 * directly on that value, while C++ code fills it through setQtProxy and takes it back through
 * GetProxy.
 */
#pragma once

#include <QNetworkProxy>
#include <QObject>

class QScriptEngine;

/// A proxy in the hands of a script, to be read from theNetAccessManager and given to it.
class ZNetProxy : public QObject
{
    Q_OBJECT
public:
    /// As Qt numbers them.
    enum ProxyType : int { DefaultProxy, Socks5Proxy, NoProxy, HttpProxy, HttpCachingProxy, FtpCachingProxy };
    Q_ENUM(ProxyType)
    enum Capabilities : int {
        // Each is a bit of its own, so they add up: tunnelling with host name lookup is 1 + 16 =
        // 17.
        TunnelingCapability = 1,
        ListeningCapability = 2,
        UdpTunnelingCapability = 4,
        CachingCapability = 8,
        HostNameLookupCapability = 16
    };
    Q_ENUM(Capabilities)

    const QNetworkProxy& GetProxy() const { return m_proxy; }
    // A copy: what the script changes here does not reach the proxy it came from.
    void setQtProxy(const QNetworkProxy& proxy) { m_proxy = proxy; }

public slots:
    int type() const { return m_proxy.type(); }
    void setType(int type);
    QString hostName() const { return m_proxy.hostName(); }
    void setHostName(const QString& szHostName) { m_proxy.setHostName(szHostName); }
    ushort port() const { return m_proxy.port(); }
    void setPort(ushort nPort) { m_proxy.setPort(nPort); }
    QString user() const { return m_proxy.user(); }
    void setUser(const QString& szUser) { m_proxy.setUser(szUser); }
    QString password() const { return m_proxy.password(); }
    void setPassword(const QString& szPassword) { m_proxy.setPassword(szPassword); }
    int capabilities() const { return int(m_proxy.capabilities()); }
    // Replaces the whole set; to add one, combine it with what capabilities returns.
    void setCapabilities(int cap) { m_proxy.setCapabilities(QNetworkProxy::Capabilities(QFlag(cap))); }
    bool isCachingProxy() const { return m_proxy.isCachingProxy(); }
    bool isTransparentProxy() const { return m_proxy.isTransparentProxy(); }

private:
    QNetworkProxy m_proxy;
};

void registerZNetProxyClass(QScriptEngine*);
