/*
 * Follows an index through stacked proxies until its model is not a proxy; an invalid index stays
 * invalid.
 */
#include "basegui/models/ZCModelIndexSource.h"

#include <QAbstractProxyModel>

namespace {
QModelIndex Fuente(QModelIndex index)
{
    while (const auto* proxy = qobject_cast<const QAbstractProxyModel*>(index.model()))
        index = proxy->mapToSource(index);
    return index;
}
} // namespace

ZCModelIndexSource::ZCModelIndexSource(const QModelIndex& index) : QModelIndex(Fuente(index)) {}
