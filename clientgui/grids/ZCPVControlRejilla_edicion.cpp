/*
 * Lets people write into the cells of the grid, one row at a time. PreparaEdicion or OnEnLineaAlta
 * puts a record into m_edicion and shows it through the model; EscribeCelda brings each cell's
 * value into it; GuardaFila stores it as a whole, and CancelaEdicion drops it. Both ways out end
 * in SueltaEdicion, which brings the grid back to rest. The form is told at each stage and may
 * refuse, or end the edit itself while it answers, so EstaEditando is asked again after such
 * calls.
 */
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCRejillaDelegate.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/lists/EdicionFicha.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QApplication>
#include <QFocusEvent>
#include <QScopedValueRollback>
#include <QShortcut>

#include <utility>

// Editing in the cells. Qt opens and closes the editors; here is decided when the row is stored, or dropped.

/// The outermost view that had the keyboard last, and the editable grid: it takes the keys that count for all of that
/// view.
static QPointer<ZCPVControl> vistaConTeclado;
// Both pointers become null by themselves when their widget is destroyed, so nobody has to clear
// them.
static QPointer<ZCPVControlRejilla> rejillaConTeclado;

bool ZCPVControlRejilla::SeEscribeEnLinea() const
{
    // False also while there is no list, so it can be asked at any time.
    return GetLista() && GetLista()->m_pMOMain && EsEditableRejilla(GetLista()->m_pMOMain);
}

void ZCPVControlRejilla::FichaEnEdicionCambiada() { m_modelo->RepintaFichaEnEdicion(); }

void ZCPVControlRejilla::PonEdicion()
{
    CreaMenusDeColumna();
    // 14 is 2 + 4 + 8: double click, click on a selected cell, and the edit key. Merely moving the
    // cursor opens no editor while no row is under edit.
    m_tabla->setEditTriggers(QAbstractItemView::EditTriggers(disparosQuieta));
    // The row is stored when its editor closes, not by every step of the cursor.
    disconnect(m_tabla->selectionModel(), SIGNAL(currentRowChanged(QModelIndex, QModelIndex)), m_modelo,
               SLOT(submit()));
    // The model reads the answer through the pointer as soon as its signal returns, so this
    // connection has to stay a direct one.
    connect(m_modelo, &ZCRejillaModel::pideGuardar, this, [this](bool* guardada) { *guardada = AceptaEdicion(); });
    connect(m_modelo, &ZCRejillaModel::pideSoltar, this, &ZCPVControlRejilla::CancelaEdicion);
    connect(m_tabla, &QAbstractItemView::activated, this, [this](const QModelIndex& indice) {
        // A double click is meant for its own cell, which cannot be written when it comes here.
        const bool conRaton = QGuiApplication::mouseButtons() & Qt::LeftButton;
        emitSignalItemActivated(m_tabla, indice);
        if (!EsSelector() && !conRaton)
            AbreFila(indice.row());
        emit activated(indice);
    });
    // A click on a cell that cannot be written ends the edit of the row. One on a cell that can
    // needs nothing here: PreparaEdicion settles the former row.
    connect(m_tabla, &QAbstractItemView::clicked, this, [this](const QModelIndex& indice) {
        if (EstaEditando() && (m_tabla->SoloMarca() || !(indice.flags() & Qt::ItemIsEditable)))
            AceptaEdicion();
    });
    // One of the two clicks begins a new row and the other only stores the one under edit; the
    // style swaps them. std::function gives both branches the same type, which two lambdas do not
    // have.
    const bool dispara = GetObjetoMain()->TieneEstilo(eoSimpleClickDispara);
    const auto acepta = [this] { AceptaEdicion(); };
    connect(m_tabla, &ZCMapRejillaTableView::signalSimpleClickNoIndex, this,
            dispara ? std::function<void()>([this] { OnEnLineaAlta(); }) : acepta);
    connect(m_tabla, &ZCMapRejillaTableView::signalDoubleClickNoIndex, this,
            dispara ? acepta : std::function<void()>([this] { OnEnLineaAlta(); }));
    VigilaCeldas(m_tabla);
    connect(m_tabla, &ZCMapRejillaTableView::editorAbierto, this, &ZCPVControlRejilla::EditorAbierto);
    connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, QWidget* ahora) {
        PonTeclas(ahora);
        // The row remembered by GuardaFila is used once, when the keyboard comes back into the
        // grid. With a mouse button down it is forgotten, since the click chooses its own row.
        const zdir vecina = isAncestorOf(ahora) ? std::exchange(m_vecina, 0) : 0;
        if (vecina && !EstaEditando() && !QApplication::mouseButtons())
            SelectDir(vecina);
    });

    const auto atajo = [this](const QList<QKeySequence>& teclas, void (ZCPVControlRejilla::*orden)()) {
        for (const QKeySequence& tecla : teclas) {
            auto* nuevo = new QShortcut(tecla, this);
            // Several grids of a window may hold the same key, and Qt then reports it as
            // ambiguous; both signals lead here. Whichever grid receives it, the order goes to the
            // one that had the keyboard last, if that is visible and in the same outermost view.
            const auto haz = [this, orden] {
                ZCPVControlRejilla* otra = rejillaConTeclado;
                const bool aqui = otra && otra->isVisible() && otra->GetPVControlPrincipal() == GetPVControlPrincipal();
                ((aqui ? otra : this)->*orden)();
            };
            connect(nuevo, &QShortcut::activated, this, haz);
            connect(nuevo, &QShortcut::activatedAmbiguously, this, haz);
        }
    };
    // Insert is added only if the platform does not already have it among its keys for New: twice
    // in one grid, it would be ambiguous with itself.
    QList<QKeySequence> altas = QKeySequence::keyBindings(QKeySequence::New);
    if (!altas.contains(QKeySequence(Qt::Key_Insert)))
        altas << QKeySequence(Qt::Key_Insert);
    atajo(altas, &ZCPVControlRejilla::OnEnLineaAlta);
    atajo({QKeySequence(Qt::Key_Delete)}, &ZCPVControlRejilla::OnEnLineaBaja);
    // The focus may already be somewhere, and no signal tells of that.
    PonTeclas(QApplication::focusWidget());
}

