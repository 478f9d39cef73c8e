#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// What can be dropped onto a view.
class ZCOrdenFisicoDropModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoDropModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
