#pragma once

#include "basegui/models/ZCVistaArrastrable.h"

#include <QListView>

/// A list view that leaves the drag to its owner: it only says that one starts.
class ZCDragListView : public ZCVistaArrastrable<QListView>
{
    Q_OBJECT
public:
    explicit ZCDragListView(QWidget* parent = nullptr) : ZCVistaArrastrable(parent) { setDragEnabled(true); }

signals:
    void iniciarDrag(QWidget* widget);

protected:
    void startDrag(Qt::DropActions) override { emit iniciarDrag(this); }
};
