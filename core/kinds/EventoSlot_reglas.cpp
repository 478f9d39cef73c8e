/*
 * Answers the model's questions about a handler, taking the data it works on from its parent.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/EventoSlot.h"

// The language can be seen but not changed, while the script is hidden and is reached through its
// accessors.
bool IsEnablePropiedadEventoSlot(int i, ZCMapObjeto*) { return i != EventoSlot_Lenguaje; }
bool IsVisiblePropiedadEventoSlot(int i, ZCMapObjeto*) { return i != EventoSlot_Script; }

void GetItemsPropiedadEventoSlot(int i, ZCMapObjeto*, ZCEnumList& items)
{
    if (i == EventoSlot_Lenguaje)
        AddLenguajes(items);
}

/// A handler works on what its view works on.
EMIOrigenDeDatos GetOrigenEventoSlot(ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    const ZCMapObjeto* vista = o->GetObjetoPadre();
    return vista ? vista->GetOrigen(tabla) : odNinguno;
}

// A handler leaves its user on the same data it started from.
EMIOrigenDeDatos GetDestinoEventoSlot(ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    return GetOrigenEventoSlot(o, tabla);
}
