/*
 * Offers grids for the basket's associated table as choices for Cesta_Rejilla; other indices add
 * nothing.
 */
#include "core/kinds/Cesta.h"
#include "core/kinds/Comun.h"
#include "core/model/ZCMapObjDeTabla.h"

void GetItemsPropiedadCesta(int i, ZCMapObjeto* cesta, ZCEnumList& items)
{
    if (i == Cesta_Rejilla)
        AddObjetosVisibles(cesta, moRejilla, GetIdTablaAsociada(cesta), items);
}
