#pragma once

#include "core/model/ZCMapObjeto.h"
#include "core/values/ZCImagen.h"

class QIcon;

// A picture that other objects name.

// clang-format off
/// The properties, by index.
enum : int {
    Dibujo_Imagen
};

inline const ZCImagen* GetImagenDibujo(const ZCMapObjeto* o) { return &o->Propiedad<ZCImagen>(Dibujo_Imagen); }
void GetIconoDibujo(const ZCMapObjeto*, QIcon&);
// clang-format on
