#include "basegui/models/ZCTreeModel.h"

ZCTreeModel::ZCTreeModel(QObject* pParent) : ZCModel(pParent), m_pRoot(new ZCTreeItem) {}

ZCTreeModel::~ZCTreeModel() { delete m_pRoot; }

ZCTreeItem* ZCTreeModel::GetItem(const QModelIndex& index) const
{
    return index.isValid() ? static_cast<ZCTreeItem*>(index.internalPointer()) : m_pRoot;
}

QModelIndex ZCTreeModel::GetIndex(const ZCTreeItem* pItem, int nColumn) const
{
    if (!pItem || !pItem->GetParent())
        return QModelIndex();
    return createIndex(pItem->GetRow(), nColumn, const_cast<ZCTreeItem*>(pItem));
}

void ZCTreeModel::AseguraCargado(ZCTreeItem* pItem) const
{
    if (pItem->GetCargado())
        return;
    // Marked first, so that a loader that asks the model for the same node does not start over.
    pItem->SetCargado(true);
    CargarNodo(pItem);
    pItem->SetCargado(true);
}

QModelIndex ZCTreeModel::index(int nRow, int nColumn, const QModelIndex& parent) const
{
    ZCTreeItem* pParent = GetItem(parent);
    AseguraCargado(pParent);
    ZCTreeItem* pItem = pParent->GetChildAt(nRow);
    return pItem && nColumn >= 0 && nColumn < columnCount(parent) ? createIndex(nRow, nColumn, pItem) : QModelIndex();
}

QModelIndex ZCTreeModel::parent(const QModelIndex& index) const
{
    return index.isValid() ? GetIndex(GetItem(index)->GetParent()) : QModelIndex();
}

int ZCTreeModel::rowCount(const QModelIndex& parent) const
{
    if (parent.column() > 0)
        return 0;
    ZCTreeItem* pItem = GetItem(parent);
    AseguraCargado(pItem);
    return pItem->GetNumChilds();
}
