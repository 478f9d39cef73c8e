#pragma once

#include <QFont>
#include <QGraphicsItem>
#include <QList>

class ZCMapCaja;
class ZCSolucionHerenciaArrow;

/// The card of one box in the solution diagram: icon, name and version, and who else is editing it. Its origin is its
/// centre. It knows its arrows, which belong to the scene, and takes them along when it moves.
class ZCSolucionProyectoNode : public QGraphicsItem
{
public:
    enum { Type = UserType + 15 };

    /// `caja` may be null. `shared`: in the block of a shared solution.
    ZCSolucionProyectoNode(ZCMapCaja* caja, bool shared);

    ZCMapCaja* GetCaja() const { return m_caja; }
    bool EsShared() const { return m_shared; }
    QString GetTexto() const;
    int GetPixelsIcono() const;

    // Arrows
    ZCSolucionHerenciaArrow* AddHerenciaArrow(ZCSolucionProyectoNode* to);
    ZCSolucionHerenciaArrow* GetHerenciaArrow(ZCSolucionProyectoNode* to) const;
    void RemoveHerenciaArrow(ZCSolucionProyectoNode* to);
    void RemoveAllHerenciaArrows();
    void updatePositionsArrows();

    int type() const override { return Type; }
    QRectF outlineRect() const;
    QRectF boundingRect() const override;
    QPainterPath shape() const override;
    void paint(QPainter*, const QStyleOptionGraphicsItem*, QWidget*) override;

protected:
    QVariant itemChange(GraphicsItemChange, const QVariant&) override;

private:
    QPixmap GetIcono(int lado) const;
    /// Who else holds its edit lock.
    QString GetOcupante() const;

    ZCMapCaja* m_caja;
    const bool m_shared;
    QFont m_normal;
    QFont m_negrita;
    QFont m_pequena;
    QList<ZCSolucionHerenciaArrow*> m_salen;
    QList<ZCSolucionHerenciaArrow*> m_llegan;
};
