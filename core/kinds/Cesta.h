#pragma once

#include "core/model/ZCMapObjeto.h"

// Collects records of its table.

// clang-format off
/// The properties, by index.
enum : int {
    Cesta_Rejilla,
    Cesta_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetRejillaCesta(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Cesta_Rejilla); }
inline bool SetRejillaCesta(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Cesta_Rejilla, v); }
// clang-format on

// Called by the object itself.
void GetItemsPropiedadCesta(int, ZCMapObjeto*, ZCEnumList&);
