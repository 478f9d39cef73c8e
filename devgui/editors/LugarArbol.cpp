/*
 * Remembers a tree view's place as paths of row names, because plain indexes do not outlive a
 * model reset, and finds the same rows again afterwards. Guarda() fills the members from the view;
 * Repone() looks the paths up from the root and puts back open rows, current row, selection and
 * scroll bars, in that order. Sigue() ties the two to the start and end of a reset. Names should
 * tell siblings apart, since of equal ones the first is found.
 */
#include "devgui/editors/LugarArbol.h"

#include <QHash>
#include <QScopedValueRollback>
#include <QScrollBar>

LugarArbol::LugarArbol(QTreeView* arbol, Clave clave) : QObject(arbol), m_arbol(arbol), m_clave(std::move(clave)) {}

QString LugarArbol::GetClave(const QModelIndex& index) const
{
    return m_clave ? m_clave(index) : index.data().toString();
}

LugarArbol::Senda LugarArbol::GetSenda(const QModelIndex& index) const
{
    // Climbs from the row's first column to the top: any cell of B under A gives {A, B}, and an
    // invalid index gives an empty path.
    Senda senda;
    for (QModelIndex i = index.sibling(index.row(), 0); i.isValid(); i = i.parent())
        senda.prepend(GetClave(i));
    return senda;
}

QModelIndex LugarArbol::BuscaHijo(const QModelIndex& padre, const QString& clave) const
{
    // The first search under a parent names all its children, and later ones only look in that
    // table. It holds indexes and row numbers of the moment, so Repone() empties it before and
    // after use.
    const QAbstractItemModel* model = m_arbol->model();
    auto filas = m_filas.find(padre);
    if (filas == m_filas.end()) {
        filas = m_filas.insert(padre, {});
        for (int i = model->rowCount(padre) - 1; i >= 0; --i) // of equal ones the first counts
            filas->insert(GetClave(model->index(i, 0, padre)), i);
    }
    const int fila = filas->value(clave, -1);
    return fila < 0 ? QModelIndex() : model->index(fila, 0, padre);
}

QModelIndex LugarArbol::Busca(const Senda& senda) const
{
    // An empty path gives the root index; a single missing part makes the result invalid.
    QModelIndex index = m_arbol->rootIndex();
    for (const QString& clave : senda) {
        index = BuscaHijo(index, clave);
        if (!index.isValid())
            break;
    }
    return index;
}

void LugarArbol::GuardaAbiertas(const QModelIndex& padre, const Senda& senda)
{
    const QAbstractItemModel* model = m_arbol->model();
    for (int i = 0; i < model->rowCount(padre); ++i) {
        const QModelIndex hijo = model->index(i, 0, padre);
        // A closed row is skipped with all that lies below it, except among lines. There closed
        // ones are noted too, because AbreNuevas() knows a new row by its absence from m_cerradas.
        if (!model->hasChildren(hijo) || (!m_lineas && !m_arbol->isExpanded(hijo)))
            continue;
        const Senda suya = senda + Senda(GetClave(hijo));
        if (m_arbol->isExpanded(hijo))
            m_abiertas.append(suya);
        else
            m_cerradas.insert(suya);
        GuardaAbiertas(hijo, suya);
    }
}

void LugarArbol::AbreNuevas(const QModelIndex& padre, const Senda& senda)
{
    const QAbstractItemModel* model = m_arbol->model();
    for (int i = 0; i < model->rowCount(padre); ++i) {
        const QModelIndex hijo = model->index(i, 0, padre);
        if (!model->hasChildren(hijo))
            continue;
        const Senda suya = senda + Senda(GetClave(hijo));
        if (!m_cerradas.contains(suya))
            m_arbol->expand(hijo);
        AbreNuevas(hijo, suya);
    }
}

