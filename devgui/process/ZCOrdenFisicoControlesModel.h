#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The controls of a form.
class ZCOrdenFisicoControlesModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoControlesModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
