/*
 * Gives typed access to one break level of a report, held in an ordinary ZCMapObjeto as a field
 * formula and an order. The order has accessors and a description, but the visibility hook hides
 * it.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One break level of a report.

enum EMIOrdenAgrupamientoInforme : int { ordAscendente = 0, ordDescendente };
extern const ZCNombresEnum _apszMOAgrupamientoInformeOrdenes;

// clang-format off
/// The properties, by index.
enum : int {
    // These indexes follow the property table in AgrupamientoInforme.cpp; changing their order
    // changes how stored objects are read.
    AgrupamientoInforme_Campo, AgrupamientoInforme_Orden,
    AgrupamientoInforme_NumeroPropiedades
};

// An empty formula means that no field has been chosen.
inline bool TieneCampoAgrupamientoInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(AgrupamientoInforme_Campo).isEmpty(); }
inline const ZCFormula& GetCampoAgrupamientoInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(AgrupamientoInforme_Campo); }
inline bool SetCampoAgrupamientoInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(AgrupamientoInforme_Campo, v); }
// Stored as a signed byte and cast back, so the values of the enum must not change.
inline EMIOrdenAgrupamientoInforme GetOrdenAgrupamientoInforme(const ZCMapObjeto* o) { return EMIOrdenAgrupamientoInforme(o->Propiedad<qint8>(AgrupamientoInforme_Orden)); }
inline bool SetOrdenAgrupamientoInforme(ZCMapObjeto* o, EMIOrdenAgrupamientoInforme v) { return o->SetDataPropiedad(AgrupamientoInforme_Orden, qint8(v)); }

inline QString GetDescripcionOrdenAgrupamientoInforme(const ZCMapObjeto* o) { return _apszMOAgrupamientoInformeOrdenes.Texto(GetOrdenAgrupamientoInforme(o)); }
// clang-format on

// Called by the object itself.
inline bool IsVisiblePropiedadAgrupamientoInforme(int i, ZCMapObjeto*) { return i != AgrupamientoInforme_Orden; }
