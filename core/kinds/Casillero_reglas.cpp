/*
 * Holds the rules that make a Casillero differ from the other lists, nearly all about one link: a
 * process only has meaning while the command is casEjecutarProceso. Visibility, clearing and error
 * checks all test that same condition and leave the rest to the Lista functions.
 */
#include "core/kinds/Casillero.h"
#include "core/kinds/Comun.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

bool IsVisiblePropiedadCasillero(int i, ZCMapObjeto* o)
{
    return i == Casillero_Proceso ? GetComandoCasillero(o) == casEjecutarProceso : IsVisiblePropiedadLista(i, o);
}

// The shared step runs first, then the process is emptied if the new command does not run one.
// Going from casEjecutarProceso to casAbrirFormulario and back therefore leaves no process
// selected. The inner set concerns Casillero_Proceso, so it can't meet this condition again.
void PostSetPropiedadCasillero(int i, ZCMapObjeto* o)
{
    PostSetPropiedadLista(i, o);
    if (i == Casillero_Comando && GetComandoCasillero(o) != casEjecutarProceso)
        SetProcesoCasillero(o, ZCIdentificadorRef());
}

void GetItemsPropiedadCasillero(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    switch (i) {
    case Casillero_Formulario: AddObjetosDeSuTabla(o, moFormulario, items, false); break;
    case Casillero_Proceso:
        // Without a box to search, the list simply gets no processes. With one, the choices are
        // limited to processes whose origin is a record of the associated table.
        if (const ZCMapCaja* caja = o->GetCaja())
            caja->GetAllObjetosSegunOrigen(moProceso, odFicha, GetIdTablaAsociada(o), items, false);
        break;
    default: GetItemsPropiedadLista(i, o, items); break;
    }
}

void GetErroresCasillero(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    GetErroresLista(o, info);
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetProcesoCasillero(o));
    // A process that is not found adds no error here, and one left over under another command is
    // not checked. Errors are filed under Casillero_Proceso so that they point to the property to
    // correct.
    if (proceso && GetComandoCasillero(o) == casEjecutarProceso) {
        ControlaProcesoDeFicha(proceso, Casillero_Proceso, GetIdTablaAsociada(o), info);
        ControlaTrabajoEnCopia(proceso, false, Casillero_Proceso, info);
    }
}
