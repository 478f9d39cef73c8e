#pragma once

#include "core/values/ZCDato.h"

#include <QStringList>

/// Reads one value out of a JSON text, by keys of objects and positions of arrays (from 1). Numbers keep all their
/// digits, true and false are 1 and 0, objects and arrays stay JSON; what is absent or null is "". False when the text
/// is not JSON.
bool BuscaJson(const QString& json, const QStringList& ruta, ZCDato& valor);
