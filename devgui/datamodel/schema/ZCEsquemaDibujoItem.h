#pragma once

#include <QGraphicsPixmapItem>

class ZCMapObjeto;

/// A picture of the solution in a diagram.
class ZCEsquemaDibujoItem : public QGraphicsPixmapItem
{
public:
    enum { Type = UserType + 2 };

    ZCEsquemaDibujoItem(ZCMapObjeto* pItem, bool bEditable);

    /// Null when it has gone; then it goes on showing what it did.
    ZCMapObjeto* GetDibujo() const;
    /// Reads the schema item again.
    void Reinit();

    int type() const override { return Type; }

    ZCMapObjeto* m_pMOItem;

protected:
    QVariant itemChange(GraphicsItemChange, const QVariant&) override;
};
