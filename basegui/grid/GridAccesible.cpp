/*
 * Shows the grid to screen readers as a table whose cell objects are made when first asked for and
 * then found again by id: records by persistent model index, the rest by a text key. `cellAt`
 * turns shown positions into model columns and records or group keys. `Avisa` compares the current
 * cell with what was told last and sends only the differences. A cell whose text has changed is
 * retired and replaced, and retired ones stay registered until `modelChange` or the destructor
 * deletes them.
 */
#include "basegui/grid/GridAccesible.h"

#include "basegui/grid/GridTableView.h"

namespace Qtitan {

// Qt offers objects of other classes to this factory too; null leaves them to the other factories.
static QAccessibleInterface* CreaGridAccesible(const QString&, QObject* objeto)
{
    auto* vista = qobject_cast<GridTableView*>(objeto);
    return vista ? new GridAccesible(*vista) : nullptr;
}

void GridAccesible::Instala()
{
    // The static is initialised once, so further calls do not install the factory again. The comma
    // gives it a value, as `installFactory` returns none.
    static const bool instalada = (QAccessible::installFactory(CreaGridAccesible), true);
    Q_UNUSED(instalada)
}

GridAccesible::GridAccesible(GridTableView& vista) : QAccessibleWidget(&vista, QAccessible::Table), m_vista(vista)
{
    // The view gets a bare pointer back, which cells use to find out whether they are the current
    // one; the destructor has to clear it.
    m_vista.m_lector = this;
}

GridAccesible::~GridAccesible()
{
    m_vista.m_lector = nullptr;
    // The cells are registered with QAccessible and hold a reference to the view, so they must not
    // outlive this object.
    for (const auto& celdas : {m_registros.values(), m_otras.values(), m_retiradas.toList()})
        for (const QAccessible::Id celda : celdas)
            QAccessible::deleteAccessibleInterface(celda);
}

void* GridAccesible::interface_cast(QAccessible::InterfaceType tipo)
{
    // Qt asks here for the table side of the object; without this answer readers would find a
    // plain widget with no rows or columns.
    return tipo == QAccessible::TableInterface ? static_cast<QAccessibleTableInterface*>(this)
                                               : QAccessibleWidget::interface_cast(tipo);
}

// Cells

GridCeldaAccesible* GridAccesible::GetCelda(GridCeldaAccesible::EParte parte, int columna, const QModelIndex& registro,
                                            const QString& grupo) const
{
    // A missing key is inserted with id 0 and the reference then takes the new id, so the same
    // place gives the same object each time. The sum of group "A" in model column 3 has the key
    // "2/3/A", the footer of that column "3/3/". As the column is the model's, moving it keeps its
    // cell.
    QAccessible::Id& id = registro.isValid() ? m_registros[registro]
                                             : m_otras[QStringLiteral("%1/%2/").arg(int(parte)).arg(columna) + grupo];
    if (!id)
        id = QAccessible::registerAccessibleInterface(new GridCeldaAccesible(m_vista, parte, columna, registro, grupo));
    return static_cast<GridCeldaAccesible*>(QAccessible::accessibleInterface(id));
}

GridCeldaAccesible* GridAccesible::GetTitulo(int columna) const
{
    return GetCelda(GridCeldaAccesible::Titulo, columna);
}

int GridAccesible::rowCount() const
{
    // The flag counts as one row: with 10 rows and a footer the result is 11, and the footer is
    // row 10.
    return m_vista.modelController()->GetFilas().size() + m_vista.options()->footerSummaryVisible;
}

int GridAccesible::columnCount() const { return m_vista.GetColumnasMostradas().size(); }

QAccessibleInterface* GridAccesible::cellAt(int fila, int columna) const
{
    const GridModelController& control = *m_vista.modelController();
    const QVector<GridRow>& filas = control.GetFilas();
    const int suya = m_vista.GetColumnasMostradas().value(columna, -1);
    // No shown column is -1, so this cell says that it is not valid. The callers that cast the
    // result can count on a cell, never on null.
    if (suya < 0 || fila < 0 || fila >= rowCount())
        return GetCelda(GridCeldaAccesible::Pie, -1);
    // The test above lets this row through only while the footer is shown; it also has to go
    // before `filas.at`.
    if (fila == filas.size())
        return GetCelda(GridCeldaAccesible::Pie, suya);
    const GridRow& cual = filas.at(fila);
    if (cual.tipo == GridRow::Registro)
        return GetCelda(GridCeldaAccesible::Registro, suya, m_vista.model()->index(cual.n, suya, m_vista.rootIndex()));
    // The key and not the number goes into the cell, which uses it to find its group again when
    // the rows have changed.
    return GetCelda(cual.tipo == GridRow::Grupo ? GridCeldaAccesible::Grupo : GridCeldaAccesible::SumaDeGrupo, suya, {},
                    control.GetGrupo(cual.n).clave);
}

GridCeldaAccesible* GridAccesible::GetActual() const
{
    // While the rows are still being worked out there is no current cell, as row numbers may not
    // hold.
    const GridRow* fila = m_vista.modelController()->HayTrabajo() ? nullptr : m_vista.focusedRow();
    if (!fila || columnCount() == 0)
        return nullptr;
    const int columna = m_vista.GetColumnasMostradas().indexOf(m_vista.focusedColumnIndex());
    // Rows of groups and sums are entered at their first cell. A record whose focused column is
    // hidden gives -1 here, which `qMax` turns into 0.
    return static_cast<GridCeldaAccesible*>(
        cellAt(m_vista.focusedRowIndex(), fila->tipo == GridRow::Registro ? qMax(0, columna) : 0));
}

// The tree

QAccessibleInterface* GridAccesible::child(int i) const
{
    const int columnas = columnCount();
    if (i < 0 || i >= childCount())
        return nullptr;
    // The titles come first, as a row above row 0. With 4 columns child 2 is the third title, and
    // child 9 is row 9 / 4 - 1 = 1, column 1. Without columns `childCount()` is 0, so the division
    // is not reached.
    return i < columnas ? GetTitulo(m_vista.GetColumnasMostradas().at(i)) : cellAt(i / columnas - 1, i % columnas);
}

int GridAccesible::indexOfChild(const QAccessibleInterface* hijo) const
{
    const auto* celda = dynamic_cast<const GridCeldaAccesible*>(hijo);
    // The reverse of `child`: row 1, column 1 of 4 gives (1 + 1) * 4 + 1 = 9. Titles have row -1
    // and so fall into the first four.
    return celda && celda->isValid() ? (celda->rowIndex() + 1) * columnCount() + celda->columnIndex() : -1;
}

QAccessibleInterface* GridAccesible::childAt(int x, int y) const
{
    // Leaves in `punto` the position inside the widget, which the code after each test goes on to
    // use.
    const auto esta = [x, y](const QWidget* widget, QPoint& punto) {
        punto = widget->mapFromGlobal({x, y});
        return widget->isVisible() && widget->rect().contains(punto);
    };
    QPoint punto;
    bool borde = false;
    if (esta(m_vista.m_titulos, punto)) {
        // The top of this widget is the box for groups, where there is no title.
        const int columna = punto.y() < m_vista.AltoGrupos() ? -1 : m_vista.TituloEn(punto, borde);
        return columna < 0 ? nullptr : GetTitulo(columna);
    }
    if (esta(m_vista.m_pie, punto)) {
        const int columna = m_vista.ColumnaEn(punto.x(), 0);
        return columna < 0 ? nullptr : GetCelda(GridCeldaAccesible::Pie, columna);
    }
    if (!esta(m_vista.viewport(), punto))
        return nullptr;
    // Rows are measured from the top of the whole content, so what is scrolled away is added.
    const int fila = m_vista.FilaEn(punto.y() + m_vista.verticalOffset());
    if (fila < 0)
        return nullptr;
    const QModelIndex registro = m_vista.indexAt(punto);
    const int columna = registro.isValid() ? registro.column() : m_vista.ColumnaEn(punto.x(), 0);
    // A group is drawn across the full width, so any point in it belongs to its first cell.
    const bool grupo = m_vista.modelController()->GetFilas().at(fila).tipo == GridRow::Grupo;
    return cellAt(fila, grupo ? 0 : m_vista.GetColumnasMostradas().indexOf(columna));
}

QAccessibleInterface* GridAccesible::focusChild() const
{
    return m_vista.hasFocus() && GetActual() ? GetActual() : QAccessibleWidget::focusChild();
}

QString GridAccesible::columnDescription(int columna) const
{
    const int suya = m_vista.GetColumnasMostradas().value(columna, -1);
    return suya < 0 ? QString() : GetTitulo(suya)->text(QAccessible::Name);
}

// What is chosen

bool GridAccesible::EsRegistro(int fila) const
{
    const QVector<GridRow>& filas = m_vista.modelController()->GetFilas();
    return fila >= 0 && fila < filas.size() && filas.at(fila).tipo == GridRow::Registro;
}

bool GridAccesible::isRowSelected(int fila) const
{
    // `n` is a row of the model only for records; for other rows it is the number of a group and
    // must not be looked up among the chosen records.
    const int n = EsRegistro(fila) ? m_vista.modelController()->GetFilas().at(fila).n : -1;
    return n >= 0 && n < m_vista.m_elegidas.size() && m_vista.m_elegidas.testBit(n);
}

QList<int> GridAccesible::selectedRows() const
{
    QList<int> filas;
    for (int i = 0; i < m_vista.modelController()->GetFilas().size(); ++i)
        if (isRowSelected(i))
            filas << i;
    return filas;
}

QList<QAccessibleInterface*> GridAccesible::selectedCells() const
{
    QList<QAccessibleInterface*> celdas;
    const int columnas = columnCount();
    for (const int fila : selectedRows())
        for (int i = 0; i < columnas; ++i) {
            auto* celda = static_cast<GridCeldaAccesible*>(cellAt(fila, i));
            // In a chosen row perhaps only some cells are chosen, so each one is asked.
            if (celda->isSelected())
                celdas << celda;
        }
    return celdas;
}

bool GridAccesible::selectRow(int fila)
{
    // Groups, sums and the footer cannot be chosen; for them the answer is false and nothing
    // happens.
    if (EsRegistro(fila))
        m_vista.selectRow(fila, QItemSelectionModel::Select);
    return EsRegistro(fila);
}

bool GridAccesible::unselectRow(int fila)
{
    if (EsRegistro(fila))
        m_vista.selectRow(fila, QItemSelectionModel::Deselect);
    return EsRegistro(fila);
}

// What changes

void GridAccesible::modelChange(QAccessibleTableModelChangeEvent*)
{
    // Cells of records that have gone say so, until there are many.
    constexpr int muchas = 10000;
    // Live and retired cells count together: 9990 and 9 are left alone, one more starts the
    // cleaning.
    if (m_registros.size() + m_retiradas.size() < muchas)
        return;
    for (const QAccessible::Id celda : std::exchange(m_retiradas, {}))
        QAccessible::deleteAccessibleInterface(celda);
    for (auto celda = m_registros.begin(); celda != m_registros.end();) {
        // The persistent index turns invalid when its record is removed; cells of records that
        // still exist are kept.
        if (celda.key().isValid()) {
            ++celda;
            continue;
        }
        QAccessible::deleteAccessibleInterface(*celda);
        celda = m_registros.erase(celda);
    }
}

void GridAccesible::Retira(GridCeldaAccesible& celda)
{
    const QAccessible::Id id = QAccessible::uniqueId(&celda);
    // The cell is in one of the two hashes. In the other `key` returns a default key, which is
    // never stored, so that removal does nothing.
    m_registros.remove(m_registros.key(id));
    m_otras.remove(m_otras.key(id));
    // The id stays registered, so a reader that still holds it gets a cell that says it is
    // invalid.
    m_retiradas << id;
    celda.Retira();
}

void GridAccesible::Avisa()
{
    // When the rows are there it is called again.
    if (m_vista.modelController()->HayTrabajo())
        return;
    if (std::exchange(m_vista.m_filasPorDecir, false)) {
        // Qt tells of the model's rows, which are not those that are shown.
        QAccessibleTableModelChangeEvent todas(&m_vista, QAccessibleTableModelChangeEvent::ModelReset);
        QAccessible::updateAccessibility(&todas);
    }
    GridCeldaAccesible* celda = m_vista.hasFocus() ? GetActual() : nullptr;
    if (!celda) {
        // With nothing remembered, the cell is told as a new one when the focus comes back.
        m_dicho = {};
        return;
    }
    Dicho ahora{QAccessible::uniqueId(celda), celda->text(QAccessible::Name), celda->state()};
    if (ahora.celda == m_dicho.celda && ahora.texto != m_dicho.texto) {
        // Readers say again only what is another cell: one that has arrived, or a group that has been opened.
        Retira(*celda);
        // Its entry has gone from the hash, so this makes a new object, and the new id counts as
        // another cell below.
        celda = GetActual();
        ahora.celda = QAccessible::uniqueId(celda);
    }
    const Dicho antes = std::exchange(m_dicho, ahora);
    const bool otra = ahora.celda != antes.celda;
    const auto avisa = [celda](QAccessible::Event que) {
        QAccessibleEvent evento(celda, que);
        QAccessible::updateAccessibility(&evento);
    };
    if (otra)
        avisa(QAccessible::Focus);
    // A newly reached cell is told as selected but never as unselected, so moving onto one that is
    // not chosen sends just the focus. On the same cell only a change is told.
    if (otra ? ahora.estado.selected : ahora.estado.selected != antes.estado.selected)
        avisa(ahora.estado.selected ? QAccessible::SelectionAdd : QAccessible::SelectionRemove);
}

} // namespace Qtitan
