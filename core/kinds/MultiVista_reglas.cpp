/*
 * Keeps the chain of views and processes consistent. Each link opens the next: a filled view shows
 * the process after it, and a filled process shows the view after that. Choices follow the same
 * path, since the previous link is asked for its destination and only objects that can start from
 * there are offered. After a change, the link that follows is emptied if it no longer fits. The
 * remaining functions read the chain in order, as lists or to find a view by its identifier.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/MultiVista.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"

// Objects and processes take turns: Objeto1, Proceso1, Objeto2 ... Objeto5.

static bool EsPropiedadObjeto(int i) { return i >= MultiVista_Objeto1 && i <= MultiVista_Objeto5 && i % 2 == 1; }
// The range test matters as much as the parity: the toolbar has the even index 10 and its position
// the odd index 11, yet neither is part of the chain.
static bool EsProceso(int i) { return i >= MultiVista_Proceso1 && i <= MultiVista_Proceso4 && i % 2 == 0; }

bool IsVisiblePropiedadMultiVista(int i, ZCMapObjeto* o)
{
    // The first pair has no earlier link to wait for, so it shows even while empty.
    if (i == MultiVista_Objeto1 || i == MultiVista_Proceso1)
        return true;
    if (EsPropiedadObjeto(i))
        return !o->Propiedad<ZCIdentificadorRef>(i - 1).IsEmpty();
    // For Proceso2, index 4, this looks at Objeto2, index 3. Views hold total identifiers and
    // processes plain references, so each test reads its neighbour with the matching type.
    if (EsProceso(i))
        return !o->Propiedad<ZCIdentificadorTotal>(i - 1).IsEmpty();
    return i != MultiVista_PosicionToolbar || !GetToolbarMultiVista(o).IsEmpty();
}

void PostSetPropiedadMultiVista(int i, ZCMapObjeto* o)
{
    // Objeto5 is left out because no process follows it; index 10 is the toolbar, which would be
    // cleared instead.
    if (EsPropiedadObjeto(i) && i != MultiVista_Objeto5 && o->Propiedad<ZCIdentificadorTotal>(i).IsEmpty()) {
        o->SetDataPropiedad(i + 1, ZCIdentificadorRef());
    } else if (EsProceso(i)) {
        const ZCMapObjeto* proceso = GetObjetoPropiedad(i, o);
        const ZCMapObjeto* siguiente = GetObjetoPropiedad(i + 1, o);
        // Without both objects there are no tables to compare, so the next view stays as it is.
        if (!proceso || !siguiente)
            return;
        ZCIdentificadorRef entrega, recibe;
        proceso->GetDestino(entrega);
        siguiente->GetOrigen(recibe);
        // The next view is dropped when it starts from another table than the one the process
        // delivers.
        if (entrega != recibe)
            o->SetDataPropiedad(i + 1, ZCIdentificadorTotal());
    }
}

void GetItemsPropiedadMultiVista(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    ZCIdentificadorRef tabla;
    if (i == MultiVista_Toolbar) {
        AddObjetosVisibles(o, moToolbar, items, true);
    } else if (i == MultiVista_Objeto1) {
        // The first view starts from the list of the multi-view's own table; without a table
        // nothing is offered.
        tabla = GetIdTablaAsociada(o);
        if (!tabla.IsEmpty())
            GetAllObjetosParaMultiVista(o, odLista, tabla, items, false);
    } else if (EsPropiedadObjeto(i) || EsProceso(i)) {
        const ZCMapCaja* caja = o->GetCaja();
        const ZCMapObjeto* anterior = GetObjetoPropiedad(i - 1, o);
        if (!caja || !anterior)
            return;
        // This call also fills tabla, so it has to run before either branch, even though the
        // process branch ignores the returned kind.
        const EMIOrigenDeDatos destino = anterior->GetDestino(tabla);
        if (EsProceso(i))
            caja->GetAllObjetosSegunOrigen(moProceso, odFicha, tabla, items, true);
        else if (destino != odNinguno)
            GetAllObjetosParaMultiVista(o, destino, tabla, items, true);
    }
}

void GetIdObjetosMultiVista(const ZCMapObjeto* o, QList<ZCIdentificadorTotal>& objetos)
{
    // Empty slots are kept, so position n in the result is still view n + 1.
    objetos.clear();
    for (int n = 0; n < 5; ++n)
        objetos.append(GetIdObjetoMultiVista(o, n));
}

void GetIdProcesosMultiVista(const ZCMapObjeto* o, QList<ZCIdentificadorRef>& procesos)
{
    procesos.clear();
    for (int n = 0; n < 4; ++n)
        procesos.append(GetIdProcesoMultiVista(o, n));
}

void GetAllObjetosParaMultiVista(const ZCMapObjeto* o, EMIOrigenDeDatos origen, ZCIdentificadorRef& tabla,
                                 ZCEnumList& items, bool ninguno)
{
    AddOtrosAparcables(o, origen, tabla, items, ninguno);
}

const ZCMapObjeto* SigueSendaMultiVista(const ZCMapObjeto* multivista, const ZCIdentificadorPrimario& id,
                                        const ZCMapObjeto*& nombrado)
{
    QList<ZCIdentificadorTotal> vistas;
    GetIdObjetosMultiVista(multivista, vistas);
    for (const ZCIdentificadorTotal& total : qAsConst(vistas)) {
        // A view that can't be resolved is skipped. The first match wins, and nombrado changes
        // only on a match.
        const ZCMapObjeto* vista = total.GetMapObjeto();
        if (vista && vista->GetIdentificador() == id)
            return nombrado = vista;
    }
    return nullptr;
}
