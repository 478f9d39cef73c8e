/*
 * Fills the centre of the main window with views, either in tabs or in a stack with an optional
 * selector beside it. The derived window calls createTabMDI() or createStackedMDI() before it adds
 * views; until then there is neither container, and AddVistaMDI() returns -1. The other methods
 * look at which container exists and act on that one. With a stack, entry n of the selector must
 * stand for page n, so views are added and removed in both. Closing runs through closeVistaMDI(),
 * which asks a hook, deletes the view and then tells another hook.
 */
#include "devgui/shell/ZCMainWindowMapMDI.h"

#include "basegui/app/ZCApplication.h"
#include "devgui/shell/ZCTabWidgetWidthMenuContext.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QListWidget>
#include <QMenu>
#include <QPointer>
#include <QScopedValueRollback>
#include <QShortcut>
#include <QStackedWidget>
#include <QTabBar>
#include <QVBoxLayout>

// Gives the numbers of QTabWidget::TabPosition: 0 is north, Sur alone 1 is south, Oeste alone 2 is
// west, and both together 3, which is east.
static int Posicion(unsigned short opciones)
{
    return (opciones & ZCMainWindowMapMDI::Sur ? 1 : 0) + (opciones & ZCMainWindowMapMDI::Oeste ? 2 : 0);
}

ZCMainWindowMapMDI::ZCMainWindowMapMDI(const QString& nombre, QWidget* pParent, Qt::WindowFlags flags)
    : ZCMainWindowMap(nombre, pParent, flags)
{
    auto* centro = new QWidget(this);
    m_layoutCentral = new QVBoxLayout(centro);
    m_layoutCentral->setContentsMargins(0, 0, 0, 0);
    m_layoutCentral->setSpacing(0);
    setCentralWidget(centro);
}

ZCMainWindowMapMDI::~ZCMainWindowMapMDI()
{
    // The containers are children and die in the base destructor, when this class's part is
    // already gone. Their currentChanged must not reach it then.
    if (m_pestanas)
        m_pestanas->disconnect(this);
    if (m_pila)
        m_pila->disconnect(this);
}

void ZCMainWindowMapMDI::createTabMDI(unsigned short opciones)
{
    m_pestanas = new ZCTabWidgetWidthMenuContext(this);
    m_pestanas->setTabsClosable(!(opciones & SinBotonCerrar));
    m_pestanas->setMovable(true);
    m_pestanas->setTabShape(opciones & PestanasTriangulares ? QTabWidget::Triangular : QTabWidget::Rounded);
    m_pestanas->setTabPosition(QTabWidget::TabPosition(Posicion(opciones)));
    m_layoutCentral->addWidget(m_pestanas);
    connect(m_pestanas, &QTabWidget::currentChanged, this, &ZCMainWindowMapMDI::currentChangedTabMDI);
    connect(m_pestanas, &QTabWidget::tabCloseRequested, this, [this](int n) { closeVistaMDI(n); });
    connect(m_pestanas, &ZCTabWidgetWidthMenuContext::signalShowContextMenu, this, &ZCMainWindowMapMDI::MuestraMenuMDI);
    InitShortcuts(opciones);
}

void ZCMainWindowMapMDI::MuestraMenuMDI(int nIndex, const QPoint& lugar)
{
    auto* menu = new QMenu(this);
    // popup() returns at once, so the menu has to delete itself after use.
    menu->setAttribute(Qt::WA_DeleteOnClose);
    // Views may move or vanish while the menu is open, so the index is looked up on the click. For
    // a destroyed view the pointer is null, the index -1, and closeVistaMDI() does nothing.
    QPointer<QWidget> vista(GetVistaMDI(nIndex));
    QAction* cerrar = menu->addAction(tr("Cerrar"), this, [this, vista] { closeVistaMDI(GetIndexOfVistaMDI(vista)); });
    // One that stays has no button for it either.
    const QTabBar* barra = m_pestanas->tabBar();
    // The style decides on which side the button stands, so both are asked. Without closable tabs
    // a missing button tells nothing, and the entry stays enabled.
    cerrar->setEnabled(!m_pestanas->tabsClosable() || barra->tabButton(nIndex, QTabBar::RightSide) ||
                       barra->tabButton(nIndex, QTabBar::LeftSide));
    menu->addAction(tr("Cerrar todas"), this, [this] {
        // Backwards, because closing a view moves the later ones down. A view whose hook refuses
        // stays, and the loop goes on.
        for (int i = GetNumeroVistasMDI() - 1; i >= 0; --i)
            closeVistaMDI(i);
    });
    menu->popup(lugar);
}

