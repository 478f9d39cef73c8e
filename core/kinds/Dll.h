#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

// An outside library whose functions formulas and processes may call.

/// Calling convention.
enum EMIConvencionDll : int {
    convDEFAULT = 0,
    convX86_CDECL,
    convX86_WIN32_STD,
    convX86_WIN32_FAST_MS,
    convX86_WIN32_FAST_GNU,
    convX86_WIN32_THIS_MS,
    convX86_WIN32_THIS_GNU,
    convX64_WIN64,
    convX64_SYSV,
    convPPC32_DARWIN,
    convARM_ARM,
    convARM_THUMB,
    convMIPS32_EABI,
    convMIPS32_PSPSDK
};
extern const ZCNombresEnum _apszMODllConvenciones;

// clang-format off
/// The properties, by index.
enum : int {
    Dll_Convencion,
    Dll_NumeroPropiedades
};

inline EMIConvencionDll GetConvencionDll(const ZCMapObjeto* o) { return EMIConvencionDll(o->Propiedad<qint8>(Dll_Convencion)); }
inline bool SetConvencionDll(ZCMapObjeto* o, EMIConvencionDll v) { return o->SetDataPropiedad(Dll_Convencion, qint8(v)); }

inline QString GetDescripcionConvencionDll(EMIConvencionDll v) { return _apszMODllConvenciones.Texto(v); }
/// The number by which the call mode is known outside.
int GetConvencionDllDyncall(EMIConvencionDll);
// clang-format on
