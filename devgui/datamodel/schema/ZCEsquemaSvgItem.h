#pragma once

#include <QGraphicsSvgItem>

class ZCMapObjeto;

/// An SVG image of the solution in a diagram.
class ZCEsquemaSvgItem : public QGraphicsSvgItem
{
public:
    enum { Type = UserType + 6 };

    ZCEsquemaSvgItem(ZCMapObjeto* pItem, bool bEditable);

    /// Null when it has gone; then it goes on showing what it did.
    ZCMapObjeto* GetSvg() const;
    /// Reads the schema item again.
    void Reinit();

    int type() const override { return Type; }

    ZCMapObjeto* m_pMOItem;

protected:
    QVariant itemChange(GraphicsItemChange, const QVariant&) override;
};
