/*
 * Typed access to the properties of a style condition, which are stored in a generic object under
 * an index. Each pair of inline functions ties one index to one C++ type, so callers need neither
 * the index nor the cast.
 */
#pragma once

#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Font and colours of the cells for whose record its formula holds.

// clang-format off
/// The properties, by index.
enum : int {
    // The values run from 0 in the order of the property table. A new property goes directly
    // before the count, which then rises from 4 to 5; elsewhere it would shift the indices of
    // stored ones.
    CondicionEstilo_FormulaCondicion, CondicionEstilo_Fuente, CondicionEstilo_ColorTexto, CondicionEstilo_ColorFondo,
    CondicionEstilo_NumeroPropiedades
};

inline bool TieneFormulaCondicionEstilo(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(CondicionEstilo_FormulaCondicion).isEmpty(); }
inline const ZCFormula& GetFormulaCondicionEstilo(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(CondicionEstilo_FormulaCondicion); }
// The result is that of SetDataPropiedad, as in the other setters.
inline bool SetFormulaCondicionEstilo(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(CondicionEstilo_FormulaCondicion, v); }
inline const ZCFont& GetFuenteCondicionEstilo(const ZCMapObjeto* o) { return o->Propiedad<ZCFont>(CondicionEstilo_Fuente); }
inline bool SetFuenteCondicionEstilo(ZCMapObjeto* o, const ZCFont& v) { return o->SetDataPropiedad(CondicionEstilo_Fuente, v); }
inline const ZCColor& GetColorTextoCondicionEstilo(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(CondicionEstilo_ColorTexto); }
inline bool SetColorTextoCondicionEstilo(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(CondicionEstilo_ColorTexto, v); }
inline const ZCColor& GetColorFondoCondicionEstilo(const ZCMapObjeto* o) { return o->Propiedad<ZCColor>(CondicionEstilo_ColorFondo); }
inline bool SetColorFondoCondicionEstilo(ZCMapObjeto* o, const ZCColor& v) { return o->SetDataPropiedad(CondicionEstilo_ColorFondo, v); }
// clang-format on

// Called by the object itself.
void OnInitCondicionEstilo(ZCMapObjeto*);
