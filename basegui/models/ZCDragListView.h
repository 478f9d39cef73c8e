#pragma once

#include <QListView>

/// A list view that leaves the drag to its owner: it only says that one starts.
class ZCDragListView : public QListView
{
    Q_OBJECT
public:
    explicit ZCDragListView(QWidget* pParent = nullptr) : QListView(pParent) { setDragEnabled(true); }

signals:
    void iniciarDrag(QWidget* pWidget);

protected:
    void startDrag(Qt::DropActions) override { emit iniciarDrag(this); }
};
