/*
 * Carries out what scripts ask of the main window. Simple calls go straight to the Qt window or to
 * its menu and status bars, while docks and toolbars are first looked up by identifier in the
 * window's maps. Calls about views mostly go through m_marco, the same window cast to the class
 * that holds views, and are skipped when that cast gave null. Entries for the menu bar meet in
 * Inserta and new data views in Abre, which gives the view its own copy of the script's data. A
 * failed lookup raises no script error here: the call does nothing or gives a neutral answer.
 */
#include "clientgui/runner/script/ZCZintraMainWindowForScript.h"

#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZMdiView.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/script/PreguntaDeScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/shell/ZCMainWindowMapVision.h"

#include <QDockWidget>
#include <QMenu>
#include <QMenuBar>
#include <QMetaEnum>
#include <QStatusBar>
#include <QToolBar>
#include <QUrl>

// The cast is made once: qobject_cast gives null when the window is not a ZCMainWindowMapVision,
// and the methods for views test m_marco for that. The window is kept by reference and must
// outlive this object.
ZCZintraMainWindowForScript::ZCZintraMainWindowForScript(ZCMainWindowMap& ventana, QObject* padre, ZCPVControl* vista)
    : QObject(padre), m_ventana(ventana), m_marco(qobject_cast<ZCMainWindowMapVision*>(&ventana)), m_vista(vista)
{
}

QString ZCZintraMainWindowForScript::title() const { return m_ventana.windowTitle(); }
void ZCZintraMainWindowForScript::setTitle(const QString& szTitle) { m_ventana.setWindowTitle(szTitle); }
QString ZCZintraMainWindowForScript::styleSheet() const { return m_ventana.styleSheet(); }
void ZCZintraMainWindowForScript::setStyleSheet(const QString& szCssText) { m_ventana.setStyleSheet(szCssText); }
bool ZCZintraMainWindowForScript::isVisible() const { return m_ventana.isVisible(); }
bool ZCZintraMainWindowForScript::isFullScreen() const { return m_ventana.isFullScreen(); }
bool ZCZintraMainWindowForScript::isMaximized() const { return m_ventana.isMaximized(); }
bool ZCZintraMainWindowForScript::isMinimized() const { return m_ventana.isMinimized(); }
void ZCZintraMainWindowForScript::show() { m_ventana.show(); }
void ZCZintraMainWindowForScript::hide() { m_ventana.hide(); }
void ZCZintraMainWindowForScript::showFullScreen() { m_ventana.showFullScreen(); }
void ZCZintraMainWindowForScript::showMaximized() { m_ventana.showMaximized(); }
void ZCZintraMainWindowForScript::showMinimized() { m_ventana.showMinimized(); }
void ZCZintraMainWindowForScript::showNormal() { m_ventana.showNormal(); }
int ZCZintraMainWindowForScript::x() const { return m_ventana.x(); }
int ZCZintraMainWindowForScript::y() const { return m_ventana.y(); }
int ZCZintraMainWindowForScript::width() const { return m_ventana.width(); }
int ZCZintraMainWindowForScript::height() const { return m_ventana.height(); }
void ZCZintraMainWindowForScript::move(int x, int y) { m_ventana.move(x, y); }
void ZCZintraMainWindowForScript::resize(int nWidth, int nHeight) { m_ventana.resize(nWidth, nHeight); }

// Builds the flags anew instead of changing the current ones, so a window flag set earlier and not
// listed here is lost. For example, nFlags 17 is 1 + 16 and asks for the title and the close
// button, without system menu, minimize or maximize.
void ZCZintraMainWindowForScript::customizeWindowHint(int nFlags)
{
    // The script's bits are small numbers of their own and differ from Qt's values, so each is
    // translated through this table. Bits outside the table are ignored.
    const std::pair<HintFlag, Qt::WindowType> partes[] = {{HintTitle, Qt::WindowTitleHint},
                                                          {HintSystemMenu, Qt::WindowSystemMenuHint},
                                                          {HintMinimizeButton, Qt::WindowMinimizeButtonHint},
                                                          {HintMaximizeButton, Qt::WindowMaximizeButtonHint},
                                                          {HintCloseButton, Qt::WindowCloseButtonHint}};
    // CustomizeWindowHint turns off Qt's default decorations; without it, hints left out could
    // still appear.
    Qt::WindowFlags flags = Qt::Window | Qt::CustomizeWindowHint;
    for (const auto& parte : partes)
        flags.setFlag(parte.second, nFlags & parte.first);
    m_ventana.setWindowFlags(flags);
    // Qt hides a widget when its window flags are set, so it has to be shown again. A window that
    // was hidden before the call becomes visible too.
    m_ventana.show();
}

