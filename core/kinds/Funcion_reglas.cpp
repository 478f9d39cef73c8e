/*
 * Adapts the shared code for lists of parameter variables to functions, mostly by telling it that
 * the list begins at Funcion_Parametro1.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/VariablesParametro.h"

bool IsVisiblePropiedadFuncion(int i, ZCMapObjeto* o)
{
    // Shows the filled parameters and one more: with two set, the third is visible and the fourth
    // is not. The first test also keeps i - 1 from falling below zero.
    return i == Funcion_Parametro1 || !GetIdVariableFuncion(o, i - 1).IsEmpty();
}

void PostSetPropiedadFuncion(int i, ZCMapObjeto* o) { PostSetVariableParametro(i, o, Funcion_Parametro1); }

void GetItemsPropiedadFuncion(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    AddItemsVariableParametro(i, o, Funcion_Parametro1, o, items);
}

ZCMapObjeto* GetObjetoPropiedadFuncion(int i, const ZCMapObjeto* o)
{
    // The property index serves as parameter number because Funcion_Parametro1 is 0.
    return o->GetObjeto(moVariable, GetIdVariableFuncion(o, i));
}

int NumeroParametrosFuncion(const ZCMapObjeto* o) { return NumeroVariablesParametro(o, Funcion_Parametro1); }

void GetIdVariablesFuncion(const ZCMapObjeto* o, QList<ZCIdentificadorPrimario>& variables)
{
    GetVariablesParametro(o, Funcion_Parametro1, variables);
}

void SetIdVariablesFuncion(ZCMapObjeto* o, const QList<ZCIdentificadorPrimario>& variables)
{
    SetVariablesParametro(o, Funcion_Parametro1, variables);
}
