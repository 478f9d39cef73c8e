/*
 * Offers the values for a drop's two references, where the list of processes depends on the table
 * already chosen.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Drop.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/ZCEnumList.h"

void GetItemsPropiedadDrop(int i, ZCMapObjeto* drop, ZCEnumList& items)
{
    const ZCMapCaja* caja = drop->GetCaja();
    if (i == Drop_TablaOrigen) {
        AddObjetosVisibles(drop, moTabla, items);
    } else if (i == Drop_Proceso && caja && !GetTablaOrigenDrop(drop).IsEmpty()) {
        // Reached only with a container and a source table set; otherwise the items stay as they
        // were. The processes are searched by odLista and that table.
        caja->GetAllObjetosSegunOrigen(moProceso, odLista, GetTablaOrigenDrop(drop), items, false);
        items.Sort();
    }
}