// Docks and toolbars

QDockWidget* ZCZintraMainWindowForScript::Dock(const QString& id) const
{
    // value() gives null for an identifier that the map does not hold, and the callers count on
    // that.
    return m_ventana.m_mpDocks.value(ZCIdentificadorPrimario(id));
}

QToolBar* ZCZintraMainWindowForScript::Barra(const QString& id) const
{
    return m_ventana.m_mpToolBars.value(ZCIdentificadorPrimario(id));
}

QWidget* ZCZintraMainWindowForScript::DockOBarra(const QString& id) const
{
    QWidget* dock = Dock(id);
    // The dock wins: a toolbar is looked for only when no dock has the identifier.
    return dock ? dock : Barra(id);
}

bool ZCZintraMainWindowForScript::isDockVisible(const QString& szIdPrimarioDock) const
{
    const QWidget* dock = DockOBarra(szIdPrimarioDock);
    // isVisible() also depends on the parents, so a docked dock counts as not visible while the
    // main window is hidden.
    return dock && dock->isVisible();
}

void ZCZintraMainWindowForScript::showDock(const QString& szIdPrimarioDock)
{
    if (QWidget* dock = DockOBarra(szIdPrimarioDock))
        dock->show();
}

void ZCZintraMainWindowForScript::hideDock(const QString& szIdPrimarioDock)
{
    if (QWidget* dock = DockOBarra(szIdPrimarioDock))
        dock->hide();
}

bool ZCZintraMainWindowForScript::isDockFloating(const QString& szIdPrimarioDock) const
{
    // Docks and toolbars are asked apart because QWidget, their common base, has no isFloating().
    if (const QDockWidget* dock = Dock(szIdPrimarioDock))
        return dock->isFloating();
    const QToolBar* barra = Barra(szIdPrimarioDock);
    return barra && barra->isFloating();
}

void ZCZintraMainWindowForScript::setDockFloating(const QString& szIdPrimarioDock, bool bSetFloating)
{
    // Docks only, since QToolBar can tell whether it floats but has no public call to make it
    // float.
    if (QDockWidget* dock = Dock(szIdPrimarioDock))
        dock->setFloating(bSetFloating);
}

void ZCZintraMainWindowForScript::setDockFeatures(const QString& szIdPrimarioDock, int nF)
{
    // nF replaces the whole set of features, so 0 leaves the dock none. The mask drops bits that
    // Qt does not define: 19 is 16 + 2 + 1, and & 15 leaves 3, closable and movable.
    if (QDockWidget* dock = Dock(szIdPrimarioDock))
        dock->setFeatures(QDockWidget::DockWidgetFeatures(nF) & QDockWidget::DockWidgetFeatureMask);
}

QObject* ZCZintraMainWindowForScript::dockDataView(const QString& szIdPrimarioDock) const
{
    // Null also when the dock holds a view of another class, because the cast then fails.
    return qobject_cast<ZCPVControl*>(m_ventana.m_mpVistasDocks.value(ZCIdentificadorPrimario(szIdPrimarioDock)));
}

QObject* ZCZintraMainWindowForScript::dockToolbar(const QString& szIdPrimarioDock) const
{
    return Barra(szIdPrimarioDock);
}

// Menu bar

bool ZCZintraMainWindowForScript::isMenuBarVisible() const { return m_ventana.menuBar()->isVisible(); }
void ZCZintraMainWindowForScript::showMenuBar() { m_ventana.menuBar()->show(); }
void ZCZintraMainWindowForScript::hideMenuBar() { m_ventana.menuBar()->hide(); }
void ZCZintraMainWindowForScript::clearMenuBar() { m_ventana.menuBar()->clear(); }

