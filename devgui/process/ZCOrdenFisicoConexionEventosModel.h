#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The event connections of an object.
class ZCOrdenFisicoConexionEventosModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoConexionEventosModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
