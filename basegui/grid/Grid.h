#pragma once

#include "basegui/grid/GridTableView.h"

#include <QFrame>

class QIODevice;

namespace Qtitan {

/// An advanced grid: a table with a box for groups above and sums below, and the arrangement that people give it.
class Grid : public QFrame
{
    Q_OBJECT
public:
    explicit Grid(QWidget* padre = nullptr);

    int viewType() const { return m_tipo; }
    /// 1 table, 2 with bands. Another type makes a new root view.
    void setViewType(int tipo);
    GridTableView* rootView() const { return m_vista; }

    // The arrangement: widths, order, fixed sides, sorting, groups, sums and filter of each column, by its name. What a
    // saved one does not know stays as it is, and one that is damaged changes nothing.
    bool saveLayoutToDevice(QIODevice*) const;
    bool loadLayoutFromDevice(QIODevice*);
    bool saveLayoutToFile(const QString& ruta) const;
    bool loadLayoutFromFile(const QString& ruta);

    QSize sizeHint() const override { return {640, 320}; }

private:
    int m_tipo = 0;
    GridTableView* m_vista = nullptr;
};

} // namespace Qtitan
