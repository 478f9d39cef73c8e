/*
 * Gives typed access to the type, the images and the numbers of an SVG control, and declares the
 * rules that depend on its type. The images share one getter and one setter that take the slot,
 * while the other properties have a pair each. To draw, ask how many slots the type uses and then
 * fetch the images from slot 1 up to that count.
 */
#pragma once

#include "core/kinds/Control.h"
#include "core/model/ZCMapObjeto.h"

// The images and numbers from which an SVG control draws itself.

// clang-format off
/// The properties, by index.
enum : int {
    // With the type at index 0, the index of an image is also its slot number: Svgcontrol_SVG1 is
    // 1 and Svgcontrol_SVG16 is 16. The visibility rule and the slot accessors rely on this.
    Svgcontrol_TipoControl, Svgcontrol_SVG1, Svgcontrol_SVG2, Svgcontrol_SVG3, Svgcontrol_SVG4, Svgcontrol_SVG5,
    Svgcontrol_SVG6, Svgcontrol_SVG7, Svgcontrol_SVG8, Svgcontrol_SVG9, Svgcontrol_SVG10, Svgcontrol_SVG11,
    Svgcontrol_SVG12, Svgcontrol_SVG13, Svgcontrol_SVG14, Svgcontrol_SVG15, Svgcontrol_SVG16, Svgcontrol_OrigenX,
    Svgcontrol_OrigenY, Svgcontrol_Minimo, Svgcontrol_Maximo, Svgcontrol_AnguloInicio, Svgcontrol_AnguloFinal,
    Svgcontrol_NumeroPropiedades
};

// The type is kept in one signed byte and cast back, so the values of EMITipoControl used here
// have to lie within -128 to 127.
inline EMITipoControl GetTipoControlSvgcontrol(const ZCMapObjeto* o) { return EMITipoControl(o->Propiedad<qint8>(Svgcontrol_TipoControl)); }
inline bool SetTipoControlSvgcontrol(ZCMapObjeto* o, EMITipoControl v) { return o->SetDataPropiedad(Svgcontrol_TipoControl, qint8(v)); }
inline double GetXOrigenSvgcontrol(const ZCMapObjeto* o) { return o->Propiedad<double>(Svgcontrol_OrigenX); }
inline bool SetXOrigenSvgcontrol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Svgcontrol_OrigenX, v); }
inline double GetYOrigenSvgcontrol(const ZCMapObjeto* o) { return o->Propiedad<double>(Svgcontrol_OrigenY); }
inline bool SetYOrigenSvgcontrol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Svgcontrol_OrigenY, v); }
// The range is held in whole numbers, unlike the origin and the angles, which are doubles.
inline int GetMinimoSvgcontrol(const ZCMapObjeto* o) { return o->Propiedad<int>(Svgcontrol_Minimo); }
inline bool SetMinimoSvgcontrol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Svgcontrol_Minimo, v); }
inline int GetMaximoSvgcontrol(const ZCMapObjeto* o) { return o->Propiedad<int>(Svgcontrol_Maximo); }
inline bool SetMaximoSvgcontrol(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Svgcontrol_Maximo, v); }
inline double GetAnguloInicioSvgcontrol(const ZCMapObjeto* o) { return o->Propiedad<double>(Svgcontrol_AnguloInicio); }
inline bool SetAnguloInicioSvgcontrol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Svgcontrol_AnguloInicio, v); }
inline double GetAnguloFinSvgcontrol(const ZCMapObjeto* o) { return o->Propiedad<double>(Svgcontrol_AnguloFinal); }
inline bool SetAnguloFinSvgcontrol(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Svgcontrol_AnguloFinal, v); }

// Slots 1 to 16.
inline const ZCIdentificadorRef& GetSvgSvgcontrol(const ZCMapObjeto* o, int i) { return o->Propiedad<ZCIdentificadorRef>(i); }
// The slot goes through unchanged as a property index, in the getter too, so it must lie within 1
// to 16: 17 is already the x origin, which is a double and no reference.
inline bool SetSvgSvgcontrol(ZCMapObjeto* o, int i, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(i, v); }
// This one tests the slot itself and gives null outside 1 to 16.
ZCMapObjeto* GetMapObjetoSvgSvgcontrol(const ZCMapObjeto*, int i);
/// How many slots the type of control uses.
int GetNumeroImagenesSvgcontrol(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadSvgcontrol(int, ZCMapObjeto*);
// Adds nothing for the numeric properties, which have no list to choose from.
void GetItemsPropiedadSvgcontrol(int, ZCMapObjeto*, ZCEnumList&);
