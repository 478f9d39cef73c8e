#include "devgui/shell/ZCDlgServerConnect.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/AlmacenSecretos.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/widgets/ZCQuickWidget.h"

#include <QApplication>
#include <QDir>
#include <QFile>
#include <QQmlContext>
#include <QQmlEngine>
#include <QRandomGenerator>
#include <QStandardPaths>
#include <QUrl>
#include <QVBoxLayout>
#include <QWindow>

#include <sys/stat.h>

// A page in the form's place, and what it may ask of the dialog.

namespace {

/// With which the built-in page makes stored passwords unreadable: 62 characters that this user alone has. Where no
/// credential store runs, they are in a file that nobody else can read.
QString ClaveConexiones()
{
    static const QString nombre = QStringLiteral("conexiones");
    static QString clave;
    if (clave.size() == 62 || (LeeSecreto(nombre, clave) && clave.size() == 62))
        return clave;
    const QDir carpeta(QStandardPaths::writableLocation(QStandardPaths::AppDataLocation));
    QFile fichero(carpeta.filePath(nombre));
    if (fichero.open(QIODevice::ReadOnly))
        clave = QString::fromLatin1(fichero.readAll());
    fichero.close();
    if (clave.size() == 62)
        return clave;

    clave.clear();
    while (clave.size() < 62)
        clave += QChar(QRandomGenerator::system()->bounded(int('!'), int('~') + 1));
    if (GuardaSecreto(nombre, clave))
        return clave;
    carpeta.mkpath(QStringLiteral("."));
    const mode_t antes = umask(077);
    if (!fichero.open(QIODevice::WriteOnly) || fichero.write(clave.toLatin1()) != clave.size())
        qWarning("%s: %s", qPrintable(fichero.fileName()), qPrintable(fichero.errorString()));
    umask(antes);
    return clave;
}

} // namespace

bool ZCDlgServerConnect::InitPagina(const QString& pagina)
{
    const QString titulo = windowTitle();
    SetBarraTitulo(false); // the page draws its own window
    qmlRegisterType<ZCDlgServerConnect>("ZLogin", 1, 0, "ZLogin");
    qputenv("QML_XHR_ALLOW_FILE_READ", "1"); // pages read what lies beside the program
    m_pQmlView = new ZCQuickWidget(this);
    m_pQmlView->setRootContextProperty(QStringLiteral("theLogin"), this);
    m_pQmlView->rootContext()->setContextProperty(QStringLiteral("claveConexiones"), ClaveConexiones());
    m_pQmlView->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    m_pQmlView->setResizeMode(QQuickWidget::SizeRootObjectToView);
    if (!m_pQmlView->Carga(QUrl::fromUserInput(pagina))) {
        delete m_pQmlView;
        m_pQmlView = nullptr;
        SetBarraTitulo(true);
        QDialog::setWindowTitle(titulo);
        return false;
    }
    m_pQmlView->setMinimumSize(m_pQmlView->initialSize());
    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->setSpacing(0);
    todo->addWidget(m_pQmlView);
    return true;
}

/// Changing the flags of a window that is shown would hide it, and so end the dialog.
void ZCDlgServerConnect::SetBarraTitulo(bool bVisible)
{
    Qt::WindowFlags flags = windowFlags();
    flags.setFlag(Qt::WindowTitleHint, bVisible);
    flags.setFlag(Qt::FramelessWindowHint, !bVisible);
    if (flags == windowFlags())
        return;
    if (!isVisible()) {
        setWindowFlags(flags);
        return;
    }
    overrideWindowFlags(flags);
    if (windowHandle())
        windowHandle()->setFlags(flags);
}

QString ZCDlgServerConnect::setServer(QString szServer)
{
    m_szServidor =
        ZCZatpBlockingSocket::IsServerConProtocolo(szServer) ? szServer : QLatin1String("zatp://") + szServer;
    return m_szServidor;
}

void ZCDlgServerConnect::setWindowTitle(QString szTitle)
{
    QDialog::setWindowTitle(szTitle);
    SetBarraTitulo(true);
}

void ZCDlgServerConnect::setWindowIcon(QString szIcon)
{
    QApplication::setWindowIcon(QIcon(szIcon));
    SetBarraTitulo(true);
}

void ZCDlgServerConnect::setLocale(QString szLocale)
{
    if (auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication()))
        aplicacion->SetCurrentLocale(QLocale(szLocale), false);
    if (m_pQmlView)
        m_pQmlView->engine()->retranslate();
}

// Pages do not own what they get.

static QObject* Prestado(QObject* objeto)
{
    if (objeto)
        QQmlEngine::setObjectOwnership(objeto, QQmlEngine::CppOwnership);
    return objeto;
}

QObject* ZCDlgServerConnect::sslInfo(QString szServer)
{
    return Prestado(GetGestorEnganchesClient()->GetSslInfo(szServer));
}

QObject* ZCDlgServerConnect::sysInfo() { return Prestado(&m_sysInfo); }

bool ZCDlgServerConnect::addSslException(QString szServer)
{
    return ZCZatpBlockingSocket::AddExcepcionSsl(QUrl(szServer));
}

bool ZCDlgServerConnect::isSslException(QString szServer)
{
    return ZCZatpBlockingSocket::EsExcepcionSsl(QUrl(szServer));
}

QString ZCDlgServerConnect::applicationDirPath() const { return QCoreApplication::applicationDirPath(); }
