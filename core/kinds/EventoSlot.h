#pragma once

#include "core/model/ZCMapObjeto.h"

// What happens on an event: instructions, or a script.

// clang-format off
/// The properties, by index.
enum : int {
    EventoSlot_Lenguaje, EventoSlot_Script,
    EventoSlot_NumeroPropiedades
};

inline int GetLenguajeEventoSlot(const ZCMapObjeto* o) { return o->Propiedad<qint8>(EventoSlot_Lenguaje); }
inline bool SetLenguajeEventoSlot(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(EventoSlot_Lenguaje, qint8(v)); }
inline const QString& GetFileScriptEventoSlot(const ZCMapObjeto* o) { return o->Propiedad<QString>(EventoSlot_Script); }
inline bool SetFileScriptEventoSlot(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(EventoSlot_Script, v); }
// clang-format on

// Called by the object itself.
bool IsEnablePropiedadEventoSlot(int, ZCMapObjeto*);
bool IsVisiblePropiedadEventoSlot(int, ZCMapObjeto*);
void GetItemsPropiedadEventoSlot(int, ZCMapObjeto*, ZCEnumList&);
EMIOrigenDeDatos GetOrigenEventoSlot(ZCMapObjeto*, ZCIdentificadorRef&);
EMIOrigenDeDatos GetDestinoEventoSlot(ZCMapObjeto*, ZCIdentificadorRef&);
