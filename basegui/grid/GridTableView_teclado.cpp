/*
 * Turns keys and mouse events of the table into moves of the focus, choices of rows or cells and
 * open editors, and those in the strip of titles into sorting, grouping, resizing and moving of
 * columns. Keys and clicks that may open a cell meet in Activa, which asks listeners and the
 * column's policy before edit runs. A press leaves m_pulsada and m_teniaFoco behind for the drag,
 * release or double click after it. Titles and footer come in through eventFilter, and m_arrastre
 * holds a drag from press to release. Signals may run code that destroys the view or editor, so
 * many steps check a QPointer before going on.
 */
#include "basegui/editors/ZCCampoTecleado.h"
#include "basegui/grid/GridTableView.h"

#include <QApplication>
#include <QLineEdit>
#include <QMouseEvent>
#include <QPainter>
#include <QScrollBar>
#include <QStyledItemDelegate>

#include <algorithm>
#include <utility>

namespace Qtitan {

// What people do with keys and mouse.

bool GridTableView::isEditing() const { return state() == EditingState; }

// Storing runs the delegate and the model and may destroy the editor, so it is closed only if the
// QPointer still holds it. Without store, nothing is written and the hint makes the base class
// call revert on the model.
void GridTableView::endEdit(bool store)
{
    QWidget* editor = isEditing() ? indexWidget(currentIndex()) : nullptr;
    if (!editor)
        return;
    const QPointer<QWidget> sigue(editor);
    if (store)
        commitData(editor);
    if (sigue)
        closeEditor(editor, store ? QAbstractItemDelegate::NoHint : QAbstractItemDelegate::RevertModelCache);
}

// Goes through m_lugares once for each side, so the result runs left, loose, right, whatever the
// order of the places; within a side their order stays. The arrow keys and the search for the next
// editable cell both step through this list.
QVector<int> GridTableView::GetColumnasMostradas() const
{
    QVector<int> columnas;
    for (int lado : {Izquierda, Suelto, Derecha})
        for (const Lugar& lugar : m_lugares)
            if (lugar.lado == lado)
                columnas << lugar.n;
    return columnas;
}

// Returns the first editable column after desde in steps of paso, without wrapping round, or -1.
// With columns 4, 2, 7 shown, desde 2 and paso 1 look at 7 only. A column that is not shown has
// place -1, so a forward search then begins at the first one.
int GridTableView::GetColumnaEditable(int desde, int paso, int filaModelo) const
{
    const QVector<int> columnas = GetColumnasMostradas();
    for (int i = columnas.indexOf(desde) + paso; i >= 0 && i < columnas.size(); i += paso)
        if (model()->index(filaModelo, columnas.at(i), rootIndex()).flags() & Qt::ItemIsEditable)
            return columnas.at(i);
    return -1;
}

// Moving the focus can run slots, so row and column are looked at again afterwards. If the focus
// did not arrive at columna, or the current row has none in the model, no editor opens.
bool GridTableView::EditaCelda(int columna)
{
    const QPointer<GridTableView> vive(this);
    setFocusedColumnIndex(columna, {}, 0);
    if (!vive || m_filaModelo < 0 || m_columna != columna)
        return false;
    const QModelIndex indice = model()->index(m_filaModelo, columna, rootIndex());
    scrollTo(indice);
    return indice.flags() & Qt::ItemIsEditable && edit(indice, AllEditTriggers, nullptr);
}

// The persistent index follows the cell if rows move while the editor opens. The signal needs a
// widget, because the base class also returns true when the delegate has used the event without
// opening one.
bool GridTableView::edit(const QModelIndex& celda, EditTrigger porque, QEvent* evento)
{
    const QPointer<GridTableView> vive(this);
    const QPersistentModelIndex sigue(celda);
    const bool abierto = QAbstractItemView::edit(celda, porque, evento);
    if (abierto && vive && indexWidget(sigue))
        emit editorOpened(indexWidget(sigue), sigue);
    return abierto;
}

// The signal follows the base call, so listeners see what the delegate has written by then.
void GridTableView::commitData(QWidget* editor)
{
    const QPointer<GridTableView> vive(this);
    QAbstractItemView::commitData(editor);
    if (vive)
        emit editorCommitted();
}

// The delegate sends Tab and Shift+Tab here as EditNextItem and EditPreviousItem. For these the
// base class only closes, and the next cell is sought in the shown order of the same row. Running
// out of columns forwards emits tabPastLastCell; backwards, editing just ends. Other hints go to
// the base class unchanged.
void GridTableView::closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint despues)
{
    // Return closes it a moment later, when it may have gone: nothing but its address may be used before this.
    if (editor && !viewport()->children().contains(editor))
        return;
    const bool sigue = despues == QAbstractItemDelegate::EditNextItem;
    if (!sigue && despues != QAbstractItemDelegate::EditPreviousItem) {
        QAbstractItemView::closeEditor(editor, despues);
        return;
    }
    // Qt knows nothing of the places of columns.
    const QPointer<GridTableView> vive(this);
    QAbstractItemView::closeEditor(editor, QAbstractItemDelegate::NoHint);
    const int columna = vive && m_filaModelo >= 0 ? GetColumnaEditable(m_columna, sigue ? 1 : -1, m_filaModelo) : -1;
    if (columna >= 0)
        EditaCelda(columna);
    else if (vive && sigue)
        emit tabPastLastCell();
}