// Puts the action before the entry now at nPos. QList::value() gives null for a position that does
// not exist, and insertAction() with null appends: with three entries, 1 inserts before the
// second, while -1 or 3 adds at the end. A null action is ignored, so callers can pass on the
// result of a failed lookup.
void ZCZintraMainWindowForScript::Inserta(int nPos, QAction* accion)
{
    QMenuBar* barra = m_ventana.menuBar();
    if (accion)
        barra->insertAction(barra->actions().value(nPos), accion);
}

void ZCZintraMainWindowForScript::insertActionToMenuBar(int nPos, const QString& szIDJSAction)
{
    ZCIdentificadorRef accion;
    if (GetEstibador()->ConvertStringToIdRef(szIDJSAction, accion))
        Inserta(nPos, m_ventana.GetAction(accion));
}

void ZCZintraMainWindowForScript::insertMenuToMenuBar(int nPos, const QString& szIDJSMenu)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moMenu, szIDJSMenu);
    QList<const ZCMapObjeto*> padres;
    const QMenu* menu = objeto ? m_ventana.createMenu(objeto, &m_ventana, padres) : nullptr;
    // A menu enters a bar through its menuAction(). When there is no such object or no menu was
    // made, null goes on and the bar stays as it was.
    Inserta(nPos, menu ? menu->menuAction() : nullptr);
}

void ZCZintraMainWindowForScript::insertStockMenuToMenuBar(int nPos, int nStockMenu)
{
    // Checked before the cast, so that only 0 to 11 reach the window; StockMenusCount, 12, is a
    // bound and not a menu.
    const bool conocido = nStockMenu >= 0 && nStockMenu < StockMenusCount;
    const QMenu* menu = conocido ? m_ventana.getStockMenuForMenuBar(EMIMenuStockLanzadorAction(nStockMenu)) : nullptr;
    Inserta(nPos, menu ? menu->menuAction() : nullptr);
}

void ZCZintraMainWindowForScript::insertSeparatorToMenuBar(int nPos)
{
    // insertAction() takes no ownership, so the bar is made the parent and deletes the separator
    // when it is destroyed itself.
    auto* separador = new QAction(m_ventana.menuBar());
    separador->setSeparator(true);
    Inserta(nPos, separador);
}

// Status bar

bool ZCZintraMainWindowForScript::isStatusBarVisible() const { return m_ventana.statusBar()->isVisible(); }
void ZCZintraMainWindowForScript::showStatusBar() { m_ventana.statusBar()->show(); }
void ZCZintraMainWindowForScript::hideStatusBar() { m_ventana.statusBar()->hide(); }
QString ZCZintraMainWindowForScript::currentMessageStatusBar() const { return m_ventana.statusBar()->currentMessage(); }
void ZCZintraMainWindowForScript::clearMessageStatusBar() { m_ventana.statusBar()->clearMessage(); }

void ZCZintraMainWindowForScript::showMessageStatusBar(const QString& szMsg, int nMiliSegsTimeout)
{
    m_ventana.statusBar()->showMessage(szMsg, nMiliSegsTimeout);
}

bool ZCZintraMainWindowForScript::isSizeGripEnabledStatusBar() const
{
    return m_ventana.statusBar()->isSizeGripEnabled();
}

void ZCZintraMainWindowForScript::setSizeGripEnabledStatusBar(bool bSet)
{
    m_ventana.statusBar()->setSizeGripEnabled(bSet);
}

// What the program's window does

void ZCZintraMainWindowForScript::runAction(const QString& szIDJSAction)
{
    // The name must be that of a moAction object. m_vista becomes null once its view is destroyed,
    // and the action then runs without a view.
    if (const ZCMapObjeto* accion = GetEstibador()->GetObjeto(moAction, szIDJSAction))
        m_ventana.RunAction(accion, m_vista);
}

void ZCZintraMainWindowForScript::showDockBackgroundProcesses() { m_ventana.showDockBackgroundProcesses(); }
void ZCZintraMainWindowForScript::hideDockBackgroundProcesses() { m_ventana.hideDockBackgroundProcesses(); }
void ZCZintraMainWindowForScript::toggleDockBackgroundProcesses() { m_ventana.toggleDockBackgroundProcesses(); }
void ZCZintraMainWindowForScript::dialogChangeUserPassword() { m_ventana.dialogChangeUserPassword(); }

// The views

