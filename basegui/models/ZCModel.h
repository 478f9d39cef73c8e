#pragma once

#include <QAbstractItemModel>
#include <QStringList>

/// Base of the item models: column titles that subclasses append to, and a flat table over which they only have to
/// answer `rowCount` and `data`.
class ZCModel : public QAbstractItemModel
{
    Q_OBJECT
public:
    explicit ZCModel(QObject* parent = nullptr);

    int columnCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant headerData(int seccion, Qt::Orientation orientacion, int role = Qt::DisplayRole) const override;
    QModelIndex index(int row, int column, const QModelIndex& parent = QModelIndex()) const override;
    QModelIndex parent(const QModelIndex& index) const override;
    using QObject::parent;

    /// What the footer shows below a column.
    virtual QVariant GetPieData(int columna, int role) const;

protected:
    QStringList m_titulosColumnas;
};
