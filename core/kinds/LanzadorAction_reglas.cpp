/*
 * Holds the behaviour of a launcher: its initial mode, which target is visible, what can be
 * chosen, and the searches through the launchers of a menu. All of it hangs on the stored mode,
 * which is read before any target.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/LanzadorAction.h"

#include <algorithm>

// Without this the mode would be up to the default value; as a separator, a new launcher shows no
// target.
void OnInitLanzadorAction(ZCMapObjeto* o) { SetEstiloLanzadorAction(o, lanSeparador); }

bool IsVisiblePropiedadLanzadorAction(int i, ZCMapObjeto* o)
{
    const EMIEstiloLanzadorAction estilo = GetEstiloLanzadorAction(o);
    switch (i) {
    case LanzadorAction_Accion: return estilo == lanAccion;
    case LanzadorAction_Menu: return estilo == lanMenu;
    case LanzadorAction_MenuEnStock: return estilo == lanMenuEnStock;
    default: return true;
    }
}

void GetItemsPropiedadLanzadorAction(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    // The kind declared in the property's row selects what is listed, so actions and menus share
    // this path.
    if (i == LanzadorAction_Accion || i == LanzadorAction_Menu)
        AddObjetosVisibles(o, o->GetTipoMapObjetoPropiedad(i), items);
    if (i != LanzadorAction_MenuEnStock)
        return;
    // Normally eleven of the twelve are added; a launcher that already holds stkPersonalizar gets
    // all twelve, so its current value remains in the list.
    for (int stock = 0; stock < _apszMOLanzadorActionMenusStock.numero; ++stock)
        if (stock != stkPersonalizar || GetMenuEnStockLanzadorAction(o) == stock) // no program has that one
            _apszMOLanzadorActionMenusStock.AddItem(stock, items);
}

template<class F>
static bool AlgunLanzador(const ZCMapObjeto* menu, F vale)
{
    const ZCSublista lanzadores = GetSubObjetos(menu, moLanzadorAction);
    return std::any_of(lanzadores.begin(), lanzadores.end(), vale);
}

bool TienesMapObjetoEnAlgunLanzadorAction(const ZCMapObjeto* menu, const ZCMapObjeto* objeto)
{
    // The kind is compared along with the reference, so an action and a menu with equal references
    // are not confused.
    const ZCIdentificadorRef ref = objeto->GetFullID();
    return AlgunLanzador(menu, [&](const ZCMapObjeto* lanzador) {
        switch (GetEstiloLanzadorAction(lanzador)) {
        case lanAccion: return objeto->GetTipo() == moAction && GetActionLanzadorAction(lanzador) == ref;
        case lanMenu: return objeto->GetTipo() == moMenu && GetMenuLanzadorAction(lanzador) == ref;
        default: return false;
        }
    });
}

bool TienesMenuStockEnAlgunLanzadorAction(const ZCMapObjeto* menu, EMIMenuStockLanzadorAction stock)
{
    return AlgunLanzador(menu, [stock](const ZCMapObjeto* lanzador) {
        return GetEstiloLanzadorAction(lanzador) == lanMenuEnStock && GetMenuEnStockLanzadorAction(lanzador) == stock;
    });
}
