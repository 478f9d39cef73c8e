/*
 * Offers the forms of the associated table for the form property and reports a form that belongs
 * to another table.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Lupa.h"
#include "core/model/ZCMapObjDeTabla.h"

void GetItemsPropiedadLupa(int i, ZCMapObjeto* lupa, ZCEnumList& items)
{
    // The filter is a formula and gets no list of choices.
    if (i == Lupa_Formulario)
        AddObjetosVisibles(lupa, moFormulario, GetIdTablaAsociada(lupa), items, true);
}

void GetErroresLupa(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMismaTabla(o, Lupa_Formulario, moFormulario, GetFormularioLupa(o),
                       ZCMapObjeto::tr("No pertenece a la misma tabla que la lupa"), info);
}
