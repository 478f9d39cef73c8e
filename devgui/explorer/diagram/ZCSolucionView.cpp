/*
 * The widget around the diagram: a toolbar, the graphics view, a hint for an empty solution and a
 * second toolbar that switches shared solutions on and off. Most controls pass their change to the
 * scene and then bring buttons and hint into line with what it holds. Source, solution and filter
 * all go through Llena(), which remembers the first two so that a new filter can repeat the same
 * filling. The bar of shared solutions is built from the scene's list, so it is made after the
 * scene has been filled or its mode set.
 */
#include "devgui/explorer/diagram/ZCSolucionView.h"

#include "basegui/app/ZCAccesible.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/ImprimeListado.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QButtonGroup>
#include <QComboBox>
#include <QGraphicsView>
#include <QLabel>
#include <QPainter>
#include <QToolBar>
#include <QToolButton>
#include <QVBoxLayout>

static QIcon IconoDiagrama(const char* nombre)
{
    return GetGestorRecursos()->GetIconoDeRuta(GetGestorRecursos()->GetPathResource(QLatin1String(nombre), 0));
}

ZCSolucionView::ZCSolucionView(QAction* a, QAction* b, QAction* c, QWidget* parent)
    : QWidget(parent), m_vista(new QGraphicsView(this)), m_escena(new ZCSolucionScene(this)),
      m_barra(new QToolBar(tr("Esquema de solucion"), this)),
      m_barraShared(new QToolBar(tr("Soluciones compartidas"), this)), m_modos(new QButtonGroup(this)),
      m_vacia(new QLabel(tr("Esta solución no tiene todavía ningún proyecto. Se crean en el menú «Proyecto»: uno de "
                            "datos, para las tablas, y otro de aplicación, que lo herede, para lo demás."),
                         this))
{
    m_vacia->setWordWrap(true);
    m_vacia->setMargin(12);
    m_vista->setScene(m_escena);
    m_vista->setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    m_vista->setDragMode(QGraphicsView::NoDrag);
    m_vista->setRubberBandSelectionMode(Qt::IntersectsItemShape);
    m_vista->setFrameShape(QFrame::NoFrame);
    // Focus given to this widget goes to the graphics view, which passes key presses on to the
    // scene.
    setFocusProxy(m_vista);
    connect(m_escena, &ZCSolucionScene::signalProyectoActivado, this, &ZCSolucionView::onProyectoActivado);
    // Needs the scene and the hint to exist already, because it ends by calling
    // EnDisableActions().
    createActionsAndToolbar({a, b, c});
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->setSpacing(0);
    layout->addWidget(m_barra);
    layout->addWidget(m_vacia);
    layout->addWidget(m_vista, 1);
    layout->addWidget(m_barraShared);
}

