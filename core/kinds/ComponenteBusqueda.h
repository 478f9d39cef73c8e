/*
 * Gives typed access to the properties of a search component. The index group says which of two
 * properties names the index, the simple or the complex one, and the mode says how many limits
 * count. The type of the index matters too: one of words takes no mode and uses the first limit
 * alone. Two functions resolve the index and answer for both groups, so that callers need not tell
 * them apart.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Indice.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One step of a search: a range of keys of one index, combined with what was found before.

/// What the component does to the records found so far.
enum EMIMezclaComponenteBusqueda : int { mezCruzar = 0, mezAnadir, mezQuitar };
extern const ZCNombresEnum _apszMOComponenteBusquedaMezclas;

// The whole file uses no limit, the left part of the key only the initial one, and between limits
// both. The order is also that of the names and of the stored numbers.
enum EMIModoComponenteBusqueda : int { busTodoElFichero = 0, busParteIzquierda, busEntreLimites };
extern const ZCNombresEnum _apszMOComponenteBusquedaModos;

// clang-format off
/// The properties, by index.
enum : int {
    // Index, type in the accessor and row of the table go together. The group and the complex
    // index, 2 and 4, have no counterpart in the older layout, so a change of order here also
    // touches the map of the migration.
    ComponenteBusqueda_Mezcla, ComponenteBusqueda_CondicionActivo, ComponenteBusqueda_GrupoIndices,
    ComponenteBusqueda_Indice, ComponenteBusqueda_IndiceComplejo, ComponenteBusqueda_Modo,
    ComponenteBusqueda_TodasPalabras, ComponenteBusqueda_LimiteInicial, ComponenteBusqueda_LimiteFinal,
    ComponenteBusqueda_NumeroPropiedades
};

// The three enumerated properties are stored in 8 bits and cast without a range check. For the
// first component of a search this property is hidden, as nothing was found before it.
inline EMIMezclaComponenteBusqueda GetMezclaComponenteBusqueda(const ZCMapObjeto* o) { return EMIMezclaComponenteBusqueda(o->Propiedad<qint8>(ComponenteBusqueda_Mezcla)); }
inline bool SetMezclaComponenteBusqueda(ZCMapObjeto* o, EMIMezclaComponenteBusqueda v) { return o->SetDataPropiedad(ComponenteBusqueda_Mezcla, qint8(v)); }
inline const ZCFormula& GetCondicionActivoComponenteBusqueda(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ComponenteBusqueda_CondicionActivo); }
inline bool SetCondicionActivoComponenteBusqueda(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ComponenteBusqueda_CondicionActivo, v); }
// Read it before either index: griNormal goes with ComponenteBusqueda_Indice and griComplejo with
// ComponenteBusqueda_IndiceComplejo.
inline EMIGruposIndices GetComplejidadIndiceComponenteBusqueda(const ZCMapObjeto* o) { return EMIGruposIndices(o->Propiedad<qint8>(ComponenteBusqueda_GrupoIndices)); }
inline bool SetComplejidadIndiceComponenteBusqueda(ZCMapObjeto* o, EMIGruposIndices v) { return o->SetDataPropiedad(ComponenteBusqueda_GrupoIndices, qint8(v)); }
// Identifies the index only within the table associated with the component.
inline const ZCIdentificadorPrimario& GetIndiceComponenteBusqueda(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(ComponenteBusqueda_Indice); }
inline bool SetIndiceComponenteBusqueda(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(ComponenteBusqueda_Indice, v); }
// A full reference instead, because a complex index is looked up in the store and not inside a
// table.
inline const ZCIdentificadorRef& GetIndiceComplejoComponenteBusqueda(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(ComponenteBusqueda_IndiceComplejo); }
inline bool SetIndiceComplejoComponenteBusqueda(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(ComponenteBusqueda_IndiceComplejo, v); }
inline EMIModoComponenteBusqueda GetModoComponenteBusqueda(const ZCMapObjeto* o) { return EMIModoComponenteBusqueda(o->Propiedad<qint8>(ComponenteBusqueda_Modo)); }
inline bool SetModoComponenteBusqueda(ZCMapObjeto* o, EMIModoComponenteBusqueda v) { return o->SetDataPropiedad(ComponenteBusqueda_Modo, qint8(v)); }
// Shown only when the index is of type tiPalabras; for the other types the stored formula stays
// hidden.
inline const ZCFormula& GetTodasLasPalabrasComponenteBusqueda(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ComponenteBusqueda_TodasPalabras); }
inline bool SetTodasLasPalabrasComponenteBusqueda(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ComponenteBusqueda_TodasPalabras, v); }
// One formula for each part of the key, in the order of the parts: the formula at 0 is for the
// first part.
inline const QList<ZCFormula>& GetFormulasLimiteInicialComponenteBusqueda(const ZCMapObjeto* o) { return o->Propiedad<QList<ZCFormula>>(ComponenteBusqueda_LimiteInicial); }
inline bool SetFormulasLimiteInicialComponenteBusqueda(ZCMapObjeto* o, const QList<ZCFormula>& v) { return o->SetDataPropiedad(ComponenteBusqueda_LimiteInicial, v); }
inline const QList<ZCFormula>& GetFormulasLimiteFinalComponenteBusqueda(const ZCMapObjeto* o) { return o->Propiedad<QList<ZCFormula>>(ComponenteBusqueda_LimiteFinal); }
inline bool SetFormulasLimiteFinalComponenteBusqueda(ZCMapObjeto* o, const QList<ZCFormula>& v) { return o->SetDataPropiedad(ComponenteBusqueda_LimiteFinal, v); }

inline QString GetDescripcionMezclaComponenteBusqueda(const ZCMapObjeto* o) { return _apszMOComponenteBusquedaMezclas.Original(GetMezclaComponenteBusqueda(o)); }
inline QString GetDescripcionModoComponenteBusqueda(const ZCMapObjeto* o) { return _apszMOComponenteBusquedaModos.Original(GetModoComponenteBusqueda(o)); }
// Takes the name from the function shared by everything that has an index group.
inline QString GetDescripcionComplejidadIndiceComponenteBusqueda(const ZCMapObjeto* o) { return GetDescripcionComplejidadIndice(GetComplejidadIndiceComponenteBusqueda(o)); }
/// EMITipoIndice of the index that the component reads, -1 when it is not found.
int GetTipoIndiceComponenteBusqueda(const ZCMapObjeto*);
/// The field in which the nth formula of a limit is looked for, if it is one whole field.
const ZCMapObjeto* GetCampoBuscadoComponenteBusqueda(const ZCMapObjeto*, int n);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadComponenteBusqueda(int, ZCMapObjeto*);
// Acts only when the index group changes, and then clears the index of the other group.
void PostSetPropiedadComponenteBusqueda(int, ZCMapObjeto*);
void GetTablaPropiedadComponenteBusqueda(int, ZCMapObjeto*, ZCIdentificadorRef&);
// For the limits, the items are not choices but the parts of the index that want a value.
void GetItemsPropiedadComponenteBusqueda(int, ZCMapObjeto*, ZCEnumList&);
// The size has to agree with the definition, which includes this header and would not compile
// otherwise.
extern const ZCVersionAnterior versionesComponenteBusqueda[1];
ZCMapObjeto* GetObjetoPropiedadComponenteBusqueda(int, const ZCMapObjeto*);
