/*
 * Builds the window for the lines of one object: a tree in the middle, a docked panel for the
 * current line below it and a toolbar, all working on one model. Whenever another line becomes
 * current, OnChangeSelection passes its index to the panel, renames the dock, enables the commands
 * that fit and tells the listeners which object is chosen. ReInitModelo fills the model and either
 * selects the first line or brings back the place kept by m_lugar; it needs the actions of
 * CreateActions to exist. The table at the end ties the view to the kinds of object it can edit.
 */
#include "devgui/process/ZCMapInstruccionesEditView.h"

#include "basegui/app/ZCAction.h"
#include "basegui/models/TextoSiVacia.h"
#include "basegui/models/ZCModelIndexSource.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/process/ZCMapInstruccionEditor.h"
#include "devgui/process/ZCMapInstruccionesModel.h"

#include <QApplication>
#include <QDockWidget>
#include <QHeaderView>
#include <QKeyEvent>
#include <QScrollArea>
#include <QTimer>

// The order of the steps matters: the header has sections only once the model is set, and the
// selection model that the last connections use is made by setModel, too.
ZCMapInstruccionesEditView::ZCMapInstruccionesEditView(ZCMapObjeto* objeto, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(objeto, parent, flags), m_arbol(new ZCInstruccionesTreeView(this)),
      m_modelo(new ZCMapInstruccionesModel(this)), m_panel(new ZCMapInstruccionEditor(Qt::Vertical, this)),
      m_dock(new QDockWidget(tr("Instrucción"), this))
{
    m_arbol->setHeaderHidden(true);
    m_arbol->setSelectionMode(QAbstractItemView::ExtendedSelection);
    setCentralWidget(m_arbol);
    // The model opens its undo steps on this view's stack and names this view as the sender of
    // what it announces.
    m_modelo->SetVentana(m_undoStack, this);
    connect(m_modelo, &QAbstractItemModel::dataChanged, this, &ZCMapInstruccionesEditView::OnModelDataChanged);
    m_arbol->setModel(m_modelo);
    connect(m_modelo, &ZCMapInstruccionesModel::revisado, m_arbol->viewport(), QOverload<>::of(&QWidget::update));
    m_arbol->setItemDelegate(new ZCMapInstruccionesDelegate(m_arbol));
    new TextoSiVacia(tr("%1 añade la primera línea.\nDebajo se elige después qué hace.")
                         .arg(QKeySequence(Qt::CTRL + Qt::Key_Return).toString(QKeySequence::NativeText)),
                     m_arbol);
    // Names a row by the text of its line's identifier, so that m_lugar need not hold on to an
    // index; a row without a line gets an empty name.
    m_lugar = new LugarArbol(m_arbol, [this](const QModelIndex& index) {
        const ZCMapObjeto* o = m_modelo->GetInstruccion(index);
        return o ? o->GetIdentificador().GetTexto() : QString();
    });
    m_lugar->SonLineas();

    QHeaderView* cabecera = m_arbol->header();
    cabecera->setStretchLastSection(true);
    // moveSection takes visual positions, which equal the model's columns only while nothing has
    // been moved. The breakpoints are the last column of the model and are shown first.
    cabecera->moveSection(ZCMapInstruccionesModel::colPunto, 0);
    cabecera->setSectionResizeMode(ZCMapInstruccionesModel::colPunto, QHeaderView::Fixed);
    // 1.2 times the indentation in whole pixels: an indentation of 20 gives a width of 24.
    cabecera->resizeSection(ZCMapInstruccionesModel::colPunto, m_arbol->indentation() * 12 / 10);
    // The command and its parameters stay in the model as hidden columns; what the tree shows is
    // the description and the breakpoint.
    for (int i = 0; i < cabecera->count(); ++i)
        cabecera->setSectionHidden(i, i != ZCMapInstruccionesModel::colDescripcion &&
                                          i != ZCMapInstruccionesModel::colPunto);
    connect(m_arbol, &QAbstractItemView::clicked, this, &ZCMapInstruccionesEditView::onClickedInstruccion);

    m_panel->SetModel(m_modelo);
    m_panel->SetFiltro(this);
    auto* zona = new QScrollArea(this);
    // A scroll area takes the focus at Tab by default. With ClickFocus, Tab goes from editor to
    // editor without stopping at the area around them.
    zona->setFocusPolicy(Qt::ClickFocus);
    zona->setWidgetResizable(true);
    zona->setWidget(m_panel);
    // What has the keyboard is in sight, once new editors have their place.
    connect(qApp, &QApplication::focusChanged, zona, [zona](QWidget*, QWidget* nuevo) {
        // Waits for the event loop, because an editor just made has no geometry until the layout
        // has run. The editor is the context of the timer: if it is destroyed before, Qt drops the
        // call.
        if (nuevo && nuevo != zona && zona->isAncestorOf(nuevo))
            QTimer::singleShot(0, nuevo, [zona, nuevo] { zona->ensureWidgetVisible(nuevo, 0, 25); });
    });
    m_dock->setObjectName(QStringLiteral("DockInstruccion"));
    m_dock->setWidget(zona);
    addDockWidget(Qt::BottomDockWidgetArea, m_dock);

    // Qt asks the filter installed last first. The toolbar's therefore gets Ctrl+Return before
    // eventFilter of this view, which takes Return with whatever modifiers and would just move the
    // focus.
    m_arbol->installEventFilter(this); // before the toolbar's, which knows Ctrl+Return
    CreateActions();
    // Comes after CreateActions, since it ends in ActualizaOrdenes and ActualizaPuntos, which use
    // the actions without asking whether they exist.
    ReInitModelo();
    m_arbol->expandAll();
    // Connected after the first fill; ReInitModelo has called OnChangeSelection by itself, so the
    // panel already shows the first line.
    connect(m_arbol->selectionModel(), &QItemSelectionModel::currentChanged, this,
            &ZCMapInstruccionesEditView::OnChangeSelection);
    connect(m_arbol->selectionModel(), &QItemSelectionModel::selectionChanged, this,
            &ZCMapInstruccionesEditView::ActualizaOrdenes);
    connect(m_arbol->selectionModel(), &QItemSelectionModel::selectionChanged, this,
            &ZCMapObjetoEditView::selectionChanged);
}

// Takes the tree's filter away and deletes the panel while this object is still whole. Left to the
// destructor of QWidget, the children would go when the members of this class have gone, and their
// last events could still arrive here. Deleting the panel also takes it out of its scroll area, so
// it isn't deleted twice.
ZCMapInstruccionesEditView::~ZCMapInstruccionesEditView()
{
    m_arbol->removeEventFilter(this);
    delete m_panel; // it stores nothing any more
}

void ZCMapInstruccionesEditView::CreateActions()
{
    // For Qt the Enter of the keypad and Return are different keys, so each needs a sequence of
    // its own.
    const QList<QKeySequence> anadir = {QKeySequence(tr("Ctrl+Enter")), QKeySequence(tr("Ctrl+Return")),
                                        QKeySequence(QKeySequence::New)};
    // Ins comes first and what the platform uses for a line separator behind it; the tooltip below
    // relies on this order when it names the first and the last.
    const QList<QKeySequence> insertar =
        QList<QKeySequence>{QKeySequence(tr("Ins"))} + QKeySequence::keyBindings(QKeySequence::InsertLineSeparator);
    auto* barra = new BarraEditor(tr("Instrucciones"), QStringLiteral("TbarInstrucciones"), this, m_arbol);
    m_nueva =
        barra->Anade(tr("Añadir línea"), ZCGestorRecursos::tl_add, anadir, true, [this] { OnNuevaInstruccion(); });
    m_insertar = barra->Anade(tr("Insertar línea"), ZCGestorRecursos::tl_insert, insertar, false,
                              [this] { OnInsertaInstruccion(); });
    m_insertar->setToolTip(tr("Insertar línea (%1 ó %2)")
                               .arg(insertar.first().toString(QKeySequence::NativeText),
                                    insertar.last().toString(QKeySequence::NativeText)));
    m_borrar = barra->Anade(tr("Borrar línea"), ZCGestorRecursos::tl_delete, {Qt::Key_Delete}, false,
                            [this] { OnDeleteObjetoSelect(); });
    barra->Separa();
    m_activar = barra->Anade(tr("Activar/Desactivar línea"), ZCGestorRecursos::tl_comentar, {Qt::SHIFT | Qt::Key_F6},
                             false, [this] { OnActivaDesactivaInstruccion(); });
    barra->Separa();
    barra->Anade(tr("Expandir todo el árbol"), ZCGestorRecursos::ta_expandirtodo, {}, true,
                 [this] { m_arbol->expandAll(); });
    barra->Anade(tr("Contraer todo el árbol"), ZCGestorRecursos::ta_contraertodo, {}, true,
                 [this] { m_arbol->collapseAll(); });
    m_expandirRama =
        barra->Anade(tr("Expandir rama"), ZCGestorRecursos::ta_expandirrama, {}, false, [this] { OnExpandeRama(); });
    m_contraerRama =
        barra->Anade(tr("Contraer rama"), ZCGestorRecursos::ta_contraerrama, {}, false, [this] { OnContraeRama(); });
    barra->Separa();
    barra->Anade(tr("Seleccionar todo"), ZCGestorRecursos::ta_seleccionartodo, {QKeySequence(QKeySequence::SelectAll)},
                 true, [this] { m_arbol->selectAll(); });
    barra->Separa();
    barra->Anade(tr("Imprimir"), ZCGestorRecursos::tg_imprimir, {}, true, [this] { onPrint(); });
    barra->Anade(tr("Imprimir a fichero pdf"), ZCGestorRecursos::tg_print_pdf, {}, true, [this] { onExportToPDF(); });
    barra->Separa();
    m_punto = barra->Anade(tr("Conmutar punto de interrupción"), ZCGestorRecursos::td_conmutarpunto, {Qt::Key_F9}, true,
                           [this] { onBreakPointToggle(); });
    m_quitarPuntos =
        barra->Anade(tr("Eliminar todos los puntos de interrupción"), ZCGestorRecursos::td_borrartodospuntos, {}, false,
                     [this] { onBreakPointRemoveAll(); });
}

// Content

void ZCMapInstruccionesEditView::ReInitModelo()
{
    // Read before Guarda can change the answer: it tells the first fill, which opens the tree and
    // selects the first line, from a later one, which restores what people had open. While
    // m_puntos is set, PreparaRecarga has already kept the place from the old lines, and keeping
    // it again would overwrite that.
    const bool primera = m_lugar->IsEmpty();
    if (!m_puntos)
        m_lugar->Guarda();
    m_modelo->SetMapObjeto(m_objeto);
    if (primera) {
        m_arbol->expandAll();
        // An object without lines gives an invalid index here, and Select then does nothing.
        Select(m_modelo->index(0, 0));
    } else {
        m_lugar->Repone();
    }
    OnViewCreated();
    // Called outright because a reset of the model clears the current index without a
    // currentChanged. With no line left, this is what empties the panel.
    OnChangeSelection(m_arbol->currentIndex());
    ActualizaPuntos();
}

void ZCMapInstruccionesEditView::Reset()
{
    if (m_objeto && GetLenguajeScript(m_objeto) == 1) {
        // Deferred, since callers go on using the view after Reset: Pegar selects the pasted lines
        // right behind it.
        deleteLater(); // it has become a script, which has a window of another kind
        return;
    }
    ReInitModelo();
}

void ZCMapInstruccionesEditView::SelectMapObjeto(ZCMapObjeto* objeto)
{
    // An object that has no row, such as the edited one itself, yields an invalid index and leaves
    // the selection as it was.
    ZCMapObjetoEditView::SelectMapObjeto(objeto);
    Select(objeto);
}

ZCMapObjeto* ZCMapInstruccionesEditView::GetMapObjetoElegido() const
{
    ZCMapObjeto* linea = m_modelo->GetInstruccion(m_arbol->currentIndex());
    return linea ? linea : m_objeto.data();
}

QList<ZCMapObjeto*> ZCMapInstruccionesEditView::GetMapObjetosElegidos() const
{
    // A single marked line doesn't count as a group; the base class answers then.
    const QList<ZCMapObjeto*> marcadas = GetSeleccionadas();
    return marcadas.size() > 1 ? marcadas : ZCMapObjetoEditView::GetMapObjetosElegidos();
}

void ZCMapInstruccionesEditView::Select(const QModelIndex& index)
{
    if (!index.isValid())
        return;
    QItemSelectionModel* seleccion = m_arbol->selectionModel();
    seleccion->select(index, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    // The flag Current alone moves the current index and leaves the selection made above
    // untouched.
    seleccion->setCurrentIndex(index, QItemSelectionModel::Current);
    m_arbol->scrollTo(index);
    // currentChanged stays silent if the index was current already, though the line behind it may
    // be another one by now. If the signal did come, this runs a second time with the same index.
    OnChangeSelection(index);
}

void ZCMapInstruccionesEditView::Select(const ZCMapObjeto* objeto) { Select(m_modelo->GetIndexInstruccion(objeto)); }

void ZCMapInstruccionesEditView::Select(const QList<ZCMapObjeto*>& objetos)
{
    if (objetos.isEmpty())
        return;
    // Gathers all rows first, so that the selection changes once and its listeners are called
    // once, not for each line. Every range spans the row from its first column to colPunto.
    QItemSelection filas;
    for (const ZCMapObjeto* objeto : objetos) {
        const QModelIndex index = m_modelo->GetIndexInstruccion(objeto);
        if (index.isValid())
            filas.select(index, index.siblingAtColumn(ZCMapInstruccionesModel::colPunto));
    }
    m_arbol->selectionModel()->select(filas, QItemSelectionModel::ClearAndSelect);
    m_arbol->selectionModel()->setCurrentIndex(m_modelo->GetIndexInstruccion(objetos.last()),
                                               QItemSelectionModel::Current);
}

void ZCMapInstruccionesEditView::OnChangeSelection(const QModelIndex& index)
{
    ZCMapObjeto* o = m_modelo->GetInstruccion(index);
    if (o) {
        ZCIdentificadorRef ref;
        const EMIOrigenDeDatos origen = o->GetOrigen(ref);
        QString texto = GetDescripcionOrigenDeDatos(origen);
        // Origin 0 has nothing to name, so its description stands alone; any other is followed by
        // the identifier that GetOrigen has put into ref.
        if (origen != 0)
            texto = tr("%1 de %2").arg(texto, ref.ObtenerIDLegible());
        m_dock->setWindowTitle(tr("Instrucción | Origen - ") + texto);
    }
    m_panel->SetCurrentModelIndex(index);
    ActualizaOrdenes();
    emit onMapObjetoSelectChange(o ? o : m_objeto.data());
}

void ZCMapInstruccionesEditView::ActualizaOrdenes()
{
    // Current and selected are not the same: Ctrl and a click can unmark the current line.
    // Deleting and switching work on the selection, the branch commands on the current line.
    // Adding and inserting need neither, for without a current line the new one goes to the object
    // itself.
    const bool hayActual = m_modelo->GetInstruccion(m_arbol->currentIndex());
    const bool haySeleccion = m_arbol->selectionModel()->hasSelection();
    m_nueva->setEnabled(true);
    m_borrar->setEnabled(haySeleccion);
    m_activar->setEnabled(haySeleccion);
    m_expandirRama->setEnabled(hayActual);
    m_contraerRama->setEnabled(hayActual);
    m_insertar->setEnabled(true);
}

void ZCMapInstruccionesEditView::ExpandeIndexyDescendencia(const QModelIndex& index)
{
    // Opens the line before its block, level by level; an invalid index stands for the root and so
    // opens the whole tree.
    m_arbol->expand(index);
    for (int row = 0; row < m_modelo->rowCount(index); ++row)
        ExpandeIndexyDescendencia(m_modelo->index(row, 0, index));
}

void ZCMapInstruccionesEditView::OnExpandeRama()
{
    // Children hang from the first column, while a click on a breakpoint leaves the current index
    // in colPunto.
    ExpandeIndexyDescendencia(m_arbol->currentIndex().siblingAtColumn(0));
}

void ZCMapInstruccionesEditView::OnContraeRama() { m_arbol->collapse(m_arbol->currentIndex().siblingAtColumn(0)); }

void ZCMapInstruccionesEditView::OnModelDataChanged(const QModelIndex& topLeft, const QModelIndex&)
{
    // A new block shows its first line; one that somebody has folded stays so.
    const QModelIndex linea = topLeft.siblingAtColumn(0);
    // Example: a line gets a command with a block, whose one line is still ciLibre; the model
    // inserts its row and then reports the change from column 0, so the block opens. With two
    // lines in the block, or once the only one has a command, the tree stays as it is.
    const ZCMapObjeto* unica =
        m_modelo->rowCount(linea) == 1 ? m_modelo->GetInstruccion(m_modelo->index(0, 0, linea)) : nullptr;
    if (topLeft.column() == 0 && unica && GetComandoInstruccion(unica) == ciLibre)
        ExpandeIndexyDescendencia(linea);
}

// Keyboard

void ZCMapInstruccionesEditView::focusInEvent(QFocusEvent* event)
{
    ZCMapObjetoEditView::focusInEvent(event);
    m_arbol->setFocus(Qt::OtherFocusReason);
}

bool ZCMapInstruccionesEditView::eventFilter(QObject* objeto, QEvent* event)
{
    // A key that an editor ignores is offered to its parents as well, and a filter may see it
    // there again. Only the widget with the focus counts, so a key acts once.
    const auto* donde = qobject_cast<QWidget*>(objeto);
    if (!donde || !donde->hasFocus() ||
        (event->type() != QEvent::KeyPress && event->type() != QEvent::ShortcutOverride))
        return ZCMapObjetoEditView::eventFilter(objeto, event);
    const auto* tecla = static_cast<QKeyEvent*>(event);
    if (donde != m_arbol && tecla->modifiers() == Qt::NoModifier && tecla->key() == Qt::Key_F9) {
        // Qt sends ShortcutOverride before it looks for shortcuts. Accepting it makes F9 arrive as
        // a plain KeyPress, which then triggers the breakpoint of the current line.
        event->accept(); // the program has this key, too
        if (event->type() == QEvent::KeyPress)
            m_punto->trigger();
        return true;
    }
    if (event->type() == QEvent::KeyPress && (tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter)) {
        if (donde == m_arbol)
            m_panel->setFocus(Qt::OtherFocusReason);
        else
            m_arbol->setFocus(Qt::OtherFocusReason);
        return true;
    }
    return ZCMapObjetoEditView::eventFilter(objeto, event);
}

static ZCMapObjetoEditView* CreaEditorInstrucciones(ZCMapObjeto* objeto, QWidget* parent)
{
    // The same test as in Reset: an object that is a script gets no view of this kind, and one
    // that becomes a script loses it.
    return GetLenguajeScript(objeto) == 1 ? nullptr : new ZCMapInstruccionesEditView(objeto, parent);
}

static const RegistraEditor editoresInstrucciones[] = {
    {moTrigger, CreaEditorInstrucciones},    {moProceso, CreaEditorInstrucciones},
    {moFuncion, CreaEditorInstrucciones},    {moDemonio, CreaEditorInstrucciones},
    {moEventoSlot, CreaEditorInstrucciones}, {moIntercomunicador, CreaEditorInstrucciones},
};

#include "moc_ZCMapInstruccionesEditView.cpp"
