#pragma once

#include <QTableView>

/// Table view with rows as high as a line of text and titles that stand where the texts below them begin.
class ZCTableView : public QTableView
{
    Q_OBJECT
public:
    explicit ZCTableView(QWidget* parent = nullptr);
};
