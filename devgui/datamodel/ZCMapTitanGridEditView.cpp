/*
 * Edits an advanced grid in a live grid widget that looks like the result. Commands and changes
 * made by hand in the widget are written to the object inside an undo step, and Reset then
 * rebuilds the widget from the object, which thus stays the one source of truth. Signals of the
 * widget come back through the slots, so m_reponiendo mutes them while the code itself is changing
 * the view. m_elegida and m_idElegida carry the chosen column across a rebuild.
 */
#include "devgui/datamodel/ZCMapTitanGridEditView.h"

#include "basegui/editors/ZCTecleado.h"
#include "basegui/grid/Grid.h"
#include "core/kinds/TitanBand.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "devgui/datamodel/ZCTitanGridEditViewModel.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/widgets/AspectoTitanGrid.h"

#include <QScopedValueRollback>
#include <QScrollBar>

using namespace Qtitan;

static const RegistraEditor editorDeTitanGrid(moTitanGrid, NuevoEditor<ZCMapTitanGridEditView>);

ZCMapTitanGridEditView::ZCMapTitanGridEditView(ZCMapObjeto* rejilla, QWidget* parent, Qt::WindowFlags flags)
    : EditorDeColumnas(rejilla, parent, flags), m_rejilla(new Grid(this)), m_modelo(new ZCTitanGridEditViewModel(this))
{
    // The order counts: ConectaVista installs m_barra as event filter, so the bar must exist by
    // then, and Reset needs the actions, the model and the connections.
    setCentralWidget(m_rejilla);
    CreateActionsAndToolbar();
    ConectaVista();
    Reset();
}

void ZCMapTitanGridEditView::CreateActionsAndToolbar()
{
    CreaBarra(moTitanGrid, m_rejilla);
    m_barra->Anade(tr("Ajustar tamaño"), ZCGestorRecursos::tr_anchocontenido,
                   {QKeySequence(QStringLiteral("Shift+F7"))}, true, [this] { OnAjustarSize(); });
    AnadeMovimientos();
}

void ZCMapTitanGridEditView::ConectaVista()
{
    // The connections belong to the present root view, so this has to run again whenever Reset
    // gets another one.
    GridTableView* vista = m_rejilla->rootView();
    connect(vista, &GridTableView::focusColumnChanged, this, &ZCMapTitanGridEditView::onFocusColumnChanged);
    connect(vista, &GridTableView::focusRowChanged, this, &ZCMapTitanGridEditView::onFocusRowChanged);
    connect(vista, &GridTableView::columnsUpdated, this, &ZCMapTitanGridEditView::onColumnsUpdated);
    connect(vista, &GridTableView::startGrouping, this, &ZCMapTitanGridEditView::onStartGrouping);
    vista->installEventFilter(m_barra); // the keys go there
    vista->show();
}

// Content

void ZCMapTitanGridEditView::Reset()
{
    if (!m_objeto) {
        m_modelo->SetTitanGrid(nullptr);
        return;
    }
    // Rebuilding moves the focus and updates columns. Without this flag those signals would select
    // other columns or queue GuardaAspecto, which calls Reset again.
    const QScopedValueRollback<bool> reponiendo(m_reponiendo, true);
    const bool habia = m_rejilla->rootView()->model();
    // An undo may have made it anew.
    ZCMapObjeto* elegida = m_elegida ? m_elegida.data() : GetColumnaTitanGrid(m_objeto, m_idElegida);
    // Row, keyboard focus and scroll position are read before InitVistaTitan, which may replace
    // the view they belong to. On the first call there is no model yet, and -1 means that no row
    // is restored.
    const int fila = habia ? m_rejilla->rootView()->focusedRowIndex() : -1;
    const bool tieneFoco = SeEscribeEn(m_rejilla);
    const int horizontal = m_rejilla->rootView()->horizontalScrollBar()->value();
    // True means that the root view has to be connected again, and the keyboard focus is given
    // back if the old one had it.
    if (InitVistaTitan(*m_rejilla, m_objeto)) {
        ConectaVista();
        if (tieneFoco)
            m_rejilla->setFocus();
    }
    // A band is titled with the text of its content, or with its name when that text is empty.
    InitBandasTitan(*m_rejilla, m_objeto, [](const ZCMapObjeto* banda) {
        const QString titulo = GetContenidoTitanBand(banda).GetTexto();
        return titulo.isEmpty() ? banda->GetNombre() : titulo;
    });
    GridTableView* vista = m_rejilla->rootView();
    // The model gets its object before the view gets the model, so the view finds the right number
    // of columns. The loop below needs those columns and must come after setModel.
    m_modelo->SetTitanGrid(m_objeto);
    vista->setModel(m_modelo, QModelIndex());
    InitOpcionesTitan(*m_rejilla, m_objeto);
    vista->options()->setSelectionPolicy(SelectCells);
    for (int i = 0; i < m_modelo->columnCount(); ++i)
        if (GridTableColumn* suya = vista->getColumn(i)) {
            InitColumnaTitan(*suya, GetColumnaTitanGrid(m_objeto, i));
            InitActivacionTitan(*suya, GetColumnaTitanGrid(m_objeto, i));
        }
    if (fila >= 0)
        vista->setFocusedRowIndex(fila, Qt::NoModifier, 0);
    // Comes after the row is focused, since moving the focus may scroll the view.
    vista->horizontalScrollBar()->setValue(horizontal);
    if (elegida)
        Select(elegida, false);
    else
        vista->deselectAll();
}

