/*
 * Holds the behaviour of schema items: starting colours, which properties apply to which type, the
 * choices offered for references, and helpers for geometry and pictures. Tipo steers both hooks,
 * and the object property plays two parts, as the view of a table item and as the picture of an
 * image item.
 */
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/Svg.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"

void OnInitEsquemaItem(ZCMapObjeto* item)
{
    SetColorFuenteEsquemaItem(item, QColor(0, 0, 0));
    SetColorFondoEsquemaItem(item, QColor(255, 255, 232));
    SetColorLineaEsquemaItem(item, QColor(0, 0, 0));
    SetGrosorLineaEsquemaItem(item, 1);
}

bool IsVisiblePropiedadEsquemaItem(int i, ZCMapObjeto* item)
{
    const EMITipoEsquemaItem tipo = GetTipoEsquemaItem(item);
    switch (i) {
    case EsquemaItem_PosicionX:
    // A process is the one type that hides its position.
    case EsquemaItem_PosicionY: return tipo != esqProceso;
    case EsquemaItem_Tabla:
    case EsquemaItem_ColorFondo: return tipo == esqTabla;
    // A table item can carry a picture too; GetIconoEsquemaItem draws on the same property.
    case EsquemaItem_Dibujo: return tipo == esqDibujo || tipo == esqTabla;
    case EsquemaItem_Proceso: return tipo == esqProceso;
    case EsquemaItem_Objeto: return tipo == esqTabla || tipo == esqImagenSvg;
    case EsquemaItem_Ancho:
    // The size depends on the named object and not on the type: an item that names none hides
    // both.
    case EsquemaItem_Alto: return NombraObjeto(GetIDObjetoPVCEsquemaItem(item));
    case EsquemaItem_Fuente:
    case EsquemaItem_ColorFuente: return tipo == esqTexto || tipo == esqTabla;
    case EsquemaItem_ColorLinea:
    case EsquemaItem_GrosorLinea: return tipo == esqTabla || tipo == esqProceso;
    // Stored for every item, but hidden whatever the type.
    case EsquemaItem_PosicionZ:
    case EsquemaItem_Estilos: return false;
    default: return true;
    }
}

/// The views that can show the records of a table, or the images.
static void AddObjetos(const ZCMapObjeto* item, ZCEnumList& items)
{
    const ZCMapCaja* caja = item->GetCaja();
    if (!caja)
        return;
    // A table item gets no choices until its table is named, because that table is the origin the
    // views are looked up by. Texts, pictures and processes leave the list untouched.
    if (GetTipoEsquemaItem(item) == esqImagenSvg)
        caja->GetAllObjetosIdTotal(moSvg, items, false);
    else if (GetTipoEsquemaItem(item) == esqTabla && NombraObjeto(GetTablaEsquemaItem(item)))
        caja->GetAllObjetosAparcablesSegunOrigen(odLista, GetTablaEsquemaItem(item), items, true);
}

void GetItemsPropiedadEsquemaItem(int i, ZCMapObjeto* item, ZCEnumList& items)
{
    switch (i) {
    case EsquemaItem_Tabla: AddObjetosVisibles(item, moTabla, items, true); break;
    case EsquemaItem_Dibujo: AddObjetosVisibles(item, moDibujo, items, true); break;
    case EsquemaItem_Proceso: AddObjetosVisibles(item, moProceso, items, true); break;
    case EsquemaItem_Objeto: AddObjetos(item, items); break;
    }
}

void SetPointEsquemaItem(ZCMapObjeto* item, const QPointF& punto)
{
    SetXEsquemaItem(item, punto.x());
    SetYEsquemaItem(item, punto.y());
}

void SetRectEsquemaItem(ZCMapObjeto* item, const QRectF& rect)
{
    // The rectangle becomes corner and size, the form GetRectEsquemaItem reads back.
    SetPointEsquemaItem(item, rect.topLeft());
    SetAnchoEsquemaItem(item, rect.width());
    SetAltoEsquemaItem(item, rect.height());
}

void GetIconoEsquemaItem(const ZCMapObjeto* item, QIcon& icono) { GetIconoDibujo(GetDibujoEsquemaItem(item), icono); }

QByteArray GetImagenSvgEsquemaItem(const ZCMapObjeto* item)
{
    // The reference holds no object itself, so the store looks it up; null means nothing was
    // found.
    const ZCMapObjeto* svg = GetEstibador()->GetObjeto(moSvg, GetSvgEsquemaItem(item));
    return svg ? GetImagenSvg(svg) : QByteArray();
}
