#pragma once

#include <QString>

class ZCFormula;

/// What a designer shows in the place of a value: the formula with the names of boxes. One that is a single quoted text
/// is shown as this text, since that is what people will see.
QString TextoDeFormula(const ZCFormula&);
