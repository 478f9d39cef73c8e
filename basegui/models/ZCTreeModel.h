#pragma once

#include "basegui/models/ZCModel.h"
#include "basegui/models/ZCTreeItem.h"

/// Tree model over `ZCTreeItem`s below a root that no index stands for. An index's internal pointer is its item. A
/// node's children are made by `CargarNodo` when they are first asked for.
class ZCTreeModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCTreeModel(QObject* parent = nullptr);
    ~ZCTreeModel() override;

    QModelIndex index(int row, int column, const QModelIndex& parent = QModelIndex()) const override;
    QModelIndex parent(const QModelIndex& index) const override;
    using QObject::parent;
    int rowCount(const QModelIndex& parent = QModelIndex()) const override;

    ZCTreeItem* GetRoot() const { return m_raizArbol; }
    /// The root for an invalid index.
    ZCTreeItem* GetItem(const QModelIndex& index) const;
    /// Invalid for the root.
    QModelIndex GetIndex(const ZCTreeItem* item, int column = 0) const;

protected:
    /// Appends the children of a node. Called once for each node, until the node's loaded mark is cleared again.
    virtual void CargarNodo(ZCTreeItem* item) const = 0;

    ZCTreeItem* m_raizArbol;

private:
    void AseguraCargado(ZCTreeItem* item) const;
};
