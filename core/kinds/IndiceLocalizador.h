/*
 * Gives typed access to the properties of one index offered by a locator, and declares the hooks
 * that its ZCMapInfo plugs in. The accessors go through Propiedad and SetDataPropiedad with a
 * position from the enum, and the C++ type they name has to fit the type declared for that
 * position in the property table.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One index that a locator offers.

// clang-format off
/// The properties, by index.
enum : int {
    // These positions are also those of the stored layout, so reordering them would make accessors
    // read the wrong property.
    IndiceLocalizador_GrupoIndices, IndiceLocalizador_Indice, IndiceLocalizador_IndiceComplejo,
    IndiceLocalizador_FormularioPersonalizacion, IndiceLocalizador_ResolucionPartesIndice,
    // Stays last, so that its value, now 5, is the number of properties handed to PonPropiedades.
    IndiceLocalizador_NumeroPropiedades
};

// Stored as qint8 to fit tdInt8; the getter and the setter convert at this border so that callers
// see only the enum.
inline EMIGruposIndices GetComplejidadIndiceIndiceLocalizador(const ZCMapObjeto* o) { return EMIGruposIndices(o->Propiedad<qint8>(IndiceLocalizador_GrupoIndices)); }
inline bool SetComplejidadIndiceIndiceLocalizador(ZCMapObjeto* o, EMIGruposIndices v) { return o->SetDataPropiedad(IndiceLocalizador_GrupoIndices, qint8(v)); }
// An identifier without a table; GetMapIndiceIndiceLocalizador gives the index object itself.
inline const ZCIdentificadorPrimario& GetIndiceIndiceLocalizador(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(IndiceLocalizador_Indice); }
inline bool SetIndiceIndiceLocalizador(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(IndiceLocalizador_Indice, v); }
inline const ZCIdentificadorRef& GetIndiceComplejoIndiceLocalizador(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(IndiceLocalizador_IndiceComplejo); }
inline bool SetIndiceComplejoIndiceLocalizador(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(IndiceLocalizador_IndiceComplejo, v); }
inline const ZCIdentificadorRef& GetFormularioIndiceLocalizador(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(IndiceLocalizador_FormularioPersonalizacion); }
inline bool SetFormularioIndiceLocalizador(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(IndiceLocalizador_FormularioPersonalizacion, v); }
// The list is handled whole: to change one formula, copy the list, alter the copy and pass it to
// the setter.
inline const QList<ZCFormula>& GetFormulasDeResolucionIndiceLocalizador(const ZCMapObjeto* o) { return o->Propiedad<QList<ZCFormula>>(IndiceLocalizador_ResolucionPartesIndice); }
inline bool SetFormulasDeResolucionIndiceLocalizador(ZCMapObjeto* o, const QList<ZCFormula>& v) { return o->SetDataPropiedad(IndiceLocalizador_ResolucionPartesIndice, v); }

inline QString GetDescripcionComplejidadIndiceIndiceLocalizador(const ZCMapObjeto* o) { return GetDescripcionComplejidadIndice(GetComplejidadIndiceIndiceLocalizador(o)); }
/// The index in the table of the locator.
const ZCMapObjeto* GetMapIndiceIndiceLocalizador(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadIndiceLocalizador(int, ZCMapObjeto*);
void PostSetPropiedadIndiceLocalizador(int, ZCMapObjeto*);
void GetTablaPropiedadIndiceLocalizador(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadIndiceLocalizador(int, ZCMapObjeto*, ZCEnumList&);
// The bound is part of the type, so it must change together with the number of entries in the
// definition.
extern const ZCVersionAnterior versionesIndiceLocalizador[2];
ZCMapObjeto* GetObjetoPropiedadIndiceLocalizador(int, const ZCMapObjeto*);
void GetErroresIndiceLocalizador(const ZCMapObjeto*, ZCMapErrorInfo*);
