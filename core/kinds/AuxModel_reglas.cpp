/*
 * Decides what an auxiliary model offers, starting from its main object. The origin of the main
 * object selects the processes that can load the model, and its kind selects the modes. Once a
 * process is chosen, its destination table determines whether the two formulas are shown and which
 * fields they are about.
 */
#include "core/kinds/AuxModel.h"
#include "core/kinds/Comun.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

/// The processes that can fill the model from what the main object shows: those that return a list.
static void AddCargadores(const ZCMapObjeto* o, ZCEnumList& items)
{
    const ZCMapCaja* caja = o->GetCaja();
    // An object outside a box has no processes to offer.
    if (!caja)
        return;
    ZCIdentificadorRef tabla;
    // Two results at once: the kind of origin comes back, and its table goes into the variable.
    const EMIOrigenDeDatos origen = o->GetObjetoPrincipal()->GetOrigen(tabla);
    QList<const ZCMapObjeto*> procesos;
    // Any origin gives at least a record to start from, so processes that take a single one fit.
    if (origen != odNinguno)
        caja->GetAllObjetosSegunOrigen(moProceso, odFicha, tabla, procesos);
    // A main object with a list gets these on top of the ones for a record, so its choices come
    // from three searches and not one.
    if (origen == odLista)
        caja->GetAllObjetosSegunOrigen(moProceso, odLista, tabla, procesos);
    // Processes that need no input fit whatever the origin is.
    caja->GetAllObjetosSegunOrigen(moProceso, odNinguno, ZCIdentificadorRef(), procesos);
    for (const ZCMapObjeto* proceso : qAsConst(procesos)) {
        ZCIdentificadorRef destino;
        // The call is made for the kind of result; the table it also fills in plays no part here.
        if (proceso->GetDestino(destino) == odLista)
            AddItemRef(proceso, items);
    }
}

bool IsVisiblePropiedadAuxModel(int i, ZCMapObjeto* o)
{
    if (i != AuxModel_Contenido && i != AuxModel_UrlImagen)
        return true;
    // Stays empty without a process or when its destination has no table, and then both formulas
    // are hidden.
    ZCIdentificadorRef tabla;
    if (const ZCMapObjeto* proceso = GetProcesoAuxModel(o))
        proceso->GetDestino(tabla);
    return !tabla.IsEmpty();
}

void GetTablaPropiedadAuxModel(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    if (i != AuxModel_Contenido && i != AuxModel_UrlImagen)
        return;
    // Without a loaded process the associated table of the model stands in.
    if (const ZCMapObjeto* proceso = GetProcesoAuxModel(o))
        proceso->GetDestino(tabla);
    else
        tabla = GetIdTablaAsociada(o);
}

void GetItemsPropiedadAuxModel(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    const EMITipoMapObjeto principal = o->GetObjetoPrincipal()->GetTipo();
    if (i == AuxModel_ProcesoCargadorLista) {
        AddCargadores(o, items);
    } else if (i == AuxModel_ModoSincronizacion && principal == moPVCListaQML) {
        // A list has a selected item and a model per item to speak of, so the four modes fit.
        _apszMOAuxModelModosSincro.AddItems(items);
    } else if (i == AuxModel_ModoSincronizacion && principal == moFormularioQML) {
        // A form gets just the first two modes, as the others are about the items of a main model.
        // Any other main object adds no mode.
        for (int modo : {sincManual, sincAlInicio})
            _apszMOAuxModelModosSincro.AddItem(modo, items);
    }
}

ZCMapObjeto* GetProcesoAuxModel(const ZCMapObjeto* o)
{
    // Found again on each call and not kept, so a change of the reference takes effect at once.
    return GetEstibador()->GetObjeto(moProceso, GetIdProcesoAuxModel(o));
}
