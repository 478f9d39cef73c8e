/*
 * Fills the preview's toolbar and carries the user's clicks, typed values and script calls to the
 * QPrintPreviewWidget m_vista, which holds the real zoom, page, orientation and mode. The buttons
 * and fields only mirror that state, so methods that change the view also bring them up to date.
 * m_vista and the action groups must exist before CreaToolBar runs. Actions are found by their
 * position in a group, so the order in which CreaToolBar adds them is part of the logic.
 */
#include "basegui/app/ZCAccesible.h"
#include "clientgui/reports/ZCImpresorInformes.h"
#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "clientgui/reports/ZoomFactorValidator.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/ZCPVCDlg.h"
#include "core/kinds/Informe.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QComboBox>
#include <QGraphicsView>
#include <QIcon>
#include <QIntValidator>
#include <QLabel>
#include <QLineEdit>
#include <QPrintPreviewWidget>
#include <QScrollBar>
#include <QSignalBlocker>
#include <QTimer>
#include <QToolBar>

#include <cmath>
#include <utility>

// How the pages are shown.

constexpr double paso = 1.1;

static QIcon IconoDePreliminar(const char* icono)
{
    const ZCGestorRecursos* recursos = GetGestorRecursos();
    return recursos->GetIconoDeRuta(recursos->GetPathResource(QLatin1String(icono), 1));
}

// With `grupo` the action takes the next position in that group, and MuestraPagina relies on this
// for the navigation buttons.
QAction* ZCPVControlPrintPreview::Boton(QToolBar* barra, const QString& texto, const char* icono,
                                        void (ZCPVControlPrintPreview::*hace)(), QActionGroup* grupo)
{
    QAction* accion = barra->addAction(IconoDePreliminar(icono), texto);
    connect(accion, &QAction::triggered, this, hace);
    if (grupo)
        grupo->addAction(accion);
    return accion;
}

// The position that the action gets in `grupo` serves as its enum value: first is 0, second is 1,
// and so on. A new option must go where its ViewMode or Orientation value says.
QAction* ZCPVControlPrintPreview::Opcion(QToolBar* barra, const QString& texto, const char* icono, QActionGroup* grupo)
{
    QAction* accion = barra->addAction(IconoDePreliminar(icono), texto);
    accion->setCheckable(true);
    grupo->addAction(accion);
    return accion;
}

