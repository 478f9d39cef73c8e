/*
 * Gives typed access to the four properties of a report calculation, which is a plain ZCMapObjeto
 * and has no class of its own. Each accessor pairs a property index with the C++ type in which
 * that property is stored, so callers never name either. The functions at the end are the hooks
 * that the kind's ZCMapInfo points to.
 */
#pragma once

#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// A running total of a report, kept in a local variable.

enum EMIModoCalculoInforme : int { calAcumulado = 0, calAbsoluto };
// Declared extern because a constexpr object at namespace scope would otherwise be local to its
// own source file.
extern const ZCNombresEnum _apszMOCalculoInformeModos;

// clang-format off
/// The properties, by index.
enum : int {
    // Each value is a row number in _aMapPropiedadesCalculoInforme, from 0 for the formula to 3
    // for the mode; the last enumerator is thus the count, 4.
    CalculoInforme_Formula, CalculoInforme_Variable, CalculoInforme_ReiniciarEn, CalculoInforme_Modo,
    CalculoInforme_NumeroPropiedades
};

inline bool TieneFormulaCalculoInforme(const ZCMapObjeto* o) { return !o->Propiedad<ZCFormula>(CalculoInforme_Formula).isEmpty(); }
inline const ZCFormula& GetFormulaCalculoInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCFormula>(CalculoInforme_Formula); }
inline bool SetFormulaCalculoInforme(ZCMapObjeto* o, const ZCFormula& v) { return o->SetDataPropiedad(CalculoInforme_Formula, v); }
inline const ZCIdentificadorPrimario& GetVariableCalculoInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(CalculoInforme_Variable); }
inline bool SetVariableCalculoInforme(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(CalculoInforme_Variable, v); }
// An empty identifier means that the total restarts only with the report.
inline const ZCIdentificadorPrimario& GetReiniciarAgrupamientoCalculoInforme(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(CalculoInforme_ReiniciarEn); }
inline bool SetReiniciarAgrupamientoCalculoInforme(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(CalculoInforme_ReiniciarEn, v); }
// Read as qint8 because the row is tdInt8, although the enum itself is an int; the setter narrows
// it back.
inline EMIModoCalculoInforme GetModoCalculoInforme(const ZCMapObjeto* o) { return EMIModoCalculoInforme(o->Propiedad<qint8>(CalculoInforme_Modo)); }
inline bool SetModoCalculoInforme(ZCMapObjeto* o, EMIModoCalculoInforme v) { return o->SetDataPropiedad(CalculoInforme_Modo, qint8(v)); }

inline QString GetDescripcionModoCalculoInforme(const ZCMapObjeto* o) { return _apszMOCalculoInformeModos.Texto(GetModoCalculoInforme(o)); }
// clang-format on

// Called by the object itself.
void GetItemsPropiedadCalculoInforme(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadCalculoInforme(int, const ZCMapObjeto*);
bool PuedeFaltarCalculoInforme(int, const ZCMapObjeto*);
void GetErroresCalculoInforme(const ZCMapObjeto*, ZCMapErrorInfo*);
