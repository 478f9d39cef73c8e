#pragma once

#include "basegui/models/ZCTreeView.h"

/// A tree of properties that looks like a grid: the value of the current row is open for editing.
class ZCPropertyTreeView : public ZCTreeView
{
    Q_OBJECT
public:
    explicit ZCPropertyTreeView(QWidget* parent = nullptr);

    /// Letters are for the value that is open. Another row would take what is typed next.
    void keyboardSearch(const QString&) override {}

protected:
    void currentChanged(const QModelIndex& current, const QModelIndex& previous) override;
    void drawBranches(QPainter*, const QRect&, const QModelIndex&) const override;
    void mousePressEvent(QMouseEvent*) override;
    void mouseDoubleClickEvent(QMouseEvent*) override;

private:
    void AbrePulsada(const QMouseEvent*);
};
