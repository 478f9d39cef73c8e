#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Opens a form over a filtered list of its table.

// clang-format off
/// The properties, by index.
enum : int {
    Lupa_Formulario, Lupa_FormulaFiltro,
    Lupa_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetFormularioLupa(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Lupa_Formulario); }
inline bool SetFormularioLupa(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Lupa_Formulario, v); }
inline const ZCFormula& GetFormulaFiltroLupa(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Lupa_FormulaFiltro); }
inline bool SetFormulaFiltroLupa(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Lupa_FormulaFiltro, v); }
// clang-format on

// Called by the object itself.
void GetItemsPropiedadLupa(int, ZCMapObjeto*, ZCEnumList&);
void GetErroresLupa(const ZCMapObjeto*, ZCMapErrorInfo*);
