/*
 * Keeps the views in one replaceable container, a tab widget, an MDI area or a stack, and lets
 * callers work by view or index whatever the mode. Init builds the container and, when the mode
 * changes, carries the views over with RemoveView and AddView. Closing runs from closeView through
 * CierraView, which asks CanCloseView before anything is taken out, and then goes back to the view
 * the closed one was opened from. That chain, m_anteriores, is emptied by the slots for a change
 * of current view, so a method that causes such a change itself works on a copy and writes it back
 * afterwards.
 */
#include "devgui/shell/ZCMainWindowMapVision.h"

#include "core/values/ModoBetaTester.h"
#include "devgui/widgets/RetiraVista.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDockWidget>
#include <QMdiArea>
#include <QMdiSubWindow>
#include <QMenu>
#include <QShortcut>
#include <QStackedWidget>
#include <QTabWidget>
#include <QTimer>
#include <QVBoxLayout>

#include <algorithm>
#include <utility>

namespace {

/// An "&" in a title is a letter of it, not the key of a menu.
QString SinTeclas(QString titulo) { return titulo.replace(QLatin1Char('&'), QLatin1String("&&")); }

/// A view's window among others. Qt hides it for a moment when it becomes larger or smaller; whoever writes there goes
/// on in the same cell.
class MarcoMdi : public QMdiSubWindow
{
protected:
    void changeEvent(QEvent* evento) override
    {
        // Handling the event can end with the window deleted, and then the flag must not be
        // written.
        const QPointer<MarcoMdi> vive(this);
        // One change brings another.
        const bool antes = std::exchange(m_cambiaDeTamano, evento->type() == QEvent::WindowStateChange);
        // The flag holds for this event alone: inside a WindowStateChange (true), a nested event
        // of another type sets false, and true is back when it returns.
        QMdiSubWindow::changeEvent(evento);
        if (vive)
            m_cambiaDeTamano = antes;
    }
    // True tells the caller that the focus has been dealt with, so it stays in its field while the
    // window is hidden in mid-change. A visible window passes the focus on as usual.
    bool focusNextPrevChild(bool siguiente) override
    {
        return (m_cambiaDeTamano && !isVisible()) || QMdiSubWindow::focusNextPrevChild(siguiente);
    }

private:
    bool m_cambiaDeTamano = false;
};

} // namespace

ZCMainWindowMapVision::ZCMainWindowMapVision(const QString& nombre, QWidget* pParent, Qt::WindowFlags flags)
    : ZCMainWindowMap(nombre, pParent, flags)
{
    // The container lives in the layout of a lasting central widget. It can be exchanged there
    // without setCentralWidget, which would delete the previous one.
    auto* centro = new QWidget(this);
    m_layoutCentral = new QVBoxLayout(centro);
    m_layoutCentral->setContentsMargins(0, 0, 0, 0);
    setCentralWidget(centro);
}

// The container is a child, deleted by the base destructors when the members of this class are
// already gone; a slot that ran then would still use them.
ZCMainWindowMapVision::~ZCMainWindowMapVision()
{
    // What the container says while it goes reaches nobody.
    if (m_contenedor)
        m_contenedor->disconnect(this);
}