void ZCMainWindowMapMDI::createStackedMDI(int selector, unsigned short opciones)
{
    // Flipping bit 2 turns the position into a QBoxLayout direction. As the selector is added
    // before the stack, 0 becomes 2, top to bottom, with the selector above; Sur gives 3 and puts
    // it below, Oeste 0 on the left, and both 1 on the right. Any other selector value leaves a
    // stack alone.
    m_layoutCentral->setDirection(QBoxLayout::Direction(Posicion(opciones) ^ 2));
    if (selector == Lista || selector == Iconos) {
        CreateMenuLeft();
        if (selector == Iconos) {
            m_lista->setViewMode(QListView::IconMode);
            m_lista->setResizeMode(QListView::Adjust);
            m_lista->setUniformItemSizes(true);
            m_lista->setWordWrap(true);
            // In icon mode the user could otherwise drag the entries about.
            m_lista->setMovement(QListView::Static);
        }
        m_layoutCentral->addWidget(m_marcoLista);
    } else if (selector == Desplegable) {
        m_desplegable = new QComboBox(this);
        m_layoutCentral->addWidget(m_desplegable);
        connect(m_desplegable, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
                &ZCMainWindowMapMDI::SetCurrentIndexMDI);
    }
    m_pila = new QStackedWidget(this);
    // The selector has no stretch, so the stack takes the spare room.
    m_layoutCentral->addWidget(m_pila, 100);
    connect(m_pila, &QStackedWidget::currentChanged, this, &ZCMainWindowMapMDI::currentChangedTabMDI);
    InitShortcuts(opciones);
}

void ZCMainWindowMapMDI::CreateMenuLeft()
{
    m_marcoLista = new QFrame(this);
    m_marcoLista->setFrameStyle(QFrame::StyledPanel);
    auto* interior = new QVBoxLayout(m_marcoLista);
    interior->setContentsMargins(0, 0, 0, 0);
    interior->setSpacing(0);
    m_lista = new QListWidget(this);
    interior->addWidget(m_lista);
    // setSpacingMDI() counts from this value.
    m_espacioLista = m_lista->spacing();
    connect(m_lista, &QListWidget::currentRowChanged, this, &ZCMainWindowMapMDI::SetCurrentIndexMDI);
    if (const ZCApplication* aplicacion = GetApplication()) {
        QPalette colores = m_lista->palette();
        colores.setBrush(QPalette::Base, aplicacion->GetColorApp(ZCApplication::ColorSelector));
        colores.setBrush(QPalette::Text, aplicacion->GetColorApp(ZCApplication::ColorSelectorTexto));
        colores.setBrush(QPalette::Highlight, aplicacion->GetColorApp(ZCApplication::ColorSelectorActual));
        colores.setBrush(QPalette::HighlightedText, aplicacion->GetColorApp(ZCApplication::ColorSelectorActualTexto));
        m_lista->setPalette(colores);
    }
}

void ZCMainWindowMapMDI::InitShortcuts(unsigned short opciones)
{
    const auto atajo = [this](int tecla, auto ranura) {
        connect(new QShortcut(Qt::CTRL + tecla, this), &QShortcut::activated, this, ranura);
    };
    // Ctrl+F4 closes just where the window asks for it; Ctrl+F5 and Ctrl+F6 step through the views
    // in either case.
    if (opciones & CerrarConTecla)
        atajo(Qt::Key_F4, [this] { closeVistaMDI(); });
    atajo(Qt::Key_F5, [this] { prevVistaMDI(); });
    atajo(Qt::Key_F6, [this] { nextVistaMDI(); });
}

// Views

int ZCMainWindowMapMDI::AddVistaMDI(QWidget* vista, const QIcon& icono, const QString& szTitulo, QString toolTip)
{
    if (!m_pestanas && !m_pila)
        return -1;
    // The first view becomes current as it is inserted, and later ones in SetCurrentIndexMDI(), so
    // onChangedTabMDI() can run before this method returns. The flag is up during that time.
    m_anadiendo = true;
    int indice = -1;
    if (m_pestanas) {
        indice = m_pestanas->addTab(vista, icono, szTitulo);
        if (!toolTip.isEmpty())
            m_pestanas->setTabToolTip(indice, toolTip);
    } else {
        // Entry and page are both appended, which gives them the same index.
        AddItemSelector(icono, szTitulo);
        indice = m_pila->addWidget(vista);
    }
    SetCurrentIndexMDI(indice);
    vista->setFocus(Qt::OtherFocusReason);
    m_anadiendo = false;
    return indice;
}

