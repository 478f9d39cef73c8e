#pragma once

#include <QSortFilterProxyModel>

/// Of the columns of a ZCMapInstruccionesModel the line and its breakpoint.
class ZCMapInstruccionesProxyModel : public QSortFilterProxyModel
{
public:
    using QSortFilterProxyModel::QSortFilterProxyModel;

protected:
    bool filterAcceptsColumn(int sourceColumn, const QModelIndex&) const override { return (sourceColumn & ~8) == 0; }
};
