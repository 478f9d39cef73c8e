#include "core/kinds/CalculoInforme.h"
#include "core/kinds/Comun.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCEnumList.h"

void GetTablaPropiedadCalculoInforme(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i == CalculoInforme_Formula)
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadCalculoInforme(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapObjeto* informe = o->GetObjetoPadre();
    switch (i) {
    case CalculoInforme_Variable:
        if (informe)
            informe->GetIDObjetos(moVariable, items, false);
        break;
    case CalculoInforme_ReiniciarEn:
        items.addItem(QCoreApplication::translate("ZCMapInfoCalculoInforme", ".Inicio de informe"),
                      QVariant::fromValue(ZCIdentificadorPrimario()));
        AddItemsID(informe, moAgrupamientoInforme, items);
        break;
    default: break;
    }
}

ZCMapObjeto* GetObjetoPropiedadCalculoInforme(int i, const ZCMapObjeto* o)
{
    if (ZCMapObjeto* objeto = GetObjetoPropiedad(i, o))
        return objeto;
    const ZCMapObjeto* informe = o->GetObjetoPadre();
    return informe && (i == CalculoInforme_Variable || i == CalculoInforme_ReiniciarEn)
               ? informe->GetObjeto(o->GetTipoMapObjetoPropiedad(i), o->Propiedad<ZCIdentificadorPrimario>(i))
               : nullptr;
}

bool PuedeFaltarCalculoInforme(int i, const ZCMapObjeto*) { return i == CalculoInforme_ReiniciarEn; }

void GetErroresCalculoInforme(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* variable = GetObjetoPropiedadCalculoInforme(CalculoInforme_Variable, o);
    if (variable && GetTipoVariable(variable) == tvHora && GetModoCalculoInforme(o) == calAcumulado)
        AvisaHorasSumadas(variable, CalculoInforme_Variable, info);
}