static ZMdiView* ParaGuion(ZCViewMapVision* vista) { return vista ? vista->Get_JS_ZMdiView() : nullptr; }
// The way back from the script's object to its view, the reverse of ParaGuion. It relies on the
// ZMdiView having the view as its QObject parent; with another parent, or none, the result is
// null.
static ZCViewMapVision* View(const ZMdiView* vista)
{
    return vista ? qobject_cast<ZCViewMapVision*>(vista->parent()) : nullptr;
}

int ZCZintraMainWindowForScript::bootMode() const { return m_marco ? m_marco->GetModoMarco() : -1; }

void ZCZintraMainWindowForScript::setBootMode(int nMode)
{
    // A mode outside 0 to 2 is ignored. The number is cast as it stands, so BootMode and
    // EMIModoArranqueMarco have to agree in their values.
    if (m_marco && nMode >= ModeTAB && nMode <= ModeSDI)
        m_marco->changeModoMarcoTo(EMIModoArranqueMarco(nMode));
}

int ZCZintraMainWindowForScript::viewsCount() const { return m_marco ? m_marco->GetNumeroViews() : 0; }

ZMdiView* ZCZintraMainWindowForScript::getViewAt(int nIndex) const
{
    return ParaGuion(m_marco ? m_marco->GetView(nIndex) : nullptr);
}

void ZCZintraMainWindowForScript::nextView()
{
    if (m_marco)
        m_marco->nextView();
}

void ZCZintraMainWindowForScript::prevView()
{
    if (m_marco)
        m_marco->prevView();
}

ZMdiView* ZCZintraMainWindowForScript::currentView() const
{
    return ParaGuion(m_marco ? m_marco->GetCurrentView() : nullptr);
}

void ZCZintraMainWindowForScript::setCurrentView(ZMdiView* pView)
{
    // Needs no test of m_marco, as the call is one of the base window's.
    if (ZCViewMapVision* vista = View(pView))
        m_ventana.setCurrentView(vista);
}

void ZCZintraMainWindowForScript::closeCurrentView()
{
    if (m_marco)
        m_marco->closeView();
}

void ZCZintraMainWindowForScript::closeViewAt(int nIndex)
{
    if (m_marco)
        m_marco->closeView(nIndex);
}

void ZCZintraMainWindowForScript::closeView(ZMdiView* pView)
{
    if (ZCViewMapVision* vista = m_marco ? View(pView) : nullptr)
        m_marco->closeView(vista);
}

void ZCZintraMainWindowForScript::closeAllViews()
{
    if (m_marco)
        m_marco->closeAllViews();
}

void ZCZintraMainWindowForScript::mdiCascade()
{
    if (m_marco)
        m_marco->arreglarMdiCascada();
}

void ZCZintraMainWindowForScript::mdiTile()
{
    if (m_marco)
        m_marco->arreglarMdiMosaico();
}

// Opens a view of an object on a copy of `origen`, so the caller keeps its own procesador and the
// view works with another. Null when the object does not exist, there is no data, the data does
// not fit the object, or no view could be made.
ZMdiView* ZCZintraMainWindowForScript::Abre(int tipo, const QString& senda, ZCProcesador* origen)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(EMITipoMapObjeto(tipo), senda);
    ZCIdentificadorRef tabla;
    // The order counts: the null tests guard the calls after them, and GetOrigen() fills `tabla`
    // before EsTuTablaOrigen() reads it. Both the kind of origin and the table must match.
    if (!objeto || !origen || objeto->GetOrigen(tabla) != origen->m_eOrigen || !origen->EsTuTablaOrigen(tabla))
        return nullptr;
    // Holds the copy until a view has it, so each early return deletes it.
    std::unique_ptr<ZCProcesador> copia(origen->DuplicarProcesador());
    if (!copia)
        return nullptr;
    // Done before the view is added, because addNewViewPVC gets the copy but not the object.
    copia->InitObjetoMain(objeto);
    ZCViewMapVision* vista = m_ventana.addNewViewPVC(copia.get(), nullptr);
    // With a view, the copy is left to it and must not be deleted here. Without one, unique_ptr
    // deletes it on return.
    if (vista)
        copia.release();
    return ParaGuion(vista);
}

