/*
 * Shows the components of a search in a tree and lets the user add, edit and delete them. The
 * constructor builds the actions first, because the tree takes them for its context menu, and then
 * fills the model through reInitModelo, which Reset uses as well. A change of the current row
 * reaches onChangeSelection, which sets the delete action and reports the chosen object. Creating
 * and deleting each run inside one PasoEdicion on the undo stack that the model also writes to,
 * with an Anuncio alive during the change.
 */
#include "devgui/editors/windows/ZCMapBusquedaEditView.h"

#include "basegui/app/ZCAction.h"
#include "basegui/models/ZCTreeView.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/EligeFila.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/editors/windows/ZCMapBusquedaModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHeaderView>
#include <QScopedValueRollback>
#include <QToolBar>

static const RegistraEditor editorDeBusquedas(moBusqueda, NuevoEditor<ZCMapBusquedaEditView>);

ZCMapBusquedaEditView::ZCMapBusquedaEditView(ZCMapObjeto* busqueda, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(busqueda, parent, flags), m_arbol(new ZCTreeView(this)), m_model(new ZCMapBusquedaModel(this))
{
    createActionsAndToolbar();
    setCentralWidget(m_arbol);
    m_model->SetUndoStack(m_undoStack);
    m_model->SetVista(this);
    m_arbol->setItemDelegate(new ZCMapDelegate(m_arbol));
    m_arbol->setModel(m_model);
    m_arbol->addActions({m_nuevo, m_borrar});
    m_arbol->setContextMenuPolicy(Qt::ActionsContextMenu);
    reInitModelo();
    // Connected after setModel, which gives the view a new selection model, and after the first
    // fill, whose changes of row therefore reach no slot.
    connect(m_arbol->selectionModel(), &QItemSelectionModel::currentChanged, this,
            &ZCMapBusquedaEditView::onChangeSelection);
}

void ZCMapBusquedaEditView::createActionsAndToolbar()
{
    auto* barra = new QToolBar(tr("Búsquedas"), this);
    barra->setObjectName(QStringLiteral("TbarBusquedas"));
    m_nuevo =
        new ZCAction(GetGestorRecursos()->GetIcono(moComponenteBusqueda), tr("Nuevo componente de búsqueda"), this);
    // Qt::WidgetShortcut ties the key to a focused widget that holds the action. The tree is given
    // both actions in the constructor, so New and Delete work there and not in the whole window.
    m_nuevo->SetShortcut(QKeySequence::New, Qt::WidgetShortcut, true);
    connect(m_nuevo, &QAction::triggered, this, &ZCMapBusquedaEditView::onNuevoItem);
    m_borrar = new ZCAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_delete),
                            tr("Borrar componente de búsqueda"), this);
    m_borrar->SetShortcut(QKeySequence::Delete, Qt::WidgetShortcut, true);
    m_borrar->setEnabled(false);
    connect(m_borrar, &QAction::triggered, this, &ZCMapBusquedaEditView::onDeleteObjetoSelect);
    barra->addActions({m_nuevo, m_borrar});
    barra->addSeparator();
    addToolBar(Qt::TopToolBarArea, barra);
}

void ZCMapBusquedaEditView::reInitModelo()
{
    const QScopedValueRollback<bool> reponiendo(m_reponiendo, true);
    LugarArbol lugar(m_arbol);
    // The place has to be recorded while the old rows still exist. Repone comes last, after the
    // refill and the expanding, so that nothing here disturbs what it puts back.
    lugar.Guarda();
    m_model->SetMapObjeto(m_objeto);
    for (int i = 0; i < m_model->rowCount(); ++i)
        m_arbol->expand(m_model->index(i, 0));
    lugar.Repone();
}

void ZCMapBusquedaEditView::Reset() { reInitModelo(); }

void ZCMapBusquedaEditView::OnViewCreated()
{
    ZCMapObjetoEditView::OnViewCreated();
    // Done once here and not in reInitModelo, so a refill does not size the column again.
    m_arbol->resizeColumnToContents(0);
}

void ZCMapBusquedaEditView::focusInEvent(QFocusEvent* event)
{
    ZCMapObjetoEditView::focusInEvent(event);
    m_arbol->setFocus();
}

void ZCMapBusquedaEditView::select(const QModelIndex& index)
{
    if (!index.isValid())
        return;
    m_arbol->selectionModel()->setCurrentIndex(index, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    m_arbol->scrollTo(index);
}

void ZCMapBusquedaEditView::SelectMapObjeto(ZCMapObjeto* objeto)
{
    ZCMapObjetoEditView::SelectMapObjeto(objeto);
    // A null object, or one the model has no item for, leaves the current row as it was.
    if (const ZCTreeItem* item = objeto ? m_model->GetItem(objeto) : nullptr)
        select(m_model->GetIndex(item));
}

ZCMapObjeto* ZCMapBusquedaEditView::GetMapObjetoElegido() const
{
    // When the current row gives no object, the search itself counts as chosen.
    ZCMapObjeto* componente = m_model->GetMapObjeto(m_arbol->currentIndex());
    return componente ? componente : m_objeto.data();
}

void ZCMapBusquedaEditView::onChangeSelection(const QModelIndex& index)
{
    ZCMapObjeto* objeto = m_model->GetMapObjeto(index);
    // The search itself and objects that answer true to EsObjetoAuto cannot be deleted here. The
    // action is set even while the row is being put back; only the signal below is held back then.
    m_borrar->setEnabled(objeto && objeto != m_objeto && !objeto->EsObjetoAuto());
    if (!m_reponiendo)
        emit onMapObjetoSelectChange(objeto);
}

void ZCMapBusquedaEditView::onNuevoItem()
{
    if (!m_objeto)
        return;
    ZCMapObjeto* nuevo = nullptr;
    {
        // The step and the announcement live in this block alone, so the new component is selected
        // after both have ended. The Anuncio, declared later, is destroyed first, while the step
        // is still open.
        const PasoEdicion paso(m_undoStack, m_objeto, m_nuevo->text());
        if (!paso)
            return;
        // Built before the component exists, which is why the new object is handed over afterwards
        // with SetNuevo.
        Anuncio anuncio = Anuncio::Insercion(m_objeto, moComponenteBusqueda, this);
        nuevo = m_model->newItem();
        anuncio.SetNuevo(nuevo);
    }
    SelectMapObjeto(nuevo);
}

void ZCMapBusquedaEditView::onDeleteObjetoSelect()
{
    const QPointer<ZCMapObjeto> objeto = m_model->GetMapObjeto(m_arbol->currentIndex());
    if (!objeto || objeto == m_objeto)
        return;
    if (!PreguntaSiBorra(this, objeto))
        return;
    const PasoEdicion paso(m_undoStack, m_objeto, m_borrar->text());
    if (!paso)
        return;
    setFocus(); // an open cell of the row is stored first
    const Anuncio anuncio = Anuncio::Borrado(objeto, this);
    // The index is looked up from the object only now: a QModelIndex is not meant to be kept while
    // the model may change, as it may when the open cell is stored.
    if (const ZCTreeItem* item = m_model->GetItem(objeto))
        m_model->DeleteMapObjeto(m_model->GetIndex(item));
    EligeFila(m_arbol, m_arbol->currentIndex()); // the next command takes that one, so it is marked
}

#include "moc_ZCMapBusquedaEditView.cpp"
