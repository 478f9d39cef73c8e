#pragma once

#include "core/model/ZCMapCaja.h"

#include <memory>

std::unique_ptr<ZCMapCaja> CajaDelTipo(ZCMapCaja::ECajaTipo);
/// A whole box from its stream. Null when the stream is bad or of another box.
std::unique_ptr<ZCMapCaja> CajaLeida(const QByteArray& datos, const QString& id);
