/*
 * Holds the rules of a search component, nearly all of which depend on its index. GetMapIndice
 * finds that index by its group, in the associated table or in the store, and from its type and
 * parts follow the properties that are shown, the parts that the limits ask for and the field that
 * each formula is compared with. A component whose index is not found yet is a normal case and
 * gives a type of -1 or a null.
 */
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Comun.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndice.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

namespace {

// Null without an associated table.
ZCMapObjeto* GetIndiceDeTabla(const ZCMapObjeto* componente)
{
    const ZCMapObjeto* tabla = GetTablaAsociada(componente);
    return tabla ? tabla->GetObjeto(moIndice, GetIndiceComponenteBusqueda(componente)) : nullptr;
}

/// Simple or complex; null when it is not found.
const ZCMapObjeto* GetMapIndice(const ZCMapObjeto* componente)
{
    switch (GetComplejidadIndiceComponenteBusqueda(componente)) {
    case griNormal: return GetIndiceDeTabla(componente);
    case griComplejo:
        return GetEstibador()->GetObjeto(moIndiceComplejo, GetIndiceComplejoComponenteBusqueda(componente));
    default: return nullptr;
    }
}

// Also false for -1, so a component without an index is treated like one with ordinary keys.
bool EsDePalabras(int tipo) { return tipo == tiPalabras || tipo == tiTrozosDePalabras; }

/// The parts of the index that a search gives a value for.
void AddPartesParaBuscar(const ZCMapObjeto* indice, ZCEnumList& items)
{
    const bool complejo = indice->GetTipo() == moIndiceComplejo;
    const EMITipoIndice tipo = complejo ? GetTipoIndiceComplejo(indice) : GetTipoIndice(indice);
    const int claves = complejo ? GetNumeroClavesIndiceComplejo(indice) : GetNumeroClavesIndice(indice);
    // Depends on the order of EMITipoIndice: types outside this stretch get no parts.
    if (tipo < tiClaveUnica || tipo > tiTrozosDePalabras)
        return;
    const ZCSublista partes = GetSubObjetos(indice, complejo ? moParteIndiceComplejo : moParteIndice);
    // The first part is always offered, and for words it is the only one. With several keys, the
    // first ones are alternatives that share one value: with 2 keys and 4 parts, parts 0, 2 and 3
    // are offered and part 1 is left out.
    for (int i = 0; i < partes.size(); ++i)
        if (i == 0 || (!EsDePalabras(tipo) && (tipo != tiMultiplesClaves || i >= claves)))
            AddItemID(partes.at(i), items);
}

} // namespace

bool IsVisiblePropiedadComponenteBusqueda(int i, ZCMapObjeto* componente)
{
    // Worked out once for the cases below; -1 when there is no index, which leaves the mode
    // visible so that it can be set beforehand.
    const int tipo = GetTipoIndiceComponenteBusqueda(componente);
    const EMIModoComponenteBusqueda modo = GetModoComponenteBusqueda(componente);
    switch (i) {
    case ComponenteBusqueda_Mezcla: {
        const ZCMapObjeto* busqueda = componente->GetObjetoPadre();
        return !busqueda || busqueda->LocalizaObjeto(componente) != 0; // the first has nothing to join
    }
    case ComponenteBusqueda_Indice: return GetComplejidadIndiceComponenteBusqueda(componente) == griNormal;
    case ComponenteBusqueda_IndiceComplejo: return GetComplejidadIndiceComponenteBusqueda(componente) == griComplejo;
    case ComponenteBusqueda_Modo: return !EsDePalabras(tipo);
    case ComponenteBusqueda_TodasPalabras: return tipo == tiPalabras;
    // An index of words always needs what to look for, whatever mode was left stored while the
    // mode is hidden. For other indexes the whole file needs no limit.
    case ComponenteBusqueda_LimiteInicial: return EsDePalabras(tipo) || modo != busTodoElFichero;
    case ComponenteBusqueda_LimiteFinal: return !EsDePalabras(tipo) && modo == busEntreLimites;
    default: return true;
    }
}

void PostSetPropiedadComponenteBusqueda(int i, ZCMapObjeto* componente)
{
    // Only a change of group leaves an index of the other group behind. Clearing it keeps at most
    // one of the two set, so no hidden reference remains in the object.
    if (i != ComponenteBusqueda_GrupoIndices)
        return;
    switch (GetComplejidadIndiceComponenteBusqueda(componente)) {
    case griNormal: SetIndiceComplejoComponenteBusqueda(componente, {}); break;
    case griComplejo: SetIndiceComponenteBusqueda(componente, {}); break;
    }
}

void GetTablaPropiedadComponenteBusqueda(int i, ZCMapObjeto* componente, ZCIdentificadorRef& ref)
{
    switch (i) {
    case ComponenteBusqueda_CondicionActivo:
    case ComponenteBusqueda_Indice:
    case ComponenteBusqueda_LimiteInicial:
    case ComponenteBusqueda_LimiteFinal:
        // Without a parent there is no search to take the table from, and ref stays as it was.
        if (componente->GetObjetoPadre())
            ref = GetIdTablaAsociada(componente);
        break;
    }
}

void GetItemsPropiedadComponenteBusqueda(int i, ZCMapObjeto* componente, ZCEnumList& items)
{
    switch (i) {
    case ComponenteBusqueda_Indice: AddItemsID(GetTablaAsociada(componente), moIndice, items); break;
    case ComponenteBusqueda_IndiceComplejo:
        // The complex indexes that can serve this component, added as full references because they
        // are not children of its table.
        for (const ZCMapObjeto* indice : GetIndicesComplejosParaBuscar(componente))
            AddItemRef(indice, items);
        break;
    case ComponenteBusqueda_LimiteInicial:
    case ComponenteBusqueda_LimiteFinal:
        // Both limits list the same parts, since their formulas run along the same key.
        if (const ZCMapObjeto* indice = GetMapIndice(componente))
            AddPartesParaBuscar(indice, items);
        break;
    }
}

ZCMapObjeto* GetObjetoPropiedadComponenteBusqueda(int i, const ZCMapObjeto* componente)
{
    // The simple index goes through the associated table; the rest use the general lookup.
    return i == ComponenteBusqueda_Indice ? GetIndiceDeTabla(componente) : GetObjetoPropiedad(i, componente);
}

int GetTipoIndiceComponenteBusqueda(const ZCMapObjeto* componente)
{
    const ZCMapObjeto* indice = GetMapIndice(componente);
    if (!indice)
        return -1;
    return indice->GetTipo() == moIndiceComplejo ? GetTipoIndiceComplejo(indice) : GetTipoIndice(indice);
}

// n counts from 0 and must not be negative. Null for an index of words, whose limit is not
// compared with a whole field, for an n past the last part, and for a part that takes less than
// the complete field.
const ZCMapObjeto* GetCampoBuscadoComponenteBusqueda(const ZCMapObjeto* componente, int n)
{
    const ZCMapObjeto* indice = GetMapIndice(componente);
    if (!indice || EsDePalabras(GetTipoIndiceComponenteBusqueda(componente)))
        return nullptr;
    const ZCSublista partes =
        GetSubObjetos(indice, indice->GetTipo() == moIndiceComplejo ? moParteIndiceComplejo : moParteIndice);
    return n < partes.size() && GetModoParteIndice(partes.at(n)) == mpiCampoCompleto ? GetMapCampoParte(partes.at(n))
                                                                                     : nullptr;
}
