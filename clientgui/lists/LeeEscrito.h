#pragma once

class QString;
class ZCDato;
class ZCMapObjeto;

/// Reads a value for a field as people write it in their language: "1.234,56", "31/12/2026". False when it is none; an
/// empty text is an empty value.
bool LeeEscrito(const ZCMapObjeto* campo, const QString& texto, ZCDato& valor);
