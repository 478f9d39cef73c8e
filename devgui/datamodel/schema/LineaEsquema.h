#pragma once

#include <QGraphicsLineItem>

class ZCEsquemaTablaNode;

/// An arrow from one table of a diagram to another, cut where it enters the box of its target. It is placed whenever
/// one of its tables moves or gets another size. Lines of different kinds between the same tables run side by side.
class LineaEsquema : public QGraphicsLineItem
{
public:
    void updatePosition();

    QRectF boundingRect() const override;
    QPainterPath shape() const override;

    ZCEsquemaTablaNode* m_pNodoOrigen; ///< null once that has gone
    ZCEsquemaTablaNode* m_pNodoDestino;
    QColor m_color;
    QPolygonF m_polyFlecha; ///< the head, at the target

protected:
    struct Trazo
    {
        double ancho;  ///< of the pen
        double desvio; ///< from the line between the centres, to one side or the other
        double bucle;  ///< of a line to the same table, from the middle of its box down
        double margen; ///< around the target
        double punta;  ///< the size of the head
    };

    LineaEsquema(ZCEsquemaTablaNode* origen, ZCEsquemaTablaNode* destino, const Trazo&);
    /// A table that covers the other leaves no room for a line.
    bool HaySitio() const { return m_haySitio; }
    /// The small hook at the far end of a line to the same table.
    void PintaGancho(QPainter*) const;
    void PonColor(const QColor&);

private:
    const Trazo m_trazo;
    bool m_haySitio = false;
};
