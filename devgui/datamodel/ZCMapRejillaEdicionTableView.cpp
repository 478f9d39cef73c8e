/*
 * Displays the grid under design and, after each scroll, tells the model which row is now the
 * first in sight, so that the widths move there. On reset it takes the grid from the model through
 * Init first, since the height test below depends on it.
 */
#include "devgui/datamodel/ZCMapRejillaEdicionTableView.h"

#include "core/kinds/Rejilla.h"
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"

#include <QHeaderView>

ZCMapRejillaEdicionTableView::ZCMapRejillaEdicionTableView(QWidget* parent) : ZCMapRejillaTableView(parent)
{
    horizontalHeader()->setSectionsClickable(true);
    horizontalHeader()->setHighlightSections(true);
    setSelectionBehavior(QAbstractItemView::SelectItems);
}

void ZCMapRejillaEdicionTableView::reset()
{
    const auto* rejilla = qobject_cast<const ZCMapRejillaModel*>(model());
    Init(rejilla ? rejilla->GetMapRejilla() : nullptr);
    if (m_mapaRejilla && GetAltoCuerpoRejilla(m_mapaRejilla) == 0) { // as high as the style has them
        verticalHeader()->resetDefaultSectionSize();
        verticalHeader()->setDefaultSectionSize(verticalHeader()->defaultSectionSize());
    }
    setSelectionMode(QAbstractItemView::ExtendedSelection);
    RedimensionaColumnas(false);
    verticalHeader()->reset();
    ZCMapRejillaTableView::reset();
}

void ZCMapRejillaEdicionTableView::scrollContentsBy(int dx, int dy)
{
    ZCMapRejillaTableView::scrollContentsBy(dx, dy);
    auto* rejilla = qobject_cast<ZCMapRejillaEdicionModel*>(model());
    // Probes the last pixel of a full first row: at a height of 20 that is y = 19, so a row
    // scrolled half out gives way to the next. Where no cell lies, the row is -1, and no row shows
    // widths.
    if (rejilla && m_mapaRejilla)
        rejilla->SetFilaAnchoColumnas(indexAt(QPoint(0, GetAltoCuerpoRejilla(m_mapaRejilla) - 1)).row());
}

#include "moc_ZCMapRejillaEdicionTableView.cpp"
