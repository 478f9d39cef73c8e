#pragma once

#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Action.h"
#include "core/kinds/LanzadorAction.h"

#include <QList>
#include <QMap>
#include <QPointer>

class QAction;
class QActionGroup;
class QAuthenticator;
class QDockWidget;
class QLocale;
class QNetworkProxy;
class QNetworkReply;
class QPushButton;
class QToolBar;
class QUrl;
class ZCPVControl;
class ZCProcesador;
class ZCViewMapVision;
class ZCZatpMail;

/// Base of the main windows of client and development environment: languages, internal mail, the questions of web sites
/// for a password, and what scripts and lists ask of the program's window.
class ZCMainWindowMap : public ZCMainWindow
{
    Q_OBJECT
public:
    explicit ZCMainWindowMap(const QString& nombre, QWidget* pParent = nullptr,
                             Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMainWindowMap() override;

    // The window's session
    virtual QString GetUrlServidor() = 0;
    virtual QString GetNombreUsuario() = 0;
    virtual QString GetIdEnganche() = 0;

    /// The list holds the menus that are being built, against menus that contain themselves.
    virtual QMenu* createMenu(const ZCMapObjeto* menu, QWidget* pParent, QList<const ZCMapObjeto*>& menusPadre);
    virtual QMenu* getStockMenuForMenuBar(EMIMenuStockLanzadorAction menu);
    // What views cannot do by themselves, in whatever window they stand. Each says who asks: the command works on the
    // list there. Null: the window itself, and it works where the user is.
    virtual void RunAction(const ZCMapObjeto* pAction, ZCPVControl* pOrigen = nullptr);
    virtual void EjecutaComando(EMIComandoAction nComando, ZCPVControl* pOrigen = nullptr);
    /// Shows views in the window; null for objects that begin with nothing.
    virtual void DisparaObjetos(const QList<ZCIdentificadorTotal>& objetos, ZCProcesador* pProcesadorOrigen);
    virtual QAction* GetAction(const ZCIdentificadorRef& idAction) const;
    virtual const QMap<ZCIdentificadorRef, QAction*>* GetActions() const;
    virtual ZCViewMapVision* addNewViewPVC(ZCProcesador* pProcesador, const QString* titulo);
    virtual ZCViewMapVision* addNewViewWeb(const QUrl& url);
    virtual ZCViewMapVision* addNewViewWebInspector(const QUrl& url);
    virtual void setCurrentView(QWidget* pView);
    virtual void showDockBackgroundProcesses();
    virtual void hideDockBackgroundProcesses();
    virtual void toggleDockBackgroundProcesses();
    virtual void dialogChangeUserPassword();

    /// The view menu, made once, with languages and mail.
    QMenu* createMenuVer();
    /// Lists the languages anew, also in the copies of the menu.
    QMenu* createMenuAndActionsIdiomas();
    QAction* createActionZMail();
    void DuplicarSubMenusVer();

    // By the object's identifier; the program notes what it makes.
    QMap<ZCIdentificadorPrimario, QWidget*> m_mpVistasDocks;
    QMap<ZCIdentificadorPrimario, QDockWidget*> m_mpDocks;
    QMap<ZCIdentificadorPrimario, QToolBar*> m_mpToolBars;

protected:
    /// Whether there is mail that nobody has read, also from before.
    void AvisaDeSinLeer();

protected slots:
    void OnIdiomaChange(QAction* pAction);
    void OnCurrentLocaleChange(const QLocale& locale);
    void ShowAvisoZMailRecibidos();
    void ShowAvisoZMailAlertRecibido(ZCZatpMail* pZMail);
    void HideAvisoZMailRecibidos();
    void onZMailRecibidosPressed();
    void onZMail();

private slots:
    void authenticationRequired(QNetworkReply* pReply, QAuthenticator* pAuth);
    void proxyAuthenticationRequired(const QNetworkProxy& proxy, QAuthenticator* pAuth);

private:
    QMenu* NuevoMenuIdiomas();
    void RellenaMenuIdiomas(QMenu* menu) const;
    void PideCredenciales(const QString& szTexto, QAuthenticator* pAuth);

    QMenu* m_menuIdiomas = nullptr;
    QList<QPointer<QMenu>> m_menusIdiomas; ///< every place that lists them, `m_menuIdiomas` included
    QAction* m_actionIdiomaSistema = nullptr;
    QActionGroup* m_grupoIdiomas = nullptr;
    QAction* m_actionZMail = nullptr;
    QPushButton* m_avisoZMail = nullptr;
};
