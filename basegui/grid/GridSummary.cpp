/*
 * Answers which columns have a sum in the footer by asking the columns themselves each time. No
 * list is kept here, so a changed column setting shows at once.
 */
#include "basegui/grid/GridSummary.h"

#include "basegui/grid/GridTableView.h"

#include <QCoreApplication>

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
    // n only goes down at columns that have a sum. With sums in columns 1 and 4 and n = 1, column
    // 1 lowers it to 0 and column 4 is returned. Past the last one, or for a negative n, it is -1.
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

QString GridSummary::NombreDe(int tipo)
{
    // The component's own names are English, and translated into Spanish as well.
    const char* nombre = tipo == SummarySum       ? QT_TRANSLATE_NOOP("Qtitan::Grid", "SUM")
                         : tipo == SummaryMinimum ? QT_TRANSLATE_NOOP("Qtitan::Grid", "MIN")
                         : tipo == SummaryMaximum ? QT_TRANSLATE_NOOP("Qtitan::Grid", "MAX")
                         : tipo == SummaryAverage ? QT_TRANSLATE_NOOP("Qtitan::Grid", "AVG")
                                                  : nullptr;
    return nombre ? QCoreApplication::translate("Qtitan::Grid", nombre) : QString();
}

} // namespace Qtitan