ZMdiView* ZCZintraMainWindowForScript::addDataView(int nTipoObjeto, const QString& szIdRefObjeto,
                                                   ZCZintraRegisterListObjectForScript* pRegList)
{
    // A null list becomes a null origin, which Abre answers with null.
    return Abre(nTipoObjeto, szIdRefObjeto, pRegList ? pRegList->GetProcesador() : nullptr);
}

ZMdiView* ZCZintraMainWindowForScript::addDataView(int nTipoObjeto, const QString& szIdRefObjeto, ZRegister* pReg)
{
    return Abre(nTipoObjeto, szIdRefObjeto, pReg ? pReg->GetProcesador() : nullptr);
}

ZMdiView* ZCZintraMainWindowForScript::addWebView(const QString& szUrl)
{
    // QUrl parses the text as it stands and adds no scheme, so a bare host name remains a relative
    // URL.
    return ParaGuion(m_ventana.addNewViewWeb(QUrl(szUrl)));
}

ZMdiView* ZCZintraMainWindowForScript::addWebViewInspector(const QString& szUrl)
{
    return ParaGuion(m_ventana.addNewViewWebInspector(QUrl(szUrl)));
}

// Files

QString ZCZintraMainWindowForScript::fileDialogGetExistingDirectory(const QString& szCaption, const QString& szDir,
                                                                    int optionFlags)
{
    // The dialog blocks until the user answers, so it is run through PreguntaDeScript with the
    // engine that QScriptable gives for the current call. Cancelling gives an empty string.
    return PreguntaDeScript(engine(), [&] {
        return QFileDialog::getExistingDirectory(&m_ventana, szCaption, szDir, QFileDialog::Options(optionFlags));
    });
}

QString ZCZintraMainWindowForScript::fileDialogGetOpenFileName(const QString& szCaption, const QString& szDir,
                                                               const QString& szFilter, QString szSelectedFilter,
                                                               int optionFlags)
{
    return PreguntaDeScript(engine(), [&] {
        // szSelectedFilter is a copy: it sets the filter chosen at the start, and the dialog
        // writes the user's choice into that copy, which the script does not get back.
        return QFileDialog::getOpenFileName(&m_ventana, szCaption, szDir, szFilter, &szSelectedFilter,
                                            QFileDialog::Options(optionFlags));
    });
}

QStringList ZCZintraMainWindowForScript::fileDialogGetOpenFileNames(const QString& szCaption, const QString& szDir,
                                                                    const QString& szFilter, QString szSelectedFilter,
                                                                    int optionFlags)
{
    return PreguntaDeScript(engine(), [&] {
        // Cancelling gives an empty list.
        return QFileDialog::getOpenFileNames(&m_ventana, szCaption, szDir, szFilter, &szSelectedFilter,
                                             QFileDialog::Options(optionFlags));
    });
}

QString ZCZintraMainWindowForScript::fileDialogGetSaveFileName(const QString& szCaption, const QString& szDir,
                                                               const QString& szFilter, QString szSelectedFilter,
                                                               int optionFlags)
{
    return PreguntaDeScript(engine(), [&] {
        // Only a name is returned and no file is created. Qt asks before an existing file is
        // chosen, unless the options hold DontConfirmOverwrite.
        return QFileDialog::getSaveFileName(&m_ventana, szCaption, szDir, szFilter, &szSelectedFilter,
                                            QFileDialog::Options(optionFlags));
    });
}

// Finds the type from the class name: ZLineEdit loses its Z, becomes "WTypeLineEdit" and gives 3.
int ZCZintraMainWindowForScript::widgetType(QObject* pWidget) const
{
    // Data views are known by cast instead of by name, so classes derived from ZCPVControl count
    // as well.
    if (!pWidget || qobject_cast<ZCPVControl*>(pWidget))
        return pWidget ? WTypeDataView : -1;
    const QByteArray clase = pWidget->metaObject()->className();
    // Needs its own case, since the general rule would look for "WTypeCWebView", which is no
    // enumerator.
    if (clase == "ZCWebView")
        return WTypeWebView;
    // Without the test for Z, Qt's own QLabel would also turn into "WTypeLabel" and pass for a
    // known widget. keyToValue() gives -1 for a name that the enum lacks.
    return clase.startsWith('Z') ? QMetaEnum::fromType<WidgetType>().keyToValue(("WType" + clase.mid(1)).constData())
                                 : -1;
}

#include "moc_ZCZintraMainWindowForScript.cpp"
