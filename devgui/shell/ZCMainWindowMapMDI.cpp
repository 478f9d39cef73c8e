#include "devgui/shell/ZCMainWindowMapMDI.h"

#include "basegui/app/ZCApplication.h"
#include "devgui/shell/ZCTabWidgetWidthMenuContext.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QListWidget>
#include <QShortcut>
#include <QStackedWidget>
#include <QVBoxLayout>

static int Posicion(unsigned short opciones)
{
    return (opciones & ZCMainWindowMapMDI::Sur ? 1 : 0) + (opciones & ZCMainWindowMapMDI::Oeste ? 2 : 0);
}

ZCMainWindowMapMDI::ZCMainWindowMapMDI(const QString& szNombre, QWidget* pParent, Qt::WindowFlags flags)
    : ZCMainWindowMap(szNombre, pParent, flags)
{
    auto* centro = new QWidget(this);
    m_pLayoutCentral = new QVBoxLayout(centro);
    m_pLayoutCentral->setContentsMargins(0, 0, 0, 0);
    m_pLayoutCentral->setSpacing(0);
    setCentralWidget(centro);
}

ZCMainWindowMapMDI::~ZCMainWindowMapMDI()
{
    if (m_pPestanas)
        m_pPestanas->disconnect(this);
    if (m_pPila)
        m_pPila->disconnect(this);
}

void ZCMainWindowMapMDI::createTabMDI(unsigned short nOpciones)
{
    m_pPestanas = new ZCTabWidgetWidthMenuContext(this);
    m_pPestanas->setTabsClosable(!(nOpciones & SinBotonCerrar));
    m_pPestanas->setMovable(true);
    m_pPestanas->setTabShape(nOpciones & PestanasTriangulares ? QTabWidget::Triangular : QTabWidget::Rounded);
    m_pPestanas->setTabPosition(QTabWidget::TabPosition(Posicion(nOpciones)));
    m_pLayoutCentral->addWidget(m_pPestanas);
    connect(m_pPestanas, &QTabWidget::currentChanged, this, &ZCMainWindowMapMDI::currentChangedTabMDI);
    connect(m_pPestanas, &QTabWidget::tabCloseRequested, this, [this](int n) { closeVistaMDI(n); });
    InitShortcuts(nOpciones);
}

void ZCMainWindowMapMDI::createStackedMDI(int nSelector, unsigned short nOpciones)
{
    m_pLayoutCentral->setDirection(QBoxLayout::Direction(Posicion(nOpciones) ^ 2));
    if (nSelector == Lista || nSelector == Iconos) {
        CreateMenuLeft();
        if (nSelector == Iconos) {
            m_pLista->setViewMode(QListView::IconMode);
            m_pLista->setResizeMode(QListView::Adjust);
            m_pLista->setUniformItemSizes(true);
            m_pLista->setWordWrap(true);
            m_pLista->setMovement(QListView::Static);
        }
        m_pLayoutCentral->addWidget(m_pMarcoLista);
    } else if (nSelector == Desplegable) {
        m_pDesplegable = new QComboBox(this);
        m_pLayoutCentral->addWidget(m_pDesplegable);
        connect(m_pDesplegable, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
                &ZCMainWindowMapMDI::SetCurrentIndexMDI);
    }
    m_pPila = new QStackedWidget(this);
    m_pLayoutCentral->addWidget(m_pPila, 100);
    connect(m_pPila, &QStackedWidget::currentChanged, this, &ZCMainWindowMapMDI::currentChangedTabMDI);
    InitShortcuts(nOpciones);
}

void ZCMainWindowMapMDI::CreateMenuLeft()
{
    m_pMarcoLista = new QFrame(this);
    m_pMarcoLista->setFrameStyle(QFrame::StyledPanel);
    auto* interior = new QVBoxLayout(m_pMarcoLista);
    interior->setContentsMargins(0, 0, 0, 0);
    interior->setSpacing(0);
    m_pLista = new QListWidget(this);
    interior->addWidget(m_pLista);
    m_nEspacioLista = m_pLista->spacing();
    connect(m_pLista, &QListWidget::currentRowChanged, this, &ZCMainWindowMapMDI::SetCurrentIndexMDI);
    if (const ZCApplication* aplicacion = GetApplication()) {
        QPalette colores = m_pLista->palette();
        colores.setBrush(QPalette::Base, aplicacion->GetColorApp(ZCApplication::ColorSelector));
        colores.setBrush(QPalette::Text, aplicacion->GetColorApp(ZCApplication::ColorSelectorTexto));
        colores.setBrush(QPalette::Highlight, aplicacion->GetColorApp(ZCApplication::ColorSelectorActual));
        colores.setBrush(QPalette::HighlightedText, aplicacion->GetColorApp(ZCApplication::ColorSelectorActualTexto));
        m_pLista->setPalette(colores);
    }
}

