#pragma once

#include "basegui/grid/GridCeldaAccesible.h"

#include <QAccessibleWidget>
#include <QHash>

namespace Qtitan {

/// A grid as a screen reader finds it: one table, whichever columns are fixed. Rows and columns are those that are
/// shown, in their order; groups and their sums are rows, and the footer is the last one. Only what a reader asks for
/// is read, and nothing exists before it asks.
class GridAccesible : public QAccessibleWidget, public QAccessibleTableInterface
{
public:
    /// Readers find every grid from now on.
    static void Instala();

    explicit GridAccesible(GridTableView& vista);
    ~GridAccesible() override;

    /// Tells what has changed since the last time.
    void Avisa();
    /// The current cell is told again: the keyboard has been elsewhere.
    void OlvidaLoDicho() { m_dicho = {}; }
    /// Null without one.
    GridCeldaAccesible* GetActual() const;
    GridCeldaAccesible* GetTitulo(int columnaDelModelo) const;

    void* interface_cast(QAccessible::InterfaceType) override;
    /// The titles, then the rows.
    int childCount() const override { return (rowCount() + 1) * columnCount(); }
    QAccessibleInterface* child(int) const override;
    int indexOfChild(const QAccessibleInterface*) const override;
    QAccessibleInterface* childAt(int x, int y) const override;
    QAccessibleInterface* focusChild() const override;

    int rowCount() const override;
    int columnCount() const override;
    /// Outside the table one that is not valid: Qt uses the answer unseen.
    QAccessibleInterface* cellAt(int fila, int columna) const override;
    QAccessibleInterface* caption() const override { return nullptr; }
    QAccessibleInterface* summary() const override { return nullptr; }
    QString columnDescription(int columna) const override;
    QString rowDescription(int) const override { return {}; }
    QList<QAccessibleInterface*> selectedCells() const override;
    int selectedCellCount() const override { return selectedCells().size(); }
    QList<int> selectedRows() const override;
    int selectedRowCount() const override { return selectedRows().size(); }
    QList<int> selectedColumns() const override { return {}; }
    int selectedColumnCount() const override { return 0; }
    bool isRowSelected(int fila) const override;
    bool isColumnSelected(int) const override { return false; }
    bool selectRow(int fila) override;
    bool unselectRow(int fila) override;
    bool selectColumn(int) override { return false; }
    bool unselectColumn(int) override { return false; }
    void modelChange(QAccessibleTableModelChangeEvent*) override;

private:
    GridCeldaAccesible* GetCelda(GridCeldaAccesible::EParte, int columna, const QModelIndex& registro = {},
                                 const QString& grupo = {}) const;
    /// Another one in its place.
    void Retira(GridCeldaAccesible&);
    bool EsRegistro(int fila) const;

    GridTableView& m_vista;
    mutable QHash<QPersistentModelIndex, QAccessible::Id> m_registros;
    mutable QHash<QString, QAccessible::Id> m_otras;
    QVector<QAccessible::Id> m_retiradas;
    /// Of the current cell, when it was told last.
    struct Dicho
    {
        QAccessible::Id celda = 0;
        QString texto;
        QAccessible::State estado;
    } m_dicho;
};

} // namespace Qtitan
