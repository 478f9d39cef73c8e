#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The docks of a frame.
class ZCOrdenFisicoDockMarcoModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoDockMarcoModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
