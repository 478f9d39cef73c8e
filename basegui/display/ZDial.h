#pragma once

#include <QDial>

/// A knob with its value in the middle.
class ZDial : public QDial
{
    Q_OBJECT
public:
    explicit ZDial(QWidget* parent = nullptr) : QDial(parent) {}

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* event) override;
};
