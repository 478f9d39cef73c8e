#pragma once

#include "core/kinds/VariablesParametro.h"
#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCMapObjeto.h"

// One end of a TCP protocol: the instructions run there. Its identifier says which end.

/// The end of a protocol. The identifier of an intercom tells it: "SERVER" or "CLIENT".
enum EMITipoIntercomunicador : int { comNinguno = -1, comServidor = 0, comCliente };
extern const ZCNombresEnum _apszMOIntercomunicadorTipos;

// clang-format off
/// The properties, by index.
enum : int {
    Intercomunicador_Tipo, Intercomunicador_Parametro1, Intercomunicador_Parametro2, Intercomunicador_Parametro3,
    Intercomunicador_Parametro4, Intercomunicador_Parametro5, Intercomunicador_Parametro6,
    Intercomunicador_Parametro7, Intercomunicador_Parametro8, Intercomunicador_Parametro9,
    Intercomunicador_Parametro10,
    Intercomunicador_NumeroPropiedades
};

EMITipoIntercomunicador GetTipoIntercomunicador(const ZCMapObjeto*);
ZCIdentificadorPrimario GetIDIntercomunicador(EMITipoIntercomunicador);
void SetIDIntercomunicador(ZCMapObjeto*, EMITipoIntercomunicador);
QString GetDescripcionTipoIntercomunicador(EMITipoIntercomunicador);
inline QString GetDescripcionTipoIntercomunicador(const ZCMapObjeto* o) { return GetDescripcionTipoIntercomunicador(GetTipoIntercomunicador(o)); }
// Ten parameters, n from 0; the first empty one ends them.
inline const ZCIdentificadorPrimario& GetIdVariableIntercomunicador(const ZCMapObjeto* o, int n) { return GetVariableParametro(o, Intercomunicador_Parametro1, n); }
inline bool SetIdVariableIntercomunicador(ZCMapObjeto* o, int n, const ZCIdentificadorPrimario& v) { return SetVariableParametro(o, Intercomunicador_Parametro1, n, v); }
int NumeroParametrosIntercomunicador(const ZCMapObjeto*);
void GetIdVariablesIntercomunicador(const ZCMapObjeto*, QList<ZCIdentificadorPrimario>&);
void SetIdVariablesIntercomunicador(ZCMapObjeto*, const QList<ZCIdentificadorPrimario>&);
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadIntercomunicador(int, ZCMapObjeto*);
void PostSetPropiedadIntercomunicador(int, ZCMapObjeto*);
void GetItemsPropiedadIntercomunicador(int, ZCMapObjeto*, ZCEnumList&);
void AutoCalculaPropiedadIntercomunicador(int, ZCMapObjeto*);
ZCMapObjeto* GetObjetoPropiedadIntercomunicador(int, const ZCMapObjeto*);
