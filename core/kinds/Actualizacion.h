#pragma once

#include "core/kinds/Comun.h"
#include "core/model/ZCMapObjeto.h"

// Changes the record that a link field points to whenever a record of the table changes.

// clang-format off
/// The properties, by index.
enum : int {
    Actualizacion_CampoEnlazado, Actualizacion_CampoEnlazadoContrario,
    Actualizacion_NumeroPropiedades
};

inline const ZCIdentificadorPrimario& GetCampoEnlazadoActualizacion(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Actualizacion_CampoEnlazado); }
inline bool SetCampoEnlazadoActualizacion(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Actualizacion_CampoEnlazado, v); }
inline const ZCIdentificadorPrimario& GetCampoEnlazadoContrarioActualizacion(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Actualizacion_CampoEnlazadoContrario); }
inline bool SetCampoEnlazadoContrarioActualizacion(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Actualizacion_CampoEnlazadoContrario, v); }

/// The link field that the update follows.
ZCMapObjeto* GetMapCampoEnlazadoActualizacion(const ZCMapObjeto*);
inline int NumeroComponentesActualizacion(const ZCMapObjeto* o) { return o->GetNumeroObjetos(moComponenteActualizacion); }
inline ZCMapObjeto* GetComponenteActualizacion(const ZCMapObjeto* o, int i) { return GetSubObjeto(o, moComponenteActualizacion, i); }
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadActualizacion(int, ZCMapObjeto*);
void GetTablaPropiedadActualizacion(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadActualizacion(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadActualizacion(int, const ZCMapObjeto*);
