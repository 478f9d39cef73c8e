/*
 * Declares the list of report sections, which adds headers and cell contents to the base model.
 */
#pragma once

#include "devgui/process/ZCOrdenFisicoModel.h"

/// The sections of a report.
class ZCOrdenFisicoSeccionInformeModel : public ZCOrdenFisicoModel
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoSeccionInformeModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role) const override;
};
