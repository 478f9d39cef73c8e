/*
 * Answers a view from a tree of items whose children are loaded on demand. Both `index` and
 * `rowCount` have a node loaded before they look at its children, while `parent` goes back through
 * the item's own pointer. The model owns the root, and through it the whole tree.
 */
#include "basegui/models/ZCTreeModel.h"

ZCTreeModel::ZCTreeModel(QObject* parent) : ZCModel(parent), m_raizArbol(new ZCTreeItem) {}

ZCTreeModel::~ZCTreeModel() { delete m_raizArbol; }

ZCTreeItem* ZCTreeModel::GetItem(const QModelIndex& index) const
{
    return index.isValid() ? static_cast<ZCTreeItem*>(index.internalPointer()) : m_raizArbol;
}

QModelIndex ZCTreeModel::GetIndex(const ZCTreeItem* item, int column) const
{
    if (!item || !item->GetParent())
        return QModelIndex();
    return createIndex(item->GetRow(), column, const_cast<ZCTreeItem*>(item));
}

void ZCTreeModel::AseguraCargado(ZCTreeItem* item) const
{
    if (item->GetCargado())
        return;
    // Marked first, so that a loader that asks the model for the same node does not start over.
    item->SetCargado(true);
    CargarNodo(item);
    // Set again because a loader that calls `DeleteAllChilds` clears the mark.
    item->SetCargado(true);
}

QModelIndex ZCTreeModel::index(int row, int column, const QModelIndex& parent) const
{
    ZCTreeItem* padre = GetItem(parent);
    AseguraCargado(padre);
    ZCTreeItem* item = padre->GetChildAt(row);
    return item && column >= 0 && column < columnCount(parent) ? createIndex(row, column, item) : QModelIndex();
}

QModelIndex ZCTreeModel::parent(const QModelIndex& index) const
{
    return index.isValid() ? GetIndex(GetItem(index)->GetParent()) : QModelIndex();
}

int ZCTreeModel::rowCount(const QModelIndex& parent) const
{
    // Only column 0 has children; an invalid parent has column -1 and passes.
    if (parent.column() > 0)
        return 0;
    ZCTreeItem* item = GetItem(parent);
    AseguraCargado(item);
    return item->GetNumChilds();
}
