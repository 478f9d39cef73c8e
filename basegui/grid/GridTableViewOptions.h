/*
 * Keeps the settings of one table as plain fields, which are read directly and written through
 * setters. Each setter goes through Pon(), which stores the value and calls Cambiada() when it
 * differs from the old one. Writing to a field directly changes it without that call.
 */
#pragma once

#include "basegui/grid/GridTypes.h"

#include <QColor>

namespace Qtitan {

class GridTableView;

/// How a grid looks and works. The setters show it at once.
class GridTableViewOptions
{
public:
    explicit GridTableViewOptions(GridTableView& vista) : m_vista(vista) {}

    void setRowAutoHeight(bool v) { Pon(rowAutoHeight, v); }
    void setCellHeight(int v) { Pon(cellHeight, v); }
    /// By rows instead of pixels.
    void setFastScrollEffect(bool v) { Pon(fastScrollEffect, v); }
    /// A colour as decoration of a cell is its background.
    void setModelDecoration(bool v) { Pon(modelDecoration, v); }
    void setGroupsHeader(bool v) { Pon(groupsHeader, v); }
    void setColumnsHeader(bool v) { Pon(columnsHeader, v); }
    /// The columns share the width.
    void setColumnAutoWidth(bool v) { Pon(columnAutoWidth, v); }
    void setGroupRowStyle(int v) { Pon(groupRowStyle, v); }
    void setGroupRowHeight(int v) { Pon(groupRowHeight, v); }
    // The third argument reaches Cambiada() as `sumas`; the two options that decide where sums are
    // shown pass true.
    void setFooterSummaryVisible(bool v) { Pon(footerSummaryVisible, v, true); }
    void setGroupSummaryPlace(int v) { Pon(groupSummaryPlace, v, true); }
    void setGridLines(int v) { Pon(gridLines, v); }
    void setGridLineWidth(int v) { Pon(gridLineWidth, v); }
    void setGridLineColor(const QColor& v) { Pon(gridLineColor, v); }
    void setAlternatingRowColors(bool v) { Pon(alternatingRowColors, v); }
    void setMainMenuDisabled(bool v) { Pon(mainMenuDisabled, v); }
    void setSelectionPolicy(int v) { Pon(selectionPolicy, v); }

    bool rowAutoHeight = false, fastScrollEffect = false, modelDecoration = true;
    bool groupsHeader = false, columnsHeader = true, columnAutoWidth = false;
    bool footerSummaryVisible = false, alternatingRowColors = false, mainMenuDisabled = false;
    // Without a groupRowHeight a group row takes the height of a line, so with cellHeight 30 and
    // groupRowHeight 0 it is 30 high, whatever the font.
    int cellHeight = 0, groupRowHeight = 0; ///< 0: as the font asks
    int groupRowStyle = StripGroupRow, groupSummaryPlace = SummaryHidden;
    int gridLines = LinesBoth, gridLineWidth = 1;
    int selectionPolicy = SelectRows;
    QColor gridLineColor;

private:
    Q_DISABLE_COPY(GridTableViewOptions)
    void Cambiada(bool sumas);
    template<class T, class V>
    void Pon(T& opcion, const V& valor, bool sumas = false)
    {
        // The value is converted before it is compared, so both sides have the type of the field;
        // setting what is already there does not reach Cambiada().
        if (opcion == T(valor))
            return;
        opcion = T(valor);
        Cambiada(sumas);
    }
    GridTableView& m_vista;
};

} // namespace Qtitan