void ZCMainWindowMapVision::Init(EMIModoArranqueMarco nModo)
{
    QList<ZCViewMapVision*> views;
    // Read before the container is exchanged and m_iniciado is set, since both change below.
    const bool primera = !m_contenedor && !m_iniciado;
    setUpdatesEnabled(false);
    if (m_contenedor) {
        // Views that pass the keyboard on to each other while they move forget which field had it.
        if (m_contenedor->isAncestorOf(QApplication::focusWidget()))
            centralWidget()->setFocus(Qt::OtherFocusReason);
        // Taking the views out changes the current one again and again; those signals would be
        // reported as if the user had moved between views.
        m_contenedor->disconnect(this);
        // The views are collected first, because each removal shifts the indexes of the rest.
        GetAllViews(views);
        for (ZCViewMapVision* view : qAsConst(views))
            RemoveView(view);
        m_layoutCentral->removeWidget(m_contenedor);
        // The container is empty by now. A view still inside would be deleted with it as its
        // child.
        delete m_contenedor;
        m_contenedor = nullptr;
    }
    m_iniciado = true;
    m_nModo = nModo;
    if (nModo == arrTab) {
        auto* pestanas = new QTabWidget(this);
        pestanas->setTabsClosable(true);
        pestanas->setMovable(true);
        pestanas->setDocumentMode(true);
        connect(pestanas, &QTabWidget::currentChanged, this, &ZCMainWindowMapVision::currentChangedTabCentral);
        // The tab only asks to be closed; QTabWidget removes nothing by itself, so a view that
        // refuses keeps its tab.
        connect(pestanas, &QTabWidget::tabCloseRequested, this, [this](int n) { closeView(n); });
        m_contenedor = pestanas;
    } else if (nModo == arrMDI) {
        auto* area = new QMdiArea(this);
        area->setBackground(palette().color(QPalette::Window).darker(112));
        // Else the main window grows with them, and those at the edge are out of reach.
        area->setHorizontalScrollBarPolicy(Qt::ScrollBarAsNeeded);
        area->setVerticalScrollBarPolicy(Qt::ScrollBarAsNeeded);
        connect(area, &QMdiArea::subWindowActivated, this, &ZCMainWindowMapVision::currentChangedMdiCentral);
        m_contenedor = area;
    } else if (nModo == arrSDI) {
        auto* pila = new QStackedWidget(this);
        connect(pila, &QStackedWidget::currentChanged, this, &ZCMainWindowMapVision::currentChangedTabCentral);
        m_contenedor = pila;
    }
    if (m_contenedor) {
        m_layoutCentral->addWidget(m_contenedor);
        m_contenedor->show();
        for (ZCViewMapVision* view : qAsConst(views)) {
            // AddView calls OnViewAdded again for each view moved, so an override must expect the
            // same view more than once. The views keep their order in the list.
            AddView(view);
            view->show();
            view->TomaTeclado();
        }
    }
    setUpdatesEnabled(true);

    // A second set of shortcuts with the same keys would make them ambiguous, and Qt then no
    // longer emits activated. Hence they are made once and outlive each container.
    if (primera) {
        const auto atajo = [this](int tecla, auto ranura) {
            connect(new QShortcut(Qt::CTRL + tecla, this), &QShortcut::activated, this, ranura);
        };
        atajo(Qt::Key_F4, [this] { closeView(); });
        atajo(Qt::Key_F5, [this] { prevView(); });
        atajo(Qt::Key_F6, [this] { nextView(); });
    }
}

// The three containers

QTabWidget* ZCMainWindowMapVision::Pestanas() const { return qobject_cast<QTabWidget*>(m_contenedor); }
// The type of the container decides the mode here, not m_nModo. Without a container the cast of
// null gives null, so all three tell the callers that there is nothing to do.
QMdiArea* ZCMainWindowMapVision::Area() const { return qobject_cast<QMdiArea*>(m_contenedor); }
QStackedWidget* ZCMainWindowMapVision::Pila() const { return qobject_cast<QStackedWidget*>(m_contenedor); }

// Null for no window, for an empty one and for one whose widget is not a view.
static ZCViewMapVision* ViewDe(const QMdiSubWindow* ventana)
{
    return ventana ? qobject_cast<ZCViewMapVision*>(ventana->widget()) : nullptr;
}

int ZCMainWindowMapVision::GetNumeroViews() const
{
    if (const QTabWidget* pestanas = Pestanas())
        return pestanas->count();
    if (const QMdiArea* area = Area())
        return area->subWindowList().size();
    return Pila() ? Pila()->count() : 0;
}

