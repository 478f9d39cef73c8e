#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

// A typed value for formulas and processes: global in a box, local in any other object.

/// Where the value of a global variable lives.
enum EMIPersistenciaVariable : int { perDisco = 0, perMemoria };
extern const ZCNombresEnum _apszMOVariablePersistencias;

enum EMITipoVariable : int { tvAlfabetico = 0, tvNumerico, tvFecha, tvHora, tvTiempo, tvBooleano };
extern const ZCNombresEnum _apszMOVariableTipos;

// clang-format off
/// The properties, by index.
enum : int {
    Variable_Persistencia, Variable_Tipo, Variable_Array, Variable_Dimensiones, Variable_Decimales, Variable_Signo,
    Variable_Minimo, Variable_Maximo,
    Variable_NumeroPropiedades
};

inline EMIPersistenciaVariable GetPersistenciaVariable(const ZCMapObjeto* o) { return EMIPersistenciaVariable(o->Propiedad<qint8>(Variable_Persistencia)); }
inline bool SetPersistenciaVariable(ZCMapObjeto* o, EMIPersistenciaVariable v) { return o->SetDataPropiedad(Variable_Persistencia, qint8(v)); }
inline EMITipoVariable GetTipoVariable(const ZCMapObjeto* o) { return EMITipoVariable(o->Propiedad<qint8>(Variable_Tipo)); }
inline bool SetTipoVariable(ZCMapObjeto* o, EMITipoVariable v) { return o->SetDataPropiedad(Variable_Tipo, qint8(v)); }
inline bool GetArrayVariable(const ZCMapObjeto* o) { return o->Propiedad<bool>(Variable_Array); }
inline bool SetArrayVariable(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Variable_Array, v); }
inline int GetDimensionesVariable(const ZCMapObjeto* o) { return o->Propiedad<quint16>(Variable_Dimensiones); }
inline bool SetDimensionesVariable(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Variable_Dimensiones, quint16(v)); }
inline int GetDecimalesVariable(const ZCMapObjeto* o) { return o->Propiedad<quint8>(Variable_Decimales); }
inline bool SetDecimalesVariable(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Variable_Decimales, quint8(v)); }
inline bool GetSignoVariable(const ZCMapObjeto* o) { return o->Propiedad<bool>(Variable_Signo); }
inline bool SetSignoVariable(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Variable_Signo, v); }
inline double GetMinimoVariable(const ZCMapObjeto* o) { return o->Propiedad<double>(Variable_Minimo); }
inline bool SetMinimoVariable(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Variable_Minimo, v); }
inline double GetMaximoVariable(const ZCMapObjeto* o) { return o->Propiedad<double>(Variable_Maximo); }
inline bool SetMaximoVariable(ZCMapObjeto* o, double v) { return o->SetDataPropiedad(Variable_Maximo, v); }

inline bool EsVariableGlobal(const ZCMapObjeto* o) { return !o->GetObjetoPadre(); }
inline bool EsVariableLocal(const ZCMapObjeto* o) { return o->GetObjetoPadre(); }
inline QString GetDescripcionTipoVariable(const ZCMapObjeto* o) { return _apszMOVariableTipos.Texto(GetTipoVariable(o)); }
void GetMimeSourceIcosTipoVariable(EMITipoVariable, QString& ruta, bool array);
/// What the sign and the decimals allow.
void CalculaRangosMinimoMaximoVariable(const ZCMapObjeto*, double& minimo, double& maximo);
/// The stored range, else the computed one.
void GetRangosMinimoMaximoVariable(const ZCMapObjeto*, double& minimo, double& maximo);
inline bool EstaDentroDelRangoDeLaVariable(const ZCMapObjeto* o, double v) { return GetMinimoVariable(o) <= v && v <= GetMaximoVariable(o); }
// clang-format on

// Called by the object itself.
void OnInitVariable(ZCMapObjeto*);
bool IsEnablePropiedadVariable(int, ZCMapObjeto*);
bool IsVisiblePropiedadVariable(int, ZCMapObjeto*);
void PostSetPropiedadVariable(int, ZCMapObjeto*);
