/*
 * Draws a process as a stippled arrow between two table nodes. Construction enters the arrow in
 * the lists of both nodes, through which it is placed again when a table moves, and destruction
 * takes it out. Lee() reads colour, tool tip and place; the constructor uses it directly and
 * Reinit() adds a repaint.
 */
#include "devgui/datamodel/schema/ZCEsquemaProcesoItem.h"

#include "core/kinds/EsquemaItem.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"

#include <QPainter>
#include <QStyleOptionGraphicsItem>

ZCEsquemaProcesoItem::ZCEsquemaProcesoItem(ZCMapObjeto* pItem, ZCEsquemaTablaNode* pOrigen,
                                           ZCEsquemaTablaNode* pDestino)
    : LineaEsquema(pOrigen, pDestino, {4, -11, 11, 2, 10}), m_pMOItem(pItem)
{
    pOrigen->m_listProcesosSalida.append(this);
    pDestino->m_listProcesosEntrada.append(this);
    // Selectable but not movable, as its place follows from its tables.
    setFlag(ItemIsSelectable);
    Lee();
}

ZCEsquemaProcesoItem::~ZCEsquemaProcesoItem()
{
    if (m_pNodoOrigen)
        m_pNodoOrigen->m_listProcesosSalida.removeOne(this);
    if (m_pNodoDestino)
        m_pNodoDestino->m_listProcesosEntrada.removeOne(this);
}

ZCMapObjeto* ZCEsquemaProcesoItem::GetProceso() const
{
    return GetEstibador()->GetObjeto(moProceso, GetProcesoEsquemaItem(m_pMOItem));
}

void ZCEsquemaProcesoItem::Lee()
{
    PonColor(GetColorLineaEsquemaItem(m_pMOItem).getColor());
    const ZCMapObjeto* proceso = GetProceso();
    // A process that has gone leaves an empty tool tip, and the arrow stays until the scene
    // deletes it.
    setToolTip(proceso ? proceso->GetNombre() : QString());
    updatePosition();
}

void ZCEsquemaProcesoItem::Reinit()
{
    Lee();
    update();
}

void ZCEsquemaProcesoItem::paint(QPainter* painter, const QStyleOptionGraphicsItem* option, QWidget*)
{
    if (!HaySitio())
        return;
    const QBrush brocha(m_color, Qt::Dense4Pattern);
    QPen pluma = pen();
    pluma.setBrush(brocha);
    painter->save();
    if (option->state & QStyle::State_Selected)
        pluma.setStyle(Qt::DashLine);
    painter->setPen(pluma);
    painter->drawLine(line());
    // Only the shaft is dashed when selected. The painter holds its own copy of the pen, so the
    // solid style needs a second setPen() before the head is drawn.
    pluma.setStyle(Qt::SolidLine);
    painter->setPen(pluma);
    painter->setBrush(brocha);
    painter->drawPolygon(m_polyFlecha);
    PintaGancho(painter);
    painter->restore();
}
