/*
 * Holds the behaviour of schemas and answers which schemas show a given table. A table is shown
 * when one of the schema's items has the type esqTabla and names it. The search over all boxes
 * goes through AddEsquemasConNodoTabla for each box, which in turn asks GetNodoTablaEnEsquema for
 * each schema.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"

// Hooks

void OnInitEsquema(ZCMapObjeto* esquema)
{
    SetSizeEsquema(esquema, {1200, 1200});
    SetColorFondoEsquema(esquema, QColor(255, 255, 255));
}

bool IsVisiblePropiedadEsquema(int i, ZCMapObjeto*) { return i != Esquema_Estilos; }

void GetItemsPropiedadEsquema(int i, ZCMapObjeto* esquema, ZCEnumList& items)
{
    // The two properties that refer to a picture; the others get no choices.
    if (i == Esquema_Icono || i == Esquema_ImagenFondo)
        AddObjetosVisibles(esquema, moDibujo, items, true);
}

// The drawing

void SetSizeEsquema(ZCMapObjeto* esquema, const QSizeF& size)
{
    SetAnchoEsquema(esquema, size.width());
    SetAltoEsquema(esquema, size.height());
}

void GetIconoEsquema(const ZCMapObjeto* esquema, QIcon& icono) { GetIconoDibujo(GetIconoEsquema(esquema), icono); }

const ZCImagen* GetImagenFondoEsquema(const ZCMapObjeto* esquema)
{
    return GetImagenDibujo(GetIDImagenFondoEsquema(esquema));
}

// Its tables

ZCMapObjeto* GetNodoTablaEnEsquema(const ZCMapObjeto* esquema, const ZCIdentificadorRef& tabla)
{
    // An empty reference ends here, as it could otherwise match a table item whose table is still
    // unset.
    if (!esquema || !NombraObjeto(tabla))
        return nullptr;
    // The type is checked too, since the table property exists on items of every type. The first
    // match wins.
    for (ZCMapObjeto* item : GetSubObjetos(esquema, moEsquemaItem))
        if (GetTipoEsquemaItem(item) == esqTabla && GetTablaEsquemaItem(item) == tabla)
            return item;
    return nullptr;
}

ZCMapObjeto* GetNodoTablaEnEsquema(const ZCMapObjeto* esquema, const ZCMapObjeto* tabla)
{
    return tabla ? GetNodoTablaEnEsquema(esquema, tabla->GetFullID()) : nullptr;
}

void GetAllEsquemasConNodoTabla(const ZCIdentificadorRef& tabla, bool sinPrivados, QList<const ZCMapObjeto*>& esquemas)
{
    // Data boxes come first, then application boxes. Results are appended, so earlier entries of
    // the list stay.
    for (ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion())
        AddEsquemasConNodoTabla(caja, tabla, sinPrivados, esquemas);
}

void GetAllEsquemasConNodoTabla(const ZCMapObjeto* tabla, bool sinPrivados, QList<const ZCMapObjeto*>& esquemas)
{
    if (tabla)
        GetAllEsquemasConNodoTabla(tabla->GetFullID(), sinPrivados, esquemas);
}

void AddEsquemasConNodoTabla(ZCMapCaja* caja, const ZCIdentificadorRef& tabla, bool sinPrivados,
                             QList<const ZCMapObjeto*>& esquemas)
{
    // A box without schemas adds nothing. Private schemas are left out only when `sinPrivados` is
    // set.
    if (const ZCSubcaja* suyos = caja->GetSubcaja(moEsquema))
        for (const ZCMapObjeto* esquema : *suyos)
            if (TieneNodoTablaEnEsquema(esquema, tabla) && !(sinPrivados && esquema->TieneEstilo(eoPrivado)))
                esquemas.append(esquema);
}
