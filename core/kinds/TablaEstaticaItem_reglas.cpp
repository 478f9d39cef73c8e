/*
 * Lists the visible drawings as choices for the drawing of an item, and turns the chosen reference
 * into its image.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/TablaEstaticaItem.h"

void GetItemsPropiedadTablaEstaticaItem(int i, ZCMapObjeto* item, ZCEnumList& items)
{
    if (i == TablaEstaticaItem_Dibujo)
        AddObjetosVisibles(item, moDibujo, items, true);
}

const ZCImagen* GetImagenDibujoTablaEstaticaItem(const ZCMapObjeto* item)
{
    return GetImagenDibujo(GetIDDibujoTablaEstaticaItem(item));
}
