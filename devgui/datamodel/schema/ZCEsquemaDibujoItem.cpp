/*
 * Shows one picture of a diagram and reports its moves to the scene. Reinit() copies place, height
 * and image from the schema item; itemChange() carries a new place the other way, through
 * SeHaMovido(), which writes it into the schema item.
 */
#include "devgui/datamodel/schema/ZCEsquemaDibujoItem.h"

#include "core/kinds/Dibujo.h"
#include "core/kinds/EsquemaItem.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"

ZCEsquemaDibujoItem::ZCEsquemaDibujoItem(ZCMapObjeto* pItem, bool bEditable) : m_pMOItem(pItem)
{
    // Comes before setFlags(): without ItemSendsGeometryChanges Qt doesn't report the first
    // setPos() to itemChange().
    Reinit();
    setFlags(bEditable ? ItemIsMovable | ItemIsSelectable | ItemSendsGeometryChanges : ItemIsSelectable);
}

ZCMapObjeto* ZCEsquemaDibujoItem::GetDibujo() const
{
    return GetEstibador()->GetObjeto(moDibujo, GetDibujoEsquemaItem(m_pMOItem));
}

void ZCEsquemaDibujoItem::Reinit()
{
    setPos(GetPointEsquemaItem(m_pMOItem));
    setZValue(GetZEsquemaItem(m_pMOItem));
    if (const ZCMapObjeto* dibujo = GetDibujo())
        setPixmap(QPixmap::fromImage(GetImagenDibujo(dibujo)->GetImage()));
}

QVariant ZCEsquemaDibujoItem::itemChange(GraphicsItemChange cambio, const QVariant& valor)
{
    auto* escena = qobject_cast<ZCEsquemaScene*>(scene());
    if (cambio == ItemPositionHasChanged && escena)
        escena->SeHaMovido(this);
    return valor;
}
