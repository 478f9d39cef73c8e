#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The fields of a table.
class ZCOrdenFisicoCamposModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoCamposModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
