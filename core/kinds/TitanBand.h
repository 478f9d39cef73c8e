#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// A titled group of columns of an advanced grid.

// clang-format off
/// The properties, by index.
enum : int {
    TitanBand_Ancho, TitanBand_AlineamientoHorizontalTexto, TitanBand_AlineamientoVerticalTexto, TitanBand_Titulo,
    TitanBand_BandaMadre,
    TitanBand_NumeroPropiedades
};

inline int GetAnchoTitanBand(const ZCMapObjeto* o) { return o->Propiedad<quint16>(TitanBand_Ancho); }
inline bool SetAnchoTitanBand(ZCMapObjeto* o, int v) { return o->SetDataPropiedad(TitanBand_Ancho, quint16(v)); }
inline EMIAlineacionHorizontalGeneric GetAlineamientoTextoHorizontalTitanBand(const ZCMapObjeto* o) { return EMIAlineacionHorizontalGeneric(o->Propiedad<qint8>(TitanBand_AlineamientoHorizontalTexto)); }
inline bool SetAlineamientoTextoHorizontalTitanBand(ZCMapObjeto* o, EMIAlineacionHorizontalGeneric v) { return o->SetDataPropiedad(TitanBand_AlineamientoHorizontalTexto, qint8(v)); }
inline EMIAlineacionVerticalGeneric GetAlineamientoTextoVerticalTitanBand(const ZCMapObjeto* o) { return EMIAlineacionVerticalGeneric(o->Propiedad<qint8>(TitanBand_AlineamientoVerticalTexto)); }
inline bool SetAlineamientoTextoVerticalTitanBand(ZCMapObjeto* o, EMIAlineacionVerticalGeneric v) { return o->SetDataPropiedad(TitanBand_AlineamientoVerticalTexto, qint8(v)); }
inline const ZCFormula& GetContenidoTitanBand(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(TitanBand_Titulo); }
inline bool SetContenidoTitanBand(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(TitanBand_Titulo, v); }
inline const ZCIdentificadorPrimario& GetParentBandTitanBand(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(TitanBand_BandaMadre); }

inline Qt::Alignment GetAlineamientoTextoTitanBand(const ZCMapObjeto* o) { return AlineacionGenericToQt(GetAlineamientoTextoHorizontalTitanBand(o), GetAlineamientoTextoVerticalTitanBand(o)); }
inline bool SetParentBandTitanBand(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(TitanBand_BandaMadre, v); }
ZCMapObjeto* GetMapParentBandTitanBand(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
void OnInitTitanBand(ZCMapObjeto*);
bool IsVisiblePropiedadTitanBand(int, ZCMapObjeto*);
void GetItemsPropiedadTitanBand(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadTitanBand(int, const ZCMapObjeto*);
