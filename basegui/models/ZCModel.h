#pragma once

#include <QAbstractItemModel>
#include <QStringList>

/// Base of the item models: column titles that subclasses append to, and a flat table over which they only have to
/// answer `rowCount` and `data`.
class ZCModel : public QAbstractItemModel
{
    Q_OBJECT
public:
    explicit ZCModel(QObject* pParent = nullptr);

    int columnCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant headerData(int nSeccion, Qt::Orientation eOrientacion, int nRole = Qt::DisplayRole) const override;
    QModelIndex index(int nRow, int nColumn, const QModelIndex& parent = QModelIndex()) const override;
    QModelIndex parent(const QModelIndex& index) const override;
    using QObject::parent;

    /// What the footer shows below a column.
    virtual QVariant GetPieData(int nColumna, int nRole) const;

protected:
    QStringList m_aszTitulos;
};
