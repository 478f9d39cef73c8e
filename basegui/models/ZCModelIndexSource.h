#pragma once

#include <QModelIndex>

/// The index that stands behind a view's index when proxy models lie between; its `model()` is the source model.
class ZCModelIndexSource : public QModelIndex
{
public:
    explicit ZCModelIndexSource(const QModelIndex& index);
};
