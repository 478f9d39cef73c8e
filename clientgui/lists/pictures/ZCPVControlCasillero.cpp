/*
 * Shows a list as a table of form pictures and acts on the cell that is activated. CreaVista ties
 * the list to the model, which knows the places, to m_fotos, which has the pictures, and to the
 * delegate that paints them; Ajusta fits sections and pictures to the room. Dispara then edits in
 * the cell, runs a process or leaves it to the base class. One form at most is open in a cell:
 * EditaCelda sets m_editor and m_editada, and CierraCelda clears them. A model reset would take
 * that form away, so resizing puts off a new count until it closes.
 */
#include "clientgui/lists/pictures/ZCPVControlCasillero.h"

#include "basegui/models/ZCDragTableView.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/pictures/FotoFormulario.h"
#include "clientgui/lists/pictures/ZCCasilleroProDelegate.h"
#include "clientgui/lists/pictures/ZCCasilleroProModel.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/Formulario.h"
#include "core/store/ZCMapEstibador.h"

#include <QApplication>
#include <QHeaderView>
#include <QKeyEvent>
#include <QScopedValueRollback>
#include <QShortcut>

static const RegistraVista registraCasillero({moCasillero}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlCasillero(padre);
});
static const RegistraClaseVista<ZCPVControlCasillero> claseCasillero("ZSlotListDataView");

ZCPVControlCasillero::ZCPVControlCasillero(QWidget* padre)
    : ZCPVControlLista(DataViewSlot, padre), m_tabla(new ZCDragTableView(this)),
      m_modelo(new ZCCasilleroProModel(m_tabla)), m_fotos(new FotoFormulario(m_tabla))
{
    m_tabla->horizontalHeader()->hide();
    m_tabla->verticalHeader()->hide();
    // Tab leaves the table instead of walking its cells. Nor does the table open editors by
    // itself, since EditaCelda puts its own widget in the cell.
    m_tabla->setTabKeyNavigation(false);
    m_tabla->setEditTriggers(QAbstractItemView::NoEditTriggers);
    SetMainWidget(m_tabla, 1);
}

bool ZCPVControlCasillero::CreaVista()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    m_formulario = GetEstibador()->GetObjeto(moFormulario, GetFormularioCasillero(objeto));
    if (m_formulario)
        m_fotos->Init(GetLista(), m_formulario);
    // Ajusta reads the direction and the count from the model, so it can only come after this.
    m_modelo->Init(GetLista());
    m_tabla->setModel(m_modelo);
    // A view does not own its delegate; m_tabla as parent is what frees it.
    m_tabla->setItemDelegate(new ZCCasilleroProDelegate(m_modelo, m_fotos, m_tabla));
    m_tabla->viewport()->installEventFilter(this);
    Ajusta();

    connect(m_fotos, &FotoFormulario::hecha, this,
            [this](int posicion) { m_tabla->update(m_modelo->GetIndex(posicion)); });
    connect(m_tabla, &ZCDragTableView::iniciarDrag, this, &ZCPVControl::startDrag);
    const EMIComandoCasillero comando = GetComandoCasillero(objeto);
    const bool abre = comando == casEjecutarProceso || comando == casAbrirFormulario;
    SigueManos(m_tabla, abre && objeto->TieneEstilo(eoSimpleClickDispara), QItemSelectionModel::Select);
    if (comando == casEditar && !EsSelector()) {
        // With the edit triggers off, F2 needs a shortcut of its own. It works only while the
        // table itself has the focus, not from inside a form that is open in a cell.
        auto* f2 = new QShortcut(Qt::Key_F2, m_tabla, nullptr, nullptr, Qt::WidgetShortcut);
        connect(f2, &QShortcut::activated, this, [this] { EditaCelda(GetCurrentPundir()); });
    }
    return true;
}

// The cells