// Expects exactly the three entries that the constructor passes. Null ones are skipped, and a
// separator appears only where an action was added before it.
void ZCSolucionView::createActionsAndToolbar(const QList<QAction*>& externas)
{
    m_barra->setObjectName(QStringLiteral("TbarEsqSol"));
    if (externas.at(0)) {
        m_barra->addAction(externas.at(0));
        m_barra->addSeparator();
    }
    for (QAction* accion : externas.mid(1))
        if (accion)
            m_barra->addAction(accion);
    if (externas.at(1) || externas.at(2))
        m_barra->addSeparator();

    // The position of a row becomes the id of its button, and onPointerGroupClicked() compares
    // that id with the modes of the scene. The order must therefore agree with those constants.
    // The texts are only marked for translation here and translated when the button is named.
    static const struct
    {
        const char* texto;
        const char* icono;
    } modos[] = {{QT_TR_NOOP("Edición"), "te_cursor"},
                 {QT_TR_NOOP("Ver"), "tg_mano"},
                 {QT_TR_NOOP("Crear herencia"), "tee_enlaceplural"}};
    for (const auto& modo : modos) {
        auto* boton = new QToolButton(m_barra);
        boton->setCheckable(true);
        boton->setIcon(IconoDiagrama(modo.icono));
        NombraSinTexto(boton, tr("Modo: %1").arg(tr(modo.texto)));
        // The distance from the start of the table gives the ids 0, 1 and 2.
        m_modos->addButton(boton, int(&modo - modos));
        m_barra->addWidget(boton);
    }
    m_editar = qobject_cast<QToolButton*>(m_modos->button(0));
    m_editar->setChecked(true);
    // idClicked follows clicks by the user, not setChecked(), so checking a button in code does
    // not change the mode.
    connect(m_modos, &QButtonGroup::idClicked, this, &ZCSolucionView::onPointerGroupClicked);

    const auto espacio = [this] { m_barra->addWidget(new QLabel(QStringLiteral("  "), m_barra)); };
    espacio();
    m_zoom = new QComboBox(m_barra);
    // These texts are also the values: onSceneScaleChanged() reads the number before the percent
    // sign.
    for (const char* paso : {"50%", "75%", "100%", "125%", "150%", "200%"})
        m_zoom->addItem(IconoDiagrama("tg_lupa"), QLatin1String(paso));
    // Chosen before the signal is connected. 100% is the scale an untouched view already has.
    m_zoom->setCurrentIndex(2);
    NombraSinTexto(m_zoom, tr("Zoom"));
    connect(m_zoom, &QComboBox::currentTextChanged, this, &ZCSolucionView::onSceneScaleChanged);
    m_barra->addWidget(m_zoom);
    espacio();
    m_filtro = new QComboBox(m_barra);
    // The index goes to the scene as the filter, and EnDisableActions() relies on 0 being the
    // entry without restriction.
    m_filtro->addItems({tr("Todos"), tr("Datos"), tr("Aplicación")});
    NombraSinTexto(m_filtro, tr("Ver proyectos"));
    connect(m_filtro, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCSolucionView::onModoCargaChanged);
    m_barra->addWidget(m_filtro);
    espacio();

    m_recalcular = m_barra->addAction(IconoDiagrama("tg_refrescar"), tr("Recalcular la escena"), m_escena,
                                      &ZCSolucionScene::Reinit);
    QAction* filtrar = m_barra->addAction(IconoDiagrama("ti_goma"), tr("Filtrar herencia redundante"));
    filtrar->setCheckable(true);
    // Checked before the connection is made, so the slot is not called for the initial state.
    filtrar->setChecked(true);
    connect(filtrar, &QAction::toggled, this, &ZCSolucionView::onFiltrarHerenciaRedundante);
    m_imprimir = m_barra->addAction(IconoDiagrama("tg_imprimir"), tr("Imprimir"), this, &ZCSolucionView::onPrint);
    m_imprimirFichero = m_barra->addAction(IconoDiagrama("tg_print_pdf"), tr("Imprimir a fichero"), this,
                                           &ZCSolucionView::onPrintToFile);
    EnDisableActions();

    m_barraShared->setObjectName(QStringLiteral("TbarSolShared"));
    m_barraShared->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    m_barraShared->hide();
}

// The filter stays usable without boxes, since it may be the reason that none are shown and the
// user must be able to change it back. For the same reason the hint about an empty solution
// appears only for a solution in memory with the filter at its first entry.
void ZCSolucionView::EnDisableActions()
{
    const bool hay = !m_escena->GetCajas().isEmpty();
    for (QAbstractButton* boton : m_modos->buttons())
        boton->setEnabled(hay);
    for (QAction* accion : {m_recalcular, m_imprimir, m_imprimirFichero})
        accion->setEnabled(hay);
    m_zoom->setEnabled(hay);
    m_vacia->setVisible(!hay && m_fuente == SitioEnMemoria && m_filtro->currentIndex() == 0);
}

// What is shown

