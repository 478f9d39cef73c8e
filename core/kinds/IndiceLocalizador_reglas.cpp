/*
 * Decides how the properties of an index locator behave: which are visible, what a change clears,
 * which table a choice belongs to and which items are offered. Nearly everything turns on the
 * complexity group, because a locator names either an index of its associated table or a complex
 * index held by the Estibador. The formulas that resolve the parts depend on the index chosen, so
 * a new choice empties them.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/ParteIndice.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <algorithm>

namespace {

// Null when there is no associated table, so callers test the result before using it.
ZCMapObjeto* GetIndiceDelLocalizador(const ZCMapObjeto* indice)
{
    const ZCMapObjeto* tabla = GetTablaAsociada(indice);
    return tabla ? tabla->GetObjeto(moIndice, GetIndiceIndiceLocalizador(indice)) : nullptr;
}

/// Complex indexes have none to offer.
void AddFormulariosLocalizador(const ZCMapObjeto* indice, ZCEnumList& items)
{
    // The empty choice goes in before the early return, so it is offered even without a box or for
    // a group other than griNormal.
    items.addItemNinguno(QVariant::fromValue(ZCIdentificadorRef()));
    const ZCMapCaja* caja = indice->GetCaja();
    if (!caja || GetComplejidadIndiceIndiceLocalizador(indice) != griNormal)
        return;
    QList<const ZCMapObjeto*> formularios;
    caja->GetAllObjetos(moFormulario, GetIdTablaAsociada(indice), formularios);
    SortMapObjetosById(formularios);
    for (const ZCMapObjeto* formulario : qAsConst(formularios))
        AddItemRef(formulario, items);
}

} // namespace

bool IsVisiblePropiedadIndiceLocalizador(int i, ZCMapObjeto* indice)
{
    const EMIGruposIndices grupo = GetComplejidadIndiceIndiceLocalizador(indice);
    switch (i) {
    case IndiceLocalizador_Indice:
    case IndiceLocalizador_FormularioPersonalizacion: return grupo == griNormal;
    case IndiceLocalizador_IndiceComplejo: return grupo == griComplejo;
    case IndiceLocalizador_ResolucionPartesIndice: {
        const ZCMapObjeto* deTabla = GetMapIndiceIndiceLocalizador(indice);
        // While no index is found the property stays visible; it is hidden just for an index of
        // words.
        return !deTabla || !EsDePalabrasIndice(deTabla);
    }
    default: return true;
    }
}

void PostSetPropiedadIndiceLocalizador(int i, ZCMapObjeto* indice)
{
    switch (i) {
    case IndiceLocalizador_GrupoIndices:
        // Two separate tests, not an else: griNormal loses the complex index, griComplejo the
        // plain one, and a group that is neither loses both.
        if (GetComplejidadIndiceIndiceLocalizador(indice) != griNormal)
            indice->ClearDataPropiedad(IndiceLocalizador_Indice);
        if (GetComplejidadIndiceIndiceLocalizador(indice) != griComplejo)
            indice->ClearDataPropiedad(IndiceLocalizador_IndiceComplejo);
        break;
    case IndiceLocalizador_Indice:
    // The formulas were written for the parts of the former index and mean nothing for the next
    // one.
    case IndiceLocalizador_IndiceComplejo: SetFormulasDeResolucionIndiceLocalizador(indice, {}); break;
    }
}

void GetTablaPropiedadIndiceLocalizador(int i, ZCMapObjeto* indice, ZCIdentificadorRef& ref)
{
    const EMIGruposIndices grupo = GetComplejidadIndiceIndiceLocalizador(indice);
    if (i == IndiceLocalizador_FormularioPersonalizacion && grupo == griComplejo) {
        if (const ZCMapObjeto* complejo =
                GetEstibador()->GetObjeto(moIndiceComplejo, GetIndiceComplejoIndiceLocalizador(indice)))
            ref = GetTablaPrimariaIndiceComplejo(complejo);
    } else if (indice->GetObjetoPadre() && (i == IndiceLocalizador_Indice ||
                                            (i == IndiceLocalizador_FormularioPersonalizacion && grupo == griNormal))) {
        // When no case applies, ref keeps the value the caller gave it.
        ref = GetIdTablaAsociada(indice);
    }
}

void GetItemsPropiedadIndiceLocalizador(int i, ZCMapObjeto* indice, ZCEnumList& items)
{
    switch (i) {
    case IndiceLocalizador_Indice: AddItemsID(GetTablaAsociada(indice), moIndice, items); break;
    case IndiceLocalizador_IndiceComplejo: {
        QList<const ZCMapObjeto*> complejos = GetIndicesComplejosParaBuscar(indice);
        // Shown in reverse of the search order: A, B, C is offered as C, B, A.
        std::reverse(complejos.begin(), complejos.end());
        for (const ZCMapObjeto* complejo : qAsConst(complejos))
            items.addItem(complejo->GetIdentificador().GetTexto(), QVariant::fromValue(complejo->GetFullID()));
        break;
    }
    case IndiceLocalizador_FormularioPersonalizacion: AddFormulariosLocalizador(indice, items); break;
    case IndiceLocalizador_ResolucionPartesIndice:
        // The text is the field of the part, but the value is the identifier of the part itself,
        // so two parts on one field still have different values.
        if (const ZCMapObjeto* deTabla = GetMapIndiceIndiceLocalizador(indice))
            for (const ZCMapObjeto* parte : GetSubObjetos(deTabla, moParteIndice))
                items.addItem(GetCampoParte(parte).GetTexto(), QVariant::fromValue(parte->GetIdentificador()));
        break;
    }
}

ZCMapObjeto* GetObjetoPropiedadIndiceLocalizador(int i, const ZCMapObjeto* indice)
{
    // The plain index is looked up within the associated table; the other properties take the
    // general way.
    return i == IndiceLocalizador_Indice ? GetIndiceDelLocalizador(indice) : GetObjetoPropiedad(i, indice);
}

const ZCMapObjeto* GetMapIndiceIndiceLocalizador(const ZCMapObjeto* indice) { return GetIndiceDelLocalizador(indice); }

void GetErroresIndiceLocalizador(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    ControlaMismaTabla(o, IndiceLocalizador_FormularioPersonalizacion, moFormulario, GetFormularioIndiceLocalizador(o),
                       ZCMapObjeto::tr("No pertenece a la misma tabla que el localizador"), info);
}
