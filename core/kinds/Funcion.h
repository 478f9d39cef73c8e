#pragma once

#include "core/kinds/VariablesParametro.h"
#include "core/model/ZCMapObjeto.h"

// Instructions with parameters: up to ten of its own local variables.

// clang-format off
/// The properties, by index.
enum : int {
    Funcion_Parametro1, Funcion_Parametro2, Funcion_Parametro3, Funcion_Parametro4, Funcion_Parametro5,
    Funcion_Parametro6, Funcion_Parametro7, Funcion_Parametro8, Funcion_Parametro9, Funcion_Parametro10,
    Funcion_NumeroPropiedades
};

// Ten parameters; the first empty one ends them.
inline const ZCIdentificadorPrimario& GetIdVariableFuncion(const ZCMapObjeto* o, int n) { return GetVariableParametro(o, Funcion_Parametro1, n); }
inline bool SetIdVariableFuncion(ZCMapObjeto* o, int n, const ZCIdentificadorPrimario& v) { return SetVariableParametro(o, Funcion_Parametro1, n, v); }
int NumeroParametrosFuncion(const ZCMapObjeto*);
void GetIdVariablesFuncion(const ZCMapObjeto*, QList<ZCIdentificadorPrimario>&);
void SetIdVariablesFuncion(ZCMapObjeto*, const QList<ZCIdentificadorPrimario>&);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadFuncion(int, ZCMapObjeto*);
void PostSetPropiedadFuncion(int, ZCMapObjeto*);
void GetItemsPropiedadFuncion(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadFuncion(int, const ZCMapObjeto*);