// An index out of range, -1 included, gives null in each mode. Sub-windows are counted in the
// order of their creation, so bringing one to the front does not change its index.
ZCViewMapVision* ZCMainWindowMapVision::GetView(int nIndex) const
{
    if (const QTabWidget* pestanas = Pestanas())
        return qobject_cast<ZCViewMapVision*>(pestanas->widget(nIndex));
    if (const QMdiArea* area = Area())
        return ViewDe(area->subWindowList().value(nIndex));
    return Pila() ? qobject_cast<ZCViewMapVision*>(Pila()->widget(nIndex)) : nullptr;
}

// Widgets that are not views are left out, so a position in the list need not be the index in the
// container.
void ZCMainWindowMapVision::GetAllViews(QList<ZCViewMapVision*>& vistas) const
{
    vistas.clear();
    const int n = GetNumeroViews();
    for (int i = 0; i < n; ++i) {
        if (ZCViewMapVision* view = GetView(i))
            vistas.append(view);
    }
}

ZCViewMapVision* ZCMainWindowMapVision::GetCurrentView() const
{
    if (const QTabWidget* pestanas = Pestanas())
        return qobject_cast<ZCViewMapVision*>(pestanas->currentWidget());
    // Also while another window of the program has the focus.
    if (const QMdiArea* area = Area())
        return ViewDe(area->currentSubWindow());
    return Pila() ? qobject_cast<ZCViewMapVision*>(Pila()->currentWidget()) : nullptr;
}

QMdiSubWindow* ZCMainWindowMapVision::GetMdiFrame(const ZCViewMapVision* pView) const
{
    if (const QMdiArea* area = Area()) {
        const QList<QMdiSubWindow*> ventanas = area->subWindowList();
        for (QMdiSubWindow* ventana : ventanas) {
            if (ventana->widget() == pView)
                return ventana;
        }
    }
    return nullptr;
}

/// Commands are meant for the window in front, and not for one that has just been put away.
static void DejaMinimizada(QMdiArea* area, const QMdiSubWindow* ventana)
{
    // This runs after the event, so everything is checked again: the area may be gone, another
    // window may be current, or this one may have been restored.
    if (!area || area->currentSubWindow() != ventana || !ventana->isMinimized())
        return;
    // In stacking order the topmost window comes last, so the search from the end finds the one in
    // front. If all are minimized or hidden, the current one stays.
    const QList<QMdiSubWindow*> ventanas = area->subWindowList(QMdiArea::StackingOrder);
    const auto delante = std::find_if(ventanas.crbegin(), ventanas.crend(), [](const QMdiSubWindow* otra) {
        return otra->isVisible() && !otra->isMinimized();
    });
    if (delante != ventanas.crend())
        area->setActiveSubWindow(*delante);
}

void ZCMainWindowMapVision::AddView(ZCViewMapVision* pView)
{
    if (!m_contenedor)
        return;
    // While this is set the slots do not call OnCurrentViewChanged; the new view is announced
    // once, by OnViewAdded below.
    m_anadiendo = true;
    // Adding the view makes the slots empty m_anteriores, so the chain is continued in a copy. The
    // current view has to be read before the new one takes its place; for a first view it is null.
    auto anteriores = m_anteriores;
    anteriores.append(GetCurrentView());
    if (QTabWidget* pestanas = Pestanas()) {
        pestanas->addTab(pView, pView->m_icono, SinTeclas(pView->m_szTitulo));
    } else if (QMdiArea* area = Area()) {
        auto* ventana = new MarcoMdi;
        ventana->setWidget(pView);
        ventana->setWindowTitle(pView->m_szTitulo);
        ventana->setWindowIcon(pView->m_icono);
        // Close and minimize events of the window pass through eventFilter from here on.
        ventana->installEventFilter(this);
        // Its keys are those of the frame.
        const QList<QAction*> ordenes = ventana->systemMenu()->actions();
        for (QAction* orden : ordenes)
            orden->setShortcut(QKeySequence());
        area->addSubWindow(ventana);
        pView->SetStyleHints();
        pView->show();
        ventana->show();
    } else {
        Pila()->addWidget(pView);
    }
    SetCurrentView(pView);
    // What is typed next is meant for it, also when a panel has opened it that floats.
    if (qobject_cast<QDockWidget*>(QApplication::activeWindow()))
        activateWindow();
    // Written back after the last step that can change the current view. If B is opened from A and
    // C from B, the chain ends in A, B: closing C leads to B, and closing B then to A.
    m_anteriores = anteriores;
    m_anadiendo = false;
    OnViewAdded(pView);
}

