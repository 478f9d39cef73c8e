#pragma once

#include "devgui/datamodel/schema/LineaEsquema.h"

class ZCMapObjeto;

/// A process of a diagram that makes a list of one table from a list of another.
class ZCEsquemaProcesoItem : public LineaEsquema
{
public:
    enum { Type = UserType + 5 };

    ZCEsquemaProcesoItem(ZCMapObjeto* pItem, ZCEsquemaTablaNode* pOrigen, ZCEsquemaTablaNode* pDestino);
    ~ZCEsquemaProcesoItem() override;

    /// Null when it has gone.
    ZCMapObjeto* GetProceso() const;
    /// Reads the schema item again.
    void Reinit();

    int type() const override { return Type; }
    void paint(QPainter*, const QStyleOptionGraphicsItem*, QWidget*) override;

    ZCMapObjeto* m_pMOItem;

private:
    void Lee();
};
