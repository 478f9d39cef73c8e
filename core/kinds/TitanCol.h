/*
 * Gives typed access to the properties of a column, which is a generic ZCMapObjeto and has no
 * class of its own. The enumerators index the property table in TitanCol.cpp, and the inline
 * accessors convert between the compact stored types and the enums or ints that callers use.
 * Functions that need the parent grid, a drawing or the chain of objects are only declared here
 * and are defined with the rules. The last group of functions is meant for the kind's ZCMapInfo
 * record, which calls them through pointers.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Forward declarations are enough because QIcon and ZCImagen appear here only by reference and by
// pointer; code that uses the results has to include their headers.
class QIcon;
class ZCImagen;

// One column of an advanced grid.

enum EMIEditorTitalCol : int {
    // The values are kept in stored columns as a qint8 and also index the names in TitanCol.cpp,
    // where edtVistaDeDatos is 18, the last entry. Add new editors at the end of both lists. Two
    // values steer visibility: edtManometro shows the nominal and critical values, and
    // edtVistaDeDatos shows the object slots.
    edtNinguno = 0,
    edtAuto,
    edtString,
    edtMemo,
    edtComboBoxBlob,
    edtNumeric,
    edtCheckBox,
    edtComboBox,
    edtTabla,
    edtDateTime,
    edtTime,
    edtDate,
    edtPicture,
    edtComboBoxPicture,
    edtManometro,
    edtReloj,
    edtBarraDeProgreso,
    edtSlider,
    edtVistaDeDatos
};
extern const ZCNombresEnum _apszMOTitanColEditores;

// Shared by the grid footer and the group summary, which are separate properties, so a column can
// use sumSuma in one and sumNinguno in the other.
enum EMISummaryTypeTitalCol : int { sumNinguno = 0, sumSuma, sumMenor, sumMayor, sumNumeroDeFichas, sumPorcentaje };
extern const ZCNombresEnum _apszMOTitanColSummaryTypes;

// A zero-filled property reads as fijNo, so the first enumerator must remain the one that fixes
// nothing.
enum EMIFixedKindTitalCol : int { fijNo = 0, fijIzquierda, fijDerecha };
extern const ZCNombresEnum _apszMOTitanColFixedKinds;

// The values have no enum; GetHeaderIconApperanceTitanCol returns the raw position in this list,
// for example 2 for Izquierda.
extern const ZCNombresEnum _apszMOTitanColIconApperance;

/// Bit n is the flag n.
extern const ZCNombresEnum _apszMOTitanColEditorFocusPolicy;

// clang-format off
/// The properties, by index.
enum : int {
    // Each enumerator must sit at the same position as its row in _aMapPropiedadesTitanCol:
    // TitanCol_Ancho is 0 and TitanCol_Titulo is 4 in both. Swapping two here would make accessors
    // read a property of another type.
    TitanCol_Ancho, TitanCol_AlineamientoHorizontal, TitanCol_AlineamientoVertical, TitanCol_ModoElipsis,
    TitanCol_Titulo, TitanCol_Icono, TitanCol_AspectoIcono, TitanCol_ContenidoCuerpo, TitanCol_FuenteTextoCuerpo,
    TitanCol_ColorTextoCuerpo, TitanCol_EditorTipo, TitanCol_EditorModoFoco, TitanCol_EditorSiempreVisible,
    TitanCol_EditorAutoSeleccion, TitanCol_PieTipoCalculo, TitanCol_GrupoTipoCalculo, TitanCol_FijarHorizontalmente,
    // TitanCol_Objeto1 to TitanCol_Objeto10 take the consecutive indices 21 to 30. The chain
    // helpers are given only the first index and work from there, so nothing may be inserted
    // between the slots.
    TitanCol_BandaMadre, TitanCol_RowIndex, TitanCol_RowSpan, TitanCol_NumeroGrupo, TitanCol_Objeto1,
    TitanCol_Objeto2, TitanCol_Objeto3, TitanCol_Objeto4, TitanCol_Objeto5, TitanCol_Objeto6, TitanCol_Objeto7,
    TitanCol_Objeto8, TitanCol_Objeto9, TitanCol_Objeto10, TitanCol_ValorMinimo, TitanCol_ValorMaximo,
    TitanCol_ValorNominal, TitanCol_ValorCritico, TitanCol_ValorIncremento, TitanCol_Autocompletar,
    // Not a property but the count: TitanCol_Autocompletar is 36, which makes this 37. It has to
    // stay last.
    TitanCol_NumeroPropiedades
};

// The template type must match the type in the property's row, here quint16 for tdUInt16; the
// result then widens to int. The accessors below follow the same pattern.
inline int GetAnchoTitanCol(const ZCMapObjeto* o) { return o->Propiedad<quint16>(TitanCol_Ancho); }
// The cast keeps only the low 16 bits, so 70000 would be stored as 4464 and -1 as 65535; callers
// must pass 0 to 65535. The bool is the result of SetDataPropiedad, passed on unchanged.
inline bool SetAnchoTitanCol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanCol_Ancho, quint16(v)); }
inline EMIAlineacionHorizontalGeneric GetAlineamientoTextoHorizontalTitanCol(const ZCMapObjeto* o) { return EMIAlineacionHorizontalGeneric(o->Propiedad<qint8>(TitanCol_AlineamientoHorizontal)); }
inline bool SetAlineamientoTextoHorizontalTitanCol(ZCMapObjeto* o, EMIAlineacionHorizontalGeneric v) { return o->SetDataPropiedad(TitanCol_AlineamientoHorizontal, qint8(v)); }
inline EMIAlineacionVerticalGeneric GetAlineamientoTextoVerticalTitanCol(const ZCMapObjeto* o) { return EMIAlineacionVerticalGeneric(o->Propiedad<qint8>(TitanCol_AlineamientoVertical)); }
inline bool SetAlineamientoTextoVerticalTitanCol(ZCMapObjeto* o, EMIAlineacionVerticalGeneric v) { return o->SetDataPropiedad(TitanCol_AlineamientoVertical, qint8(v)); }
inline Qt::TextElideMode GetTextElideModeTitanCol(const ZCMapObjeto* o) { return Qt::TextElideMode(o->Propiedad<qint8>(TitanCol_ModoElipsis)); }
inline bool SetTextElideModeTitanCol(ZCMapObjeto* o, Qt::TextElideMode v) { return o->SetDataPropiedad(TitanCol_ModoElipsis, qint8(v)); }
// Returns a reference rather than a copy, as do the icon, font, colour and identifier getters.
// Copy the value first if the old one is still needed after setting the property.
inline const ZCFormula& GetContenidoHeaderTitanCol(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(TitanCol_Titulo); }
inline bool SetContenidoHeaderTitanCol(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(TitanCol_Titulo, v); }
inline const ZCIdentificadorRef& GetIconoHeaderTitanCol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TitanCol_Icono); }
inline bool SetIconoHeaderTitanCol(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TitanCol_Icono, v); }
inline int GetHeaderIconApperanceTitanCol(const ZCMapObjeto* o) { return o->Propiedad<qint8>(TitanCol_AspectoIcono); }
inline bool SetHeaderIconApperanceTitanCol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanCol_AspectoIcono, qint8(v)); }
inline const ZCFormula& GetContenidoCuerpoTitanCol(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(TitanCol_ContenidoCuerpo); }
inline bool SetContenidoCuerpoTitanCol(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(TitanCol_ContenidoCuerpo, v); }
inline const ZCFont& GetFuenteCuerpoTitanCol(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(TitanCol_FuenteTextoCuerpo); }
inline bool SetFuenteCuerpoTitanCol(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(TitanCol_FuenteTextoCuerpo, v); }
inline const ZCColor& GetColorTextoCuerpoTitanCol(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(TitanCol_ColorTextoCuerpo); }
inline bool SetColorTextoCuerpoTitanCol(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(TitanCol_ColorTextoCuerpo, v); }
inline EMIEditorTitalCol GetEditorTitanCol(const ZCMapObjeto* o) { return EMIEditorTitalCol(o->Propiedad<qint8>(TitanCol_EditorTipo)); }
inline bool SetEditorTitanCol(ZCMapObjeto* o, EMIEditorTitalCol v) { return o->SetDataPropiedad(TitanCol_EditorTipo, qint8(v)); }
// The result is a set of flags, so test it with a mask: 256 & (1 << 8) is nonzero, which means
// Enter is on. Comparing it with a single flag fails as soon as two are set.
inline int GetEditorFocusPolicyTitanCol(const ZCMapObjeto* o) { return o->Propiedad<quint16>(TitanCol_EditorModoFoco); }
inline bool SetEditorFocusPolicyTitanCol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanCol_EditorModoFoco, quint16(v)); }
inline bool GetEditorAlwaysShowTitanCol(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanCol_EditorSiempreVisible); }
inline bool SetEditorAlwaysShowTitanCol(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanCol_EditorSiempreVisible, v); }
inline bool GetEditorAutoSelectTitanCol(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanCol_EditorAutoSeleccion); }
inline bool SetEditorAutoSelectTitanCol(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanCol_EditorAutoSeleccion, v); }
inline EMISummaryTypeTitalCol GetFooterSummaryTitanCol(const ZCMapObjeto* o) { return EMISummaryTypeTitalCol(o->Propiedad<qint8>(TitanCol_PieTipoCalculo)); }
inline bool SetFooterSummaryTitanCol(ZCMapObjeto* o, EMISummaryTypeTitalCol v) { return o->SetDataPropiedad(TitanCol_PieTipoCalculo, qint8(v)); }
inline EMISummaryTypeTitalCol GetGroupSummaryTitanCol(const ZCMapObjeto* o) { return EMISummaryTypeTitalCol(o->Propiedad<qint8>(TitanCol_GrupoTipoCalculo)); }
inline bool SetGroupSummaryTitanCol(ZCMapObjeto* o, EMISummaryTypeTitalCol v) { return o->SetDataPropiedad(TitanCol_GrupoTipoCalculo, qint8(v)); }
inline EMIFixedKindTitalCol GetFixedKindTitanCol(const ZCMapObjeto* o) { return EMIFixedKindTitalCol(o->Propiedad<qint8>(TitanCol_FijarHorizontalmente)); }
inline bool SetFixedKindTitanCol(ZCMapObjeto* o, EMIFixedKindTitalCol v) { return o->SetDataPropiedad(TitanCol_FijarHorizontalmente, qint8(v)); }
// Gives only the identifier of the band. It can be empty, in which case the row index and row span
// are hidden; use GetMapParentBandTitanCol to get the object.
inline const ZCIdentificadorPrimario& GetParentBandTitanCol(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(TitanCol_BandaMadre); }
inline int GetRowIndexTitanCol(const ZCMapObjeto* o) { return o->Propiedad<quint8>(TitanCol_RowIndex); }
// Row index and row span are stored in 8 bits, so the usable range is 0 to 255; 256 would wrap to
// 0.
inline bool SetRowIndexTitanCol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanCol_RowIndex, quint8(v)); }
inline int GetRowSpanTitanCol(const ZCMapObjeto* o) { return o->Propiedad<quint8>(TitanCol_RowSpan); }
inline bool SetRowSpanTitanCol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanCol_RowSpan, quint8(v)); }
inline int GetGroupIndexTitanCol(const ZCMapObjeto* o) { return o->Propiedad<qint16>(TitanCol_NumeroGrupo); }
// Signed, unlike the other sizes and positions, because new and migrated columns hold -1 here. A
// quint16 would read that back as 65535.
inline bool SetGroupIndexTitanCol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanCol_NumeroGrupo, qint16(v)); }
inline double GetMinimoTitanCol(const ZCMapObjeto* o) { return o->Propiedad<double>(TitanCol_ValorMinimo); }
inline bool SetMinimoTitanCol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(TitanCol_ValorMinimo, v); }
inline double GetMaximoTitanCol(const ZCMapObjeto* o) { return o->Propiedad<double>(TitanCol_ValorMaximo); }
inline bool SetMaximoTitanCol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(TitanCol_ValorMaximo, v); }
inline double GetValorNominalTitanCol(const ZCMapObjeto* o) { return o->Propiedad<double>(TitanCol_ValorNominal); }
inline bool SetValorNominalTitanCol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(TitanCol_ValorNominal, v); }
inline double GetValorCriticoTitanCol(const ZCMapObjeto* o) { return o->Propiedad<double>(TitanCol_ValorCritico); }
inline bool SetValorCriticoTitanCol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(TitanCol_ValorCritico, v); }
inline double GetValorIncrementoTitanCol(const ZCMapObjeto* o) { return o->Propiedad<double>(TitanCol_ValorIncremento); }
inline bool SetValorIncrementoTitanCol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(TitanCol_ValorIncremento, v); }
inline bool GetAutocompletarTitanCol(const ZCMapObjeto* o) { return o->Propiedad<bool>(TitanCol_Autocompletar); }
inline bool SetAutocompletarTitanCol(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(TitanCol_Autocompletar, v); }

// Horizontal and vertical alignment are two stored properties; this joins them into the single
// flag value that Qt expects.
inline Qt::Alignment GetAlineamientoTextoTitanCol(const ZCMapObjeto* o) { return AlineacionGenericToQt(GetAlineamientoTextoHorizontalTitanCol(o), GetAlineamientoTextoVerticalTitanCol(o)); }
// The description functions take a value, not a column, so a caller can label choices that no
// column holds yet.
inline QString GetDescripcionIconApperance(int v) { return _apszMOTitanColIconApperance.Texto(v); }
inline QString GetDescripcionEditorTitanCol(EMIEditorTitalCol v) { return _apszMOTitanColEditores.Texto(v); }
inline QString GetDescripcionSummaryTypeTitanCol(EMISummaryTypeTitalCol v) { return _apszMOTitanColSummaryTypes.Texto(v); }
inline QString GetDescripcionFixedKindTitanCol(EMIFixedKindTitalCol v) { return _apszMOTitanColFixedKinds.Texto(v); }
// Overloads the one-argument getter of the same name: that one returns the stored identifier, this
// one fills the QIcon from the drawing it refers to.
void GetIconoHeaderTitanCol(const ZCMapObjeto*, QIcon&);
const ZCImagen* GetImagenHeaderTitanCol(const ZCMapObjeto*);
/// The pointer field through which the body shows a field of another table, whose identifier goes to `campo`.
ZCMapObjeto* GetCampoPunteroContenidoTitanCol(const ZCMapObjeto*, ZCIdentificadorPrimario* campo);
inline bool SetParentBandTitanCol(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(TitanCol_BandaMadre, v); }
// Returns nullptr when the column has no parent grid, so check the result before use.
ZCMapObjeto* GetMapParentBandTitanCol(const ZCMapObjeto*);
// The slot number n is combined with the first slot's index inside GetIdObjetoCadena, so pass the
// position in the chain and not a TitanCol_ index.
inline const ZCIdentificadorTotal& GetIdObjetoTitanCol(const ZCMapObjeto* o, int n) { return GetIdObjetoCadena(o, TitanCol_Objeto1, n); }
inline bool SetIdObjetoTitanCol(ZCMapObjeto* o, int n, const ZCIdentificadorTotal& v) { return SetIdObjetoCadena(o, TitanCol_Objeto1, n, v); }
/// The slots up to the first empty one.
void GetIdObjetosTitanCol(const ZCMapObjeto*, QList<ZCIdentificadorTotal>&);
// Writes through the same chain helpers that GetIdObjetosTitanCol reads with, both starting at
// TitanCol_Objeto1. The chain has ten slots.
void SetIdObjetosTitanCol(ZCMapObjeto*, const QList<ZCIdentificadorTotal>&);
/// The view at the end of the chain of objects.
ZCMapObjeto* GetMapObjetoPVCFinalTitanCol(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
void OnInitTitanCol(ZCMapObjeto*);
// The int in these callbacks is a TitanCol_ property index, not a column number.
bool IsVisiblePropiedadTitanCol(int, ZCMapObjeto*);
void GetItemsPropiedadTitanCol(int, ZCMapObjeto*, ZCEnumList&);
bool IsEnableAltaTipoSubObjetoTitanCol(const ZCMapObjeto*, EMITipoMapObjeto);
// The bound is part of the declared type: adding an entry in TitanCol_migracion.cpp without
// raising it stops the build.
extern const ZCVersionAnterior versionesTitanCol[1];
ZCMapObjeto* GetObjetoPropiedadTitanCol(int, const ZCMapObjeto*);
