#include "basegui/models/ZCTableView.h"

#include <QHeaderView>

ZCTableView::ZCTableView(QWidget* pParent) : QTableView(pParent)
{
    horizontalHeader()->setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    horizontalHeader()->setHighlightSections(false);
    verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 8);
}
