#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/CoverFlow.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"

void OnInitCoverFlow(ZCMapObjeto* o)
{
    SetAnchoCoverFlow(o, 300);
    SetAltoCoverFlow(o, 300);
    SetColorTextCoverFlow(o, ZCColor(QColor(Qt::white)));
}

bool IsVisiblePropiedadCoverFlow(int i, ZCMapObjeto* o)
{
    switch (i) {
    case CoverFlow_Formulario: return GetModoCoverFlow(o) == flowFormulario;
    case CoverFlow_CampoObjetoDibujo: return GetModoCoverFlow(o) == flowCampoObjetoDibujo;
    case CoverFlow_MenuContexto: return GetTipoDeMenupopupCoverFlow(o) == mpPersonalizado;
    case CoverFlow_PosicionToolbar: return !GetToolbarCoverFlow(o).IsEmpty();
    case CoverFlow_EstilosAvanzados: return false;
    default: return true;
    }
}

void PostSetPropiedadCoverFlow(int i, ZCMapObjeto* o)
{
    if (i == CoverFlow_TipoMenuContexto)
        CheckMenupopupCoverFlow(o);
}

void GetTablaPropiedadCoverFlow(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i == CoverFlow_CampoObjetoDibujo || i == CoverFlow_Titulo)
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadCoverFlow(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case CoverFlow_Formulario: AddObjetosDeSuTabla(o, moFormulario, items); break;
    case CoverFlow_CampoObjetoDibujo:
        if (const ZCMapObjeto* tabla = GetTablaAsociada(o))
            GetCamposObjetoPorTipo(tabla, coDibujo, items);
        break;
    case CoverFlow_FormularioAlta:
    case CoverFlow_FormularioModificacion:
    case CoverFlow_FormularioBaja: AddObjetosAparcables(o, odFicha, GetIdTablaAsociada(o), items); break;
    case CoverFlow_MenuContexto: AddObjetosVisibles(o, moMenu, items); break;
    case CoverFlow_Toolbar: AddObjetosVisibles(o, moToolbar, items, true); break;
    default: break;
    }
}

ZCMapObjeto* GetObjetoPropiedadCoverFlow(int i, const ZCMapObjeto* o)
{
    if (ZCMapObjeto* objeto = GetObjetoPropiedad(i, o))
        return objeto;
    const ZCMapObjeto* tabla = i == CoverFlow_CampoObjetoDibujo ? GetTablaAsociada(o) : nullptr;
    return tabla ? tabla->GetObjeto(moCampo, GetIDCampoObjetoDibujoCoverFlow(o)) : nullptr;
}

void CheckMenupopupCoverFlow(ZCMapObjeto* o)
{
    if (GetTipoDeMenupopupCoverFlow(o) != mpPersonalizado)
        SetMenupopupCoverFlow(o, ZCIdentificadorRef());
}

void GetErroresCoverFlow(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMenupopup(CoverFlow_MenuContexto, GetTipoDeMenupopupCoverFlow(o), GetMenupopupCoverFlow(o), info);
    ControlaFormularioBaja(CoverFlow_FormularioBaja, GetFormularioBajaCoverFlow(o), info);
}
