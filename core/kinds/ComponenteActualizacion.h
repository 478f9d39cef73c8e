/*
 * Gives typed access to the four properties of an update component: a condition, the field to
 * change, the mode and the formula with the value. The field belongs to the table at the other end
 * of the link that the parent update follows, while the two formulas are written for the table
 * that owns the update. The callbacks keep those two tables apart.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One field that an update changes.

enum EMIModoComponenteActualizacion : int { actAcumular = 0, actValorAbsoluto };
// Shared so that the rules can offer the modes one by one.
extern const ZCNombresEnum _apszMOCompActModos;

// clang-format off
/// The properties, by index.
enum : int {
    // The indexes follow the rows of the property table; the callbacks below receive one of them
    // as their first argument.
    ComponenteActualizacion_CondicionParaModificar, ComponenteActualizacion_Campo, ComponenteActualizacion_Modo,
    ComponenteActualizacion_Formula,
    ComponenteActualizacion_NumeroPropiedades
};

inline const ZCFormula& GetCondicionComponenteActualizacion(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ComponenteActualizacion_CondicionParaModificar); }
inline bool SetCondicionComponenteActualizacion(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ComponenteActualizacion_CondicionParaModificar, v); }
// A primary identifier says nothing of its table, so it has to be looked up in the one from
// GetMapTablaCampoEnlazadoCompAct.
inline const ZCIdentificadorPrimario& GetIDCampoComponenteActualizacion(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(ComponenteActualizacion_Campo); }
inline bool SetIDCampoComponenteActualizacion(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(ComponenteActualizacion_Campo, v); }
// Read as qint8, the stored type, and then cast without a range check.
inline EMIModoComponenteActualizacion GetModoComponenteActualizacion(const ZCMapObjeto* o) { return EMIModoComponenteActualizacion(o->Propiedad<qint8>(ComponenteActualizacion_Modo)); }
inline bool SetModoComponenteActualizacion(ZCMapObjeto* o, EMIModoComponenteActualizacion v) { return o->SetDataPropiedad(ComponenteActualizacion_Modo, qint8(v)); }
inline const ZCFormula& GetFormulaValorComponenteActualizacion(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(ComponenteActualizacion_Formula); }
inline bool SetFormulaValorComponenteActualizacion(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(ComponenteActualizacion_Formula, v); }

/// The table that the update changes.
ZCMapObjeto* GetMapTablaCampoEnlazadoCompAct(const ZCMapObjeto*);
// clang-format on

// Called by the object itself.
void PostSetPropiedadComponenteActualizacion(int, ZCMapObjeto*);
void GetTablaPropiedadComponenteActualizacion(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadComponenteActualizacion(int, ZCMapObjeto*, ZCEnumList&);
// Gives the field for ComponenteActualizacion_Campo and null for any other index.
ZCMapObjeto* GetObjetoPropiedadComponenteActualizacion(int, const ZCMapObjeto*);
void GetErroresComponenteActualizacion(const ZCMapObjeto*, ZCMapErrorInfo*);
