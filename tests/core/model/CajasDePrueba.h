#pragma once

#include "core/model/ZCMapCaja.h"

#include <QByteArray>

class QRandomGenerator;

/// Boxes and their streams, for the tests of this folder.

QByteArray Guarda(const ZCMapCaja&);
bool Carga(ZCMapCaja&, const QByteArray&);
/// A stream without the two fillers around the digest, which are all that two saves of a box may differ in.
QByteArray SinRellenos(const QByteArray& guardada, const ZCMapCaja&);

/// Objects of the given kinds (all that the box takes when there are none) with their sub-objects, every property with
/// a value of its own, and something of all that a box holds besides.
void Llena(ZCMapCaja&, QRandomGenerator&, QList<EMITipoMapObjeto> kinds = {});
void LlenaPropiedades(ZCMapObjeto*, QRandomGenerator&);
