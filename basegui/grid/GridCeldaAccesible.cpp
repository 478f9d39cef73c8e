/*
 * Answers a reader's questions about one cell by asking the view at that moment; of the rows it
 * remembers only where its group was last. The column is the model's, a record is held by
 * persistent index and a group by key, so the cell follows them when things are moved, sorted or
 * grouped. `columnIndex` and `rowIndex` turn this into shown positions, and `isValid` rests on
 * both. Methods that read rows or columns check it first, since a hidden or retired cell has no
 * place to read from.
 */
#include "basegui/grid/GridCeldaAccesible.h"

#include "basegui/grid/GridAccesible.h"
#include "basegui/grid/GridTableView.h"

namespace Qtitan {

QAccessibleInterface* GridCeldaAccesible::table() const { return QAccessible::queryAccessibleInterface(&m_vista); }

void* GridCeldaAccesible::interface_cast(QAccessible::InterfaceType tipo)
{
    // Each base has its own address within the object, so the cast must come before the pointer
    // becomes `void*`.
    if (tipo == QAccessible::TableCellInterface)
        return static_cast<QAccessibleTableCellInterface*>(this);
    if (tipo == QAccessible::ActionInterface)
        return static_cast<QAccessibleActionInterface*>(this);
    return nullptr;
}

// Where it is

int GridCeldaAccesible::columnIndex() const { return m_vista.GetColumnasMostradas().indexOf(m_columna); }

int GridCeldaAccesible::rowIndex() const
{
    const GridModelController& control = *m_vista.modelController();
    const QVector<GridRow>& filas = control.GetFilas();
    if (m_parte == Registro)
        return m_registro.isValid() ? control.FilaDeModelo(m_registro.row()) : -1;
    if (m_parte == Pie)
        return m_vista.options()->footerSummaryVisible ? filas.size() : -1;
    // Titles are above the rows; `isValid` makes an exception for them and `indexOfChild` counts
    // on this -1.
    if (m_parte == Titulo)
        return -1;
    // The type has to match as well as the key, because a group and its sums are different rows
    // with the same key.
    const auto esSuya = [&](int i) {
        return i >= 0 && i < filas.size() && filas.at(i).tipo == (m_parte == Grupo ? GridRow::Grupo : GridRow::Sumas) &&
               control.GetGrupo(filas.at(i).n).clave == m_grupo;
    };
    // The row found last is tried first, so the search through all rows runs only when the group
    // has moved or gone. After a failed search the -1 fails this test, so a group that comes back
    // is found again.
    if (!esSuya(m_fila)) {
        m_fila = 0;
        while (m_fila < filas.size() && !esSuya(m_fila))
            ++m_fila;
        if (m_fila == filas.size())
            m_fila = -1;
    }
    return m_fila;
}

int GridCeldaAccesible::GetGrupo() const
{
    // The footer belongs to no group and gets -1, which `text` hands on when it asks for the sum.
    const int fila = m_parte == Grupo || m_parte == SumaDeGrupo ? rowIndex() : -1;
    return fila < 0 ? -1 : m_vista.modelController()->GetFilas().at(fila).n;
}

bool GridCeldaAccesible::isValid() const { return columnIndex() >= 0 && (m_parte == Titulo || rowIndex() >= 0); }

QRect GridCeldaAccesible::rect() const
{
    const GridTableView::Lugar* lugar = m_vista.GetLugar(m_columna);
    if (!isValid() || !lugar)
        return {};
    // A side's start plus the column's place within it gives the position in the widget: a side at
    // 200 and a column at 30 give 230.
    const GridTableView::Partes partes = m_vista.GetPartes(1);
    const auto enPantalla = [](const QWidget* widget, const QRect& sitio) {
        return sitio.translated(widget->mapToGlobal({}));
    };
    // Title positions start below the box for groups, which is in the same widget, so its height
    // is added.
    if (m_parte == Titulo)
        return enPantalla(m_vista.m_titulos, m_vista.RectTitulo(*lugar, partes).translated(0, m_vista.AltoGrupos()));
    const int x = partes.x[lugar->lado] + lugar->x;
    if (m_parte == Pie)
        return enPantalla(m_vista.m_pie, {x, 0, lugar->ancho, m_vista.m_pie->height()});
    // The height is the distance to the top of the next row: tops at 50 and 74 give 24. A group
    // takes the full width of the viewport whichever column is asked, in line with `childAt`.
    const int fila = rowIndex(), y = m_vista.GetY(fila);
    return enPantalla(m_vista.viewport(), m_parte == Registro
                                              ? m_vista.RectCelda(fila, m_columna)
                                              : QRect(m_parte == Grupo ? 0 : x, y - m_vista.verticalOffset(),
                                                      m_parte == Grupo ? m_vista.viewport()->width() : lugar->ancho,
                                                      m_vista.GetY(fila + 1) - y));
}

QAccessibleInterface* GridCeldaAccesible::child(int i) const
{
    // The child is the widget set on the record's index, if there is one; `childCount` asks here
    // too, so it follows when an editor opens or closes.
    return i == 0 && m_registro.isValid() ? QAccessible::queryAccessibleInterface(m_vista.indexWidget(m_registro))
                                          : nullptr;
}

// What it says

QString GridCeldaAccesible::text(QAccessible::Text que) const
{
    if (!isValid())
        return {};
    // The name is the value as the view writes it, so that what is heard matches what is seen.
    if (m_parte == Registro)
        return que == QAccessible::Name          ? m_vista.GetTexto(m_registro.column(), m_registro.data())
               : que == QAccessible::Description ? m_registro.data(Qt::AccessibleDescriptionRole).toString()
                                                 : QString();
    const GridTableColumn& columna = *m_vista.getColumn(m_columna);
    if (m_parte == Titulo && que == QAccessible::Description) {
        QStringList bandas;
        // Goes from the inner band outwards and puts each title in front: a column in "Sales"
        // within "2020" is described as "2020, Sales".
        for (const GridTableBand* banda = m_vista.GetBanda(columna.bandIndex()); banda;
             banda = m_vista.GetBanda(banda->bandIndex()))
            bandas.prepend(banda->title());
        return bandas.join(QStringLiteral(", "));
    }
    if (que != QAccessible::Name)
        return {};
    if (m_parte == Titulo)
        return m_vista.GetTextoTitulo(m_columna);
    const int grupo = GetGrupo();
    if (m_parte == Grupo) {
        // The other cells of the row stay silent, or a reader would repeat the group's text for
        // each column.
        if (columnIndex() > 0)
            return {};
        const bool cerrado = m_vista.modelController()->GetGrupo(grupo).cerrado;
        return cerrado ? m_vista.GetTextoGrupo(grupo)
                       : GridTableView::tr("%1, abierto").arg(m_vista.GetTextoGrupo(grupo));
    }
    // The footer and the groups have separate kinds of sum for the same column. While work is
    // pending the text is empty, as the sum may not be ready.
    const int suma = m_parte == Pie ? columna.footerSummary() : columna.defaultGroupSummary();
    return suma == SummaryNone || m_vista.modelController()->HayTrabajo()
               ? QString()
               : m_vista.GetTextoSuma(m_columna, suma, grupo);
}

QAccessible::State GridCeldaAccesible::state() const
{
    QAccessible::State estado;
    // What follows looks up groups by number, which would be -1 for a cell without a row.
    if (!isValid()) {
        estado.invalid = true;
        return estado;
    }
    // The whole view is compared and not just the viewport, since titles and footer lie outside
    // that.
    const QRect visible(m_vista.mapToGlobal({}), m_vista.size());
    estado.invisible = !m_vista.isVisible() || !visible.intersects(rect());
    if (m_parte == Grupo) {
        estado.focusable = true;
        // An open one says so in its name: below a cell that is "expanded" readers go through all rows of the table.
        estado.expandable = estado.collapsed =
            columnIndex() == 0 && m_vista.modelController()->GetGrupo(GetGrupo()).cerrado;
    } else if (m_parte == Registro) {
        estado.selectable = estado.focusable = estado.extSelectable = true;
        estado.selected = isSelected();
        estado.editable = bool(m_registro.flags() & Qt::ItemIsEditable);
        const QVariant valor = m_registro.data();
        // A boolean is presented as a check box, with its value as the mark.
        estado.checkable = valor.type() == QVariant::Bool;
        estado.checked = estado.checkable && valor.toBool();
    }
    // Comparing pointers is enough because the table gives the same object for the same cell.
    // `m_lector` is null when no table object exists.
    estado.focused = m_vista.hasFocus() && m_vista.m_lector && m_vista.m_lector->GetActual() == this;
    return estado;
}

bool GridCeldaAccesible::isSelected() const
{
    // The bits go by row of the model and not by shown row, so sorting does not matter here. A set
    // bit covers the record; whether this column is included is asked afterwards.
    const int fila = m_registro.isValid() ? m_registro.row() : -1;
    return fila >= 0 && fila < m_vista.m_elegidas.size() && m_vista.m_elegidas.testBit(fila) &&
           m_vista.CeldaElegida(fila, m_columna);
}

QList<QAccessibleInterface*> GridCeldaAccesible::columnHeaderCells() const
{
    if (m_parte == Titulo || !isValid())
        return {};
    // The cast relies on the factory, which makes a `GridAccesible` for each grid view.
    return {static_cast<GridAccesible*>(table())->GetTitulo(m_columna)};
}

// What can be done with it

QStringList GridCeldaAccesible::actionNames() const
{
    // Sums, the footer and titles have nothing to toggle.
    return m_parte == Registro || m_parte == Grupo ? QStringList(toggleAction()) : QStringList();
}

void GridCeldaAccesible::doAction(const QString& accion)
{
    // A reader may call this long after it found the cell; by then the row may be hidden or gone.
    if (accion != toggleAction() || !isValid())
        return;
    GridModelController& control = *m_vista.modelController();
    // When single cells are chosen the range is this column alone, else it runs from 0 to -1 for
    // the entire record. For a group the second argument is its closed state, so a closed one
    // opens and an open one closes.
    const bool celdas = m_vista.options()->selectionPolicy == SelectCells;
    if (m_parte == Grupo)
        control.AbreGrupo(GetGrupo(), control.GetGrupo(GetGrupo()).cerrado);
    else if (m_parte == Registro)
        m_vista.selectRange(rowIndex(), rowIndex(), celdas ? m_columna : 0, celdas ? m_columna : -1,
                            QItemSelectionModel::Toggle);
}

} // namespace Qtitan
