/*
 * Holds rules for the properties of a tree: the menu type it starts with, which properties are
 * shown, what can be chosen for them and which errors are reported. Several of them turn on one
 * dependency: a context menu belongs to the type mpPersonalizado and is emptied with any other.
 */
#include "core/kinds/Arbol.h"
#include "core/kinds/Comun.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapObjDeTabla.h"

void OnInitArbol(ZCMapObjeto* o) { SetTipoDeMenupopupArbol(o, mpPorDefecto); }

bool IsVisiblePropiedadArbol(int i, ZCMapObjeto* o)
{
    switch (i) {
    // The default report is not shown, yet it keeps index 7, so the later properties do not move
    // in stored objects.
    case Arbol_InformePorDefecto: return false;
    case Arbol_MenuContexto: return GetTipoDeMenupopupArbol(o) == mpPersonalizado;
    case Arbol_PosicionToolbar: return !GetToolbarArbol(o).IsEmpty();
    default: return true;
    }
}

void PostSetPropiedadArbol(int i, ZCMapObjeto* o)
{
    if (i == Arbol_TipoMenuContexto)
        CheckMenupopupArbol(o);
}

void GetItemsPropiedadArbol(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    // The three forms share one list: what can show a single record of the tree's table.
    case Arbol_FormularioAlta:
    case Arbol_FormularioModificacion:
    case Arbol_FormularioBaja: AddObjetosAparcables(o, odFicha, GetIdTablaAsociada(o), items); break;
    case Arbol_InformePorDefecto: AddObjetosDeSuTabla(o, moInforme, items); break;
    case Arbol_MenuContexto: AddObjetosVisibles(o, moMenu, items); break;
    case Arbol_Toolbar: AddObjetosVisibles(o, moToolbar, items, true); break;
    default: break;
    }
}

void CheckMenupopupArbol(ZCMapObjeto* o)
{
    // An empty reference takes the place of the menu, so no hidden one stays behind when the type
    // changes.
    if (GetTipoDeMenupopupArbol(o) != mpPersonalizado)
        SetMenupopupArbol(o, ZCIdentificadorRef());
}

void GetErroresArbol(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMenupopup(Arbol_MenuContexto, GetTipoDeMenupopupArbol(o), GetMenupopupArbol(o), info);
    ControlaFormularioBaja(Arbol_FormularioBaja, GetFormularioBajaArbol(o), info);
}
