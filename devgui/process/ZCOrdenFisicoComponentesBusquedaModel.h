#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The components of a search.
class ZCOrdenFisicoComponentesBusquedaModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoComponentesBusquedaModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
