#include "core/kinds/CondicionEstilo.h"
#include "core/model/ZCMapObjDeTabla.h"

void OnInitCondicionEstilo(ZCMapObjeto* o)
{
    SetColorTextoCondicionEstilo(o, ZCColor(QPalette::Text));
    SetColorFondoCondicionEstilo(o, ZCColor(QPalette::Base));
}

void GetTablaPropiedadCondicionEstilo(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    tabla = i == CondicionEstilo_FormulaCondicion ? GetIdTablaAsociada(o) : ZCIdentificadorRef();
}
