/*
 * Behaves just as `QSlider` does, under a type of its own.
 */
#pragma once

#include <QSlider>

/// A slider.
class ZSlider : public QSlider
{
    Q_OBJECT
public:
    explicit ZSlider(QWidget* parent = nullptr) : QSlider(parent) {}
};