ZCMenuListas* ZCPVControlRejilla::CreaMenuPorDefecto(bool extendido)
{
    ZCMenuListas* menu = ZCPVControlLista::CreaMenuPorDefecto(extendido);
    if (!SeEscribeEnLinea())
        return menu;
    // The plain keys are for the cells.
    const auto pon = [menu](int accion, const QList<QKeySequence>& teclas) {
        if (QAction* objeto = menu->m_mpActions.value(accion)) {
            objeto->setShortcuts(teclas);
            objeto->setShortcutContext(Qt::WidgetShortcut);
        }
    };
    pon(ZCMenuListas::Alta, {QKeySequence(Qt::SHIFT | Qt::Key_Insert)});
    // Qt tells the Enter of the number pad from the Return of the main keys, so both are given.
    pon(ZCMenuListas::Modificacion,
        {QKeySequence(Qt::SHIFT | Qt::Key_Enter), QKeySequence(Qt::SHIFT | Qt::Key_Return)});
    pon(ZCMenuListas::Baja, {QKeySequence(Qt::SHIFT | Qt::Key_Delete)});
    return menu;
}

void ZCPVControlRejilla::PonTeclas(QWidget* conFoco)
{
    ZCPVControl* vista = nullptr;
    ZCPVControlLista* lista = nullptr;
    // Goes up from the widget with the focus to the nearest list, noting the nearest view of any
    // kind on the way. Without a view, as in a menu, vistaConTeclado stays as it was.
    for (QWidget* w = conFoco; w && !lista; w = w->parentWidget()) {
        lista = qobject_cast<ZCPVControlLista*>(w);
        if (!vista)
            vista = qobject_cast<ZCPVControl*>(w);
    }
    // Menus and the bars of the window belong to the view that was in use.
    if (vista)
        vistaConTeclado = vista->GetPVControlPrincipal();
    const bool enOtra =
        (vistaConTeclado && vistaConTeclado->isVisible() && vistaConTeclado != GetPVControlPrincipal()) ||
        (lista && lista != this && lista->window() == window()); // around panels is the list that holds them
    // Only the shortcuts made in PonEdicion are direct children; those of nested widgets are not
    // touched.
    for (QShortcut* atajo : findChildren<QShortcut*>(QString(), Qt::FindDirectChildrenOnly))
        atajo->setEnabled(!enOtra);
    if (lista == this)
        rejillaConTeclado = this;
}

