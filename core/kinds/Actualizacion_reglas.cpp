/*
 * Decides which link fields an update may follow and, for a link to an adjacent record, which
 * field can serve as its opposite. Both properties hold identifiers of fields in the table that
 * owns the update, so the functions start from GetTablaDelSubObjeto and give nothing without it.
 */
#include "core/kinds/Actualizacion.h"
#include "core/kinds/TablaEstructura.h"

namespace {

bool EsHermano(const ZCMapObjeto* campo, EMIDireccionHermanoCampo direccion)
{
    // The type is tested first, as the direction matters only for a link between adjacent records.
    return GetTipoCampoPuntero(campo) == cpHermanoContiguo && GetDireccionHermanoCampo(campo) == direccion;
}

bool EsEnlazable(const ZCMapObjeto* campo)
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    return enlace == cpMaestro || enlace == cpIndirectoReal || EsHermano(campo, dirSiguiente);
}

/// Only a link to the next record has an opposite one.
bool TieneContrario(const ZCMapObjeto* actualizacion)
{
    const ZCMapObjeto* campo = GetMapCampoEnlazadoActualizacion(actualizacion);
    return campo && GetTipoCampoPuntero(campo) == cpHermanoContiguo;
}

} // namespace

bool IsVisiblePropiedadActualizacion(int i, ZCMapObjeto* actualizacion)
{
    return i != Actualizacion_CampoEnlazadoContrario || TieneContrario(actualizacion);
}

void GetTablaPropiedadActualizacion(int, ZCMapObjeto* actualizacion, ZCIdentificadorRef& ref)
{
    // Both properties look in the same table, so the index is ignored; without a table the
    // reference stays as it came.
    if (const ZCMapObjeto* tabla = GetTablaDelSubObjeto(actualizacion))
        ref = tabla->GetFullID();
}

void GetItemsPropiedadActualizacion(int i, ZCMapObjeto* actualizacion, ZCEnumList& items)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(actualizacion);
    if (!tabla || (i == Actualizacion_CampoEnlazadoContrario && !TieneContrario(actualizacion)))
        return;
    for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo)) {
        const bool otro = campo->GetIdentificador() != GetCampoEnlazadoActualizacion(actualizacion);
        // For the followed link, otro plays no part, so the present choice stays in the list. For
        // the opposite one, only links with dirAnterior other than the followed field qualify.
        if (i == Actualizacion_CampoEnlazado ? EsEnlazable(campo) : otro && EsHermano(campo, dirAnterior))
            AddItemID(campo, items);
    }
}

ZCMapObjeto* GetObjetoPropiedadActualizacion(int i, const ZCMapObjeto* actualizacion)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(actualizacion);
    // Only indexes 0 and 1 hold a field identifier, the type that the property is read as below.
    if (!tabla || i < Actualizacion_CampoEnlazado || i > Actualizacion_CampoEnlazadoContrario)
        return nullptr;
    return GetCampoByIDPrimario(tabla, actualizacion->Propiedad<ZCIdentificadorPrimario>(i));
}

ZCMapObjeto* GetMapCampoEnlazadoActualizacion(const ZCMapObjeto* actualizacion)
{
    return GetObjetoPropiedadActualizacion(Actualizacion_CampoEnlazado, actualizacion);
}