// Title and icon are set before the other AddView, which copies them into the tab or window. The
// object must not be null; the text may be.
void ZCMainWindowMapVision::AddView(ZCViewMapVision* pView, const ZCMapObjeto* pObjeto, const QString* texto)
{
    const QString nombre = pObjeto->GetNombre();
    // Both parts are filled in at once, so a "%2" within the name stays as it is. The name "Stock"
    // with the text "2024" gives "Stock: 2024".
    pView->m_szTitulo = texto ? QStringLiteral("%1: %2").arg(nombre, *texto) : nombre;
    QString icono;
    pObjeto->GetMapInfoMimeSourceIcos(icono, 0);
    pView->m_icono = GetGestorRecursos()->GetIconoDeRuta(icono);
    AddView(pView);
}

// In each mode the view ends as a hidden child of the main window, since setParent hides a widget.
// It also leaves the chain of previous views, so that closing another one cannot lead back to it.
void ZCMainWindowMapVision::RemoveView(ZCViewMapVision* pView)
{
    if (!m_contenedor)
        return;
    auto anteriores = m_anteriores;
    anteriores.removeAll(pView);
    if (QTabWidget* pestanas = Pestanas()) {
        const int indice = pestanas->indexOf(pView);
        if (indice >= 0)
            pestanas->removeTab(indice);
        pView->setParent(this);
    } else if (QMdiArea* area = Area()) {
        if (QMdiSubWindow* ventana = GetMdiFrame(pView)) {
            // It may be in the middle of an event of its own.
            ventana->removeEventFilter(this);
            // The view has to leave its window first, or it would be deleted along with it.
            ventana->setWidget(nullptr);
            pView->setParent(this);
            // After this the window has no parent to delete it, which is why it is handed to
            // deleteLater.
            area->removeSubWindow(ventana);
            ventana->hide();
            ventana->deleteLater();
        }
    } else {
        Pila()->removeWidget(pView);
        pView->setParent(this);
    }
    m_anteriores = anteriores;
}

// With tabs the focus is moved only if it is not already inside the view, so a field in use keeps
// it. When TomaTeclado returns false the view itself gets the focus. The view must not be null.
void ZCMainWindowMapVision::SetCurrentView(ZCViewMapVision* pView)
{
    if (QTabWidget* pestanas = Pestanas()) {
        pestanas->setCurrentWidget(pView);
        if (!pView->isAncestorOf(QApplication::focusWidget()) && !pView->TomaTeclado())
            pView->setFocus(Qt::OtherFocusReason);
    } else if (QMdiArea* area = Area()) {
        if (QMdiSubWindow* ventana = GetMdiFrame(pView))
            area->setActiveSubWindow(ventana);
    } else if (Pila()) {
        Pila()->setCurrentWidget(pView);
    }
}

// Null and widgets of other types are ignored.
void ZCMainWindowMapVision::setCurrentView(QWidget* pView)
{
    if (auto* view = qobject_cast<ZCViewMapVision*>(pView))
        SetCurrentView(view);
}

// A tab needs its "&" doubled, while a window title takes the text as it is. A stack shows no
// title, so nothing is updated there.
void ZCMainWindowMapVision::SetTituloView(ZCViewMapVision* pView)
{
    if (QTabWidget* pestanas = Pestanas()) {
        const int indice = pestanas->indexOf(pView);
        if (indice >= 0)
            pestanas->setTabText(indice, SinTeclas(pView->m_szTitulo));
    } else if (QMdiSubWindow* ventana = GetMdiFrame(pView)) {
        ventana->setWindowTitle(pView->m_szTitulo);
    }
}

