#pragma once

#include "core/model/ZCMapObjeto.h"

// An SVG image that other objects name.

// clang-format off
/// The properties, by index.
enum : int {
    Svg_Imagen,
    Svg_NumeroPropiedades
};

inline QByteArray GetImagenSvg(const ZCMapObjeto* o) { return o->Propiedad<QString>(Svg_Imagen).toLatin1(); }
/// The bytes up to the first zero.
inline bool SetImagenSvg(ZCMapObjeto* o, const QByteArray& svg) { return o->SetDataPropiedad(Svg_Imagen, QString::fromLatin1(svg.constData())); }
// clang-format on

// Called by the object itself.
bool IsEnablePropiedadSvg(int, ZCMapObjeto*);
bool IsVisiblePropiedadSvg(int, ZCMapObjeto*);
