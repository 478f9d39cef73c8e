#include "server/ZCDiario.h"

#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QHash>

#include <chrono>
#include <mutex>
#include <unistd.h>

constexpr int salidasDelDiario =
    ZCGestorMensajes::Salida1 | ZCGestorMensajes::Salida2 | ZCGestorMensajes::SalidaErrores;

/// In one write, so that no thread tears the line of another. What strangers have sent cannot begin a line of its own.
static void EscribeYa(const QString& texto)
{
    QString linea = texto.simplified();
    for (QChar& letra : linea)
        if (letra.category() == QChar::Other_Control)
            letra = QLatin1Char('?');
    const QByteArray bytes =
        (QDateTime::currentDateTime().toString(QStringLiteral("yyyy-MM-dd HH:mm:ss ")) + linea + QLatin1Char('\n'))
            .toUtf8();
    if (::write(STDERR_FILENO, bytes.constData(), size_t(bytes.size())) < 0)
        return; // there is nobody left to tell it
}

namespace {
/// What has been written within the last minute, and how often. A full disk says the same thousands of times.
class Repetidas
{
public:
    bool Escribe(const QString& texto)
    {
        constexpr int maximo = 10, distintas = 1000;
        const std::lock_guard<std::mutex> cierre(m_mutex);
        if (m_veces.size() >= distintas && !m_veces.contains(texto))
            return true;
        Veces& suyas = m_veces[texto];
        if (!suyas.cuantas)
            suyas.desde = Reloj::now();
        if (++suyas.cuantas <= maximo)
            return true;
        ++suyas.calladas;
        return false;
    }
    /// Those whose minute is over are told, and begin anew.
    void Cuenta(bool todas)
    {
        QStringList lineas;
        {
            const std::lock_guard<std::mutex> cierre(m_mutex);
            for (auto it = m_veces.begin(); it != m_veces.end();) {
                if (!todas && Reloj::now() - it->desde < std::chrono::minutes(1)) {
                    ++it;
                    continue;
                }
                if (it->calladas)
                    lineas.append(
                        QCoreApplication::translate("zserver", "%1 (otras %2 veces)").arg(it.key()).arg(it->calladas));
                it = m_veces.erase(it);
            }
        }
        for (const QString& linea : qAsConst(lineas))
            EscribeYa(linea);
    }

private:
    using Reloj = std::chrono::steady_clock;
    struct Veces
    {
        Reloj::time_point desde;
        int cuantas = 0;
        int calladas = 0;
    };
    std::mutex m_mutex;
    QHash<QString, Veces> m_veces;
};
} // namespace

static Repetidas& GetRepetidas()
{
    static Repetidas repetidas;
    return repetidas;
}

static void EscribeLinea(const QString& texto)
{
    if (GetRepetidas().Escribe(texto))
        EscribeYa(texto);
}

static void AnotaDeQt(QtMsgType tipo, const QMessageLogContext&, const QString& texto)
{
    // What the driver of PostgreSQL says of a connection that has gone; the server has its own words for that.
    if (tipo != QtFatalMsg && texto.startsWith(QLatin1String("Unable to free statement")))
        return;
    EscribeLinea(texto);
}

ZCDiario::ZCDiario()
{
    qInstallMessageHandler(AnotaDeQt);
    GetGestorMensajes()->ConnectOutput(salidasDelDiario, this, SLOT(Anota(QString, int)), Qt::DirectConnection);
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    startTimer(10000);
}

ZCDiario::~ZCDiario()
{
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
    qInstallMessageHandler(nullptr);
    GetRepetidas().Cuenta(true);
}

void ZCDiario::timerEvent(QTimerEvent*) { GetRepetidas().Cuenta(false); }

void ZCDiario::Anota(const QString& texto, int) { EscribeLinea(texto); }

#include "moc_ZCDiario.cpp"
