#pragma once

class QString;
class ZCDecimal;

/// A number as people read it, by an EMITipoFormatoNumerico: 0 with a point and nothing else, 1 with the separators of
/// their language, 2 as an amount of money without its symbol, which has the decimals of the currency. It is rounded
/// once, and never passes through a double.
QString FormatoNumero(const ZCDecimal& numero, int formato, int decimales);
