/*
 * Edits a grid directly in its table: columns are chosen, moved and resized there, and the toolbar
 * acts on the chosen one. The model is bound in ReInitModelo, and Reset binds it again after
 * changes while keeping column, row and scroll position. Qt reports the program's own changes like
 * those of the user, so m_reatando and m_eligiendo mark the former and are tested in the handlers.
 * A new choice ends in OnChangeSelection with an object, which remembers it, updates the commands
 * and tells the listeners.
 */
#include "devgui/datamodel/ZCMapRejillaEditView.h"

#include "basegui/app/ZCAction.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"
#include "devgui/datamodel/ZCMapRejillaEdicionTableView.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoStacker.h"

#include <QApplication>
#include <QHeaderView>
#include <QMouseEvent>
#include <QScopedValueRollback>
#include <QScrollBar>

// Runs during static initialisation and registers this class as the editor for objects of kind
// moRejilla.
static const RegistraEditor editorDeRejillas(moRejilla, NuevoEditor<ZCMapRejillaEditView>);

ZCMapRejillaEditView::ZCMapRejillaEditView(ZCMapObjeto* rejilla, QWidget* parent, Qt::WindowFlags flags)
    : EditorDeColumnas(rejilla, parent, flags), m_vista(new ZCMapRejillaEdicionTableView(this)),
      m_modelo(new ZCMapRejillaEdicionModel(this))
{
    setCentralWidget(m_vista);
    // Has to come before ReInitModelo and ActualizaAcciones, which use the actions without testing
    // them.
    CreateActionsAndToolbar();
    m_vista->setModel(m_modelo);
    QHeaderView* titulos = m_vista->horizontalHeader();
    QHeaderView* filas = m_vista->verticalHeader();
    titulos->setSectionResizeMode(QHeaderView::Interactive);
    titulos->setSectionsMovable(true);
    filas->setSectionResizeMode(QHeaderView::Interactive);
    // Mouse events of a header arrive at its viewport, so a filter on the header itself would miss
    // them.
    titulos->viewport()->installEventFilter(this);
    filas->viewport()->installEventFilter(this);
    // Filled before the signals are connected, so that the first layout is not taken for resizing
    // by the user.
    ReInitModelo();

    connect(m_vista->selectionModel(), &QItemSelectionModel::currentChanged, this,
            [this](const QModelIndex& index) { OnChangeSelection(index); });
    // Qt fits a column to its texts; here it is fitted to its title.
    disconnect(titulos, &QHeaderView::sectionHandleDoubleClicked, m_vista, nullptr);
    connect(titulos, &QHeaderView::sectionHandleDoubleClicked, this,
            &ZCMapRejillaEditView::OnHorizontalSectionHandleDoubleClicked);
    connect(titulos, &QHeaderView::sectionResized, this, &ZCMapRejillaEditView::OnHorizontalSectionResized);
    connect(filas, &QHeaderView::sectionResized, this, &ZCMapRejillaEditView::OnVerticalSectionResized);
    connect(titulos, &QHeaderView::sectionMoved, this, [this](int columna, int de, int a) {
        // The flag is tested at once, but the work is queued, so the values are captured by copy.
        // With `this` as context, Qt drops the call if the editor is destroyed first.
        if (!m_reatando) // the header is in the middle of its own work
            QMetaObject::invokeMethod(
                this, [=] { OnColumnMoved(columna, de, a); }, Qt::QueuedConnection);
    });
    connect(m_vista, &ZCMapRejillaTableView::signalSimpleClickNoIndex, this,
            &ZCMapRejillaEditView::OnPropiedadesRejilla);
    // Starts without a chosen column: the grid itself counts as chosen, and the column commands
    // stay disabled.
    m_vista->setCurrentIndex(QModelIndex());
    ActualizaAcciones(m_objeto);
}

ZCMapRejillaEditView::~ZCMapRejillaEditView() = default;

