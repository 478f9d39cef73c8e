#pragma once

#include "core/values/ZCEnumList.h"
#include "core/values/ZCIdentificadorRef.h"

#include <functional>

class QComboBox;
class QLabel;
class ZCMapCaja;
class ZCMapObjeto;

/// The tables that a box sees, its own and those that it inherits, by identifier: what people read of them, and their
/// references. `vale` leaves some out.
ZCEnumList GetTablasParaElegir(const ZCMapCaja*, const std::function<bool(const ZCMapObjeto*)>& vale = {});
/// The tables as entries of a combo box, with an icon.
void LlenaTablas(QComboBox*, const ZCEnumList& tablas);
/// What people read below an empty list of tables; null when the box sees some.
QLabel* AvisoSinTablas(const ZCMapCaja*);
/// Makes the entry of a table current, if there is one.
void EligeTabla(QComboBox*, const ZCIdentificadorRef&);
/// Empty without a current entry.
ZCIdentificadorRef GetTablaElegida(const QComboBox*);
