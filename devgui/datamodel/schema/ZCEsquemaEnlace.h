#pragma once

#include "devgui/datamodel/schema/LineaEsquema.h"

/// All links of one type from one table of a diagram to another; the tool tip names each. Made from the tables, never
/// stored. It belongs to its origin.
class ZCEsquemaEnlace : public LineaEsquema
{
public:
    enum { Type = UserType + 4 };
    enum ETipo { Singular = 0, Plural = 1 };

    ZCEsquemaEnlace(int nTipo, ZCEsquemaTablaNode* pOrigen, ZCEsquemaTablaNode* pDestino);
    ~ZCEsquemaEnlace() override;

    /// Brown for plural links, blue for singular ones.
    static QColor GetColor(int nTipo);

    int type() const override { return Type; }
    void paint(QPainter*, const QStyleOptionGraphicsItem*, QWidget*) override;

    int m_nTipo;
};
