/*
 * Holds the rules of the advanced grid and builds one from a plain grid. New grids get their
 * starting values here, and small predicates decide which properties show and which children may
 * be added. The conversion copies the settings of the grid first, then makes one new column for
 * each old one and fills it in. Columns and bands share one helper that finds their place in the
 * parent.
 */
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/model/ZCMapObjDeTabla.h"

void OnInitTitanGrid(ZCMapObjeto* o)
{
    // Both header rows start visible and columns fill the width, so an untouched grid is usable at
    // once.
    SetGroupsHeaderTitanGrid(o, true);
    SetColumnsHeaderTitanGrid(o, true);
    SetAutoWidthTitanGrid(o, true);
    SetGridLineStyleTitanGrid(o, 1); // "Ambas"
    SetGridLineWidthTitanGrid(o, 1);
    SetGridLineColorTitanGrid(o, QColor(Qt::lightGray));
    SetTipoDeMenupopupTitanGrid(o, mpPorDefecto);
}

bool IsVisiblePropiedadTitanGrid(int i, ZCMapObjeto* o)
{
    // The automatic height is hidden whatever the list rule says; for other properties that rule
    // decides alone.
    return i != TitanGrid_AutoAltura && IsVisiblePropiedadLista(i, o);
}

bool IsEnableAltaTipoSubObjetoTitanGrid(const ZCMapObjeto*, EMITipoMapObjeto kind) { return kind != moDrop; }

// The position is that among the children of the parent, as LocalizaObjeto counts them. An object
// without a parent gives -1, so callers must test for it before using the result as an index.
static int GetPosicionEnRejilla(const ZCMapObjeto* o)
{
    const ZCMapObjeto* rejilla = o->GetObjetoPadre();
    return rejilla ? rejilla->LocalizaObjeto(o) : -1;
}

int GetNumeroColumnaTitanGrid(const ZCMapObjeto* columna) { return GetPosicionEnRejilla(columna); }
int GetNumeroBandTitanGrid(const ZCMapObjeto* banda) { return GetPosicionEnRejilla(banda); }

// Fills a column that the caller has already created inside the new grid. Body font and colour are
// carried over; a setting not named here stays as NewObjeto left it.
static void ConvertColumna(const ZCMapObjeto* columna, ZCMapObjeto* nueva)
{
    nueva->SetIdentificadorOnly(columna->GetIdentificador(), true);
    nueva->SetNombres(columna->GetNombres());
    SetAnchoTitanCol(nueva, GetAnchoColumna(columna));
    // The one alignment of an advanced column is that of the header.
    SetAlineamientoTextoHorizontalTitanCol(nueva, GetAlineamientoHorizontalTextoCabecera(columna));
    SetAlineamientoTextoVerticalTitanCol(nueva, GetAlineamientoVerticalTextoCabecera(columna));
    SetContenidoHeaderTitanCol(nueva, GetContenidoCabeceraColumna(columna));
    SetContenidoCuerpoTitanCol(nueva, GetContenidoCuerpoColumna(columna));
    SetFuenteCuerpoTitanCol(nueva, GetFuenteCuerpoColumna(columna));
    SetColorTextoCuerpoTitanCol(nueva, GetColorCuerpoColumna(columna));
    // Style conditions are children, not properties, so each needs a new object in the new column
    // before its contents can be copied.
    for (const ZCMapObjeto* condicion : GetSubObjetos(columna, moCondicionEstilo))
        nueva->NewObjeto(moCondicionEstilo)->SetIgualA_Especial(*condicion);
}

// The new object must already exist and be a ZCMapObjDeTabla, because the cast below is static and
// checks nothing. The old grid is only read, so it remains as it was.
void ConvertMapRegillaToTitanGrid(const ZCMapObjeto* rejilla, ZCMapObjeto* nueva)
{
    nueva->SetIdentificadorOnly(rejilla->GetIdentificador(), true); // nobody refers to it yet
    nueva->SetNombres(rejilla->GetNombres());
    static_cast<ZCMapObjDeTabla*>(nueva)->SetIdTabla(GetIdTablaAsociada(rejilla));
    // The height of the old body becomes the height of a cell here.
    SetAltoCeldillaTitanGrid(nueva, GetAltoCuerpoRejilla(rejilla));
    SetFormularioAltaTitanGrid(nueva, GetFormularioAltaRejilla(rejilla));
    SetFormularioModificacionTitanGrid(nueva, GetFormularioModificacionRejilla(rejilla));
    SetFormularioBajaTitanGrid(nueva, GetFormularioBajaRejilla(rejilla));
    SetInformePorDefectoTitanGrid(nueva, GetInformePorDefectoRejilla(rejilla));
    SetTipoDeMenupopupTitanGrid(nueva, GetTipoDeMenupopupRejilla(rejilla));
    SetMenupopupTitanGrid(nueva, GetMenupopupRejilla(rejilla));
    SetToolbarTitanGrid(nueva, GetToolbarRejilla(rejilla));
    SetPosicionToolbarTitanGrid(nueva, GetPosicionToolbarRejilla(rejilla));
    SetFooterSummaryVisibleTitanGrid(nueva, EsPieActivoRejilla(rejilla));
    // Children of kind moColumna are the only ones converted, in the order in which GetSubObjetos
    // gives them.
    for (const ZCMapObjeto* columna : GetSubObjetos(rejilla, moColumna))
        ConvertColumna(columna, nueva->NewObjeto(moTitanCol));
}
