/*
 * Behaves just as `QProgressBar` does, under a type of its own.
 */
#pragma once

#include <QProgressBar>

/// A progress bar.
class ZProgressBar : public QProgressBar
{
    Q_OBJECT
public:
    explicit ZProgressBar(QWidget* parent = nullptr) : QProgressBar(parent) {}
};
