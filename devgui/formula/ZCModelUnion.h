#pragma once

#include <QAbstractItemModel>
#include <QList>

/// The top rows of several models, one after the other, in one column. The models belong to others.
class ZCModelUnion : public QAbstractItemModel
{
    Q_OBJECT
public:
    explicit ZCModelUnion(QObject* parent) : QAbstractItemModel(parent) {}

    void AddModel(QAbstractItemModel* modelo);
    /// The model that a row comes from, and its index there; null, and `indice` as it was, beyond the last one.
    QAbstractItemModel* GetModelIndex(int row, int column, QModelIndex& indice) const;

    QModelIndex index(int row, int column, const QModelIndex& parent = QModelIndex()) const override;
    QModelIndex parent(const QModelIndex&) const override { return {}; }
    using QObject::parent;
    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    int columnCount(const QModelIndex& = QModelIndex()) const override { return 1; }
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

private:
    QList<QAbstractItemModel*> m_modelos;
};
