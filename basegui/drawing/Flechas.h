#pragma once

#include <QLineF>
#include <QPolygonF>
#include <QRectF>

// What the arrows of diagrams have in common.

/// Where a line enters a box, or `si_no` when it meets none of its edges.
QPointF CortaCaja(const QRectF& caja, const QLineF& linea, const QPointF& si_no);
/// The head at the first point of a line, as big as `lado`. Empty for a line without length.
QPolygonF CabezaFlecha(const QLineF& linea, double lado);
