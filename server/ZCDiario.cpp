#include "server/ZCDiario.h"

#include "core/values/ZCGestorMensajes.h"

#include <QDateTime>

#include <unistd.h>

constexpr int salidasDelDiario =
    ZCGestorMensajes::Salida1 | ZCGestorMensajes::Salida2 | ZCGestorMensajes::SalidaErrores;

/// In one write, so that no thread tears the line of another. What strangers have sent cannot begin a line of its own.
static void EscribeLinea(const QString& texto)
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
}

ZCDiario::~ZCDiario()
{
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, QString());
    qInstallMessageHandler(nullptr);
}

void ZCDiario::Anota(const QString& texto, int) { EscribeLinea(texto); }

#include "moc_ZCDiario.cpp"
