#pragma once

#include "core/values/ZCDecimal.h"

#include <QString>

/// A number in Spanish words, as cheques and contracts want it. With the code of a currency it is an amount, rounded to
/// its cents: "mil veintiún euros con cincuenta céntimos". Without one `femenino` counts feminine things: "doscientas
/// una". False from 10^12 on.
bool NumeroEnLetra(const ZCDecimal&, const QString& moneda, bool femenino, QString& texto);
