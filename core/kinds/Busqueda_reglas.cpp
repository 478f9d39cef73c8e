#include "core/kinds/Busqueda.h"
#include "core/kinds/Comun.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"

bool IsVisiblePropiedadBusqueda(int i, ZCMapObjeto* busqueda)
{
    return i != Busqueda_Formulario || EstaEnCajaAplicacion(busqueda);
}

void GetTablaPropiedadBusqueda(int i, ZCMapObjeto* busqueda, ZCIdentificadorRef& ref)
{
    if (i == Busqueda_FormulaFiltro)
        ref = GetIdTablaAsociada(busqueda);
}

void GetItemsPropiedadBusqueda(int i, ZCMapObjeto* busqueda, ZCEnumList& items)
{
    if (i == Busqueda_Formulario)
        AddObjetosVisibles(busqueda, moFormulario, GetIdTablaAsociada(busqueda), items, true);
}

void GetErroresBusqueda(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMismaTabla(o, Busqueda_Formulario, moFormulario, GetFormularioBusqueda(o),
                       ZCMapObjeto::tr("No pertenece a la misma tabla que la búsqueda"), info);
    if (o->GetNumeroObjetos(moComponenteBusqueda) == 0)
        info->AddErrorPropiedad(ZCMapErrorInfo::destino,
                                ZCMapObjeto::tr("No encuentra ninguna ficha: le falta un componente con su índice"));
}