// Opens or toggles the cell at the focus for one GridActivation bit, and returns true if that
// worked. On false, keyPressEvent lets the key go on to the parent.
bool GridTableView::Activa(int activacion, QEvent* evento)
{
    const GridRow* fila = getRow(m_fila);
    GridTableColumn* columna = getColumn(m_columna);
    // Who marks rows with Ctrl or Shift does not write in them.
    const auto* raton = dynamic_cast<QMouseEvent*>(evento);
    if (!fila || fila->modelRowIndex() < 0 || !columna ||
        (raton && raton->modifiers() & (Qt::ControlModifier | Qt::ShiftModifier)))
        return false;
    // Persistent, because listeners of editorStarting may change the rows; it turns invalid if its
    // row goes.
    const QPersistentModelIndex indice(model()->index(fila->modelRowIndex(), m_columna, rootIndex()));
    EditorEventArgs argumentos(fila, m_fila, m_columna, activacion);
    const QPointer<GridTableView> vive(this);
    emit editorStarting(&argumentos);
    if (!vive || argumentos.isHandled() || !indice.isValid() || !(indice.flags() & Qt::ItemIsEditable))
        return false;
    // Bool values are toggled in place, unless the column has EditorDelegate. Clicks and KeyPress
    // do it; mouse presses, double clicks, Enter and F2 end with false at the second test of
    // marca. So a press and its release toggle once, not twice.
    const bool marca = indice.data().type() == QVariant::Bool && columna->editorType() != EditorDelegate;
    if (marca && activacion & (ClickNoFocused | ClickFocused | KeyPress)) {
        // It changes without an editor.
        const auto* tecla = dynamic_cast<QKeyEvent*>(evento);
        // Typed letters come as KeyPress too, and only Space may toggle.
        if (tecla && tecla->key() != Qt::Key_Space)
            return false;
        return model()->setData(indice, !indice.data().toBool());
    }
    // A mask of GridActivation bits. With DefaultActivation, 0x330, F2Key (0x200) passes, while
    // KeyPress (0x80) and ClickFocused (0x2) give 0 and open nothing.
    const int cuando = columna->editorRepository()->editorActivationPolicy();
    if (marca || !(cuando & activacion) || !edit(indice, AllEditTriggers, evento))
        return false;
    QWidget* editor = indexWidget(indice);
    auto* linea = qobject_cast<QLineEdit*>(editor);
    if (linea && columna->editorRepository()->autoSelect())
        linea->selectAll();
    if (editor && raton)
        ZCCampoTecleado::CuentaClic(editor);
    // The new editor lies under the mouse when a second click comes, so the view itself would not
    // get the double click. eventFilter catches it there. The inner widgets need the filter too,
    // as one of them may be what is hit.
    if (editor && activacion & (MousePressNoFocused | MousePressFocused | ClickNoFocused | ClickFocused)) {
        m_abiertaPorClic = true;
        editor->installEventFilter(this);
        for (QWidget* dentro : editor->findChildren<QWidget*>())
            dentro->installEventFilter(this);
    }
    // The key that opened the editor becomes its first input; without this the first letter typed
    // would be lost. An editor made of several widgets gets it through its focus proxy.
    if (editor && activacion == KeyPress && evento && !(cuando & EatingKeyEvents))
        QCoreApplication::sendEvent(editor->focusProxy() ? editor->focusProxy() : editor, evento);
    return true;
}

