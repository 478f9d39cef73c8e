/*
 * Gives typed access to the properties of a locator, which are kept in a generic object and
 * reached by number. The enum supplies the numbers, the inline functions pair each number with its
 * type, and the functions at the end are the rules that the kind's description hooks in.
 */
#pragma once

#include "core/model/ZCMapObjeto.h"

// Lets people find one record by one of several indexes.

// clang-format off
/// The properties, by index.
enum : int {
    // The numbers start at 0 and follow the rows of the table in Localizador.cpp; the count must
    // stay last, since it is used as the size.
    Localizador_Rejilla, Localizador_TodosIndices, Localizador_MemorizarUltimoIndice, Localizador_BotonParaAltas,
    Localizador_NumeroPropiedades
};

// The type asked for has to fit the one in the table: a reference here, bool for the other three.
inline const ZCIdentificadorRef& GetRejillaLocalizador(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Localizador_Rejilla); }
inline bool SetRejillaLocalizador(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Localizador_Rejilla, v); }
inline bool EsTodosLosIndicesLocalizador(const ZCMapObjeto* o) { return o->Propiedad<bool>(Localizador_TodosIndices); }
inline bool SetTodosLosIndicesLocalizador(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Localizador_TodosIndices, v); }
inline bool EsMemorizarUltimoIndiceLocalizador(const ZCMapObjeto* o) { return o->Propiedad<bool>(Localizador_MemorizarUltimoIndice); }
inline bool SetMemorizarUltimoIndiceLocalizador(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Localizador_MemorizarUltimoIndice, v); }
inline bool EsBotonParaAltasLocalizador(const ZCMapObjeto* o) { return o->Propiedad<bool>(Localizador_BotonParaAltas); }
inline bool SetBotonParaAltasLocalizador(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Localizador_BotonParaAltas, v); }
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadLocalizador(int, ZCMapObjeto*);
void GetItemsPropiedadLocalizador(int, ZCMapObjeto*, ZCEnumList&);
void GetErroresLocalizador(const ZCMapObjeto*, ZCMapErrorInfo*);
