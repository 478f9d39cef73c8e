/*
 * Gives typed access to the stored properties of a process and declares its hooks. The origin goes
 * with the associated table and the destination with the "Tabla destino" property; without its
 * table, each counts as odNinguno when asked through the hooks.
 */
#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCMapObjeto.h"

// Instructions, or a script, that work on a record, a list or nothing.

// clang-format off
/// The properties, by index.
enum : int {
    // Same order as the rows of _aMapPropiedadesProceso, whose places these values are.
    Proceso_Origen, Proceso_TablaDestino, Proceso_Destino, Proceso_Lenguaje, Proceso_FicheroScript,
    Proceso_NumeroPropiedades
};

// Stores the value even without an associated table; GetTipoOrigenProceso hides it until there is
// one.
inline bool SetTipoOrigenProceso(ZCMapObjeto* o, EMIOrigenDeDatos v) { return o->SetDataPropiedad(Proceso_Origen, qint8(v)); }
inline const ZCIdentificadorRef& GetTablaDestinoProceso(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Proceso_TablaDestino); }
inline bool SetTablaDestinoProceso(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Proceso_TablaDestino, v); }
// Gives what is stored, without looking at the destination table. GetDestinoProceso is the one
// that checks it.
inline EMIOrigenDeDatos GetTipoDestinoProceso(const ZCMapObjeto* o) { return EMIOrigenDeDatos(o->Propiedad<qint8>(Proceso_Destino)); }
inline bool SetTipoDestinoProceso(ZCMapObjeto* o, EMIOrigenDeDatos v) { return o->SetDataPropiedad(Proceso_Destino, qint8(v)); }
// With 0 the script file is not shown; any other value makes it visible.
inline int GetLenguajeProceso(const ZCMapObjeto* o) { return o->Propiedad<qint8>(Proceso_Lenguaje); }
inline bool SetLenguajeProceso(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(Proceso_Lenguaje, qint8(v)); }
inline const QString& GetPathFileScriptProceso(const ZCMapObjeto* o) { return o->Propiedad<QString>(Proceso_FicheroScript); }
inline bool SetPathFileScriptProceso(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(Proceso_FicheroScript, v); }

/// odNinguno without a table, whatever is stored.
EMIOrigenDeDatos GetTipoOrigenProceso(const ZCMapObjeto*);
inline QString GetDescripcionTipoOrigenProceso(const ZCMapObjeto* o) { return GetDescripcionOrigenDeDatos(GetTipoOrigenProceso(o)); }
inline QString GetDescripcionTipoDestinoProceso(const ZCMapObjeto* o) { return GetDescripcionOrigenDeDatos(GetTipoDestinoProceso(o)); }
// clang-format on

// Called by the object itself.
bool IsEnablePropiedadProceso(int, ZCMapObjeto*);
bool IsVisiblePropiedadProceso(int, ZCMapObjeto*);
void PostSetPropiedadProceso(int, ZCMapObjeto*);
void GetItemsPropiedadProceso(int, ZCMapObjeto*, ZCEnumList&);
// Both return the kind of data and leave its table in the reference, which is emptied if there is
// none.
EMIOrigenDeDatos GetOrigenProceso(ZCMapObjeto*, ZCIdentificadorRef&);
EMIOrigenDeDatos GetDestinoProceso(ZCMapObjeto*, ZCIdentificadorRef&);
