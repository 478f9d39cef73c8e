/*
 * Shows an SVG image as an item of a diagram. Reinit() takes place, depth and image from the
 * schema item, and itemChange() tells the scene when the item has moved.
 */
#include "devgui/datamodel/schema/ZCEsquemaSvgItem.h"

#include "core/kinds/EsquemaItem.h"
#include "core/kinds/Svg.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"

#include <QSvgRenderer>

ZCEsquemaSvgItem::ZCEsquemaSvgItem(ZCMapObjeto* pItem, bool bEditable) : m_pMOItem(pItem)
{
    Reinit();
    // Without ItemSendsGeometryChanges Qt would not report new positions to itemChange(), so it
    // goes together with ItemIsMovable.
    setFlags((bEditable ? ItemIsMovable | ItemSendsGeometryChanges : GraphicsItemFlags()) | ItemIsSelectable |
             ItemClipsToShape);
    setCacheMode(NoCache);
}

ZCMapObjeto* ZCEsquemaSvgItem::GetSvg() const { return GetEstibador()->GetObjeto(moSvg, GetSvgEsquemaItem(m_pMOItem)); }

void ZCEsquemaSvgItem::Reinit()
{
    prepareGeometryChange();
    setPos(GetPointEsquemaItem(m_pMOItem));
    setZValue(GetZEsquemaItem(m_pMOItem));
    if (const ZCMapObjeto* svg = GetSvg())
        renderer()->load(GetImagenSvg(svg));
    setElementId(QString());
    update();
}

QVariant ZCEsquemaSvgItem::itemChange(GraphicsItemChange cambio, const QVariant& valor)
{
    auto* escena = qobject_cast<ZCEsquemaScene*>(scene());
    // There is no scene yet while the constructor sets the position.
    if (cambio == ItemPositionHasChanged && escena)
        escena->SeHaMovido(this);
    return valor;
}
