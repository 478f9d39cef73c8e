/*
 * Hides the order of a break level and names the associated table for its field formula, leaving
 * other properties without one.
 */
#include "core/kinds/AgrupamientoInforme.h"
#include "core/model/ZCMapObjDeTabla.h"

bool IsVisiblePropiedadAgrupamientoInforme(int i, ZCMapObjeto*) { return i != AgrupamientoInforme_Orden; }

void GetTablaPropiedadAgrupamientoInforme(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i == AgrupamientoInforme_Campo)
        tabla = GetIdTablaAsociada(o);
}
