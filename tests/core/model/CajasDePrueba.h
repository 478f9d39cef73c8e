#pragma once

#include "core/model/ZCMapCaja.h"

#include <QByteArray>

class QRandomGenerator;

/// Boxes and their streams, for the tests of this folder.

QByteArray Guarda(const ZCMapCaja&);
bool Carga(ZCMapCaja&, const QByteArray&);
/// A stream without the two fillers around the digest, which are all that two saves of a box may differ in.
QByteArray SinRellenos(const QByteArray& guardada, const ZCMapCaja&);

/// Every kind that the box takes, with their sub-objects, every property with a value of its own, and something of all
/// that a box holds besides. `porTipo` objects of each kind.
void Llena(ZCMapCaja&, QRandomGenerator&, int porTipo = 1);
void LlenaPropiedades(ZCMapObjeto*, QRandomGenerator&);
