#pragma once

#include "basegui/models/ZCTableView.h"
#include "basegui/models/ZCVistaArrastrable.h"

/// A table view that leaves the drag to its owner: it only says that one starts.
class ZCDragTableView : public ZCVistaArrastrable<ZCTableView>
{
    Q_OBJECT
public:
    explicit ZCDragTableView(QWidget* parent = nullptr) : ZCVistaArrastrable(parent) { setDragEnabled(true); }

signals:
    void iniciarDrag(QWidget* widget);

protected:
    void startDrag(Qt::DropActions) override { emit iniciarDrag(this); }
};