void ZCMainWindowMapVision::SetTituloView(ZCViewMapVision* pView, const QString& szTitulo)
{
    pView->m_szTitulo = szTitulo;
    SetTituloView(pView);
}

// A change by the user breaks the chain: whoever has moved on by himself is not sent back later.
// The index is -1 when the last view has gone; GetView then gives null and nothing is reported.
void ZCMainWindowMapVision::currentChangedTabCentral(int nIndexNewCurrent)
{
    m_anteriores.clear();
    ZCViewMapVision* view = Area() ? nullptr : GetView(nIndexNewCurrent);
    if (!m_anadiendo && view)
        OnCurrentViewChanged(view);
}

// The window is null when none is active any more. That is not reported as a change, but the chain
// is emptied all the same.
void ZCMainWindowMapVision::currentChangedMdiCentral(QMdiSubWindow* pNewSubWindowActive)
{
    m_anteriores.clear();
    ZCViewMapVision* view = ViewDe(pNewSubWindowActive);
    if (!m_anadiendo && view)
        OnCurrentViewChanged(view);
}

// Ways through the views

void ZCMainWindowMapVision::nextView()
{
    if (QMdiArea* area = Area())
        area->activateNextSubWindow();
    else
        Avanza(1);
}

void ZCMainWindowMapVision::prevView()
{
    if (QMdiArea* area = Area())
        area->activatePreviousSubWindow();
    else
        Avanza(-1);
}

// Adding n keeps the remainder from being negative. With three views, a step back from 0 gives (0
// - 1 + 3) % 3 = 2, and a step on from 2 gives (2 + 1 + 3) % 3 = 0. Without views the division is
// not reached.
void ZCMainWindowMapVision::Avanza(int pasos)
{
    const int n = GetNumeroViews();
    const int actual = Pestanas() ? Pestanas()->currentIndex() : Pila() ? Pila()->currentIndex() : 0;
    if (n > 0)
        SetCurrentView(GetView((actual + pasos + n) % n));
}

void ZCMainWindowMapVision::arreglarMdiCascada()
{
    if (QMdiArea* area = Area())
        area->cascadeSubWindows();
}

void ZCMainWindowMapVision::arreglarMdiMosaico()
{
    if (QMdiArea* area = Area())
        area->tileSubWindows();
}

void ZCMainWindowMapVision::changeModoMarcoToTAB() { changeModoMarcoTo(arrTab); }
void ZCMainWindowMapVision::changeModoMarcoToMDI() { changeModoMarcoTo(arrMDI); }
void ZCMainWindowMapVision::changeModoMarcoToSDI() { changeModoMarcoTo(arrSDI); }

void ZCMainWindowMapVision::changeModoMarcoTo(EMIModoArranqueMarco nModo)
{
    // The current mode is left alone, which spares a rebuild. A value out of range must not reach
    // Init, which would take the views out and have no container to put them into.
    if (nModo != m_nModo && nModo >= arrTab && nModo <= arrSDI)
        Init(nModo);
}

// Closing

bool ZCMainWindowMapVision::EstaEnMarco(const ZCViewMapVision* pView) const
{
    QList<ZCViewMapVision*> views;
    GetAllViews(views);
    // Only addresses are compared; the view itself is not touched.
    return views.contains(const_cast<ZCViewMapVision*>(pView));
}

