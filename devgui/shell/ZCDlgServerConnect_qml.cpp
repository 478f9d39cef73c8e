/*
 * Shows a QML page in place of the form and answers what the page asks of the dialog. The page is
 * loaded with the dialog known to it as `theLogin`; from then on it calls the slots here to set
 * server, title, icon and language, or to ask about certificates and the system. Objects handed
 * out remain the property of the C++ side.
 */
#include "devgui/shell/ZCDlgServerConnect.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "devgui/shell/PaginaDialogo.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/widgets/ZCQuickWidget.h"

#include <QApplication>
#include <QQmlEngine>
#include <QUrl>
#include <QVBoxLayout>

// A page in the form's place, and what it may ask of the dialog.

bool ZCDlgServerConnect::InitPagina(const QString& pagina)
{
    // Has to precede the loading, or an import of ZLogin in the page would not resolve.
    qmlRegisterType<ZCDlgServerConnect>("ZLogin", 1, 0, "ZLogin");
    // The page may ask for another language while it is read.
    m_pQmlView = AbrePaginaDialogo(this, QStringLiteral("theLogin"), QUrl::fromUserInput(pagina),
                                   [this](ZCQuickWidget* vista) { m_pQmlView = vista; });
    // The callback has already set the member during loading; the result replaces it. On failure
    // no layout has been installed, which leaves room for that of the form, since a widget takes
    // one only.
    if (!m_pQmlView)
        return false;
    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->setSpacing(0);
    todo->addWidget(m_pQmlView);
    return true;
}

QString ZCDlgServerConnect::setServer(QString szServer)
{
    m_szServidor =
        ZCZatpBlockingSocket::IsServerConProtocolo(szServer) ? szServer : QLatin1String("zatp://") + szServer;
    return m_szServidor;
}

void ZCDlgServerConnect::setWindowTitle(QString szTitle)
{
    // Qualified, as this method hides the inherited one and would call itself.
    QDialog::setWindowTitle(szTitle);
    PonBarraTitulo(this, true);
}

void ZCDlgServerConnect::setWindowIcon(QString szIcon)
{
    // Sets the icon for the whole application, not just for this dialog.
    QApplication::setWindowIcon(QIcon(szIcon));
    PonBarraTitulo(this, true);
}

void ZCDlgServerConnect::setLocale(QString szLocale)
{
    // The locale goes first: retranslate() evaluates the page's translated texts again and must
    // find the new language.
    if (auto* aplicacion = qobject_cast<ZCApplicationMap*>(GetApplication()))
        aplicacion->SetCurrentLocale(QLocale(szLocale), false);
    if (m_pQmlView)
        m_pQmlView->engine()->retranslate();
}

// Pages do not own what they get.

static QObject* Prestado(QObject* objeto)
{
    // Without this the QML engine may take over an object without a parent that a slot returns,
    // and delete it when collecting garbage.
    if (objeto)
        QQmlEngine::setObjectOwnership(objeto, QQmlEngine::CppOwnership);
    return objeto;
}

QObject* ZCDlgServerConnect::sslInfo(QString szServer)
{
    return Prestado(GetGestorEnganchesClient()->GetSslInfo(szServer));
}

// A member of the dialog, so the page may use it as long as the dialog lives.
QObject* ZCDlgServerConnect::sysInfo() { return Prestado(&m_sysInfo); }

bool ZCDlgServerConnect::addSslException(QString szServer)
{
    const ZCSslInfo* info = GetGestorEnganchesClient()->GetSslInfo(szServer);
    return ZCZatpBlockingSocket::AddExcepcionSsl(QUrl(szServer), info ? info->GetCertificado() : QSslCertificate());
}

bool ZCDlgServerConnect::isSslException(QString szServer)
{
    return ZCZatpBlockingSocket::EsExcepcionSsl(QUrl(szServer));
}

QString ZCDlgServerConnect::applicationDirPath() const { return QCoreApplication::applicationDirPath(); }
