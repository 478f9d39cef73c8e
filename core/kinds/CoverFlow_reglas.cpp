#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/CoverFlow.h"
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
    case CoverFlow_EstilosAvanzados: return false;
    default: return IsVisiblePropiedadLista(i, o);
    }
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
    default: GetItemsPropiedadLista(i, o, items); break;
    }
}

ZCMapObjeto* GetObjetoPropiedadCoverFlow(int i, const ZCMapObjeto* o)
{
    if (ZCMapObjeto* objeto = GetObjetoPropiedad(i, o))
        return objeto;
    const ZCMapObjeto* tabla = i == CoverFlow_CampoObjetoDibujo ? GetTablaAsociada(o) : nullptr;
    return tabla ? tabla->GetObjeto(moCampo, GetIDCampoObjetoDibujoCoverFlow(o)) : nullptr;
}
