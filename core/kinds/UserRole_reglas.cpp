#include "core/kinds/AuxModel.h"
#include "core/kinds/UserRole.h"
#include "core/model/ZCMapObjDeTabla.h"

void GetTablaPropiedadUserRole(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    const ZCMapObjeto* dueno = o->GetObjetoPadre();
    if (i != UserRole_Formula || !dueno)
        return;
    if (dueno->GetTipo() == moAuxModel)
        dueno->GetTablaPropiedad(AuxModel_Contenido, tabla);
    else
        tabla = GetIdTablaAsociada(dueno);
}
