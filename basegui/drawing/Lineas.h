#pragma once

class QColor;
class QPainter;
class QPoint;
class QRect;

// Frames and lines between areas, as wide as a point of the layout whatever the scale of the screen. A pen draws beside
// the point at 150 %, where the content lies.

/// From the first point to the last one, which are above or beside each other.
void PintaLinea(QPainter* painter, const QPoint& desde, const QPoint& hasta, const QColor& color);
/// Along the inner edge of a rectangle.
void PintaRecuadro(QPainter* painter, const QRect& rect, const QColor& color);
