#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// One value that a QML file reads of each record.

// clang-format off
/// The properties, by index.
enum : int {
    UserRole_NombreEnQML, UserRole_Formula,
    UserRole_NumeroPropiedades
};

inline const QString& GetRoleNameUserRole(const ZCMapObjeto* o) { return o->Propiedad<QString>(UserRole_NombreEnQML); }
inline bool SetRoleNameUserRole(ZCMapObjeto* o, const QString& v) { return o->SetDataPropiedad(UserRole_NombreEnQML, v); }
inline bool TieneFormulaUserRole(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(UserRole_Formula).isEmpty(); }
inline const ZCFormula& GetFormulaUserRole(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(UserRole_Formula); }
inline bool SetFormulaUserRole(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(UserRole_Formula, v); }
// clang-format on

// Called by the object itself.
void GetTablaPropiedadUserRole(int, ZCMapObjeto*, ZCIdentificadorRef&);
