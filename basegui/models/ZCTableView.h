#pragma once

#include <QTableView>

class ZCTableView : public QTableView
{
    Q_OBJECT
public:
    explicit ZCTableView(QWidget* pParent = nullptr) : QTableView(pParent) {}
};
