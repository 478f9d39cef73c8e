/*
 * Holds the rules of a dock: which properties are visible, which objects can be docked and how its
 * position is named.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dock.h"
#include "core/model/ZCMapCaja.h"

bool IsVisiblePropiedadDock(int i, ZCMapObjeto* o)
{
    // The window type counts only for a docked form; every other property stays visible.
    return i != Dock_TipoVentana || GetIdObjetoDock(o).GetTipo() == moFormulario;
}

void GetItemsPropiedadDock(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapCaja* caja = o->GetCaja();
    // Only the docked object has a computed list, and without a container there is nothing to
    // search.
    if (i != Dock_Objeto || !caja)
        return;
    // Forms are collected first and then added one by one, while toolbars and baskets go straight
    // into the items after them.
    QList<const ZCMapObjeto*> formularios;
    caja->GetAllObjetosSegunOrigen(moFormulario, odNinguno, ZCIdentificadorRef(), formularios);
    for (const ZCMapObjeto* formulario : qAsConst(formularios))
        AddItemTotal(formulario, items);
    caja->GetAllObjetosIdTotal(moToolbar, items, false);
    caja->GetAllObjetosIdTotal(moCesta, items, false);
}

QString GetDescripcionPosicionDock(const ZCMapObjeto* o)
{
    // The context differs from that of _apszMODockPosiciones, so these words are translated
    // separately; the order still follows EMIPosicionDock.
    static constexpr const char* nombres[] = {
        QT_TRANSLATE_NOOP("mapDockPosicion", "Arriba"),
        QT_TRANSLATE_NOOP("mapDockPosicion", "Abajo"),
        QT_TRANSLATE_NOOP("mapDockPosicion", "Izquierda"),
        QT_TRANSLATE_NOOP("mapDockPosicion", "Derecha"),
    };
    return ZCNombresEnum("mapDockPosicion", nombres).Texto(GetPosicionDock(o));
}
