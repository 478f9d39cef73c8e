#pragma once

#include "core/kinds/DllFuncion.h"
#include "core/model/ZCMapObjeto.h"

// One parameter of a function of an outside library.

// clang-format off
/// The properties, by index.
enum : int {
    DllFuncionParam_Tipo,
    DllFuncionParam_NumeroPropiedades
};

inline EMITipoDatoDllFuncion GetTipoDllFuncionParam(const ZCMapObjeto* o) { return EMITipoDatoDllFuncion(o->Propiedad<qint8>(DllFuncionParam_Tipo)); }
inline bool SetTipoDllFuncionParam(ZCMapObjeto* o, EMITipoDatoDllFuncion v) { return o->SetDataPropiedad(DllFuncionParam_Tipo, qint8(v)); }

inline QString GetDescripcionTipoDllFuncionParam(EMITipoDatoDllFuncion v) { return _apszMODllFuncionTiposDato.Texto(v); }
// clang-format on
