/*
 * Helpers that the kinds of map object share, written as free functions that keep no state between
 * calls. One group fills choice lists: it asks the box of an object for what that box sees, and
 * adds nothing when there is no box. Another reads and writes chains, runs of adjacent properties
 * counted from `primera`, where the walking functions stop at the first empty slot. The rest
 * resolve what a property refers to, partly through the store, and pass questions on scripts and
 * dialogs to the function of the kind at hand.
 */
#include "core/kinds/Comun.h"

#include "core/kinds/Enumeraciones.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/FormularioQML.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

void AddItemID(const ZCMapObjeto* o, ZCEnumList& items)
{
    items.addItem(o->GetIdentificador().GetTexto(), QVariant::fromValue(o->GetIdentificador()));
}

void AddItemRef(const ZCMapObjeto* o, ZCEnumList& items)
{
    QString texto;
    o->GetFullDescriptor(texto);
    items.addItem(texto, QVariant::fromValue(o->GetFullID()));
}

void AddItemsID(const ZCMapObjeto* o, EMITipoMapObjeto kind, ZCEnumList& items)
{
    if (!o)
        return;
    for (const ZCMapObjeto* sub : GetSubObjetos(o, kind))
        AddItemID(sub, items);
}

void AddItemTotal(const ZCMapObjeto* o, ZCEnumList& items)
{
    QString texto;
    o->GetFullDescriptor(texto);
    items.addItem(texto, QVariant::fromValue(ZCIdentificadorTotal(o->GetTipo(), o->GetFullID())));
}

void AddObjetosVisibles(const ZCMapObjeto* o, EMITipoMapObjeto kind, ZCEnumList& items, bool ninguno)
{
    if (const ZCMapCaja* caja = o->GetCaja())
        caja->GetAllObjetos(kind, items, ninguno);
    // The sort covers the whole list, so choices that the caller had already put in are reordered
    // too, even when `o` is in no box.
    items.Sort();
}

void AddObjetosVisibles(const ZCMapObjeto* o, EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, ZCEnumList& items,
                        bool ninguno)
{
    if (const ZCMapCaja* caja = o->GetCaja())
        caja->GetAllObjetos(kind, tabla, items, ninguno);
    items.Sort();
}

QList<const ZCMapObjeto*> GetObjetosVisibles(const ZCMapObjeto* o, EMITipoMapObjeto kind)
{
    QList<const ZCMapObjeto*> objetos;
    if (const ZCMapCaja* caja = o->GetCaja())
        caja->GetAllObjetos(kind, objetos);
    return objetos;
}

bool EstaEnCajaAplicacion(const ZCMapObjeto* o)
{
    const ZCMapCaja* caja = o->GetCaja();
    return caja && caja->GetTipo() == ZCMapCaja::cajaAplicacion;
}

bool NombraObjeto(const ZCIdentificadorRef& ref)
{
    QString caja;
    ZCIdentificadorPrimario id;
    // The box part is dropped: a reference that holds a box and no identifier names nothing.
    ref.Partir(caja, id);
    return !id.IsEmpty();
}

void AddObjetosAparcables(const ZCMapObjeto* o, EMIOrigenDeDatos origen, const ZCIdentificadorRef& tabla,
                          ZCEnumList& items, bool ninguno)
{
    if (const ZCMapCaja* caja = o->GetCaja())
        caja->GetAllObjetosAparcablesSegunOrigen(origen, tabla, items, ninguno);
}

void AddOtrosAparcables(const ZCMapObjeto* o, EMIOrigenDeDatos origen, const ZCIdentificadorRef& tabla,
                        ZCEnumList& items, bool ninguno)
{
    AddObjetosAparcables(o, origen, tabla, items, ninguno);
    const ZCIdentificadorTotal yo(o->GetTipo(), o->GetFullID());
    // Runs backwards because a removal shifts the later entries. If entry 1 of 3 goes, old entry 2
    // has already been checked. Texts and values are parallel lists, so both lose the same
    // position.
    for (int i = items.valores.size() - 1; i >= 0; --i) {
        if (items.valores.at(i).value<ZCIdentificadorTotal>() != yo)
            continue;
        items.textos.removeAt(i);
        items.valores.removeAt(i);
    }
}

void AddObjetosDeSuTabla(const ZCMapObjeto* o, EMITipoMapObjeto kind, ZCEnumList& items, bool ninguno)
{
    AddObjetosVisibles(o, kind, GetIdTablaAsociada(o), items, ninguno);
}

// Chains of objects

static const ZCIdentificadorTotal& Eslabon(const ZCMapObjeto* o, int i)
{
    // `i` is the property index, not the slot number: with `primera` 20, slot 3 is property 23.
    return o->Propiedad<ZCIdentificadorTotal>(i);
}

const ZCIdentificadorTotal& GetIdObjetoCadena(const ZCMapObjeto* o, int primera, int n, int total)
{
    // Static, because a reference to it is returned and has to outlive the call.
    static const ZCIdentificadorTotal vacio;
    return n >= 0 && n < total ? Eslabon(o, primera + n) : vacio;
}

bool SetIdObjetoCadena(ZCMapObjeto* o, int primera, int n, const ZCIdentificadorTotal& id, int total)
{
    return n >= 0 && n < total && o->SetDataPropiedad(primera + n, id);
}

