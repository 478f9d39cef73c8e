/*
 * Implements the rules that every kind of list can share, without knowing the property indices of
 * any. A property is recognised by its data type, its kind or the table of names it points to, and
 * its partner is taken from the row before or after.
 */
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Lista.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"

static bool EligeMenu(int i, const ZCMapObjeto* o)
{
    // Compares addresses, not contents: the row must point to this very table.
    return o->GetInfo().propiedades[i].nombres == &_apszMOGenericTiposDeMenupopup;
}

bool IsVisiblePropiedadLista(int i, ZCMapObjeto* o)
{
    const ZCMapPropiedad& propiedad = o->GetInfo().propiedades[i];
    // A position makes sense only with a toolbar, which sits in the row before.
    if (propiedad.nombres == &_apszMOGenericPosiciones)
        return !o->Propiedad<ZCIdentificadorRef>(i - 1).IsEmpty();
    return propiedad.kind == moMenu ? o->Propiedad<qint8>(i - 1) == mpPersonalizado : propiedad.kind != moInforme;
}

void PostSetPropiedadLista(int i, ZCMapObjeto* o)
{
    // Any other type empties the menu in the next row, so no hidden reference lingers.
    if (EligeMenu(i, o) && o->Propiedad<qint8>(i) != mpPersonalizado)
        o->SetDataPropiedad(i + 1, ZCIdentificadorRef());
}

void GetItemsPropiedadLista(int i, ZCMapObjeto* o, ZCEnumList& items)
{
    const EMITipoMapObjeto kind = o->GetTipoMapObjetoPropiedad(i);
    if (o->GetTipoDeDatoPropiedad(i) == tdReferenciaTotal)
        AddObjetosAparcables(o, odFicha, GetIdTablaAsociada(o), items);
    else if (kind == moInforme)
        AddObjetosDeSuTabla(o, kind, items);
    else if (kind != moNinguno)
        AddObjetosVisibles(o, kind, items, kind != moMenu);
}

void GetErroresLista(const ZCMapObjeto* o, ZCMapErrorInfo* info)
{
    int formularios = 0; // to add, to change, and to delete
    for (int i = 0; i < o->GetNumeroPropiedades(); ++i) {
        // The counter relies on short-circuit evaluation: it advances only on form properties, and
        // the third is the one for deletion.
        if (o->GetTipoDeDatoPropiedad(i) == tdReferenciaTotal && ++formularios == 3)
            ControlaFormularioBaja(i, o->Propiedad<ZCIdentificadorTotal>(i), info);
        else if (EligeMenu(i, o) && o->Propiedad<qint8>(i) == mpPersonalizado &&
                 o->Propiedad<ZCIdentificadorRef>(i + 1).IsEmpty())
            info->AddErrorPropiedad(i + 1, ZCMapObjeto::tr("inexistente"));
    }
}
