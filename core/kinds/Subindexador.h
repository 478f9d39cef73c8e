/*
 * Gives typed access to the index, the formulas and the condition of a subindexer, and declares
 * the hooks that its descriptor uses. The stored values say little on their own: the index is an
 * id within a table that is derived from the column or control around the subindexer.
 */
#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Narrows the choice of a linked record by the leading parts of one of its indexes.

// clang-format off
/// The properties, by index.
enum : int {
    Subindexador_Indice, Subindexador_ResolucionPartesIndice, Subindexador_CondicionActivo,
    Subindexador_NumeroPropiedades
};

// To get the index itself, go through GetObjetoPropiedadSubindexador, which finds the table first.
inline const ZCIdentificadorPrimario& GetIndiceSubindexador(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Subindexador_Indice); }
inline bool SetIndiceSubindexador(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Subindexador_Indice, v); }
// The list holds formulas without the parts they belong to; those follow from the index and the
// field shown.
inline const QList<ZCFormula>& GetFormulasDeResolucionSubindexador(const ZCMapObjeto* o) { return o->Propiedad<QList<ZCFormula>>(Subindexador_ResolucionPartesIndice); }
inline bool SetFormulasDeResolucionSubindexador(ZCMapObjeto* o, const QList<ZCFormula>& v) { return o->SetDataPropiedad(Subindexador_ResolucionPartesIndice, v); }
// Tells an absent condition from one that is present, without evaluating it.
inline bool TieneFormulaCondicionActivoSubindexador(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(Subindexador_CondicionActivo).isEmpty(); }
inline const ZCFormula& GetCondicionActivoSubindexador(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Subindexador_CondicionActivo); }
inline bool SetCondicionActivoSubindexador(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Subindexador_CondicionActivo, v); }
// clang-format on

// Called by the object itself.
void GetTablaPropiedadSubindexador(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadSubindexador(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadSubindexador(int, const ZCMapObjeto*);
