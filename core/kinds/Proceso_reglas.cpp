/*
 * Keeps the origin and destination of a process in agreement with their tables: each is shown, and
 * offers its choices, only when its table is there. GetOrigenProceso and GetDestinoProceso apply
 * the same rule when the process is asked for its data.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

// The language is shown but cannot be edited.
bool IsEnablePropiedadProceso(int i, ZCMapObjeto*) { return i != Proceso_Lenguaje; }

bool IsVisiblePropiedadProceso(int i, ZCMapObjeto* o)
{
    switch (i) {
    case Proceso_Origen: return GetTablaAsociada(o);
    case Proceso_Destino: return !GetTablaDestinoProceso(o).IsEmpty();
    case Proceso_FicheroScript: return GetLenguajeProceso(o) != 0;
    default: return true;
    }
}

void PostSetPropiedadProceso(int i, ZCMapObjeto* o)
{
    // Without a destination table the destination is hidden, so its old value is cleared here and
    // does not come back with the next table.
    if (i == Proceso_TablaDestino && GetTablaDestinoProceso(o).IsEmpty())
        SetTipoDestinoProceso(o, odNinguno);
}

void GetItemsPropiedadProceso(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Proceso_TablaDestino: AddObjetosVisibles(o, moTabla, items); break;
    case Proceso_Lenguaje: AddLenguajes(items); break;
    case Proceso_Origen:
    case Proceso_Destino:
        // A hidden property offers no choices.
        if (!IsVisiblePropiedadProceso(i, o))
            break;
        _apszMOGenericOrigenDeDatos.AddItem(odFicha, items);
        _apszMOGenericOrigenDeDatos.AddItem(odLista, items);
        break;
    default: break;
    }
}

EMIOrigenDeDatos GetTipoOrigenProceso(const ZCMapObjeto* o)
{
    // The stored origin is left untouched, so it counts again once the process has a table.
    return GetIdTablaAsociada(o).IsEmpty() ? odNinguno : EMIOrigenDeDatos(o->Propiedad<qint8>(Proceso_Origen));
}

EMIOrigenDeDatos GetOrigenProceso(ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    tabla = GetIdTablaAsociada(o);
    return GetTipoOrigenProceso(o);
}

EMIOrigenDeDatos GetDestinoProceso(ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    tabla = GetTablaDestinoProceso(o);
    return tabla.IsEmpty() ? odNinguno : GetTipoDestinoProceso(o);
}
