#pragma once

#include "basegui/models/ZCTreeModel.h"

/// The variables that the system sets for every formula. A row's edit value is its number in ZCCalculador.
class ZCVariablesSistemaModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCVariablesSistemaModel(QObject* parent);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;
};
