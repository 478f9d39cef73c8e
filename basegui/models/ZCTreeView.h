#pragma once

#include <QTreeView>

/// Tree view for large trees: all rows are as high as the first, and the key "*", which opens all that is below a row,
/// comes to an end also where a tree has none.
class ZCTreeView : public QTreeView
{
    Q_OBJECT
public:
    explicit ZCTreeView(QWidget* parent = nullptr) : QTreeView(parent) { setUniformRowHeights(true); }

protected:
    void keyPressEvent(QKeyEvent*) override;
};