void GetIdObjetosCadena(const ZCMapObjeto* o, int primera, QList<ZCIdentificadorTotal>& ids, int total)
{
    ids.clear();
    // The bound is tested before the slot is read. Filled slots behind a gap are not returned.
    for (int i = primera; i < primera + total && !Eslabon(o, i).IsEmpty(); ++i)
        ids.append(Eslabon(o, i));
}

void SetIdObjetosCadena(ZCMapObjeto* o, int primera, const QList<ZCIdentificadorTotal>& ids, int total)
{
    // QList::value gives an empty identifier past the end, which clears the old tail: with 3 ids
    // and a total of 10, slots 3 to 9 are emptied. Ids beyond the total are dropped.
    for (int n = 0; n < total; ++n)
        o->SetDataPropiedad(primera + n, ids.value(n));
}

ZCMapObjeto* GetVistaCadena(const ZCMapObjeto* o, int primera)
{
    for (int i = primera; i < primera + numeroObjetosCadena && !Eslabon(o, i).IsEmpty(); ++i)
        if (ZCMapObjeto::EsAparcable(Eslabon(o, i).GetTipo()))
            return Eslabon(o, i).GetMapObjeto();
    return nullptr;
}

bool EstaLlenaCadenaHasta(const ZCMapObjeto* o, int primera, int i)
{
    // Decrements before testing, so slot `i` itself is left out. With `primera` 20 and `i` 23 it
    // checks 22, 21 and 20; with `i` equal to `primera` it checks nothing and returns true.
    while (--i >= primera)
        if (Eslabon(o, i).IsEmpty())
            return false;
    return true;
}

void AddSiguientesCadena(const ZCMapObjeto* o, int primera, int i, ZCEnumList& items)
{
    const ZCMapCaja* caja = o->GetCaja();
    // `i` must be greater than `primera`, or `i - 1` would read a property in front of the chain.
    const ZCMapObjeto* anterior = Eslabon(o, primera).IsEmpty() ? nullptr : Eslabon(o, i - 1).GetMapObjeto();
    if (!caja || !anterior)
        return;
    ZCIdentificadorRef tabla;
    // GetDestino also fills `tabla`, so it has to run before the box is asked.
    const EMIOrigenDeDatos destino = anterior->GetDestino(tabla);
    caja->GetAllObjetosDisparablesSegunOrigen(destino, tabla, items, true);
}

void GetTablaDeFormulas(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    // Any other type of property empties `tabla`, so no earlier value is left in it.
    tabla = o->GetTipoDeDatoPropiedad(i) == tdFormula ? GetIdTablaAsociada(o) : ZCIdentificadorRef();
}

ZCMapObjeto* GetObjetoPropiedad(int i, const ZCMapObjeto* o)
{
    const EMITipoMapObjeto kind = o->GetTipoMapObjetoPropiedad(i);
    switch (o->GetTipoDeDatoPropiedad(i)) {
    case tdReferenciaTotal: return o->Propiedad<ZCIdentificadorTotal>(i).GetMapObjeto();
    case tdReferencia:
        // A plain reference carries no kind, unlike the total one, so the kind comes from the
        // property. Without it no lookup is possible.
        return kind == moNinguno ? nullptr : GetEstibador()->GetObjeto(kind, o->Propiedad<ZCIdentificadorRef>(i));
    default: return nullptr;
    }
}

int GetLenguajeScript(const ZCMapObjeto* o)
{
    switch (o->GetTipo()) {
    case moEventoSlot: return GetLenguajeEventoSlot(o);
    case moProceso: return GetLenguajeProceso(o);
    default: return 0;
    }
}

void AddLenguajes(ZCEnumList& items)
{
    for (int lenguaje : {0, 1})
        items.addItem(ZCFormula::GetDescripcionLenguaje(lenguaje), lenguaje);
}

void GetPathFileScript(const ZCMapObjeto* o, QString& senda)
{
    senda.clear();
    if (o->GetTipo() == moProceso)
        senda = GetPathFileScriptProceso(o);
    // Kinds other than process and event handler leave with the empty path set above.
    if (o->GetTipo() != moEventoSlot)
        return;
    // Box alias, main object and handler are joined: "ventas", "CLIENTES" and "ALTA" give
    // "ventas/CLIENTES/ALTA". A part whose object is null is left out together with its slash.
    if (const ZCMapCaja* caja = o->GetCaja())
        senda += caja->GetAlias() + '/';
    if (const ZCMapObjeto* principal = o->GetObjetoPrincipal())
        senda += principal->GetIdentificador().GetTexto() + '/';
    senda += o->GetIdentificador().GetTexto();
}

bool GetSiempreCuadroDeDialogo(const ZCMapObjeto* o)
{
    switch (o->GetTipo()) {
    case moFormulario: return GetSiempreCuadroDeDialogoFormulario(o);
    case moFormularioQML: return GetSiempreCuadroDeDialogoFormularioQML(o);
    default: return false;
    }
}

void ControlaMismaTabla(const ZCMapObjeto* o, int propiedad, EMITipoMapObjeto kind, const ZCIdentificadorRef& ref,
                        const QString& texto, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* vista = GetEstibador()->GetObjeto(kind, ref);
    // A reference whose object is not found adds no error here.
    if (vista && GetIdTablaAsociada(vista) != GetIdTablaAsociada(o))
        info->AddErrorPropiedad(propiedad, texto);
}
