#pragma once

#include "core/model/ZCMapObjeto.h"

// A plural link: the records of a detail table that point to one record of this table. Derived, never stored.

// clang-format off
/// The properties, by index.
enum : int {
    Historico_TablaEnlazada, Historico_Indice, Historico_Heredado,
    Historico_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetIDTablaHistorico(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Historico_TablaEnlazada); }
inline bool SetIDTablaHistorico(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Historico_TablaEnlazada, v); }
inline const ZCIdentificadorPrimario& GetIndiceHistorico(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Historico_Indice); }
inline bool SetIndiceHistorico(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Historico_Indice, v); }
inline bool EsHistoricoHeredado(const ZCMapObjeto* o) { return o->Propiedad<bool>(Historico_Heredado); }
inline bool SetHistoricoHeredado(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Historico_Heredado, v); }

QString GetIDLegibleTablaHistorico(const ZCMapObjeto*);
/// What the plural link to the records of a table by one of its indexes is called.
ZCIdentificadorPrimario ComponerIDHistorico(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice);
// clang-format on

// Called by the object itself.
void PostSetPropiedadHistorico(int, ZCMapObjeto*);
void GetTablaPropiedadHistorico(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadHistorico(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadHistorico(int, const ZCMapObjeto*);
