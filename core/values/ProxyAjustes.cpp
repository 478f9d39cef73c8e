#include "core/values/ProxyAjustes.h"

#include <qt5keychain/keychain.h>

#include <QCoreApplication>
#include <QEventLoop>
#include <QSettings>
#include <QThread>
#include <QTimer>

#include <mutex>
#include <optional>

namespace {

/// The user may have to unlock the store first.
constexpr int msEsperaAlmacen = 30000;

/// The credential store answers through an event loop and from one thread only, so it has a thread of its own.
class HiloAlmacen : public QThread
{
public:
    HiloAlmacen()
    {
        m_contexto.moveToThread(this);
        start();
    }
    ~HiloAlmacen() override
    {
        quit();
        wait();
    }

    /// Runs a job to its end. Without an answer in time its error is `OtherError`.
    template<typename Trabajo, typename Prepara, typename Recoge>
    QKeychain::Error Ejecuta(Prepara prepara, Recoge recoge)
    {
        auto nError = QKeychain::OtherError;
        QMetaObject::invokeMethod(
            &m_contexto,
            [&] {
                QEventLoop espera;
                auto* const trabajo = new Trabajo(QStringLiteral("Zintra"));
                trabajo->setKey(QCoreApplication::applicationName() + QLatin1String("/proxy/password"));
                prepara(*trabajo);
                QObject::connect(trabajo, &QKeychain::Job::finished, &espera, [&] {
                    nError = trabajo->error();
                    recoge(*trabajo);
                    espera.quit();
                });
                QTimer::singleShot(msEsperaAlmacen, &espera, &QEventLoop::quit);
                trabajo->start();
                espera.exec();
            },
            Qt::BlockingQueuedConnection);
        return nError;
    }

private:
    QObject m_contexto;
};

std::mutex g_mutexPassword;
std::optional<QString> g_szPassword; ///< what the store holds, or what it could not take

HiloAlmacen& Almacen()
{
    static HiloAlmacen hilo;
    return hilo;
}

QString GetPasswordProxy(const QSettings& ajustes)
{
    const std::lock_guard cerrojo(g_mutexPassword);
    if (!g_szPassword) {
        QString leida;
        const auto error = Almacen().Ejecuta<QKeychain::ReadPasswordJob>(
            [](auto&) {}, [&](const QKeychain::ReadPasswordJob& trabajo) { leida = trabajo.textData(); });
        // Earlier versions kept it in the settings.
        g_szPassword = error == QKeychain::NoError ? leida : ajustes.value(QStringLiteral("password")).toString();
    }
    return *g_szPassword;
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
    g_szPassword = password;
    QSettings().remove(QStringLiteral("proxy/password"));
    return Almacen().Ejecuta<QKeychain::WritePasswordJob>([&](auto& trabajo) { trabajo.setTextData(password); },
                                                          [](auto&) {}) == QKeychain::NoError;
}