void ZCMapTitanGridEditView::focusInEvent(QFocusEvent* event)
{
    ZCMapObjetoEditView::focusInEvent(event);
    m_rejilla->setFocus(Qt::OtherFocusReason);
}

// Selection

int ZCMapTitanGridEditView::GetNumeroActual() const
{
    // An index at or past the end counts as no column, which can occur when the object has lost
    // columns.
    const int columna = m_rejilla->rootView()->focusedColumnIndex();
    return columna < m_modelo->columnCount() ? columna : -1;
}

void ZCMapTitanGridEditView::Select(int columna, bool avisa)
{
    // A position without a column changes nothing and sends no notice.
    if (ZCMapObjeto* objeto = m_objeto ? GetColumnaTitanGrid(m_objeto, columna) : nullptr)
        Select(objeto, avisa);
}

void ZCMapTitanGridEditView::Select(ZCMapObjeto* objeto, bool avisa)
{
    // The choice and the buttons change just for a column of this very grid. Other objects skip
    // this block but are still announced below, which is how OnPropiedadesRejilla brings up the
    // grid itself.
    if (objeto && objeto->GetTipo() == moTitanCol && objeto->GetObjetoPadre() == m_objeto) {
        // Setting the focused column below emits focusColumnChanged, which would lead back into
        // Select.
        const QScopedValueRollback<bool> reponiendo(m_reponiendo, true);
        m_elegida = objeto;
        m_idElegida = objeto->GetIdentificador();
        // Automatic columns can be chosen, but the commands are disabled for them and no cell is
        // marked.
        const bool hay = !objeto->EsObjetoAuto();
        const int n = GetNumeroColumnaTitanGrid(objeto);
        m_insertar->setEnabled(hay);
        m_borrar->setEnabled(hay);
        // With three columns, column 0 can move right but not left, column 1 both ways and column
        // 2 just left.
        m_izquierda->setEnabled(hay && n >= 1);
        m_derecha->setEnabled(hay && n < m_modelo->columnCount() - 1);
        GridTableView* vista = m_rejilla->rootView();
        vista->deselectAll();
        if (hay) {
            vista->setFocusedColumnIndex(n, Qt::NoModifier, 0);
            const int fila = vista->focusedRowIndex();
            vista->selectRange(fila, fila, n, n, QItemSelectionModel::Select);
        }
    }
    if (avisa)
        emit onMapObjetoSelectChange(objeto);
}

void ZCMapTitanGridEditView::SelectMapObjeto(ZCMapObjeto* objeto)
{
    ZCMapObjetoEditView::SelectMapObjeto(objeto);
    Select(objeto, false);
}

ZCMapObjeto* ZCMapTitanGridEditView::GetMapObjetoElegido() const
{
    // Falls back to the grid when no column is chosen.
    return m_elegida ? m_elegida.data() : m_objeto.data();
}

void ZCMapTitanGridEditView::onFocusColumnChanged(int, int nColumnIndex)
{
    if (!m_reponiendo)
        Select(nColumnIndex, true);
}

void ZCMapTitanGridEditView::onFocusRowChanged(int, int)
{
    // The column stays the same, but the marked cell has to follow to the new row.
    if (!m_reponiendo)
        Select(GetNumeroActual(), true);
}

void ZCMapTitanGridEditView::OnPropiedadesRejilla() { Select(m_objeto, true); }

// What people set in the grid itself

void ZCMapTitanGridEditView::onColumnsUpdated()
{
    // One drag can send many signals; m_porGuardar lets the first queue a save and drops the
    // others until it runs.
    if (m_reponiendo || m_porGuardar)
        return;
    // The grid has still to end what it is doing.
    m_porGuardar = true;
    QMetaObject::invokeMethod(this, &ZCMapTitanGridEditView::GuardaAspecto, Qt::QueuedConnection);
}

void ZCMapTitanGridEditView::onStartGrouping() { onColumnsUpdated(); }

