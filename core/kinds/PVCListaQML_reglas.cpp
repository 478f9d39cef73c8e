/*
 * States the rules of a QML list by property index: what shows, which table a formula works on,
 * what can be chosen and which errors are reported. A dependent property follows the one that
 * governs it, as the menu follows its kind and the toolbar position follows the toolbar.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/PVCListaQML.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapObjDeTabla.h"

bool IsVisiblePropiedadPVCListaQML(int i, ZCMapObjeto* o)
{
    switch (i) {
    // A menu of one's own matters only for the kind mpPersonalizado.
    case PVCListaQML_MenuContexto: return GetTipoDeMenupopupPVCListaQML(o) == mpPersonalizado;
    case PVCListaQML_PosicionToolbar: return !GetToolbarPVCListaQML(o).IsEmpty();
    default: return true;
    }
}

void PostSetPropiedadPVCListaQML(int i, ZCMapObjeto* o)
{
    if (i == PVCListaQML_TipoMenuContexto)
        CheckMenupopupPVCListaQML(o);
}

void GetTablaPropiedadPVCListaQML(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // Both formulas work on the list's associated table; for other indexes the caller's value
    // stays.
    if (i == PVCListaQML_Contenido || i == PVCListaQML_UrlImagen)
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadPVCListaQML(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    // The three forms share one choice: objects that start from a single record, odFicha, of the
    // list's table.
    case PVCListaQML_FormularioAlta:
    case PVCListaQML_FormularioModificacion:
    case PVCListaQML_FormularioBaja: AddObjetosAparcables(o, odFicha, GetIdTablaAsociada(o), items); break;
    case PVCListaQML_MenuContexto: AddObjetosVisibles(o, moMenu, items); break;
    case PVCListaQML_Toolbar: AddObjetosVisibles(o, moToolbar, items, true); break;
    default: break;
    }
}

void CheckMenupopupPVCListaQML(ZCMapObjeto* o)
{
    if (GetTipoDeMenupopupPVCListaQML(o) != mpPersonalizado)
        SetMenupopupPVCListaQML(o, ZCIdentificadorRef());
}

void GetErroresPVCListaQML(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    // Both checks run in turn and report to the same info, so one finding doesn't hide the other.
    ControlaMenupopup(PVCListaQML_MenuContexto, GetTipoDeMenupopupPVCListaQML(o), GetMenupopupPVCListaQML(o), info);
    ControlaFormularioBaja(PVCListaQML_FormularioBaja, GetFormularioBajaPVCListaQML(o), info);
}
