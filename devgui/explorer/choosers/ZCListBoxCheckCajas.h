#pragma once

#include "basegui/editors/ZCListBoxCheck.h"

class ZCMapCaja;

/// Boxes to be ticked.
class ZCListBoxCheckCajas : public ZCListBoxCheck
{
    Q_OBJECT
public:
    explicit ZCListBoxCheckCajas(QWidget* parent = nullptr) : ZCListBoxCheck(parent) {}

    QListWidgetItem* AddCaja(ZCMapCaja*);
    /// Appends those that are ticked.
    void GetCajasSelect(QList<ZCMapCaja*>&) const;
};
