#pragma once

#include "core/kinds/Intercomunicador.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// A TCP server of the solution, with the instructions of both its ends.

// clang-format off
/// The properties, by index.
enum : int {
    ProtocoloTCP_FormulaPuertoEscucha,
    ProtocoloTCP_NumeroPropiedades
};

inline const ZCFormula& GetFormulaPuertoProtocoloTCP(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ProtocoloTCP_FormulaPuertoEscucha); }
inline bool SetFormulaPuertoProtocoloTCP(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ProtocoloTCP_FormulaPuertoEscucha, v); }
inline bool TieneFormulaPuertoProtocoloTCP(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(ProtocoloTCP_FormulaPuertoEscucha).isEmpty(); }

ZCMapObjeto* CrearIntercomunicadorProtocoloTCP(ZCMapObjeto*, EMITipoIntercomunicador);
ZCMapObjeto* GetIntercomunicadorProtocoloTCP(const ZCMapObjeto*, EMITipoIntercomunicador);
// clang-format on

// Called by the object itself.
void OnInitProtocoloTCP(ZCMapObjeto*);
