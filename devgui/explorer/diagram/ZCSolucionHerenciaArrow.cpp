#include "devgui/explorer/diagram/ZCSolucionHerenciaArrow.h"

#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"

#include <QPainter>

#include <cmath>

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
    const QPolygonF borde = QPolygonF(nodo->boundingRect().adjusted(-1, -1, 1, 1)).translated(nodo->pos());
    QPointF corte = nodo->pos();
    for (int i = 1; i < borde.size(); ++i)
        if (QLineF(borde.at(i - 1), borde.at(i)).intersects(centros, &corte) == QLineF::BoundedIntersection)
            return corte;
    return nodo->pos();
}

void ZCSolucionHerenciaArrow::paint(QPainter* painter, const QStyleOptionGraphicsItem*, QWidget*)
{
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
        setLine(QLineF(CortaTarjeta(m_end, centros), CortaTarjeta(m_start, centros)));
    }
    if (line().length() > 0) {
        constexpr double media = 3.14, tercio = media / 3;
        double angulo = std::acos(line().dx() / line().length());
        if (line().dy() >= 0)
            angulo = 2 * media - angulo;
        const auto punta = [&](double giro) {
            return line().p1() + QPointF(std::sin(angulo + giro) * 6, std::cos(angulo + giro) * 6);
        };
        m_cabeza = QPolygonF({line().p1(), punta(tercio), punta(media - tercio)});
        painter->drawLine(line());
        painter->drawPolygon(m_cabeza);
    }
    painter->restore();
}
