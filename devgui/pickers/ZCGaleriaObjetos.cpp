/*
 * Shows the same model in a tree and in a list view, of which one is visible at a time, beside a
 * help page. PonModo switches between them: it resets the model, so it first keeps the marked kind
 * and the expanded groups and afterwards puts them back. Selection changes from both views end in
 * CambiaMarcado, which remembers the kind, enables the create button and shows the help. Data
 * boxes and the other boxes each remember their own last kind.
 */
#include "devgui/pickers/ZCGaleriaObjetos.h"

#include "basegui/app/ZCSettings.h"
#include "basegui/models/ZCTreeView.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/pickers/ZCGaleriaObjetosModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QEvent>
#include <QFile>
#include <QHBoxLayout>
#include <QListView>
#include <QTextBrowser>
#include <QToolBar>
#include <QToolButton>

// Shared by all galleries and not written to the settings, so the expanded groups last until the
// program ends.
QList<int> ZCGaleriaObjetos::m_aListExpandedNodes;

ZCGaleriaObjetos::ZCGaleriaObjetos(ZCMapCaja* caja, QWidget* parent, EViewMode modo)
    : QWidget(parent), m_deDatos(caja->GetTipo() == ZCMapCaja::cajaDatos),
      m_modelo(new ZCGaleriaObjetosModel(caja, this)), m_arbol(new ZCTreeView(this)), m_lista(new QListView(this)),
      m_ayuda(new QTextBrowser(this))
{
    // Comes before the rest because CreaBarra and PonModo read the mode and the help flag. A mode
    // given by the caller then replaces the stored one, and the destructor saves it.
    LoadSettings();
    if (modo != ModoGuardado)
        m_modo = modo;
    CreaVista(m_arbol);
    m_arbol->setHeaderHidden(true);
    CreaVista(m_lista);
    m_lista->setResizeMode(QListView::Adjust);
    m_ayuda->setVisible(m_verAyuda);

    auto* columna = new QVBoxLayout(this);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->setSpacing(0);
    columna->addWidget(CreaBarra());
    auto* fila = new QHBoxLayout;
    fila->addWidget(m_arbol, 32);
    fila->addWidget(m_lista, 32);
    fila->addWidget(m_ayuda, 68);
    columna->addLayout(fila, 1);
    // A stored mode that is unknown, or the -1 of a first run, becomes the tree.
    PonModo(m_modo == ModoLista || m_modo == ModoIconos ? EViewMode(m_modo) : ModoArbol);
}

ZCGaleriaObjetos::~ZCGaleriaObjetos()
{
    SaveSettings();
    // The tree and the model are still alive here, as QWidget's destructor deletes the children
    // only afterwards.
    SaveTreeState();
}

void ZCGaleriaObjetos::CreaVista(QAbstractItemView* vista)
{
    // Has to come before the connections below, because setModel gives the view a new selection
    // model.
    vista->setModel(m_modelo);
    vista->setIconSize(QSize(24, 24)); // that of the pictures, also at double resolution
    vista->setMouseTracking(true);
    // The viewport, not the view, receives the Leave event that eventFilter waits for.
    vista->viewport()->installEventFilter(this);
    connect(vista, &QAbstractItemView::activated, this, [this](const QModelIndex& indice) {
        const EMITipoMapObjeto kind = m_modelo->GetTipoMapObjeto(indice);
        if (kind != moNinguno)
            emit objetoNuevoGaleria(kind);
    });
    connect(vista->selectionModel(), &QItemSelectionModel::selectionChanged, this, &ZCGaleriaObjetos::CambiaMarcado);
    // The mouse only shows what is under it.
    connect(vista, &QAbstractItemView::entered, this,
            [this](const QModelIndex& indice) { MuestraAyuda(m_modelo->GetTipoMapObjeto(indice)); });
    // Over the empty part of a view there is no kind, so the help goes back to the marked one.
    connect(vista, &QAbstractItemView::viewportEntered, this, [this] { MuestraAyuda(GetTipoMarcado()); });
}

