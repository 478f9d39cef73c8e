#pragma once

#include "basegui/models/ZCTreeModel.h"

/// The data sessions of the program with their record caches, and what these hold. The sessions outlive it.
class ZCCachesRegistrosModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCCachesRegistrosModel(QObject* padre = nullptr);

    QVariant data(const QModelIndex&, int papel) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { nodoSucursal, nodoCache };
};