void ZCSolucionView::Llena(int fuente, ZCSitio* sitio, int filtro)
{
    // Kept for onModoCargaChanged(), which fills again from the same source with another filter.
    m_fuente = fuente;
    m_sitio = sitio;
    switch (fuente) {
    case EstibadorEnDisco: m_escena->InitFromEstibadorEnDisco(filtro); break;
    case EstibadorEnMemoria: m_escena->InitFromEstibadorEnMemoria(filtro); break;
    case SitioEnDisco: m_escena->InitFromSitioEnDisco(sitio, filtro); break;
    case SitioEnMemoria: m_escena->InitFromSitioEnMemoria(sitio, filtro); break;
    default: return;
    }
    // Checking the button does not run onPointerGroupClicked(), so the drag mode has to be reset
    // here as well.
    m_editar->setChecked(true);
    m_vista->setDragMode(QGraphicsView::NoDrag);
    m_vista->centerOn(m_escena->sceneRect().center());
    EnDisableActions();
}

void ZCSolucionView::InitFromEstibadorEnDisco(int filtro) { Llena(EstibadorEnDisco, nullptr, filtro); }
void ZCSolucionView::InitFromEstibadorEnMemoria(int filtro) { Llena(EstibadorEnMemoria, nullptr, filtro); }
void ZCSolucionView::InitFromSitioEnDisco(ZCSitio* sitio, int filtro) { Llena(SitioEnDisco, sitio, filtro); }
void ZCSolucionView::InitFromSitioEnMemoria(ZCSitio* sitio, int filtro) { Llena(SitioEnMemoria, sitio, filtro); }

// Shows only the shared solutions of one server, with their own bar in place of the main one. A
// size of 0 by 0 stands for the present size of the widget.
void ZCSolucionView::InitFromServerSharedOnly(const QString& server, QSize size)
{
    m_fuente = Compartidas;
    // Set before the scene is filled, because the layout compares block widths with it to decide
    // whether another block fits on the line.
    m_escena->SizeVista = size.isNull() ? this->size() : size;
    m_escena->InitFromServerSharedOnly(server);
    m_vista->setDragMode(QGraphicsView::ScrollHandDrag);
    m_vista->centerOn(m_escena->sceneRect().center());
    EnDisableActions();
    m_barra->hide();
    // Comes after the filling, during which the scene collects the shared solutions.
    createActionsShared();
    m_barraShared->show();
}

void ZCSolucionView::onModoCargaChanged(int nModoCarga)
{
    // The solution may have left the store since the last filling. Its pointer is only compared
    // with the store's list here, not followed.
    const bool haySitio = !m_sitio || !m_escena->GetCajas().isEmpty() || GetEstibador()->GetSitios().contains(m_sitio);
    if (m_fuente == SinFuente || m_fuente == Compartidas || !haySitio)
        return;
    Llena(m_fuente, m_sitio, nModoCarga);
    // Llena() has gone back to the editing button, and this bar belongs to the mode for
    // inheritances.
    m_barraShared->hide();
}

// The layout reads this size when it places cards; setting it does not start a new layout.
void ZCSolucionView::SetSizeIcono(int tamano) { m_escena->SizeIcono = tamano; }

// Replaces the scale instead of multiplying it: only the translation of the old transform is kept,
// so 150% followed by 200% gives 200% and not 300%.
void ZCSolucionView::SetSceneScale(double escala)
{
    const QTransform antes = m_vista->transform();
    m_vista->setTransform(QTransform::fromTranslate(antes.dx(), antes.dy()).scale(escala, escala));
}

void ZCSolucionView::onSceneScaleChanged(const QString& szScale)
{
    // "150%" is cut to "150" and becomes 1.5.
    SetSceneScale(szScale.section(QLatin1Char('%'), 0, 0).toDouble() / 100);
}

// Boxes that come, go or change

void ZCSolucionView::onAddCaja(ZCMapCaja* caja)
{
    m_escena->AddCaja(caja);
    // The first box to arrive enables the buttons and hides the hint; when a box is deleted the
    // reverse may be needed.
    EnDisableActions();
}

void ZCSolucionView::ReinitOnCajaDeleted(const ZCMapCaja* caja)
{
    m_escena->ReinitOnCajaDeleted(caja);
    EnDisableActions();
}