void GridTableView::keyPressEvent(QKeyEvent* tecla)
{
    // The editor passes on what it has used. Only keys that lead to another row are for the table then.
    const bool texto = !tecla->text().isEmpty() && tecla->text().at(0).isPrint();
    if (isEditing() && (texto || tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter))
        return;
    const GridRow* fila = getRow(m_fila);
    const int ultima = m_control->GetFilas().size() - 1;
    const bool grupo = fila && fila->tipo == GridRow::Grupo;
    const bool control = tecla->modifiers() & Qt::ControlModifier;
    // Goes to a row between 0 and ultima and scrolls it into sight. With rows 0 to 5, where 5
    // holds sums, Down from 4 steps over 5 to 6, and the second loop comes back over 5 to 4, so
    // the focus stays.
    const auto ve = [&](int destino) {
        destino = qBound(0, destino, ultima);
        // Sums of a group are passed over; those at the end have nothing behind them.
        const int paso = destino > m_fila ? 1 : -1;
        while (getRow(destino) && getRow(destino)->tipo == GridRow::Sumas)
            destino += paso;
        for (; destino > ultima || (getRow(destino) && getRow(destino)->tipo == GridRow::Sumas); --destino) {
        }
        const QPointer<GridTableView> vive(this);
        // Ctrl is taken out, so that Ctrl+Home and Ctrl+End reach VeA as plain moves; Shift goes
        // through.
        VeA(qBound(0, destino, ultima), tecla->modifiers() & ~Qt::ControlModifier, KeyboardFocus);
        if (!vive || m_fila < 0)
            return;
        // A row ends where the next begins, so m_ys is read one entry further on. With abajo at
        // 500, an offset of 150 and a viewport 300 high, 500 lies beyond 450 and the bar goes to
        // 200.
        const int arriba = GetY(m_fila), abajo = m_ys.value(m_fila + 1);
        if (arriba < verticalOffset())
            verticalScrollBar()->setValue(arriba);
        else if (abajo > verticalOffset() + viewport()->height())
            verticalScrollBar()->setValue(abajo - viewport()->height());
    };
    // Home and End ask for as many steps as there are columns, and the bounds turn that into the
    // first or last one shown.
    const auto veAColumna = [&](int pasos) {
        const QVector<int> columnas = GetColumnasMostradas();
        const int i = qBound(0, columnas.indexOf(m_columna) + pasos, columnas.size() - 1);
        if (columnas.isEmpty())
            return;
        setFocusedColumnIndex(columnas.at(i), tecla->modifiers(), 0);
        if (m_filaModelo >= 0)
            scrollTo(model()->index(m_filaModelo, m_columna, rootIndex()));
    };
    switch (tecla->key()) {
    case Qt::Key_Up: ve(m_fila - 1); return;
    case Qt::Key_Down: ve(m_fila + 1); return;
    case Qt::Key_PageUp: ve(m_fila - LineasPorPagina()); return;
    case Qt::Key_PageDown: ve(m_fila + LineasPorPagina()); return;
    case Qt::Key_Home: control ? ve(0) : veAColumna(-int(m_columnas.size())); return;
    case Qt::Key_End: control ? ve(ultima) : veAColumna(int(m_columnas.size())); return;
    case Qt::Key_Left:
    case Qt::Key_Right:
        if (grupo)
            m_control->AbreGrupo(fila->n, tecla->key() == Qt::Key_Right);
        else
            veAColumna(tecla->key() == Qt::Key_Right ? 1 : -1);
        return;
    case Qt::Key_Return:
    case Qt::Key_Enter:
        if (grupo)
            m_control->AbreGrupo(fila->n, m_control->GetGrupo(fila->n).cerrado);
        else
            Activa(EnterKey, tecla);
        return;
    case Qt::Key_F2: Activa(F2Key, tecla); return;
    case Qt::Key_F5: bestFit(); return;
    // Without Ctrl, A and Space leave the switch and count as typing, which may open an editor or
    // toggle a mark.
    case Qt::Key_A:
        if (control) {
            selectAll();
            return;
        }
        break;
    case Qt::Key_Space:
        if (control && fila) {
            Alterna(0, -1);
            return;
        }
        break;
    default: break;
    }
    // Ctrl and Alt are kept out, since with them a printable key is a shortcut and not text. What
    // remains unused is ignored, so that Qt offers it to the parent widget.
    if (!tecla->text().isEmpty() && tecla->text().at(0).isPrint() && !control &&
        !(tecla->modifiers() & Qt::AltModifier) && Activa(KeyPress, tecla))
        return;
    tecla->ignore();
}

