#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The controls of a section of a report.
class ZCOrdenFisicoControlInformeModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoControlInformeModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