void ZCMapRejillaEditView::CreateActionsAndToolbar()
{
    CreaBarra(moRejilla, m_vista);
    // The lambda reads the member when the command is triggered, long after this assignment. By
    // then Qt has already toggled the check mark, so it holds the wanted state.
    m_verAltos = m_barra->Anade(tr("Mostrar/Ocultar cambiar alto de filas"), ZCGestorRecursos::tr_verticalheader, {},
                                true, [this] { ShowVerticalHeader(m_verAltos->isChecked()); });
    m_verAltos->setCheckable(true);
    m_barra->Anade(tr("Alto de título"), ZCGestorRecursos::te_igualalto, {}, true,
                   [this] { OnAltoTituloSegunFonts(); });
    m_anchoTitulo = m_barra->Anade(tr("Ancho de título"), ZCGestorRecursos::tr_anchocabecera,
                                   {QKeySequence(QStringLiteral("Alt+F7"))}, false, [this] { OnAnchoTitulo(); });
    m_anchoContenido =
        m_barra->Anade(tr("Ancho de contenido"), ZCGestorRecursos::tr_anchocontenido,
                       {QKeySequence(QStringLiteral("Shift+F7"))}, false, [this] { OnAnchoContenido(); });
    AnadeMovimientos();
}

// Content

void ZCMapRejillaEditView::ReInitModelo()
{
    const QScopedValueRollback<bool> reatando(m_reatando, true);
    m_modelo->SetMapRejilla(m_objeto);
    // A choice made with ShowVerticalHeader outlasts rebinding. Without one the header stays as it
    // is, and the button follows it.
    if (m_altosElegido)
        m_vista->verticalHeader()->setVisible(*m_altosElegido);
    m_verAltos->setChecked(!m_vista->verticalHeader()->isHidden());
}

void ZCMapRejillaEditView::Reset()
{
    if (!m_objeto)
        return;
    // Read before ReInitModelo, since rebinding can lose all of this. Without a current cell the
    // row is -1, which becomes 0.
    const int fila = qMax(0, m_vista->currentIndex().row());
    ZCMapObjeto* elegida = GetElegida();
    const int horizontal = m_vista->horizontalScrollBar()->value(), vertical = m_vista->verticalScrollBar()->value();
    {
        const QScopedValueRollback<bool> eligiendo(m_eligiendo, true);
        ReInitModelo();
        if (elegida) {
            const int columna = GetNumeroColumnaRejilla(elegida);
            m_vista->selectColumn(columna);
            // selectColumn may have moved the current cell to another row. NoUpdate puts it back
            // in the old row without touching the selected column.
            m_vista->selectionModel()->setCurrentIndex(m_modelo->index(fila, columna), QItemSelectionModel::NoUpdate);
        }
        // Scrolled last, because selecting a cell may itself scroll the table.
        m_vista->horizontalScrollBar()->setValue(horizontal);
        m_vista->verticalScrollBar()->setValue(vertical);
    }
    m_modelo->EmitHeaderDataChanged();
    // Just the commands are updated: the choice is the same as before, so listeners are not told
    // again.
    ActualizaAcciones(elegida ? elegida : m_objeto.data());
}

void ZCMapRejillaEditView::OnViewCreated()
{
    ZCMapObjetoEditView::OnViewCreated();
    m_verAltos->setChecked(!m_vista->verticalHeader()->isHidden());
}

void ZCMapRejillaEditView::OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5,
                                        void* a6)
{
    if (code == NotificacionPreRecargaObjeto || code == NotificacionPreRecargaProyecto)
        m_arrastre.reset(); // an undo in mid-drag takes back what the drag has done, too
    // Renamed fields have changed the formulas.
    if (code % 2 == 1) {
        m_vista->viewport()->update();
        m_vista->horizontalHeader()->viewport()->update();
    }
    ZCMapObjetoEditView::OnUpdateView(sender, code, a1, a2, a3, a4, a5, a6);
}

void ZCMapRejillaEditView::focusInEvent(QFocusEvent* event)
{
    ZCMapObjetoEditView::focusInEvent(event);
    m_vista->setFocus(Qt::OtherFocusReason);
}

void ZCMapRejillaEditView::ShowVerticalHeader(bool bVisible)
{
    m_altosElegido = bVisible;
    m_vista->verticalHeader()->setVisible(bVisible);
    m_verAltos->setChecked(bVisible);
}

