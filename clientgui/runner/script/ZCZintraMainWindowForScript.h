/*
 * Declares the object through which scripts drive the main window: its frame, docks, toolbars,
 * menu bar, status bar, views and file dialogs. The operations are public slots, which Qt's script
 * engine exposes by name, and the enums are registered with Q_ENUM so that their names and values
 * can be read at run time. QScriptable is a base so that a slot can reach the engine that called
 * it. The object keeps the window by reference, a second pointer to it for work on views, and a
 * guarded pointer to the view where the script runs.
 */
#pragma once

#include <QFileDialog>
#include <QObject>
#include <QPointer>
#include <QScriptable>

class QAction;
class QDockWidget;
class QToolBar;
class ZCMainWindowMap;
class ZCMainWindowMapVision;
class ZCPVControl;
class ZCProcesador;
class ZCZintraRegisterListObjectForScript;
class ZMdiView;
class ZRegister;

/// The main window, as scripts see it under the name theMainWindow. What is not there does nothing, and answers null,
/// false or -1. Docks, toolbars, actions and menus are named by their objects.
class ZCZintraMainWindowForScript : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    // setBootMode takes the range from the first to the last, so both ends must stay in place when
    // a mode is added.
    enum BootMode { ModeTAB, ModeMDI, ModeSDI };
    Q_ENUM(BootMode)
    enum HintFlag {
        // Powers of two, to be joined with |. They are not Qt's values; customizeWindowHint
        // translates them.
        HintTitle = 1,
        HintSystemMenu = 2,
        HintMinimizeButton = 4,
        HintMaximizeButton = 8,
        HintCloseButton = 16
    };
    Q_ENUM(HintFlag)
    enum DockFeature { DockClosable = 1, DockMovable = 2, DockFloatable = 4, DockVerticalTitleBar = 8 };
    // DockFeature has the values of QDockWidget::DockWidgetFeature, and must keep them, because
    // setDockFeatures hands the bits to Qt untranslated.
    Q_ENUM(DockFeature)
    enum WidgetType {
        // The names matter as much as the numbers: widgetType builds "WType" plus the class name
        // without its Z and looks that up here. Renaming an entry makes its widget unknown, and
        // moving one changes the numbers that scripts get.
        WTypeDataView,
        WTypeMdiView,
        WTypeWebView,
        WTypeLineEdit,
        WTypeTextEdit,
        WTypeDateTimeEdit,
        WTypeDateEdit,
        WTypeTimeEdit,
        WTypeNumberSpinBox,
        WTypeBoundFieldEdit,
        WTypePushButton,
        WTypeCheckBox,
        WTypeRadioButton,
        WTypeTabWidget,
        WTypeStackedWidget,
        WTypeToolBox,
        WTypeSplitter,
        WTypeAbstractBrowser,
        WTypeImageWidget,
        WTypeImageEdit,
        WTypeLineEditBrowser,
        WTypeFilePathEditBrowser,
        WTypeFormulaEditBrowser,
        WTypeProgressBar,
        WTypeSlider,
        WTypeDial,
        WTypeLabel,
        WTypeComboBox,
        WTypeListBox,
        WTypeBoundFieldComboBox,
        WTypeBoundFieldListBox,
        WTypeGroupBox,
        WTypeClockWidget,
        WTypeGaugeWidget,
        WTypeThermometerWidget,
        WTypeThumbWheel,
        WTypeTreeMenu,
        WTypeSvgWidget,
        WTypeSvgButton,
        WTypeSvgSlideSwitch,
        WTypeSvgToggleSwitch,
        WTypeDataCatcherEdit,
        WTypeBoundFieldEditBrowser,
        WTypeDataCatcherEditBrowser,
        WTypeNumberSpinBoxBrowser,
        WTypeDateTimeEditBrowser,
        WTypeDateEditBrowser,
        WTypeTimeEditBrowser,
        WTypeTreeWidget,
        // Not a type. Its name does not begin with "WType", so no class name can lead to it.
        WidgetTypesCount
    };
    Q_ENUM(WidgetType)
    enum StockMenu {
        // The number is cast to EMIMenuStockLanzadorAction, so a new entry must have the same
        // value there.
        StockMenuRecord,
        StockMenuList,
        StockMenuNavigator,
        StockMenuWindow,
        StockMenuView,
        StockMenuPersonalize,
        StockMenuPersonalizeStyle,
        StockMenuPersonalizeLanguages,
        StockMenuPersonalizeTools,
        StockMenuAlternativeViews,
        StockMenuBaskets,
        StockMenuListExt,
        // Has to stay last, as insertStockMenuToMenuBar uses it as upper limit.
        StockMenusCount
    };
    Q_ENUM(StockMenu)

    /// `vista`: where the script runs, for the actions that it sets off.
    explicit ZCZintraMainWindowForScript(ZCMainWindowMap& ventana, QObject* padre = nullptr,
                                         ZCPVControl* vista = nullptr);

