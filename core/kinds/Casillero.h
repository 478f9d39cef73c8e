/*
 * Gives typed access to the properties of a Casillero, which live in a generic ZCMapObjeto and are
 * reached by index. Each getter names the C++ type that belongs to the row's data type, and its
 * setter passes the same type back, so a change of type in the property table has to be repeated
 * here. Lists are stored as qint8 and cast to their enum on the way out. The functions at the end
 * are the rules that the kind's descriptor hooks up, and they use these same accessors.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Shows a list of records in cells, each drawn by a form.

enum EMIComandoCasillero : int { casNinguno = 0, casEditar, casEjecutarProceso, casAbrirFormulario };
// Indexed by the enum above, so both must keep the same order. The values are what stored objects
// contain, which makes the end of the enum the only place where a new command leaves old data
// unchanged.
extern const ZCNombresEnum _apszMOCasilleroComandos;

enum EMIBarraScrollCasillero : int { scrVertical = 0, scrHorizontal };
extern const ZCNombresEnum _apszMOCasilleroBarrasScroll;

// clang-format off
/// The properties, by index.
enum : int {
    // Values count up from 0 without gaps and double as row numbers in the property table. Moving
    // a name also shifts the indices used by the migration functions, which address older layouts
    // with these same constants.
    Casillero_Formulario, Casillero_ColumnasFilas, Casillero_TipoMenuContexto, Casillero_MenuContexto,
    Casillero_Comando, Casillero_Proceso, Casillero_Toolbar, Casillero_PosicionToolbar, Casillero_FormularioAlta,
    Casillero_FormularioModificacion, Casillero_FormularioBaja, Casillero_TimerMilisegundos, Casillero_BarraScroll,
    // Not a property: it stays last so that its value, 13, is the number of properties.
    Casillero_NumeroPropiedades
};

// Returns a reference instead of a copy, so a caller that needs the old value after a set has to
// copy it first.
inline const ZCIdentificadorRef& GetFormularioCasillero(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Casillero_Formulario); }
inline bool SetFormularioCasillero(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Casillero_Formulario, v); }
// Tells an absent formula from a present one without evaluating it; a formula with the text "0"
// would still count as present.
inline bool TieneFormulaColumnasCasillero(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Casillero_ColumnasFilas).isEmpty(); }
inline const ZCFormula& GetFormulaColumnasCasillero(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Casillero_ColumnasFilas); }
inline bool SetFormulaColumnasCasillero(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Casillero_ColumnasFilas, v); }
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupCasillero(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(Casillero_TipoMenuContexto)); }
// The enum is narrowed to qint8 because the row is tdInt8. Passing the enum itself would hand
// SetDataPropiedad a different type from the one the getter reads.
inline bool SetTipoDeMenupopupCasillero(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(Casillero_TipoMenuContexto, qint8(v)); }
inline const ZCIdentificadorRef& GetMenupopupCasillero(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Casillero_MenuContexto); }
inline bool SetMenupopupCasillero(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Casillero_MenuContexto, v); }
// The cast does no range check: a stored value of 9 would come back as an EMIComandoCasillero that
// equals none of the named commands, so comparisons should test for the command wanted.
inline EMIComandoCasillero GetComandoCasillero(const ZCMapObjeto* o) { return EMIComandoCasillero(o->Propiedad<qint8>(Casillero_Comando)); }
inline bool SetComandoCasillero(ZCMapObjeto* o, EMIComandoCasillero v) { return o->SetDataPropiedad(Casillero_Comando, qint8(v)); }
inline const ZCIdentificadorRef& GetProcesoCasillero(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Casillero_Proceso); }
inline bool SetProcesoCasillero(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Casillero_Proceso, v); }
inline const ZCIdentificadorRef& GetToolbarCasillero(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Casillero_Toolbar); }
inline bool SetToolbarCasillero(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Casillero_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarCasillero(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(Casillero_PosicionToolbar)); }
inline bool SetPosicionToolbarCasillero(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(Casillero_PosicionToolbar, qint8(v)); }
// The forms for adding, modifying and deleting use ZCIdentificadorTotal, unlike the cell's own
// form, which is a ZCIdentificadorRef. The two types are not interchangeable in Propiedad or
// SetDataPropiedad.
inline const ZCIdentificadorTotal& GetFormularioAltaCasillero(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Casillero_FormularioAlta); }
inline bool SetFormularioAltaCasillero(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Casillero_FormularioAlta, v); }
inline const ZCIdentificadorTotal& GetFormularioModificacionCasillero(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Casillero_FormularioModificacion); }
inline bool SetFormularioModificacionCasillero(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Casillero_FormularioModificacion, v); }
inline const ZCIdentificadorTotal& GetFormularioBajaCasillero(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Casillero_FormularioBaja); }
inline bool SetFormularioBajaCasillero(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Casillero_FormularioBaja, v); }
// The value is in milliseconds, so 1500 means a second and a half.
inline unsigned int GetTimerCasillero(const ZCMapObjeto* o) { return o->Propiedad<unsigned int>(Casillero_TimerMilisegundos); }
inline bool SetTimerCasillero(ZCMapObjeto* o, unsigned int v) { return o->SetDataPropiedad(Casillero_TimerMilisegundos, v); }
inline EMIBarraScrollCasillero GetBarraScrollCasillero(const ZCMapObjeto* o) { return EMIBarraScrollCasillero(o->Propiedad<qint8>(Casillero_BarraScroll)); }
inline bool SetBarraScrollCasillero(ZCMapObjeto* o, EMIBarraScrollCasillero v) { return o->SetDataPropiedad(Casillero_BarraScroll, qint8(v)); }

inline QString GetDescripcionComandoCasillero(EMIComandoCasillero v) { return _apszMOCasilleroComandos.Texto(v); }
inline QString GetDescripcionBarraScrollCasillero(EMIBarraScrollCasillero v) { return _apszMOCasilleroBarrasScroll.Texto(v); }
// Runs the shared post-set step for the menu type without setting a value, so that whatever
// depends on the type can be brought into line on request.
inline void CheckMenupopupCasillero(ZCMapObjeto* o) { PostSetPropiedadLista(Casillero_TipoMenuContexto, o); }
// clang-format on

// Called by the object itself.
inline void OnInitCasillero(ZCMapObjeto* o) { SetTipoDeMenupopupCasillero(o, mpPorDefecto); }
// The int in these handlers is a property index from the enum above, not a property value.
bool IsVisiblePropiedadCasillero(int, ZCMapObjeto*);
void PostSetPropiedadCasillero(int, ZCMapObjeto*);
void GetItemsPropiedadCasillero(int, ZCMapObjeto*, ZCEnumList&);
void GetErroresCasillero(const ZCMapObjeto*, ZCMapErrorInfo*);
// The bound lets the descriptor take the array's size without seeing its definition. It has to
// grow with each layout added, since a different bound in the definition does not compile.
extern const ZCVersionAnterior versionesCasillero[2];
