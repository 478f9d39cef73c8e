/*
 * Draws the arrow between two cards. updatePosition() lays the line from centre to centre, and
 * paint() then shortens it to the edges of the cards and computes the head. The head is kept in
 * m_cabeza, from where shape() adds it to the area that reacts to the mouse.
 */
#include "devgui/explorer/diagram/ZCSolucionHerenciaArrow.h"

#include "basegui/drawing/Flechas.h"
#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"

#include <QPainter>

// The lighter grey is for an arrow from a normal card to a shared one, which paint() also fills
// with a pattern.
ZCSolucionHerenciaArrow::ZCSolucionHerenciaArrow(ZCSolucionProyectoNode* start, ZCSolucionProyectoNode* end)
    : m_start(start), m_end(end),
      m_color(end->EsShared() && !start->EsShared() ? QColor(164, 164, 164) : QColor(96, 96, 96))
{
    setPen(QPen(m_color, 2, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    setZValue(0);
}

bool ZCSolucionHerenciaArrow::EsFromNormalToShared() const { return m_end->EsShared() && !m_start->EsShared(); }

void ZCSolucionHerenciaArrow::updatePosition()
{
    setLine(QLineF(mapFromItem(m_start, 0, 0), mapFromItem(m_end, 0, 0)));
}

QRectF ZCSolucionHerenciaArrow::boundingRect() const
{
    // With a pen of width 2 this is 11 on each side, room for the head beside the line. The
    // rectangle is normalized first because dx or dy is negative for a line that runs left or up.
    const qreal extra = (pen().widthF() + 20) / 2;
    return QRectF(line().p1(), QSizeF(line().dx(), line().dy())).normalized().adjusted(-extra, -extra, extra, extra);
}

QPainterPath ZCSolucionHerenciaArrow::shape() const
{
    QPainterPath path = QGraphicsLineItem::shape();
    path.addPolygon(m_cabeza);
    return path;
}

/// Where the line between two centres leaves the card of one.
static QPointF CortaTarjeta(const ZCSolucionProyectoNode* nodo, const QLineF& centros)
{
    // The bounds are relative to the card, so they are moved to its place before the cut.
    return CortaCaja(nodo->boundingRect().adjusted(-1, -1, 1, 1).translated(nodo->pos()), centros, nodo->pos());
}

void ZCSolucionHerenciaArrow::paint(QPainter* painter, const QStyleOptionGraphicsItem*, QWidget*)
{
    // Overlapping cards leave no room for a line between them.
    if (m_start != m_end && m_start->collidesWithItem(m_end, Qt::IntersectsItemBoundingRect))
        return;
    const QBrush brocha(m_color, EsFromNormalToShared() ? Qt::Dense4Pattern : Qt::SolidPattern);
    QPen pluma = pen();
    pluma.setColor(m_color);
    pluma.setBrush(brocha);
    painter->save();
    painter->setPen(pluma);
    painter->setBrush(brocha);
    if (m_start != m_end) {
        const QLineF centros(m_start->pos(), m_end->pos());
        // The direction is turned round here: the line now starts at the card of m_end, unlike in
        // updatePosition().
        setLine(QLineF(CortaTarjeta(m_end, centros), CortaTarjeta(m_start, centros)));
    }
    m_cabeza = CabezaFlecha(line(), 6);
    if (!m_cabeza.isEmpty()) {
        painter->drawLine(line());
        painter->drawPolygon(m_cabeza);
    }
    painter->restore();
}