void ZCMainWindowMapMDI::InitShortcuts(unsigned short nOpciones)
{
    const auto atajo = [this](int tecla, auto ranura) {
        connect(new QShortcut(Qt::CTRL + tecla, this), &QShortcut::activated, this, ranura);
    };
    if (nOpciones & CerrarConTecla)
        atajo(Qt::Key_F4, [this] { closeVistaMDI(); });
    atajo(Qt::Key_F5, [this] { prevVistaMDI(); });
    atajo(Qt::Key_F6, [this] { nextVistaMDI(); });
}

// Views

int ZCMainWindowMapMDI::AddVistaMDI(QWidget* pVista, const QIcon& icono, const QString& szTitulo, QString szToolTip)
{
    if (!m_pPestanas && !m_pPila)
        return -1;
    m_bAnadiendo = true;
    int indice = -1;
    if (m_pPestanas) {
        indice = m_pPestanas->addTab(pVista, icono, szTitulo);
        if (!szToolTip.isEmpty())
            m_pPestanas->setTabToolTip(indice, szToolTip);
    } else {
        AddItemSelector(icono, szTitulo);
        indice = m_pPila->addWidget(pVista);
    }
    SetCurrentIndexMDI(indice);
    pVista->setFocus(Qt::OtherFocusReason);
    m_bAnadiendo = false;
    return indice;
}

void ZCMainWindowMapMDI::AddItemSelector(const QIcon& icono, const QString& szTitulo)
{
    if (m_pLista)
        m_pLista->addItem(new QListWidgetItem(icono, szTitulo));
    else if (m_pDesplegable)
        m_pDesplegable->addItem(icono, szTitulo);
}

void ZCMainWindowMapMDI::ModificaVistaMDI(QWidget* pVista, const QIcon& icono, const QString& szTitulo)
{
    const int indice = GetIndexOfVistaMDI(pVista);
    if (indice < 0)
        return;
    if (m_pPestanas) {
        m_pPestanas->setTabIcon(indice, icono);
        m_pPestanas->setTabText(indice, szTitulo);
    } else if (m_pLista) {
        m_pLista->item(indice)->setIcon(icono);
        m_pLista->item(indice)->setText(szTitulo);
    } else if (m_pDesplegable) {
        m_pDesplegable->setItemIcon(indice, icono);
        m_pDesplegable->setItemText(indice, szTitulo);
    }
}

void ZCMainWindowMapMDI::RemoveVistaMDI(int nIndex)
{
    if (m_pPestanas) {
        m_pPestanas->removeTab(nIndex);
    } else if (QWidget* vista = GetVistaMDI(nIndex)) {
        m_pPila->removeWidget(vista);
        RemoveItemSelector(nIndex);
    }
}

void ZCMainWindowMapMDI::RemoveVistaMDI(QWidget* pVista) { RemoveVistaMDI(GetIndexOfVistaMDI(pVista)); }

void ZCMainWindowMapMDI::RemoveItemSelector(int nIndex)
{
    if (m_pLista)
        delete m_pLista->takeItem(nIndex);
    else if (m_pDesplegable)
        m_pDesplegable->removeItem(nIndex);
}

void ZCMainWindowMapMDI::DeleteVistaMDI(int nIndex)
{
    QWidget* vista = GetVistaMDI(nIndex);
    if (!vista)
        return;
    if (vista == GetCurrentVistaMDI() && GetNumeroVistasMDI() > 1) {
        if (nIndex == GetNumeroVistasMDI() - 1)
            prevVistaMDI();
        else
            nextVistaMDI();
    }
    RemoveVistaMDI(nIndex);
    vista->hide();
    vista->deleteLater();
}

int ZCMainWindowMapMDI::GetNumeroVistasMDI() const
{
    return m_pPestanas ? m_pPestanas->count() : m_pPila ? m_pPila->count() : 0;
}

int ZCMainWindowMapMDI::GetCurrentIndexMDI() const
{
    return m_pPestanas ? m_pPestanas->currentIndex() : m_pPila ? m_pPila->currentIndex() : -1;
}

