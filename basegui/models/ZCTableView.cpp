/*
 * Left-aligns the column titles and makes rows 8 pixels higher than the font's line at
 * construction.
 */
#include "basegui/models/ZCTableView.h"

#include <QHeaderView>

ZCTableView::ZCTableView(QWidget* parent) : QTableView(parent)
{
    horizontalHeader()->setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    horizontalHeader()->setHighlightSections(false);
    verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 8);
}
