#pragma once

#include <QLineEdit>

/// Editor of one line of text.
class ZLineEdit : public QLineEdit
{
    Q_OBJECT
public:
    explicit ZLineEdit(QWidget* parent = nullptr) : QLineEdit(parent) {}
};
