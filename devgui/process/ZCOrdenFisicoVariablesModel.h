#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The local variables of an object.
class ZCOrdenFisicoVariablesModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoVariablesModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
