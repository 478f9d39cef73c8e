#include "devgui/shell/ZCMainWindowMapVision.h"

#include "core/values/ModoBetaTester.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QCloseEvent>
#include <QMdiArea>
#include <QMdiSubWindow>
#include <QMenu>
#include <QShortcut>
#include <QStackedWidget>
#include <QTabWidget>
#include <QVBoxLayout>

namespace {

/// An "&" in a title is a letter of it, not the key of a menu.
QString SinTeclas(QString titulo) { return titulo.replace(QLatin1Char('&'), QLatin1String("&&")); }

} // namespace

ZCMainWindowMapVision::ZCMainWindowMapVision(const QString& szNombre, QWidget* pParent, Qt::WindowFlags flags)
    : ZCMainWindowMap(szNombre, pParent, flags)
{
    auto* centro = new QWidget(this);
    m_pLayoutCentral = new QVBoxLayout(centro);
    m_pLayoutCentral->setContentsMargins(0, 0, 0, 0);
    setCentralWidget(centro);
}

ZCMainWindowMapVision::~ZCMainWindowMapVision()
{
    // What the container says while it goes reaches nobody.
    if (m_pContenedor)
        m_pContenedor->disconnect(this);
}

void ZCMainWindowMapVision::Init(EMIModoArranqueMarco nModo)
{
    QList<ZCViewMapVision*> views;
    const bool primera = !m_pContenedor && !m_bIniciado;
    setUpdatesEnabled(false);
    if (m_pContenedor) {
        m_pContenedor->disconnect(this);
        GetAllViews(views);
        for (ZCViewMapVision* view : qAsConst(views))
            RemoveView(view);
        m_pLayoutCentral->removeWidget(m_pContenedor);
        delete m_pContenedor;
        m_pContenedor = nullptr;
    }
    m_bIniciado = true;
    m_nModo = nModo;
    if (nModo == arrTab) {
        auto* pestanas = new QTabWidget(this);
        pestanas->setTabsClosable(true);
        pestanas->setMovable(true);
        pestanas->setDocumentMode(true);
        connect(pestanas, &QTabWidget::currentChanged, this, &ZCMainWindowMapVision::currentChangedTabCentral);
        connect(pestanas, &QTabWidget::tabCloseRequested, this, [this](int n) { closeView(n); });
        m_pContenedor = pestanas;
    } else if (nModo == arrMDI) {
        auto* area = new QMdiArea(this);
        area->setBackground(palette().color(QPalette::Window).darker(112));
        connect(area, &QMdiArea::subWindowActivated, this, &ZCMainWindowMapVision::currentChangedMdiCentral);
        m_pContenedor = area;
    } else if (nModo == arrSDI) {
        auto* pila = new QStackedWidget(this);
        connect(pila, &QStackedWidget::currentChanged, this, &ZCMainWindowMapVision::currentChangedTabCentral);
        m_pContenedor = pila;
    }
    if (m_pContenedor) {
        m_pLayoutCentral->addWidget(m_pContenedor);
        for (ZCViewMapVision* view : qAsConst(views)) {
            AddView(view);
            view->show();
        }
    }
    setUpdatesEnabled(true);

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

QTabWidget* ZCMainWindowMapVision::Pestanas() const { return qobject_cast<QTabWidget*>(m_pContenedor); }
QMdiArea* ZCMainWindowMapVision::Area() const { return qobject_cast<QMdiArea*>(m_pContenedor); }
QStackedWidget* ZCMainWindowMapVision::Pila() const { return qobject_cast<QStackedWidget*>(m_pContenedor); }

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

ZCViewMapVision* ZCMainWindowMapVision::GetView(int nIndex) const
{
    if (const QTabWidget* pestanas = Pestanas())
        return qobject_cast<ZCViewMapVision*>(pestanas->widget(nIndex));
    if (const QMdiArea* area = Area())
        return ViewDe(area->subWindowList().value(nIndex));
    return Pila() ? qobject_cast<ZCViewMapVision*>(Pila()->widget(nIndex)) : nullptr;
}

void ZCMainWindowMapVision::GetAllViews(QList<ZCViewMapVision*>& aViews) const
{
    aViews.clear();
    const int n = GetNumeroViews();
    for (int i = 0; i < n; ++i) {
        if (ZCViewMapVision* view = GetView(i))
            aViews.append(view);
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

void ZCMainWindowMapVision::AddView(ZCViewMapVision* pView)
{
    if (!m_pContenedor)
        return;
    m_bAnadiendo = true;
    const QPointer<ZCViewMapVision> anterior = GetCurrentView();
    if (QTabWidget* pestanas = Pestanas()) {
        pestanas->addTab(pView, pView->m_icono, SinTeclas(pView->m_szTitulo));
    } else if (QMdiArea* area = Area()) {
        auto* ventana = new QMdiSubWindow;
        ventana->setWidget(pView);
        ventana->setWindowTitle(pView->m_szTitulo);
        ventana->setWindowIcon(pView->m_icono);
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
    m_pViewAnterior = anterior;
    m_bAnadiendo = false;
    OnViewAdded(pView);
}

void ZCMainWindowMapVision::AddView(ZCViewMapVision* pView, const ZCMapObjeto* pObjeto, const QString* pszTexto)
{
    const QString nombre = pObjeto->GetNombre();
    pView->m_szTitulo = pszTexto ? QStringLiteral("%1: %2").arg(nombre, *pszTexto) : nombre;
    QString icono;
    pObjeto->GetMapInfoMimeSourceIcos(icono, 0);
    pView->m_icono = GetGestorRecursos()->GetIconoDeRuta(icono);
    AddView(pView);
}

void ZCMainWindowMapVision::RemoveView(ZCViewMapVision* pView)
{
    if (!m_pContenedor)
        return;
    const QPointer<ZCViewMapVision> anterior = m_pViewAnterior;
    if (QTabWidget* pestanas = Pestanas()) {
        const int indice = pestanas->indexOf(pView);
        if (indice >= 0)
            pestanas->removeTab(indice);
        pView->setParent(this);
    } else if (QMdiArea* area = Area()) {
        if (QMdiSubWindow* ventana = GetMdiFrame(pView)) {
            // It may be in the middle of an event of its own.
            ventana->removeEventFilter(this);
            ventana->setWidget(nullptr);
            pView->setParent(this);
            area->removeSubWindow(ventana);
            ventana->hide();
            ventana->deleteLater();
        }
    } else {
        Pila()->removeWidget(pView);
        pView->setParent(this);
    }
    m_pViewAnterior = anterior == pView ? nullptr : anterior;
}

void ZCMainWindowMapVision::SetCurrentView(ZCViewMapVision* pView)
{
    if (QTabWidget* pestanas = Pestanas()) {
        pestanas->setCurrentWidget(pView);
        if (!pView->isAncestorOf(QApplication::focusWidget()))
            pView->setFocus(Qt::OtherFocusReason);
    } else if (QMdiArea* area = Area()) {
        if (QMdiSubWindow* ventana = GetMdiFrame(pView))
            area->setActiveSubWindow(ventana);
    } else if (Pila()) {
        Pila()->setCurrentWidget(pView);
    }
}

void ZCMainWindowMapVision::setCurrentView(QWidget* pView)
{
    if (auto* view = qobject_cast<ZCViewMapVision*>(pView))
        SetCurrentView(view);
}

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

void ZCMainWindowMapVision::currentChangedTabCentral(int nIndexNewCurrent)
{
    m_pViewAnterior = nullptr;
    ZCViewMapVision* view = Area() ? nullptr : GetView(nIndexNewCurrent);
    if (!m_bAnadiendo && view)
        OnCurrentViewChanged(view);
}

void ZCMainWindowMapVision::currentChangedMdiCentral(QMdiSubWindow* pNewSubWindowActive)
{
    m_pViewAnterior = nullptr;
    ZCViewMapVision* view = ViewDe(pNewSubWindowActive);
    if (!m_bAnadiendo && view)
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

void ZCMainWindowMapVision::Avanza(int nPasos)
{
    const int n = GetNumeroViews();
    const int actual = Pestanas() ? Pestanas()->currentIndex() : Pila() ? Pila()->currentIndex() : 0;
    if (n > 0)
        SetCurrentView(GetView((actual + nPasos + n) % n));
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
    if (nModo != m_nModo && nModo >= arrTab && nModo <= arrSDI)
        Init(nModo);
}

// Closing

bool ZCMainWindowMapVision::EstaEnMarco(const ZCViewMapVision* pView) const
{
    QList<ZCViewMapVision*> views;
    GetAllViews(views);
    return views.contains(const_cast<ZCViewMapVision*>(pView));
}

void ZCMainWindowMapVision::CierraView(ZCViewMapVision* pView)
{
    // While the question is open, the view may have gone by another way, and a second question would be one too many.
    const QPointer<ZCViewMapVision> view = pView;
    if (m_aPreguntando.contains(pView))
        return;
    m_aPreguntando.append(pView);
    const bool cierra = CanCloseView(pView);
    m_aPreguntando.removeOne(pView);
    if (!cierra || !view || !EstaEnMarco(view))
        return;
    RemoveView(view);
    view->deleteLater();
    OnViewClosed();
}

void ZCMainWindowMapVision::VuelveAViewAnterior()
{
    if (m_pViewAnterior && !EsModoBetaTester(QStringLiteral("noVolverVistaNueva")))
        setCurrentView(m_pViewAnterior);
}

void ZCMainWindowMapVision::closeView() { closeView(GetCurrentView()); }

void ZCMainWindowMapVision::closeView(ZCViewMapVision* pView)
{
    if (!pView)
        return;
    const int antes = GetNumeroViews();
    CierraView(pView);
    if (GetNumeroViews() == antes)
        return;
    VuelveAViewAnterior();
    const ZCViewMapVision* actual = GetCurrentView();
    if (actual && actual->centralWidget())
        actual->centralWidget()->setFocus(Qt::OtherFocusReason);
}

void ZCMainWindowMapVision::closeView(int nIndex)
{
    if (ZCViewMapVision* view = GetView(nIndex)) {
        CierraView(view);
        VuelveAViewAnterior();
    }
}

void ZCMainWindowMapVision::closeAllViews()
{
    QList<ZCViewMapVision*> views;
    GetAllViews(views);
    for (const QPointer<ZCViewMapVision>& view : QList<QPointer<ZCViewMapVision>>(views.begin(), views.end())) {
        if (view && EstaEnMarco(view))
            CierraView(view);
    }
}

bool ZCMainWindowMapVision::eventFilter(QObject* pObject, QEvent* pEvent)
{
    // A sub-window's own button asks like every other way to close a view.
    if (pEvent->type() == QEvent::Close) {
        if (ZCViewMapVision* view = ViewDe(qobject_cast<QMdiSubWindow*>(pObject))) {
            pEvent->ignore();
            closeView(view);
            return true;
        }
    }
    return ZCMainWindowMap::eventFilter(pObject, pEvent);
}

#include "moc_ZCMainWindowMapVision.cpp"