void ZCPVControlCasillero::Ajusta()
{
    const bool horizontal = m_modelo->EsHorizontal();
    const QSize forma =
        m_formulario ? QSize(GetAnchoFormulario(m_formulario), GetAltoFormulario(m_formulario)) : QSize(100, 100);
    // The grid takes one pixel of each section. It is added to the fixed side so that the whole
    // form fits, and taken off the stretched side to get the width or height left for the picture.
    const int linea = m_tabla->showGrid() ? 1 : 0;
    QHeaderView* fijas = horizontal ? m_tabla->horizontalHeader() : m_tabla->verticalHeader();
    QHeaderView* anchas = horizontal ? m_tabla->verticalHeader() : m_tabla->horizontalHeader();
    fijas->setMinimumSectionSize(1);
    fijas->setSectionResizeMode(QHeaderView::Fixed);
    fijas->setDefaultSectionSize((horizontal ? forma.width() : forma.height()) + linea);
    anchas->setSectionResizeMode(QHeaderView::Stretch);
    m_tabla->setMinimumSize(horizontal ? forma.width() : 0, horizontal ? 0 : forma.height());
    m_tabla->setVerticalScrollMode(QAbstractItemView::ScrollPerPixel);
    m_tabla->setHorizontalScrollMode(QAbstractItemView::ScrollPerPixel);
    // For example, forms of 200 x 100, 3 columns, a grid and a viewport of 640 x 400: rows are 101
    // high and pictures 640 / 3 - 1 = 212 wide and 100 high. Two pages are then 512000 / 21200 =
    // 24 pictures, and two more rows make it 30.
    const QSize sitio = m_tabla->viewport()->size();
    QSize foto = forma;
    if (horizontal)
        foto.setHeight(sitio.height() / m_modelo->GetNumero() - linea);
    else
        foto.setWidth(sitio.width() / m_modelo->GetNumero() - linea);
    m_fotos->SetTamano(foto);
    // Two pages.
    const int area = qMax(1, foto.width() * foto.height());
    m_fotos->SetCapacidad(qMax(20, 2 * sitio.width() * sitio.height() / area + 2 * m_modelo->GetNumero()));
}

// Watches the viewport for two things: its own changes of size, which also come when a scroll bar
// appears and the control stays as large as it was, and keys that a form in a cell has not used,
// which Qt passes up to its parent.
bool ZCPVControlCasillero::eventFilter(QObject* objeto, QEvent* evento)
{
    if (objeto != m_tabla->viewport())
        return ZCPVControlLista::eventFilter(objeto, evento);
    if (evento->type() == QEvent::Resize && GetLista())
        Ajusta();
    if (evento->type() != QEvent::KeyPress)
        return false;
    // What the form in a cell leaves is not for the table behind it, which would go to another cell. Return leaves one
    // without a button for it.
    const int tecla = static_cast<QKeyEvent*>(evento)->key();
    if ((tecla == Qt::Key_Return || tecla == Qt::Key_Enter) && AceptaEdicion())
        CierraCelda();
    // Both are needed: Qt offers a key to the next parent unless it has been accepted and the
    // filter has answered true.
    evento->accept();
    return true;
}

void ZCPVControlCasillero::resizeEvent(QResizeEvent* evento)
{
    ZCPVControlLista::resizeEvent(evento);
    // A resize may come before there is a list to lay out.
    if (!GetLista())
        return;
    // A form that is open in a cell keeps its place.
    if (!m_editor && m_modelo->RecalcularFilasColumnas(size()))
        MuestraActual(GetLista()->GetPosicion());
    Ajusta();
}

// Goes further than Refrescar: the reset costs the view its selection, its current cell and any
// widget set in a cell.
void ZCPVControlCasillero::ResetModel()
{
    m_fotos->Recarga();
    m_modelo->Reinit();
}

void ZCPVControlCasillero::Refrescar()
{
    // The places stay, and with them a form that is open in one.
    m_fotos->Recarga();
    m_tabla->viewport()->update();
}

void ZCPVControlCasillero::MuestraActual(int posicion)
{
    // A negative position gives no index, and then the current cell goes as well as the selection.
    const QModelIndex indice = GetIndice(posicion);
    if (!indice.isValid()) {
        m_tabla->selectionModel()->clear();
        return;
    }
    m_tabla->selectionModel()->setCurrentIndex(indice, QItemSelectionModel::ClearAndSelect);
    m_tabla->scrollTo(indice);
}

QModelIndex ZCPVControlCasillero::GetIndice(int posicion) const { return m_modelo->GetIndex(posicion); }

unsigned int ZCPVControlCasillero::GetPundir(const QModelIndex& indice) const
{
    // An empty place, -1, becomes the largest unsigned number, which the checks against
    // GetNumeroFichas in EditaCelda and EjecutaProceso refuse.
    return unsigned(m_modelo->GetPosicion(indice));
}

// What activating a cell does

void ZCPVControlCasillero::Dispara(unsigned int posicion)
{
    switch (GetComandoCasillero(GetObjetoMain())) {
    case casNinguno: break;
    case casEditar: EditaCelda(posicion); break;
    case casEjecutarProceso: EjecutaProceso(posicion); break;
    case casAbrirFormulario: ZCPVControlLista::Dispara(posicion); break;
    }
}

bool ZCPVControlCasillero::DisparaFormulario() const
{
    return GetComandoCasillero(GetLista()->m_pMOMain) != casEjecutarProceso;
}