void ZCSolucionView::ReinitOnCajaModified(const ZCMapCaja* caja) { m_escena->ReinitOnCajaModified(caja); }
bool ZCSolucionView::TienesElSitio(ZCSitio* sitio) const { return m_escena->TienesElSitio(sitio); }
void ZCSolucionView::onProyectoActivado(const ZCMapCaja* caja) { emit signalProyectoActivado(caja); }

// Modes

void ZCSolucionView::onPointerGroupClicked(int nPointerType)
{
    const bool herencia = nPointerType == ZCSolucionScene::CrearHerencia;
    const bool ver = nPointerType == ZCSolucionScene::Ver;
    // Given before SetModo(), so that shared blocks laid out from then on wrap at the present
    // width.
    if (herencia)
        m_escena->SizeVista = size();
    m_vista->setDragMode(ver ? QGraphicsView::ScrollHandDrag : QGraphicsView::NoDrag);
    // An id that is neither of the two modes falls back to editing.
    m_escena->SetModo(herencia || ver ? nPointerType : ZCSolucionScene::Edicion);
    // The bar is filled after the mode is set, as it reads the scene's list of shared solutions.
    if (herencia)
        createActionsShared();
    m_barraShared->setVisible(herencia);
}

void ZCSolucionView::onFiltrarHerenciaRedundante(bool bChecked) { m_escena->SetFiltrarHerenciaRedundante(bChecked); }

static QIcon IconoEncendida(bool visible) { return IconoDiagrama(visible ? "tr_selsi" : "tr_selno"); }

void ZCSolucionView::createActionsShared()
{
    m_barraShared->clear();
    // Clearing the bar only takes the actions out of it. They are children of the group and are
    // deleted with it.
    delete m_shared;
    // Reset at once, because the return below may leave no new group and the next call deletes
    // this pointer again.
    m_shared = nullptr;
    if (m_escena->GetSitiosShared().isEmpty())
        return;
    m_shared = new QActionGroup(this);
    // Solutions are switched independently, so several can be shown together.
    m_shared->setExclusive(false);
    for (ZCSitio* sitio : m_escena->GetSitiosShared()) {
        auto* accion = new QAction(IconoEncendida(sitio->visible), sitio->nombre, m_shared);
        accion->setStatusTip(tr("On/Off la solución %1").arg(sitio->nombre));
        // The action carries the pointer to its solution, which onShowHideShared() reads back.
        accion->setData(QVariant::fromValue(sitio));
        accion->setCheckable(true);
        accion->setChecked(sitio->visible);
        m_barraShared->addAction(accion);
    }
    connect(m_shared, &QActionGroup::triggered, this, &ZCSolucionView::onShowHideShared);
}

void ZCSolucionView::onShowHideShared(QAction* pAction)
{
    auto* sitio = pAction->data().value<ZCSitio*>();
    if (!GetEstibador()->GetSitios().contains(sitio)) // its server no longer has it
        return;
    // The state lives in the solution itself. The layout skips a hidden one but still lists it, so
    // its action can be offered again.
    sitio->visible = pAction->isChecked();
    pAction->setIcon(IconoEncendida(sitio->visible));
    // Blocks share lines and follow one another, so hiding one may move the rest and the scene is
    // laid out anew.
    m_escena->Reconstruye();
}

// Printing

void ZCSolucionView::Imprime(bool enFichero)
{
    // The title is the name of the solution, or that of the toolbar where the source has none. The
    // empty rectangles make render() take the whole scene and fit it to the page without
    // distortion.
    ImprimeDiagrama(this, m_sitio ? m_sitio->nombre : m_barra->windowTitle(), enFichero,
                    [this](QPainter* pintor) { m_escena->render(pintor, QRectF(), QRectF(), Qt::KeepAspectRatio); });
}

void ZCSolucionView::onPrint() { Imprime(false); }
void ZCSolucionView::onPrintToFile() { Imprime(true); }

#include "moc_ZCSolucionView.cpp"
