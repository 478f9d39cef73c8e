#pragma once

#include "core/model/ZCFormula.h"

#include <QString>

class ZCMapErrorInfo;
class ZCMapObjeto;

// Computed fields hold all decimals that their formulas give, and lists and forms round what they show: only what is
// rounded itself adds up to what people see.

/// For people: how to round a formula so that `total` is the sum. `campo` names the field that has it, if it is not the
/// one at hand.
QString GetComoRedondear(const ZCMapObjeto* total, const ZCFormula&, const QString& campo, int decimales);
/// A computed field that adds up several others of its record.
void ControlaSumaDeCalculados(const ZCMapObjeto* campo, ZCMapErrorInfo*);
