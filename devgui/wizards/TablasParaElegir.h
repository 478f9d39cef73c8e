#pragma once

#include "core/values/ZCEnumList.h"
#include "core/values/ZCIdentificadorRef.h"

#include <functional>

class QComboBox;
class ZCMapCaja;
class ZCMapObjeto;

/// The tables that a box sees, its own and those that it inherits, by identifier: what people read of them, and their
/// references. `vale` leaves some out.
ZCEnumList GetTablasParaElegir(const ZCMapCaja*, const std::function<bool(const ZCMapObjeto*)>& vale = {});
/// The tables as entries of a combo box, with an icon.
void LlenaTablas(QComboBox*, const ZCEnumList& tablas);
/// Makes the entry of a table current, if there is one.
void EligeTabla(QComboBox*, const ZCIdentificadorRef&);
/// Empty without a current entry.
ZCIdentificadorRef GetTablaElegida(const QComboBox*);
