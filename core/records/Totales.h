#pragma once

#include "core/values/ZCDecimal.h"

class ZCRegistro;

/// Whether a field that adds up what other records give it can hold its sum with one more value. A field without
/// negative numbers takes any that makes it smaller: it stays at its least.
bool CabeEnTotal(const ZCRegistro& maestro, int i, const ZCDecimal& valor);