void ZCPVControlPrintPreview::CreaToolBar()
{
    QToolBar* barra = CreateToolBar(true);
    m_ajustaAncho = Opcion(barra, tr("Ajustar ancho"), "te_igualancho", m_ajuste);
    m_ajustaPagina = Opcion(barra, tr("Ajustar página"), "te_igualalto", m_ajuste);
    connect(m_ajuste, &QActionGroup::triggered, this, &ZCPVControlPrintPreview::onFit);

    m_zoom = new QComboBox;
    m_zoom->setEditable(true);
    m_zoom->setMinimumContentsLength(6);
    // Otherwise each zoom typed and confirmed with Enter would be added to the list.
    m_zoom->setInsertPolicy(QComboBox::NoInsert);
    // Filled before the signals are connected: the first item added becomes the current one, and
    // would otherwise set a zoom of 12.5%.
    for (const char* zoom : {"12.5%", "25%", "50%", "100%", "125%", "150%", "200%", "400%", "800%"})
        m_zoom->addItem(QLatin1String(zoom));
    m_zoom->setValidator(new ZoomFactorValidator(m_zoom));
    NombraSinTexto(m_zoom, tr("Zoom"));
    // Typed text arrives through editingFinished and a choice from the list through
    // currentIndexChanged. When both come for one change, the second finds the zoom already set
    // and does nothing.
    connect(m_zoom->lineEdit(), &QLineEdit::editingFinished, this, &ZCPVControlPrintPreview::onZoomFactorChanged);
    connect(m_zoom, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            &ZCPVControlPrintPreview::onZoomFactorChanged);
    barra->addWidget(m_zoom);
    Boton(barra, tr("Aumentar zoom"), "tg_ampliar", &ZCPVControlPrintPreview::onZoomIn);
    Boton(barra, tr("Reducir zoom"), "tg_reducir", &ZCPVControlPrintPreview::onZoomOut);

    barra->addSeparator();
    // Vertical must come before horizontal, to match Portrait = 0 and Landscape = 1.
    QAction* vertical = Opcion(barra, tr("Orientación vertical"), "tp_orientacionvertical", m_orientacion);
    QAction* horizontal = Opcion(barra, tr("Orientación horizontal"), "tp_orientacionhorizontal", m_orientacion);
    connect(vertical, &QAction::triggered, m_vista, &QPrintPreviewWidget::setPortraitOrientation);
    connect(horizontal, &QAction::triggered, m_vista, &QPrintPreviewWidget::setLandscapeOrientation);
    (orientation() == Portrait ? vertical : horizontal)->setChecked(true);

    barra->addSeparator();
    // The two buttons that go back are added before the two that go forward; MuestraPagina tells
    // them apart by index.
    Boton(barra, tr("Primera página"), "tg_arrow_first", &ZCPVControlPrintPreview::onPaginaPrimera, m_navegacion);
    Boton(barra, tr("Página anterior"), "tg_arrow_left", &ZCPVControlPrintPreview::onPaginaAnterior, m_navegacion);
    m_pagina = new QLineEdit;
    m_pagina->setAlignment(Qt::AlignRight);
    m_pagina->setFixedWidth(m_pagina->minimumSizeHint().width());
    NombraSinTexto(m_pagina, tr("Página"));
    connect(m_pagina, &QLineEdit::editingFinished, this, &ZCPVControlPrintPreview::onPaginaEdited);
    barra->addWidget(m_pagina);
    m_paginas = new QLabel;
    barra->addWidget(m_paginas);
    Boton(barra, tr("Página siguiente"), "tg_arrow_right", &ZCPVControlPrintPreview::onPaginaSiguiente, m_navegacion);
    Boton(barra, tr("Ultima página"), "tg_arrow_last", &ZCPVControlPrintPreview::onPaginaUltima, m_navegacion);

    barra->addSeparator();
    Opcion(barra, tr("Vista página simple"), "tp_vistapaginasimple", m_modo);
    Opcion(barra, tr("Vista doble página"), "tp_vistadoblepagina", m_modo);
    Opcion(barra, tr("Vista múltiples páginas"), "tp_vistamultiplespaginas", m_modo);
    connect(m_modo, &QActionGroup::triggered, this, &ZCPVControlPrintPreview::onSetMode);

    barra->addSeparator();
    Boton(barra, tr("Configurar página"), "cp_propiedades", &ZCPVControlPrintPreview::onPageSetup);
    QAction* imprime = Boton(barra, tr("Imprimir"), "tg_imprimir", &ZCPVControlPrintPreview::onPrint);
    imprime->setShortcut(QKeySequence::Print);
    // The shortcut answers while the focus is in this control or a child of it. For that the
    // action must also belong to the control itself, hence the addAction below, and not just to
    // the toolbar.
    imprime->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    addAction(imprime);
    Boton(barra, tr("Imprimir a fichero"), "tg_print_pdf", &ZCPVControlPrintPreview::onPrintToFile);
    if (qobject_cast<ZCPVCDlg*>(parentWidget()))
        Boton(barra, tr("Cerrar"), "tab_close", &ZCPVControlPrintPreview::onCerrar);

    const ZCMapObjeto* informe = GetLista()->m_pMOMain;
    // setChecked does not emit triggered, so onSetMode does not run and PonModo has to be called
    // as well.
    m_modo->actions().at(GetModoPrintPreviewQtInforme(informe))->setChecked(true);
    PonModo(GetModoPrintPreviewQtInforme(informe));
    if (viewMode() != AllPagesView)
        GetZoomPrintPreviewInforme(informe) == zoomAnchoDePagina ? fitToWidth() : fitInView();
    AddOpcionesAlternadorToToolbar(barra);
}

