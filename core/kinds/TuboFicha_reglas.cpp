/*
 * Supplies the visibility, choices and target of a record pipe. Most answers hang on the target
 * table, so that property has to be set before the form and field choices mean anything.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/ResolucionTubo.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/model/ZCMapObjDeTabla.h"

bool IsVisiblePropiedadTuboFicha(int i, ZCMapObjeto* tubo)
{
    switch (i) {
    case TuboFicha_FormularioConfirmacionAlta: return EstaEnCajaAplicacion(tubo);
    case TuboFicha_ResolucionCamposEnDestino: return false; // it has an editor of its own
    default: return true;
    }
}

void GetTablaPropiedadTuboFicha(int i, ZCMapObjeto* tubo, ZCIdentificadorRef& ref)
{
    // The formulas are tied to the table of the pipe itself, the source, and not to the target.
    if (i == TuboFicha_ResolucionCamposEnDestino)
        ref = GetIdTablaAsociada(tubo);
}

void GetItemsPropiedadTuboFicha(int i, ZCMapObjeto* tubo, ZCEnumList& items)
{
    switch (i) {
    case TuboFicha_TablaDestino: AddObjetosVisibles(tubo, moTabla, items); break;
    case TuboFicha_FormularioConfirmacionAlta:
        // Offers forms by the target table, since the new record belongs there.
        AddObjetosVisibles(tubo, moFormulario, GetTablaDestinoTuboFicha(tubo), items, true);
        break;
    case TuboFicha_ResolucionCamposEnDestino: AddCamposTubo(GetTablaDestinoTuboFicha(tubo), items); break;
    }
}

EMIOrigenDeDatos GetDestinoTuboFicha(ZCMapObjeto* tubo, ZCIdentificadorRef& ref)
{
    ref = GetTablaDestinoTuboFicha(tubo);
    return odFicha;
}

bool EsCampoValidoTuboFicha(const ZCMapObjeto* campo, const ZCMapObjeto* tubo)
{
    // Both kinds of pipe share one rule, so a change there affects this one too.
    return EsCampoValidoTuboLista(campo, tubo);
}
