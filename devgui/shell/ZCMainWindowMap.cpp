/*
 * Gives the main window its language menus, its notice of unread mail and its questions for
 * credentials, and passes the rereading of store boxes on to the views. The constructor connects
 * the global managers to the window's slots; derived windows supply the session and override the
 * empty hooks they need. Incoming mail puts a button in the status bar, which opens ZCMailDlg, and
 * once that closes the unread mail is looked at again. The languages are actions of a single
 * group, shared by the copies of the menu, so a rebuild has to refill them together.
 */
#include "devgui/shell/ZCMainWindowMap.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/app/ZCView.h"
#include "core/process/ZCProcesador.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/script/ZNetAccessManager.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCNetworkAccessManager.h"
#include "core/values/ZCStringsMapIdiomas.h"
#include "core/values/ZCTraductorApp.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCMailDlg.h"
#include "devgui/web/PreguntasRed.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QApplication>
#include <QAuthenticator> // also for its slots
#include <QMenu>
#include <QNetworkProxy>
#include <QNetworkReply>
#include <QPushButton>
#include <QStatusBar>

#include <algorithm>

namespace {

// Null if the application is of another class, so callers check it and do without languages.
ZCApplicationMap* Aplicacion() { return qobject_cast<ZCApplicationMap*>(GetApplication()); }

QString NombreIdioma(const QLocale& locale)
{
    return ZCMainWindowMap::tr("%1, %2").arg(QLocale::languageToString(locale.language()),
                                             QLocale::countryToString(locale.country()));
}

} // namespace

ZCMainWindowMap::ZCMainWindowMap(const QString& nombre, QWidget* pParent, Qt::WindowFlags flags)
    : ZCMainWindow(nombre, pParent, flags)
{
    connect(GetGestorZMailClient(), &ZCGestorZMailClient::zmailReceived, this,
            &ZCMainWindowMap::ShowAvisoZMailRecibidos);
    connect(GetGestorZMailClient(), &ZCGestorZMailClient::zmailAlertReceived, this,
            &ZCMainWindowMap::ShowAvisoZMailAlertRecibido);
    // Queued, so that it runs from the event loop, after the derived constructors have finished.
    // It finds the mail that came before the connections above existed.
    QMetaObject::invokeMethod(this, &ZCMainWindowMap::AvisaDeSinLeer, Qt::QueuedConnection);
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaCaja, m_nombre);
    // What is going on, such as a page that loads.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida2, statusBar(), SLOT(showMessage(const QString&)));
    // Views know the store's boxes by pointer, and let go of what is read anew.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaPorReleer, this, [](ZCMapCaja* caja) {
        ZCView::NotificaVistas(nullptr, NotificacionPreRecargaProyecto, caja, nullptr, nullptr, nullptr, nullptr,
                               nullptr);
    });
    connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, this, [](ZCMapCaja* caja) {
        ZCView::NotificaVistas(nullptr, NotificacionRecargaProyecto, caja, nullptr, nullptr, nullptr, nullptr, nullptr);
    });
    setWindowTitle(QStringLiteral("Zintra %1").arg(nombre));
    if (const ZCApplicationMap* aplicacion = Aplicacion())
        connect(aplicacion, &ZCApplicationMap::currentLocaleChange, this, &ZCMainWindowMap::OnCurrentLocaleChange);
    if (const ZNetAccessManager* red = GetNetAccessManagerForJavaScript()) {
        connect(red->GetManager(), &QNetworkAccessManager::authenticationRequired, this,
                &ZCMainWindowMap::authenticationRequired);
        connect(red->GetManager(), &QNetworkAccessManager::proxyAuthenticationRequired, this,
                &ZCMainWindowMap::proxyAuthenticationRequired);
    }
}

ZCMainWindowMap::~ZCMainWindowMap() { ZCProcesador::destroyDebugger(); }

// From here to dialogChangeUserPassword() the hooks do nothing or return null. A derived window
// overrides what it offers, and callers must reckon with null.
QMenu* ZCMainWindowMap::createMenu(const ZCMapObjeto*, QWidget*, QList<const ZCMapObjeto*>&) { return nullptr; }
QMenu* ZCMainWindowMap::getStockMenuForMenuBar(EMIMenuStockLanzadorAction) { return nullptr; }
void ZCMainWindowMap::RunAction(const ZCMapObjeto*, ZCPVControl*) {}
void ZCMainWindowMap::EjecutaComando(EMIComandoAction, ZCPVControl*) {}
void ZCMainWindowMap::DisparaObjetos(const QList<ZCIdentificadorTotal>&, ZCProcesador*) {}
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
    // A second call must not append the languages and the mail action again.
    if (m_menuVer)
        return m_menuVer;
    // The base makes the menus that the next lines add to.
    ZCMainWindow::createMenuVer();
    m_pMenuEntorno->addMenu(createMenuAndActionsIdiomas());
    m_menuVer->addAction(createActionZMail());
    m_menuVer->addSeparator();
    return m_menuVer;
}

