/*
 * Creates processors in memory under a name, sets and reads their variables, and hands them
 * records or lists of the run. CrearManejadorObjeto has to come first; the other functions look
 * the handler up by name on each call. Records and lists are passed on only between processors of
 * the same table, since a place in one table means nothing in another.
 */
#include "core/process/Ejecutores.h"

#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"

// Handlers of other objects: processors in memory whose variables, record or list a process prepares and reads. Without
// the handler nothing is computed.

namespace {

// Null goes in and comes out as null, so one test covers both a missing handler and one without
// variables.
ZCRunVariables* Variables(const ZCProcesador* procesador) { return procesador ? procesador->m_pRunVariables : nullptr; }

void CrearManejadorObjeto(ZCPaso& paso)
{
    ZCIdentificadorTotal id;
    id.SetIDCompuesto(paso.texto(2));
    // Reached only if the text leads to an object. Otherwise no handler is made here.
    if (const ZCMapObjeto* objeto = id.GetMapObjeto())
        paso.procesador.CreaNuevoObjetoMemoria(paso.texto(1), objeto);
}

void GetVariableLocalObjeto(ZCPaso& paso)
{
    const ZCRunVariables* variables = Variables(paso.procesador.GetObjetoMemoria(paso.texto(1)));
    ZCDato valor;
    // If LeeDato finds nothing, parameter 3 keeps its former value.
    if (variables && variables->LeeDato(paso.id(2), valor))
        paso.escribe(3, valor);
}

void SetVariableLocalObjeto(ZCPaso& paso)
{
    const ZCProcesador* manejador = paso.procesador.GetObjetoMemoria(paso.texto(1));
    // Leaves before the value is calculated, so its formula has no effects when there is no
    // handler.
    if (!manejador)
        return;
    const ZCDato valor = paso.valor(3);
    if (ZCRunVariables* variables = Variables(manejador))
        variables->SetDato(paso.id(2), valor);
}

void GetVariableLocalObjeto_ItemArray(ZCPaso& paso)
{
    const ZCProcesador* manejador = paso.procesador.GetObjetoMemoria(paso.texto(1));
    if (!manejador)
        return;
    // The position goes on as it is, without the shift from 1 to 0 that lists make.
    const int pos = paso.entero(3);
    ZCRunVariables* variables = Variables(manejador);
    ZCDato valor;
    if (variables && variables->LeeDato(paso.id(2), pos, valor))
        paso.escribe(4, valor);
}

// Counterpart of GetVariableLocalObjeto_ItemArray: parameter 3 is again the position, but 4 is now
// the value to store.
void SetVariableLocalObjeto_ItemArray(ZCPaso& paso)
{
    const ZCProcesador* manejador = paso.procesador.GetObjetoMemoria(paso.texto(1));
    if (!manejador)
        return;
    const int pos = paso.entero(3);
    const ZCDato valor = paso.valor(4);
    if (ZCRunVariables* variables = Variables(manejador))
        variables->SetDato(paso.id(2), pos, valor);
}

void AddFichaObjeto(ZCPaso& paso)
{
    const ZCFicha* ficha = paso.ficha().GetFicha();
    // A record without a place in its table gives 0 and is not passed on.
    const zdir n = ficha && ficha->GetRegistro() ? ficha->GetRegistro()->GetDir() : 0;
    ZCProcesador* manejador = paso.procesador.GetObjetoMemoria(paso.texto(1));
    if (!n || !manejador)
        return;
    // A list gets the place added. A record processor reads the record by its place, so changes
    // not yet written in the record of the run do not reach it. Other kinds of processor are left
    // alone.
    if (auto* lista = qobject_cast<ZCProcesadorLista*>(manejador)) {
        if (lista->GetTabla() == paso.ficha().GetTabla())
            lista->AddDir(n);
    } else if (auto* otra = qobject_cast<ZCProcesadorFicha*>(manejador)) {
        if (otra->GetTabla() == paso.ficha().GetTabla())
            otra->GetFicha()->Leer(n);
    }
}

void AddListaObjeto(ZCPaso& paso)
{
    // The cast gives null for a missing handler as well as for one that is no list.
    auto* lista = qobject_cast<ZCProcesadorLista*>(paso.procesador.GetObjetoMemoria(paso.texto(1)));
    if (lista && lista->GetTabla() == paso.lista().GetTabla())
        lista->AnadirDetras(paso.lista().GetTabladir());
}

} // namespace

QVector<FilaEjecutor> EjecutoresObjetos()
{
    // The kind in each row has to fit its function: ejFicha where paso.ficha() is used, ejLista
    // where paso.lista() is.
    return {{ejBasico, ciCrearManejadorObjeto, CrearManejadorObjeto},
            {ejBasico, ciGetVariableLocalObjeto, GetVariableLocalObjeto},
            {ejBasico, ciSetVariableLocalObjeto, SetVariableLocalObjeto},
            {ejBasico, ciGetVariableLocalObjeto_ItemArray, GetVariableLocalObjeto_ItemArray},
            {ejBasico, ciSetVariableLocalObjeto_ItemArray, SetVariableLocalObjeto_ItemArray},
            {ejFicha, ciAddFichaObjeto, AddFichaObjeto},
            {ejLista, ciAddListaObjeto, AddListaObjeto}};
}
