#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The entries of a menu or toolbar, each by what it launches.
class ZCOrdenFisicoLanzadoresActionModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoLanzadoresActionModel(QObject* parent = nullptr);

    /// Under Qt::UserRole the entry's own identifier.
    QVariant data(const QModelIndex&, int role) const override;
};
