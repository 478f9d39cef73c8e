/*
 * Keeps the columns and bands, and which row, column and cells are current or chosen; the
 * controller works out which rows are shown. Rows have two kinds of numbers here: the place as
 * shown (m_fila, m_ancla), and the row of the model (m_filaModelo, the bits of m_elegidas, the
 * keys of m_celdas), which stays with the record when the order changes. getRow() and
 * FilaDeModelo() have outstanding work done before they answer. When the model gains or loses
 * rows, the handlers near the end move the model numbers first and then tell the controller.
 */
#include "basegui/grid/GridTableView.h"

#include "basegui/grid/GridAccesible.h"
#include "basegui/grid/GridEditorDelegate.h"

#include <QEvent>
#include <QHeaderView>
#include <QScrollBar>
#include <QStyleOptionViewItem>

#include <algorithm>
#include <numeric>

namespace Qtitan {

// The model, its columns, and which row is current.

void GridTableViewOptions::Cambiada(bool sumas)
{
    if (sumas)
        m_vista.modelController()->Pide(false);
    m_vista.Recoloca();
}

GridTableView::GridTableView(QWidget* padre)
    : QAbstractItemView(padre), m_opciones(*this), m_control(new GridModelController(*this)),
      m_titulos(new QWidget(this)), m_pie(new QWidget(this))
{
    qRegisterMetaType<Qtitan::ColumnGroupArgs*>();
    GridAccesible::Instala();
    setItemDelegate(new GridEditorDelegate(this));
    // Qt's own selection stays off, because the chosen rows and cells are kept in m_elegidas and
    // m_celdas.
    setSelectionMode(NoSelection);
    setEditTriggers(NoEditTriggers);
    setTabKeyNavigation(false);
    setVerticalScrollMode(ScrollPerPixel);
    setHorizontalScrollMode(ScrollPerPixel);
    for (QWidget* franja : {m_titulos, m_pie}) {
        franja->setMouseTracking(true);
        franja->installEventFilter(this);
    }
}

GridTableView::~GridTableView()
{
    if (m_lector)
        QAccessible::deleteAccessibleInterface(QAccessible::uniqueId(m_lector));
    // The strips are children and are deleted only after this destructor has run. Their last
    // events would otherwise still be sent to an object that is no longer a GridTableView.
    m_titulos->removeEventFilter(this);
    m_pie->removeEventFilter(this);
}

void GridTableView::setModel(QAbstractItemModel* modelo, const QModelIndex& root)
{
    const bool mismo = modelo == model();
    // With no columns left, reset() finds a different number and builds them anew. Otherwise a new
    // model with as many columns as the old one would take over their settings.
    m_columnas.clear();
    if (!mismo) {
        // This also drops the lambda below, as it is connected with this view as its context.
        if (model())
            disconnect(model(), nullptr, this, nullptr);
        QAbstractItemView::setModel(modelo);
        if (modelo)
            connect(modelo, &QAbstractItemModel::rowsRemoved, this, [this] {
                // m_alQuitar is what rowsAboutToBeRemoved() has prepared. It is emptied before it
                // runs, so that it runs once for each removal.
                if (const auto quita = std::exchange(m_alQuitar, nullptr))
                    quita();
            });
    }
    setRootIndex(root);
    // Qt's setModel() calls reset() by itself, but it was skipped for the same model, whose
    // columns have been cleared above.
    if (mismo)
        reset();
}

void GridTableView::reset()
{
    QAbstractItemView::reset();
    const int n = model() ? model()->columnCount(rootIndex()) : 0;
    // As long as the number of columns is the same, they and their settings outlive a reset of the
    // model.
    if (int(m_columnas.size()) != n) {
        m_columnas.clear();
        for (int i = 0; i < n; ++i)
            m_columnas.push_back(std::make_unique<GridTableColumn>(*this, i));
        m_ordenColumnas.resize(n);
        std::iota(m_ordenColumnas.begin(), m_ordenColumnas.end(), 0);
    }
    // Sets the size and clears the bits in one go: one bit for each row of the model.
    m_elegidas.fill(false, model() ? model()->rowCount(rootIndex()) : 0);
    m_celdas.clear();
    m_fila = m_filaModelo = m_ancla = -1;
    m_control->Olvida();
    Recoloca();
}

// Null outside the range; the loops in GridSummary end by it.
GridTableColumn* GridTableView::getColumn(int i) const
{
    return i >= 0 && i < int(m_columnas.size()) ? m_columnas[size_t(i)].get() : nullptr;
}

const GridTableBand* GridTableView::GetBanda(int i) const
{
    return i >= 0 && i < int(m_bandas.size()) ? m_bandas[size_t(i)].get() : nullptr;
}

GridTableBand* GridTableView::PonBanda(const QString& titulo)
{
    // The index of a band is its place in m_bandas, by which GetBanda() finds it.
    m_bandas.push_back(std::make_unique<GridTableBand>(*this, int(m_bandas.size()), titulo));
    Recoloca();
    return m_bandas.back().get();
}

void GridTableView::QuitaBandas()
{
    m_bandas.clear();
    Recoloca();
}

// Outermost group first. Columns with the same group index stay in the order of the model: indices
// 1, -1, 0, 0 for columns 0 to 3 give columns 2, 3, 0.
QList<GridTableColumn*> GridTableView::GetColumnasDeGrupo() const
{
    QList<GridTableColumn*> columnas;
    for (const auto& columna : m_columnas)
        if (columna->groupIndex() >= 0)
            columnas << columna.get();
    std::stable_sort(columnas.begin(), columnas.end(), [](const GridTableColumn* a, const GridTableColumn* b) {
        return a->groupIndex() < b->groupIndex();
    });
    return columnas;
}

QVariant GridTableView::GetValor(int filaModelo, int columna) const
{
    const QModelIndex indice = model()->index(filaModelo, columna, rootIndex());
    // A model may give a value of its own for the work in RolValor; without one, the displayed
    // text or value serves.
    const QVariant valor = indice.data(RolValor);
    return valor.isValid() ? valor : indice.data();
}

// The pointer leads into the controller's own vector, so don't keep it across anything that may
// set the work going again.
const GridRow* GridTableView::getRow(int fila) const
{
    m_control->Asegura();
    const QVector<GridRow>& filas = m_control->GetFilas();
    return fila >= 0 && fila < filas.size() ? &filas.at(fila) : nullptr;
}

int GridTableView::FilaDeModelo(int filaModelo) const
{
    m_control->Asegura();
    return m_control->FilaDeModelo(filaModelo);
}

QVector<int> GridTableView::GetFiltradas() const
{
    m_control->Asegura();
    return m_control->GetRegistros();
}

// Brings the view in line with newly placed rows. The current record is found again by its row of
// the model, and when it is no longer shown there is no current row. A current group has no such
// row, so it keeps its place as long as that exists.
void GridTableView::FilasCambiadas()
{
    const int n = model() ? model()->rowCount(rootIndex()) : 0;
    if (m_elegidas.size() != n)
        m_elegidas.resize(n);
    if (m_filaModelo >= 0) {
        const int antes = m_fila;
        m_fila = m_control->FilaDeModelo(m_filaModelo);
        if (m_fila < 0) {
            m_filaModelo = -1;
            emit focusRowChanged(antes, -1);
        }
    } else if (m_fila >= m_control->GetFilas().size()) {
        m_fila = -1;
    }
    m_filasPorDecir = true;
    Recoloca();
    // A filter or a closed group may hide some.
    if (m_elegidas.count(true))
        emit chosenRowsChanged();
}

// The current row and cell

void GridTableView::setFocusedRowIndex(int fila, Qt::KeyboardModifiers teclas, int activacion)
{
    VeA(fila, teclas, activacion);
}

void GridTableView::VeA(int fila, Qt::KeyboardModifiers teclas, int activacion, QEvent* evento)
{
    const GridRow* destino = getRow(fila);
    // Slots that run on the way may delete the view, hence the checks of this pointer before
    // members are used again.
    const QPointer<GridTableView> vive(this);
    const int antes = m_fila, modelo = destino ? destino->modelRowIndex() : -1;
    // The model row is compared as well, because a place that held a group may hold a record by
    // now.
    if (fila != m_fila || modelo != m_filaModelo) {
        m_fila = destino ? fila : -1;
        m_filaModelo = modelo;
        Elige(m_fila, teclas);
        // Qt's own current cell is for the editors. Another one stores what is being edited.
        selectionModel()->setCurrentIndex(modelo < 0 ? QModelIndex() : model()->index(modelo, m_columna, rootIndex()),
                                          QItemSelectionModel::NoUpdate);
        // Storing an edit may have changed the rows, so m_fila is read again here instead of using
        // the row asked for.
        if (vive && m_fila >= 0)
            emit focusRowChanged(antes, m_fila);
        else if (vive)
            emit focusRowChanged(antes, -1);
        if (!vive)
            return;
        viewport()->update();
        AvisaLector();
    }
    // Also for a row that was current already, so that a further click on it can activate it.
    if (activacion)
        Activa(activacion, evento);
}

void GridTableView::setFocusedColumnIndex(int columna, Qt::KeyboardModifiers teclas, int activacion)
{
    const int antes = m_columna;
    const QPointer<GridTableView> vive(this);
    if (columna != antes && getColumn(columna)) {
        m_columna = columna;
        if (m_filaModelo >= 0)
            selectionModel()->setCurrentIndex(model()->index(m_filaModelo, columna, rootIndex()),
                                              QItemSelectionModel::NoUpdate);
        if (!vive)
            return;
        // When whole rows are chosen, another column changes nothing about the choice.
        if (m_opciones.selectionPolicy == SelectCells && m_fila >= 0)
            Elige(m_fila, teclas);
        viewport()->update();
        AvisaLector();
        emit focusColumnChanged(antes, columna);
    }
    if (vive && activacion)
        Activa(activacion, nullptr);
}

// The chosen rows

bool GridTableView::CeldaElegida(int filaModelo, int columna) const
{
    // Without a choice by cells this is true for every cell, so it only says something together
    // with EstaElegida(). A row without an entry gives an empty array, and with it false.
    if (m_opciones.selectionPolicy != SelectCells)
        return true;
    const QBitArray columnas = m_celdas.value(filaModelo);
    return columna < columnas.size() && columnas.testBit(columna);
}

// Renumbers the chosen cells from row desde on. With desde 5 and pasos 2, row 4 stays and 5
// becomes 7. With pasos -2, rows 5 and 6 would land on 3 and 4, before desde, and are dropped as
// removed, while 7 becomes 5.
void GridTableView::MueveElegidas(int desde, int pasos)
{
    QHash<int, QBitArray> celdas;
    for (auto fila = m_celdas.cbegin(); fila != m_celdas.cend(); ++fila)
        if (fila.key() < desde)
            celdas.insert(fila.key(), fila.value());
        else if (fila.key() + pasos >= desde)
            celdas.insert(fila.key() + pasos, fila.value());
    m_celdas = celdas;
}

// Shift chooses from the anchor to here and leaves the anchor, so that the next Shift starts from
// the same place. Ctrl alone only moves the anchor. For fila -1 the range is empty, and without
// either key only the clearing remains.
void GridTableView::Elige(int fila, Qt::KeyboardModifiers teclas)
{
    const bool celdas = m_opciones.selectionPolicy == SelectCells;
    if (teclas & Qt::ShiftModifier && m_ancla >= 0) {
        EligeRango(qMin(m_ancla, fila), qMax(m_ancla, fila), celdas ? m_anclaColumna : 0, celdas ? m_columna : -1,
                   QItemSelectionModel::ClearAndSelect);
        return;
    }
    m_ancla = fila;
    m_anclaColumna = m_columna;
    if (!(teclas & Qt::ControlModifier))
        EligeRango(fila, fila, celdas ? m_columna : 0, celdas ? m_columna : -1, QItemSelectionModel::ClearAndSelect);
}

void GridTableView::Alterna(int columna1, int columna2)
{
    EligeRango(m_fila, m_fila, columna1, columna2, QItemSelectionModel::Toggle);
    // At least one shown row stays chosen: if the toggle took away the last one, a second toggle
    // puts it back.
    if (FilasElegidas().isEmpty())
        EligeRango(m_fila, m_fila, columna1, columna2, QItemSelectionModel::Toggle);
    emit chosenRowsChanged();
}

void GridTableView::selectRow(int fila, int op) { selectRange(fila, fila, 0, -1, op); }

void GridTableView::selectRange(int fila1, int fila2, int columna1, int columna2, int op)
{
    EligeRango(fila1, fila2, columna1, columna2, op);
    emit chosenRowsChanged();
}

void GridTableView::EligeRango(int fila1, int fila2, int columna1, int columna2, int op)
{
    // Clearing comes first and covers the whole model, hidden rows too, so ClearAndSelect leaves
    // just the new range.
    if (op & QItemSelectionModel::Clear) {
        m_elegidas.fill(false);
        m_celdas.clear();
    }
    QBitArray columnas;
    if (m_opciones.selectionPolicy == SelectCells) {
        columnas.resize(int(m_columnas.size()));
        const QVector<int> mostradas = GetColumnasMostradas();
        // The range goes by the places in GetColumnasMostradas(), not by column numbers. If that
        // is 2, 0, 1, a range from column 2 to 0 covers places 0 and 1 and sets bits 2 and 0. A
        // negative columna2 takes all of them.
        const int desde = mostradas.indexOf(columna1), hasta = mostradas.indexOf(columna2);
        for (int i = columna2 < 0 ? 0 : qMin(desde, hasta); i < mostradas.size(); ++i)
            if (columna2 < 0 || (i >= 0 && i <= qMax(desde, hasta)))
                columnas.setBit(mostradas.at(i));
    }
    for (int i = qMax(0, fila1); i <= fila2; ++i) {
        const GridRow* fila = getRow(i);
        if (!fila)
            break;
        // Groups and their sums have no row in the model and are passed over.
        const int n = fila->modelRowIndex();
        if (n < 0 || n >= m_elegidas.size())
            continue;
        if (!columnas.isEmpty()) {
            QBitArray& suyas = m_celdas[n];
            // A new entry starts empty and needs the size of the mask before the two are combined.
            suyas.resize(columnas.size());
            if (op & QItemSelectionModel::Toggle)
                suyas ^= columnas;
            else if (op & QItemSelectionModel::Select)
                suyas |= columnas;
            else if (op & QItemSelectionModel::Deselect)
                suyas &= ~columnas;
            // A row counts as chosen while at least one of its cells is.
            m_elegidas.setBit(n, suyas.count(true));
        } else if (op & QItemSelectionModel::Toggle) {
            m_elegidas.toggleBit(n);
        } else if (op & (QItemSelectionModel::Select | QItemSelectionModel::Deselect)) {
            m_elegidas.setBit(n, op & QItemSelectionModel::Select);
        }
    }
    viewport()->update();
    AvisaLector();
}

void GridTableView::selectAll()
{
    // Called only to have outstanding work done, as GetFilas() by itself would give the rows from
    // before it.
    getRow(0);
    selectRange(0, m_control->GetFilas().size() - 1, 0, -1, QItemSelectionModel::Select);
}

void GridTableView::deselectAll()
{
    m_elegidas.fill(false);
    m_celdas.clear();
    viewport()->update();
    AvisaLector();
    emit chosenRowsChanged();
}

// Hidden rows keep their bit but don't count as chosen; they do again once they are shown.
bool GridTableView::EstaElegida(int filaModelo) const
{
    return filaModelo >= 0 && filaModelo < m_elegidas.size() && m_elegidas.testBit(filaModelo) &&
           FilaDeModelo(filaModelo) >= 0;
}

// Rows of the model, in the order in which they are shown.
QVector<int> GridTableView::FilasElegidas() const
{
    QVector<int> elegidas;
    getRow(0);
    for (const GridRow& fila : m_control->GetFilas())
        if (fila.modelRowIndex() >= 0 && m_elegidas.testBit(fila.modelRowIndex()))
            elegidas << fila.modelRowIndex();
    return elegidas;
}

// The model tells

void GridTableView::dataChanged(const QModelIndex& desde, const QModelIndex& hasta, const QVector<int>& roles)
{
    QAbstractItemView::dataChanged(desde, hasta, roles);
    // Other roles only look different.
    if (roles.isEmpty() || roles.contains(RolValor) || roles.contains(Qt::EditRole))
        m_control->Cambiadas(desde.row(), hasta.row());
    if (m_opciones.rowAutoHeight) {
        // What was on its way may need more room.
        for (int i = desde.row(); i <= hasta.row() && !m_altos.isEmpty(); ++i)
            m_altos.remove(i);
        scheduleDelayedItemsLayout();
    }
    viewport()->update();
    m_pie->update();
    AvisaLector();
}

void GridTableView::rowsInserted(const QModelIndex& padre, int desde, int hasta)
{
    QAbstractItemView::rowsInserted(padre, desde, hasta);
    const int n = hasta - desde + 1;
    // The new rows start unchosen and later ones move up: with 2 rows put in at 3, bit 2 stays and
    // bit 3 becomes 5.
    QBitArray elegidas(m_elegidas.size() + n);
    for (int i = 0; i < m_elegidas.size(); ++i)
        elegidas.setBit(i < desde ? i : i + n, m_elegidas.testBit(i));
    m_elegidas = elegidas;
    MueveElegidas(desde, n);
    if (m_filaModelo >= desde)
        m_filaModelo += n;
    // Comes last, so that the view's row numbers are already right when the controller starts on
    // the new rows.
    m_control->Puestas(desde, n);
}

void GridTableView::rowsAboutToBeRemoved(const QModelIndex& padre, int desde, int hasta)
{
    QAbstractItemView::rowsAboutToBeRemoved(padre, desde, hasta);
    const int n = hasta - desde + 1;
    const bool actual = m_filaModelo >= desde && m_filaModelo <= hasta;
    // The next one as shown, or the one before.
    int vecina = -1;
    // The model row of a shown row that will remain; -1 for groups and for rows about to go.
    const auto queda = [&](int fila) {
        const GridRow* suya = getRow(fila);
        const int modelo = suya ? suya->modelRowIndex() : -1;
        return modelo >= 0 && (modelo < desde || modelo > hasta) ? modelo : -1;
    };
    // Both searches must run now, while the rows to be removed still have their places. They only
    // run if the current row is among them, and the second only if nothing was found below.
    for (int i = m_fila + 1; actual && vecina < 0 && getRow(i); ++i)
        vecina = queda(i);
    for (int i = m_fila - 1; actual && vecina < 0 && i >= 0; --i)
        vecina = queda(i);
    QBitArray elegidas(qMax(0, m_elegidas.size() - n));
    for (int i = 0; i < elegidas.size(); ++i)
        elegidas.setBit(i, m_elegidas.testBit(i < desde ? i : i + n));
    const int sigue = actual ? vecina : m_filaModelo;
    // The model still has its rows: the work is done when they have gone.
    m_alQuitar = [this, desde, n, elegidas, sigue, hasta, actual] {
        m_elegidas = elegidas;
        MueveElegidas(desde, -n);
        // Rows behind the gap move up. When 3 and 4 go, neighbour 7 becomes 5 and neighbour 2
        // stays.
        m_filaModelo = sigue > hasta ? sigue - n : sigue;
        m_control->Quitadas(desde, n);
        if (actual && m_filaModelo >= 0) {
            // If no chosen row is left, the neighbour is chosen in place of the removed one.
            if (m_elegidas.count(true) == 0)
                m_elegidas.setBit(m_filaModelo);
            selectionModel()->setCurrentIndex(model()->index(m_filaModelo, m_columna, rootIndex()),
                                              QItemSelectionModel::NoUpdate);
            emit focusRowChanged(-1, m_fila);
        }
    };
}

void GridTableView::changeEvent(QEvent* evento)
{
    QAbstractItemView::changeEvent(evento);
    // Both change the room that texts need.
    if (evento->type() == QEvent::FontChange || evento->type() == QEvent::StyleChange)
        Recoloca();
}

void GridTableView::focusInEvent(QFocusEvent* evento)
{
    QAbstractItemView::focusInEvent(evento);
    // Qt tells of the table; the cell comes after it.
    if (m_lector)
        m_lector->OlvidaLoDicho();
    AvisaLector();
}

void GridTableView::AvisaLector()
{
    // Many changes in a row make a single notice, and none when no assistive technology is
    // listening.
    if (m_porAvisar || !QAccessible::isActive())
        return;
    m_porAvisar = true;
    QTimer::singleShot(0, this, [this] {
        // Reset before the notice, so that a change made during it can ask for another one.
        m_porAvisar = false;
        QAccessible::queryAccessibleInterface(this);
        if (m_lector)
            m_lector->Avisa();
    });
}

} // namespace Qtitan

#include "moc_GridTableView.cpp"
