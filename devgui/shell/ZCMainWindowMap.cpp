#include "devgui/shell/ZCMainWindowMap.h"

#include "core/protocol/ZCGestorZMailClient.h"
#include "core/script/ZNetAccessManager.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCNetworkAccessManager.h"
#include "core/values/ZCStringsMapIdiomas.h"
#include "core/values/ZCTraductorApp.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCMailDlg.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/widgets/ZCUserPasswordDlg.h"

#include <QActionGroup>
#include <QApplication>
#include <QAuthenticator>
#include <QMenu>
#include <QNetworkProxy>
#include <QNetworkReply>
#include <QPushButton>
#include <QStatusBar>
#include <QStyle>

namespace {

ZCApplicationMap* Aplicacion() { return qobject_cast<ZCApplicationMap*>(GetApplication()); }

QString NombreIdioma(const QLocale& locale)
{
    return ZCMainWindowMap::tr("%1, %2").arg(QLocale::languageToString(locale.language()),
                                             QLocale::countryToString(locale.country()));
}

} // namespace

ZCMainWindowMap::ZCMainWindowMap(const QString& szNombre, QWidget* pParent, Qt::WindowFlags flags)
    : ZCMainWindow(szNombre, pParent, flags)
{
    connect(GetGestorZMailClient(), &ZCGestorZMailClient::zmailReceived, this,
            &ZCMainWindowMap::ShowAvisoZMailRecibidos);
    connect(GetGestorZMailClient(), &ZCGestorZMailClient::zmailAlertReceived, this,
            &ZCMainWindowMap::ShowAvisoZMailAlertRecibido);
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaCaja, m_szNombre);
    // What is going on, such as a page that loads.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida2, statusBar(), SLOT(showMessage(const QString&)));
    setWindowTitle(QStringLiteral("Zintra %1").arg(szNombre));
    if (const ZCApplicationMap* aplicacion = Aplicacion())
        connect(aplicacion, &ZCApplicationMap::currentLocaleChange, this, &ZCMainWindowMap::OnCurrentLocaleChange);
    if (const ZNetAccessManager* red = GetNetAccessManagerForJavaScript()) {
        connect(red->GetManager(), &QNetworkAccessManager::authenticationRequired, this,
                &ZCMainWindowMap::authenticationRequired);
        connect(red->GetManager(), &QNetworkAccessManager::proxyAuthenticationRequired, this,
                &ZCMainWindowMap::proxyAuthenticationRequired);
    }
}

ZCMainWindowMap::~ZCMainWindowMap() = default;

QMenu* ZCMainWindowMap::createMenu(const ZCMapObjeto*, QWidget*, QList<const ZCMapObjeto*>&) { return nullptr; }
QMenu* ZCMainWindowMap::getStockMenuForMenuBar(EMIMenuStockLanzadorAction) { return nullptr; }
void ZCMainWindowMap::RunAction(const ZCMapObjeto*) {}
QAction* ZCMainWindowMap::GetAction(const ZCIdentificadorRef&) const { return nullptr; }
const QMap<ZCIdentificadorRef, QAction*>* ZCMainWindowMap::GetActions() const { return nullptr; }
ZCViewMapVision* ZCMainWindowMap::addNewViewPVC(ZCProcesador*, const QString*) { return nullptr; }
ZCViewMapVision* ZCMainWindowMap::addNewViewWeb(const QUrl&) { return nullptr; }
ZCViewMapVision* ZCMainWindowMap::addNewViewWebInspector(const QUrl&) { return nullptr; }
void ZCMainWindowMap::setCurrentView(QWidget*) {}
void ZCMainWindowMap::showDockBackgroundProcesses() {}
void ZCMainWindowMap::hideDockBackgroundProcesses() {}
void ZCMainWindowMap::toggleDockBackgroundProcesses() {}
void ZCMainWindowMap::dialogChangeUserPassword() {}

// Menus

QMenu* ZCMainWindowMap::createMenuVer()
{
    if (m_pMenuVer)
        return m_pMenuVer;
    ZCMainWindow::createMenuVer();
    m_pMenuEntorno->addMenu(createMenuAndActionsIdiomas());
    m_pMenuVer->addAction(createActionZMail());
    m_pMenuVer->addSeparator();
    return m_pMenuVer;
}

void ZCMainWindowMap::RellenaMenuIdiomas(QMenu* pMenu) const
{
    pMenu->clear();
    const QList<QAction*> acciones = m_pGrupoIdiomas->actions();
    for (QAction* accion : acciones) {
        pMenu->addAction(accion);
        if (accion == m_pActionIdiomaSistema)
            pMenu->addSeparator();
    }
}

QMenu* ZCMainWindowMap::NuevoMenuIdiomas()
{
    auto* menu = new QMenu(tr("Idiomas"), this);
    m_aMenusIdiomas.append(menu);
    return menu;
}

