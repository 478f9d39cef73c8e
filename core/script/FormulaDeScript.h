#pragma once

#include "core/model/ZCFormula.h"

/// A formula that a script has written: its references name their boxes as people see them (`$IVA@Tienda.dat`) or as
/// formulas are stored (`$tienda.zcd@IVA`).
ZCFormula FormulaDeScript(const QString& texto);