// Queues the record and, unless a run is already at work further up the stack, works through the
// queue. If B and C are tapped while A runs, those calls only append; the loop of the first call
// takes B and then C, and the pictures are refreshed once at the end.
void ZCPVControlCasillero::EjecutaProceso(unsigned int posicion)
{
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetProcesoCasillero(GetObjetoMain()));
    if (!proceso || posicion >= GetNumeroFichas() || EsHijoMultiVista())
        return;
    // The next tap may come while a process is at work, and would find its record busy.
    m_porCorrer.append(GetLista()->GetTabladir().at(posicion));
    if (m_corriendo)
        return;
    // Put back even if an exception leaves the loop; otherwise later taps would only be queued.
    const QScopedValueRollback<bool> corriendo(m_corriendo, true);
    while (!m_porCorrer.isEmpty()) {
        const zdir n = m_porCorrer.takeFirst();
        Puerta([&] {
            const std::unique_ptr<ZCProcesadorFicha> ficha(GetLista()->CrearProcesadorFichaMismaTabla());
            ficha->InitObjetoMain(proceso);
            if (ficha->GetFicha()->Leer(n))
                EjecutaEnVista(*this, *ficha, proceso);
        });
    }
    Refrescar();
}

void ZCPVControlCasillero::EditaCelda(unsigned int posicion)
{
    // AceptaEdicion comes last, so that a form already open is asked to close only if this cell
    // can be edited.
    if (!m_formulario || posicion >= GetNumeroFichas() || EsHijoMultiVista() || !AceptaEdicion())
        return;
    const QModelIndex indice = GetIndice(int(posicion));
    std::unique_ptr<ZCProcesadorFicha> procesador(GetLista()->CrearProcesadorFichaMismaTabla());
    procesador->InitObjetoMain(m_formulario);
    bool leida = false;
    Puerta([&] { leida = procesador->GetFicha()->Leer(GetLista()->GetTabladir().at(posicion)); });
    if (!leida)
        return;
    // InitProcesador may end with the form destroyed, which only a guarded pointer shows. The
    // processor is handed over there, and until then the unique_ptr frees it on an early return.
    const QPointer<ZCPVControlFormulario> editor(new ZCPVControlFormulario(m_tabla->viewport()));
    editor->SetParentPVC(this);
    const bool empieza = editor->InitProcesador(procesador.release());
    if (!editor)
        return;
    if (!empieza) {
        delete editor;
        return;
    }
    // Set only once the form has started, so a failed start leaves no trace.
    m_editor = editor;
    m_editada = indice;
    // By then another cell may have its form.
    const auto cierra = [this, editor] {
        if (editor && editor == m_editor)
            CierraCelda();
    };
    // Queued, because the form is still inside its own signal and CierraCelda gets rid of it.
    connect(editor, &ZCPVControl::aceptado, this, cierra, Qt::QueuedConnection);
    connect(editor, &ZCPVControl::cancelado, this, cierra, Qt::QueuedConnection);
    // Noted at once, so that CierraCelda finds it when the queued call arrives.
    connect(editor, &ZCPVControl::signalEliminado, this, [this](zdir ficha) { m_eliminada = ficha; });
    for (const int tecla :
         {int(Qt::Key_Escape), int(Qt::CTRL) + int(Qt::Key_Return), int(Qt::CTRL) + int(Qt::Key_Enter)}) {
        auto* atajo = new QShortcut(tecla, editor, nullptr, nullptr, Qt::WidgetWithChildrenShortcut);
        connect(atajo, &QShortcut::activated, this, [this, tecla] {
            // Escape leaves by way of the usual question. Ctrl with Return or Enter has the form
            // carry out doAltaModificacion first, and the cell stays open if that answers false.
            if (m_editor && (tecla == Qt::Key_Escape ? AceptaEdicion() : m_editor->doAltaModificacion()))
                CierraCelda();
        });
    }
    // The table now owns the form and keeps it over its cell.
    m_tabla->setIndexWidget(indice, editor);
    editor->setFocusToFirst();
}

// Passes the question on to the form in the cell. Closing the cell is left to an action handed to
// respuestas, which compares the forms again, since this one may have gone by then.
bool ZCPVControlCasillero::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    if (!m_editor)
        return true;
    const QPointer<ZCPVControlFormulario> editor(m_editor);
    if (!editor->PreguntaSiCierra(respuestas))
        return false;
    respuestas.Guarda([this, editor] {
        if (editor == m_editor)
            CierraCelda();
        return true;
    });
    return true;
}