// The order matters: m_teniaFoco is taken before the focus moves, then come column, row, the
// toggling by Ctrl and last the activation, which works on the cell that is current by then.
void GridTableView::mousePressEvent(QMouseEvent* raton)
{
    const int fila = FilaEn(raton->y() + verticalOffset());
    const GridRow* suya = getRow(fila);
    m_pulsada = fila;
    m_teniaFoco = fila >= 0 && fila == m_fila;
    // Nothing can be focused here, but the press still stores and closes an open editor.
    if (!suya || suya->tipo == GridRow::Sumas) {
        endEdit(true);
        return;
    }
    if (suya->tipo == GridRow::Grupo && raton->button() == Qt::LeftButton) {
        // Copied, since VeA may store the row that was left and rebuild the rows, and suya with
        // them. With m_pulsada at -1, moving on with the button down chooses no rows.
        const int n = suya->n;
        VeA(fila, {}, 0);
        m_control->AbreGrupo(n, m_control->GetGrupo(n).cerrado);
        m_pulsada = -1;
        return;
    }
    const QModelIndex indice = indexAt(raton->pos());
    const QPointer<GridTableView> vive(this);
    // The right button keeps what has been chosen.
    const bool menu =
        raton->button() != Qt::LeftButton && suya->modelRowIndex() >= 0 && m_elegidas.testBit(suya->modelRowIndex());
    if (indice.isValid()) {
        // The current row may be out of sight, and the one under the mouse would leave it.
        const bool sigue = hasAutoScroll();
        setAutoScroll(false);
        setFocusedColumnIndex(indice.column(), raton->modifiers(), 0);
        if (vive)
            setAutoScroll(sigue);
    }
    if (!vive || menu)
        return;
    const bool conControl = raton->modifiers() & Qt::ControlModifier;
    if (fila == m_fila && !conControl) {
        Elige(fila, raton->modifiers());
        emit chosenRowsChanged();
    }
    if (vive)
        VeA(fila, raton->modifiers(), 0);
    // Storing the row that was left may have moved this one.
    if (vive)
        m_pulsada = m_fila;
    if (vive && conControl) {
        // With cells, only the one at the focus is toggled. With rows, 0 and -1 are passed, as
        // selectRange gets them for whole rows while dragging.
        const bool celdas = m_opciones.selectionPolicy == SelectCells;
        Alterna(celdas ? m_columna : 0, celdas ? m_columna : -1);
    }
    if (vive && raton->button() == Qt::LeftButton)
        Activa(m_teniaFoco ? MousePressFocused : MousePressNoFocused, raton);
    if (vive)
        viewport()->update();
}

void GridTableView::mouseMoveEvent(QMouseEvent* raton)
{
    // Drawn over the rows, the mouse chooses them.
    if (!(raton->buttons() & Qt::LeftButton) || m_pulsada < 0 || isEditing())
        return;
    const int fila = FilaEn(raton->y() + verticalOffset());
    const int columna = indexAt(raton->pos()).column();
    // The pressed row and the focused column are the fixed corner. Each move replaces the range
    // before it, so dragging back makes it smaller.
    if (m_opciones.selectionPolicy == SelectCells && fila >= 0 && columna >= 0)
        selectRange(qMin(m_pulsada, fila), qMax(m_pulsada, fila), m_columna, columna,
                    QItemSelectionModel::ClearAndSelect);
    else if (fila >= 0 && fila != m_pulsada)
        selectRange(qMin(m_pulsada, fila), qMax(m_pulsada, fila), 0, -1, QItemSelectionModel::ClearAndSelect);
}

