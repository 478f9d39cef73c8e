#include "core/kinds/AgrupamientoInforme.h"
#include "core/model/ZCMapObjDeTabla.h"

void GetTablaPropiedadAgrupamientoInforme(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i == AgrupamientoInforme_Campo)
        tabla = GetIdTablaAsociada(o);
}
