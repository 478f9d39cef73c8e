#pragma once

#include "core/model/ZCMapObjeto.h"

class ZCImagen;

// One item of a static table: its code is its identifier, its text its name.

// clang-format off
/// The properties, by index.
enum : int {
    TablaEstaticaItem_Dibujo,
    TablaEstaticaItem_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetIDDibujoTablaEstaticaItem(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(TablaEstaticaItem_Dibujo); }
inline bool SetIDDibujoTablaEstaticaItem(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(TablaEstaticaItem_Dibujo, v); }

/// Null without a loaded drawing.
const ZCImagen* GetImagenDibujoTablaEstaticaItem(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
void GetItemsPropiedadTablaEstaticaItem(int, ZCMapObjeto*, ZCEnumList&);
