/*
 * Builds the program's proxy from QSettings, which is read again on every call, while the password
 * is looked up once and then kept in memory. Reading and setting the password share that one copy
 * behind one mutex, so a password just set is what the next proxy gets.
 */
#include "core/values/ProxyAjustes.h"

#include "core/values/AlmacenSecretos.h"

#include <QSettings>

#include <mutex>
#include <optional>

namespace {

const QString secretoProxy = QStringLiteral("proxy/password");
std::mutex g_mutexPassword;
std::optional<QString> g_password; ///< what the store holds, or what it could not take

QString GetPasswordProxy(const QSettings& ajustes)
{
    const std::lock_guard cerrojo(g_mutexPassword);
    // An empty password that was found counts as known too, so the store is not asked again.
    if (!g_password) {
        QString leida;
        const bool hay = LeeSecreto(secretoProxy, leida);
        // Earlier versions kept it in the settings.
        g_password = hay ? leida : ajustes.value(QStringLiteral("password")).toString();
    }
    return *g_password;
}

} // namespace

QNetworkProxy GetProxyAjustes()
{
    QSettings ajustes;
    ajustes.beginGroup(QStringLiteral("proxy"));
    QNetworkProxy proxy(QNetworkProxy::DefaultProxy);
    if (!ajustes.value(QStringLiteral("enabled"), false).toBool())
        return proxy;
    proxy.setType(ajustes.value(QStringLiteral("type"), 0).toInt() == 0 ? QNetworkProxy::Socks5Proxy
                                                                        : QNetworkProxy::HttpProxy);
    proxy.setHostName(ajustes.value(QStringLiteral("hostName")).toString());
    proxy.setPort(quint16(ajustes.value(QStringLiteral("port"), 1080).toInt()));
    proxy.setUser(ajustes.value(QStringLiteral("userName")).toString());
    if (!proxy.user().isEmpty())
        proxy.setPassword(GetPasswordProxy(ajustes));
    return proxy;
}

bool SetPasswordProxy(const QString& password)
{
    const std::lock_guard cerrojo(g_mutexPassword);
    // Comes before the store is tried: the new password serves this run even when GuardaSecreto
    // fails.
    g_password = password;
    QSettings().remove(QStringLiteral("proxy/password"));
    return GuardaSecreto(secretoProxy, password);
}