// Selection

ZCMapObjeto* ZCMapRejillaEditView::GetColumnaActual() const
{
    const QModelIndex index = m_vista->currentIndex();
    return m_objeto && index.isValid() ? GetColumnaRejilla(m_objeto, index.column()) : nullptr;
}

ZCMapObjeto* ZCMapRejillaEditView::GetElegida() const
{
    // An undo may replace the column by a new object with the same identifier. The guarded pointer
    // is null then, and the identifier finds the successor.
    return m_elegida ? m_elegida.data() : m_objeto ? GetColumnaRejilla(m_objeto, m_idElegida) : nullptr;
}

void ZCMapRejillaEditView::Select(int columna)
{
    {
        // Silenced, because selectColumn may change the current cell and report it. The call below
        // reports the choice once, even if the column was current already.
        const QScopedValueRollback<bool> eligiendo(m_eligiendo, true);
        m_vista->selectColumn(columna);
    }
    if (ZCMapObjeto* objeto = GetColumnaRejilla(m_objeto, columna))
        OnChangeSelection(objeto);
}

void ZCMapRejillaEditView::SelectMapObjeto(ZCMapObjeto* objeto)
{
    ZCMapObjetoEditView::SelectMapObjeto(objeto);
    // Columns of other grids are ignored, since their number would select the wrong column here.
    if (objeto && m_objeto && objeto->GetTipo() == moColumna && objeto->GetObjetoPadre() == m_objeto)
        Select(GetNumeroColumnaRejilla(objeto));
}

ZCMapObjeto* ZCMapRejillaEditView::GetMapObjetoElegido() const
{
    ZCMapObjeto* columna = GetElegida();
    return columna ? columna : m_objeto.data();
}

void ZCMapRejillaEditView::OnChangeSelection(const QModelIndex& index)
{
    // An invalid index is ignored, so a table that loses its current cell does not lose the chosen
    // column. OnPropiedadesRejilla therefore reports the grid explicitly.
    if (index.isValid() && !m_reatando && !m_eligiendo)
        OnChangeSelection(GetColumnaRejilla(m_objeto, index.column()));
}

void ZCMapRejillaEditView::OnChangeSelection(ZCMapObjeto* pMOSel)
{
    // The grid is stored as null, which stands for no column. The identifier is copied while the
    // column exists, for GetElegida to use later.
    m_elegida = pMOSel != m_objeto ? pMOSel : nullptr;
    m_idElegida = m_elegida ? m_elegida->GetIdentificador() : ZCIdentificadorPrimario();
    ActualizaAcciones(pMOSel);
    emit onMapObjetoSelectChange(pMOSel);
}

void ZCMapRejillaEditView::ActualizaAcciones(const ZCMapObjeto* elegido)
{
    // Automatic columns count as none here, so they can be neither moved nor deleted with the
    // toolbar.
    const bool hay = elegido && elegido != m_objeto && !elegido->EsObjetoAuto();
    const int n = hay ? GetNumeroColumnaRejilla(elegido) : -1;
    for (QAction* accion : {m_insertar, m_borrar, m_anchoTitulo, m_anchoContenido})
        accion->setEnabled(hay);
    // With four columns, column 0 can go just to the right and column 3 just to the left. Without
    // a column n is -1, which would pass the second comparison, hence the test of `hay`.
    m_izquierda->setEnabled(n >= 1);
    m_derecha->setEnabled(hay && n < m_modelo->columnCount() - 1);
    QHeaderView* titulos = m_vista->horizontalHeader();
    titulos->setSortIndicatorShown(hay); // it marks the column; nothing is sorted
    if (hay)
        titulos->setSortIndicator(n, Qt::DescendingOrder);
}

void ZCMapRejillaEditView::OnPropiedadesRejilla()
{
    {
        // Clearing goes first and silently; then the grid is reported as the choice in a single
        // call.
        const QScopedValueRollback<bool> eligiendo(m_eligiendo, true);
        m_vista->clearSelection();
        m_vista->setCurrentIndex(QModelIndex());
    }
    OnChangeSelection(m_objeto);
}

#include "moc_ZCMapRejillaEditView.cpp"
