/*
 * Carries the settings of a grid object and its columns over to a Qtitan grid. The kind of view
 * comes first, since bands and options belong to the view that is then in place. Columns are tied
 * to bands by position, so InitBandasTitan and InitColumnaTitan must see the bands of the object
 * in the same order.
 */
#include "devgui/widgets/AspectoTitanGrid.h"

#include "basegui/grid/Grid.h"
#include "core/kinds/TitanBand.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/model/Marcas.h"

#include <QVector>

using namespace Qtitan;

bool InitVistaTitan(Grid& rejilla, const ZCMapObjeto* objeto)
{
    const int tipo = NumeroBandsTitanGrid(objeto) > 0 ? BandedTableView : TableView;
    // Compared before the type is set, as afterwards the two would always agree.
    const bool nueva = rejilla.viewType() != tipo;
    rejilla.setViewType(tipo);
    return nueva;
}

void InitBandasTitan(Grid& rejilla, const ZCMapObjeto* objeto, const std::function<QString(const ZCMapObjeto*)>& titulo)
{
    // A plain table view has no bands, so the cast gives null and there is nothing to do.
    auto* vista = qobject_cast<GridBandedTableView*>(rejilla.rootView());
    if (!vista)
        return;
    vista->removeBands();
    const QList<ZCMapObjeto*> bandas = GetSubObjetos(objeto, moTitanBand);
    // The position of each band's parent, or -1 for a band at the top or one whose parent is not
    // found.
    QVector<int> madres(bandas.size(), -1);
    QVector<GridTableBand*> nuevas;
    // All bands are added before any is placed under another, because a band may name a parent
    // that comes later in the list.
    for (int i = 0; i < bandas.size(); ++i) {
        const ZCMapObjeto* banda = bandas.at(i);
        nuevas.append(vista->addBand(titulo(banda)));
        nuevas.last()->setWidth(GetAnchoTitanBand(banda));
        nuevas.last()->setTextAlignment(GetAlineamientoTextoTitanBand(banda));
        for (int j = 0; j < bandas.size(); ++j)
            if (bandas.at(j)->GetIdentificador() == GetParentBandTitanBand(banda))
                madres[i] = j;
    }
    for (int i = 0; i < bandas.size(); ++i) {
        int arriba = madres.at(i);
        // Climbs from parent to parent, at most as many steps as there are bands. With parents
        // {-1, 0, 1}, band 2 goes 1, 0, -1 and is placed under band 1. With {1, 0}, band 0 is
        // still at 0 after two steps, which shows a circle.
        for (int pasos = 0; arriba >= 0 && pasos < bandas.size(); ++pasos)
            arriba = madres.at(arriba);
        if (madres.at(i) >= 0 && arriba < 0) // bands that name each other in a circle stay at the top
            nuevas.at(i)->setBandIndex(madres.at(i));
    }
}

// The options are those of the current root view, so they have to be set again when InitVistaTitan
// reports a new one.
void InitOpcionesTitan(Grid& rejilla, const ZCMapObjeto* objeto)
{
    GridTableViewOptions& opciones = *rejilla.rootView()->options();
    opciones.setRowAutoHeight(EsAutoHeightTitanGrid(objeto));
    opciones.setCellHeight(GetAltoCeldillaTitanGrid(objeto));
    opciones.setFastScrollEffect(EsFastScrollEffectTitanGrid(objeto));
    opciones.setModelDecoration(true);
    opciones.setGroupsHeader(TieneGroupsHeaderTitanGrid(objeto));
    opciones.setColumnsHeader(TieneColumnsHeaderTitanGrid(objeto));
    opciones.setGroupRowStyle(GetGroupRowStyleTitanGrid(objeto));
    opciones.setGroupRowHeight(GetGroupRowHeightTitanGrid(objeto));
    opciones.setFooterSummaryVisible(EsFooterSummaryVisibleTitanGrid(objeto));
    opciones.setGroupSummaryPlace(EsGroupSummaryVisibleTitanGrid(objeto) ? SummaryBelowGroup : SummaryHidden);
    opciones.setGridLines(GetGridLineStyleTitanGrid(objeto));
    opciones.setGridLineWidth(GetGridLineWidthTitanGrid(objeto));
    // What every new grid begins with is left to the desktop, or dark ones would have glaring lines.
    const QColor lineas = GetGridLineColorTitanGrid(objeto).getColor();
    // An invalid colour stands for no colour of its own.
    opciones.setGridLineColor(lineas == QColor(Qt::lightGray) ? QColor() : lineas);
    opciones.setAlternatingRowColors(GetAlternatingRowColorsTitanGrid(objeto));
    opciones.setMainMenuDisabled(GetTipoDeMenupopupTitanGrid(objeto) == mpNinguno);
}

void InitColumnaTitan(GridTableColumn& columna, const ZCMapObjeto* objeto)
{
    columna.SetNombre(PrimerNombre(objeto).second.toUtf8());
    columna.setWidth(GetAnchoTitanCol(objeto));
    columna.setTextAlignment(GetAlineamientoTextoTitanCol(objeto));
    columna.setTextElideMode(GetTextElideModeTitanCol(objeto));
    columna.setIconApperance(GetHeaderIconApperanceTitanCol(objeto));
    QIcon icono;
    GetIconoHeaderTitanCol(objeto, icono);
    columna.setIcon(icono);
    // A negative index means that the grid is not grouped by this column.
    if (GetGroupIndexTitanCol(objeto) >= 0)
        columna.setGroupIndex(GetGroupIndexTitanCol(objeto));
    columna.setDefaultGroupSummary(ConvertToQtitanSummaryType(GetGroupSummaryTitanCol(objeto)));
    columna.setFooterSummary(ConvertToQtitanSummaryType(GetFooterSummaryTitanCol(objeto)));
    columna.setFixedKind(GetFixedKindTitanCol(objeto));
    // The column's band is the position of the matching band in the grid object. If none matches,
    // band, row and row span are left untouched.
    const QList<ZCMapObjeto*> bandas = GetSubObjetos(objeto->GetObjetoPadre(), moTitanBand);
    for (int i = 0; i < bandas.size(); ++i)
        if (bandas.at(i)->GetIdentificador() == GetParentBandTitanCol(objeto)) {
            columna.setBandIndex(i);
            columna.setRowIndex(GetRowIndexTitanCol(objeto));
            // A column takes up at least one row, so a stored span of 0 becomes 1.
            columna.setRowSpan(qMax(1, GetRowSpanTitanCol(objeto)));
        }
}

// The editor type must have been chosen before: both the test for a check box and the repository
// depend on it. Check boxes keep their own activation policy, but automatic selection is set for
// them too.
void InitActivacionTitan(GridTableColumn& columna, const ZCMapObjeto* objeto)
{
    constexpr int siempre = EatingKeyEvents - 1; // whatever somebody does in the cell
    if (columna.editorType() != EditorCheckBox)
        columna.editorRepository()->setEditorActivationPolicy(
            GetEditorAlwaysShowTitanCol(objeto) ? siempre : GetEditorFocusPolicyTitanCol(objeto));
    columna.editorRepository()->setAutoSelect(GetEditorAutoSelectTitanCol(objeto));
}
