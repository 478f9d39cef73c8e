#include "basegui/grid/GridSummary.h"

#include "basegui/grid/GridTableView.h"

namespace Qtitan {

int GridSummary::footerSettingsCount() const
{
    int n = 0;
    for (int i = 0; const GridTableColumn* columna = m_vista.getColumn(i); ++i)
        n += columna->footerSummary() != SummaryNone;
    return n;
}

int GridSummary::footerSetting(int n) const
{
    for (int i = 0; const GridTableColumn* columna = m_vista.getColumn(i); ++i)
        if (columna->footerSummary() != SummaryNone && n-- == 0)
            return i;
    return -1;
}

void GridSummary::removeForDataBinding(int column)
{
    if (GridTableColumn* suya = m_vista.getColumn(column)) {
        suya->setFooterSummary(SummaryNone);
        suya->setDefaultGroupSummary(SummaryNone);
    }
}

} // namespace Qtitan
