#pragma once

#include "basegui/models/ZCTreeView.h"
#include "basegui/models/ZCVistaArrastrable.h"

/// A tree view that leaves the drag to its owner: it only says that one starts.
class ZCDragTreeView : public ZCVistaArrastrable<ZCTreeView>
{
    Q_OBJECT
public:
    explicit ZCDragTreeView(QWidget* parent = nullptr) : ZCVistaArrastrable(parent) { setDragEnabled(true); }

signals:
    void iniciarDrag(QWidget* widget);

protected:
    void startDrag(Qt::DropActions) override { emit iniciarDrag(this); }
};
