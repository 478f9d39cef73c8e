#pragma once

#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjeto.h"

class QIcon;

// A picture that other objects name.

// clang-format off
/// The properties, by index.
enum : int {
    Dibujo_Imagen,
    Dibujo_NumeroPropiedades
};

inline const ZCImagen* GetImagenDibujo(const ZCMapObjeto* o) { return &o->Propiedad<ZCImagen>(Dibujo_Imagen); }
void GetIconoDibujo(const ZCMapObjeto*, QIcon&);
// The same of a drawing that another object names. When it is not loaded there is no image, and the icon stays as it is.
const ZCImagen* GetImagenDibujo(const ZCIdentificadorRef&);
void GetIconoDibujo(const ZCIdentificadorRef&, QIcon&);
/// Size of the image, 32 by 32 without one.
QSize GetSizeDibujo(const ZCIdentificadorRef&);
// clang-format on