void ZCMainWindowMapVision::CierraView(ZCViewMapVision* pView)
{
    // While the question is open, the view may have gone by another way, and a second question would be one too many.
    const QPointer<ZCViewMapVision> view = pView;
    // Asking to close the same view again while its question is open does nothing.
    if (m_preguntando.contains(pView) || !EstaEnMarco(pView))
        return;
    m_preguntando.append(pView);
    const QPointer<ZCViewMapVision> enUso = GetCurrentView();
    const bool cierra = CanCloseView(pView);
    // Taken off the list whatever the answer, so that a view which refused can be asked again.
    m_preguntando.removeOne(pView);
    if (!cierra || !view || !EstaEnMarco(view))
        return;
    // A question may have brought it to the front.
    const bool vuelve = enUso && enUso != view && GetCurrentView() == view;
    RemoveView(view);
    RetiraVista(view);
    // If A was in use and the question for B brought B forward, A is made current again, provided
    // it has survived the question and the removal.
    if (vuelve && enUso && EstaEnMarco(enUso)) {
        SetCurrentView(enUso);
        if (!Area()) // Qt has passed by another field
            enUso->TomaTeclado();
    }
    // Reached only when a view has really gone. closeView goes back to the previous view after
    // this call, so an override does not yet see that change.
    OnViewClosed();
}

void ZCMainWindowMapVision::VuelveAViewAnterior()
{
    // Deleted views have become null in the list and are dropped with the null of a first view. If
    // nothing is left, the container's own choice of current view stands.
    auto anteriores = m_anteriores;
    anteriores.removeAll(nullptr);
    if (anteriores.isEmpty() || EsModoBetaTester(QStringLiteral("noVolverVistaNueva")))
        return;
    setCurrentView(anteriores.takeLast());
    m_anteriores = anteriores; // of which that has been opened
}

void ZCMainWindowMapVision::closeView() { closeView(GetCurrentView()); }

void ZCMainWindowMapVision::closeView(ZCViewMapVision* pView)
{
    if (!pView)
        return;
    // CierraView does not tell whether it closed anything; an unchanged number of views means that
    // this one stayed.
    const int antes = GetNumeroViews();
    const bool esActual = pView == GetCurrentView();
    CierraView(pView);
    // Whoever works in another view, or has thought better of it, stays where he is.
    if (!esActual || GetNumeroViews() == antes)
        return;
    VuelveAViewAnterior();
    // A window among others keeps its own.
    ZCViewMapVision* actual = GetCurrentView();
    if (actual && !(Area() && actual->isAncestorOf(QApplication::focusWidget())) && !actual->TomaTeclado() &&
        actual->centralWidget())
        actual->centralWidget()->setFocus(Qt::OtherFocusReason);
}

void ZCMainWindowMapVision::closeView(int nIndex) { closeView(GetView(nIndex)); }

// A view that refuses does not stop the others. Going through CierraView avoids a return to the
// previous view after each one, and the QPointers allow for views that vanish while another is
// being asked.
void ZCMainWindowMapVision::closeAllViews()
{
    QList<ZCViewMapVision*> views;
    GetAllViews(views);
    for (const QPointer<ZCViewMapVision>& view : QList<QPointer<ZCViewMapVision>>(views.begin(), views.end())) {
        if (view && EstaEnMarco(view))
            CierraView(view);
    }
}

bool ZCMainWindowMapVision::eventFilter(QObject* objeto, QEvent* evento)
{
    // A sub-window's own button asks like every other way to close a view.
    if (evento->type() == QEvent::Close) {
        if (ZCViewMapVision* view = ViewDe(qobject_cast<QMdiSubWindow*>(objeto))) {
            // The event ends here, so the window never closes itself. If the view agrees,
            // RemoveView hides the window and has it deleted.
            evento->ignore();
            closeView(view);
            return true;
        }
    }
    auto* ventana = evento->type() == QEvent::WindowStateChange ? qobject_cast<QMdiSubWindow*>(objeto) : nullptr;
    // The filter sees the event before the window has handled it, so the change of active window
    // waits for the next turn of the event loop. With the window as context, the call is dropped
    // if it is deleted first.
    if (ventana && ventana->isMinimized())
        QTimer::singleShot(0, ventana, [area = QPointer<QMdiArea>(Area()), ventana] { DejaMinimizada(area, ventana); });
    return ZCMainWindowMap::eventFilter(objeto, evento);
}

#include "moc_ZCMainWindowMapVision.cpp"
