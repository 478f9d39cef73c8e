/*
 * Keeps a plural link in step with the detail table and index it points to. The index is found
 * through the linked table, so the table has to be set before indexes can be listed or resolved.
 * Once both are known, the link takes its own identifier from them.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Historico.h"
#include "core/store/ZCMapEstibador.h"

static ZCMapObjeto* GetMapTablaHistorico(const ZCMapObjeto* historico)
{
    return GetEstibador()->GetObjeto(moTabla, GetIDTablaHistorico(historico));
}

void PostSetPropiedadHistorico(int i, ZCMapObjeto* historico)
{
    // The name depends on these two properties alone; a change to Historico_Heredado leaves it as
    // it is.
    if (i != Historico_TablaEnlazada && i != Historico_Indice)
        return;
    const ZCIdentificadorPrimario& indice = GetIndiceHistorico(historico);
    QString caja;
    ZCIdentificadorPrimario tabla;
    GetIDTablaHistorico(historico).Partir(caja, tabla);
    // Whichever of the two is set first leaves the name alone. With table PEDIDOS and index
    // CLIENTE the link becomes PEDIDOS_CLIENTE; the box part of the reference does not enter the
    // name.
    if (!indice.IsEmpty() && !tabla.IsEmpty())
        historico->SetIdentificador(ComponerIDHistorico(tabla, indice), true);
}

void GetTablaPropiedadHistorico(int i, ZCMapObjeto* historico, ZCIdentificadorRef& ref)
{
    if (i == Historico_Indice)
        ref = GetIDTablaHistorico(historico);
}

void GetItemsPropiedadHistorico(int i, ZCMapObjeto* historico, ZCEnumList& items)
{
    switch (i) {
    case Historico_TablaEnlazada: AddObjetosVisibles(historico, moTabla, items); break;
    case Historico_Indice: AddItemsID(GetMapTablaHistorico(historico), moIndice, items); break;
    }
}

ZCMapObjeto* GetObjetoPropiedadHistorico(int i, const ZCMapObjeto* historico)
{
    // The general lookup serves the table, but an index is a subobject of the linked table and
    // must be asked of it. The result is null if that table is not found.
    if (i != Historico_Indice)
        return GetObjetoPropiedad(i, historico);
    const ZCMapObjeto* tabla = GetMapTablaHistorico(historico);
    return tabla ? tabla->GetObjeto(moIndice, GetIndiceHistorico(historico)) : nullptr;
}

QString GetIDLegibleTablaHistorico(const ZCMapObjeto* historico)
{
    return GetIDTablaHistorico(historico).ObtenerIDLegible();
}

ZCIdentificadorPrimario ComponerIDHistorico(const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice)
{
    return ZCIdentificadorPrimario(tabla.GetID() + '_' + indice.GetID());
}