// Zoom

bool ZCPVControlPrintPreview::isFitting() const
{
    return m_ajuste->isExclusive() && (m_ajustaAncho->isChecked() || m_ajustaPagina->isChecked());
}

// Changes the buttons, not the zoom of the view. Free zoom is a group that is not exclusive with
// neither button checked, as an exclusive group would not let the user uncheck its current action.
// Going back to fitting keeps the width button if it is checked, and otherwise checks the page
// button.
void ZCPVControlPrintPreview::Ajusta(bool ajusta)
{
    if (isFitting() == ajusta)
        return;
    m_ajuste->setExclusive(ajusta);
    if (ajusta) {
        (m_ajustaAncho->isChecked() ? m_ajustaAncho : m_ajustaPagina)->setChecked(true);
    } else {
        m_ajustaAncho->setChecked(false);
        m_ajustaPagina->setChecked(false);
    }
}

void ZCPVControlPrintPreview::onFit(QAction* pAction)
{
    // The click has already checked its action, so coming from free zoom Ajusta finds the width
    // button checked and leaves it so.
    Ajusta(true);
    if (pAction == m_ajustaPagina)
        m_vista->fitInView();
    else
        m_vista->fitToWidth();
}

void ZCPVControlPrintPreview::fitInView()
{
    Ajusta(true);
    m_ajustaPagina->setChecked(true);
    m_vista->fitInView();
}

void ZCPVControlPrintPreview::fitToWidth()
{
    Ajusta(true);
    m_ajustaAncho->setChecked(true);
    m_vista->fitToWidth();
}

double ZCPVControlPrintPreview::zoomFactor() const { return m_vista->zoomFactor(); }

// Takes a percentage, while zoomFactor returns a factor: 150 gives the view 1.5, 5000 is cut to
// 1000 and gives 10, and 0 is raised to 1 and gives 0.01. NaN and infinity are ignored.
void ZCPVControlPrintPreview::setZoomFactor(double factor)
{
    if (!std::isfinite(factor))
        return;
    const double zoom = qBound(1.0, factor, 1000.0);
    Ajusta(false);
    m_vista->setZoomFactor(zoom / 100);
    m_zoom->lineEdit()->setText(QStringLiteral("%1%").arg(zoom));
}

void ZCPVControlPrintPreview::onZoomFactorChanged()
{
    bool bien = false;
    // The field shows one decimal, so its text can differ from the real zoom by up to 0.05. With a
    // factor of 0.3337 it shows 33.4, which is 0.03 away from 33.37 and is ignored; otherwise
    // merely leaving the field would end the fitting.
    const double zoom = ZoomFactorValidator::DeTexto(m_zoom->lineEdit()->text(), bien);
    // Leaving the field as it was is no wish.
    if (bien && qAbs(zoom - zoomFactor() * 100) > 0.05)
        setZoomFactor(zoom);
}

void ZCPVControlPrintPreview::onZoomIn()
{
    // The step multiplies the zoom, so 100% becomes 110% and then 121%; onZoomOut divides by the
    // same step.
    Ajusta(false);
    m_vista->zoomIn(paso);
    MuestraZoom();
}

void ZCPVControlPrintPreview::onZoomOut()
{
    Ajusta(false);
    m_vista->zoomOut(paso);
    MuestraZoom();
}

void ZCPVControlPrintPreview::MuestraZoom()
{
    m_zoom->lineEdit()->setText(QLocale().toString(zoomFactor() * 100, 'f', 1) + QLatin1Char('%'));
}

// Pages

