/*
 * Passes a proxy type on only if its number is one of Qt's, 0 to 5; any other leaves the type
 * unchanged.
 */
#include "core/script/net/ZNetProxy.h"

#include "core/script/RegistraClaseScript.h"

void ZNetProxy::setType(int type)
{
    if (type >= DefaultProxy && type <= FtpCachingProxy)
        m_proxy.setType(QNetworkProxy::ProxyType(type));
}

void registerZNetProxyClass(QScriptEngine* motor) { RegistraClaseScript<ZNetProxy>(motor, "ZNetProxy"); }

#include "moc_ZNetProxy.cpp"
