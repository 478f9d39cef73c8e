/*
 * Both callbacks forward to GetOrigenFormulario, so a QML form reads and writes the same
 * associated table.
 */
#include "core/kinds/Formulario.h"
#include "core/kinds/FormularioQML.h"

EMIOrigenDeDatos GetOrigenFormularioQML(ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    return GetOrigenFormulario(o, tabla);
}

EMIOrigenDeDatos GetDestinoFormularioQML(ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    return GetOrigenFormulario(o, tabla);
}
