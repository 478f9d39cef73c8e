#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The indexes by which a locator finds records.
class ZCOrdenFisicoIndicesLocalizadorModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoIndicesLocalizadorModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
