/*
 * Computes where a connecting line meets a box and the triangle for its arrowhead.
 */
#include "basegui/drawing/Flechas.h"

#include <cmath>

QPointF CortaCaja(const QRectF& caja, const QLineF& linea, const QPointF& si_no)
{
    // The polygon is closed, so the loop covers four edges; the first one hit wins.
    const QPolygonF borde(caja);
    QPointF corte;
    for (int i = 1; i < borde.size(); ++i)
        if (QLineF(borde.at(i - 1), borde.at(i)).intersects(linea, &corte) == QLineF::BoundedIntersection)
            return corte;
    return si_no;
}

QPolygonF CabezaFlecha(const QLineF& linea, double lado)
{
    if (linea.length() <= 0)
        return {};
    constexpr double media = 3.14, tercio = media / 3;
    double angulo = std::acos(linea.dx() / linea.length());
    if (linea.dy() >= 0)
        angulo = 2 * media - angulo;
    const auto punta = [&](double giro) {
        return linea.p1() + QPointF(std::sin(angulo + giro) * lado, std::cos(angulo + giro) * lado);
    };
    // The corners lie 60 degrees apart seen from the tip, which makes the sides equal.
    return QPolygonF({linea.p1(), punta(tercio), punta(media - tercio)});
}