QMenu* ZCMainWindowMap::createMenuAndActionsIdiomas()
{
    if (!m_pGrupoIdiomas) {
        m_pGrupoIdiomas = new QActionGroup(this);
        connect(m_pGrupoIdiomas, &QActionGroup::triggered, this, &ZCMainWindowMap::OnIdiomaChange);
    }
    if (!m_pMenuIdiomas)
        m_pMenuIdiomas = NuevoMenuIdiomas();
    const QList<QAction*> anteriores = m_pGrupoIdiomas->actions();
    m_pActionIdiomaSistema = nullptr;
    qDeleteAll(anteriores);

    if (const ZCApplicationMap* aplicacion = Aplicacion()) {
        const auto anade = [this](const QString& texto, const QLocale& locale, bool marcada) {
            auto* accion = new QAction(texto, this);
            accion->setCheckable(true);
            accion->setChecked(marcada);
            accion->setData(locale);
            return m_pGrupoIdiomas->addAction(accion);
        };
        const bool delSistema = aplicacion->m_bIsTheSystemLocale;
        const QLocale sistema = QLocale::system();
        const bool falta = delSistema && aplicacion->m_pTraductor->GetCurrentLocale() != sistema;
        m_pActionIdiomaSistema =
            anade(tr("Sistema (%1)%2").arg(NombreIdioma(sistema), falta ? tr(" Unavailable") : QString()), sistema,
                  delSistema);
        for (const QLocale& locale : aplicacion->m_pTraductor->GetIdiomasDisponibles())
            anade(NombreIdioma(locale), locale, !delSistema && ZCStringsMapIdiomas::m_localeCurrent == locale);
    }
    m_aMenusIdiomas.removeAll(nullptr);
    for (QMenu* menu : qAsConst(m_aMenusIdiomas))
        RellenaMenuIdiomas(menu);
    return m_pMenuIdiomas;
}

void ZCMainWindowMap::DuplicarSubMenusVer()
{
    ZCMainWindow::DuplicarSubMenusVer();
    // One for the new menu of the surroundings, and one that the program may put where it likes.
    m_pMenuEntorno->addMenu(NuevoMenuIdiomas());
    m_pMenuIdiomas = NuevoMenuIdiomas();
    createMenuAndActionsIdiomas();
}

void ZCMainWindowMap::OnIdiomaChange(QAction* pAction)
{
    GetGestorMensajes()->Send(tr("Debe reiniciar la aplicación para que el cambio surta efecto"));
    if (ZCApplicationMap* aplicacion = Aplicacion())
        aplicacion->SaveSettingsIdiomas(QLocale(pAction->data().toLocale().name()), pAction == m_pActionIdiomaSistema);
}

void ZCMainWindowMap::OnCurrentLocaleChange(const QLocale& locale)
{
    if (!m_pGrupoIdiomas)
        return;
    const QList<QAction*> acciones = m_pGrupoIdiomas->actions();
    for (QAction* accion : acciones) {
        if (accion->data() == QVariant(locale)) {
            accion->setChecked(true);
            return;
        }
    }
}

// Internal mail

QAction* ZCMainWindowMap::createActionZMail()
{
    if (!m_pActionZMail) {
        m_pActionZMail =
            new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_mensajeria), tr("Mensajes y alertas"), this);
        connect(m_pActionZMail, &QAction::triggered, this, &ZCMainWindowMap::onZMail);
    }
    return m_pActionZMail;
}

void ZCMainWindowMap::ShowAvisoZMailRecibidos()
{
    if (!m_pAvisoZMail) {
        m_pAvisoZMail =
            new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_mensajeria, 0), QString(), this);
        m_pAvisoZMail->setFlat(true);
        m_pAvisoZMail->setToolTip(tr("Púlseme para ver los mensajes recibidos"));
        m_pAvisoZMail->setMaximumHeight(statusBar()->height());
        connect(m_pAvisoZMail, &QPushButton::pressed, this, &ZCMainWindowMap::onZMailRecibidosPressed);
    }
    statusBar()->removeWidget(m_pAvisoZMail);
    statusBar()->addPermanentWidget(m_pAvisoZMail);
    m_pAvisoZMail->show();
}

void ZCMainWindowMap::ShowAvisoZMailAlertRecibido(ZCZatpMail*)
{
    QApplication::beep();
    if (!m_pAvisoZMail)
        ShowAvisoZMailRecibidos();
    m_pAvisoZMail->setText(tr("Alerta recibida"));
    m_pAvisoZMail->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_delete, 0));
}

void ZCMainWindowMap::HideAvisoZMailRecibidos()
{
    if (!m_pAvisoZMail)
        return;
    statusBar()->removeWidget(m_pAvisoZMail);
    m_pAvisoZMail->hide();
    m_pAvisoZMail->setText(QString());
    m_pAvisoZMail->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::insert, 0));
}

void ZCMainWindowMap::onZMailRecibidosPressed() { onZMail(); }

void ZCMainWindowMap::onZMail()
{
    HideAvisoZMailRecibidos();
    const QString servidor = GetUrlServidor();
    const QString usuario = GetNombreUsuario();
    ZCMailDlg(servidor, usuario, GetIdEnganche(), this).exec();
    HideAvisoZMailRecibidos();
}

// Web sites and proxies that ask who is there

void ZCMainWindowMap::authenticationRequired(QNetworkReply* pReply, QAuthenticator* pAuth)
{
    const QString url = pReply->url().toString(QUrl::RemovePassword).toHtmlEscaped();
    PideCredenciales(tr("<qt>Introducir usuario y contraseña para \"%1\" at %2</qt>").arg(url, url), pAuth);
}

void ZCMainWindowMap::proxyAuthenticationRequired(const QNetworkProxy& proxy, QAuthenticator* pAuth)
{
    PideCredenciales(tr("<qt>Conexión a proxy \"%1\" usando:</qt>").arg(proxy.hostName().toHtmlEscaped()), pAuth);
}

void ZCMainWindowMap::PideCredenciales(const QString& szTexto, QAuthenticator* pAuth)
{
    const QIcon pregunta = style()->standardIcon(QStyle::SP_MessageBoxQuestion, nullptr, this);
    ZCUserPasswordDlg dialogo(pregunta.pixmap(32, 32), szTexto, this);
    dialogo.setWindowFlags(Qt::Sheet);
    if (dialogo.exec() == QDialog::Accepted) {
        pAuth->setUser(dialogo.GetUser());
        pAuth->setPassword(dialogo.GetPassword());
    }
}

#include "moc_ZCMainWindowMap.cpp"
