#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/ListView.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

void OnInitListView(ZCMapObjeto* o)
{
    SetViewModeListView(o, visIconos);
    SetColorTextListView(o, ZCColor(QColor(Qt::black)));
    SetWrappingListView(o, true);
    SetTipoDeMenupopupListView(o, mpPorDefecto);
}

bool IsVisiblePropiedadListView(int i, ZCMapObjeto* o)
{
    switch (i) {
    case ListView_MenuContexto: return GetTipoDeMenupopupListView(o) == mpPersonalizado;
    case ListView_PosicionToolbar: return !GetToolbarListView(o).IsEmpty();
    default: return true;
    }
}

void PostSetPropiedadListView(int i, ZCMapObjeto* o)
{
    if (i == ListView_TipoMenuContexto)
        CheckMenupopupListView(o);
}

void GetTablaPropiedadListView(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i == ListView_Icono || i == ListView_Contenido)
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadListView(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case ListView_IconoNulo: AddObjetosVisibles(o, moDibujo, items, true); break;
    case ListView_FormularioAlta:
    case ListView_FormularioModificacion:
    case ListView_FormularioBaja: AddObjetosAparcables(o, odFicha, GetIdTablaAsociada(o), items); break;
    case ListView_MenuContexto: AddObjetosVisibles(o, moMenu, items); break;
    case ListView_Toolbar: AddObjetosVisibles(o, moToolbar, items, true); break;
    default: break;
    }
}

ZCMapObjeto* GetMapDibujoIconoVacioListView(const ZCMapObjeto* o)
{
    return GetEstibador()->GetObjeto(moDibujo, GetIconoVacioListView(o));
}
QSize GetQtSizeIconoListView(const ZCMapObjeto* o) { return GetSizeDibujo(GetIconoVacioListView(o)); }

void CheckMenupopupListView(ZCMapObjeto* o)
{
    if (GetTipoDeMenupopupListView(o) != mpPersonalizado)
        SetMenupopupListView(o, ZCIdentificadorRef());
}

void GetErroresListView(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMenupopup(ListView_MenuContexto, GetTipoDeMenupopupListView(o), GetMenupopupListView(o), info);
    ControlaFormularioBaja(ListView_FormularioBaja, GetFormularioBajaListView(o), info);
}