public slots:
    QString title() const;
    void setTitle(const QString& szTitle);
    QString styleSheet() const;
    void setStyleSheet(const QString& szCssText);
    bool isVisible() const;
    bool isFullScreen() const;
    bool isMaximized() const;
    bool isMinimized() const;
    void show();
    void hide();
    void showFullScreen();
    void showMaximized();
    void showMinimized();
    void showNormal();
    int x() const;
    int y() const;
    int width() const;
    int height() const;
    void move(int x, int y);
    void resize(int nWidth, int nHeight);
    /// Bits of HintFlag: what the window's frame shows.
    void customizeWindowHint(int nFlags);

    // Docks; the first four also toolbars.
    bool isDockVisible(const QString& szIdPrimarioDock) const;
    void showDock(const QString& szIdPrimarioDock);
    void hideDock(const QString& szIdPrimarioDock);
    bool isDockFloating(const QString& szIdPrimarioDock) const;
    void setDockFloating(const QString& szIdPrimarioDock, bool bSetFloating);
    void setDockFeatures(const QString& szIdPrimarioDock, int nF);
    QObject* dockDataView(const QString& szIdPrimarioDock) const;
    QObject* dockToolbar(const QString& szIdPrimarioDock) const;

    bool isMenuBarVisible() const;
    void showMenuBar();
    void hideMenuBar();
    void clearMenuBar();
    // No entry has position -1, so the add methods reuse the insert methods and always end up at
    // the end of the bar.
    void addActionToMenuBar(const QString& szIDJSAction) { insertActionToMenuBar(-1, szIDJSAction); }
    void addMenuToMenuBar(const QString& szIDJSMenu) { insertMenuToMenuBar(-1, szIDJSMenu); }
    void addStockMenuToMenuBar(int nStockMenu) { insertStockMenuToMenuBar(-1, nStockMenu); }
    void addSeparatorToMenuBar() { insertSeparatorToMenuBar(-1); }
    // Before the entry of that position; at the end when there is none.
    void insertActionToMenuBar(int nPos, const QString& szIDJSAction);
    // Each call asks the window to create the menu from its object.
    void insertMenuToMenuBar(int nPos, const QString& szIDJSMenu);
    void insertStockMenuToMenuBar(int nPos, int nStockMenu);
    void insertSeparatorToMenuBar(int nPos);

    bool isStatusBarVisible() const;
    void showStatusBar();
    void hideStatusBar();
    QString currentMessageStatusBar() const;
    void clearMessageStatusBar();
    // With a timeout of 0 the message stays until it is cleared or another replaces it.
    void showMessageStatusBar(const QString& szMsg, int nMiliSegsTimeout = 0);
    bool isSizeGripEnabledStatusBar() const;
    void setSizeGripEnabledStatusBar(bool bSet);

    // Runs with the view given to the constructor, not with the current one; an unknown name does
    // nothing.
    void runAction(const QString& szIDJSAction);
    void showDockBackgroundProcesses();
    void hideDockBackgroundProcesses();
    void toggleDockBackgroundProcesses();
    void dialogChangeUserPassword();

    // The views
    int bootMode() const;
    void setBootMode(int nMode);
    // 0, not -1, when the window holds no views, so a loop over the views simply ends.
    int viewsCount() const;
    ZMdiView* getViewAt(int nIndex) const;
    void nextView();
    void prevView();
    ZMdiView* currentView() const;
    // Takes the objects that getViewAt, currentView and the add methods return; null is ignored.
    void setCurrentView(ZMdiView* pView);
    void closeCurrentView();
    void closeViewAt(int nIndex);
    void closeView(ZMdiView* pView);
    void closeAllViews();
    void mdiCascade();
    void mdiTile();
    /// Shows a copy of the list or record with an object of that kind.
    ZMdiView* addDataView(int nTipoObjeto, const QString& szIdRefObjeto, ZCZintraRegisterListObjectForScript* pRegList);
    // The copy is made when the view opens, and `pReg` keeps its own procesador.
    ZMdiView* addDataView(int nTipoObjeto, const QString& szIdRefObjeto, ZRegister* pReg);
    // Takes a pointer of any other object type as third argument, and opens nothing.
    ZMdiView* addDataView(int, const QString&, void*) { return nullptr; } ///< null
    ZMdiView* addWebView(const QString& szUrl);
    ZMdiView* addWebViewInspector(const QString& szUrl);

    // Options are those of QFileDialog.
    QString fileDialogGetExistingDirectory(const QString& szCaption = QString(), const QString& szDir = QString(),
                                           int optionFlags = QFileDialog::ShowDirsOnly);
    // szSelectedFilter goes by value and serves only as the filter to start with.
    QString fileDialogGetOpenFileName(const QString& szCaption = QString(), const QString& szDir = QString(),
                                      const QString& szFilter = QString(), QString szSelectedFilter = QString(),
                                      int optionFlags = 0);
    QStringList fileDialogGetOpenFileNames(const QString& szCaption = QString(), const QString& szDir = QString(),
                                           const QString& szFilter = QString(), QString szSelectedFilter = QString(),
                                           int optionFlags = 0);
    QString fileDialogGetSaveFileName(const QString& szCaption = QString(), const QString& szDir = QString(),
                                      const QString& szFilter = QString(), QString szSelectedFilter = QString(),
                                      int optionFlags = 0);

    /// WidgetType; -1 for a widget that scripts do not know.
    int widgetType(QObject* pWidget) const;

private:
    QDockWidget* Dock(const QString& id) const;
    QToolBar* Barra(const QString& id) const;
    // Returns QWidget, the common base, which is enough to show, hide or ask for visibility.
    QWidget* DockOBarra(const QString& id) const;
    void Inserta(int nPos, QAction* accion);
    // `tipo` and `senda` together find the object. `origen` is only duplicated and stays with the
    // caller.
    ZMdiView* Abre(int tipo, const QString& senda, ZCProcesador* origen);

    // Not owned; must outlive this object.
    ZCMainWindowMap& m_ventana;
    ZCMainWindowMapVision* const m_marco; ///< the same; null when it holds no views
    // Guarded, because the view can be destroyed while a script still holds this object; it then
    // reads as null.
    const QPointer<ZCPVControl> m_vista;
};