void ZCMainWindowMapMDI::AddItemSelector(const QIcon& icono, const QString& szTitulo)
{
    if (m_lista)
        m_lista->addItem(new QListWidgetItem(icono, szTitulo));
    else if (m_desplegable)
        m_desplegable->addItem(icono, szTitulo);
}

void ZCMainWindowMapMDI::ModificaVistaMDI(QWidget* vista, const QIcon& icono, const QString& szTitulo)
{
    const int indice = GetIndexOfVistaMDI(vista);
    if (indice < 0)
        return;
    if (m_pestanas) {
        m_pestanas->setTabIcon(indice, icono);
        m_pestanas->setTabText(indice, szTitulo);
    } else if (m_lista) {
        m_lista->item(indice)->setIcon(icono);
        m_lista->item(indice)->setText(szTitulo);
    } else if (m_desplegable) {
        m_desplegable->setItemIcon(indice, icono);
        m_desplegable->setItemText(indice, szTitulo);
    }
}

// Takes the view out without destroying it, as Qt leaves the page alive; DeleteVistaMDI() is the
// one that deletes. An index without a view changes nothing.
void ZCMainWindowMapMDI::RemoveVistaMDI(int nIndex)
{
    if (m_pestanas) {
        m_pestanas->removeTab(nIndex);
    } else if (QWidget* vista = GetVistaMDI(nIndex)) {
        m_pila->removeWidget(vista);
        RemoveItemSelector(nIndex);
    }
}

void ZCMainWindowMapMDI::RemoveVistaMDI(QWidget* vista) { RemoveVistaMDI(GetIndexOfVistaMDI(vista)); }

void ZCMainWindowMapMDI::RemoveItemSelector(int nIndex)
{
    // takeItem() hands the entry over to the caller, so it is deleted here.
    if (m_lista)
        delete m_lista->takeItem(nIndex);
    else if (m_desplegable)
        m_desplegable->removeItem(nIndex);
}

void ZCMainWindowMapMDI::DeleteVistaMDI(int nIndex)
{
    QWidget* vista = GetVistaMDI(nIndex);
    if (!vista)
        return;
    // Restores the former value on leaving, also when one close happens inside another.
    const QScopedValueRollback<bool> cerrando(m_cerrando, true);
    // Moves off the view before it goes. Of four views, closing the current index 1 shows index 2,
    // which then becomes 1; closing the last, 3, goes back to 2 and does not wrap round to the
    // first. A single view has no neighbour to go to.
    if (vista == GetCurrentVistaMDI() && GetNumeroVistasMDI() > 1) {
        if (nIndex == GetNumeroVistasMDI() - 1)
            prevVistaMDI();
        else
            nextVistaMDI();
    }
    RemoveVistaMDI(nIndex);
    vista->hide();
    // The close may have been started from the view's own event handler, so deletion waits for the
    // event loop.
    vista->deleteLater();
}

int ZCMainWindowMapMDI::GetNumeroVistasMDI() const
{
    return m_pestanas ? m_pestanas->count() : m_pila ? m_pila->count() : 0;
}

int ZCMainWindowMapMDI::GetCurrentIndexMDI() const
{
    return m_pestanas ? m_pestanas->currentIndex() : m_pila ? m_pila->currentIndex() : -1;
}

QWidget* ZCMainWindowMapMDI::GetCurrentVistaMDI() const { return GetVistaMDI(GetCurrentIndexMDI()); }

QWidget* ZCMainWindowMapMDI::GetVistaMDI(int nIndex) const
{
    return m_pestanas ? m_pestanas->widget(nIndex) : m_pila ? m_pila->widget(nIndex) : nullptr;
}

int ZCMainWindowMapMDI::GetIndexOfVistaMDI(QWidget* vista) const
{
    return m_pestanas ? m_pestanas->indexOf(vista) : m_pila ? m_pila->indexOf(vista) : -1;
}

void ZCMainWindowMapMDI::SetCurrentVistaMDI(QWidget* vista)
{
    const int indice = GetIndexOfVistaMDI(vista);
    if (indice >= 0)
        SetCurrentIndexMDI(indice);
}

