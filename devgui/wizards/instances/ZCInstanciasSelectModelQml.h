#pragma once

#include "devgui/wizards/instances/ZCInstanciasSelectModel.h"

/// The same for a page, which loads the logos by their address (see ZCInstanciaImageProvider).
class ZCInstanciasSelectModelQml : public ZCInstanciasSelectModel
{
public:
    using ZCInstanciasSelectModel::ZCInstanciasSelectModel;

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
};