// A click needs press and release on the same row. m_teniaFoco still tells whether that row was
// current before the press, which has moved the focus by now. If the press has already opened an
// editor, the release activates nothing.
void GridTableView::mouseReleaseEvent(QMouseEvent* raton)
{
    const int fila = FilaEn(raton->y() + verticalOffset());
    if (raton->button() != Qt::LeftButton || fila != m_pulsada)
        return;
    const QPointer<GridTableView> vive(this);
    RowClickEventArgs pulsada(getRow(fila));
    emit rowClicked(&pulsada);
    if (vive && fila >= 0 && fila == m_fila && !isEditing())
        Activa(m_teniaFoco ? ClickFocused : ClickNoFocused, raton);
}

// Qt sends this in place of a second press, so m_teniaFoco still speaks of the first. With
// m_pulsada at -1, the release that follows on this row is no further click. On a group the press
// is run again, so two quick clicks open and close it.
void GridTableView::mouseDoubleClickEvent(QMouseEvent* raton)
{
    if (raton->button() != Qt::LeftButton)
        return;
    const int fila = FilaEn(raton->y() + verticalOffset());
    const GridRow* suya = getRow(fila);
    m_pulsada = -1;
    if (suya && suya->tipo == GridRow::Grupo) {
        mousePressEvent(raton);
        return;
    }
    const QPointer<GridTableView> vive(this);
    RowClickEventArgs pulsada(suya);
    emit rowDblClicked(&pulsada);
    if (vive && fila >= 0 && fila == m_fila)
        Activa(m_teniaFoco ? DblClickFocused : DblClickNoFocused, raton);
}

// The titles

int GridTableView::TituloEn(const QPoint& punto, bool& borde) const
{
    // Titles are compared by x alone, with rectangles one pixel high; the line within the titles
    // is worked out apart from that.
    constexpr int margen = 4;
    const Partes partes = GetPartes(1);
    int cual = -1;
    borde = false;
    if (punto.y() < AltoGrupos()) {
        const QList<GridTableColumn*> columnas = GetColumnasDeGrupo();
        for (int i = 0; i < columnas.size(); ++i)
            if (RectFicha(i).contains(punto))
                return columnas.at(i)->index();
        return -1;
    }
    const int linea = (punto.y() - AltoGrupos()) / AltoTitulo() - m_nivelesBanda;
    for (const Lugar& lugar : m_lugares) {
        const QRect sitio(partes.x[lugar.lado] + lugar.x, 0, lugar.ancho, 1);
        const QRect visible = sitio & partes.recorte[lugar.lado];
        const bool enLinea = m_nivelesBanda == 0 || (linea >= lugar.linea && linea < lugar.linea + lugar.lineas);
        if (visible.isEmpty() || !enLinea)
            continue;
        // An edge wins over the title beside it: with a right edge at 100, x 103 lies in the
        // neighbour but still means this column. So the loop goes on after a title has been hit.
        // Edges cut off by the clipping cannot be grabbed.
        if (qAbs(punto.x() - sitio.right()) <= margen && partes.recorte[lugar.lado].right() >= sitio.right()) {
            borde = true;
            return lugar.n;
        }
        if (punto.x() >= visible.left() && punto.x() <= visible.right())
            cual = lugar.n;
    }
    return cual;
}

