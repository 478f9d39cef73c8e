#pragma once

#include "core/model/ZCMapObjeto.h"

// Ten properties in a row, from `primera` on, that name the variables which take the values of a call. The first empty
// one ends them.

constexpr int MaximoVariablesParametro = 10;

/// The n-th, from 0 on; empty outside the ten.
const ZCIdentificadorPrimario& GetVariableParametro(const ZCMapObjeto*, int primera, int n);
bool SetVariableParametro(ZCMapObjeto*, int primera, int n, const ZCIdentificadorPrimario&);
int NumeroVariablesParametro(const ZCMapObjeto*, int primera);
void GetVariablesParametro(const ZCMapObjeto*, int primera, QList<ZCIdentificadorPrimario>&);
/// Empties those that the list does not reach.
void SetVariablesParametro(ZCMapObjeto*, int primera, const QList<ZCIdentificadorPrimario>&);
/// After a parameter was emptied, those behind it are too.
void PostSetVariableParametro(int i, ZCMapObjeto*, int primera);
/// The variables of `propietario` that no other parameter names.
void AddItemsVariableParametro(int i, const ZCMapObjeto*, int primera, const ZCMapObjeto* propietario, ZCEnumList&);
/// Only the last parameter that is shown is open, and may stay empty.
bool EsUltimaVariableParametro(int i, const ZCMapObjeto*);