QToolBar* ZCGaleriaObjetos::CreaBarra()
{
    const auto* recursos = GetGestorRecursos();
    auto* barra = new QToolBar(this);
    auto* modos = new QActionGroup(this);
    const struct
    {
        ZCGestorRecursos::EIdIcono icono;
        QString texto, explicacion;
        EViewMode modo;
    } acciones[] = {
        {ZCGestorRecursos::ta_encarpetado, tr("Modo arbolado"),
         tr("Muestra los objetos en un árbol agrupados por funcionalidad"), ModoArbol},
        {ZCGestorRecursos::ta_lineal, tr("Modo lista"), tr("Muestra todos los objetos en una lista"), ModoLista},
        {ZCGestorRecursos::ta_mosaico, tr("Modo iconos"), tr("Muestra los objetos en una cuadrícula"), ModoIconos},
    };
    for (const auto& a : acciones) {
        QAction* accion = modos->addAction(recursos->GetIcono(a.icono), a.texto);
        accion->setToolTip(a.explicacion);
        accion->setCheckable(true);
        // Same rule as in the constructor: whatever is neither list nor icons checks the tree
        // button.
        accion->setChecked(a.modo == m_modo || (a.modo == ModoArbol && m_modo != ModoLista && m_modo != ModoIconos));
        connect(accion, &QAction::triggered, this, [this, modo = a.modo] { PonModo(modo); });
    }
    barra->addActions(modos->actions());
    barra->addSeparator();
    QAction* ayuda = barra->addAction(recursos->GetIcono(ZCGestorRecursos::tg_ayuda), tr("Ver ayuda"));
    ayuda->setCheckable(true);
    ayuda->setChecked(m_verAyuda);
    connect(ayuda, &QAction::triggered, this, &ZCGaleriaObjetos::onVerAyuda);
    barra->addSeparator();
    const auto boton = [&](ZCGestorRecursos::EIdIcono icono, const QString& texto) {
        auto* b = new QToolButton(barra);
        b->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
        b->setIcon(recursos->GetIcono(icono));
        b->setText(texto);
        // A click on the button leaves the keyboard focus in the view; Tab still reaches it.
        b->setFocusPolicy(Qt::TabFocus);
        barra->addWidget(b);
        return b;
    };
    m_botonCrear = boton(ZCGestorRecursos::tg_add, tr("Crear objeto"));
    m_botonCancelar = boton(ZCGestorRecursos::tg_salir, tr("Cancelar"));
    return barra;
}

QAbstractItemView* ZCGaleriaObjetos::GetVista() const
{
    return m_modo == ModoArbol ? static_cast<QAbstractItemView*>(m_arbol) : m_lista;
}

void ZCGaleriaObjetos::PonModo(EViewMode modo)
{
    // Taken by value, since GetUltimo gives a reference that CambiaMarcado may overwrite on the
    // way.
    const int ultimo = GetUltimo(); // the models forget what is marked
    // Must come before the model changes below, whose reset collapses all the groups.
    if (m_arbol->isVisibleTo(this) && modo != ModoArbol)
        SaveTreeState();
    const bool iconos = modo == ModoIconos;
    m_modelo->m_alineacion = iconos ? Qt::AlignHCenter | Qt::AlignBottom : Qt::AlignLeft | Qt::AlignVCenter;
    m_modelo->SetSizeIcono(iconos ? 2 : 1);
    m_modelo->SetVistaLineal(modo != ModoArbol);
    m_modo = modo;
    m_arbol->setVisible(modo == ModoArbol);
    m_lista->setVisible(modo != ModoArbol);
    if (modo == ModoArbol) {
        // The reset left the groups collapsed, so they are expanded again before the kind is
        // marked.
        RestoreTreeState();
    } else {
        m_lista->setViewMode(iconos ? QListView::IconMode : QListView::ListMode);
        m_lista->setFlow(iconos ? QListView::LeftToRight : QListView::TopToBottom);
        m_lista->setMovement(QListView::Static);
        m_lista->setWordWrap(iconos);
        m_lista->setGridSize(iconos ? QSize(96, 96) : QSize(34, 34));
        m_lista->setIconSize(iconos ? QSize(32, 32) : QSize(24, 24));
    }
    setFocusProxy(GetVista());
    // A kind this box does not offer gives an invalid index: nothing is marked, and the remembered
    // kind stays.
    GetVista()->setCurrentIndex(m_modelo->GetIndexTipoMapObjeto(EMITipoMapObjeto(ultimo)));
    GetVista()->setFocus(Qt::OtherFocusReason);
    // A model reset clears the selection without selectionChanged, so when nothing gets marked
    // this call is what disables the create button.
    CambiaMarcado();
}

// What is marked, and its help

