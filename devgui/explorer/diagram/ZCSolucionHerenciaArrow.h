#pragma once

#include <QGraphicsLineItem>

class ZCSolucionProyectoNode;

/// One inheritance in the solution diagram: a line from the heir to the box that it inherits, where its head stands.
class ZCSolucionHerenciaArrow : public QGraphicsLineItem
{
public:
    ZCSolucionHerenciaArrow(ZCSolucionProyectoNode* start, ZCSolucionProyectoNode* end);

    ZCSolucionProyectoNode* GetEnd() const { return m_end; }
    /// Whether the arrow leads into the block of a shared solution.
    bool EsFromNormalToShared() const;
    /// From centre to centre; painting then cuts the line at the cards.
    void updatePosition();

    QRectF boundingRect() const override;
    QPainterPath shape() const override;
    void paint(QPainter*, const QStyleOptionGraphicsItem*, QWidget*) override;

private:
    ZCSolucionProyectoNode* m_start;
    ZCSolucionProyectoNode* m_end;
    QColor m_color;
    QPolygonF m_cabeza;
};
