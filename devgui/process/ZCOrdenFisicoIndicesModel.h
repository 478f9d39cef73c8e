#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The indexes of a table.
class ZCOrdenFisicoIndicesModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoIndicesModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