void ZCPVControlCasillero::CierraCelda()
{
    if (!m_editor)
        return;
    // Has to be read before the form goes. The window's focus widget is known even while another
    // window is active.
    const bool teniaFoco = m_editor->isAncestorOf(window()->focusWidget());
    const zdir eliminada = std::exchange(m_eliminada, 0);
    const QModelIndex indice = m_editada;
    // Cleared before the form is taken away, so that a call that comes back in here finds nothing
    // to close. The index was copied above because the table still needs it.
    m_editor = nullptr;
    m_editada = QPersistentModelIndex();
    // Qt hands the widget to the delegate's destroyEditor, which passes it to RetiraVista.
    m_tabla->closePersistentEditor(indice);
    if (teniaFoco)
        m_tabla->setFocus();
    if (eliminada)
        onFichaBorrada(eliminada);
    else
        Refrescar();
    // Catches up with a change of size that resizeEvent passed over while the form was open.
    if (m_modelo->RecalcularFilasColumnas(size())) {
        MuestraActual(GetLista()->GetPosicion());
        Ajusta();
    }
}

// Several records

bool ZCPVControlCasillero::EsMultiSeleccion() const
{
    return m_tabla->selectionMode() == QAbstractItemView::ExtendedSelection;
}

bool ZCPVControlCasillero::GetMultiSeleccion(ZCTabladir& lista)
{
    lista.LiberarAllBloques();
    for (const QModelIndex& indice : m_tabla->selectionModel()->selectedIndexes()) {
        // The last line may have selected cells without a record, after selectAll for instance;
        // they are left out.
        const int posicion = m_modelo->GetPosicion(indice);
        if (posicion >= 0)
            lista.Add(GetLista()->GetTabladir().at(unsigned(posicion)));
    }
    return lista.count() > 0;
}

void ZCPVControlCasillero::SetMultiSeleccion(const ZCTabladir& lista)
{
    // Gathered first and applied in one go, so the selection changes once. Records without a cell
    // are skipped, and if none has one the old selection stays.
    QItemSelection seleccion;
    for (unsigned int i = 0; i < lista.count(); ++i) {
        const QModelIndex indice = GetIndice(GetLista()->GetTabladir().LocalizarDir(lista.at(i)));
        if (indice.isValid())
            seleccion.select(indice, indice);
    }
    if (!seleccion.isEmpty())
        m_tabla->selectionModel()->select(seleccion, QItemSelectionModel::ClearAndSelect);
}

void ZCPVControlCasillero::Selecciona(zdir ficha, bool seleccionada)
{
    const QModelIndex indice = GetIndice(GetLista()->GetTabladir().LocalizarDir(ficha));
    if (indice.isValid())
        m_tabla->selectionModel()->select(indice,
                                          seleccionada ? QItemSelectionModel::Select : QItemSelectionModel::Deselect);
}

bool ZCPVControlCasillero::EstaMarcada(int posicion) const
{
    return m_tabla->selectionModel()->isSelected(GetIndice(posicion));
}

void ZCPVControlCasillero::ClearMultiSeleccion()
{
    Desmarca([this] { m_tabla->clearSelection(); });
}

// Here n is the record itself, not its position; Selecciona looks up its place in the list.
void ZCPVControlCasillero::AddToMultiSeleccion(unsigned int n) { Selecciona(n, true); }
void ZCPVControlCasillero::RemoveFromMultiSeleccion(unsigned int n)
{
    Desmarca([&] { Selecciona(n, false); });
}

void ZCPVControlCasillero::selectAll() { m_tabla->selectAll(); }

// For scripts

bool ZCPVControlCasillero::isHorizontalScroll() { return m_modelo->EsHorizontal(); }
bool ZCPVControlCasillero::isAutoRowsOrCols() { return m_modelo->EsAutomatico(); }
int ZCPVControlCasillero::getRowsOrCols() { return m_modelo->GetNumero(); }

void ZCPVControlCasillero::PonHorizontal(bool horizontal)
{
    // The model reset would remove a form that is open in a cell, so it must agree to close first.
    // After the reset the current record has to be shown again.
    if (horizontal == m_modelo->EsHorizontal() || !AceptaEdicion())
        return;
    m_modelo->SetHorizontal(horizontal, size());
    Ajusta();
    MuestraActual(GetLista()->GetPosicion());
}

void ZCPVControlCasillero::setRowsOrCols(int nRowCols)
{
    if (nRowCols < 0 || !AceptaEdicion())
        return;
    m_modelo->SetNumeroColsOrRows(nRowCols);
    Ajusta();
    MuestraActual(GetLista()->GetPosicion());
}

#include "moc_ZCPVControlCasillero.cpp"
