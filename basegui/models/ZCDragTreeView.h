#pragma once

#include "basegui/models/ZCTreeView.h"

/// A tree view that leaves the drag to its owner: it only says that one starts.
class ZCDragTreeView : public ZCTreeView
{
    Q_OBJECT
public:
    explicit ZCDragTreeView(QWidget* parent = nullptr) : ZCTreeView(parent) { setDragEnabled(true); }

signals:
    void iniciarDrag(QWidget* widget);

protected:
    void startDrag(Qt::DropActions) override { emit iniciarDrag(this); }
};
