/*
 * Draws a link between two nodes of a diagram as a line with an arrowhead, or as a small hook when
 * both ends are the same node. updatePosition works out line and arrowhead from the places of the
 * nodes and has to be called after they move; the bounds, the shape and the hook use what it
 * stored.
 */
#include "devgui/datamodel/schema/LineaEsquema.h"

#include "basegui/drawing/Flechas.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"

#include <QPainter>
#include <QPen>

LineaEsquema::LineaEsquema(ZCEsquemaTablaNode* origen, ZCEsquemaTablaNode* destino, const Trazo& trazo)
    : m_pNodoOrigen(origen), m_pNodoDestino(destino), m_trazo(trazo)
{
    setZValue(10000000);
}

void LineaEsquema::PonColor(const QColor& color)
{
    m_color = color;
    setPen(QPen(color, m_trazo.ancho, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
}

static bool SeTapan(const ZCEsquemaTablaNode* a, const ZCEsquemaTablaNode* b)
{
    // The cheap test of the rectangles comes first and spares the costly one of the shapes.
    return a->boundingRect().translated(a->pos()).intersects(b->boundingRect().translated(b->pos())) &&
           a->collidesWithItem(b, Qt::IntersectsItemShape);
}

void LineaEsquema::updatePosition()
{
    m_haySitio = m_pNodoOrigen && m_pNodoDestino;
    if (!m_haySitio)
        return;
    QLineF linea;
    if (m_pNodoOrigen == m_pNodoDestino) {
        // A link to itself starts 2 units right of the node and runs 28 units further right.
        const QPointF borde = m_pNodoOrigen->pos() + QPointF(m_pNodoOrigen->boundingRect().right() + 2, m_trazo.bucle);
        linea = QLineF(borde, borde + QPointF(28, 0));
    } else {
        m_haySitio = !SeTapan(m_pNodoOrigen, m_pNodoDestino);
        const QLineF centros(m_pNodoOrigen->pos(), m_pNodoDestino->pos());
        const double largo = centros.length();
        // Shifts the line sideways by m_trazo.desvio. For centres (30, 40) apart and a shift of
        // 10, this gives (40, -30) * 10 / 50 = (8, -6). The opposite link gets (-8, 6), so the two
        // don't coincide. Nodes at one place get no shift, which avoids dividing by zero.
        const QPointF desvio = largo > 0 ? QPointF(centros.dy(), -centros.dx()) * m_trazo.desvio / largo : QPointF();
        const double m = m_trazo.margen;
        linea = centros.translated(desvio);
        const QRectF caja = m_pNodoDestino->boundingRect().adjusted(-m, -m, m, m).translated(m_pNodoDestino->pos());
        // The line runs backwards, from the box around the target to the origin.
        linea = QLineF(CortaCaja(caja, linea, linea.p2()), linea.p1());
    }
    const QPolygonF cabeza = CabezaFlecha(linea, m_trazo.punta);
    if (linea == line() && cabeza == m_polyFlecha)
        return;
    setLine(linea);
    m_polyFlecha = cabeza;
}

QRectF LineaEsquema::boundingRect() const
{
    // Half the pen plus 10 units leaves room around the line: a pen of 2 gives 11.
    const qreal extra = (pen().widthF() + 20) / 2;
    return QRectF(line().p1(), line().p2()).normalized().adjusted(-extra, -extra, extra, extra);
}

QPainterPath LineaEsquema::shape() const
{
    QPainterPath path = QGraphicsLineItem::shape();
    path.addPolygon(m_polyFlecha);
    return path;
}

void LineaEsquema::PintaGancho(QPainter* painter) const
{
    if (m_pNodoOrigen != m_pNodoDestino)
        return;
    // From an end at (100, 50) the hook goes down to (100, 55) and back to (93, 55).
    const QPointF punta = line().p2(), codo = punta + QPointF(0, 5);
    painter->drawLine(punta, codo);
    painter->drawLine(codo, codo - QPointF(7, 0));
}
