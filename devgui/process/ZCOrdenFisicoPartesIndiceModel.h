/*
 * Declares a list with a fixed set of columns, filled from the base model's parts.
 */
#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The parts of an index.
class ZCOrdenFisicoPartesIndiceModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoPartesIndiceModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
