/*
 * Gives typed access to the properties of an advanced grid and to the columns and bands it
 * contains. The grid is a generic ZCMapObjeto, so these free functions take the object and pick a
 * property by its TitanGrid_ index, casting between the stored width and the type the caller sees.
 * Columns and bands are not properties but subobjects, reached by position or by identifier
 * through the same object. The functions at the end are the callbacks that the kind's ZCMapInfo
 * record points to.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCMapObjeto.h"

// A grid with groups, bands, summaries and fixed columns.

enum EMIGroupRowStyleTitanGrid : int { grpEstandar = 0, grpOffice11 };
// Indexed by EMIGroupRowStyleTitanGrid, so its entries must keep the order of that enum.
extern const ZCNombresEnum _apszMOTitanGridGroupRowStyle;

// No enum accompanies these names; GetGridLineStyleTitanGrid returns the position in the list, for
// example 2 for Horizontal.
extern const ZCNombresEnum _apszMOTitanGridGridLineStyle;

// clang-format off
/// The properties, by index.
enum : int {
    // The order must be the same as in _aMapPropiedadesTitanGrid: TitanGrid_AltoCeldas is 4 and
    // its row is the fifth. Because stored objects follow that layout, moving an enumerator
    // affects existing data as well as the accessors.
    TitanGrid_CabeceraGrupos, TitanGrid_CabeceraColumnas, TitanGrid_AutoAnchura, TitanGrid_AutoAltura,
    TitanGrid_AltoCeldas, TitanGrid_FastScroll, TitanGrid_EstiloGrupos, TitanGrid_AltoGrupos,
    TitanGrid_PieRejillaVisible, TitanGrid_PieGrupoVisible, TitanGrid_EstiloLineasRejilla,
    TitanGrid_GrosorLineasRejilla, TitanGrid_ColorLineasRejilla, TitanGrid_AlternarColoresLineasDatos,
    // The three forms are total references whose rows name no kind, while the report is a plain
    // reference limited to moInforme. That is why their accessors use ZCIdentificadorTotal and
    // ZCIdentificadorRef respectively.
    TitanGrid_FormularioAlta, TitanGrid_FormularioModificacion, TitanGrid_FormularioBaja, TitanGrid_InformePorDefecto,
    TitanGrid_TipoMenuContexto, TitanGrid_MenuContexto, TitanGrid_Toolbar, TitanGrid_PosicionToolbar,
    TitanGrid_TimerMilisegundos,
    // Evaluates to 23, the number of properties, and must remain the last enumerator because the
    // ZCMapInfo record uses it as the size of the table.
    TitanGrid_NumeroPropiedades
};

// The accessors expect o to be a grid: the index means something else on another kind, where 0 is,
// for instance, the width of a column.
inline bool TieneGroupsHeaderTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanGrid_CabeceraGrupos); }
inline bool SetGroupsHeaderTitanGrid(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanGrid_CabeceraGrupos, v); }
inline bool TieneColumnsHeaderTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanGrid_CabeceraColumnas); }
inline bool SetColumnsHeaderTitanGrid(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanGrid_CabeceraColumnas, v); }
inline bool EsAutoWidthTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanGrid_AutoAnchura); }
inline bool SetAutoWidthTitanGrid(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanGrid_AutoAnchura, v); }
inline bool EsAutoHeightTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanGrid_AutoAltura); }
inline bool SetAutoHeightTitanGrid(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanGrid_AutoAltura, v); }
inline int GetAltoCeldillaTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<quint16>(TitanGrid_AltoCeldas); }
// Heights and line widths are cut to 16 bits, so keep them between 0 and 65535; 65536 would be
// stored as 0.
inline bool SetAltoCeldillaTitanGrid(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanGrid_AltoCeldas, quint16(v)); }
inline bool EsFastScrollEffectTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanGrid_FastScroll); }
inline bool SetFastScrollEffectTitanGrid(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanGrid_FastScroll, v); }
// The stored qint8 is cast to the enum without a range check, so a number outside the list comes
// back as it is.
inline EMIGroupRowStyleTitanGrid GetGroupRowStyleTitanGrid(const ZCMapObjeto* o) { return EMIGroupRowStyleTitanGrid(o->Propiedad<qint8>(TitanGrid_EstiloGrupos)); }
inline bool SetGroupRowStyleTitanGrid(ZCMapObjeto* o, EMIGroupRowStyleTitanGrid v) { return o->SetDataPropiedad(TitanGrid_EstiloGrupos, qint8(v)); }
inline int GetGroupRowHeightTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<quint16>(TitanGrid_AltoGrupos); }
inline bool SetGroupRowHeightTitanGrid(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanGrid_AltoGrupos, quint16(v)); }
inline bool EsFooterSummaryVisibleTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanGrid_PieRejillaVisible); }
inline bool SetFooterSummaryVisibleTitanGrid(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanGrid_PieRejillaVisible, v); }
inline bool EsGroupSummaryVisibleTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanGrid_PieGrupoVisible); }
inline bool SetGroupSummaryVisibleTitanGrid(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanGrid_PieGrupoVisible, v); }
// Returned as int because the styles have no enum; compare it with positions in
// _apszMOTitanGridGridLineStyle.
inline int GetGridLineStyleTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<qint8>(TitanGrid_EstiloLineasRejilla); }
inline bool SetGridLineStyleTitanGrid(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanGrid_EstiloLineasRejilla, qint8(v)); }
inline int GetGridLineWidthTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<quint16>(TitanGrid_GrosorLineasRejilla); }
inline bool SetGridLineWidthTitanGrid(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanGrid_GrosorLineasRejilla, quint16(v)); }
inline const ZCColor& GetGridLineColorTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(TitanGrid_ColorLineasRejilla); }
inline bool SetGridLineColorTitanGrid(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(TitanGrid_ColorLineasRejilla, v); }
inline bool GetAlternatingRowColorsTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanGrid_AlternarColoresLineasDatos); }
inline bool SetAlternatingRowColorsTitanGrid(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanGrid_AlternarColoresLineasDatos, v); }
// Returns the stored identifier by reference, not the form itself. Copy it if it must outlive a
// change to the property.
inline const ZCIdentificadorTotal& GetFormularioAltaTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(TitanGrid_FormularioAlta); }
inline bool SetFormularioAltaTitanGrid(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(TitanGrid_FormularioAlta, v); }
inline const ZCIdentificadorTotal& GetFormularioModificacionTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(TitanGrid_FormularioModificacion); }
inline bool SetFormularioModificacionTitanGrid(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(TitanGrid_FormularioModificacion, v); }
inline const ZCIdentificadorTotal& GetFormularioBajaTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(TitanGrid_FormularioBaja); }
inline bool SetFormularioBajaTitanGrid(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(TitanGrid_FormularioBaja, v); }
inline const ZCIdentificadorRef& GetInformePorDefectoTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TitanGrid_InformePorDefecto); }
inline bool SetInformePorDefectoTitanGrid(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TitanGrid_InformePorDefecto, v); }
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupTitanGrid(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(TitanGrid_TipoMenuContexto)); }
// Stores the type and nothing more in this function; CheckMenupopupTitanGrid runs the follow-up
// that belongs to a change of this property.
inline bool SetTipoDeMenupopupTitanGrid(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(TitanGrid_TipoMenuContexto, qint8(v)); }
inline const ZCIdentificadorRef& GetMenupopupTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TitanGrid_MenuContexto); }
inline bool SetMenupopupTitanGrid(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TitanGrid_MenuContexto, v); }
inline const ZCIdentificadorRef& GetToolbarTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TitanGrid_Toolbar); }
inline bool SetToolbarTitanGrid(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TitanGrid_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarTitanGrid(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(TitanGrid_PosicionToolbar)); }
inline bool SetPosicionToolbarTitanGrid(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(TitanGrid_PosicionToolbar, qint8(v)); }
// The value is in milliseconds, as its property name says, and uses 32 bits, so it can pass the
// 65535 limit of the size properties: one minute is 60000, two are 120000.
inline unsigned int GetTimerTitanGrid(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(TitanGrid_TimerMilisegundos); }
inline bool SetTimerTitanGrid(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(TitanGrid_TimerMilisegundos, v); }

inline QString GetDescripcionGroupRowStyleTitanGrid(EMIGroupRowStyleTitanGrid v) { return _apszMOTitanGridGroupRowStyle.Texto(v); }
// Convenience overload that reads the style from the grid and then uses the overload above, so
// both give the same text.
inline QString GetDescripcionGroupRowStyleTitanGrid(const ZCMapObjeto* o) { return GetDescripcionGroupRowStyleTitanGrid(GetGroupRowStyleTitanGrid(o)); }
// Counts the direct moTitanCol subobjects, including columns that name a parent band, since bands
// do not contain them.
inline int NumeroColumnasTitanGrid(const ZCMapObjeto* o) { return o->GetNumeroObjetos(moTitanCol); }
// Looks up by position, which changes when columns are added, removed or moved. Use the identifier
// overload below to keep hold of a particular column.
inline ZCMapObjeto* GetColumnaTitanGrid(const ZCMapObjeto* o, int i) { return GetSubObjeto(o, moTitanCol, i); }
// The identifier is what other properties store, so this is the overload to use when following a
// saved reference.
inline ZCMapObjeto* GetColumnaTitanGrid(const ZCMapObjeto* o, const ZCIdentificadorPrimario& id) { return o->GetObjeto(moTitanCol, id); }
/// Position of a column in its grid, -1 without one.
int GetNumeroColumnaTitanGrid(const ZCMapObjeto* columna);
// Counts bands at every level together, because a band inside another is still a direct child of
// the grid.
inline int NumeroBandsTitanGrid(const ZCMapObjeto* o) { return o->GetNumeroObjetos(moTitanBand); }
inline ZCMapObjeto* GetBandTitanGrid(const ZCMapObjeto* o, int i) { return GetSubObjeto(o, moTitanBand, i); }
// The same search that GetMapParentBandTitanCol makes in the parent grid to turn a column's stored
// band identifier into an object.
inline ZCMapObjeto* GetBandTitanGrid(const ZCMapObjeto* o, const ZCIdentificadorPrimario& id) { return o->GetObjeto(moTitanBand, id); }
int GetNumeroBandTitanGrid(const ZCMapObjeto* banda);
// Calls the shared handler as if the context menu type had just been set, without changing that
// property here. The ZCMapInfo record names the same handler as PostSet.
inline void CheckMenupopupTitanGrid(ZCMapObjeto* o) { PostSetPropiedadLista(TitanGrid_TipoMenuContexto, o); }
/// Gives a new advanced grid what a grid says.
void ConvertMapRegillaToTitanGrid(const ZCMapObjeto* rejilla, ZCMapObjeto* titanGrid);
// clang-format on

// Called by the object itself.
void OnInitTitanGrid(ZCMapObjeto*);
// The int is a TitanGrid_ index. Unlike the column, the grid has no function of its own for
// choices or errors, because its record uses those of lists.
bool IsVisiblePropiedadTitanGrid(int, ZCMapObjeto*);
bool IsEnableAltaTipoSubObjetoTitanGrid(const ZCMapObjeto*, EMITipoMapObjeto);
// The bound belongs to the type that the ZCMapInfo record sees, so raise it together with the
// entries in the definition.
extern const ZCVersionAnterior versionesTitanGrid[1];