QWidget* ZCMainWindowMapMDI::GetCurrentVistaMDI() const { return GetVistaMDI(GetCurrentIndexMDI()); }

QWidget* ZCMainWindowMapMDI::GetVistaMDI(int nIndex) const
{
    return m_pPestanas ? m_pPestanas->widget(nIndex) : m_pPila ? m_pPila->widget(nIndex) : nullptr;
}

int ZCMainWindowMapMDI::GetIndexOfVistaMDI(QWidget* pVista) const
{
    return m_pPestanas ? m_pPestanas->indexOf(pVista) : m_pPila ? m_pPila->indexOf(pVista) : -1;
}

void ZCMainWindowMapMDI::SetCurrentVistaMDI(QWidget* pVista)
{
    const int indice = GetIndexOfVistaMDI(pVista);
    if (indice >= 0)
        SetCurrentIndexMDI(indice);
}

void ZCMainWindowMapMDI::SetCurrentIndexMDI(int nIndex)
{
    if (m_pPestanas) {
        m_pPestanas->setCurrentIndex(nIndex);
    } else if (m_pPila) {
        SetCurrentSelector(nIndex);
        m_pPila->setCurrentIndex(nIndex);
    }
}

void ZCMainWindowMapMDI::SetCurrentSelector(int nIndex)
{
    if (m_pLista)
        m_pLista->setCurrentRow(nIndex);
    else if (m_pDesplegable)
        m_pDesplegable->setCurrentIndex(nIndex);
}

bool ZCMainWindowMapMDI::hasFocusMDI() const
{
    return m_pPestanas ? m_pPestanas->hasFocus() : m_pPila && m_pPila->hasFocus();
}

void ZCMainWindowMapMDI::nextVistaMDI()
{
    if (const int n = GetNumeroVistasMDI())
        SetCurrentIndexMDI((GetCurrentIndexMDI() + 1) % n);
}

void ZCMainWindowMapMDI::prevVistaMDI()
{
    if (const int n = GetNumeroVistasMDI())
        SetCurrentIndexMDI(GetCurrentIndexMDI() > 0 ? GetCurrentIndexMDI() - 1 : n - 1);
}

void ZCMainWindowMapMDI::currentChangedTabMDI(int nNewCurrentIndex) { onChangedTabMDI(nNewCurrentIndex); }

void ZCMainWindowMapMDI::closeVistaMDI() { closeVistaMDI(GetCurrentIndexMDI()); }

void ZCMainWindowMapMDI::closeVistaMDI(int nIndex)
{
    if (nIndex < 0 || !onPreCloseVistaMDI(nIndex))
        return;
    DeleteVistaMDI(nIndex);
    onPostCloseVistaMDI();
}

void ZCMainWindowMapMDI::onChangedTabMDI(int) {}
bool ZCMainWindowMapMDI::onPreCloseVistaMDI(int) { return true; }
void ZCMainWindowMapMDI::onPostCloseVistaMDI() {}

// Appearance

QWidget* ZCMainWindowMapMDI::WidgetSelector() const
{
    return m_pPestanas ? static_cast<QWidget*>(m_pPestanas)
           : m_pLista  ? static_cast<QWidget*>(m_pLista)
                       : m_pDesplegable;
}

void ZCMainWindowMapMDI::setFontMDI(const QFont& font)
{
    if (WidgetSelector())
        WidgetSelector()->setFont(font);
}

void ZCMainWindowMapMDI::setIconSizeMDI(const QSize& size)
{
    if (WidgetSelector())
        WidgetSelector()->setProperty("iconSize", size);
}

void ZCMainWindowMapMDI::setSpacingMDI(int nEspacio)
{
    if (m_pLista)
        m_pLista->setSpacing(m_nEspacioLista + nEspacio);
}

void ZCMainWindowMapMDI::MDICreateVistaWeb(const QUrl& url, const QString& szTitulo, bool bToolbar, bool bInspector)
{
    auto* web = new ZCWebView(bToolbar, bInspector, nullptr);
    web->load(url);
    const QString icono = GetGestorRecursos()->GetPathResource(QStringLiteral("tc_visorhtml"), 0);
    AddVistaMDI(web, GetGestorRecursos()->GetIconoDeRuta(icono), szTitulo, QString());
}

#include "moc_ZCMainWindowMapMDI.cpp"
