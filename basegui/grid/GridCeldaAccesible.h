#pragma once

#include <QAccessible>
#include <QPersistentModelIndex>

namespace Qtitan {

class GridTableView;

/// A cell, a title or a sum, as a screen reader finds it. It belongs to its record or group and goes wherever that is
/// shown; it is not valid while that is hidden, and never again when it has gone.
class GridCeldaAccesible : public QAccessibleInterface,
                           public QAccessibleTableCellInterface,
                           public QAccessibleActionInterface
{
public:
    enum EParte { Registro, Grupo, SumaDeGrupo, Pie, Titulo };

    /// `columna` is that of the model; `grupo` the key of the group around a sum.
    GridCeldaAccesible(GridTableView& vista, EParte parte, int columna, const QModelIndex& registro,
                       const QString& grupo)
        : m_vista(vista), m_parte(parte), m_columna(columna), m_registro(registro), m_grupo(grupo)
    {
    }

    /// It will never be valid again.
    void Retira() { m_columna = -1; }

    bool isValid() const override;
    QObject* object() const override { return nullptr; }
    QAccessibleInterface* parent() const override { return table(); }
    QAccessibleInterface* childAt(int, int) const override { return nullptr; }
    // The editor, or the view that is always there.
    QAccessibleInterface* child(int) const override;
    int childCount() const override { return child(0) ? 1 : 0; }
    int indexOfChild(const QAccessibleInterface* hijo) const override { return hijo && hijo == child(0) ? 0 : -1; }
    QString text(QAccessible::Text) const override;
    void setText(QAccessible::Text, const QString&) override {}
    QRect rect() const override;
    QAccessible::Role role() const override
    {
        return m_parte == Titulo ? QAccessible::ColumnHeader : QAccessible::Cell;
    }
    QAccessible::State state() const override;
    void* interface_cast(QAccessible::InterfaceType) override;

    bool isSelected() const override;
    QList<QAccessibleInterface*> columnHeaderCells() const override;
    QList<QAccessibleInterface*> rowHeaderCells() const override { return {}; }
    /// As shown, like the row.
    int columnIndex() const override;
    int rowIndex() const override;
    int columnExtent() const override { return 1; }
    int rowExtent() const override { return 1; }
    QAccessibleInterface* table() const override;

    /// Chooses a record or takes it back; opens or closes a group.
    QStringList actionNames() const override;
    void doAction(const QString& accion) override;
    QStringList keyBindingsForAction(const QString&) const override { return {}; }

private:
    /// -1: a record, or gone.
    int GetGrupo() const;

    GridTableView& m_vista;
    EParte m_parte;
    int m_columna;
    QPersistentModelIndex m_registro;
    QString m_grupo;
    mutable int m_fila = -1; ///< where its group was last
};

} // namespace Qtitan
