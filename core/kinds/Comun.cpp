#include "core/kinds/Comun.h"

#include "core/formula/ZCFormula.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/FormularioQML.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapCaja.h"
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

void AddObjetosVisibles(const ZCMapObjeto* o, EMITipoMapObjeto kind, ZCEnumList& items, bool ninguno)
{
    if (const ZCMapCaja* caja = o->GetCaja())
        caja->GetAllObjetos(kind, items, ninguno);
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
    ref.Partir(caja, id);
    return !id.IsEmpty();
}

ZCMapObjeto* GetObjetoPropiedad(int i, const ZCMapObjeto* o)
{
    const EMITipoMapObjeto kind = o->GetTipoMapObjetoPropiedad(i);
    switch (o->GetTipoDeDatoPropiedad(i)) {
    case tdReferenciaTotal: return o->Propiedad<ZCIdentificadorTotal>(i).GetMapObjeto();
    case tdReferencia:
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
    if (o->GetTipo() != moEventoSlot)
        return;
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
