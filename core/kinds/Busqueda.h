#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// Finds a list of records through its components, one after the other.

// clang-format off
/// The properties, by index.
enum : int {
    Busqueda_Formulario, Busqueda_InvertirLista, Busqueda_FormulaFiltro,
    Busqueda_NumeroPropiedades
};

inline const ZCIdentificadorRef& GetFormularioBusqueda(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Busqueda_Formulario); }
inline bool SetFormularioBusqueda(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Busqueda_Formulario, v); }
inline bool EsInvertirListaBusqueda(const ZCMapObjeto* o) { return o->Propiedad<bool>(Busqueda_InvertirLista); }
inline bool SetInvertirListaBusqueda(ZCMapObjeto* o, bool v) { return o->SetDataPropiedad(Busqueda_InvertirLista, v); }
inline const ZCFormula& GetFormulaFiltroBusqueda(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(Busqueda_FormulaFiltro); }
inline bool SetFormulaFiltroBusqueda(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(Busqueda_FormulaFiltro, v); }
// clang-format on

// Called by the object itself.
bool IsVisiblePropiedadBusqueda(int, ZCMapObjeto*);
void GetItemsPropiedadBusqueda(int, ZCMapObjeto*, ZCEnumList&);
void GetErroresBusqueda(const ZCMapObjeto*, ZCMapErrorInfo*);
