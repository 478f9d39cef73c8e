/*
 * Works out which index a subindexer can use and which of its parts need a formula. Everything
 * starts from the holder, a column or a control, whose content tells the table chosen from and the
 * field shown. The hooks then look for indexes in that table, while formulas are written against
 * the table associated with the subindexer. A holder that points to no table gives an empty
 * reference, and the lists stay empty.
 */
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Subindexador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

/// The table whose records the holder lets choose from, and the field of it that the holder shows. Empty for a holder
/// that shows no field of another table.
static ZCIdentificadorRef GetTablaElegida(const ZCMapObjeto* o, ZCIdentificadorPrimario& campo)
{
    const ZCMapObjeto* portador = o->GetObjetoPadre();
    const ZCMapObjeto* puntero = nullptr;
    if (portador && portador->GetTipo() == moColumna) {
        puntero = GetCampoPunteroContenidoColumna(portador, &campo);
    } else if (portador && portador->GetTipo() == moControl) {
        // This type of control names its table and field directly, so no pointer field is needed
        // to reach them.
        if (GetTipoControl(portador) == ctDataCatcherEdit) {
            campo = GetIDCampoDeLaTablaApuntadaControl(portador);
            return GetTablaApuntadaControl(portador);
        }
        puntero = GetCampoPunteroContenidoControl(portador, &campo);
    }
    // A pointer field of another type does not lead to a table and is treated like no pointer at
    // all.
    return puntero && EsPunteroATabla(GetTipoCampoPuntero(puntero)) ? GetIDTablaEnlazada(puntero)
                                                                    : ZCIdentificadorRef();
}

static ZCMapObjeto* GetMapTablaElegida(const ZCMapObjeto* o, ZCIdentificadorPrimario& campo)
{
    return GetEstibador()->GetObjeto(moTabla, GetTablaElegida(o, campo));
}

void GetTablaPropiedadSubindexador(int i, ZCMapObjeto* o, ZCIdentificadorRef& tabla)
{
    ZCIdentificadorPrimario campo;
    // Two tables are in play: the index is sought in the table chosen from, and the other
    // properties belong to the table where the subindexer stands.
    tabla = i == Subindexador_Indice ? GetTablaElegida(o, campo) : GetIdTablaAsociada(o);
}

void GetItemsPropiedadSubindexador(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    ZCIdentificadorPrimario campo;
    const ZCMapObjeto* tabla = GetMapTablaElegida(o, campo);
    if (!tabla)
        return;
    if (i == Subindexador_Indice) {
        const ZCSubcaja* indices = tabla->GetSubcaja(moIndice);
        // A table may have no list of indexes; the empty one in its place makes the loop run zero
        // times.
        for (const ZCMapObjeto* indice : indices ? *indices : ZCSubcaja()) {
            const EMITipoIndice tipo = GetTipoIndice(indice);
            // An index is offered if it is of one of these two types and contains the field shown;
            // without that field there would be no point at which the fixed parts end.
            if ((tipo == tiClaveUnica || tipo == tiAceptaRepetidas) && AfectaElCampoEnIndice(indice, campo))
                AddItemID(indice, items);
        }
    } else if (i == Subindexador_ResolucionPartesIndice) {
        // The parts before the field shown: their values are fixed by formulas.
        const ZCMapObjeto* indice = tabla->GetObjeto(moIndice, GetIndiceSubindexador(o));
        if (!indice)
            return;
        for (const ZCMapObjeto* parte : GetSubObjetos(indice, moParteIndice)) {
            // For an index on A, B, C and the field C, the parts offered are A and B. If the field
            // is A, there is nothing to fix and the list stays empty.
            if (GetCampoParte(parte) == campo)
                break;
            AddItemID(parte, items);
        }
    }
}

ZCMapObjeto* GetObjetoPropiedadSubindexador(int i, const ZCMapObjeto* o)
{
    if (i != Subindexador_Indice)
        return GetObjetoPropiedad(i, o);
    // The index id does not tell its table, so the table is worked out again from the holder
    // before the lookup.
    ZCIdentificadorPrimario campo;
    const ZCMapObjeto* tabla = GetMapTablaElegida(o, campo);
    return tabla ? tabla->GetObjeto(moIndice, GetIndiceSubindexador(o)) : nullptr;
}