void ZCPVControlPrintPreview::onPreviewChanged()
{
    MuestraPagina();
    m_paginas->setText(QStringLiteral(" / %1").arg(pageCount()));
    // setValidator does not delete the validator it replaces, and without this one more would pile
    // up under m_pagina at every change of the preview. The first time there is none, and deleting
    // null does nothing.
    delete m_pagina->validator();
    m_pagina->setValidator(new QIntValidator(1, pageCount(), m_pagina));
    MuestraZoom();
    // Only the first call goes on to scroll; later ones leave the user's position alone.
    if (std::exchange(m_colocada, true))
        return;
    // While the widget gets its size it keeps the middle of the page in view.
    QTimer::singleShot(0, m_vista, [this] {
        // QPrintPreviewWidget has no call for scrolling, so its inner graphics view is looked up.
        QScrollBar* barra = m_vista->findChild<QGraphicsView*>()->verticalScrollBar();
        barra->setValue(barra->minimum());
    });
}

// On page 1 of 3 the two buttons back are off and the two forward are on; on page 3 it is the
// reverse, and with a single page all are off. It reads the page and the mode from the view, so it
// must run after they have changed.
void ZCPVControlPrintPreview::MuestraPagina()
{
    const int pagina = currentPage();
    const QList<QAction*> acciones = m_navegacion->actions();
    for (int i = 0; i < acciones.size(); ++i)
        acciones.at(i)->setEnabled(viewMode() != AllPagesView && (i < 2 ? pagina > 1 : pagina < pageCount()));
    m_pagina->setText(QString::number(pagina));
}

int ZCPVControlPrintPreview::pageCount() const { return m_vista->pageCount(); }
int ZCPVControlPrintPreview::currentPage() const { return m_vista->currentPage(); }

// Numbers out of range are ignored, which is why the navigation slots need no checks: going back
// from page 1 asks for 0 and nothing happens.
void ZCPVControlPrintPreview::setCurrentPage(int nPage)
{
    if (nPage < 1 || nPage > pageCount())
        return;
    m_vista->setCurrentPage(nPage);
    MuestraPagina();
}

void ZCPVControlPrintPreview::onPaginaPrimera() { setCurrentPage(1); }
void ZCPVControlPrintPreview::onPaginaAnterior() { setCurrentPage(currentPage() - 1); }
void ZCPVControlPrintPreview::onPaginaSiguiente() { setCurrentPage(currentPage() + 1); }
void ZCPVControlPrintPreview::onPaginaUltima() { setCurrentPage(pageCount()); }
void ZCPVControlPrintPreview::onPaginaEdited()
{
    // Text that is empty or no number reads as 0, which setCurrentPage ignores.
    setCurrentPage(m_pagina->text().toInt());
    MuestraPagina(); // also where there is none of that number
}

// Layout

int ZCPVControlPrintPreview::orientation() const
{
    return m_vista->orientation() == QPrinter::Landscape ? Landscape : Portrait;
}

void ZCPVControlPrintPreview::setOrientation(int nOrientation)
{
    if (nOrientation != Portrait && nOrientation != Landscape)
        return;
    // Checking the action does not trigger it, so the view has to be told separately.
    m_orientacion->actions().at(nOrientation)->setChecked(true);
    m_vista->setOrientation(nOrientation == Landscape ? QPrinter::Landscape : QPrinter::Portrait);
}

int ZCPVControlPrintPreview::viewMode() const { return m_vista->viewMode(); }

void ZCPVControlPrintPreview::setViewMode(int nViewMode)
{
    if (nViewMode >= SinglePageView && nViewMode <= AllPagesView)
        PonModo(nViewMode);
}

void ZCPVControlPrintPreview::onSetMode(QAction* pAction) { PonModo(m_modo->actions().indexOf(pAction)); }

// With all pages in view there is neither a current page to move from nor a fit to choose, so
// those controls are switched off and the fit buttons cleared. Coming back to another mode turns
// fitting on again, by page if no button is checked. The view gets its mode first because
// MuestraPagina reads it.
void ZCPVControlPrintPreview::PonModo(int modo)
{
    const bool todas = modo == AllPagesView;
    m_vista->setViewMode(QPrintPreviewWidget::ViewMode(modo));
    m_ajuste->setEnabled(!todas);
    m_navegacion->setEnabled(!todas);
    m_pagina->setEnabled(!todas);
    m_paginas->setEnabled(!todas);
    Ajusta(!todas);
    if (!todas)
        MuestraPagina();
}
