#pragma once

#include <QList>

class ZCMapCaja;
class ZCSitio;

/// Makes a solution on its server together with its first boxes: all of it, or nothing. The answer is the one that the
/// box store knows from then on; null after a message. The boxes stay the caller's.
ZCSitio* CreaSitioConCajas(const ZCSitio&, const QList<const ZCMapCaja*>&);
