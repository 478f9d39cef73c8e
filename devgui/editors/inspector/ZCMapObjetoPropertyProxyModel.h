#pragma once

#include <QSortFilterProxyModel>

/// Leaves out the properties that do not apply to their object now.
class ZCMapObjetoPropertyProxyModel : public QSortFilterProxyModel
{
    Q_OBJECT
public:
    explicit ZCMapObjetoPropertyProxyModel(QObject* parent = nullptr) : QSortFilterProxyModel(parent) {}

protected:
    bool filterAcceptsRow(int row, const QModelIndex& padre) const override;
};
