#pragma once

#include <QTreeWidget>

class ZCTreeWidget : public QTreeWidget
{
    Q_OBJECT
public:
    explicit ZCTreeWidget(QWidget* pParent = nullptr) : QTreeWidget(pParent) { setUniformRowHeights(true); }
};
