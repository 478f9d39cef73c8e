#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// A UDP port of the solution.

// clang-format off
/// The properties, by index.
enum : int {
    ProtocoloUDP_FormulaPuertoEscucha,
    ProtocoloUDP_NumeroPropiedades
};

inline const ZCFormula& GetFormulaPuertoProtocoloUDP(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ProtocoloUDP_FormulaPuertoEscucha); }
inline bool SetFormulaPuertoProtocoloUDP(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ProtocoloUDP_FormulaPuertoEscucha, v); }
inline bool TieneFormulaPuertoProtocoloUDP(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(ProtocoloUDP_FormulaPuertoEscucha).isEmpty(); }
// clang-format on
