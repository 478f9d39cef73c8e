#include "core/kinds/ComboBox.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

void OnInitComboBox(ZCMapObjeto* o)
{
    SetColorTextComboBox(o, ZCColor(QColor(Qt::black)));
    SetTipoDeMenupopupComboBox(o, mpPorDefecto);
}

bool IsVisiblePropiedadComboBox(int i, ZCMapObjeto* o)
{
    switch (i) {
    case ComboBox_MenuContexto: return GetTipoDeMenupopupComboBox(o) == mpPersonalizado;
    case ComboBox_PosicionToolbar: return !GetToolbarComboBox(o).IsEmpty();
    default: return true;
    }
}

void PostSetPropiedadComboBox(int i, ZCMapObjeto* o)
{
    if (i == ComboBox_TipoMenuContexto)
        CheckMenupopupComboBox(o);
}

void GetTablaPropiedadComboBox(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i == ComboBox_Icono || i == ComboBox_Contenido)
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadComboBox(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case ComboBox_IconoNulo: AddObjetosVisibles(o, moDibujo, items, true); break;
    case ComboBox_FormularioAlta:
    case ComboBox_FormularioModificacion:
    case ComboBox_FormularioBaja: AddObjetosAparcables(o, odFicha, GetIdTablaAsociada(o), items); break;
    case ComboBox_MenuContexto: AddObjetosVisibles(o, moMenu, items); break;
    case ComboBox_Toolbar: AddObjetosVisibles(o, moToolbar, items, true); break;
    default: break;
    }
}

ZCMapObjeto* GetMapDibujoIconoVacioComboBox(const ZCMapObjeto* o)
{
    return GetEstibador()->GetObjeto(moDibujo, GetIconoVacioComboBox(o));
}
QSize GetQtSizeIconoComboBox(const ZCMapObjeto* o) { return GetSizeDibujo(GetIconoVacioComboBox(o)); }

void CheckMenupopupComboBox(ZCMapObjeto* o)
{
    if (GetTipoDeMenupopupComboBox(o) != mpPersonalizado)
        SetMenupopupComboBox(o, ZCIdentificadorRef());
}

void GetErroresComboBox(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMenupopup(ComboBox_MenuContexto, GetTipoDeMenupopupComboBox(o), GetMenupopupComboBox(o), info);
    ControlaFormularioBaja(ComboBox_FormularioBaja, GetFormularioBajaComboBox(o), info);
}