void ZCPVControlRejilla::TrasDejarla(QWidget* antes)
{
    // Of the table itself its form has told.
    if (antes == m_tabla)
        return;
    // The focus has gone from a widget other than the table, so the form gets a made-up event in
    // the table's name. If it refuses, the keyboard goes back to the table.
    QFocusEvent sale(QEvent::FocusOut, Qt::OtherFocusReason);
    bool acepta = true;
    emit signalPVC(sgPierdeFoco, m_tabla, &sale, &acepta);
    if (!acepta)
        m_tabla->setFocus(Qt::OtherFocusReason);
}

// Commands

QList<int> ZCPVControlRejilla::GetOcultas() const
{
    QList<int> ocultas;
    for (int i = 0; i < m_modelo->columnCount(); ++i)
        if (m_tabla->isColumnHidden(i))
            ocultas << i;
    return ocultas;
}

int ZCPVControlRejilla::GetPrimeraEditable(int fila) const { return m_modelo->GetFirstEditableCol(fila, GetOcultas()); }

void ZCPVControlRejilla::AbreEditor(int fila, int columna)
{
    // Going to the cell may store or drop another row and so shift the rows. A persistent index
    // follows its cell, or becomes invalid with it.
    const QPersistentModelIndex indice(m_modelo->index(fila, columna));
    if (!indice.isValid() || !(indice.flags() & Qt::ItemIsEditable))
        return;
    // The editor opens when the row is marked: until then nothing may open one.
    const QAbstractItemView::EditTriggers disparos = m_tabla->editTriggers();
    m_tabla->setEditTriggers(QAbstractItemView::NoEditTriggers);
    m_tabla->selectionModel()->setCurrentIndex(indice, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    m_tabla->setEditTriggers(disparos);
    if (indice.isValid() && !m_tabla->indexWidget(indice)) {
        m_tabla->scrollTo(indice);
        m_tabla->setFocus(Qt::OtherFocusReason);
        // The field that was left may have asked something, and the row has gone meanwhile.
        if (indice.isValid())
            m_tabla->edit(indice);
    }
}

void ZCPVControlRejilla::OnEnLineaAlta()
{
    // A new row asked for while another one closes cannot begin now; the wish is kept in
    // m_pideOtra.
    m_pideOtra = m_cerrando;
    // The order counts: the row under edit must be accepted before AbreNueva, because m_edicion
    // holds one record at a time.
    if (!SeEscribeEnLinea() || m_cerrando || SeEscribeNueva() || !AceptaEdicion() || !m_edicion->AbreNueva())
        return;
    m_modelo->SetFichaEnEdicion(m_edicion->GetFicha(), true);
    if (!AvisaIniciada())
        return;
    const int fila = m_modelo->GetFilaEnEdicion();
    // With no cell to write in, the column would be negative; 0 is kept instead, and AbreEditor
    // checks whether it can be written.
    m_columnaEdicion = qMax(0, GetPrimeraEditable(fila));
    AbreEditor(fila, m_columnaEdicion);
}

void ZCPVControlRejilla::OnEnLineaModificacion()
{
    const int fila = GetLista()->GetPosicion();
    AbreFila(fila < 0 ? m_tabla->currentIndex().row() : fila); // a new one has no place in the list yet
}

void ZCPVControlRejilla::AbreFila(int fila)
{
    const QModelIndex celda = GetIndice(fila);
    if (!celda.isValid())
        return;
    // The cursor's own column is preferred. If it is hidden or cannot be written, the first
    // editable one of the row takes its place.
    const bool editable = celda.flags() & Qt::ItemIsEditable && !m_tabla->isColumnHidden(celda.column());
    AbreEditor(fila, editable ? celda.column() : GetPrimeraEditable(fila));
}

void ZCPVControlRejilla::EditaColumna(const ZCIdentificadorPrimario& columna)
{
    const int fila = EstaEditando() ? m_modelo->GetFilaEnEdicion() : m_tabla->currentIndex().row();
    for (int i = 0; i < m_modelo->columnCount(); ++i)
        if (m_modelo->GetObjetoColumna(i)->GetIdentificador() == columna)
            AbreEditor(fila, i);
}

void ZCPVControlRejilla::EditCol()
{
    AbreEditor(EstaEditando() ? m_modelo->GetFilaEnEdicion() : m_tabla->currentIndex().row(), m_columnaEdicion);
}

void ZCPVControlRejilla::editItem(int nRow, int nCol)
{
    if (m_modelo->GetDir(nRow))
        AbreEditor(nRow, nCol == -1 ? GetPrimeraEditable(nRow) : nCol);
}

void ZCPVControlRejilla::editItem(int nRow, QString szIDCol)
{
    for (int i = 0; i < m_modelo->columnCount(); ++i)
        if (m_modelo->GetObjetoColumna(i)->GetIdentificador() == ZCIdentificadorPrimario(szIDCol))
            editItem(nRow, i);
}

// The row under edit

bool ZCPVControlRejilla::PreparaEdicion(const QModelIndex& indice)
{
    // Going from cell to cell within the row keeps the same copy, with all that has been written
    // into it.
    if (EstaEditando() && indice.row() == m_modelo->GetFilaEnEdicion())
        return true;
    // Key and column are taken before AceptaEdicion, which may store another row and shift this
    // one. After that the index is not used again.
    const zdir dir = m_modelo->GetDir(indice.row());
    const int columna = indice.column();
    if (!dir || !AceptaEdicion() || !m_edicion->Abre(dir))
        return false;
    m_columnaEdicion = columna;
    m_modelo->SetFichaEnEdicion(m_edicion->GetFicha());
    return AvisaIniciada();
}

bool ZCPVControlRejilla::AvisaIniciada()
{
    const bool acepta = Emite(sgEdicionIniciada);
    if (!EstaEditando())
        return false;
    if (!acepta) {
        QApplication::beep();
        SueltaEdicion();
        return false;
    }
    // 15 adds the change of current cell to the triggers, so the editor of the next cell opens as
    // soon as the cursor gets there.
    m_tabla->setEditTriggers(QAbstractItemView::EditTriggers(disparosEditando));
    return true;
}

void ZCPVControlRejilla::SueltaEdicion()
{
    const QScopedValueRollback<bool> quieta(m_cerrando, true); // the cell that goes with it is left, and stores nothing
    // While its row goes, no editor may open in another one.
    m_tabla->setEditTriggers(QAbstractItemView::NoEditTriggers);
    // The model lets go of the record before m_edicion does, so that it has no pointer to one that
    // has been dropped. The editor closes last, when there is nothing left to write into.
    m_modelo->SetFichaEnEdicion(nullptr);
    m_edicion->Suelta();
    if (QWidget* editor = GetEditor())
        emit m_tabla->itemDelegate()->closeEditor(editor, QAbstractItemDelegate::NoHint);
    m_tabla->setEditTriggers(QAbstractItemView::EditTriggers(disparosQuieta));
    // The neighbour of a row that has gone is current, but not marked.
    const QModelIndex actual = m_tabla->currentIndex();
    if (actual.isValid() && !m_tabla->SoloMarca() && !m_tabla->selectionModel()->isRowSelected(actual.row(), {}))
        m_tabla->selectionModel()->select(actual, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
}

void ZCPVControlRejilla::CancelaEdicion()
{
    // Closing the editor in SueltaEdicion may ask for this again; m_cerrando ends it here.
    if (!EstaEditando() || m_cerrando)
        return;
    m_soltando = true;
    const bool acepta = Emite(sgPreEdicionCancelada);
    m_soltando = false;
    if (!EstaEditando())
        return;
    if (!acepta) {
        // The form wants the edit to go on, so the cell in which it began opens again.
        VuelveAEditar(m_columnaEdicion);
        return;
    }
    SueltaEdicion();
    Emite(sgEdicionCancelada);
}

int ZCPVControlRejilla::GetSinElegir() const { return m_modelo->GetSinElegir(GetOcultas()); }

bool ZCPVControlRejilla::GuardaFila()
{
    const bool nueva = m_edicion->EsNueva();
    // A new row in which nothing was written is dropped without a word to the form, and that
    // counts as success: whoever asked may go on.
    if (nueva && !m_edicion->HaCambiado()) {
        SueltaEdicion();
        // Who has left for a button does not mean the row above it, but comes back to it.
        const QWidget* foco = QApplication::focusWidget();
        // Outside the grid no record is to be current meanwhile. The key of the neighbouring row
        // waits in m_vecina until the focus returns.
        if (foco && !isAncestorOf(foco)) {
            m_vecina = m_modelo->GetDir(m_tabla->currentIndex().row());
            SetCurrentPundir(sinPundir);
        }
        return true;
    }
    // A cell in which something still has to be chosen stops the row before the form or the server
    // hears of it.
    const int sinElegir = GetSinElegir();
    if (sinElegir >= 0) {
        QApplication::beep();
        Rechaza(sinElegir);
        return false;
    }
    const bool acepta = m_edicion->Avisa(sgPreEdicionAceptada);
    if (!EstaEditando())
        return false;
    const bool guardada = acepta && m_edicion->Guarda();
    if (!guardada) {
        int columna = m_columnaEdicion;
        // Looks for the column of the field that was refused. Going from last to first, the lowest
        // match wins: if columns 2 and 5 both show it, 2 opens. When the form itself refused, the
        // column where the edit began is used.
        for (int i = m_modelo->columnCount() - 1; acepta && i >= 0; --i) { // the first that can be written
            const ZCMapObjeto* campo = m_modelo->GetCampoEditado(i);
            if (campo && campo->GetIdentificador() == m_edicion->GetCampoRechazado() &&
                m_modelo->index(m_modelo->GetFilaEnEdicion(), i).flags() & Qt::ItemIsEditable)
                columna = i;
        }
        Rechaza(columna);
        return false;
    }
    if (nueva) {
        // The new key has to be read before SueltaEdicion, which takes the record away.
        const int fila = m_modelo->NuevaGuardada(m_edicion->GetFicha()->GetDir());
        if (m_tabla->currentIndex().row() == fila)
            GetLista()->SetPosicion(fila);
    }
    SueltaEdicion();
    if (!nueva) {
        // The sums may have changed.
        GetLista()->ResetThreadLectorFichas();
        GetLista()->StartThreadLectorFichas();
    }
    RefrescaForma();
    Emite(sgEdicionAceptada);
    // These signals come last, when nothing is under edit any more. The sums below the table are
    // connected to them, so a new row needs no restart of the reader as above.
    if (nueva) {
        emit tabladirChanged();
        emit currentChanged(m_modelo->index(int(GetNumeroFichas()) - 1, 0), {});
    }
    return true;
}

void ZCPVControlRejilla::VuelveAEditar(int columna)
{
    // Qt is in the middle of going to another cell.
    ZCEsperaServidor::Despues(this, [this, columna] {
        // Who has gone on to another view types there.
        if (!EstaEditando() || !isVisible())
            return;
        // A negative column means the place where people were: the open editor if there is one,
        // otherwise the column in which the edit began.
        if (columna < 0 && GetEditor())
            SigueDondeEstaba(GetEditor());
        else
            AbreEditor(m_modelo->GetFilaEnEdicion(), columna < 0 ? m_columnaEdicion : columna);
    });
}

// The cells

void ZCPVControlRejilla::EscribeCelda(QWidget* editor, bool termina)
{
    if (!EstaEditando())
        return;
    // Editors carry the identifier of their column as object name; that is how the field is found.
    // The value goes into the copy, not into the stored record.
    const ZCIdentificadorPrimario columna(editor->objectName());
    bool cambiada = false;
    for (int i = 0; i < m_modelo->columnCount(); ++i)
        if (m_modelo->GetObjetoColumna(i)->GetIdentificador() == columna)
            Puerta([&] {
                cambiada = EscribeDeEditorCampo(editor, *m_edicion->GetFicha(), m_modelo->GetCampoEditado(i), termina);
            });
    // Without a change nothing is repainted and nobody is told.
    if (!cambiada)
        return;
    m_modelo->RepintaFichaEnEdicion();
    AvisaValorDeEditor(editor);
}

bool ZCPVControlRejilla::TabEnUltimaCelda()
{
    if (!m_edicion->EsNueva())
        return false;
    // Looks for a later cell that is visible and can be written. From column 2 of five, with 3
    // hidden and 4 read-only, there is none, and the row is finished.
    const QModelIndex actual = m_tabla->currentIndex();
    for (int i = actual.column() + 1; i < m_modelo->columnCount(); ++i)
        if (!m_tabla->isColumnHidden(i) && m_modelo->index(actual.row(), i).flags() & Qt::ItemIsEditable)
            return false;
    // Not while the editor is at work on the key.
    ZCEsperaServidor::Despues(this, [this] {
        // What the editor still holds has to be in the record before it is asked for changes.
        if (GetEditor())
            EscribeCelda(GetEditor(), true);
        // Asked before the row is accepted, since the edit is over afterwards. An untouched row
        // leads to no other, or Tab would open empty rows without end.
        const bool otra = m_edicion->HaCambiado();
        if (AceptaEdicion() && otra)
            OnEnLineaAlta();
    });
    return true;
}
