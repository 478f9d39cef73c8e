#pragma once

#include <QTreeView>

/// Tree view for large trees: all rows are as high as the first, and the key "*", which opens all that is below a row,
/// comes to an end also where a tree has none. Tab leads from an open cell to the next one of its row.
class ZCTreeView : public QTreeView
{
    Q_OBJECT
public:
    explicit ZCTreeView(QWidget* parent = nullptr) : QTreeView(parent) { setUniformRowHeights(true); }

protected:
    QModelIndex moveCursor(CursorAction, Qt::KeyboardModifiers) override;
    void keyPressEvent(QKeyEvent*) override;
};
