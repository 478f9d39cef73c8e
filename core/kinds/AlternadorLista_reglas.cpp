/*
 * Holds the rules for the ten view slots: which are shown, what they offer and how they stay
 * without gaps. A slot appears once the one before it is filled, and clearing one moves the later
 * ones up, so that the filled slots can be read from the first on.
 */
#include "core/kinds/AlternadorLista.h"
#include "core/model/ZCMapObjDeTabla.h"

bool IsVisiblePropiedadAlternadorLista(int i, ZCMapObjeto* o)
{
    // The first slot has no slot before it and falls through to the last line, which shows it.
    // With slots 0 and 1 filled, slots 0, 1 and 2 are visible and slot 3 is not.
    if (i > AlternadorLista_Objeto1 && i <= AlternadorLista_Objeto10)
        return !GetIdObjetoAlternadorLista(o, i - 1).IsEmpty();
    return i != AlternadorLista_PosicionToolbar || !GetToolbarAlternadorLista(o).IsEmpty();
}

/// Closes the gap that a removed view leaves: each slot takes the next one's, which sets off the same there.
void PostSetPropiedadAlternadorLista(int i, ZCMapObjeto* o)
{
    // The last slot has no next one to take, so i + 1 stays within the ten.
    if (i < AlternadorLista_Objeto1 || i >= AlternadorLista_Objeto10 || !GetIdObjetoAlternadorLista(o, i).IsEmpty())
        return;
    // With A, B, C in slots 0 to 2, clearing slot 0 puts B there and empties slot 1, which in turn
    // takes C; slot 2 then finds nothing after it and the chain ends.
    const ZCIdentificadorTotal siguiente = GetIdObjetoAlternadorLista(o, i + 1);
    if (siguiente.IsEmpty())
        return;
    SetIdObjetoAlternadorLista(o, i, siguiente);
    SetIdObjetoAlternadorLista(o, i + 1, ZCIdentificadorTotal());
}

void GetItemsPropiedadAlternadorLista(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    ZCIdentificadorRef tabla = GetIdTablaAsociada(o);
    if (i == AlternadorLista_Toolbar)
        AddObjetosVisibles(o, moToolbar, items, true);
    else if (i <= AlternadorLista_Objeto10 && !tabla.IsEmpty())
        GetAllObjetosParaAlternadorLista(o, odLista, tabla, items, true);
}

void GetIdObjetosAlternadorLista(const ZCMapObjeto* o, QList<ZCIdentificadorTotal>& objetos)
{
    // Whatever the caller had in the list is dropped. The result keeps the order of the slots, and
    // a view set in two slots comes out twice.
    objetos.clear();
    for (int i = AlternadorLista_Objeto1; i <= AlternadorLista_Objeto10; ++i)
        if (!GetIdObjetoAlternadorLista(o, i).IsEmpty())
            objetos.append(GetIdObjetoAlternadorLista(o, i));
}

void GetAllObjetosParaAlternadorLista(const ZCMapObjeto* o, EMIOrigenDeDatos origen, ZCIdentificadorRef& tabla,
                                      ZCEnumList& items, bool ninguno)
{
    AddOtrosAparcables(o, origen, tabla, items, ninguno);
}
