#pragma once

#include "core/model/ZCMapObjeto.h"

// What happens when records of a table are dropped on a view.

// clang-format off
/// The properties, by index.
enum : int {
    Drop_TablaOrigen, Drop_Proceso,
    Drop_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetTablaOrigenDrop(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Drop_TablaOrigen); }
inline bool SetTablaOrigenDrop(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Drop_TablaOrigen, v); }
inline const ZCIdentificadorRef& GetProcesoDrop(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Drop_Proceso); }
inline bool SetProcesoDrop(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Drop_Proceso, v); }
// clang-format on

// Called by the object itself.
void GetItemsPropiedadDrop(int, ZCMapObjeto*, ZCEnumList&);