void ZCMainWindowMapMDI::SetCurrentIndexMDI(int nIndex)
{
    if (m_pestanas) {
        m_pestanas->setCurrentIndex(nIndex);
    } else if (m_pila) {
        // Moving the selector emits its signal, which comes back into this method with the same
        // index. The second time the selector already stands there and emits nothing, so the
        // recursion ends.
        SetCurrentSelector(nIndex);
        m_pila->setCurrentIndex(nIndex);
    }
}

void ZCMainWindowMapMDI::SetCurrentSelector(int nIndex)
{
    if (m_lista)
        m_lista->setCurrentRow(nIndex);
    else if (m_desplegable)
        m_desplegable->setCurrentIndex(nIndex);
}

bool ZCMainWindowMapMDI::hasFocusMDI() const
{
    return m_pestanas ? m_pestanas->hasFocus() : m_pila && m_pila->hasFocus();
}

void ZCMainWindowMapMDI::nextVistaMDI()
{
    // Wraps round: with three views, index 2 goes to (2 + 1) % 3 = 0. Without views the condition
    // prevents a division by zero.
    if (const int n = GetNumeroVistasMDI())
        SetCurrentIndexMDI((GetCurrentIndexMDI() + 1) % n);
}

void ZCMainWindowMapMDI::prevVistaMDI()
{
    if (const int n = GetNumeroVistasMDI())
        SetCurrentIndexMDI(GetCurrentIndexMDI() > 0 ? GetCurrentIndexMDI() - 1 : n - 1);
}

// Both containers report here, and the virtual method lets a derived window react without
// connecting anything. The index is -1 when the last view has gone.
void ZCMainWindowMapMDI::currentChangedTabMDI(int nNewCurrentIndex) { onChangedTabMDI(nNewCurrentIndex); }

void ZCMainWindowMapMDI::closeVistaMDI() { closeVistaMDI(GetCurrentIndexMDI()); }

void ZCMainWindowMapMDI::closeVistaMDI(int nIndex)
{
    // The hook is asked while the view still exists and can keep it open by returning false. A
    // negative index stands for no view.
    if (nIndex < 0 || !onPreCloseVistaMDI(nIndex))
        return;
    DeleteVistaMDI(nIndex);
    onPostCloseVistaMDI();
}

// Hooks for derived windows; by default a view may be closed.
void ZCMainWindowMapMDI::onChangedTabMDI(int) {}
bool ZCMainWindowMapMDI::onPreCloseVistaMDI(int) { return true; }
void ZCMainWindowMapMDI::onPostCloseVistaMDI() {}

// Appearance

QWidget* ZCMainWindowMapMDI::WidgetSelector() const
{
    // Null for a stack without selector and before either container is created, so the callers
    // test it.
    return m_pestanas ? static_cast<QWidget*>(m_pestanas) : m_lista ? static_cast<QWidget*>(m_lista) : m_desplegable;
}

void ZCMainWindowMapMDI::setFontMDI(const QFont& font)
{
    if (WidgetSelector())
        WidgetSelector()->setFont(font);
}

void ZCMainWindowMapMDI::setIconSizeMDI(const QSize& size)
{
    // Set by name, because QWidget has no icon size, while the three possible selectors each have
    // a property called iconSize.
    if (WidgetSelector())
        WidgetSelector()->setProperty("iconSize", size);
}

void ZCMainWindowMapMDI::setSpacingMDI(int espacio)
{
    // Added to the list's initial spacing, so calls do not pile up: 2 and then 3 gives 3 more than
    // at the start, not 5.
    if (m_lista)
        m_lista->setSpacing(m_espacioLista + espacio);
}

void ZCMainWindowMapMDI::MDICreateVistaWeb(const QUrl& url, const QString& szTitulo, bool toolbar, bool inspector)
{
    // Without a parent, as the tab widget or the stack adopts it when it is added.
    ZCWebView* web = ZCWebView::Crea(toolbar, inspector, nullptr);
    web->load(url);
    const QString icono = GetGestorRecursos()->GetPathResource(QStringLiteral("tc_visorhtml"), 0);
    AddVistaMDI(web, GetGestorRecursos()->GetIconoDeRuta(icono), szTitulo, QString());
}

#include "moc_ZCMainWindowMapMDI.cpp"
