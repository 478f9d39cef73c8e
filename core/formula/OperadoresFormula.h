#pragma once

#include "core/formula/FormulaCompilada.h"

/// Applies an operator of the formula language; the result takes the place of the left value. The left value's type
/// decides and the right one is converted. ZCDato's own operators do most of it, but in a formula a text counts as a
/// number for - * / %, and a date or time less another one is what lies between them: days for a date, else seconds.
void OperaFormula(FormulaCompilada::Codigo operador, ZCDato& izquierda, const ZCDato& derecha);

/// x / 10^n for n from 1 to 19, with the digits of the division.
ZCDecimal DivideEntreDiez(const ZCDecimal& x, int n);
