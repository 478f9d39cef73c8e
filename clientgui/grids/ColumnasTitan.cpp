#include "clientgui/grids/ColumnasTitan.h"

#include "basegui/grid/Grid.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanBand.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"

#include <QLocale>

using namespace Qtitan;

void InitBandsTitan(Grid& rejilla, const ZCMapObjeto* objeto, ZCProcesadorListaClient& lista)
{
    auto* vista = qobject_cast<GridBandedTableView*>(rejilla.rootView());
    QHash<ZCIdentificadorPrimario, GridTableBand*> bandas;
    for (const ZCMapObjeto* banda : GetSubObjetos(objeto, moTitanBand)) {
        const ZCFormula& titulo = GetContenidoTitanBand(banda);
        GridTableBand* nueva =
            vista->addBand(titulo.isEmpty() ? banda->GetNombre() : lista.CalcularFormula(titulo).GetTexto());
        nueva->setWidth(GetAnchoTitanBand(banda));
        nueva->setTextAlignment(GetAlineamientoTextoTitanBand(banda));
        bandas.insert(banda->GetIdentificador(), nueva);
    }
    for (const ZCMapObjeto* banda : GetSubObjetos(objeto, moTitanBand))
        if (const GridTableBand* madre = bandas.value(GetParentBandTitanBand(banda)))
            bandas.value(banda->GetIdentificador())->setBandIndex(madre->index());
}

void InitOpcionesTitan(Grid& rejilla, const ZCMapObjeto* objeto)
{
    GridTableViewOptions& opciones = *rejilla.rootView()->options();
    opciones.setRowAutoHeight(EsAutoHeightTitanGrid(objeto));
    if (GetAltoCeldillaTitanGrid(objeto) > 0)
        opciones.setCellHeight(GetAltoCeldillaTitanGrid(objeto));
    opciones.setFastScrollEffect(EsFastScrollEffectTitanGrid(objeto));
    opciones.setModelDecoration(true);
    opciones.setGroupsHeader(TieneGroupsHeaderTitanGrid(objeto));
    opciones.setColumnsHeader(TieneColumnsHeaderTitanGrid(objeto));
    opciones.setGroupRowStyle(GetGroupRowStyleTitanGrid(objeto));
    if (GetGroupRowHeightTitanGrid(objeto) > 0)
        opciones.setGroupRowHeight(GetGroupRowHeightTitanGrid(objeto));
    opciones.setFooterSummaryVisible(EsFooterSummaryVisibleTitanGrid(objeto));
    opciones.setGroupSummaryPlace(EsGroupSummaryVisibleTitanGrid(objeto) ? SummaryBelowGroup : SummaryHidden);
    opciones.setGridLines(GetGridLineStyleTitanGrid(objeto));
    opciones.setGridLineWidth(GetGridLineWidthTitanGrid(objeto));
    opciones.setGridLineColor(GetGridLineColorTitanGrid(objeto).getColor());
    opciones.setAlternatingRowColors(GetAlternatingRowColorsTitanGrid(objeto));
    opciones.setMainMenuDisabled(GetTipoDeMenupopupTitanGrid(objeto) == mpNinguno);
    opciones.setColumnAutoWidth(EsAutoWidthTitanGrid(objeto));
}

void InitColumnasTitan(Grid& rejilla, const ZCMapObjeto* objeto, ZCPVControlTitanGrid& control)
{
    constexpr int siempre = EatingKeyEvents - 1; // whatever somebody does in the cell
    GridTableView& vista = *rejilla.rootView();
    const QList<ZCMapObjeto*> bandas = GetSubObjetos(objeto, moTitanBand);
    for (int i = 0; i < NumeroColumnasTitanGrid(objeto); ++i) {
        const ZCMapObjeto* suya = GetColumnaTitanGrid(objeto, i);
        GridTableColumn* columna = vista.getColumn(i);
        if (!columna)
            break;
        columna->SetNombre(suya->GetIdentificador().GetTexto().toUtf8());
        columna->setWidth(GetAnchoTitanCol(suya));
        columna->setTextAlignment(GetAlineamientoTextoTitanCol(suya));
        columna->setTextElideMode(GetTextElideModeTitanCol(suya));
        columna->setIconApperance(GetHeaderIconApperanceTitanCol(suya));
        QIcon icono;
        GetIconoHeaderTitanCol(suya, icono);
        columna->setIcon(icono);
        if (GetGroupIndexTitanCol(suya) >= 0)
            columna->setGroupIndex(GetGroupIndexTitanCol(suya));
        columna->setDefaultGroupSummary(ConvertToQtitanSummaryType(GetGroupSummaryTitanCol(suya)));
        columna->setFooterSummary(ConvertToQtitanSummaryType(GetFooterSummaryTitanCol(suya)));
        columna->setFixedKind(GetFixedKindTitanCol(suya));
        if (InitEditorColumnaTitan(columna, suya, control)) {
            if (columna->editorType() != EditorCheckBox)
                columna->editorRepository()->setEditorActivationPolicy(
                    GetEditorAlwaysShowTitanCol(suya) ? siempre : GetEditorFocusPolicyTitanCol(suya));
            columna->editorRepository()->setAutoSelect(GetEditorAutoSelectTitanCol(suya));
        }
        for (int b = 0; b < bandas.size(); ++b)
            if (bandas.at(b)->GetIdentificador() == GetParentBandTitanCol(suya)) {
                columna->setBandIndex(b);
                columna->setRowIndex(GetRowIndexTitanCol(suya));
                columna->setRowSpan(GetRowSpanTitanCol(suya));
            }
    }
}

void TextoSumaTitan(SummaryTextEventArgs& suma, const ZCMapObjeto* rejilla, const ZCMapObjeto* tabla)
{
    const ZCMapObjeto* columna = GetColumnaTitanGrid(rejilla, suma.column());
    int final = 0;
    const ZCMapObjeto* campo = columna ? GetCampoFormula(GetContenidoCuerpoTitanCol(columna), tabla, final) : nullptr;
    const EMITipoCampo tipo = campo ? GetTipoCampo(campo) : tcObjeto;
    if (final || (tipo != tcNumerico && tipo != tcBooleano && tipo != tcFormulaNumerica) || !suma.value().isValid())
        return;
    const QString valor = QLocale().toString(suma.value().toDouble(), 'f', GetDecimalesCampo(campo));
    const QString nombre = GridSummary::NombreDe(suma.type());
    if (!nombre.isEmpty())
        suma.setText(nombre + '=' + valor);
    else if (suma.type() == SummaryCount)
        suma.setText(valor);
}
