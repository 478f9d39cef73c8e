/*
 * Holds the rules a grid band follows: its default width, which properties are shown, and how its
 * parent band is listed and resolved among the bands of the same grid.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/TitanBand.h"
#include "core/values/ZCEnumList.h"

void OnInitTitanBand(ZCMapObjeto* o) { SetAnchoTitanBand(o, 32); }

bool IsVisiblePropiedadTitanBand(int i, ZCMapObjeto*) { return i != TitanBand_Ancho; }

void GetItemsPropiedadTitanBand(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapObjeto* rejilla = o->GetObjetoPadre();
    // Without a grid there are no sibling bands to offer, so items is left untouched.
    if (i != TitanBand_BandaMadre || !rejilla)
        return;
    // The none entry comes first; the loop then skips o, so a band is not offered as its own
    // parent.
    items.addItemNinguna(QVariant::fromValue(ZCIdentificadorPrimario()));
    for (const ZCMapObjeto* banda : GetSubObjetos(rejilla, moTitanBand))
        if (banda != o)
            AddItemID(banda, items);
}

ZCMapObjeto* GetObjetoPropiedadTitanBand(int i, const ZCMapObjeto* o)
{
    return i == TitanBand_BandaMadre ? GetMapParentBandTitanBand(o) : GetObjetoPropiedad(i, o);
}

ZCMapObjeto* GetMapParentBandTitanBand(const ZCMapObjeto* o)
{
    const ZCMapObjeto* rejilla = o->GetObjetoPadre();
    return rejilla ? rejilla->GetObjeto(moTitanBand, GetParentBandTitanBand(o)) : nullptr;
}