EMITipoMapObjeto ZCGaleriaObjetos::GetCurrentTipoMapObjeto() const
{
    return EMITipoMapObjeto(m_deDatos ? m_ultimoDatos : m_ultimoAplicacion);
}

EMITipoMapObjeto ZCGaleriaObjetos::GetTipoMarcado() const
{
    // With nothing selected, value(0) gives an invalid index, for which the model answers
    // moNinguno.
    return m_modelo->GetTipoMapObjeto(GetVista()->selectionModel()->selectedIndexes().value(0));
}

void ZCGaleriaObjetos::CambiaMarcado()
{
    // Without a selection the remembered kind is kept, which lets it survive a reset or a box that
    // lacks it. A marked group does count as a selection and stores moNinguno.
    if (GetVista()->selectionModel()->hasSelection())
        GetUltimo() = GetTipoMarcado();
    m_botonCrear->setEnabled(GetTipoMarcado() != moNinguno); // a group is none
    MuestraAyuda(GetTipoMarcado());
}

bool ZCGaleriaObjetos::eventFilter(QObject* objeto, QEvent* event)
{
    // The pointer has left a view, so the help returns from the kind under the mouse to the marked
    // one. The event still goes on to the view.
    if (event->type() == QEvent::Leave)
        MuestraAyuda(GetTipoMarcado());
    return QWidget::eventFilter(objeto, event);
}

void ZCGaleriaObjetos::MuestraAyuda(EMITipoMapObjeto kind)
{
    if (!m_verAyuda)
        return;
    QString pagina;
    ZCMapObjeto::GetMapInfoHtml(kind, pagina);
    // The path has to begin with a colon, as QFile expects of a resource; with the scheme in
    // front, :/a.html becomes qrc:/a.html.
    const QUrl url(QStringLiteral("qrc") + pagina);
    if (!QFile::exists(pagina))
        m_ayuda->setPlainText(tr("Documentación pendiente"));
    else if (m_ayuda->source() != url)
        m_ayuda->setSource(url);
}

void ZCGaleriaObjetos::onVerAyuda(bool bChecked)
{
    // Set first, because MuestraAyuda does nothing while the flag is off. The page is thus up to
    // date when it becomes visible.
    m_verAyuda = bChecked;
    MuestraAyuda(GetTipoMarcado());
    m_ayuda->setVisible(bChecked);
}

// What is kept

void ZCGaleriaObjetos::LoadSettings()
{
    const ZCSettings ajustes(QStringLiteral("GaleriaObjetos"));
    m_verAyuda = ajustes.value(QStringLiteral("VerAyuda"), true).toBool();
    m_modo = ajustes.value(QStringLiteral("ViewMode"), -1).toInt();
    m_ultimoAplicacion = ajustes.value(QStringLiteral("UltimoObjApp"), -1).toInt();
    m_ultimoDatos = ajustes.value(QStringLiteral("UltimoObjData"), -1).toInt();
}

void ZCGaleriaObjetos::SaveSettings() const
{
    ZCSettings ajustes(QStringLiteral("GaleriaObjetos"));
    ajustes.setValue(QStringLiteral("VerAyuda"), m_verAyuda);
    ajustes.setValue(QStringLiteral("ViewMode"), m_modo);
    ajustes.setValue(QStringLiteral("UltimoObjApp"), m_ultimoAplicacion);
    ajustes.setValue(QStringLiteral("UltimoObjData"), m_ultimoDatos);
}

void ZCGaleriaObjetos::SaveTreeState() const
{
    // In the constructor PonModo finds m_modo already set to the new mode, so a gallery that opens
    // as a list returns here and does not wipe the remembered rows. Data boxes keep nothing, as
    // their tree is expanded whole.
    if (m_modo != ModoArbol || m_deDatos)
        return;
    // Row numbers are enough, because application boxes show the same groups in the same order:
    // with the first and third expanded, the list is 0 and 2.
    m_aListExpandedNodes.clear();
    for (int fila = 0; fila < m_modelo->rowCount(); ++fila)
        if (m_arbol->isExpanded(m_modelo->index(fila, 0)))
            m_aListExpandedNodes.append(fila);
}

void ZCGaleriaObjetos::RestoreTreeState()
{
    // A data box has a single group, so there is nothing to remember.
    if (m_deDatos)
        m_arbol->expandAll();
    else
        for (int fila : qAsConst(m_aListExpandedNodes))
            m_arbol->expand(m_modelo->index(fila, 0));
}

#include "moc_ZCGaleriaObjetos.cpp"
