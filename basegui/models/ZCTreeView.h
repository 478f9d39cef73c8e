#pragma once

#include <QTreeView>

/// Tree view for large trees: all rows are as high as the first.
class ZCTreeView : public QTreeView
{
    Q_OBJECT
public:
    explicit ZCTreeView(QWidget* parent = nullptr) : QTreeView(parent) { setUniformRowHeights(true); }
};
