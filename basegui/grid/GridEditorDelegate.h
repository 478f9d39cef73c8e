#pragma once

#include <QStyledItemDelegate>

namespace Qtitan {

class GridTableView;

/// The editors that a grid has of its own: by the column's type, or else by the value.
class GridEditorDelegate : public QStyledItemDelegate
{
    Q_OBJECT
public:
    explicit GridEditorDelegate(GridTableView* vista);

    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    /// Writes nothing that nobody has changed.
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;

private:
    int TipoDe(const QModelIndex&) const;
    QWidget* CreaEleccion(QWidget* padre, int columna) const;
    QWidget* CreaDibujo(QWidget* padre) const;

    GridTableView* m_vista;
};

} // namespace Qtitan
