#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/TablaEstaticaItem.h"
#include "core/store/ZCMapEstibador.h"

void GetItemsPropiedadTablaEstaticaItem(int i, ZCMapObjeto* item, ZCEnumList& items)
{
    if (i == TablaEstaticaItem_Dibujo)
        AddObjetosVisibles(item, moDibujo, items, true);
}

const ZCImagen* GetImagenDibujoTablaEstaticaItem(const ZCMapObjeto* item)
{
    const ZCMapObjeto* dibujo = GetEstibador()->GetObjeto(moDibujo, GetIDDibujoTablaEstaticaItem(item));
    return dibujo ? GetImagenDibujo(dibujo) : nullptr;
}
