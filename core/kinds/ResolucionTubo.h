#pragma once

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

// The formulas that give the fields of the destination of a pipe their values.

/// The fields that can have one, in the order of the table.
void AddCamposTubo(const ZCIdentificadorRef& tablaDestino, ZCEnumList&);

// Pipes once kept their formulas by the position of the destination field instead of its name.

/// The formulas with the fields that they were for. While the table is not loaded the fields stay empty.
ZCListaCampoFormula ReparteFormulas(const ZCIdentificadorRef& tablaDestino, const QList<ZCFormula>&);
/// Gives the pipes of a box the fields that could not be found when it was read, since the boxes that it inherits
/// are read after it. Nothing is marked modified.
void CompletaTubosCaja(ZCMapCaja*);
