/*
 * Draws lines as filled rectangles, and a frame as four of them sharing their corners.
 */
#include "basegui/drawing/Lineas.h"

#include <QPainter>

void PintaLinea(QPainter* painter, const QPoint& desde, const QPoint& hasta, const QColor& color)
{
    // A `QRect` made from two points includes both, so equal x gives width 1.
    painter->fillRect(QRect(desde, hasta), color);
}

void PintaRecuadro(QPainter* painter, const QRect& rect, const QColor& color)
{
    PintaLinea(painter, rect.topLeft(), rect.topRight(), color);
    PintaLinea(painter, rect.bottomLeft(), rect.bottomRight(), color);
    PintaLinea(painter, rect.topLeft(), rect.bottomLeft(), color);
    PintaLinea(painter, rect.topRight(), rect.bottomRight(), color);
}