/// Of the current row that has gone: what stands in its place now, or above it.
QModelIndex LugarArbol::GetVecina() const
{
    const QAbstractItemModel* model = m_arbol->model();
    const QModelIndex padre = Busca(m_actual.mid(0, m_actual.size() - 1));
    // An invalid parent is the top level for a path of one part; for a longer path it means that
    // the parent has gone too, and then there is no neighbour.
    const int filas = m_actual.size() > 1 && !padre.isValid() ? 0 : model->rowCount(padre);
    // Old row 4 with 3 rows left gives row 2; with none left, the parent itself.
    return filas > 0 ? model->index(qMin(m_fila, filas - 1), 0, padre) : padre;
}

void LugarArbol::Guarda()
{
    if (!m_arbol->model())
        return;
    m_vacio = false;
    m_actual = GetSenda(m_arbol->currentIndex());
    m_fila = m_arbol->currentIndex().row();
    m_columna = m_arbol->currentIndex().column();
    m_seleccion.clear();
    // Where whole rows are selected, each cell of a row is reported, and the one in the first
    // column is enough.
    if (const QItemSelectionModel* seleccion = m_arbol->selectionModel())
        for (const QModelIndex& index : seleccion->selectedIndexes())
            if (index.column() == 0 || m_arbol->selectionBehavior() != QAbstractItemView::SelectRows)
                m_seleccion.append(GetSenda(index));
    m_abiertas.clear();
    m_cerradas.clear();
    GuardaAbiertas(m_arbol->rootIndex(), {});
    m_vertical = m_arbol->verticalScrollBar()->value();
    m_horizontal = m_arbol->horizontalScrollBar()->value();
}

void LugarArbol::Repone()
{
    QItemSelectionModel* seleccion = m_arbol->selectionModel();
    if (m_vacio || !seleccion)
        return;
    m_filas.clear();
    // A current row that the program sets would open its editor, and take the keyboard from where somebody works.
    const auto modos = m_arbol->editTriggers();
    m_arbol->setEditTriggers(QAbstractItemView::NoEditTriggers);
    for (const Senda& senda : qAsConst(m_abiertas)) {
        const QModelIndex index = Busca(senda);
        if (index.isValid())
            m_arbol->expand(index);
    }
    if (m_lineas)
        AbreNuevas(m_arbol->rootIndex(), {});
    QModelIndex actual = m_actual.isEmpty() ? QModelIndex() : Busca(m_actual);
    if (m_lineas && !actual.isValid() && !m_actual.isEmpty())
        actual = GetVecina();
    // Moves the current cell without touching the selection, which is replaced in one go below.
    if (actual.isValid())
        seleccion->setCurrentIndex(actual.sibling(actual.row(), m_columna), QItemSelectionModel::NoUpdate);
    QItemSelection filas;
    for (const Senda& senda : qAsConst(m_seleccion)) {
        const QModelIndex index = Busca(senda);
        if (index.isValid())
            filas.select(index, index.sibling(index.row(), m_arbol->model()->columnCount(index.parent()) - 1));
    }
    if (m_lineas && filas.isEmpty() && actual.isValid())
        filas.select(actual.siblingAtColumn(0),
                     actual.siblingAtColumn(m_arbol->model()->columnCount(actual.parent()) - 1));
    seleccion->select(filas, QItemSelectionModel::ClearAndSelect);
    m_filas.clear();
    m_arbol->setEditTriggers(modos);
    m_arbol->doItemsLayout(); // the bars have their range only then
    m_arbol->verticalScrollBar()->setValue(m_vertical);
    m_arbol->horizontalScrollBar()->setValue(m_horizontal);
}

void LugarArbol::Sigue()
{
    // Binds to the model that the view has now: it must be set before this call, and one set later
    // is not followed.
    connect(m_arbol->model(), &QAbstractItemModel::modelAboutToBeReset, this, &LugarArbol::Guarda);
    // After the view, which has heard of it first.
    connect(m_arbol->model(), &QAbstractItemModel::modelReset, this, &LugarArbol::Repone);
}

#include "moc_LugarArbol.cpp"
