/*
 * Describes a grid as a ZCMapObjeto whose settings are addressed by property index, with typed get
 * and set functions laid over the indices. These functions keep no state of their own: the setting
 * lives in the object, so reader and writer must agree on index and stored type. Columns are not
 * properties but sub-objects of kind moColumna, reached by position or by identifier. The
 * functions declared last are the rules that the object calls for defaults, visibility, computed
 * values, errors and name lookup, while versionesRejilla tells how older stored layouts become the
 * present one.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCMapObjeto.h"

// Shows a list of records in rows and columns.

enum EMIModoVerCabecerasRejilla : int { cabHorizontalYVertical = 0, cabHorizontal, cabVertical, cabNinguna };
// Texts of the header modes, looked up by enum value in GetDescripcionModoVerCabecerasRejilla.
extern const ZCNombresEnum _apszMORejillaModosVerCabeceras;

// clang-format off
/// The properties, by index.
enum : int {
    // The tables in Rejilla_migracion.cpp refer to positions in this order, so inserting or moving
    // an entry changes what stored grids mean and needs a new version there.
    // Rejilla_NumeroPropiedades must stay last, since only there does it equal the count, 26 with
    // the present list.
    Rejilla_FormularioAlta, Rejilla_FormularioModificacion, Rejilla_FormularioBaja, Rejilla_InformePorDefecto,
    Rejilla_TipoMenuContexto, Rejilla_MenuContexto, Rejilla_Multiseleccion, Rejilla_ModoVerCabeceras,
    Rejilla_CabeceraVerticalOnOff, Rejilla_Editable, Rejilla_AltoCabecera, Rejilla_ColorCaraCabecera,
    Rejilla_ColorLuzCabecera, Rejilla_ColorSombraCabecera, Rejilla_AltoCuerpo, Rejilla_ColorFondoCuerpo,
    Rejilla_ColorFondoParCuerpo, Rejilla_MostrarLineasRejilla, Rejilla_ColorLineasRejilla, Rejilla_PieActivo,
    Rejilla_AltoPie, Rejilla_ColorFondoPie, Rejilla_Toolbar, Rejilla_PosicionToolbar, Rejilla_LongitudColumnas,
    Rejilla_TimerMilisegundos,
    Rejilla_NumeroPropiedades
};

// The three forms are held as ZCIdentificadorTotal, while the report, the menu and the toolbar are
// ZCIdentificadorRef. The type given to Propiedad has to match the one that the setter stores.
inline const ZCIdentificadorTotal& GetFormularioAltaRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Rejilla_FormularioAlta); }
inline bool SetFormularioAltaRejilla(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Rejilla_FormularioAlta, v); }
inline const ZCIdentificadorTotal& GetFormularioModificacionRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Rejilla_FormularioModificacion); }
inline bool SetFormularioModificacionRejilla(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Rejilla_FormularioModificacion, v); }
inline const ZCIdentificadorTotal& GetFormularioBajaRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Rejilla_FormularioBaja); }
inline bool SetFormularioBajaRejilla(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Rejilla_FormularioBaja, v); }
inline const ZCIdentificadorRef& GetInformePorDefectoRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Rejilla_InformePorDefecto); }
inline bool SetInformePorDefectoRejilla(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Rejilla_InformePorDefecto, v); }
// Enumerations are stored as qint8, so the getters cast back from that type and the setters narrow
// to it. An enumerator must therefore stay within -128 to 127.
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupRejilla(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(Rejilla_TipoMenuContexto)); }
inline bool SetTipoDeMenupopupRejilla(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(Rejilla_TipoMenuContexto, qint8(v)); }
// Goes together with the menu type: CheckMenupopupRejilla has to run after the type changes, so
// that a reference does not outlive the custom type that it belongs to.
inline const ZCIdentificadorRef& GetMenupopupRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Rejilla_MenuContexto); }
inline bool SetMenupopupRejilla(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Rejilla_MenuContexto, v); }
// Also decides whether the toggle of the vertical header is offered, see
// IsVisiblePropiedadRejilla.
inline bool EsMultiseleccionRejilla(const ZCMapObjeto* o) { return o->Propiedad<bool>(Rejilla_Multiseleccion); }
inline bool SetMultiseleccionRejilla(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Rejilla_Multiseleccion, v); }
// The cast does not check the range. A stored value outside the four modes would make both header
// tests below answer false, just as cabNinguna does.
inline EMIModoVerCabecerasRejilla GetModoVerCabecerasRejilla(const ZCMapObjeto* o) { return EMIModoVerCabecerasRejilla(o->Propiedad<qint8>(Rejilla_ModoVerCabeceras)); }
inline bool SetModoVerCabecerasRejilla(ZCMapObjeto* o, EMIModoVerCabecerasRejilla v) { return o->SetDataPropiedad(Rejilla_ModoVerCabeceras, qint8(v)); }
// Matters only with a visible vertical header and multiple selection. Hiding the property does not
// clear it, so the value is still there when both conditions hold again.
inline bool IsToggleCabeceraVertical(const ZCMapObjeto* o) { return o->Propiedad<bool>(Rejilla_CabeceraVerticalOnOff); }
inline bool SetToggleCabeceraVertical(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Rejilla_CabeceraVerticalOnOff, v); }
// Editing needs the consent of the columns as well: GetErroresRejilla reports a grid that is
// editable while none of its columns is.
inline bool EsEditableRejilla(const ZCMapObjeto* o) { return o->Propiedad<bool>(Rejilla_Editable); }
inline bool SetEditableRejilla(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Rejilla_Editable, v); }
inline int GetAltoCabeceraRejilla(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Rejilla_AltoCabecera); }
// The three heights are kept in 16 bits, so v has to lie in 0 to 65535. The cast keeps the low
// bits only: 65536 would be stored as 0 and 65546 as 10.
inline bool SetAltoCabeceraRejilla(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Rejilla_AltoCabecera, quint16(v)); }
inline const ZCColor& GetColorCaraCabeceraRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Rejilla_ColorCaraCabecera); }
inline bool SetColorCaraCabeceraRejilla(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Rejilla_ColorCaraCabecera, v); }
inline const ZCColor& GetColorLuzCabeceraRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Rejilla_ColorLuzCabecera); }
inline bool SetColorLuzCabeceraRejilla(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Rejilla_ColorLuzCabecera, v); }
inline const ZCColor& GetColorSombraCabeceraRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Rejilla_ColorSombraCabecera); }
inline bool SetColorSombraCabeceraRejilla(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Rejilla_ColorSombraCabecera, v); }
inline int GetAltoCuerpoRejilla(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Rejilla_AltoCuerpo); }
inline bool SetAltoCuerpoRejilla(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Rejilla_AltoCuerpo, quint16(v)); }
inline const ZCColor& GetColorFondoCuerpoRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Rejilla_ColorFondoCuerpo); }
inline bool SetColorFondoCuerpoRejilla(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Rejilla_ColorFondoCuerpo, v); }
inline const ZCColor& GetColorFondoParCuerpoRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Rejilla_ColorFondoParCuerpo); }
inline bool SetColorFondoParCuerpoRejilla(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Rejilla_ColorFondoParCuerpo, v); }
// Switches the lines themselves; the line colour is shown as a property only while this is true.
inline bool MostrarLineasRejilla(const ZCMapObjeto* o) { return o->Propiedad<bool>(Rejilla_MostrarLineasRejilla); }
inline bool SetMostrarLineasRejilla(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Rejilla_MostrarLineasRejilla, v); }
inline const ZCColor& GetColorLineasRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Rejilla_ColorLineasRejilla); }
inline bool SetColorLineasRejilla(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Rejilla_ColorLineasRejilla, v); }
// Governs the visibility of the height and the background colour of the foot, which keep their
// values while it is off.
inline bool EsPieActivoRejilla(const ZCMapObjeto* o) { return o->Propiedad<bool>(Rejilla_PieActivo); }
inline bool SetPieActivoRejilla(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Rejilla_PieActivo, v); }
inline int GetAltoPieRejilla(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Rejilla_AltoPie); }
inline bool SetAltoPieRejilla(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Rejilla_AltoPie, quint16(v)); }
inline const ZCColor& GetColorFondoPieRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(Rejilla_ColorFondoPie); }
inline bool SetColorFondoPieRejilla(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(Rejilla_ColorFondoPie, v); }
inline const ZCIdentificadorRef& GetToolbarRejilla(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Rejilla_Toolbar); }
inline bool SetToolbarRejilla(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Rejilla_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarRejilla(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(Rejilla_PosicionToolbar)); }
inline bool SetPosicionToolbarRejilla(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(Rejilla_PosicionToolbar, qint8(v)); }
// Stored at full width, so unlike the heights it needs no narrowing cast. The index before it,
// Rejilla_LongitudColumnas, has no accessor here because AutoCalculaPropiedadRejilla works it out.
inline unsigned int GetTimerRejilla(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(Rejilla_TimerMilisegundos); }
inline bool SetTimerRejilla(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(Rejilla_TimerMilisegundos, v); }

inline QString GetDescripcionModoVerCabecerasRejilla(const ZCMapObjeto* o) { return _apszMORejillaModosVerCabeceras.Texto(GetModoVerCabecerasRejilla(o)); }
// The two headers are not independent flags but are both read from the one mode:
// cabHorizontalYVertical satisfies this test and the next, cabNinguna neither.
inline bool IsVisibleCabeceraHorizontal(const ZCMapObjeto* o) { return GetModoVerCabecerasRejilla(o) == cabHorizontalYVertical || GetModoVerCabecerasRejilla(o) == cabHorizontal; }
inline bool IsVisibleCabeceraVertical(const ZCMapObjeto* o) { return GetModoVerCabecerasRejilla(o) == cabHorizontalYVertical || GetModoVerCabecerasRejilla(o) == cabVertical; }
inline int NumeroColumnasRejilla(const ZCMapObjeto* o) { return o->GetNumeroObjetos(moColumna); }
// Takes the position among the columns only, not among all sub-objects. Positions shift when
// columns are moved, so use the overload with the identifier to keep hold of a particular column.
inline ZCMapObjeto* GetColumnaRejilla(const ZCMapObjeto* o, int i) { return GetSubObjeto(o, moColumna, i); }
// Looks the column up by identifier within this grid. SigueSendaRejilla relies on the same lookup
// giving null for an unknown one.
inline ZCMapObjeto* GetColumnaRejilla(const ZCMapObjeto* o, const ZCIdentificadorPrimario& id) { return o->GetObjeto(moColumna, id); }
/// Position of a column in its grid, -1 without one.
int GetNumeroColumnaRejilla(const ZCMapObjeto* columna);
/// Only a custom context menu stays named.
inline void CheckMenupopupRejilla(ZCMapObjeto* o) { PostSetPropiedadLista(Rejilla_TipoMenuContexto, o); }
// clang-format on

// Called by the object itself.
void OnInitRejilla(ZCMapObjeto*);
// Answers for the settings that depend on other settings of the grid and leaves the rest to the
// rules common to lists.
bool IsVisiblePropiedadRejilla(int, ZCMapObjeto*);
// Does nothing for an index other than Rejilla_LongitudColumnas, so it may be called for each
// property in turn.
void AutoCalculaPropiedadRejilla(int, ZCMapObjeto*);
// Adds to the errors already gathered and does not modify the grid.
void GetErroresRejilla(const ZCMapObjeto*, ZCMapErrorInfo*);
// Resolves one step of a path, from the grid to a column. The result is both returned and written
// to the last argument.
const ZCMapObjeto* SigueSendaRejilla(const ZCMapObjeto*, const ZCIdentificadorPrimario&, const ZCMapObjeto*&);
// The bound must equal the number of entries in the definition, otherwise the two declarations
// disagree and the build fails. Adding a version means changing both.
extern const ZCVersionAnterior versionesRejilla[3];
