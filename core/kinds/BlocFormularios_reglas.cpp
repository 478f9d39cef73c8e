/*
 * Adds to the rules of the list kind what is different here: the menu properties are hidden, the
 * form comes from the same table, and a path can lead into that form.
 */
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Comun.h"
#include "core/store/ZCMapEstibador.h"

bool IsVisiblePropiedadBlocFormularios(int i, ZCMapObjeto* o)
{
    // The two menu properties stop here, before the shared rule could show them.
    return i != BlocFormularios_TipoMenuContexto && i != BlocFormularios_MenuContexto && IsVisiblePropiedadLista(i, o);
}

void GetItemsPropiedadBlocFormularios(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    if (i == BlocFormularios_Formulario)
        AddObjetosDeSuTabla(o, moFormulario, items, false);
    else
        GetItemsPropiedadLista(i, o, items);
}

const ZCMapObjeto* SigueSendaBlocFormularios(const ZCMapObjeto* bloc, const ZCIdentificadorPrimario& id,
                                             const ZCMapObjeto*& nombrado)
{
    const ZCMapObjeto* formulario = GetEstibador()->GetObjeto(moFormulario, GetFormularioBlocFormularios(bloc));
    // The form counts only if its identifier is the one asked for. A form that is not found or has
    // another name sets the result to null, so no earlier value remains in it.
    return nombrado = formulario && formulario->GetIdentificador() == id ? formulario : nullptr;
}