void ZCMapTitanGridEditView::GuardaAspecto()
{
    // Cleared before anything else, so changes from now on can queue another save. The object may
    // have gone while the call was waiting, hence the test that follows.
    m_porGuardar = false;
    if (!m_objeto)
        return;
    const GridTableView* vista = m_rejilla->rootView();
    struct Cambio
    {
        ZCMapObjeto* columna;
        int propiedad, valor;
    };
    // The differences are gathered first, so that an undo step is opened just when there is
    // something to store.
    QVector<Cambio> cambios;
    bool anchos = false;
    for (int i = 0; i < m_modelo->columnCount(); ++i) {
        ZCMapObjeto* columna = GetColumnaTitanGrid(m_objeto, i);
        const GridTableColumn* suya = vista->getColumn(i);
        if (!suya)
            continue;
        if (suya->width() != GetAnchoTitanCol(columna)) {
            cambios.append({columna, TitanCol_Ancho, suya->width()});
            anchos = true;
        }
        // Negative group numbers all mean "not grouped": a stored -2 becomes -1 and equals the -1
        // of the grid, so no change is recorded.
        if (suya->groupIndex() != qMax(-1, GetGroupIndexTitanCol(columna)))
            cambios.append({columna, TitanCol_NumeroGrupo, suya->groupIndex()});
    }
    if (!cambios.isEmpty()) {
        // One step covers all the changes. If widths and groups differ together, the title speaks
        // of widths.
        const PasoEdicion paso(m_undoStack, m_objeto,
                               (anchos ? tr("Redimensionar ancho columnas %1") : tr("Agrupar %1"))
                                   .arg(m_objeto->GetIdentificador().GetTexto()));
        if (paso)
            for (const Cambio& cambio : qAsConst(cambios)) {
                // Lives for one turn of the loop, so each change of a property has its own notice
                // around it.
                const Anuncio anuncio = Anuncio::Modificacion(cambio.columna, cambio.propiedad, this);
                if (cambio.propiedad == TitanCol_Ancho)
                    SetAnchoTitanCol(cambio.columna, cambio.valor);
                else
                    SetGroupIndexTitanCol(cambio.columna, cambio.valor);
            }
    }
    Reset(); // another order of the columns is not stored, nor what was refused
}

void ZCMapTitanGridEditView::OnAjustarSize()
{
    // The new widths are stored at once rather than through the queue.
    m_rejilla->rootView()->bestFit();
    GuardaAspecto();
}

// Columns

void ZCMapTitanGridEditView::OnNuevaColumna(int nNumNewCol)
{
    if (!m_objeto)
        return;
    ZCMapObjeto* nueva = nullptr;
    {
        // The inner block ends the notice first and then the undo step, in reverse order of
        // declaration, before Reset rebuilds the view.
        const PasoEdicion paso(m_undoStack, m_objeto, tr("Añadir columna"));
        if (!paso)
            return;
        const QScopedValueRollback<bool> reponiendo(m_reponiendo, true);
        Anuncio anuncio = Anuncio::Insercion(m_objeto, moTitanCol, this);
        nueva = m_modelo->NuevaColumna(nNumNewCol);
        anuncio.SetNuevo(nueva);
    }
    Reset();
    Select(nueva, true);
}

void ZCMapTitanGridEditView::OnDeleteObjetoSelect()
{
    const int n = GetNumeroActual();
    // The question to the user may let other events run in which objects vanish, so the column is
    // held by a QPointer and m_objeto is tested again afterwards.
    const QPointer<ZCMapObjeto> columna = m_objeto ? GetColumnaTitanGrid(m_objeto, n) : nullptr;
    if (!columna || !SePuedeEditar(m_objeto, true))
        return;
    if (!PreguntaSiBorra(this, columna) || !m_objeto)
        return;
    {
        const PasoEdicion paso(m_undoStack, columna, ZCUndoCommandMO::cambioBorrar);
        if (!paso)
            return;
        const QScopedValueRollback<bool> reponiendo(m_reponiendo, true);
        const Anuncio anuncio = Anuncio::Borrado(columna, this);
        // The position is asked for again rather than taken from n, which was read before the
        // question.
        m_modelo->DeleteColumna(GetNumeroColumnaTitanGrid(columna));
    }
    Reset();
    // The column that moved up into the gap is chosen next. Of three columns, deleting 1 selects
    // the former 2; deleting 2 leaves none at that place, so the grid itself is shown.
    if (n < m_modelo->columnCount())
        Select(n, true);
    else
        OnPropiedadesRejilla();
}

void ZCMapTitanGridEditView::CambiaColumnas(int una, int otra, const QString& texto)
{
    // Both positions must hold a column, so a move beyond either end does nothing.
    if (!m_objeto || !GetColumnaTitanGrid(m_objeto, una) || !GetColumnaTitanGrid(m_objeto, otra))
        return;
    {
        const PasoEdicion paso(m_undoStack, m_objeto, texto);
        if (!paso)
            return;
        const Anuncio anuncio = Anuncio::Orden(m_objeto, this);
        m_objeto->MoverObjeto(moTitanCol, una, otra); // neighbours
    }
    Reset();
    // The moved column now stands at otra, so the selection travels with it.
    Select(otra, true);
}

#include "moc_ZCMapTitanGridEditView.cpp"