// Returning true ends an event here, so the strips' own paint handlers do not run after the view
// has drawn them.
bool GridTableView::eventFilter(QObject* objeto, QEvent* evento)
{
    const bool titulos = objeto == m_titulos;
    if (!titulos && objeto != m_pie) {
        // The second half of a double click falls into the editor that the first one has opened.
        const bool doble = evento->type() == QEvent::MouseButtonDblClick;
        // Any press on the editor clears the mark, so only a double click that follows the opening
        // click directly is reported. If a listener has closed the editor, the event ends here, as
        // its receiver is gone.
        if ((doble || evento->type() == QEvent::MouseButtonPress) && std::exchange(m_abiertaPorClic, false) && doble) {
            const QPointer<QObject> sigue(objeto);
            RowClickEventArgs pulsada(getRow(m_fila));
            emit rowDblClicked(&pulsada);
            if (!sigue)
                return true;
        }
        return QAbstractItemView::eventFilter(objeto, evento);
    }
    switch (evento->type()) {
    case QEvent::Paint: {
        auto* franja = static_cast<QWidget*>(objeto);
        QPainter pintor(franja);
        if (!model())
            return true;
        // Pending places must be settled before GetPartes and the painting read them.
        if (m_porColocar)
            Coloca();
        const Partes partes = GetPartes(franja->height());
        if (titulos && m_opciones.groupsHeader)
            PintaCajaDeGrupos(pintor);
        if (titulos && m_opciones.columnsHeader)
            PintaTitulos(pintor, AltoGrupos(), partes);
        if (!titulos && !m_control->HayTrabajo())
            PintaSumas(pintor, 0, franja->height(), partes, -1);
        return true;
    }
    case QEvent::ContextMenu: {
        const auto* menu = static_cast<QContextMenuEvent*>(evento);
        bool borde = false;
        const int columna = titulos ? TituloEn(menu->pos(), borde) : ColumnaEn(menu->pos().x(), 0);
        MuestraMenu(menu->globalPos(), {!titulos                         ? HitFooter
                                        : menu->pos().y() < AltoGrupos() ? HitGroupBox
                                                                         : HitHeader,
                                        -1, columna});
        return true;
    }
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseMove:
    case QEvent::MouseButtonRelease:
        if (titulos)
            RatonEnTitulos(static_cast<QMouseEvent*>(evento));
        return titulos;
    default: return false;
    }
}

// The press starts m_arrastre, moves update it, and the release decides what it was: a new width,
// a click that sorts, or a drop into the group box, out of it or onto another title. Below
// startDragDistance it stays a click.
void GridTableView::RatonEnTitulos(QMouseEvent* raton)
{
    const QPoint punto = raton->pos();
    bool borde = false;
    const bool enGrupos = punto.y() < AltoGrupos();
    const int columna = TituloEn(punto, borde);
    if (raton->type() == QEvent::MouseButtonDblClick && borde) {
        bestFit(columna);
        emit columnsUpdated();
        return;
    }
    if (raton->type() == QEvent::MouseButtonPress || raton->type() == QEvent::MouseButtonDblClick) {
        if (raton->button() == Qt::LeftButton && columna >= 0)
            m_arrastre = {columna, borde, false, punto, punto, getColumn(columna)->width()};
        return;
    }
    if (raton->type() == QEvent::MouseMove) {
        if (m_arrastre.columna < 0) {
            m_titulos->setCursor(borde ? Qt::SplitHCursor : Qt::ArrowCursor);
            return;
        }
        m_arrastre.ahora = punto;
        m_arrastre.movido =
            m_arrastre.movido || (punto - m_arrastre.desde).manhattanLength() >= QApplication::startDragDistance();
        // Reckoned from the width at the press, so nothing adds up from move to move: 80 wide,
        // pressed at x 200 and now at 230, gives 110.
        if (m_arrastre.ancho)
            getColumn(m_arrastre.columna)->setWidth(m_arrastre.anchoAntes + punto.x() - m_arrastre.desde.x());
        else if (m_arrastre.movido)
            m_titulos->setCursor(Qt::ClosedHandCursor);
        return;
    }
    // Copied and cleared first, because the signals below may bring further mouse events, which
    // must not find the old drag.
    const Arrastre hecho = m_arrastre;
    m_arrastre = {};
    m_titulos->setCursor(Qt::ArrowCursor);
    if (raton->button() != Qt::LeftButton || hecho.columna < 0)
        return;
    if (hecho.ancho) {
        emit columnsUpdated();
    } else if (!hecho.movido) {
        OrdenaPor(hecho.columna, raton->modifiers() & Qt::ShiftModifier);
    } else if (enGrupos) {
        const QList<GridTableColumn*> columnas = GetColumnasDeGrupo();
        int lugar = 0;
        // With chips centred at 40 and 120, a drop at 90 gives place 1, between them.
        while (lugar < columnas.size() && RectFicha(lugar).center().x() < punto.x())
            ++lugar;
        AgrupaPor(hecho.columna, lugar);
    } else if (getColumn(hecho.columna)->groupIndex() >= 0) {
        Desagrupa(hecho.columna);
    } else if (columna >= 0 && columna != hecho.columna) {
        // Both places are taken before the move. From 1 2 3 4, dropping 1 on 3 gives 2 3 1 4, and
        // dropping 4 on 2 gives 1 4 2 3.
        const int de = m_ordenColumnas.indexOf(hecho.columna), a = m_ordenColumnas.indexOf(columna);
        m_ordenColumnas.move(de, a);
        // It belongs to the place where it was put.
        getColumn(hecho.columna)->setFixedKind(getColumn(columna)->fixedKind());
        getColumn(hecho.columna)->setBandIndex(getColumn(columna)->bandIndex());
        Recoloca();
        emit columnsUpdated();
    }
}