void ZCMainWindowMap::RellenaMenuIdiomas(QMenu* menu) const
{
    // The actions belong to the window and not to the menu, so clearing takes them out without
    // deleting them, and other menus can go on showing them.
    menu->clear();
    const QList<QAction*> acciones = m_grupoIdiomas->actions();
    for (QAction* accion : acciones) {
        menu->addAction(accion);
        if (accion == m_actionIdiomaSistema)
            menu->addSeparator();
    }
}

// The new menu is noted but still empty; createMenuAndActionsIdiomas() has to run afterwards to
// fill it.
QMenu* ZCMainWindowMap::NuevoMenuIdiomas()
{
    auto* menu = new QMenu(tr("Idiomas"), this);
    m_menusIdiomas.append(menu);
    return menu;
}

QMenu* ZCMainWindowMap::createMenuAndActionsIdiomas()
{
    if (!m_grupoIdiomas) {
        m_grupoIdiomas = new QActionGroup(this);
        connect(m_grupoIdiomas, &QActionGroup::triggered, this, &ZCMainWindowMap::OnIdiomaChange);
    }
    if (!m_menuIdiomas)
        m_menuIdiomas = NuevoMenuIdiomas();
    // A copy of the list, as an action leaves its group when it is deleted. Deletion also takes
    // the old actions out of the menus that show them. The pointer to the system's action is
    // cleared first, since it would dangle and stays null without a ZCApplicationMap.
    const QList<QAction*> anteriores = m_grupoIdiomas->actions();
    m_actionIdiomaSistema = nullptr;
    qDeleteAll(anteriores);

    if (const ZCApplicationMap* aplicacion = Aplicacion()) {
        const auto anade = [this](const QString& texto, const QLocale& locale, bool marcada) {
            auto* accion = new QAction(texto, this);
            accion->setCheckable(true);
            accion->setChecked(marcada);
            accion->setData(locale);
            return m_grupoIdiomas->addAction(accion);
        };
        const bool delSistema = aplicacion->m_bIsTheSystemLocale;
        const QLocale sistema = QLocale::system();
        // The system's language is chosen but the translator runs in another one, so the entry is
        // marked as unavailable.
        const bool falta = delSistema && aplicacion->m_pTraductor->GetCurrentLocale() != sistema;
        m_actionIdiomaSistema =
            anade(tr("Sistema (%1)%2").arg(NombreIdioma(sistema), falta ? tr(" Unavailable") : QString()), sistema,
                  delSistema);
        // While the system's language is followed, none of these is checked, not even the one that
        // equals it.
        for (const QLocale& locale : aplicacion->m_pTraductor->GetIdiomasDisponibles())
            anade(NombreIdioma(locale), locale, !delSistema && ZCStringsMapIdiomas::m_localeCurrent == locale);
    }
    // Menus destroyed in the meantime have left null pointers, which RellenaMenuIdiomas() would
    // dereference.
    m_menusIdiomas.removeAll(nullptr);
    for (QMenu* menu : qAsConst(m_menusIdiomas))
        RellenaMenuIdiomas(menu);
    return m_menuIdiomas;
}

void ZCMainWindowMap::DuplicarSubMenusVer()
{
    // First, because the next line adds to the m_pMenuEntorno that the base has just replaced.
    ZCMainWindow::DuplicarSubMenusVer();
    // One for the new menu of the surroundings, and one that the program may put where it likes.
    m_pMenuEntorno->addMenu(NuevoMenuIdiomas());
    // The former menu stays in m_menusIdiomas and goes on being refreshed. The call below fills
    // both new menus along with the older ones.
    m_menuIdiomas = NuevoMenuIdiomas();
    createMenuAndActionsIdiomas();
}

void ZCMainWindowMap::OnIdiomaChange(QAction* pAction)
{
    GetGestorMensajes()->Send(tr("Debe reiniciar la aplicación para que el cambio surta efecto"));
    // The locale is built again from its name, such as es_ES, which gives a plain locale even
    // where the action held the system's. Whether to follow the system is told apart by the second
    // argument. Nothing changes in the running program; the choice is merely stored.
    if (ZCApplicationMap* aplicacion = Aplicacion())
        aplicacion->SaveSettingsIdiomas(QLocale(pAction->data().toLocale().name()), pAction == m_actionIdiomaSistema);
}

void ZCMainWindowMap::OnCurrentLocaleChange(const QLocale& locale)
{
    if (!m_grupoIdiomas)
        return;
    const QList<QAction*> acciones = m_grupoIdiomas->actions();
    for (QAction* accion : acciones) {
        // The system's entry comes first in the group, so it wins if its locale equals the new
        // one. setChecked() does not emit triggered(), so OnIdiomaChange() does not run and
        // nothing is saved again.
        if (accion->data() == QVariant(locale)) {
            accion->setChecked(true);
            return;
        }
    }
}

