/*
 * Supplies the rules of a locator's properties: which are shown, which grids can be chosen, and
 * that the grid belongs to the locator's table.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Localizador.h"
#include "core/model/ZCMapObjDeTabla.h"

bool IsVisiblePropiedadLocalizador(int i, ZCMapObjeto*)
{
    // The two hidden properties keep their rows and their accessors.
    return i != Localizador_MemorizarUltimoIndice && i != Localizador_BotonParaAltas;
}

void GetItemsPropiedadLocalizador(int i, ZCMapObjeto* localizador, ZCEnumList& items)
{
    // Only the grid offers a list; for other properties `items` stays as it came.
    if (i == Localizador_Rejilla)
        AddObjetosVisibles(localizador, moRejilla, GetIdTablaAsociada(localizador), items);
}

void GetErroresLocalizador(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMismaTabla(o, Localizador_Rejilla, moRejilla, GetRejillaLocalizador(o),
                       ZCMapObjeto::tr("No pertenece a la misma tabla que el localizador"), info);
}
