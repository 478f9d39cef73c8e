#include "core/values/AlmacenSecretos.h"

#include <qt5keychain/keychain.h>

#include <QCoreApplication>
#include <QEventLoop>
#include <QThread>
#include <QTimer>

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
    QKeychain::Error Ejecuta(const QString& nombre, Prepara prepara, Recoge recoge)
    {
        auto error = QKeychain::OtherError;
        QMetaObject::invokeMethod(
            &m_contexto,
            [&] {
                QEventLoop espera;
                auto* const trabajo = new Trabajo(QStringLiteral("Zintra"));
                trabajo->setKey(QCoreApplication::applicationName() + QLatin1Char('/') + nombre);
                prepara(*trabajo);
                QObject::connect(trabajo, &QKeychain::Job::finished, &espera, [&] {
                    error = trabajo->error();
                    recoge(*trabajo);
                    espera.quit();
                });
                QTimer::singleShot(msEsperaAlmacen, &espera, &QEventLoop::quit);
                trabajo->start();
                espera.exec();
            },
            Qt::BlockingQueuedConnection);
        return error;
    }

private:
    QObject m_contexto;
};

HiloAlmacen& Almacen()
{
    static HiloAlmacen hilo;
    return hilo;
}

} // namespace

bool LeeSecreto(const QString& nombre, QString& valor)
{
    return Almacen().Ejecuta<QKeychain::ReadPasswordJob>(
               nombre, [](auto&) {}, [&](const QKeychain::ReadPasswordJob& trabajo) { valor = trabajo.textData(); }) ==
           QKeychain::NoError;
}

bool GuardaSecreto(const QString& nombre, const QString& valor)
{
    return Almacen().Ejecuta<QKeychain::WritePasswordJob>(
               nombre, [&](auto& trabajo) { trabajo.setTextData(valor); }, [](auto&) {}) == QKeychain::NoError;
}
