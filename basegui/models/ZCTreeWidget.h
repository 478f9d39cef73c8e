/*
 * Takes all rows as equally high, which spares measuring each one.
 */
#pragma once

#include <QTreeWidget>

class ZCTreeWidget : public QTreeWidget
{
    Q_OBJECT
public:
    explicit ZCTreeWidget(QWidget* parent = nullptr) : QTreeWidget(parent) { setUniformRowHeights(true); }
};
