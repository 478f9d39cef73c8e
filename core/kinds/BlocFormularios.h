/*
 * Gives typed access to the properties of an object that goes through a list in a form. The values
 * are in the ZCMapObjeto under the indexes of the enum, and the choice about pending changes has
 * its own enum and names. The rules below partly go on to the shared ones of the list kind, which
 * receive the index of this enum together with the object.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/model/ZCMapObjeto.h"

// Shows the records of a list one after the other in a form.

/// What happens to pending changes of the record shown.
enum EMICambioEnFichaBlocFormularios : int { blocPregunta = 0, blocAcepta, blocCancela };
extern const ZCNombresEnum _apszMOBlocFormulariosCambiosEnFicha;

// clang-format off
/// The properties, by index.
enum : int {
    // Indexes 0 to 5, in the order of the table in BlocFormularios.cpp and so of stored objects.
    BlocFormularios_Formulario, BlocFormularios_TipoMenuContexto, BlocFormularios_MenuContexto,
    BlocFormularios_CambiosEnFicha, BlocFormularios_Toolbar, BlocFormularios_PosicionToolbar,
    BlocFormularios_NumeroPropiedades
};

// Refers to a form by identifier; whoever needs the object looks it up, as
// SigueSendaBlocFormularios does, and has to expect null.
inline const ZCIdentificadorRef& GetFormularioBlocFormularios(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(BlocFormularios_Formulario); }
inline bool SetFormularioBlocFormularios(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(BlocFormularios_Formulario, v); }
inline EMITipoDeMenupopupGeneric GetTipoDeMenupopupBlocFormularios(const ZCMapObjeto* o) { return EMITipoDeMenupopupGeneric(o->Propiedad<qint8>(BlocFormularios_TipoMenuContexto)); }
inline bool SetTipoDeMenupopupBlocFormularios(ZCMapObjeto* o, EMITipoDeMenupopupGeneric v) { return o->SetDataPropiedad(BlocFormularios_TipoMenuContexto, qint8(v)); }
inline const ZCIdentificadorRef& GetMenupopupBlocFormularios(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(BlocFormularios_MenuContexto); }
inline bool SetMenupopupBlocFormularios(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(BlocFormularios_MenuContexto, v); }
// Kept as a qint8, like the menu type and the toolbar position; getter and setter must agree on
// that type.
inline EMICambioEnFichaBlocFormularios GetCambioEnFichaBlocFormularios(const ZCMapObjeto* o) { return EMICambioEnFichaBlocFormularios(o->Propiedad<qint8>(BlocFormularios_CambiosEnFicha)); }
inline bool SetCambioEnFichaBlocFormularios(ZCMapObjeto* o, EMICambioEnFichaBlocFormularios v) { return o->SetDataPropiedad(BlocFormularios_CambiosEnFicha, qint8(v)); }
inline const ZCIdentificadorRef& GetToolbarBlocFormularios(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(BlocFormularios_Toolbar); }
inline bool SetToolbarBlocFormularios(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(BlocFormularios_Toolbar, v); }
inline EMIPosicionGeneric GetPosicionToolbarBlocFormularios(const ZCMapObjeto* o) { return EMIPosicionGeneric(o->Propiedad<qint8>(BlocFormularios_PosicionToolbar)); }
inline bool SetPosicionToolbarBlocFormularios(ZCMapObjeto* o, EMIPosicionGeneric v) { return o->SetDataPropiedad(BlocFormularios_PosicionToolbar, qint8(v)); }

inline QString GetDescripcionCambioEnFichaBlocFormularios(EMICambioEnFichaBlocFormularios v) { return _apszMOBlocFormulariosCambiosEnFicha.Texto(v); }
// Acts as if the menu type had just been set. The index has to be the one of this kind: the type
// is 1 here and 8 in a tree.
inline void CheckMenupopupBlocFormularios(ZCMapObjeto* o) { PostSetPropiedadLista(BlocFormularios_TipoMenuContexto, o); }
// clang-format on

// Called by the object itself.
inline void OnInitBlocFormularios(ZCMapObjeto* o) { SetTipoDeMenupopupBlocFormularios(o, mpPorDefecto); }
bool IsVisiblePropiedadBlocFormularios(int, ZCMapObjeto*);
void GetItemsPropiedadBlocFormularios(int, ZCMapObjeto*, ZCEnumList&);
// The last argument is a result: it receives the same pointer that is returned, null included.
const ZCMapObjeto* SigueSendaBlocFormularios(const ZCMapObjeto*, const ZCIdentificadorPrimario&, const ZCMapObjeto*&);