// Listeners of editorLeaving refuse by setting the bool to false. The result is also false when
// the view is gone, so callers must return at once without touching a member.
bool GridTableView::DejaEditor()
{
    const QPointer<GridTableView> vive(this);
    bool deja = true;
    if (isEditing())
        emit editorLeaving(&deja);
    if (vive && deja)
        endEdit(true);
    return vive && deja;
}

// The clicked column goes to the end of the rules, its order turned if it had one. Other rules
// stay with Shift, when the clicked column is grouped, or when their own column is. From A
// ascending and B descending, neither grouped, a click on A leaves A descending; with Shift it
// gives B descending, A descending.
void GridTableView::OrdenaPor(int columna, bool anade)
{
    if (!DejaEditor())
        return;
    const GridSortColumnRules antes = m_control->sortRules();
    GridSortColumnRules reglas;
    Qt::SortOrder orden = Qt::AscendingOrder;
    const bool deGrupo = getColumn(columna)->groupIndex() >= 0;
    for (int i = 0; i < antes.count(); ++i) {
        const GridSortColumnRule regla = antes.rule(i);
        if (regla.column() == columna)
            orden = regla.order() == Qt::AscendingOrder ? Qt::DescendingOrder : Qt::AscendingOrder;
        else if (anade || deGrupo || getColumn(regla.column())->groupIndex() >= 0)
            reglas.Pon(regla);
    }
    // For a grouped column all other rules were kept, so equal counts mean that it had none
    // itself.
    if (deGrupo && antes.count() == reglas.count())
        orden = Qt::DescendingOrder; // groups begin in ascending order
    reglas.Pon({columna, orden});
    m_control->setSortRules(reglas);
    m_control->Asegura();
}

void GridTableView::AgrupaPor(int columna, int lugar)
{
    if (!DejaEditor())
        return;
    const QPointer<GridTableView> vive(this);
    ColumnGroupArgs grupo(columna);
    emit startGrouping(&grupo);
    if (!vive)
        return;
    // Read after the signal, since its listeners may have changed the groups.
    QList<GridTableColumn*> columnas = GetColumnasDeGrupo();
    const int antes = columnas.indexOf(getColumn(columna));
    // Taking the column out moves the places behind it down by one. From A B C, A dropped at place
    // 2 goes to 1, which gives B A C.
    if (antes >= 0) {
        columnas.removeAt(antes);
        lugar -= antes < lugar;
    }
    columnas.insert(qBound(0, lugar, columnas.size()), getColumn(columna));
    // All are numbered anew, as the insertion shifts those behind it.
    for (int i = 0; i < columnas.size(); ++i)
        columnas.at(i)->setGroupIndex(i);
    m_control->Asegura();
    emit columnsUpdated();
}

void GridTableView::Desagrupa(int columna)
{
    getColumn(columna)->setGroupIndex(-1);
    m_control->Asegura();
    emit columnsUpdated();
}

} // namespace Qtitan
