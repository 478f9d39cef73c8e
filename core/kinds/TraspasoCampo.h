#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// How a field of a new layout of a table gets its value from records of the old one.

// clang-format off
/// The properties, by index.
enum : int {
    TraspasoCampo_CampoNuevo, TraspasoCampo_CampoViejo, TraspasoCampo_Formula,
    TraspasoCampo_NumeroPropiedades
};

inline bool HayFormulaTraspasoCampo(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(TraspasoCampo_Formula).isEmpty(); }
inline const ZCFormula& GetFormulaTraspasoCampo(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(TraspasoCampo_Formula); }
inline bool SetFormulaTraspasoCampo(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(TraspasoCampo_Formula, v); }

/// How a field of a new layout gets its value: from an old field, or from a formula (null when there is none).
bool GetTraspasoDeCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& nuevo, QString& viejo, const ZCFormula** formula);
/// The old field may have gone from the table, or from one behind a link: false unless the formula names it, else
/// `verificable` has the new one in its place.
bool SinCampoViejoTraspasoCampo(const ZCMapObjeto*, ZCFormula& verificable);
// clang-format on

// Called by the object itself.
void GetTablaPropiedadTraspasoCampo(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadTraspasoCampo(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadTraspasoCampo(int, const ZCMapObjeto*);
void GetErroresTraspasoCampo(const ZCMapObjeto*, ZCMapErrorInfo*);
