#pragma once

#include <QListView>

/// A list view that leaves the drag to its owner: it only says that one starts.
class ZCDragListView : public QListView
{
    Q_OBJECT
public:
    explicit ZCDragListView(QWidget* parent = nullptr) : QListView(parent) { setDragEnabled(true); }

signals:
    void iniciarDrag(QWidget* widget);

protected:
    void startDrag(Qt::DropActions) override { emit iniciarDrag(this); }
};
