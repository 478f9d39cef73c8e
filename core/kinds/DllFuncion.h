#pragma once

#include "core/kinds/Dll.h"
#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

// One function of an outside library; its name is the name of the exported symbol.

/// C type of a parameter or a result; the pointer types follow the plain ones.
enum EMITipoDatoDllFuncion : int {
    dllVoid = 0,
    dllChar,
    dllUChar,
    dllShort,
    dllUShort,
    dllInt,
    dllUInt,
    dllLong,
    dllULong,
    dllLongLong,
    dllULongLong,
    dllBool,
    dllFloat,
    dllDouble,
    dllPunteroVoid,
    dllPunteroChar,
    dllPunteroUChar,
    dllPunteroShort,
    dllPunteroUShort,
    dllPunteroInt,
    dllPunteroUInt,
    dllPunteroLong,
    dllPunteroULong,
    dllPunteroLongLong,
    dllPunteroULongLong,
    dllPunteroBool,
    dllPunteroFloat,
    dllPunteroDouble
};
extern const ZCNombresEnum _apszMODllFuncionTiposDato;

// clang-format off
/// The properties, by index.
enum : int {
    DllFuncion_Retorno, DllFuncion_Convencion,
    DllFuncion_NumeroPropiedades
};

inline EMITipoDatoDllFuncion GetRetornoDllFuncion(const ZCMapObjeto* o) { return EMITipoDatoDllFuncion(o->Propiedad<qint8>(DllFuncion_Retorno)); }
inline bool SetRetornoDllFuncion(ZCMapObjeto* o, EMITipoDatoDllFuncion v) { return o->SetDataPropiedad(DllFuncion_Retorno, qint8(v)); }
inline EMIConvencionDll GetConvencionDllFuncion(const ZCMapObjeto* o) { return EMIConvencionDll(o->Propiedad<qint8>(DllFuncion_Convencion)); }
inline bool SetConvencionDllFuncion(ZCMapObjeto* o, EMIConvencionDll v) { return o->SetDataPropiedad(DllFuncion_Convencion, qint8(v)); }

inline QString GetDescripcionConvencionDllFuncion(EMIConvencionDll v) { return GetDescripcionConvencionDll(v); }
inline QString GetDescripcionRetornoDllFuncion(EMITipoDatoDllFuncion v) { return _apszMODllFuncionTiposDato.Texto(v); }
// clang-format on