// Internal mail

QAction* ZCMainWindowMap::createActionZMail()
{
    if (!m_actionZMail) {
        m_actionZMail =
            new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_mensajeria), tr("Mensajes y alertas"), this);
        connect(m_actionZMail, &QAction::triggered, this, &ZCMainWindowMap::onZMail);
    }
    return m_actionZMail;
}

// Brings the notice into line with the mail received and not yet read, at the start and after the
// mail dialog closes. The alert comes after the plain notice because it replaces that one's text
// and icon.
void ZCMainWindowMap::AvisaDeSinLeer()
{
    QList<ZCZatpMail*> recibidos;
    GetGestorZMailClient()->GetZMailsRecibidos(recibidos);
    if (recibidos.isEmpty())
        HideAvisoZMailRecibidos();
    else
        ShowAvisoZMailRecibidos();
    const auto esAlerta = [](const ZCZatpMail* mensaje) { return mensaje->m_tipo == ZCZatpMail::Alerta; };
    if (std::any_of(recibidos.cbegin(), recibidos.cend(), esAlerta))
        ShowAvisoZMailAlertRecibido(nullptr);
}

void ZCMainWindowMap::ShowAvisoZMailRecibidos()
{
    if (!m_avisoZMail) {
        m_avisoZMail =
            new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_mensajeria, 0), QString(), this);
        m_avisoZMail->setFlat(true);
        m_avisoZMail->setFocusPolicy(Qt::TabFocus); // it goes as soon as it is pressed
        NombraSinTexto(m_avisoZMail, tr("Púlseme para ver los mensajes recibidos"));
        // Keeps the button from making the status bar taller.
        m_avisoZMail->setMaximumHeight(statusBar()->height());
        connect(m_avisoZMail, &QPushButton::pressed, this, &ZCMainWindowMap::onZMailRecibidosPressed);
    }
    // Taken out first, so that a second message does not insert the button twice. removeWidget()
    // also hides it, hence the show() below.
    statusBar()->removeWidget(m_avisoZMail);
    statusBar()->addPermanentWidget(m_avisoZMail);
    m_avisoZMail->show();
}

// The message itself is not looked at, which is why AvisaDeSinLeer() may pass null.
void ZCMainWindowMap::ShowAvisoZMailAlertRecibido(ZCZatpMail*)
{
    QApplication::beep();
    if (!m_avisoZMail)
        ShowAvisoZMailRecibidos();
    m_avisoZMail->setText(tr("Alerta recibida"));
    m_avisoZMail->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_delete, 0));
}

void ZCMainWindowMap::HideAvisoZMailRecibidos()
{
    if (!m_avisoZMail)
        return;
    statusBar()->removeWidget(m_avisoZMail);
    m_avisoZMail->hide();
    // The button is kept for the next time, so the text and icon of an alert must go, or the next
    // ordinary message would look like one.
    m_avisoZMail->setText(QString());
    m_avisoZMail->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_mensajeria, 0));
}

void ZCMainWindowMap::onZMailRecibidosPressed() { onZMail(); }

void ZCMainWindowMap::onZMail()
{
    HideAvisoZMailRecibidos();
    const QString servidor = GetUrlServidor();
    const QString usuario = GetNombreUsuario();
    // Opened over the active modal window if there is one, as that would block a dialog placed
    // under the main window.
    QWidget* modal = QApplication::activeModalWidget();
    ZCMailDlg(servidor, usuario, GetIdEnganche(), modal ? modal : this).exec();
    // Mail may have come in while the dialog was open.
    AvisaDeSinLeer();
}

// Web sites and proxies that ask who is there

void ZCMainWindowMap::authenticationRequired(QNetworkReply* pReply, QAuthenticator* pAuth)
{
    // The password is taken out of the address before it is shown, and the rest is escaped because
    // the text is rendered as HTML.
    const QString url = pReply->url().toString(QUrl::RemovePassword).toHtmlEscaped();
    PideCredenciales(tr("<qt>Introducir usuario y contraseña para \"%1\" at %2</qt>").arg(url, url), pAuth);
}

void ZCMainWindowMap::proxyAuthenticationRequired(const QNetworkProxy& proxy, QAuthenticator* pAuth)
{
    PideCredenciales(tr("<qt>Conexión a proxy \"%1\" usando:</qt>").arg(proxy.hostName().toHtmlEscaped()), pAuth);
}

void ZCMainWindowMap::PideCredenciales(const QString& szTexto, QAuthenticator* pAuth)
{
    // Qt reads pAuth as soon as the slot returns, so the question must be answered before then. If
    // it is left unfilled, the request ends with an authentication error.
    PreguntaCredenciales(szTexto, pAuth);
}

#include "moc_ZCMainWindowMap.cpp"
